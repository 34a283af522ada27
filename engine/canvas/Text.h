#pragma once
#include <string>
#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Font.h"

namespace engine {

/// UTF-8 with tags: <color=#ff8800>, <size=30>, <b>, <i>, <sprite=atlas/name>, each closed as </color>. Unknown tags
/// stay visible.
class Text : public Graphic {
public:
    enum class Align : int { Left, Center, Right };
    enum class Lines : int { Top, Middle, Bottom };

    std::string text;
    Ref<Font> font;  // the app's where there is none
    float fontSize = 32;
    bool bold = false, italic = false, tags = true;
    Align align = Align::Center;
    Lines lines = Lines::Middle;
    float lineSpacing = 1, letterSpacing = 0;
    bool wrap = true;        // breaks lines at the width
    bool cut = false;        // what doesn't fit the height isn't drawn
    bool bestFit = false;    // the largest size between the two that fits
    float bestFitLeast = 10, bestFitMost = 60;
    Color outline{0, 0, 0, 0};
    float outlineWidth = 0;
    Color shadow{0, 0, 0, 0};
    Vec2 shadowOffset{0, -2};
    bool effects = true;     // whether outline and shadow are drawn
    FIELDS_OF(Graphic, text, font, fontSize, bold, italic, tags, align, lines, lineSpacing, letterSpacing, wrap, cut, bestFit, bestFitLeast,
              bestFitMost, outline, outlineWidth, shadow, shadowOffset, effects)

    void SetText(std::string_view text);
    void SetFont(Font* font);
    void SetFontSize(float size);
    void SetOutline(Color color, float width);

    /// Known at once: of one long line, and of the text broken at a width.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;
    float PreferredHeight() const { return PreferredHeight(Owner()->Size().x); }

    /// The characters as laid out, in local units, in the order of the text without its tags.
    struct Character {
        char32_t letter = 0;
        size_t source = 0;       // where it stands in `text`, in bytes
        Rect box;                // of the line's height
        float baseline = 0;
        int line = 0;
        int vertex = -1;         // its first in the mesh; -1 when it shows nothing
    };
    const std::vector<Character>& Characters() const;
    int LineCount() const;

    void Build(CanvasMesh& mesh) override;
    std::shared_ptr<TextureData> Picture() const override;
};

}  // namespace engine
