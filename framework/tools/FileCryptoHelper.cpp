#include "framework/tools/FileCryptoHelper.h"

#include "engine/assets/AppKeys.h"
#include "engine/device/Files.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/StringTools.h"
#include "framework/tools/XXTEAHelper.h"

namespace GameFramework {

using Tools::FileManager, Tools::XXTEAHelper;

namespace {

const std::string& DataFileKey() { return AppKeys::Get("dataFileKey"); }
const std::string& BundleKey() { return AppKeys::Get("bundleKey"); }
std::string_view ConfigKey(std::string_view key) {
    return key.empty() ? std::string_view(AppKeys::Get("configKey")) : key;
}

FileManager& Store() { return FileManager::Instance(); }

/// Empty while no game runs.
const std::string& DataFolder(bool synced) {
    const GamePath& paths = GamePath::Instance();
    return synced ? paths.MineGameDataPath() : paths.MineGameDataBasePath();
}

std::string DataFilePath(const std::string& key, bool synced) {
    if (DataFolder(synced).empty()) throw std::logic_error("there is no folder for it");
    return DataFolder(synced) + key + ".txt";
}

std::string Bytes(const std::string& path) {
    if (auto bytes = Store().ReadFileBytes(path)) return std::move(*bytes);
    throw std::runtime_error("missing file " + path);
}

/// Deciphers with a key that reads every file to some bytes: only text is right.
std::string DecipherText(std::string_view bytes, std::string_view key) {
    std::string text = XXTEAHelper::Decrypt(bytes, key);
    if (FromUtf16(ToUtf16(text)) != text) throw std::runtime_error("what it holds is no text");
    return text;
}

}  // namespace

bool FileCryptoHelper::SaveDataFile(const std::string& key, std::string_view json, bool synced) {
    try {
        const std::string path = DataFilePath(key, synced);
        CLog::GameModelLog("Login:存储本地数据文件=savePath:[" + key + "]  str[" + ToText(json.size()) + "]");
        return Store().SaveBytesSafe(path, XXTEAHelper::Encrypt(json, DataFileKey()));
    } catch (const std::exception& error) {
        CLog::Error(std::string("存储本地文件发生异常：") + error.what());
        return false;
    }
}

std::string FileCryptoHelper::ReadDataFile(const std::string& key, bool synced) {
    try {
        const std::string path = DataFilePath(key, synced);
        if (!Store().IsFileExists(path)) return {};
        std::string text = DecipherText(Bytes(path), DataFileKey());
        CLog::GameModelLog("Login:读取本地数据文件=savePath:[" + key + "]  str[" + ToText(text.size()) + "]");
        return text;
    } catch (const std::exception& error) {
        appHooks.reportClientError(1006, "path=" + key + " exceptionName=" + ShortClassNameOf(typeid(error)));
        CLog::Error("读取[" + key + "]本地文件发生异常:" + error.what());
        return SetDataFileAside(key, synced) ? ReadDataFile(key, synced) : std::string();
    }
}

bool FileCryptoHelper::SetDataFileAside(const std::string& key, bool synced) {
    if (DataFolder(synced).empty()) return false;
    const std::string path = DataFilePath(key, synced);
    return Store().IsFileExists(path) && engine::Files::SetAside(path) && engine::Files::BringBack(path);
}

bool FileCryptoHelper::SaveEncryptedText(const std::string& path, std::string_view text) {
    try {
        return Store().WriteBytes(path, XXTEAHelper::Encrypt(text, DataFileKey()));
    } catch (const std::exception& error) {
        CLog::Error(std::string("存储本地文件发生异常：") + error.what());
        return false;
    }
}

std::string FileCryptoHelper::ReadGameDataFile(const std::string& path) {
    try {
        return Store().IsFileExists(path) ? DecipherText(Bytes(path), DataFileKey()) : std::string();
    } catch (const std::exception& error) {
        CLog::Error("读取本地文件[" + path + "]发生异常" + error.what());
        return {};
    }
}

bool FileCryptoHelper::SaveEncryptedTextBundleKey(const std::string& path, std::string_view text, bool) {
    return Store().WriteBytes(path, XXTEAHelper::Encrypt(text, BundleKey()));
}
std::string FileCryptoHelper::ReadEncryptedText(const std::string& path) {
    return Store().IsFileExists(path) ? DecryptToString(Bytes(path)) : std::string();
}
void FileCryptoHelper::EncryptFileInPlace(const std::string& path) {
    Store().WriteBytes(path, ReadFileEncrypted(path));
}
std::string FileCryptoHelper::ReadFileEncrypted(const std::string& path) {
    return XXTEAHelper::Encrypt(Bytes(path), BundleKey());
}
std::string FileCryptoHelper::ReadFileDecrypted(const std::string& path) { return DecryptBytes(Bytes(path)); }
std::string FileCryptoHelper::DecryptBytes(std::string_view bytes) { return XXTEAHelper::Decrypt(bytes, BundleKey()); }
std::string FileCryptoHelper::DecryptToString(std::string_view bytes) {
    return Tools::StringTools::DecodeText(DecryptBytes(bytes));
}

void FileCryptoHelper::EncryptAssetBundle(const std::string& bundleName, const std::string& path,
                                          std::string_view key) {
    if (bundleName.starts_with("data/")) {
        engine::Log::Info("单独混淆配置文件：" + path);
        return EncryptConfigFile(path, key);
    }
    try {
        Store().WriteBytes(
            path, XXTEAHelper::Disguise(Bytes(path), AppSetting::BundleOffset, key.empty() ? BundleKey() : key));
    } catch (const std::exception& error) {
        engine::Log::Error("加密文件错误：" + path);
        engine::Log::Error(std::string("异常信息：") + error.what());
    }
}

void FileCryptoHelper::EncryptConfigFile(const std::string& path, std::string_view key) {
    Store().WriteBytes(path, XXTEAHelper::Encrypt(Bytes(path), ConfigKey(key)));
}
std::string FileCryptoHelper::DecryptConfigBytes(std::string_view bytes, std::string_view key) {
    return XXTEAHelper::Decrypt(bytes, ConfigKey(key));
}

void FileCryptoHelper::ClearLocalData() {
    const std::string& game = AppSetting::MineGameName();
    if (engine::Files::SafeName(game))
        Store().DeletDir(GamePath::Instance().RootPath() + game);
    else
        CLog::Error("游戏名不合法，不清空数据文件夹");
    Store().DeletDir(GamePath::Instance().RootPath() + "UserData");
    appHooks.forgetCleared();
    CLog::FrameworkLog("清空本地数据文件夹");
}

}  // namespace GameFramework
