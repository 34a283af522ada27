#pragma once
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/assets/Bytes.h"
#include "engine/base/Maths.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// One font file, opened. Lengths are in parts of the font size.
struct FontFace : std::enable_shared_from_this<FontFace> {
    /// A letter's picture in `GlyphPages`, drawn once for all sizes.
    struct Glyph {
        int page = 0;
        Rect
            box;  // from the baseline's begin, with the room around that outlines need; no width where it shows nothing
        Rect uv;
    };

    std::string name;
    SharedBytes bytes;  // FreeType reads them as long as the face lives
    FT_FaceRec_* file = nullptr;
    hb_font_t* shaper = nullptr;
    float ascent = 1, descent = 0.25f;

    /// Null, with a log line, when the file is no font.
    static std::shared_ptr<FontFace> Open(std::string name, SharedBytes bytes, const std::string& path, int index);
    FontFace();
    ~FontFace();
    bool Has(char32_t letter) const;
    /// As it looks by itself; in a text its neighbours may change it.
    uint32_t IndexOf(char32_t letter) const;
    const Glyph& GlyphOf(uint32_t index);

private:
    std::unordered_map<uint32_t, Glyph> glyphs;
    std::unordered_map<char32_t, bool> mutable covered;
};

/// How far an outline can reach, in parts of the font size.
inline constexpr float glyphSize = 56, widestOutline = 7 / glyphSize;

}  // namespace engine
