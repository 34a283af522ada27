#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

/// Whole files, safely. Everything that saves goes through here.
class Files {
public:
    static std::optional<std::string> Read(const std::string& path);
    /// Writes a sibling, flushes it to the disk and renames it over the old file: whoever reads sees the old content
    /// or the new. Makes missing folders. False, with a log line, when anything failed; the old file then stands.
    static bool Write(const std::string& path, std::string_view bytes);
    /// The same for callers who log and answer themselves: what went wrong, or nothing. The folder must exist. The
    /// sibling is called `path` + ".temp" and is gone afterwards.
    static std::error_code Replace(const std::string& path, std::string_view bytes);
    /// Runs `saves` and then flushes and renames all files together that `Replace` was given meanwhile: many small files
    /// cost little more than one. Until then the old ones stand. Answers the paths that could not be stored.
    static std::vector<std::string> Together(const std::function<void()>& saves);
    static bool Exists(const std::string& path);
    static bool Remove(const std::string& path);
    /// Puts a file that can't be read out of the way ("name.bad", "name.bad2" ...), so that nothing is written over it.
    static bool SetAside(const std::string& path);
    /// Whether a name from outside can be one path segment: not empty, no separators, no "..", no control characters.
    static bool SafeName(std::string_view name);
};

}  // namespace engine
