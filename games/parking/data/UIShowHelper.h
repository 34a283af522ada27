#pragma once
#include "common/game/GameWindows.h"

namespace Proj_Tavik {

/// Screens by number, as the end of a level names them.
enum class UI_Name : int {
    tavik_GameComplete_01UI,
    tavik_GameComplete_01NewUI,
    tavik_GameComplete_02UI,
    tavik_GameComplete_02NewUI,
    GameLevelFailUI,
    GameLevelFailNewUI,
    GameChallengMenuUI,
    SkinMallUI,
    SkinMallNewUI,
    GameChallengeFailUI,
    GameChallengeFailNewUI,
    BossChallengeFailUI,
    BossChallengeSuccessUI,
    GameChallengeSuccessUI,
    TravelSuccessUI,
    TravelSuccessNewUI,
    TravelFailUI,
    TravelFailNewUI,
    VActivityEndUI,
    DailyTaskUI,
    DailyTaskNewUI,
    LuckyDrawUI,
    LuckyDrawNewUI
};

struct UIShowHelper {
    /// The window's class; empty for a screen that there isn't.
    static std::string UI_NameStr(UI_Name screen);
    static GameFramework::BaseUI* GetUI(UI_Name screen);
    /// Null for one that comes with a later version; the road of levels goes on without it.
    static GameFramework::BaseUI* ShowUI(UI_Name screen, const std::string& space, Args args = {});
};

/// Windows by name, for those who don't need to know their classes.
struct UIModuleHelp {
    static constexpr const char* MainMenu = "Proj_Tavik.UI.MainMenu";
    static GameFramework::BaseUI* Open(const std::string& window, Args args = {}, const std::string& space = MainMenu) {
        return CommonGameModule::GameWindows::Open(space, window, std::move(args));
    }
    /// Some come with later versions; what leads to them stays hidden until then.
    static bool Exists(const std::string& window, const std::string& space = MainMenu);
    static GameFramework::BaseUI* Get(std::string_view window) { return GameFramework::UIModule::I().GetUI(window); }
    static void Close(const std::string& window) { GameFramework::UIModule::I().CloseForName(window); }
    /// All that lie over the board, but that one and "ActivityUI".
    static void CloseAllWithUIWindow(std::string_view keep = {}) { CommonGameModule::GameWindows::CloseAll(keep); }
};

}  // namespace Proj_Tavik
