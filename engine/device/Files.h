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
    /// sibling is called `path` + ".temp" and is gone afterwards. What mustn't get lost `keepsBefore`: the old file
    /// then stays beside the new one until the next save.
    static std::error_code Replace(const std::string& path, std::string_view bytes, bool keepsBefore = false);
    /// Runs `saves` and then flushes and renames all files together that `Replace` was given meanwhile: many small
    /// files cost little more than one. Until then the old ones stand. In the claimed folder a kill leaves all new or
    /// all old. Answers the paths that could not be stored.
    static std::vector<std::string> Together(const std::function<void()>& saves);
    /// The same while a game is played, without waiting for the disk: a thread flushes and renames, in the order of the
    /// calls. Whoever reads such a file, and whoever writes any in another way, waits for it first, so nobody finds an
    /// older content than the last one, and none comes over a newer one. For the main thread. Answers whether anything
    /// was left to flush.
    static bool Later(const std::function<void()>& saves);
    static bool IsWritingLater();
    /// Waits for what `Later` has begun.
    static void Finish();
    /// The paths that `Later` could not store, each told once; waits as `Finish`.
    static std::vector<std::string> TakeFailed();
    static bool Exists(const std::string& path);
    static bool Remove(const std::string& path);
    /// Puts a file that can't be read out of the way ("name.bad", "name.bad2", "name.bad3"), so that nothing is written
    /// over it. Of more than three the oldest go.
    static bool SetAside(const std::string& path);
    /// Puts the file that `Replace` kept into the place of one that is gone or was set aside. False when there is none.
    static bool BringBack(const std::string& path);
    /// Whether a name from outside can be one path segment: not empty, no separators, no "..", no control characters.
    static bool SafeName(std::string_view name);

    /// Takes the folder that the app writes to for this process, and makes it where it is missing. False when another
    /// process keeps it for over a second: two that save there destroy each other's files. From then on only the user
    /// can read what this process writes, wherever it does.
    static bool Claim(const std::string& folder);
    static void LetGo();
};

}  // namespace engine
