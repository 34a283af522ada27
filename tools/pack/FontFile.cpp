#include "tools/pack/FontFile.h"

#include <hb-subset.h>
#include <iconv.h>

#include <filesystem>

#include "engine/assets/Bytes.h"
#include "engine/base/Json.h"
#include "tools/pack/WholeFiles.h"

namespace fs = std::filesystem;

namespace {

uint32_t Number(std::string_view bytes, size_t at, int length) {
    uint32_t number = 0;
    for (const char c : bytes.substr(at, size_t(length))) number = number << 8 | uint8_t(c);
    return number;
}

void AppendNumber(std::string& bytes, uint32_t number) {
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift);
}

struct FontPart {
    std::string file;
    int face = 0;
    bool common = false;  // only the letters that people use: of 65,000 signs of East Asia a quarter
    std::string signs;    // only those of this set that another face of the file, `unlike`, draws otherwise
    int unlike = 0;
    FIELDS(file, face, common, signs, unlike)
};

std::vector<FontPart> FontParts(const std::string& list) {
    std::vector<FontPart> parts;
    if (std::string error; !FromJson(ReadAll(list), parts, &error)) throw std::runtime_error(list + ": " + error);
    return parts;
}

/// One font of a file; collections hold several, which share their tables.
std::string ReadFontFile(const std::string& path, int face) {
    std::string file = ReadAll(path);
    if (!StartsWith(file, "ttcf")) return file;

    if (face < 0 || uint32_t(face) >= Number(file, 8, 4))
        throw std::runtime_error(Format("{0}: has no font {1}", path, face));
    const size_t header = Number(file, 12 + 4 * size_t(face), 4);
    const size_t tables = Number(file, header + 4, 2);
    std::string font = file.substr(header, 12), data;
    for (size_t i = 0; i < tables; ++i) {
        const size_t entry = header + 12 + 16 * i;
        const uint32_t offset = Number(file, entry + 8, 4), length = Number(file, entry + 12, 4);
        if (offset > file.size() || length > file.size() - offset) throw std::runtime_error(path + ": is cut off");
        font += file.substr(entry, 8);  // tag and checksum
        AppendNumber(font, uint32_t(12 + 16 * tables + data.size()));
        AppendNumber(font, length);
        data += file.substr(offset, length);
        data.resize((data.size() + 3) / 4 * 4);
    }
    return font + data;
}

/// Everyday signs, as countries have laid them down; the rare ones follow behind.
struct SignSet {
    const char* name;
    unsigned last;
};
constexpr SignSet signSets[] = {{"GB2312", 0xFFFF}, {"BIG5", 0xC67E}, {"SHIFT_JIS", 0xFFFF}, {"EUC-KR", 0xC8FE}};

std::vector<hb_codepoint_t> SignsOf(const SignSet& set) {
    std::vector<hb_codepoint_t> letters;
    const iconv_t converter = iconv_open(set.name, "UCS-4LE");
    if (converter == iconv_t(-1)) throw std::runtime_error(Format("the signs of {0} aren't known here", set.name));
    for (uint32_t letter = 0x2E80; letter < 0x10000; ++letter) {
        uint32_t in = letter;
        uint8_t out[8] = {};
        char *from = reinterpret_cast<char*>(&in), *to = reinterpret_cast<char*>(out);
        size_t left = sizeof in, room = sizeof out;
        iconv(converter, nullptr, nullptr, nullptr, nullptr);
        if (iconv(converter, &from, &left, &to, &room) == 0 && (unsigned(out[0]) << 8 | out[1]) <= set.last)
            letters.push_back(letter);
    }
    iconv_close(converter);
    return letters;
}

/// In one of these sets, or of no such language.
const std::vector<hb_codepoint_t>& CommonLetters() {
    static const std::vector<hb_codepoint_t> letters = [] {
        std::vector<hb_codepoint_t> all;
        for (hb_codepoint_t letter = 0x20; letter < 0x2E80; ++letter) all.push_back(letter);
        for (const SignSet& set : signSets)
            for (const hb_codepoint_t letter : SignsOf(set)) all.push_back(letter);
        return all;
    }();
    return letters;
}

template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* object) const { Free(object); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, Free>>;

Owned<hb_face_t, hb_face_destroy> Face(const std::string& font) {
    const Owned<hb_blob_t, hb_blob_destroy> blob(
        hb_blob_create(font.data(), unsigned(font.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr));
    return Owned<hb_face_t, hb_face_destroy>(hb_face_create(blob.get(), 0));
}

/// Those signs of a country that its face draws otherwise than another one of the same file. The faces share their
/// pictures, so the same number is the same picture.
std::vector<hb_codepoint_t> OwnSigns(const std::string& country, const std::string& font, const std::string& other) {
    const auto set = std::find_if(std::begin(signSets), std::end(signSets),
                                  [&](const SignSet& each) { return each.name == country; });
    if (set == std::end(signSets)) throw std::runtime_error(country + ": is no set of signs");
    const Owned<hb_face_t, hb_face_destroy> faces[] = {Face(font), Face(other)};
    const Owned<hb_font_t, hb_font_destroy> one(hb_font_create(faces[0].get())), two(hb_font_create(faces[1].get()));
    std::vector<hb_codepoint_t> own = SignsOf(*set);
    std::erase_if(own, [&](hb_codepoint_t letter) {
        hb_codepoint_t picture = 0, theirs = 0;
        return !hb_font_get_nominal_glyph(one.get(), letter, &picture) ||
               (hb_font_get_nominal_glyph(two.get(), letter, &theirs) && picture == theirs);
    });
    return own;
}

std::string WithLetters(const std::string& font, const std::vector<hb_codepoint_t>& letters, const std::string& path) {
    const Owned<hb_face_t, hb_face_destroy> face = Face(font);
    const Owned<hb_subset_input_t, hb_subset_input_destroy> wanted(hb_subset_input_create_or_fail());
    if (!wanted) throw std::runtime_error(path + ": no memory");
    for (const hb_codepoint_t letter : letters) hb_set_add(hb_subset_input_unicode_set(wanted.get()), letter);
    hb_subset_input_set_flags(wanted.get(), HB_SUBSET_FLAGS_NO_HINTING);  // letters are drawn without, at one size
    // Neither upright columns nor old forms of signs are ever shown.
    hb_set_t* features = hb_subset_input_set(wanted.get(), HB_SUBSET_SETS_LAYOUT_FEATURE_TAG);
    hb_set_clear(features);
    for (const char* feature : {"kern", "mark", "mkmk", "ccmp", "ljmo", "vjmo", "tjmo"})
        hb_set_add(features, hb_tag_from_string(feature, -1));
    const Owned<hb_face_t, hb_face_destroy> part(hb_subset_or_fail(face.get(), wanted.get()));
    if (!part) throw std::runtime_error(path + ": no letters can be taken out of it");
    const Owned<hb_blob_t, hb_blob_destroy> bytes(hb_face_reference_blob(part.get()));
    unsigned length = 0;
    const char* data = hb_blob_get_data(bytes.get(), &length);
    return {data, length};
}

}  // namespace

std::string FontVersions(const std::string& list) {
    std::string versions;
    for (const FontPart& part : FontParts(list)) {
        std::error_code missing;
        versions += Format(" {0} {1}", int64_t(fs::file_size(part.file, missing)),
                           int64_t(fs::last_write_time(part.file, missing).time_since_epoch().count()));
    }
    return versions;
}

std::string RenderFont(const std::string& list) {
    const std::vector<FontPart> parts = FontParts(list);
    std::string bytes;
    Append(bytes, uint32_t(parts.size()));
    for (const FontPart& part : parts) {
        AppendText(bytes, fs::path(part.file).stem().string());
        const std::string font = ReadFontFile(part.file, part.face);
        if (part.signs.empty())
            AppendText(bytes, part.common ? WithLetters(font, CommonLetters(), part.file) : font);
        else
            AppendText(bytes,
                       WithLetters(font, OwnSigns(part.signs, font, ReadFontFile(part.file, part.unlike)), part.file));
    }
    return bytes;
}
