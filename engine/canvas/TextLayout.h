#pragma once
#include "engine/canvas/Text.h"
#include "engine/text/TextShape.h"

namespace engine {

/// The way from a text with its tags to its letters' places: `Read` takes it apart, `Place` sets it into a rectangle.
struct TextLayout {
    static constexpr float anyWidth = 1e9f;
    struct Style {
        std::optional<Color> color;
        float size = 0;  // 0: the text's own
        bool bold = false, italic = false;
        Ref<Sprite> sprite;
        Ref<Font> font;  // the text's own where there is none
        std::optional<Color> outline;
        float outlineWidth = 0;
    };
    /// What was read. The font size only matters where a tag names another one.
    struct Source {
        std::string text;
        uint64_t font = 0;
        float fontSize = 0;
        bool tags = false;
        uint32_t looks = 0;  // the version of `TextLooks`
    };
    /// The rectangle, and how the text shall stand in it.
    struct Frame {
        Rect area;
        float fontSize = 0, lineSpacing = 1, letterSpacing = 0;
        bool wrap = true, cut = false, bestFit = false;
        float bestFitLeast = 0, bestFitMost = 0;
        Text::Align align = Text::Align::Center;
        Text::Lines lines = Text::Lines::Middle;
        friend bool operator==(const Frame&, const Frame&) = default;
    };
    struct Drawn {
        const TextShape::Glyph* glyph;
        Vec2 at;
    };

    void Read(Source source, const Font& font);
    bool IsOf(const std::string& text, const Font& font, float fontSize, bool tags) const;
    /// Does nothing where the text stands like that already.
    void Place(const Frame& frame);
    /// The size of the text, broken at a width.
    Vec2 Measure(float fontSize, float width, float lineSpacing, float letterSpacing) const;

    // after `Read`
    std::vector<TextLetter> letters;
    std::vector<uint16_t> styleOf;  // by letter
    std::vector<Style> styles;
    std::shared_ptr<TextureData> picture;  // of the sprites within
    float ascent = 1, height = 1.25f;      // of a line, in parts of its size

    // after `Place`
    float size = 0;
    int lineCount = 0;
    std::vector<Text::Character> characters;
    std::vector<Drawn> drawn;

private:
    struct Line {
        uint32_t begin = 0, end = 0;  // letters
        float width = 0, scale = 1;   // without blanks at the end; the largest letter
    };
    bool ReadTag(size_t& at, std::vector<uint16_t>& open);
    void AddLetter(TextLetter letter, uint16_t style, size_t source);
    void BreakLines(float size, float width, float spacing, std::vector<Line>& into, bool* brokeWord = nullptr) const;
    float Height(const std::vector<Line>& lines, float size, float lineSpacing) const;
    float LargestFitting(const Frame& frame, float width);
    void PlaceLine(const Frame& frame, int index, float top);

    Source source;
    std::vector<uint32_t> sources;  // by letter
    TextShape shape;
    std::optional<Frame> placed;
    std::vector<Line> lines;
};

}  // namespace engine
