#pragma once
#include "tools/pack/Picture.h"

/// One drawn sprite, before it has a place in an atlas.
struct DrawnSprite {
    std::string name;
    int width = 0, height = 0;
    Picture picture;
    int left = 0, bottom = 0, right = 0, top = 0;  // borders that a sliced image doesn't stretch
    Vec2 pivot{0.5f, 0.5f};
};

/// Draws SVG files in the colours of the style kit. A file may say in its root element
///   data-border="24" or "left bottom right top"   what a sliced image keeps
///   data-pivot="0.5 0"
///   data-colours="green blue red"                 one sprite for each: button-green, button-blue, button-red
/// and use everywhere
///   var(--text)          a colour of the kit
///   var(--base)          a tone (light, base, deep, edge) of the sprite's own colour, or var(--green-base)
///   url(#green)          a gradient from light to deep of each colour; url(#own) that of the sprite's own
///   url(#shadow) ...     what the kit's defs.svg defines
class SvgPainter {
public:
    /// `folder` holds colours.json and defs.svg; throws with the file's name when one of them can't be read.
    explicit SvgPainter(const std::string& folder);

    /// The sprites of an SVG or PNG file. Throws `std::runtime_error` with the file's name and what is wrong with it.
    std::vector<DrawnSprite> Draw(const std::string& path) const;
    /// The same without pixels: only names, sizes and borders.
    std::vector<DrawnSprite> Measure(const std::string& path) const;

    /// A labelled stand-in for a sprite that nobody has drawn yet.
    DrawnSprite Placeholder(const std::string& name, int width, int height) const;

    const std::string* Colour(std::string_view name) const { return colours.Find(name); }

private:
    std::vector<DrawnSprite> Read(const std::string& svg, const std::string& file, const std::string& name,
                                  bool draw) const;
    std::string Fill(const std::string& svg, const std::string& family, const std::string& file) const;

    OrderedMap<std::string, std::string> colours;  // "text", "green-base"
    std::vector<std::string> families;
    std::string defs;
};
