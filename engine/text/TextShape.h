#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Font;
struct FontFace;

/// Seen as nothing but room, and gone at the end of a line.
bool IsBlank(char32_t letter);

/// A letter to be shown, before its place is known. Lengths are in parts of the font size.
struct TextLetter {
    char32_t letter = 0;
    float scale = 1;
    float width = -1;            // of a picture that stands in its place
    const Font* font = nullptr;  // the text's own where there is none
};

/// Letters turned into glyphs: ligatures, joined Arabic, marks on their bases. Independent of size and line width.
struct TextShape {
    struct Glyph {
        FontFace* face = nullptr;
        uint32_t index = 0;
        uint32_t letter = 0;  // the first that it stands for
        Vec2 shift;
        float advance = 0;
    };
    /// Letters of one face, size and direction; their glyphs stand from left to right.
    struct Run {
        uint32_t begin = 0, end = 0;  // letters
        uint32_t firstGlyph = 0, lastGlyph = 0;
        uint8_t level = 0;  // odd: right to left
    };
    enum class Break : uint8_t { No, May, Must };

    std::vector<Glyph> glyphs;
    std::vector<Run> runs;                         // in the order of the text
    std::vector<float> widths;                     // by letter; marks and parts of ligatures may have none
    std::vector<Break> breaks;                     // before a letter
    std::vector<std::shared_ptr<FontFace>> faces;  // kept as long as the glyphs

    static TextShape Of(const Font& font, std::span<const TextLetter> letters);
    /// The runs of a line from left to right.
    std::vector<Run> InLine(uint32_t begin, uint32_t end) const;
};

}  // namespace engine
