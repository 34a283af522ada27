#include "engine/canvas/Text.h"

#include "engine/canvas/TextLayout.h"
#include "engine/draw/Gpu.h"
#include "engine/text/FontFace.h"

namespace engine {

const Font& Text::FontUsed() const { return font ? *font : *Font::Default(); }

TextLayout& Text::Shaped() const {
    if (!layout) layout = std::make_unique<TextLayout>();
    const Font& used = FontUsed();
    std::string marked = Marked();
    if (!layout->IsOf(marked, used, fontSize, tags)) layout->Read({std::move(marked), used.Id(), fontSize, tags}, used);
    return *layout;
}

TextLayout& Text::Placed() const {
    TextLayout& now = Shaped();
    now.Place({Owner()->Area(), fontSize, lineSpacing, letterSpacing, wrap, cut, bestFit, bestFitLeast, bestFitMost,
               align, lines});
    return now;
}

// --- what callers ask ---

void Text::SetText(std::string_view to) {
    if (text == to) return;
    text = to;
    Refresh();
}

void Text::SetFont(Font* to) {
    font = to;
    Refresh();
}

void Text::SetFontSize(float to) {
    if (fontSize == to) return;
    fontSize = to;
    Refresh();
}

void Text::SetOutline(Color to, float width) {
    outline = to;
    outlineWidth = width;
    Refresh();
}

float Text::PreferredWidth() const {
    return Shaped().Measure(fontSize, TextLayout::anyWidth, lineSpacing, letterSpacing).x;
}

float Text::PreferredHeight(float width) const {
    return Shaped().Measure(fontSize, wrap ? width : TextLayout::anyWidth, lineSpacing, letterSpacing).y;
}

const std::vector<Text::Character>& Text::Characters() const { return Placed().characters; }
int Text::LineCount() const { return Placed().lineCount; }
float Text::ShownSize() const { return Placed().size; }
int Text::LayerVertices() const { return layerVertices; }

// --- drawing ---

Text::Text() = default;
Text::~Text() = default;

std::shared_ptr<TextureData> Text::Picture() const { return layout ? layout->picture : nullptr; }

namespace {

/// A letter or a picture as it goes into the mesh.
struct Quad {
    Rect box, uv;
    Color tint = Color::Clear();
    CanvasVertex::Glyph glyph;
    float baseline = 0, lean = 0;  // italics lean over their baseline

    void AddTo(CanvasMesh& mesh, const Rect& area) const {
        static constexpr Vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 1}, {1, 0}, {0, 0}};
        for (const Vec2 corner : corners) {
            Vec2 at(box.x + corner.x * box.width, box.y + corner.y * box.height);
            at.x += (at.y - baseline) * lean;
            mesh.push_back(
                {.position = at,
                 .color = tint,
                 .uv = {uv.x + corner.x * uv.width, uv.y + corner.y * uv.height},
                 .uv1 = {(at.x - area.x) / std::max(area.width, 1e-6f), (at.y - area.y) / std::max(area.height, 1e-6f)},
                 .uv2 = {},
                 .glyph = glyph});
        }
    }
};

/// The whole text once: its shadow, its outline, or itself.
struct TextLayer {
    const Text& text;
    const TextLayout& layout;
    Vec2 shift;
    float wider = 0;              // than the letters
    std::optional<Color> colour;  // none for the text itself
    bool isOutline = false;

    /// None for what shows nothing.
    std::optional<Quad> QuadOf(const TextLayout::Drawn& drawn) const {
        const uint32_t letter = drawn.glyph->letter;
        const TextLayout::Style& style = layout.styles[layout.styleOf[letter]];
        const float scale = layout.letters[letter].scale * layout.size;
        const Sprite* sprite = style.sprite.Get();
        return sprite && layout.letters[letter].width >= 0 ? PictureOf(drawn, *sprite, scale)
                                                           : LetterOf(drawn, style, scale);
    }

private:
    std::optional<Quad> PictureOf(const TextLayout::Drawn& drawn, const Sprite& sprite, float scale) const {
        const TextureData* picture = layout.picture.get();
        if (!picture || sprite.texture != layout.picture) return std::nullopt;
        if (colour) return Quad();  // keeps the layers alike
        const Vec2 texture(float(picture->width), float(picture->height));
        const float bottom = drawn.at.y + shift.y - (layout.height - layout.ascent) * scale / 2;
        return Quad{.box = {drawn.at.x + shift.x, bottom, drawn.glyph->advance * layout.size, scale},
                    .uv = {sprite.area.x / texture.x, sprite.area.y / texture.y, sprite.area.width / texture.x,
                           sprite.area.height / texture.y},
                    .tint = Color::White().WithAlpha(text.color.a)};
    }

    std::optional<Quad> LetterOf(const TextLayout::Drawn& drawn, const TextLayout::Style& style, float scale) const {
        if (!drawn.glyph->face) return std::nullopt;
        const FontFace::Glyph& glyph = drawn.glyph->face->GlyphOf(drawn.glyph->index);
        if (glyph.box.width <= 0) return std::nullopt;
        const Vec2 at = drawn.at + shift;
        const bool ownOutline = isOutline && style.outline;
        const std::optional<Color> tint = ownOutline ? style.outline : colour ? colour : style.color;
        const float bolder = text.bold || style.bold ? 0.022f : 0;
        const float reach =
            std::min(bolder + (ownOutline ? style.outlineWidth : wider) / scale, widestOutline) * glyphSize;
        const auto edge = uint8_t(127.5f - reach * 127.5f / GlyphPages::spread + 0.5f);
        return Quad{.box = {at.x + glyph.box.x * scale, at.y + glyph.box.y * scale, glyph.box.width * scale,
                            glyph.box.height * scale},
                    .uv = glyph.uv,
                    .tint = tint ? tint->WithAlpha(tint->a * text.color.a) : text.color,
                    .glyph = {1, uint8_t(glyph.page), edge, 0},
                    .baseline = at.y,
                    .lean = text.italic || style.italic ? 0.2f : 0};
    }
};

}  // namespace

void Text::Build(CanvasMesh& mesh) {
    TextLayout& now = Placed();
    if (now.size <= 0) return;
    const Rect area = Owner()->Area();
    const auto add = [&](const TextLayer& layer) {
        for (const TextLayout::Drawn& drawn : now.drawn) {
            const auto quad = layer.QuadOf(drawn);
            if (!quad) continue;
            int& vertex = now.characters[drawn.glyph->letter].vertex;
            if (!layer.colour && vertex < 0) vertex = int(mesh.size());
            quad->AddTo(mesh, area);
        }
    };
    for (Character& character : now.characters) character.vertex = -1;
    const float outlined = effects && outline.a > 0 ? std::max(0.f, outlineWidth) : 0;
    if (effects && shadow.a > 0) add({*this, now, shadowOffset, outlined, shadow, false});
    const bool someOutlined = effects && std::any_of(now.styles.begin(), now.styles.end(),
                                                     [](const auto& style) { return style.outlineWidth > 0; });
    if (outlined > 0 || someOutlined) add({*this, now, {}, outlined, outlined > 0 ? outline : Color::Clear(), true});
    const size_t letters = mesh.size();
    add({*this, now, {}, 0, std::nullopt, false});
    layerVertices = int(mesh.size() - letters);
}

}  // namespace engine
