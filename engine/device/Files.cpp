#include "engine/device/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <map>

#include "engine/base/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

std::error_code LastError() { return {errno, std::generic_category()}; }
std::string TempPath(const std::string& path) { return path + ".temp"; }

/// Siblings that `Together` has yet to flush, with their open files.
thread_local std::map<std::string, int>* waiting = nullptr;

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

std::error_code PutInPlace(const std::string& path, std::error_code error) {
    const std::string temp = TempPath(path);
    if (!error) fs::rename(temp, path, error);
    if (error) unlink(temp.c_str());
    return error;
}

}  // namespace

std::error_code Files::Replace(const std::string& path, std::string_view bytes) {
    if (waiting)
        if (const auto earlier = waiting->extract(path)) close(earlier.mapped());
    const int file = open(TempPath(path).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    if (file < 0) return LastError();
    const std::error_code error = WriteAll(file, bytes);
    if (error || !waiting) return PutInPlace(path, FlushAndClose(file, error));
    sync_file_range(file, 0, 0, SYNC_FILE_RANGE_WRITE);  // the disk begins while the next file is made
    waiting->emplace(path, file);
    return {};
}

std::vector<std::string> Files::Together(const std::function<void()>& saves) {
    std::vector<std::string> failed;
    if (waiting) return saves(), failed;  // inside another one, which answers for these, too
    std::map<std::string, int> files;
    waiting = &files;
    Guarded("saving files together", saves);
    waiting = nullptr;
    std::map<std::string, std::error_code> errors;
    for (const auto& [path, file] : files) errors[path] = FlushAndClose(file);
    for (const auto& [path, error] : errors)
        if (PutInPlace(path, error)) failed.push_back(path);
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
    std::string place = path + ".bad";
    std::error_code error;
    for (int number = 2; fs::exists(place, error); ++number) place = path + ".bad" + std::to_string(number);
    fs::rename(path, place, error);
    Log::Warning(error ? "Cannot set " + path + " aside: " + error.message() : "Damaged file kept as " + place);
    return !error;
}

bool Files::SafeName(std::string_view name) {
    return !name.empty() && name != "." && name.find("..") == std::string_view::npos &&
           std::none_of(name.begin(), name.end(), [](char c) { return c == '/' || c == '\\' || static_cast<unsigned char>(c) < 0x20 || c == 0x7F; });
}

}  // namespace engine
