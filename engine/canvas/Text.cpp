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

void Text::Build(CanvasMesh& mesh) {
    TextLayout& now = Placed();
    const Rect area = Owner()->Area();
    const float size = now.size;
    if (size <= 0) return;
    const auto quad = [&](Rect box, Rect uv, float lean, float baseline, Color tint, CanvasVertex::Glyph glyph) {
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
    };
    /// One layer of the whole text: its shadow, its outline, or itself.
    const auto layer = [&](Vec2 shift, float wider, std::optional<Color> colour, bool last) {
        for (const TextLayout::Drawn& drawn : now.drawn) {
            const uint32_t letter = drawn.glyph->letter;
            const TextLayout::Style& style = now.styles[now.styleOf[letter]];
            const float scale = now.letters[letter].scale * size;
            const Vec2 at = drawn.at + shift;
            const float lean = italic || style.italic ? 0.2f : 0;
            Color tint = colour        ? colour->WithAlpha(colour->a * color.a)
                         : style.color ? style.color->WithAlpha(style.color->a * color.a)
                                       : color;
            Character& character = now.characters[letter];
            if (const Sprite* sprite = style.sprite.Get(); sprite && now.letters[letter].width >= 0) {
                if (sprite->texture != now.picture || !now.picture) continue;
                if (!last) {  // keeps the layers alike
                    quad({}, {}, 0, 0, Color::Clear(), {});
                    continue;
                }
                const Vec2 texture(float(now.picture->width), float(now.picture->height));
                character.vertex = int(mesh.size());
                const float bottom = at.y - (now.height - now.ascent) * scale / 2;
                quad({at.x, bottom, drawn.glyph->advance * size, scale},
                     {sprite->area.x / texture.x, sprite->area.y / texture.y, sprite->area.width / texture.x,
                      sprite->area.height / texture.y},
                     0, at.y, Color::White().WithAlpha(color.a), {});
                continue;
            }
            if (!drawn.glyph->face) continue;
            const FontFace::Glyph& glyph = drawn.glyph->face->GlyphOf(drawn.glyph->index);
            if (glyph.box.width <= 0) continue;
            if (last && character.vertex < 0) character.vertex = int(mesh.size());
            const float reach = std::min((bold || style.bold ? 0.022f : 0) + wider / scale, widestOutline) * glyphSize;
            const auto edge = uint8_t(127.5f - reach * 127.5f / GlyphPages::spread + 0.5f);
            quad({at.x + glyph.box.x * scale, at.y + glyph.box.y * scale, glyph.box.width * scale,
                  glyph.box.height * scale},
                 glyph.uv, lean, at.y, tint, {1, uint8_t(glyph.page), edge, 0});
        }
    };
    for (Character& character : now.characters) character.vertex = -1;
    const float outlined = effects && outline.a > 0 ? std::max(0.f, outlineWidth) : 0;
    if (effects && shadow.a > 0) layer(shadowOffset, outlined, shadow, false);
    if (outlined > 0) layer({}, outlined, outline, false);
    const size_t letters = mesh.size();
    layer({}, 0, std::nullopt, true);
    layerVertices = int(mesh.size() - letters);
}

}  // namespace engine
