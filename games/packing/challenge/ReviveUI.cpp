#include "games/packing/challenge/ReviveUI.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Sarn::UI::MainMenu {

void ReviveUI::Awake() {
    bonusTime = ConfigMgr::Instance().settingConfig.ReviveTime;
    textAddTime->SetText(Format("+{0}s", bonusTime));
    textLocked->SetText(LangText(GlobalData::ActiveVideoBtn() ? "SARN_ReviveUI_Locked" : "SARN_ReviveUI_Free"));
    OnVideo(btnGetTimeByAD, {}, [this] { Revive(); });
    for (const auto* button : {&btnLose, &btnGoOn}) AddClick(*button, &ReviveUI::GiveUp);
    scope.Start(Shrink());
}

Routine ReviveUI::Shrink() {
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    const float least = setting.ReviveTime - 10, span = setting.ReviveTime - setting.ReviveMinTime;
    const auto asks = [this] { return Offer && LevelProgress::current && Levels().isReviving; };
    for (co_await NextFrame(); asks(); co_await NextFrame()) {
        if (ZephSDK::AdsManager::Instance().AwaitsVideo()) continue;  // what was taken is what is given
        const bool video = btnGetTimeByAD->State() == BtnState::Active;
        Show(Offer, video);
        Show(btnGetTimeByAD, video);
        Show(Locked, !video);
        if (!video) continue;
        textAddTime->SetText(Format("+{0}s", static_cast<int>(bonusTime)));
        TimeSlider->SetValue(span > 0 ? (bonusTime - setting.ReviveMinTime) / span : 0);
        bonusTime = std::max(bonusTime - Clock::I().delta, least);
    }
    CloseSelf();  // a late video may also have won the level, or the game ends
}

void ReviveUI::Revive() {
    Levels().isReviving = false;
    LevelControl::I().AddTimeForLimitChallenge(static_cast<int>(bonusTime));
}

void ReviveUI::GiveUp() {
    AudioHelp::PlayClickAudio();
    LevelProgress& levels = Levels();
    levels.ShowInsert("复活");
    if (MoveControl* board = MoveControl::Instance()) {
        board->SetGridLimitChain();
        board->SetItemGroupBowknot();
    }
    levels.isReviving = false;
}

}  // namespace Proj_Sarn::UI::MainMenu
