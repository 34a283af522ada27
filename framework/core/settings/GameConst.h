/*
 * Gathers fixed names and one interval as compile-time constants.
 */
#pragma once

namespace GameFramework {

struct GameConst {
    static constexpr const char* UserDataFileName = "UserData.txt";
    static constexpr const char* MineGameMainScene = "MineGameMain";
    static constexpr int ReportIntervalTimes = 30;  // seconds
    // A file name, which KeywordEncryption::LoadRoutine appends to the content and platform
    // folders.
    static constexpr const char* KeywordEncryption = "buildpackege";
    static constexpr const char* GameInfoFileName = "GADConfig";
    static constexpr const char* GPGameAssetsPackName = "_AssetPack";
};

}  // namespace GameFramework
