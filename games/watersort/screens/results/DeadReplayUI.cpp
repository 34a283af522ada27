#include "games/watersort/screens/results/DeadReplayUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/screens/level/LevelPopups.h"
#include "games/watersort/screens/results/GameEndPopUI.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "sdk/managers/AdsManager.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
int Price() { return Settings().replayAddPropCoinPrice; }
void HoldProp(ItemType type, int count) {
    if (auto* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type)) prop->AddItemNum(count, false);
}
}

void DeadReplayUI::OpenLater() {
    const LevelControl& levels = LevelControl::I();
    SetText(texCoinNum, std::to_string(levels.CurCoinNum()));
    SetText(coinNum, std::to_string(Price()));
    if (levels.CurCoinNum() < Price() && btnCoinGet) {
        auto* face = btnCoinGet.Object()->Get<Image>();
        AtlasExtension::SetSpriteNew(face, "jyv_bth_05", "PublickBtn");
        AtlasExtension::SetSpriteNew(ImageCoin.Get(), "jb_d2", "PublickBK");
        if (face) face->touchable = false;
    }
    replayProp = LevelControl::I().GetReplayProp();
    if (const auto* prop = MainFunUICtrl::Instance().GetMainFunPropControl(replayProp))
        AtlasExtension::SetSpriteNew(imgIcon.Get(), prop->iconName, prop->iconAtlasName);
    UtilityPopUIBase::OpenLater();
}

void DeadReplayUI::RegisterClickEvents() {
    AddClick(btnCoinGet, &DeadReplayUI::Buy);
    // It is used here at once; who has left meanwhile keeps it.
    const auto give = [](ItemType prop) { HoldProp(prop, 1); };
    BindVideoReward(btnAdGet.Get(), this, {[this] { return replayProp; }, give}, [this] {
        HoldProp(replayProp, -1);
        Grant();
    });
    AddClick(replayText, &DeadReplayUI::Replay);
    AddClick(btnExit, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        GameEndPopUI::ShowNoWayTip();
        CloseSelf();
    });
}

void DeadReplayUI::Buy() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (!LevelControl::I().UseCoin(Price())) return;
    SetText(texCoinNum, std::to_string(LevelControl::I().CurCoinNum()));
    Grant();
}

void DeadReplayUI::Grant() {
    AdControl::I().ReportActivityReward(ActivityLevelType::DeadReplay, static_cast<int>(replayProp));
    MainFunUICtrl& level = MainFunUICtrl::Instance();
    if (replayProp == ItemType::AddTap)
        level.tapItemControl->UseDirect(1, false);
    else
        level.addCupItemControl->AddOneCup(true);
    CloseSelf();
}

void DeadReplayUI::Replay() {
    AudioCtrl::PlayAudio(SoundId::Click);
    MainFunUICtrl::Instance().RestartLevel(scope.Guard([this] { AfterReplay(); }), true);
}

void DeadReplayUI::AfterReplay() {
    const auto goOn = [this] {
        CloseSelf();
        UIModule::I().Show<ContinueGameUI>();
    };
    if (ZephSDK::AdsManager::Instance().IsCanShowTimerInters()) return goOn();
    AdControl::I().ShowInsertAD(true, false);
    Tween::Call(scope.Guard(goOn), 0.5f).Under(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
