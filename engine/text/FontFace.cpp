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

/// How far the edge lies from the middle of a pixel that is covered so much, along the direction in which the coverage
/// grows (a unit vector).
float ToEdge(Vec2 growth, float covered) {
    float wide = std::abs(growth.x), narrow = std::abs(growth.y);
    if (wide < narrow) std::swap(wide, narrow);
    const float corner = 0.5f * narrow / wide;  // up to here the edge cuts off a corner only
    if (covered < corner) return 0.5f * (wide + narrow) - std::sqrt(2 * wide * narrow * covered);
    if (covered <= 1 - corner) return (0.5f - covered) * wide;
    return std::sqrt(2 * wide * narrow * (1 - covered)) - 0.5f * (wide + narrow);
}

/// Turns coverage into distances from the edge: 127.5 on it, more inside. Each pixel that the edge crosses knows where,
/// and tells all pixels around it.
std::vector<uint8_t> Distances(const FT_Bitmap& bitmap, int width, int height) {
    constexpr int border = spread + 1, reach = 2 * spread + 1;
    const int stride = width + 2 * border;
    static std::vector<float> covered, nearest;  // with a border, so that nobody asks where the picture ends
    covered.assign(size_t(stride * (height + 2 * border)), 0);
    nearest.assign(covered.size(), float(spread * spread) * 4);
    for (int y = 0; y < int(bitmap.rows); ++y)
        for (int x = 0; x < int(bitmap.width); ++x)
            covered[size_t((y + spread + border) * stride + x + spread + border)] =
                float(bitmap.buffer[y * bitmap.pitch + x]) / 255;

    for (int y = border; y < height + border; ++y)
        for (int x = border; x < width + border; ++x) {
            const float* at = covered.data() + y * stride + x;
            if (*at <= 0) continue;
            if (*at >= 1 && at[-1] > 0 && at[1] > 0 && at[-stride] > 0 && at[stride] > 0) continue;
            const auto side = [&](int step, int across) {
                return 1.4142f * at[step] + at[step - across] + at[step + across];
            };
            const Vec2 growth =
                Vec2(side(1, stride) - side(-1, stride), side(stride, 1) - side(-stride, 1)).Normalized();
            if (growth.x == 0 && growth.y == 0) continue;
            const Vec2 edge = growth * ToEdge(growth, *at);
            for (int dy = -spread; dy <= spread; ++dy) {
                float* row = nearest.data() + (y + dy) * stride + x - spread;
                const float high = (float(dy) - edge.y) * (float(dy) - edge.y);
                for (int dx = 0; dx < reach; ++dx) {
                    const float wide = float(dx - spread) - edge.x;
                    row[dx] = std::min(row[dx], wide * wide + high);
                }
            }
        }
    std::vector<uint8_t> distances(size_t(width * height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int at = (y + border) * stride + x + border;
            const float distance = std::sqrt(nearest[size_t(at)]) * (covered[size_t(at)] >= 0.5f ? 1.f : -1.f);
            distances[size_t(y * width + x)] =
                uint8_t(std::clamp(127.5f + distance * 127.5f / spread, 0.f, 255.f) + 0.5f);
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
GlyphRoom room;
int openFaces = 0;

}  // namespace

FontFace::FontFace() { ++openFaces; }

std::shared_ptr<FontFace> FontFace::Open(std::string name, SharedBytes bytes, const std::string& path, int index) {
    auto face = std::make_shared<FontFace>();
    face->name = std::move(name);
    face->bytes = std::move(bytes);
    const FT_Error error =
        path.empty() ? FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(face->bytes.view.data()),
                                          FT_Long(face->bytes.view.size()), index, &face->file)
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
    if (--openFaces > 0) return;
    GlyphPages::I().layers.clear();  // nobody finds these letters any more
    GlyphPages::I().changed.clear();
    room = {};
}

bool FontFace::Has(char32_t letter) const {
    auto [known, isNew] = covered.try_emplace(letter, false);
    if (isNew) known->second = FT_Get_Char_Index(file, letter) != 0;
    return known->second;
}

uint32_t FontFace::IndexOf(char32_t letter) const { return FT_Get_Char_Index(file, letter); }

const FontFace::Glyph& FontFace::GlyphOf(uint32_t index) {
    auto [place, isNew] = glyphs.try_emplace(index);
    Glyph& glyph = place->second;
    if (!isNew) return glyph;
    if (FT_Load_Glyph(file, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
        FT_Render_Glyph(file->glyph, FT_RENDER_MODE_NORMAL))
        return glyph;
    const FT_Bitmap& bitmap = file->glyph->bitmap;
    if (bitmap.width == 0 || bitmap.rows == 0 || bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return glyph;
    const int width = int(bitmap.width) + 2 * spread, height = int(bitmap.rows) + 2 * spread;
    if (width > GlyphPages::size || height > GlyphPages::size) return glyph;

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
    glyph.box = {(float(file->glyph->bitmap_left - spread) + 0.5f) / glyphSize,
                 (float(file->glyph->bitmap_top + spread - height) + 0.5f) / glyphSize, float(width - 1) / glyphSize,
                 float(height - 1) / glyphSize};
    constexpr float page = GlyphPages::size;
    glyph.uv = {(float(room.x) + 0.5f) / page, (float(room.y) + 0.5f) / page, float(width - 1) / page,
                float(height - 1) / page};
    room.x += width;
    room.rowHeight = std::max(room.rowHeight, height);
    return glyph;
}

}  // namespace engine
