#include "framework/core/settings/GamePath.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "framework/tools/MD5Utils.h"

namespace GameFramework {

namespace {

std::unique_ptr<GamePath> instance;

constexpr size_t longestName = 255;  // bytes that a folder's name may have

bool CanBeAFolder(const std::string& name) { return Files::SafeName(name) && name.size() <= longestName; }

/// Names of games come from the SDK and the server. One that could lead out of the data folder is refused.
const std::string& Checked(const std::string& gameName) {
    if (CanBeAFolder(gameName)) return gameName;
    CLog::Error("非法的文件夹名称，长度=" + std::to_string(gameName.size()));
    throw std::invalid_argument("a name that can't be a folder's");
}

/// An id may be anything that a server gives out. Each has its own folder, so that no player gets another one's
/// records.
std::string FolderOfUser(const std::string& id) { return CanBeAFolder(id) ? id : "user-" + MD5Utils::MD5(id); }

/// On a device that can't be written to the game is played without saving.
void MakeFolder(const std::string& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) CLog::Error("无法创建文件夹[" + folder + "]：" + error.message());
}

}  // namespace

GamePath& GamePath::Instance() {
    if (!instance) instance.reset(new GamePath);
    return *instance;
}

void GamePath::Drop() { instance = nullptr; }

GamePath::GamePath() {
    root = Device::DataFolder() + "LocalFile/";
    log = root + "Log/";
    userData = root + "UserData/";
    assetsData = root + "AssetsData/";
    streamingAssets = Device::ContentFolder();
    for (const std::string& folder : {root, log, userData, assetsData}) MakeFolder(folder);
}

void GamePath::ReshMineGameDataPath() {
    gameData.clear(), gameDataBase.clear();  // after a refused name nothing goes to the player before
    gameDataBase = root + Checked(AppSetting::MineGameName()) + "/";
    const std::string user = GlobalData::LoginUserID();
    gameData = user.empty() ? gameDataBase : gameDataBase + FolderOfUser(user) + "/";
}

void GamePath::FindMineGamePath() {
    patchManifest = assetsData + Checked(AppSetting::MineGameName()) + "/";
    patchAssets = patchManifest + "Data/";
    for (const std::string& folder : {patchManifest, patchAssets}) MakeFolder(folder);
    ReshMineGameDataPath();
    for (const std::string& folder : {gameData, gameDataBase}) MakeFolder(folder);
}

void GamePath::CreateUserFolder(const std::string& userId) {
    if (userId.empty()) {
        CLog::Log("创建用户文件夹失败，用户ID为空");
        return;
    }
    MakeFolder(root + Checked(AppSetting::MineGameName()) + "/" + FolderOfUser(userId) + "/");
}

std::string GamePath::GetXcodeIosPath() {
    CLog::Warning("当前平台不是IOS，此方法返回null");
    return "";
}

}  // namespace GameFramework
