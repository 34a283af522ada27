#pragma once
#include <functional>
#include <pugixml.hpp>

/// What a template says about a picture that it shows.
struct SpriteWish {
    std::string name;  // "Home/btn_play"
    int width = 0, height = 0;
};

/// What is known of a sprite when a template is written out.
struct SpriteFacts {
    int width = 0, height = 0;
    bool sliced = false;
};

/// Writes templates out: looks from style sheets, colours by name and the sizes of pictures become plain elements and
/// attributes, which is all that the app reads. See content/README.md.
class StyleSheet {
public:
    using Sprites = std::function<std::optional<SpriteFacts>(const std::string& name)>;
    using Colours = std::function<const std::string*(std::string_view name)>;
    StyleSheet(Sprites sprites, Colours colours) : sprites(std::move(sprites)), colours(std::move(colours)) {}

    /// A style of the same kind and name replaces the one read before. Throws with the file's name and line.
    void Read(const std::string& path);
    /// One more, as text.
    void Add(const std::string& style);

    struct Result {
        std::string xml;
        std::vector<SpriteWish> missing;       // sprites without a picture
        std::vector<std::string> spriteNames;  // all that it shows
        std::vector<std::string> assetNames;   // materials, textures, sounds, fonts, meshes
        std::string windowClass;               // whose outlets it holds
    };
    /// `name` names the root. Throws with the file's name and line.
    Result Expand(const std::string& path, const std::string& name) const;

private:
    struct Expansion;
    std::vector<std::shared_ptr<pugi::xml_document>> documents;
    OrderedMap<std::string, pugi::xml_node> styles;  // "Button", "Button.primary"
    Sprites sprites;
    Colours colours;
};
