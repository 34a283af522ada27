#include "framework/resources/PatchManifest.h"

#include <charconv>

#include "framework/core/GameFrameworkException.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {

/// The text up to the next separator, which is taken away, too.
std::string_view Next(std::string_view& rest, char separator) {
    const size_t end = rest.find(separator);
    const std::string_view part = rest.substr(0, end);
    rest = end == std::string_view::npos ? std::string_view() : rest.substr(end + 1);
    return part;
}

/// The fields of a line; those behind the last place are counted, too, but not kept.
template <size_t N>
size_t Fields(std::string_view line, std::array<std::string_view, N>& fields) {
    size_t count = 0;
    for (const char* end = line.data() + line.size(); true; ++count) {
        const std::string_view field = Next(line, '|');
        if (count < N) fields[count] = field;
        if (field.data() + field.size() == end) return count + 1;
    }
}

template <class T>
T Number(std::string_view text) {
    T number{};
    text = Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw GameFrameworkException("Not a number in the bundle list: " + std::string(text));
    return number;
}

/// Whether a stored file's name is a path below the game's folder: it may come from a server.
bool StaysBelow(std::string_view file) {
    const auto isOdd = [](char c) { return static_cast<unsigned char>(c) < ' ' || c == '\\'; };
    return !file.empty() && file[0] != '/' && file.find("..") == std::string_view::npos &&
           std::none_of(file.begin(), file.end(), isOdd);
}

}  // namespace

std::string PatchElement::GetFileString() const {
    return Join({EName, ObfuscatorName, MD5, std::to_string(Size), std::to_string(Version)}, "|");
}

PatchManifest::PatchManifest(std::string_view text) {
    if (text.empty()) {
        CLog::AssetBundleLog("清单文件为空");
        return;
    }
    std::array<std::string_view, 5> fields;
    const size_t headerFields = Fields(Next(text, '\n'), fields);
    if (headerFields < 2) throw GameFrameworkException("The bundle list has no header");
    ResourceVersion = Number<int>(fields[0]);
    ResourceVersionData = fields[1];
    IsEncrypAB = headerFields >= 4;
    if (IsEncrypAB) seed = fields[3];

    while (!text.empty()) {
        const size_t count = Fields(Next(text, '\n'), fields);
        if (count < 4) continue;
        if (!StaysBelow(fields[1])) {
            CLog::Error("The bundle list names a file outside its folder: " + std::string(fields[1]));
            ++RefusedFiles;
            continue;
        }
        PatchElement element{std::string(fields[0]), std::string(fields[1]), std::string(fields[2]),
                             Number<uint64_t>(fields[3])};
        element.Version = count == 5 ? Number<int>(fields[4]) : ResourceVersion;
        const std::string name = element.EName;
        if (!elements.Add(name, std::move(element))) throw GameFrameworkException("Twice in the bundle list: " + name);
    }
}

bool PatchManifest::TryGetValue(std::string_view name, PatchElement& element) const {
    const PatchElement* found = Find(name);
    if (found) element = *found;
    return found;
}

bool PatchManifest::ContainsByMD5(const PatchElement& element) const {
    const PatchElement* own = Find(element.EName);
    return own && own->MD5 == element.MD5;
}

int PatchManifest::CheckVer(const PatchElement& element) const {
    const PatchElement* own = Find(element.EName);
    if (!own || own->Version < element.Version) return 1;
    return own->Version == element.Version ? 0 : 2;
}

}  // namespace GameFramework
