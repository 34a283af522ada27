#pragma once

namespace CommonGameModule {

/// What leads a level on; a game adds its own messages: `struct Msg : CommonGameModule::LevelMsg`.
struct LevelMsg {
    static constexpr const char* ChangeGameMode = "ChangeGameMode";  // [the mode]
    static constexpr const char* ResetLevelState = "ResetLevelState";
    static constexpr const char* StartLevelInit = "Level_StartLevelInit";
    static constexpr const char* LevelSuccess = "Level_LevelSuccess";
    static constexpr const char* LevelFail = "Level_LevelFail";
    static constexpr const char* LevelContinue = "Level_LevelContinue";  // after a revive
    static constexpr const char* Replay = "Level_Replay";
    static constexpr const char* Complete = "Level_Complete";  // the player goes on
    static constexpr const char* Selectlevel = "Selectlevel";  // [level]

    static constexpr const char* OnFullScreenUIClose = "OnFullScreenUIClose";  // nobody lies over the board any more
};

}  // namespace CommonGameModule
