#include "engine/text/TextShape.h"

#include <hb.h>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>

#include "engine/text/Font.h"
#include "engine/text/FontFace.h"

namespace engine {

bool IsBlank(char32_t letter) {
    return letter == ' ' || letter == '\t' || letter == '\n' || letter == 0x3000 || letter == 0x200B;
}

namespace {

/// Belongs to the letter before it, so it is taken from the same font.
bool Follows(char32_t letter) {
    if (letter < 0x300) return letter == ' ';
    if (letter == 0x200C || letter == 0x200D || (letter >= 0xFE00 && letter <= 0xFE0F)) return true;
    const auto kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), letter);
    return kind == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK || kind == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK ||
           kind == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

bool IsRightToLeft(char32_t letter) {
    return (letter >= 0x590 && letter <= 0x8FF) || (letter >= 0xFB1D && letter <= 0xFDFF) ||
           (letter >= 0xFE70 && letter <= 0xFEFF);
}

/// ICU counts in UTF-16.
struct Units {
    std::u16string text;
    std::vector<uint32_t> letterAt;  // by unit

    explicit Units(std::span<const TextLetter> letters) {
        for (uint32_t i = 0; i < letters.size(); ++i) {
            const char32_t letter = letters[i].letter;
            if (letter >= 0x10000) {
                text += char16_t(0xD800 + ((letter - 0x10000) >> 10));
                letterAt.push_back(i);
            }
            text += letter >= 0x10000 ? char16_t(0xDC00 + ((letter - 0x10000) & 0x3FF)) : char16_t(letter);
            letterAt.push_back(i);
        }
    }
};

void FindBreaks(std::span<const TextLetter> letters, std::vector<TextShape::Break>& breaks) {
    using Break = TextShape::Break;
    breaks.assign(letters.size(), Break::No);
    const bool simple =
        std::all_of(letters.begin(), letters.end(), [](const TextLetter& letter) { return letter.letter < 0xE00; });
    if (!simple) {
        UErrorCode error = U_ZERO_ERROR;
        static UBreakIterator* const iterator = ubrk_open(UBRK_LINE, "zh", nullptr, 0, &error);
        const Units units(letters);
        error = U_ZERO_ERROR;
        if (iterator) ubrk_setText(iterator, units.text.data(), int32_t(units.text.size()), &error);
        if (iterator && U_SUCCESS(error))
            for (int32_t at = ubrk_first(iterator); at != UBRK_DONE; at = ubrk_next(iterator))
                if (at > 0 && size_t(at) < units.letterAt.size()) breaks[units.letterAt[size_t(at)]] = Break::May;
    }
    for (size_t i = 1; i < letters.size(); ++i) {
        const char32_t before = letters[i - 1].letter;
        if (before == '\n')
            breaks[i] = Break::Must;
        else if (simple && !IsBlank(letters[i].letter) &&
                 (IsBlank(before) || (before == '-' && i > 1 && !IsBlank(letters[i - 2].letter))))
            breaks[i] = Break::May;
    }
}

std::vector<uint8_t> FindLevels(std::span<const TextLetter> letters) {
    std::vector<uint8_t> levels(letters.size(), 0);
    if (std::none_of(letters.begin(), letters.end(),
                     [](const TextLetter& letter) { return IsRightToLeft(letter.letter); }))
        return levels;
    const Units units(letters);
    UErrorCode error = U_ZERO_ERROR;
    UBiDi* order = ubidi_open();
    ubidi_setPara(order, units.text.data(), int32_t(units.text.size()), UBIDI_DEFAULT_LTR, nullptr, &error);
    if (const UBiDiLevel* found = U_SUCCESS(error) ? ubidi_getLevels(order, &error) : nullptr)
        for (size_t i = 0; i < units.letterAt.size(); ++i) levels[units.letterAt[i]] = found[i];
    ubidi_close(order);
    return levels;
}

}  // namespace

TextShape TextShape::Of(const Font& font, std::span<const TextLetter> letters) {
    TextShape shape;
    shape.widths.assign(letters.size(), 0);
    FindBreaks(letters, shape.breaks);
    const std::vector<uint8_t> levels = FindLevels(letters);

    hb_buffer_t* buffer = hb_buffer_create();
    FontFace* face = nullptr;
    for (uint32_t begin = 0, end = 0; begin < letters.size(); begin = end) {
        const TextLetter& first = letters[begin];
        const Font& used = first.font ? *first.font : font;
        const auto faceOf = [&](char32_t letter) {
            return face && Follows(letter) && face->Has(letter) ? face : used.FaceFor(letter);
        };
        const bool silent = first.letter == '\n' || first.width >= 0;
        if (begin > 0 && letters[begin - 1].font != first.font) face = nullptr;
        if (!silent) face = faceOf(first.letter);
        for (end = begin + 1; end < letters.size() && !silent; ++end) {
            const TextLetter& next = letters[end];
            if (next.letter == '\n' || next.width >= 0 || next.scale != first.scale || next.font != first.font ||
                levels[end] != levels[begin] || faceOf(next.letter) != face)
                break;
        }
        Run run{begin, end, uint32_t(shape.glyphs.size()), 0, levels[begin]};
        if (silent || !face) {
            shape.widths[begin] = first.letter == '\n' ? 0 : first.width >= 0 ? first.width * first.scale : 0;
            shape.glyphs.push_back({nullptr, 0, begin, {}, shape.widths[begin]});
        } else {
            if (std::none_of(shape.faces.begin(), shape.faces.end(),
                             [&](const auto& kept) { return kept.get() == face; }))
                shape.faces.push_back(face->shared_from_this());
            hb_buffer_clear_contents(buffer);
            for (uint32_t i = begin; i < end; ++i) hb_buffer_add(buffer, letters[i].letter, i);
            hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
            hb_buffer_set_direction(buffer, run.level & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
            hb_buffer_guess_segment_properties(buffer);
            hb_shape(face->shaper, buffer, nullptr, 0);
            unsigned count = 0;
            const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
            const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
            const float scale = first.scale / 65536;
            for (unsigned i = 0; i < count; ++i) {
                const Glyph glyph{face, infos[i].codepoint, infos[i].cluster,
                                  Vec2(float(places[i].x_offset), float(places[i].y_offset)) * scale,
                                  float(places[i].x_advance) * scale};
                shape.widths[glyph.letter] += glyph.advance;
                shape.glyphs.push_back(glyph);
            }
        }
        run.lastGlyph = uint32_t(shape.glyphs.size());
        shape.runs.push_back(run);
    }
    hb_buffer_destroy(buffer);
    return shape;
}

std::vector<TextShape::Run> TextShape::InLine(uint32_t begin, uint32_t end) const {
    std::vector<Run> line;
    uint8_t highest = 0, lowestOdd = 255;
    // Long texts have many runs, or many lines in one: both are in order, so nothing is walked from its beginning.
    auto run = std::partition_point(runs.begin(), runs.end(), [&](const Run& each) { return each.end <= begin; });
    for (; run != runs.end() && run->begin < end; ++run) {
        Run part = *run;
        part.begin = std::max(run->begin, begin), part.end = std::min(run->end, end);
        const bool toLeft =
            part.level & 1;  // its glyphs from left to right stand for letters from the last to the first
        const auto first = glyphs.begin() + run->firstGlyph, last = glyphs.begin() + run->lastGlyph;
        const auto cut = [&](uint32_t letter) {
            const auto at = std::partition_point(first, last,
                                                 [&](const Glyph& glyph) { return (glyph.letter < letter) != toLeft; });
            return uint32_t(at - glyphs.begin());
        };
        part.firstGlyph = cut(toLeft ? part.end : part.begin), part.lastGlyph = cut(toLeft ? part.begin : part.end);
        highest = std::max(highest, part.level);
        if (part.level & 1) lowestOdd = std::min(lowestOdd, part.level);
        line.push_back(part);
    }
    // From the highest level down, each stretch of at least that level is turned round.
    for (int level = highest; level >= lowestOdd; --level)
        for (size_t i = 0; i < line.size(); ++i) {
            size_t j = i;
            while (j < line.size() && line[j].level >= level) ++j;
            if (j == i) continue;
            std::reverse(line.begin() + ptrdiff_t(i), line.begin() + ptrdiff_t(j));
            i = j;
        }
    return line;
}

}  // namespace engine
