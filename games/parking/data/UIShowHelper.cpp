#include "games/parking/data/UIShowHelper.h"

#include "engine/base/ClassRegistry.h"

using namespace GameFramework;

namespace Proj_Tavik {

std::string UIShowHelper::UI_NameStr(UI_Name screen) {
    switch (screen) {
        case UI_Name::GameChallengMenuUI: return "GameChallengeMenuUI";
        case UI_Name::SkinMallUI: return "SkinMall_01UI";
        case UI_Name::SkinMallNewUI: return "SkinMall_NewUI";
        case UI_Name::TravelFailNewUI:
        case UI_Name::DailyTaskUI:
        case UI_Name::DailyTaskNewUI:
        case UI_Name::LuckyDrawUI:
        case UI_Name::LuckyDrawNewUI: return {};
        default: return std::string(EnumName(screen));
    }
}

BaseUI* UIShowHelper::GetUI(UI_Name screen) { return UIModuleHelp::Get(UI_NameStr(screen)); }

BaseUI* UIShowHelper::ShowUI(UI_Name screen, const std::string& space, Args args) {
    const std::string window = UI_NameStr(screen);
    return UIModuleHelp::Exists(window, space) ? UIModuleHelp::Open(window, std::move(args), space) : nullptr;
}

bool UIModuleHelp::Exists(const std::string& window, const std::string& space) {
    return ClassRegistry::I().Find(space + "." + window) != nullptr;
}

}  // namespace Proj_Tavik
