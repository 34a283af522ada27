#include "framework/tools/FilePathHelper.h"

namespace GameFramework::Tools {

namespace {

constexpr size_t none = std::string_view::npos;

/// Where the ending begins for paths of one separator. The tail holds neither separator nor dot; before it stand a
/// separator, at least one other character and then any one character.
size_t ExNameStart(std::string_view path, char separator) {
    const size_t last = path.find_last_of(separator == '/' ? "/." : "\\.");
    const size_t first = last == none ? 0 : last + 1;
    for (size_t p = std::max<size_t>(first, 3); p <= first + 2 && p < path.size(); ++p)
        if (path[p - 2] != separator && path.substr(0, p - 2).find(separator) != none) return p;
    return none;
}

size_t NameStart(std::string_view path, char separator) {
    const size_t last = path.rfind(separator);
    return last == none || last + 1 == path.size() ? none : last + 1;
}

std::optional<std::string> From(std::string_view path, size_t start) {
    return start == none ? std::nullopt : std::optional<std::string>(path.substr(start));
}

}  // namespace

std::optional<std::string> FilePathHelper::GetExName(std::string_view path) {
    return From(path, std::min(ExNameStart(path, '\\'), ExNameStart(path, '/')));
}

std::optional<std::string> FilePathHelper::GetFileName(std::string_view path) {
    return From(path, std::min(NameStart(path, '\\'), NameStart(path, '/')));
}

std::optional<std::string> FilePathHelper::GetTableName(std::string_view path) {
    for (size_t at = path.find('\\'); at != none; at = path.find('\\', at + 1)) {
        const size_t end = path.find_first_of("\\.", at + 1);
        if (end != none && path[end] == '.' && end > at + 1) return std::string(path.substr(at + 1, end - at - 1));
    }
    return std::nullopt;
}

std::optional<std::string> FilePathHelper::GetPackName(std::string_view path) {
    const size_t start = NameStart(path, '\\');
    return start == none || path.find('.', start) != none ? std::nullopt : From(path, start);
}

std::string FilePathHelper::RemoveExName(std::string_view path) {
    const size_t start = path.find_first_not_of('.');
    const size_t end = start == none ? none : path.find('.', start);
    return std::string(end == none ? path : path.substr(start, end - start));
}

}  // namespace GameFramework::Tools
