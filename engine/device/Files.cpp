#include "engine/device/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <map>

#include "engine/base/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

std::error_code LastError() { return {errno, std::generic_category()}; }
std::string TempPath(const std::string& path) { return path + ".temp"; }
std::string BeforePath(const std::string& path) { return path + ".before"; }

/// Siblings that `Together` has yet to flush.
struct Waiting {
    int file;
    bool keepsBefore;
};
thread_local std::map<std::string, Waiting>* waiting = nullptr;

int claim = -1;  // the open file that locks the folder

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

std::error_code PutInPlace(const std::string& path, bool keepsBefore, std::error_code error) {
    const std::string temp = TempPath(path);
    // At no moment is there no file at the path. Where the disk can't exchange two files, the old one isn't kept.
    if (!error && keepsBefore && Files::Exists(path) && renameat2(AT_FDCWD, temp.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0) {
        rename(temp.c_str(), BeforePath(path).c_str());
        return {};
    }
    if (!error) fs::rename(temp, path, error);
    if (error) unlink(temp.c_str());
    return error;
}

}  // namespace

std::error_code Files::Replace(const std::string& path, std::string_view bytes, bool keepsBefore) {
    if (waiting)
        if (const auto earlier = waiting->extract(path)) close(earlier.mapped().file);
    const int file = open(TempPath(path).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    if (file < 0) return LastError();
    const std::error_code error = WriteAll(file, bytes);
    if (error || !waiting) return PutInPlace(path, keepsBefore, FlushAndClose(file, error));
    sync_file_range(file, 0, 0, SYNC_FILE_RANGE_WRITE);  // the disk begins while the next file is made
    waiting->emplace(path, Waiting{file, keepsBefore});
    return {};
}

std::vector<std::string> Files::Together(const std::function<void()>& saves) {
    std::vector<std::string> failed;
    if (waiting) return saves(), failed;  // inside another one, which answers for these, too
    std::map<std::string, Waiting> files;
    waiting = &files;
    Guarded("saving files together", saves);
    waiting = nullptr;
    std::map<std::string, std::error_code> errors;
    for (const auto& [path, each] : files) errors[path] = FlushAndClose(each.file);
    for (const auto& [path, each] : files)
        if (PutInPlace(path, each.keepsBefore, errors[path])) failed.push_back(path);
    return failed;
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
    std::error_code error;
    const auto status = fs::status(path, error);
    return fs::exists(status) && !fs::is_directory(status);
}

bool Files::Remove(const std::string& path) {
    std::error_code error;
    return Exists(path) && fs::remove(path, error);
}

bool Files::SetAside(const std::string& path) {
    const std::string places[] = {path + ".bad", path + ".bad2", path + ".bad3"};
    std::error_code error;
    const auto* place = std::find_if(std::begin(places), std::end(places) - 1, [&](const std::string& each) { return !fs::exists(each, error); });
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
           std::none_of(name.begin(), name.end(), [](char c) { return c == '/' || c == '\\' || static_cast<unsigned char>(c) < 0x20 || c == 0x7F; });
}

bool Files::Claim(const std::string& folder) {
    LetGo();
    umask(077);
    std::error_code error;
    fs::create_directories(folder, error);
    claim = open((fs::path(folder) / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Where nothing can be written, nothing can be destroyed.
    return claim < 0 || flock(claim, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void Files::LetGo() {
    if (claim >= 0) close(std::exchange(claim, -1));
}

}  // namespace engine
