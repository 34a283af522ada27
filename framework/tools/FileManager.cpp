#include "framework/tools/FileManager.h"

#include <filesystem>
#include <fstream>

#include "engine/device/Files.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileCryptoHelper.h"
#include "framework/tools/FilePathHelper.h"
#include "framework/tools/StringTools.h"

namespace GameFramework::Tools {

namespace fs = std::filesystem;

namespace {

[[noreturn]] void Fail(const char* what, const std::string& path, std::error_code code) {
    throw fs::filesystem_error(what, path, code);
}

void ReplaceWhole(const std::string& path, std::string_view bytes, bool keepsBefore = false) {
    if (const auto error = Files::Replace(path, bytes, keepsBefore)) Fail("cannot write", path, error);
}

/// Whether a tree may be deleted. An empty game or user name must never lead to a parent folder.
bool MayDeleteTree(const std::string& path) {
    Files::Finish();  // nothing may come back into it
    const fs::path normal = fs::path(path).lexically_normal();
    const bool sound = normal.is_absolute() && normal != normal.root_path();
    if (!sound) CLog::Error("不允许删除文件夹[" + path + "]");
    return sound && fs::is_directory(normal);
}

bool IsLink(const std::string& path) {
    fs::path name(path);
    if (!name.has_filename()) name = name.parent_path();  // "link/" would be the folder behind it
    return fs::is_symlink(fs::symlink_status(name));
}

/// All at once, for walks that change the folder.
std::vector<fs::directory_entry> EntriesOf(const std::string& folder) {
    return {fs::directory_iterator(folder), fs::directory_iterator()};
}

std::string BothSlashesTheSame(const fs::path& path) { return StringTools::ChangePathFormat(path.string()); }

}  // namespace

FileManager& FileManager::Instance() {
    static FileManager manager;
    return manager;
}

bool FileManager::IsFileExists(const std::string& path) const { return Files::Exists(path); }
bool FileManager::IsDirectoryExists(const std::string& path) const {
    std::error_code missing;
    return fs::is_directory(path, missing);
}
int64_t FileManager::GetFileSize(const std::string& path) const {
    return IsFileExists(path) ? static_cast<int64_t>(fs::file_size(path)) : 0;
}

std::optional<std::string> FileManager::ReadFileBytes(const std::string& path) const {
    if (!IsFileExists(path)) return std::nullopt;
    auto bytes = Files::Read(path);
    if (!bytes) Fail("cannot read", path, std::make_error_code(std::errc::io_error));
    return bytes;
}

std::string FileManager::ReadFileText(const std::string& path, bool) const {
    auto bytes = ReadFileBytes(path);
    return bytes ? StringTools::DecodeText(std::move(*bytes)) : std::string();
}

std::optional<std::vector<std::string>> FileManager::ReadAllLines(const std::string& path) const {
    if (!IsFileExists(path)) return std::nullopt;
    const std::string text = ReadFileText(path);
    std::vector<std::string> lines;
    for (size_t begin = 0; begin < text.size();) {
        const size_t end = std::min(text.find_first_of("\r\n", begin), text.size());
        lines.push_back(text.substr(begin, end - begin));
        begin = end + (text.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return lines;
}

bool FileManager::SaveTogether(const std::function<void()>& saves) { return ReportFailedSaves(Files::Together(saves)); }
bool FileManager::SaveLater(const std::function<void()>& saves) { return Files::Later(saves); }
bool FileManager::CheckLateSaves() { return ReportFailedSaves(Files::TakeFailed()); }

/// Answers whether there are none.
bool FileManager::ReportFailedSaves(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) ReportFailedSave(path, "cannot write [" + path + "]", "filesystem_error");
    return paths.empty();
}

bool FileManager::SaveBytesSafe(const std::string& path, std::string_view bytes) {
    try {
        CheckFileSavePath(path, false);
        ReplaceWhole(path, bytes, true);
        return true;
    } catch (const std::exception& error) {
        ReportFailedSave(path, error.what(), ShortClassNameOf(typeid(error)));
        return false;
    }
}

bool FileManager::WriteBytes(const std::string& path, std::string_view bytes, bool keepsBefore) {
    try {
        CheckFileSavePath(path, false);
        ReplaceWhole(path, bytes, keepsBefore);
        return true;
    } catch (const fs::filesystem_error& error) {
        ShowSaveErrorToast();
        if (error.code() == std::errc::permission_denied || error.code() == std::errc::operation_not_permitted) throw;
        return false;
    }
}

void FileManager::ReportFailedSave(const std::string& path, const std::string& error, const std::string& kind) {
    CLog::Error("存储数据发生异常：" + error);
    appHooks.reportClientError(1005, "path=" + path + "  tempFilePath=" + path + ".temp exceptionName=" + kind);
    ShowSaveErrorToast();
}

void FileManager::ShowSaveErrorToast() {
    const float now = static_cast<float>(Clock::I().time);
    if (now <= nextToastTime) return;
    nextToastTime = now + 3;
    appHooks.showToast(appHooks.frameworkText("GF.SaveDataError"));
}

void FileManager::SaveFileByCode(const std::string& path, std::string_view text, TextEncoding encoding) {
    CheckFileSavePath(path, true);
    if (encoding == TextEncoding::Utf16) {
        const std::u16string units = u'\xFEFF' + ToUtf16(text);
        ReplaceWhole(path, {reinterpret_cast<const char*>(units.data()), units.size() * 2});
    } else {
        ReplaceWhole(path, (encoding == TextEncoding::Utf8WithMark ? "\xEF\xBB\xBF" : "") + std::string(text));
    }
}

void FileManager::SaveAllLines(const std::string& path, const std::vector<std::string>& lines) {
    CheckFileSavePath(path, true);
    std::string text;
    for (const std::string& line : lines) text += line + '\n';
    ReplaceWhole(path, text);
}

void FileManager::SaveLine(const std::string& path, std::string_view text) {
    CheckFileSavePath(path, true);
    std::ofstream file(path, std::ios::binary | std::ios::app);
    file << std::string(text) + '\n';
    if (!file.flush()) Fail("cannot write", path, std::make_error_code(std::errc::io_error));
}

void FileManager::CheckFileSavePath(const std::string& path, bool removeBlockingFile) {
    size_t end = path.rfind('/');
    if (end == std::string::npos) end = path.rfind('\\');
    if (end == std::string::npos || end == 0) return;
    const std::string folder = path.substr(0, end);
    if (removeBlockingFile) DelFile(folder);
    CheckDirection(folder);
}

void FileManager::CheckDirection(const std::string& path) {
    if (!IsDirectoryExists(path)) fs::create_directories(path);
}

void FileManager::DelFile(const std::string& path) {
    if (IsFileExists(path)) fs::remove(path);
}

void FileManager::DelFolder(const std::string& path) {
    if (!MayDeleteTree(path)) return;
    if (IsLink(path))
        fs::remove(fs::path(path).has_filename() ? fs::path(path) : fs::path(path).parent_path());
    else
        fs::remove_all(path);
}

void FileManager::DelDir(const std::string& path) {
    if (!MayDeleteTree(path)) return;
    if (!IsLink(path)) {
        // Here a folder's rights, not the file's, decide what can be deleted.
        std::error_code ignored;
        fs::permissions(path, fs::perms::owner_all, fs::perm_options::add, ignored);
        for (const auto& entry : fs::recursive_directory_iterator(path, fs::directory_options::skip_permission_denied))
            if (entry.is_directory() && !entry.is_symlink())
                fs::permissions(entry.path(), fs::perms::owner_all, fs::perm_options::add, ignored);
    }
    DelFolder(path);
}

void FileManager::DeletDir(const std::string& path) {
    try {
        if (!MayDeleteTree(path)) return;
        if (IsLink(path)) Fail("is a link", path, std::make_error_code(std::errc::too_many_symbolic_link_levels));
        for (const auto& entry : EntriesOf(path)) fs::remove_all(entry);
    } catch (const std::exception& error) {
        CLog::Log(std::string("删除文件夹发生异常=") + error.what());
    }
}

bool FileManager::RemoveEmptyDirectory(const std::string& path) {
    if (path.empty()) throw GameFrameworkException("Directory name is invalid.");
    try {
        if (!IsDirectoryExists(path) || IsLink(path)) return false;
        bool empty = true;
        for (const auto& entry : EntriesOf(path))
            if (entry.is_symlink() || !entry.is_directory() || !RemoveEmptyDirectory(entry.path())) empty = false;
        return empty && fs::remove(path);
    } catch (const fs::filesystem_error&) {
        return false;
    }
}

void FileManager::CopyFile(const std::string& source, const std::string& target) {
    const auto bytes = ReadFileBytes(source);
    if (!bytes) return;
    CheckFileSavePath(target, true);
    ReplaceWhole(target, *bytes);
}

void FileManager::MoveFile(const std::string& source, const std::string& target) {
    if (!IsFileExists(source)) return;
    Files::Finish();  // one on its way to the target, too
    std::error_code error;
    fs::rename(source, target, error);
    if (error == std::errc::cross_device_link) {
        CopyFile(source, target);
        fs::remove(source);
    } else if (error) {
        throw fs::filesystem_error("cannot move", source, target, error);
    }
}

void FileManager::MoveFolder(const std::string& source, const std::string& target) {
    Files::Finish();
    if (!IsDirectoryExists(source)) return;
    CheckDirection(target);
    fs::rename(source, target);
}

namespace {

using Paths = std::vector<std::string>;
using Ending = std::optional<std::string>;

/// The files whose ending is chosen: the folder's own, then those of each subfolder.
template <class F>
Paths FilesIn(const std::string& folder, bool wholeTree, const F& chooses) {
    Paths files, subfolders;
    for (const auto& entry : fs::directory_iterator(folder)) {
        const std::string path = entry.path().string();
        if (entry.is_directory())
            subfolders.push_back(path);
        else if (chooses(FilePathHelper::GetExName(path)))
            files.push_back(path);
    }
    if (wholeTree)
        for (const std::string& subfolder : subfolders)
            for (std::string& file : FilesIn(subfolder, true, chooses)) files.push_back(std::move(file));
    return files;
}

/// Lowers the caller's endings in place.
Paths FilesByList(const std::string& folder, Paths& endings, bool listed) {
    for (std::string& each : endings) each = Lower(each);
    return FilesIn(folder, true, [&](const Ending& ending) {
        return listed == (ending && std::find(endings.begin(), endings.end(), Lower(*ending)) != endings.end());
    });
}

Paths OwnFiles(const std::string& folder, std::string_view ending, bool equal) {
    if (!FileManager::Instance().IsDirectoryExists(folder)) return {};
    Paths files = FilesIn(folder, false, [&](const Ending& each) { return equal == (each == ending); });
    for (std::string& file : files) file = BothSlashesTheSame(file);
    return files;
}

}  // namespace

std::optional<Paths> FileManager::GetAllFiles(const std::string& folder, std::string_view ending) const {
    if (!IsDirectoryExists(folder)) return std::nullopt;
    return FilesIn(folder, true,
                   [&](const Ending& each) { return ending.empty() || (each && EqualNoCase(*each, ending)); });
}
std::optional<Paths> FileManager::GetAllFilesExcept(const std::string& folder, std::string_view ending) const {
    if (!IsDirectoryExists(folder)) return std::nullopt;
    return FilesIn(folder, true, [&](const Ending& each) { return each != ending; });
}
Paths FileManager::GetAllFilesIncludeList(const std::string& folder, Paths& endings) const {
    return FilesByList(folder, endings, true);
}
Paths FileManager::GetAllFilesExceptList(const std::string& folder, Paths& endings) const {
    return FilesByList(folder, endings, false);
}
Paths FileManager::GetSubFiles(const std::string& folder, std::string_view ending) const {
    return OwnFiles(folder, ending, true);
}
Paths FileManager::GetSubFilesExcept(const std::string& folder, std::string_view ending) const {
    return OwnFiles(folder, ending, false);
}

std::optional<Paths> FileManager::GetSubFolders(const std::string& folder) const {
    if (!IsDirectoryExists(folder)) return std::nullopt;
    Paths folders;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory()) folders.push_back(BothSlashesTheSame(entry.path()));
    return folders;
}

bool FileManager::SaveGameData(const std::string& path, std::string_view text) {
    return FileCryptoHelper::SaveEncryptedText(path, text);
}
std::string FileManager::ReadGameData(const std::string& path) { return FileCryptoHelper::ReadGameDataFile(path); }
bool FileManager::SaveFileByEncrypt(const std::string& path, std::string_view text, bool flag) {
    return FileCryptoHelper::SaveEncryptedTextBundleKey(path, text, flag);
}
std::string FileManager::ReadFilByEncrypt(const std::string& path) { return FileCryptoHelper::ReadEncryptedText(path); }
void FileManager::EncryptFile(const std::string& path) { FileCryptoHelper::EncryptFileInPlace(path); }
void FileManager::EncryptAssetBundle(const std::string& bundleName, const std::string& path, std::string_view key) {
    FileCryptoHelper::EncryptAssetBundle(bundleName, path, key);
}
std::string FileManager::DecryptString(std::string_view bytes) { return FileCryptoHelper::DecryptToString(bytes); }

void FileManager::SaveWebGLFile(const std::string& key, const std::string& value) {
    CLog::Log("调用小游戏存储数据：key[" + key + "] value[" + ToText(value.size()) +
              "]");  // the length: values are the player's
    appHooks.webGlSetString(key, value);
}

std::string FileManager::ReadWebGLFile(const std::string& key) {
    const std::string value = appHooks.webGlGetString(key);
    CLog::Log("调用小游戏读取数据：key[" + key + "] value[" + ToText(value.size()) + "]");
    return value;
}

}  // namespace GameFramework::Tools
