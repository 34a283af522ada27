#include "engine/canvas/TextLayout.h"

#include "engine/base/FieldText.h"
#include "engine/draw/Material.h"
#include "engine/text/FontFace.h"
#include "engine/text/TextLooks.h"

namespace engine {

namespace {

bool ReadColor(std::string_view text, Color& into) {
    static constexpr std::pair<std::string_view, uint32_t> names[] = {
        {"white", 0xFFFFFF}, {"black", 0x000000},  {"red", 0xFF0000},    {"green", 0x008000},
        {"blue", 0x0000FF},  {"yellow", 0xFFFF00}, {"orange", 0xFFA500}, {"grey", 0x808080},
        {"gray", 0x808080},  {"purple", 0x800080}, {"lime", 0x00FF00},   {"cyan", 0x00FFFF}};
    for (const auto& [name, rgb] : names)
        if (EqualNoCase(text, name)) return into = Color::Hex(rgb), true;
    return ReadField(text, into);
}

bool ReadFont(std::string_view name, TextLayout::Style& into) {
    into.font = TextLooks::FontNamed(name);
    return into.font != nullptr;
}

bool ReadMaterial(std::string_view name, TextLayout::Style& into) {
    const Material* material = TextLooks::MaterialNamed(name);
    if (!material) return false;
    if (material->Has("_FaceColor")) into.color = material->ColorOf("_FaceColor");
    into.outline = material->ColorOf("_OutlineColor");
    into.outlineWidth = material->Number("_OutlineWidth");
    return true;
}

bool ReadSize(std::string_view text, float& into) { return ReadField(text, into) && into > 0 && into < 10000; }

}  // namespace

// --- reading ---

bool TextLayout::IsOf(const std::string& text, const Font& font, float fontSize, bool tags) const {
    const bool hasSizes = styles.size() > 1;
    return source.font == font.Id() && source.tags == tags && source.text == text &&
           source.looks == TextLooks::Version() && (!hasSizes || source.fontSize == fontSize);
}

void TextLayout::AddLetter(TextLetter letter, uint16_t style, size_t at) {
    letters.push_back(letter);
    styleOf.push_back(style);
    sources.push_back(uint32_t(at));
}

/// Takes a tag at `at`; anything that is none stays text.
bool TextLayout::ReadTag(size_t& at, std::vector<uint16_t>& open) {
    const std::string_view text = source.text;
    const size_t length = text.substr(at, 200).find('>');
    if (length == std::string_view::npos) return false;
    const std::string_view tag = text.substr(at + 1, length - 1);
    const size_t end = at + length + 1;
    if (tag.starts_with('/')) {
        static constexpr std::string_view closers[] = {"/color", "/size", "/b", "/i", "/sprite", "/font", "/material"};
        if (std::find(std::begin(closers), std::end(closers), tag) == std::end(closers)) return false;
        const Style& ends = styles[open.back()];
        if ((tag == "/font" && !ends.font) || (tag == "/material" && !ends.outline)) return false;  // nobody knew it
        if (open.size() > 1) open.pop_back();
        at = end;
        return true;
    }
    Style style = styles[open.back()];
    const size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    Color color;
    float space = 0;
    if (name == "b" && value.empty())
        style.bold = true;
    else if (name == "i" && value.empty())
        style.italic = true;
    else if (name == "color" && ReadColor(value, color))
        style.color = color;
    else if (name == "sprite" && !value.empty())
        ReadField(value, style.sprite);
    else if (!(name == "size" && ReadSize(value, style.size)) && !(name == "space" && ReadSize(value, space)) &&
             !(name == "font" && ReadFont(value, style)) && !(name == "material" && ReadMaterial(value, style)))
        return false;

    const auto index = uint16_t(styles.size());
    const float scale = style.size > 0 && source.fontSize > 0 ? style.size / source.fontSize : 1;
    styles.push_back(std::move(style));
    if (space > 0) {
        AddLetter({0xFFFC, source.fontSize > 0 ? space / source.fontSize : 1, 1}, index, at);
    } else if (name == "sprite") {
        const Sprite* sprite = styles.back().sprite.Get();
        if (sprite && !picture) picture = sprite->texture;
        AddLetter({0xFFFC, scale, sprite && sprite->size.y > 0 ? sprite->size.x / sprite->size.y : 1}, index, at);
        // It stands alone, as <sprite=...>; a closing tag may follow and is skipped.
        constexpr std::string_view closer = "</sprite>";
        at = end + (text.substr(end).starts_with(closer) ? closer.size() : 0);
        return true;
    } else {
        open.push_back(index);
    }
    at = end;
    return true;
}

void TextLayout::Read(Source from, const Font& font) {
    source = std::move(from);
    source.looks = TextLooks::Version();
    placed.reset();
    letters.clear(), styleOf.clear(), sources.clear();
    styles.assign(1, {});
    picture = nullptr;
    const std::string& text = source.text;
    std::vector<uint16_t> open{0};
    for (size_t at = 0; at < text.size();) {
        if (source.tags && text[at] == '<' && styles.size() < 60000 && ReadTag(at, open)) continue;
        const auto lead = uint8_t(text[at]);
        size_t length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
        length = std::min(length, text.size() - at);
        for (size_t i = 1; i < length; ++i)
            if ((uint8_t(text[at + i]) & 0xC0) != 0x80) length = i;  // a broken letter ends where the next begins
        const Font* own = styles[open.back()].font.Get();
        const float size = styles[open.back()].size,
                    scale = size > 0 && source.fontSize > 0 ? size / source.fontSize : 1;
        for (const char32_t letter : ToCodePoints(std::string_view(text).substr(at, length)))
            if (letter != '\r') AddLetter({letter == '\t' ? U' ' : letter, scale, -1, own}, open.back(), at);
        at += length;
    }
    shape = TextShape::Of(font, letters);
    height = font.LineHeight(1);
    const FontFace* first = font.FaceFor(U'x');
    ascent = first ? first->ascent : 1;
}

// --- lines ---

void TextLayout::BreakLines(float size, float width, float spacing, std::vector<Line>& into, bool* brokeWord) const {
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

float TextLayout::Height(const std::vector<Line>& of, float size, float lineSpacing) const {
    float sum = 0;
    for (size_t i = 0; i < of.size(); ++i) sum += height * of[i].scale * size * (i == 0 ? 1 : lineSpacing);
    return sum;
}

Vec2 TextLayout::Measure(float fontSize, float width, float lineSpacing, float letterSpacing) const {
    static std::vector<Line> found;  // kept for its memory
    BreakLines(fontSize, width, letterSpacing, found);
    float widest = 0;
    for (const Line& line : found) widest = std::max(widest, line.width);
    return {widest, Height(found, fontSize, lineSpacing)};
}

// --- places ---

/// Between the two sizes of best fit; the smaller one where nothing fits.
float TextLayout::LargestFitting(const Frame& frame, float width) {
    const auto fits = [&](float size) {
        bool brokeWord = false;
        BreakLines(size, width, frame.letterSpacing, lines, &brokeWord);
        const auto tooWide = [&](const Line& line) { return line.width > frame.area.width + 0.01f; };
        return !brokeWord && Height(lines, size, frame.lineSpacing) <= frame.area.height + 0.01f &&
               std::none_of(lines.begin(), lines.end(), tooWide);
    };
    auto [least, most] = std::minmax({frame.bestFitLeast, frame.bestFitMost});
    if (fits(most)) return most;
    for (int step = 0; step < 30 && most - least > 0.25f; ++step) {
        const float middle = (least + most) / 2;
        (fits(middle) ? least : most) = middle;
    }
    return least;
}

void TextLayout::Place(const Frame& frame) {
    if (placed == frame) return;
    placed = frame;
    const Rect area = frame.area;
    const float width =
        frame.wrap && area.width > 0 ? area.width : anyWidth;  // one that was never sized holds one line
    size = frame.bestFit ? LargestFitting(frame, width) : frame.fontSize;
    BreakLines(size, width, frame.letterSpacing, lines);
    lineCount = int(lines.size());
    characters.assign(letters.size(), {});
    drawn.clear();
    float top = area.Top() - (area.height - Height(lines, size, frame.lineSpacing)) * float(int(frame.lines)) / 2;
    for (int i = 0; i < lineCount; ++i) {
        const float lineHeight = height * lines[size_t(i)].scale * size;
        if (i > 0) top -= lineHeight * (frame.lineSpacing - 1);
        PlaceLine(frame, i, top);
        top -= lineHeight;
    }
}

void TextLayout::PlaceLine(const Frame& frame, int index, float top) {
    const Line& line = lines[size_t(index)];
    const Rect area = frame.area;
    const float lineHeight = height * line.scale * size, baseline = top - ascent * line.scale * size;
    const bool shown = !frame.cut || (top <= area.Top() + 1 && top - lineHeight >= area.y - 1);
    const auto put = [&](uint32_t letter, float x, float wide) {
        characters[letter] = {
            letters[letter].letter, sources[letter], {x, top - lineHeight, wide, lineHeight}, baseline, index, -1};
    };
    uint32_t end = line.end;
    while (end > line.begin && IsBlank(letters[end - 1].letter)) --end;
    for (uint32_t letter = end; letter < line.end; ++letter) put(letter, area.x, 0);

    float x = area.x + (area.width - line.width) * float(int(frame.align)) / 2;
    for (const TextShape::Run& run : shape.InLine(line.begin, end))
        for (uint32_t at = run.firstGlyph; at < run.lastGlyph; ++at) {
            const TextShape::Glyph& glyph = shape.glyphs[at];
            const float advance = glyph.advance * size + (glyph.advance > 0 ? frame.letterSpacing : 0);
            // All letters of a ligature share its box.
            for (uint32_t letter = glyph.letter;
                 letter < run.end && (letter == glyph.letter || shape.widths[letter] == 0); ++letter) {
                Text::Character& character = characters[letter];
                if (character.line == index && character.box.height > 0)
                    character.box.width = std::max(character.box.Right(), x + advance) - character.box.x;
                else
                    put(letter, x, advance);
            }
            if (shown) drawn.push_back({&glyph, {x + glyph.shift.x * size, baseline + glyph.shift.y * size}});
            x += advance;
        }
}

}  // namespace engine
