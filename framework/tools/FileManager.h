#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace GameFramework::Tools {

enum class TextEncoding : uint8_t { Utf8, Utf8WithMark, Utf16 };

/// The one file store of the app. Paths are full paths. Every whole file is written beside its place, flushed and then
/// moved over the old one: whatever happens, the path holds the old content or the new one.
///
/// Reading takes a missing file as normal. What else goes wrong throws `std::filesystem::filesystem_error`, except
/// where a save answers whether it worked.
class FileManager {
public:
    static FileManager& Instance();

    bool IsFileExists(const std::string& path) const;
    bool IsDirectoryExists(const std::string& path) const;
    int64_t GetFileSize(const std::string& path) const;  // 0 when missing

    std::optional<std::string> ReadFileBytes(const std::string& path) const;
    /// A byte-order mark is obeyed and left out. `utf8` is kept for callers: the device's own encoding is UTF-8 too.
    std::string ReadFileText(const std::string& path, bool utf8 = true) const;
    std::optional<std::vector<std::string>> ReadAllLines(const std::string& path) const;

    /// For records: the file before is kept, too. Any failure is told to the player, logged, reported as client error
    /// 1005 and answered with false.
    bool SaveBytesSafe(const std::string& path, std::string_view bytes);
    /// Stores what `saves` saves with one flush for all files; what fails only then is reported in the same way.
    bool SaveTogether(const std::function<void()>& saves);
    /// The same without waiting for the disk, for saves while a game is played. What fails there is reported by
    /// `CheckLateSaves`, which waits for the disk and answers whether all is stored. False when it need not be asked.
    bool SaveLater(const std::function<void()>& saves);
    bool CheckLateSaves();
    /// A failure is told to the player. A full or broken disk answers false; a refused access throws.
    bool WriteBytes(const std::string& path, std::string_view bytes, bool keepsBefore = false);
    bool SaveFile(const std::string& path, std::string_view text, bool /*utf8*/ = true) {
        return WriteBytes(path, text);
    }

    void SaveFileByCode(const std::string& path, std::string_view text, TextEncoding encoding);
    void SaveAllLines(const std::string& path, const std::vector<std::string>& lines);
    /// Appends.
    void SaveLine(const std::string& path, std::string_view text);

    /// Makes the folder that the file shall lie in; a plain file in the folder's place is deleted on request.
    void CheckFileSavePath(const std::string& path, bool removeBlockingFile);
    void CheckDirection(const std::string& path);

    void DelFile(const std::string& path);
    void DeleteFile(const std::string& path) { DelFile(path); }
    // These delete whole trees. They refuse empty, relative and root paths and never follow a link.
    void DelFolder(const std::string& path);
    void DelDir(const std::string& path);    // write-protected files too
    void DeletDir(const std::string& path);  // keeps the folder itself; logs its errors
    /// Takes away folders without files, from the leaves up; answers whether the folder itself went.
    bool RemoveEmptyDirectory(const std::string& path);

    void CopyFile(const std::string& source, const std::string& target);
    void MoveFile(const std::string& source, const std::string& target);
    /// The target must be missing or empty.
    void MoveFolder(const std::string& source, const std::string& target);

    // Whole trees, a folder's files before those of its subfolders. For endings see `FilePathHelper::GetExName`.
    std::optional<std::vector<std::string>> GetAllFiles(const std::string& folder, std::string_view ending = {}) const;
    std::optional<std::vector<std::string>> GetAllFilesExcept(const std::string& folder, std::string_view ending) const;
    std::vector<std::string> GetAllFilesIncludeList(const std::string& folder, std::vector<std::string>& endings) const;
    std::vector<std::string> GetAllFilesExceptList(const std::string& folder, std::vector<std::string>& endings) const;
    // The folder alone; letter case counts.
    std::vector<std::string> GetSubFiles(const std::string& folder, std::string_view ending) const;
    std::vector<std::string> GetSubFilesExcept(const std::string& folder, std::string_view ending) const;
    std::optional<std::vector<std::string>> GetSubFolders(const std::string& folder) const;

    // Enciphered files: see FileCryptoHelper.
    bool SaveGameData(const std::string& path, std::string_view text);
    std::string ReadGameData(const std::string& path);
    bool SaveFileByEncrypt(const std::string& path, std::string_view text, bool = false);
    std::string ReadFilByEncrypt(const std::string& path);
    void EncryptFile(const std::string& path);
    void EncryptAssetBundle(const std::string& bundleName, const std::string& path, std::string_view key);
    std::string DecryptString(std::string_view bytes);

    // Small values on platforms that have a key-value store instead of files.
    void SaveWebGLFile(const std::string& key, const std::string& value);
    std::string ReadWebGLFile(const std::string& key);

private:
    void ShowSaveErrorToast();
    bool ReportFailedSaves(const std::vector<std::string>& paths);
    void ReportFailedSave(const std::string& path, const std::string& error, const std::string& kind);

    float nextToastTime = 0;  // game time
};

}  // namespace GameFramework::Tools
