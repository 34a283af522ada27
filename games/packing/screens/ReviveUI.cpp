#include "games/packing/screens/ReviveUI.h"

#include "games/packing/data/ConfigMgr.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/level/LevelControl.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Sarn::UI::MainMenu {

void ReviveUI::Awake() {
    bonusTime = ConfigMgr::Instance().settingConfig.ReviveTime;
    textAddTime->SetText(Format("+{0}s", bonusTime));
    btnGetTimeByAD->AddVideoPlayCallBack(Bind<&ReviveUI::OnVideo>(this));
    AddClick(btnLose, &ReviveUI::GiveUp);
    scope.Start(Shrink());
}

Routine ReviveUI::Shrink() {
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    const float most = setting.ReviveTime, least = most - 10, span = most - setting.ReviveMinTime;
    while (textAddTime && TimeSlider && bonusTime > least) {  // until it closes
        textAddTime->SetText(Format("+{0}s", static_cast<int>(bonusTime)));
        TimeSlider->SetValue(span > 0 ? (bonusTime - setting.ReviveMinTime) / span : 0);
        co_await NextFrame();
        if (!ZephSDK::AdsManager::Instance().AwaitsVideo())  // what was taken is what is given
            bonusTime -= Clock::I().delta;
    }
    bonusTime = least;
}

void ReviveUI::OnVideo(bool watched) {
    if (!watched) return;
    LevelControl::I().isReviving = false;
    LevelControl::I().AddTimeForLimitChallenge(static_cast<int>(bonusTime));
    CloseSelf();
}

void ReviveUI::GiveUp() {
    AudioHelp::PlayClickAudio();
    LevelControl& levels = LevelControl::I();
    levels.ShowInsert("复活");
    if (MoveControl* board = MoveControl::Instance()) {
        board->SetGridLimitChain();
        board->SetItemGroupBowknot();
    }
    levels.isReviving = false;
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
