#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace GameFramework::Tools {

/// Takes names and endings out of path texts; "/" and "\" both separate. Nothing found: none.
class FilePathHelper {
public:
    /// "a/b/c.png": "png". Wants a folder part, and falls back on the name's end: "dir/file" gives "le".
    static std::optional<std::string> GetExName(std::string_view path);
    /// What follows the last separator: "z.bytes".
    static std::optional<std::string> GetFileName(std::string_view path);
    /// For "\" paths only: the first name that a dot follows.
    static std::optional<std::string> GetTableName(std::string_view path);
    /// For "\" paths only: the last name, if it has no dot.
    static std::optional<std::string> GetPackName(std::string_view path);
    /// What stands before the first dot: "dir/file".
    static std::string RemoveExName(std::string_view path);
};

}  // namespace GameFramework::Tools
