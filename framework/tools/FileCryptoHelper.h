#pragma once
#include <string>
#include <string_view>

namespace GameFramework {

/// Every enciphered file of the framework. The keys come from the app's settings file; files and bundles of earlier
/// builds can only be read with the same values.
class FileCryptoHelper {
public:
    /// A data manager's record: "<key>.txt" in the user's folder if it is synced with the server, else in the game's.
    /// Answers whether the file now holds the text.
    static bool SaveDataFile(const std::string& key, std::string_view json, bool synced);
    /// The empty text when there is none. A file that can't be read is reported as client error 1006 and set aside, and
    /// the one before it is read.
    static std::string ReadDataFile(const std::string& key, bool synced);
    /// For a record whose text can't be understood: keeps its file as ".bad", so that the next save doesn't destroy it.
    /// Answers whether the file before it stands in its place now.
    static bool SetDataFileAside(const std::string& key, bool synced);

    // texts under the data-file key
    static bool SaveEncryptedText(const std::string& path, std::string_view text);
    static std::string ReadGameDataFile(const std::string& path);

    // texts, files and bytes under the bundle key
    static bool SaveEncryptedTextBundleKey(const std::string& path, std::string_view text, bool = false);
    static std::string ReadEncryptedText(const std::string& path);  // damaged content throws
    static void EncryptFileInPlace(const std::string& path);
    static std::string ReadFileEncrypted(const std::string& path);
    static std::string ReadFileDecrypted(const std::string& path);
    static std::string DecryptBytes(std::string_view bytes);
    static std::string DecryptToString(std::string_view bytes);

    /// Bundles below "data/" are enciphered whole; all others get 512 bytes in front, which the loaders skip.
    static void EncryptAssetBundle(const std::string& bundleName, const std::string& path, std::string_view key = {});
    static void EncryptConfigFile(const std::string& path, std::string_view key = {});  // no key: the config key
    static std::string DecryptConfigBytes(std::string_view bytes, std::string_view key = {});

    /// Deletes the running game's and the user's data, and stops all saving until storage is switched on again.
    static void ClearLocalData();
};

}  // namespace GameFramework
