#include "tools/pack/FontFile.h"

#include "engine/assets/Bytes.h"
#include "engine/device/Files.h"

namespace {

uint32_t Number(std::string_view bytes, size_t at, int length) {
    uint32_t number = 0;
    for (const char c : bytes.substr(at, size_t(length))) number = number << 8 | uint8_t(c);
    return number;
}

void AppendNumber(std::string& bytes, uint32_t number) {
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift);
}

}  // namespace

std::string ReadFontFile(const std::string& path, int face) {
    const std::optional<std::string> file = Files::Read(path);
    if (!file) throw std::runtime_error(path + ": can't be read");
    if (!StartsWith(*file, "ttcf")) return *file;

    if (face < 0 || uint32_t(face) >= Number(*file, 8, 4)) throw std::runtime_error(Format("{0}: has no font {1}", path, face));
    const size_t header = Number(*file, 12 + 4 * size_t(face), 4);
    const size_t tables = Number(*file, header + 4, 2);
    std::string font = file->substr(header, 12), data;
    for (size_t i = 0; i < tables; ++i) {
        const size_t entry = header + 12 + 16 * i;
        const uint32_t offset = Number(*file, entry + 8, 4), length = Number(*file, entry + 12, 4);
        if (offset > file->size() || length > file->size() - offset) throw std::runtime_error(path + ": is cut off");
        font += file->substr(entry, 8);  // tag and checksum
        AppendNumber(font, uint32_t(12 + 16 * tables + data.size()));
        AppendNumber(font, length);
        data += file->substr(offset, length);
        data.resize((data.size() + 3) / 4 * 4);
    }
    return font + data;
}
