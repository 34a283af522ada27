#include "games/parking/challenges/GameChallengeSuccessUI.h"

#include "framework/data/effects/EffectModule.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/screens/toolkit/GoldFlight.h"
#include "games/parking/skins/TryOut.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int CelebrationEffect = 5;

}  // namespace

void GameChallengeSuccessUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    const GameManager* game = GameManager::Instance();
    addgoldNum = game ? game->RewardMoney : 0;
    Show(btn_GetDoubleWithAD, game && !game->isRePlayedChallenge);
    CountTryOutUse();
}

void GameChallengeSuccessUI::OpenLater() {
    ParkingScreen::OpenLater();
    GoldFlight::ShowBefore(gold_Text, addgoldNum);
    SetText(add_gold_Text, Format("+{0}", addgoldNum));
    for (int star = 0; star < 3; ++star)
        Tween::Call([star] { StreetSound::Play(StreetSound::Id(StreetSound::Star + star)); },
                    0.2f + 0.12f * float(star))
            .SetUnscaled()
            .Under(this);
    celebration = EffectModule::I().Show(CelebrationEffect, {}, gameObject.Get(), int(EUINode::UIWindow) + 1, 10);
    OnTap(btnNext, [this] { TakeAndGoOn(addgoldNum); });
    const auto again = [](int gold) {  // the plain one is there already
        User().AddGold(gold);
        User().OnSave();
        ReportMediator::ReportGoldItemAdd(gold, "completeChallengeLevel", false);
    };
    OnVideo(btn_GetDoubleWithAD, {[this] { return addgoldNum; }, again}, [this] {
        if (taken) return;
        SetText(add_gold_Text, Format("+{0}", addgoldNum * 2));
        TakeAndGoOn(addgoldNum * 2);
    });
}

void GameChallengeSuccessUI::TakeAndGoOn(int gold) {
    if (std::exchange(taken, true)) return;
    Show(btn_GetDoubleWithAD, false);
    GoldFlight::Start(*this, add_gold.Get(), gold_fly_end_Img, gold_Text, gold);
    Tween::Call(
        [this] {
            CloseSelf();
            MsgDispatcher::SendMessage(Msg::Complete);
        },
        GoldFlight::Landed)
        .SetUnscaled()
        .Under(this);
}

void GameChallengeSuccessUI::CloseBefore() {
    EffectModule::I().Close(std::exchange(celebration, 0));
    ParkingScreen::CloseBefore();
}

}  // namespace Proj_Tavik::UI::MainMenu
