#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Every folder that the app writes on the device. All end with "/".
class GamePath {
public:
    /// Makes the fixed folders on first use.
    static GamePath& Instance();
    static void Drop();

    const std::string& RootPath() const { return root; }
    const std::string& LogPath() const { return log; }
    const std::string& UserDataPath() const { return userData; }
    const std::string& StreamingAssetsPath() const { return streamingAssets; }
    // Of the running game; empty until `FindMineGamePath` or `ReshMineGameDataPath`.
    const std::string& MineGameDataPath() const { return gameData; }          // of the logged-in user, too
    const std::string& MineGameDataBasePath() const { return gameDataBase; }  // of every user
    const std::string& PatchMainfestPath() const { return patchManifest; }
    const std::string& PatchAseetsPath() const { return patchAssets; }
    static std::string PlatformFolder() { return "Android"; }

    /// Where a build for another system is put together; there is none here.
    static std::string GetXcodeIosPath();

    /// Once the game's name is known, and after each change of game: finds its folders and makes them.
    /// Throws when the name can't be a folder's.
    void FindMineGamePath();
    /// After a change of user; makes nothing.
    void ReshMineGameDataPath();
    void CreateUserFolder(const std::string& userId);

private:
    GamePath();

    std::string root, log, assetsData, userData, streamingAssets;
    std::string gameData, gameDataBase, patchManifest, patchAssets;
};

}  // namespace GameFramework
