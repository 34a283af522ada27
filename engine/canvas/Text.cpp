#include "engine/canvas/Text.h"

#include "engine/base/FieldText.h"
#include "engine/draw/Gpu.h"
#include "engine/text/FontFace.h"
#include "engine/text/TextShape.h"

namespace engine {

namespace {

struct Style {
    std::optional<Color> color;
    float size = 0;  // 0: the text's own
    bool bold = false, italic = false;
    Ref<Sprite> sprite;
};

struct Line {
    uint32_t begin = 0, end = 0;  // letters
    float width = 0, scale = 1;   // without blanks at the end; the largest letter
};

bool ReadColor(std::string_view text, Color& into) {
    static constexpr std::pair<std::string_view, uint32_t> names[] = {
        {"white", 0xFFFFFF}, {"black", 0x000000},  {"red", 0xFF0000},    {"green", 0x008000},
        {"blue", 0x0000FF},  {"yellow", 0xFFFF00}, {"orange", 0xFFA500}, {"grey", 0x808080},
        {"gray", 0x808080},  {"purple", 0x800080}, {"lime", 0x00FF00},   {"cyan", 0x00FFFF}};
    for (const auto& [name, rgb] : names)
        if (EqualNoCase(text, name)) return into = Color::Hex(rgb), true;
    return ReadField(text, into);
}

bool IsBlank(char32_t letter) {
    return letter == ' ' || letter == '\n' || letter == '\t' || letter == 0x3000 || letter == 0x200B;
}

}  // namespace

/// The way from the text to its letters' places. Each step is done again only when something that it depends on
/// differs.
struct Text::Laid {
    // what was read, and from what
    std::string text;
    const Font* font = nullptr;
    float fontSize = 0;
    bool tags = false;
    std::vector<TextLetter> letters;
    std::vector<uint16_t> styleOf;
    std::vector<uint32_t> sources;
    std::vector<Style> styles;
    std::shared_ptr<TextureData> picture;  // of the sprites within
    TextShape shape;
    float ascent = 1, height = 1.25f;

    // where it stands, and in which rectangle
    std::array<float, 12> place{};
    float size = 0;
    std::vector<Line> lines;
    std::vector<Character> characters;
    struct Drawn { const TextShape::Glyph* glyph; Vec2 at; };
    std::vector<Drawn> drawn;
    int layerVertices = 0;

    void Read();
    bool ReadTag(size_t& at, std::vector<uint16_t>& open);
    void BreakLines(float size, float width, float spacing, std::vector<Line>& into, bool* brokeWord = nullptr) const;
    float Height(const std::vector<Line>& lines, float size, float lineSpacing) const;
};

// --- reading ---

/// Takes a tag at `at`; anything that is none stays text.
bool Text::Laid::ReadTag(size_t& at, std::vector<uint16_t>& open) {
    const size_t end = text.find('>', at);
    if (end == std::string::npos || end - at > 200) return false;
    std::string_view tag(text.data() + at + 1, end - at - 1);
    if (tag.starts_with('/')) {
        static constexpr std::string_view closers[] = {"/color", "/size", "/b", "/i", "/sprite"};
        if (std::find(std::begin(closers), std::end(closers), tag) == std::end(closers)) return false;
        if (open.size() > 1) open.pop_back();
        at = end + 1;
        return true;
    }
    Style style = styles[open.back()];
    const size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    Color color;
    if (name == "b" && value.empty())
        style.bold = true;
    else if (name == "i" && value.empty())
        style.italic = true;
    else if (name == "color" && ReadColor(value, color))
        style.color = color;
    else if (name == "size" && ReadField(value, style.size) && style.size > 0 && style.size < 10000)
        ;
    else if (name == "sprite" && !value.empty())
        ReadField(value, style.sprite);
    else if (name == "space" && ReadField(value, style.size) && style.size > 0 && style.size < 10000)
        ;
    else
        return false;
    styles.push_back(std::move(style));
    const auto index = uint16_t(styles.size() - 1);
    if (name == "space") {
        letters.push_back({0xFFFC, fontSize > 0 ? style.size / fontSize : 1, 1});
        styleOf.push_back(index);
        sources.push_back(uint32_t(at));
    } else if (name == "sprite") {
        const Sprite* sprite = styles.back().sprite.Get();
        if (sprite && !picture) picture = sprite->texture;
        const float ratio = sprite && sprite->size.y > 0 ? sprite->size.x / sprite->size.y : 1;
        letters.push_back({0xFFFC, styles[open.back()].size > 0 ? styles[open.back()].size / fontSize : 1, ratio});
        styleOf.push_back(index);
        sources.push_back(uint32_t(at));
        // It stands alone, as <sprite=...>; a closing tag may follow and is skipped.
        if (text.compare(end + 1, 9, "</sprite>") == 0) return at = end + 10, true;
    } else {
        open.push_back(index);
    }
    at = end + 1;
    return true;
}

void Text::Laid::Read() {
    letters.clear(), styleOf.clear(), sources.clear();
    styles.assign(1, {});
    picture = nullptr;
    std::vector<uint16_t> open{0};
    for (size_t at = 0; at < text.size();) {
        if (tags && text[at] == '<' && styles.size() < 60000 && ReadTag(at, open)) continue;
        const auto lead = uint8_t(text[at]);
        size_t length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
        length = std::min(length, text.size() - at);
        for (size_t i = 1; i < length; ++i)
            if ((uint8_t(text[at + i]) & 0xC0) != 0x80) length = i;  // a broken letter ends where the next begins
        const Style& style = styles[open.back()];
        for (const char32_t letter : ToCodePoints(std::string_view(text).substr(at, length))) {
            if (letter == '\r') continue;
            letters.push_back(
                {letter == '\t' ? U' ' : letter, style.size > 0 && fontSize > 0 ? style.size / fontSize : 1});
            styleOf.push_back(open.back());
            sources.push_back(uint32_t(at));
        }
        at += length;
    }
}

const Font& Text::FontUsed() const { return font ? *font : *Font::Default(); }

Text::Laid& Text::Shaped() const {
    if (!laid) laid = std::make_unique<Laid>();
    const Font& used = FontUsed();
    const bool hasSizes = laid->styles.size() > 1;
    std::string marked = Marked();
    if (laid->font == &used && laid->tags == tags && laid->text == marked && (!hasSizes || laid->fontSize == fontSize))
        return *laid;
    laid->text = std::move(marked), laid->font = &used, laid->tags = tags, laid->fontSize = fontSize;
    laid->place = {};
    laid->Read();
    laid->shape = TextShape::Of(used, laid->letters);
    laid->height = used.LineHeight(1);
    const FontFace* first = used.FaceFor(U'x');
    laid->ascent = first ? first->ascent : 1;
    return *laid;
}

// --- lines ---

void Text::Laid::BreakLines(float size, float width, float spacing, std::vector<Line>& into, bool* brokeWord) const {
    into.clear();
    const auto count = uint32_t(letters.size());
    Line line;
    float x = 0;  // with blanks
    uint32_t chance = 0;
    float atChance = 0, widthAtChance = 0, scaleAtChance = 1;
    const auto close = [&](uint32_t end) {
        line.end = end;
        into.push_back(line);
        line = {end, end};
        x = 0;
        chance = end;
    };
    line.scale = 0;
    for (uint32_t i = 0; i < count; ++i) {
        if (i > line.begin && shape.breaks[i] == TextShape::Break::Must) {
            close(i);
            line.scale = 0;
        } else if (i > line.begin && shape.breaks[i] == TextShape::Break::May) {
            chance = i, atChance = x, widthAtChance = line.width, scaleAtChance = line.scale;
        }
        const bool blank = IsBlank(letters[i].letter);
        const float advance = shape.widths[i] * size + (shape.widths[i] > 0 ? spacing : 0);
        if (!blank && i > line.begin && advance > 0 && x + advance - spacing > width + 0.01f) {
            if (chance > line.begin) {
                const float rest = x - atChance, restWidth = std::max(0.f, line.width - atChance);
                const uint32_t next = chance;
                line.width = widthAtChance, line.scale = scaleAtChance;
                close(next);
                x = rest, line.width = restWidth;
                line.scale = 0;
                for (uint32_t k = next; k < i; ++k) line.scale = std::max(line.scale, letters[k].scale);
                if (x + advance - spacing > width + 0.01f && i > line.begin) close(i), line.scale = 0;
            } else {
                if (brokeWord) *brokeWord = true;
                close(i);
                line.scale = 0;
            }
        }
        x += advance;
        if (letters[i].letter != '\n' || line.scale == 0) line.scale = std::max(line.scale, letters[i].scale);
        if (!blank) line.width = x - spacing;
    }
    if (line.begin < count || into.empty()) close(count);
    if (count > 0 && letters[count - 1].letter == '\n') close(count);
    for (Line& each : into)
        if (each.scale <= 0) each.scale = 1;
}

float Text::Laid::Height(const std::vector<Line>& of, float size, float lineSpacing) const {
    float sum = 0;
    for (size_t i = 0; i < of.size(); ++i) sum += height * of[i].scale * size * (i == 0 ? 1 : lineSpacing);
    return sum;
}

Text::Laid& Text::Placed() const {
    Laid& now = Shaped();
    const Rect area = Owner()->Area();
    const std::array<float, 12> place{area.x,
                                      area.y,
                                      area.width,
                                      area.height,
                                      fontSize,
                                      lineSpacing,
                                      letterSpacing,
                                      bestFit ? bestFitLeast : -1,
                                      bestFit ? bestFitMost : -1,
                                      wrap ? 1.f : 0.f,
                                      cut ? 1.f : 0.f,
                                      float(int(align) * 4 + int(lines) + 1)};
    if (place == now.place) return now;
    now.place = place;

    const float width = wrap && area.width > 0 ? area.width : 1e9f;  // an object that was never sized holds one line
    now.size = fontSize;
    if (bestFit) {
        const auto fits = [&](float size) {
            bool brokeWord = false;
            now.BreakLines(size, width, letterSpacing, now.lines, &brokeWord);
            const auto tooWide = [&](const Line& line) { return line.width > area.width + 0.01f; };
            return !brokeWord && now.Height(now.lines, size, lineSpacing) <= area.height + 0.01f &&
                   std::none_of(now.lines.begin(), now.lines.end(), tooWide);
        };
        float least = std::min(bestFitLeast, bestFitMost), most = std::max(bestFitLeast, bestFitMost);
        if (!fits(most))
            while (most - least > 0.25f) (fits((least + most) / 2) ? least : most) = (least + most) / 2;
        else
            least = most;
        now.size = least;
    }
    const float size = now.size;
    now.BreakLines(size, width, letterSpacing, now.lines);

    now.characters.assign(now.letters.size(), {});
    now.drawn.clear();
    const float height = now.Height(now.lines, size, lineSpacing);
    float top = area.Top() - (area.height - height) * float(int(lines)) / 2;
    for (size_t i = 0; i < now.lines.size(); ++i) {
        const Line& line = now.lines[i];
        const float lineHeight = now.height * line.scale * size;
        if (i > 0) top -= lineHeight * (lineSpacing - 1);
        const float baseline = top - now.ascent * line.scale * size;
        const bool shown = !cut || (top <= area.Top() + 1 && top - lineHeight >= area.y - 1);
        uint32_t end = line.end;
        while (end > line.begin && IsBlank(now.letters[end - 1].letter)) --end;
        for (uint32_t letter = end; letter < line.end; ++letter) {
            Character& character = now.characters[letter];
            character = {now.letters[letter].letter,
                         now.sources[letter],
                         {area.x, top - lineHeight, 0, lineHeight},
                         baseline,
                         int(i),
                         -1};
        }
        float x = area.x + (area.width - line.width) * float(int(align)) / 2;
        for (const TextShape::Run& run : now.shape.InLine(line.begin, end))
            for (uint32_t at = run.firstGlyph; at < run.lastGlyph; ++at) {
                const TextShape::Glyph& glyph = now.shape.glyphs[at];
                const float advance = glyph.advance * size + (glyph.advance > 0 ? letterSpacing : 0);
                // All letters of a ligature share its box.
                for (uint32_t letter = glyph.letter;
                     letter < run.end && (letter == glyph.letter || now.shape.widths[letter] == 0); ++letter) {
                    Character& character = now.characters[letter];
                    if (character.line == int(i) && character.box.height > 0) {
                        character.box.width = std::max(character.box.Right(), x + advance) - character.box.x;
                        continue;
                    }
                    character = {now.letters[letter].letter,
                                 now.sources[letter],
                                 {x, top - lineHeight, advance, lineHeight},
                                 baseline,
                                 int(i),
                                 -1};
                }
                if (shown) now.drawn.push_back({&glyph, {x + glyph.shift.x * size, baseline + glyph.shift.y * size}});
                x += advance;
            }
        top -= lineHeight;
    }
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
    const Laid& now = Shaped();
    static std::vector<Line> found;
    now.BreakLines(fontSize, 1e9f, letterSpacing, found);
    float widest = 0;
    for (const Line& line : found) widest = std::max(widest, line.width);
    return widest;
}

float Text::PreferredHeight(float width) const {
    const Laid& now = Shaped();
    static std::vector<Line> found;
    now.BreakLines(fontSize, wrap ? width : 1e9f, letterSpacing, found);
    return now.Height(found, fontSize, lineSpacing);
}

const std::vector<Text::Character>& Text::Characters() const { return Placed().characters; }
int Text::LineCount() const { return int(Placed().lines.size()); }
float Text::ShownSize() const { return Placed().size; }
int Text::LayerVertices() const { return laid ? laid->layerVertices : 0; }

// --- drawing ---

Text::Text() = default;
Text::~Text() = default;

std::shared_ptr<TextureData> Text::Picture() const { return laid ? laid->picture : nullptr; }

void Text::Build(CanvasMesh& mesh) {
    Laid& now = Placed();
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
        for (const Laid::Drawn& drawn : now.drawn) {
            const uint32_t letter = drawn.glyph->letter;
            const Style& style = now.styles[now.styleOf[letter]];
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
    now.layerVertices = int(mesh.size() - letters);
}

}  // namespace engine
