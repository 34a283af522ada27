#include "engine/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>
#include <hb.h>

#include "engine/draw/Gpu.h"

namespace engine {

namespace {

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library opened = nullptr;
        if (FT_Init_FreeType(&opened)) Log::Error("text: FreeType can't be started");
        return opened;
    }();
    return library;
}

constexpr int spread = GlyphPages::spread;

/// Squared distance to the nearest marked pixel, as far as it matters; `marks` holds 0 or a part of a pixel there.
void SpreadDistances(std::vector<float>& marks, int width, int height) {
    static std::vector<float> rows;
    rows = marks;
    for (int y = 0; y < height; ++y)
        for (int shift = -spread; shift <= spread; ++shift) {
            const float extra = float(shift * shift);
            const float* from = marks.data() + y * width + shift;
            float* to = rows.data() + y * width;
            const int begin = std::max(0, -shift), end = std::min(width, width - shift);
            for (int x = begin; x < end; ++x) to[x] = std::min(to[x], from[x] + extra);
        }
    marks = rows;
    for (int y = 0; y < height; ++y)
        for (int shift = std::max(-spread, -y); shift <= std::min(spread, height - 1 - y); ++shift) {
            const float extra = float(shift * shift);
            const float* from = rows.data() + (y + shift) * width;
            float* to = marks.data() + y * width;
            for (int x = 0; x < width; ++x) to[x] = std::min(to[x], from[x] + extra);
        }
}

/// Turns coverage into distances from the edge: 127.5 on it, more inside.
std::vector<uint8_t> Distances(const FT_Bitmap& bitmap, int width, int height) {
    constexpr float far = 1e6f;
    std::vector<float> outside(size_t(width * height), far), inside(outside.size(), 0);
    for (int y = 0; y < int(bitmap.rows); ++y)
        for (int x = 0; x < int(bitmap.width); ++x) {
            const float covered = float(bitmap.buffer[y * bitmap.pitch + x]) / 255;
            const size_t at = size_t((y + spread) * width + x + spread);
            const float toEdge = 0.5f - covered;
            if (covered <= 0) continue;
            outside[at] = covered >= 1 ? 0 : toEdge > 0 ? toEdge * toEdge : 0;
            inside[at] = covered >= 1 ? far : toEdge < 0 ? toEdge * toEdge : 0;
        }
    SpreadDistances(outside, width, height);
    SpreadDistances(inside, width, height);
    std::vector<uint8_t> distances(outside.size());
    for (size_t i = 0; i < distances.size(); ++i) {
        const float distance = std::sqrt(inside[i]) - std::sqrt(outside[i]);
        distances[i] = uint8_t(std::clamp(127.5f + distance * 127.5f / spread, 0.f, 255.f) + 0.5f);
    }
    return distances;
}

/// Finds room in the pages, row by row.
struct GlyphRoom {
    int page = -1, x = 0, y = 0, rowHeight = 0;

    void Take(int width, int height) {
        GlyphPages& pages = GlyphPages::I();
        if (page >= 0 && x + width > GlyphPages::size) x = 0, y += rowHeight, rowHeight = 0;
        if (page < 0 || y + height > GlyphPages::size) {
            page = int(pages.layers.size());
            pages.layers.emplace_back(size_t(GlyphPages::size * GlyphPages::size));
            pages.changed.emplace_back();
            x = y = rowHeight = 0;
        }
    }
};

}  // namespace

std::shared_ptr<FontFace> FontFace::Open(std::string name, std::string bytes, const std::string& path, int index) {
    auto face = std::make_shared<FontFace>();
    face->name = std::move(name);
    face->bytes = std::move(bytes);
    const FT_Error error = path.empty() ? FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(face->bytes.data()),
                                                             FT_Long(face->bytes.size()), index, &face->file)
                                        : FT_New_Face(Library(), path.c_str(), index, &face->file);
    if (error || !FT_IS_SCALABLE(face->file)) {
        Log::Error("font " + face->name + " can't be read (FreeType error " + std::to_string(error) + ")");
        return nullptr;
    }
    FT_Set_Pixel_Sizes(face->file, 0, FT_UInt(glyphSize));
    const float em = face->file->units_per_EM ? float(face->file->units_per_EM) : 1000;
    face->ascent = float(face->file->ascender) / em;
    face->descent = -float(face->file->descender) / em;
    hb_face_t* tables = hb_ft_face_create_referenced(face->file);
    face->shaper = hb_font_create(tables);
    hb_face_destroy(tables);
    hb_font_set_scale(face->shaper, 1 << 16, 1 << 16);
    return face;
}

FontFace::~FontFace() {
    if (shaper) hb_font_destroy(shaper);
    if (file) FT_Done_Face(file);
}

bool FontFace::Has(char32_t letter) const {
    auto [known, isNew] = covered.try_emplace(letter, false);
    if (isNew) known->second = FT_Get_Char_Index(file, letter) != 0;
    return known->second;
}

const FontFace::Glyph& FontFace::GlyphOf(uint32_t index) {
    auto [place, isNew] = glyphs.try_emplace(index);
    Glyph& glyph = place->second;
    if (!isNew) return glyph;
    if (FT_Load_Glyph(file, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Render_Glyph(file->glyph, FT_RENDER_MODE_NORMAL)) return glyph;
    const FT_Bitmap& bitmap = file->glyph->bitmap;
    if (bitmap.width == 0 || bitmap.rows == 0 || bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return glyph;
    const int width = int(bitmap.width) + 2 * spread, height = int(bitmap.rows) + 2 * spread;
    if (width > GlyphPages::size || height > GlyphPages::size) return glyph;

    static GlyphRoom room;
    room.Take(width, height);
    GlyphPages& pages = GlyphPages::I();
    const std::vector<uint8_t> distances = Distances(bitmap, width, height);
    for (int y = 0; y < height; ++y)  // bottom row first, like all textures
        std::copy_n(distances.data() + (height - 1 - y) * width, width,
                    pages.layers[size_t(room.page)].data() + (room.y + y) * GlyphPages::size + room.x);
    GlyphPages::Rows& rows = pages.changed[size_t(room.page)];
    rows = rows.end > rows.begin ? GlyphPages::Rows{std::min(rows.begin, room.y), std::max(rows.end, room.y + height)}
                                 : GlyphPages::Rows{room.y, room.y + height};

    glyph.page = room.page;
    // Half a pixel in from the sides, so that neighbours never shine through.
    glyph.box = {(float(file->glyph->bitmap_left - spread) + 0.5f) / glyphSize, (float(file->glyph->bitmap_top + spread - height) + 0.5f) / glyphSize,
                 float(width - 1) / glyphSize, float(height - 1) / glyphSize};
    constexpr float page = GlyphPages::size;
    glyph.uv = {(float(room.x) + 0.5f) / page, (float(room.y) + 0.5f) / page, float(width - 1) / page, float(height - 1) / page};
    room.x += width;
    room.rowHeight = std::max(room.rowHeight, height);
    return glyph;
}

}  // namespace engine
