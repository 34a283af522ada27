#include "games/drawline/start/MineGameMain.h"

#include "engine/input/Input.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/start/GMUI.h"

using GameFramework::AppSetting;
using GameFramework::GlobalData;
using GameFramework::UIModule;

namespace Proj_Quib {

void MineGameMain::OnCreated() {
    ofCollection = std::exchange(AppSetting::IsGameColletion, true);
    newLoader = std::exchange(AppSetting::UseNewRes, false);
    m_Fastmode = false;
    GameStartEntry::OnCreated();
}

void MineGameMain::OnDestroyed() {
    AppSetting::IsGameColletion = ofCollection;
    AppSetting::UseNewRes = newLoader;
}

void MineGameMain::OnUpdate() {
    GameStartEntry::OnUpdate();
    if (!EnterGame || GlobalData::IsReleaseVersion()) return;
    for (const KeyEvent& key : Input::Keys())
        if (key.down && key.character == U'G') UIModule::I().Show<UI::MainMenu::GMUI>();
}

void MineGameMain::OnAppFocus(bool focused) {
    if (EnterGame) ReportControl::Instance().IsCanReport = focused;
    GameStartEntry::OnAppFocus(focused);
}

}  // namespace Proj_Quib
