#include "engine/device/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <future>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

std::error_code LastError() { return {errno, std::generic_category()}; }
std::string TempPath(const std::string& path) { return path + ".temp"; }
std::string BeforePath(const std::string& path) { return path + ".before"; }

/// Siblings that are written and have yet to be flushed.
struct Waiting {
    int file;
    bool keepsBefore;
    uint64_t mark;  // of the bytes
};
using WaitingFiles = std::map<std::string, Waiting>;
thread_local WaitingFiles* waiting = nullptr;
thread_local bool isLater = false;  // nobody waits for the disk, not even for its queue

/// What `Later` gave to threads. Each work waits for the one before it.
struct LateWork {
    std::mutex mutex;
    std::shared_future<void> last;
    std::vector<std::string> paths;  // under way, or stored since the threads rested
    std::vector<std::string> failed;

    bool IsRunning() const {
        return last.valid() && last.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    }
};
LateWork& Late() {
    static auto& late = *new LateWork;
    return late;
}

int claim = -1;  // the open file that locks the folder
std::string claimed;

/// Tells the new content of a file from the old one.
uint64_t MarkOf(std::string_view bytes) {
    uint64_t mark = 0xcbf29ce484222325;
    for (const char c : bytes) mark = (mark ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    return mark;
}

std::error_code WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written >= 0)
            bytes.remove_prefix(static_cast<size_t>(written));
        else if (errno != EINTR)
            return LastError();
    }
    return {};
}

std::error_code FlushAndClose(int file, std::error_code error = {}) {
    if (!error && fsync(file) != 0) error = LastError();
    if (close(file) != 0 && !error) error = LastError();
    return error;
}

/// Without waiting for the thread, which asks, too.
bool IsFile(const std::string& path) {
    std::error_code error;
    const auto status = fs::status(path, error);
    return fs::exists(status) && !fs::is_directory(status);
}

std::error_code PutInPlace(const std::string& path, bool keepsBefore, std::error_code error) {
    const std::string temp = TempPath(path);
    // At no moment is there no file at the path. Where the disk can't exchange two files, the old one isn't kept.
    if (!error && keepsBefore && IsFile(path) &&
        renameat2(AT_FDCWD, temp.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0) {
        rename(temp.c_str(), BeforePath(path).c_str());
        return {};
    }
    if (!error) fs::rename(temp, path, error);
    if (error) unlink(temp.c_str());
    return error;
}

WaitingFiles Collect(const std::function<void()>& saves) {
    WaitingFiles files;
    waiting = &files;
    Guarded("saving files together", saves);
    waiting = nullptr;
    return files;
}

std::string ListPath() { return (fs::path(claimed) / "saving").string(); }

/// The files of a list are one save. From the moment in which it stands, whoever is killed while they are flushed and
/// moved finds them in their places at the next start, however slow the disk is (`FinishMoves`).
void ListMoves(const WaitingFiles& files) {
    if (claimed.empty()) return;
    std::string list;
    for (const auto& [path, each] : files)
        list += Format("{0} {1} {2}\n", each.mark, each.keepsBefore ? 1 : 0,
                       fs::path(path).lexically_relative(claimed).string());
    const int file = open(TempPath(ListPath()).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return;
    const std::error_code error = WriteAll(file, list);
    close(file);  // not flushed: a killed process leaves it all the same
    PutInPlace(ListPath(), false, error);
}

void FinishMoves() {
    std::istringstream list(Files::Read(ListPath()).value_or(""));
    uint64_t mark = 0;
    bool keepsBefore = false, isWhole = true;  // it isn't where the power failed before all were flushed
    std::vector<std::pair<std::string, bool>> moves;
    for (std::string name; list >> mark >> keepsBefore && std::getline(list >> std::ws, name);) {
        const std::string path = (fs::path(claimed) / name).lexically_normal();
        const auto holds = [mark](const std::string& file) { return MarkOf(Files::Read(file).value_or("")) == mark; };
        if (holds(TempPath(path)))
            moves.emplace_back(path, keepsBefore);
        else
            isWhole = isWhole && holds(path);
    }
    if (isWhole)
        for (const auto& [path, keeps] : moves) PutInPlace(path, keeps, {});
    unlink(ListPath().c_str());
}

/// Answers the paths that could not be stored.
std::vector<std::string> FlushAll(const WaitingFiles& files) {
    ListMoves(files);
    std::map<std::string, std::error_code> errors;
    for (const auto& [path, each] : files) errors[path] = FlushAndClose(each.file);
    std::vector<std::string> failed;
    for (const auto& [path, each] : files)
        if (PutInPlace(path, each.keepsBefore, errors[path])) failed.push_back(path);
    if (!claimed.empty()) unlink(ListPath().c_str());
    return failed;
}

std::string Normal(const std::string& path) { return fs::path(path).lexically_normal(); }

/// Waits for the threads if they have to do with that file.
void FinishThis(const std::string& path) {
    std::shared_future<void> last;
    {
        const std::lock_guard lock(Late().mutex);
        const auto& paths = Late().paths;
        if (std::find(paths.begin(), paths.end(), Normal(path)) != paths.end()) last = Late().last;
    }
    if (last.valid()) last.wait();
}

}  // namespace

bool Files::Later(const std::function<void()>& saves) {
    if (waiting) return saves(), false;  // what is around it knows when to flush
    isLater = true;
    const WaitingFiles files = Collect(saves);
    isLater = false;
    if (files.empty()) return false;
    std::unique_lock lock(Late().mutex);
    if (!Late().IsRunning()) Late().paths.clear();
    for (const auto& [path, each] : files) Late().paths.push_back(Normal(path));
    auto flush = [files, before = Late().last]() mutable {
        if (before.valid()) std::exchange(before, {}).wait();
        const auto failed = FlushAll(files);
        const std::lock_guard lock(Late().mutex);
        Late().failed.insert(Late().failed.end(), failed.begin(), failed.end());
    };
    try {
        Late().last = std::async(std::launch::async, flush).share();
    } catch (const std::system_error&) {  // no thread can be had
        lock.unlock();
        flush();
    }
    return true;
}

void Files::Finish() {
    std::shared_future<void> last;
    {
        const std::lock_guard lock(Late().mutex);
        last = Late().last;
    }
    if (last.valid()) last.wait();
}

bool Files::IsWritingLater() {
    const std::lock_guard lock(Late().mutex);
    return Late().IsRunning();
}

std::vector<std::string> Files::TakeFailed() {
    Finish();
    const std::lock_guard lock(Late().mutex);
    return std::exchange(Late().failed, {});
}

std::error_code Files::Replace(const std::string& path, std::string_view bytes, bool keepsBefore) {
    waiting ? FinishThis(path) : Finish();
    if (waiting)
        if (const auto earlier = waiting->extract(path)) close(earlier.mapped().file);
    const int file = open(TempPath(path).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    if (file < 0) return LastError();
    const std::error_code error = WriteAll(file, bytes);
    if (error || !waiting) return PutInPlace(path, keepsBefore, FlushAndClose(file, error));
    if (!isLater) sync_file_range(file, 0, 0, SYNC_FILE_RANGE_WRITE);  // the disk begins while the next file is made
    waiting->emplace(path, Waiting{file, keepsBefore, MarkOf(bytes)});
    return {};
}

std::vector<std::string> Files::Together(const std::function<void()>& saves) {
    if (waiting) return saves(), std::vector<std::string>();  // inside another one, which answers for these, too
    Finish();
    return FlushAll(Collect(saves));
}

bool Files::Write(const std::string& path, std::string_view bytes) {
    std::error_code error;
    const fs::path folder = fs::path(path).parent_path();
    if (!folder.empty()) fs::create_directories(folder, error);
    if (!error) error = Replace(path, bytes);
    if (error) Log::Error("Cannot write " + path + ": " + error.message());
    return !error;
}

std::optional<std::string> Files::Read(const std::string& path) {
    FinishThis(path);
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    std::error_code error;
    const auto size = fs::file_size(path, error);
    std::string bytes;
    size_t filled = 0;
    for (;;) {
        if (filled == bytes.size()) bytes.resize(std::max<size_t>(filled * 2, error ? 4096 : size + 1));
        const ssize_t got = read(file, bytes.data() + filled, bytes.size() - filled);
        if (got > 0) {
            filled += static_cast<size_t>(got);
        } else if (got == 0 || errno != EINTR) {
            close(file);
            if (got < 0) return std::nullopt;
            bytes.resize(filled);
            return bytes;
        }
    }
}

bool Files::Exists(const std::string& path) {
    FinishThis(path);
    return IsFile(path);
}

bool Files::Remove(const std::string& path) {
    std::error_code error;
    return Exists(path) && fs::remove(path, error);
}

bool Files::SetAside(const std::string& path) {
    Finish();
    const std::string places[] = {path + ".bad", path + ".bad2", path + ".bad3"};
    std::error_code error;
    const auto* place = std::find_if(std::begin(places), std::end(places) - 1,
                                     [&](const std::string& each) { return !fs::exists(each, error); });
    if (place == std::end(places) - 1 && fs::exists(*place, error))
        for (size_t i = 1; i < std::size(places); ++i) fs::rename(places[i], places[i - 1], error);
    fs::rename(path, *place, error);
    Log::Warning(error ? "Cannot set " + path + " aside: " + error.message() : "Damaged file kept as " + *place);
    return !error;
}

bool Files::BringBack(const std::string& path) {
    if (Exists(path) || rename(BeforePath(path).c_str(), path.c_str()) != 0) return false;
    Log::Warning("Read instead: the copy before " + path);
    return true;
}

bool Files::SafeName(std::string_view name) {
    return !name.empty() && name != "." && name.find("..") == std::string_view::npos &&
           std::none_of(name.begin(), name.end(), [](char c) {
               return c == '/' || c == '\\' || static_cast<unsigned char>(c) < 0x20 || c == 0x7F;
           });
}

bool Files::Claim(const std::string& folder) {
    LetGo();
    umask(077);
    std::error_code error;
    fs::create_directories(folder, error);
    claim = open((fs::path(folder) / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // An app that was killed a moment ago still holds on while the system clears it away.
    for (int tries = 15; tries > 0; --tries) {
        // Where nothing can be written, nothing can be destroyed.
        if (claim < 0 || flock(claim, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) {
            claimed = folder;
            FinishMoves();
            return true;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return false;
}

void Files::LetGo() {
    Finish();
    claimed.clear();
    if (claim >= 0) close(std::exchange(claim, -1));
}

}  // namespace engine
