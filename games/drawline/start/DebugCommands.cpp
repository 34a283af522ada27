#include "games/drawline/start/DebugCommands.h"

#include "common/messages/DebugCostomControl.h"
#include "framework/core/settings/GlobalData.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/skin/SkinControl.h"
#include "games/drawline/start/GMUI.h"

namespace Proj_Quib {

namespace {

void Jump(int level) {
    if (level >= 1 && level != Levels().CurLevelId()) Level::LevelControl::I().JumpLevel(level);
}

void GiveItem(const std::string& typed) {
    const auto parts = Split(typed, ';');
    if (parts.size() < 2) return;
    const auto id = ParseInt(parts[0]), count = ParseInt(parts[1]);
    if (id && count) ItemControl::I().AddItem(*id, *count);
}

}  // namespace

void AddDebugCommands() {
    if (GameFramework::GlobalData::IsReleaseVersion()) return;
    const auto add = [](const char* label, Delegate<std::string> action) {
        CommonGameModule::DebugCostomControl::AddFunction(label, std::move(action));
    };
    CommonGameModule::DebugCostomControl::AddNumberFunction("点击跳转关卡(点击前请先在上方输入框输入数值)", &Jump);
    add("胜利", [] { Level::LevelControl::I().Relax_LevelPass(); });
    add("失败", [] { Level::LevelControl::I().Relax_Fail(); });
    add("加道具格式{itemid};{数量}", &GiveItem);
    add("跳过当前关卡", [] { Level::LevelControl::I().Skip_Level(); });
    add("打开DovGM", [] { GameFramework::UIModule::I().Show<UI::MainMenu::GMUI>(); });
    add("加钱121", [] { Skin::SkinControl::I().AddMoney(121); });
}

}  // namespace Proj_Quib
