#pragma once
#include "common/game/GameWindows.h"

namespace Proj_Pelk {

/// Windows that are opened by their kind.
enum class UI_Name : int { ActivityUI, VictoryUI, FailUI, ReliveUI, SkinMallUI, ChangeGameUI };

/// Windows by name or kind: the game's flow and board needn't know their classes.
struct UIShowHelper {
    static constexpr const char* MainMenu = "Proj_Pelk.UI.MainMenu";

    /// The window's class; empty for a kind that there isn't.
    static std::string UI_NameStr(UI_Name kind);
    static GameFramework::BaseUI* GetUI(UI_Name kind) { return GameFramework::UIModule::I().GetUI(UI_NameStr(kind)); }
    static void ShowUI(UI_Name kind, const std::string& space = MainMenu, Args args = {}) {
        Show(UI_NameStr(kind), std::move(args), space);
    }
    static GameFramework::BaseUI* Show(const std::string& window, Args args = {}, const std::string& space = MainMenu) {
        return CommonGameModule::GameWindows::Open(space, window, std::move(args));
    }
};

struct UIModuleHelp {
    /// All that lie over the board, but that one and "ActivityUI".
    static void CloseAllWithUIWindow(std::string_view keep = {}) { CommonGameModule::GameWindows::CloseAll(keep); }
};

}  // namespace Proj_Pelk
