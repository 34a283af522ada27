#include "tools/pack/FontFile.h"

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
    FIELDS(file, face)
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

    if (face < 0 || uint32_t(face) >= Number(file, 8, 4)) throw std::runtime_error(Format("{0}: has no font {1}", path, face));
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

}  // namespace

std::string FontVersions(const std::string& list) {
    std::string versions;
    for (const FontPart& part : FontParts(list)) {
        std::error_code missing;
        versions += Format(" {0} {1}", int64_t(fs::file_size(part.file, missing)), int64_t(fs::last_write_time(part.file, missing).time_since_epoch().count()));
    }
    return versions;
}

std::string RenderFont(const std::string& list) {
    const std::vector<FontPart> parts = FontParts(list);
    std::string bytes;
    Append(bytes, uint32_t(parts.size()));
    for (const FontPart& part : parts) {
        AppendText(bytes, fs::path(part.file).stem().string());
        AppendText(bytes, ReadFontFile(part.file, part.face));
    }
    return bytes;
}
