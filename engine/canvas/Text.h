#pragma once
#include <string>
#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Font.h"

namespace engine {

struct TextLayout;

/// UTF-8 with tags: <color=#ff8800>, <size=30>, <b>, <i>, each closed as </color>; <sprite=atlas/name>, and <space=76>
/// for a gap of that size, which stands in `Characters` as U+FFFC. `TextLooks` adds two. Unknown tags stay visible.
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
    bool wrap = true;      // breaks lines at the width
    bool cut = false;      // what doesn't fit the height isn't drawn
    bool bestFit = false;  // the largest size between the two that fits
    float bestFitLeast = 10, bestFitMost = 60;
    Color outline{0, 0, 0, 0};
    float outlineWidth = 0;
    Color shadow{0, 0, 0, 0};
    Vec2 shadowOffset{0, -2};
    bool effects = true;  // whether outline and shadow are drawn
    FIELDS_OF(Graphic, text, font, fontSize, bold, italic, tags, align, lines, lineSpacing, letterSpacing, wrap, cut,
              bestFit, bestFitLeast, bestFitMost, outline, outlineWidth, shadow, shadowOffset, effects)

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
        size_t source = 0;  // where it stands in `text`, in bytes
        Rect box;           // of the line's height
        float baseline = 0;
        int line = 0;
        int vertex = -1;  // its first in the mesh, of its six; -1 when it shows nothing
    };
    const std::vector<Character>& Characters() const;
    int LineCount() const;

    /// The text with its tags, as it is laid out; subclasses may write their own tags into it.
    virtual std::string Marked() const { return text; }
    /// Outline and shadow are layers of their own in the mesh, before the letters: each has as many vertices as the
    /// letters, in the same order, so that `vertex - layer * LayerVertices()` is the letter's place there.
    int LayerVertices() const;
    /// The size in which it is shown: with best fit, the one found.
    float ShownSize() const;

    Text();
    ~Text() override;
    void Build(CanvasMesh& mesh) override;
    std::shared_ptr<TextureData> Picture() const override;
    Vec2 Preferred() const override { return {PreferredWidth(), PreferredHeight()}; }

private:
    const Font& FontUsed() const;
    TextLayout& Shaped() const;  // up to date with text and font
    TextLayout& Placed() const;  // and with the rectangle
    mutable std::unique_ptr<TextLayout> layout;
    int layerVertices = 0;
};

}  // namespace engine
