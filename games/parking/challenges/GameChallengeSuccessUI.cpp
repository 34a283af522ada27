#include "games/parking/challenges/GameChallengeSuccessUI.h"

#include "games/parking/player/Reports.h"
#include "games/parking/player/TryOut.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/toolkit/GoldFlight.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr float NextAfter = 2;  // seconds; the roulette is looked at first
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
    CelebrateWin();
    OnTap(btnNext, [this] { TakeAndGoOn(addgoldNum); });
    const auto again = [](int gold) {  // the plain one is there already
        User().AddGold(gold);
        User().OnSave();
        ReportMediator::ReportGoldItemAdd(gold, "completeChallengeLevel", false);
    };
    OnVideo(btn_GetDoubleWithAD, {[this] { return addgoldNum; }, again}, [this] {
        if (taken) return;
        for (const auto* text : {&add_gold_Text, &add_gold_Text1}) SetText(*text, Format("+{0}", addgoldNum * 2));
        TakeAndGoOn(addgoldNum * 2);
    });
    if (HasWinterItems()) ShowWinterItems();
}

// --- the winter's collection ---

bool GameChallengeSuccessUI::HasWinterItems() const {
    const GameManager* game = GameManager::Instance();
    if (!game || !ActControl::I().isDuringChristmasAct) return false;
    const GameMode mode = game->gameMode();
    return mode == GameMode::BossChallenge ||
           ((mode == GameMode::ChallengeNormal || mode == GameMode::ChallengeHard) && !game->isRePlayedChallenge);
}

void GameChallengeSuccessUI::ShowWinterItems() {
    winterItems = ActControl::I().ChristmasItemNum;
    Show(add_gold, false);
    Show(btnNext, false);
    Show(add_christmasItem, true);
    Show(Go_Multiply, winterItems > 0);
    Show(ForCoins, winterItems > 0);
    SetText(add_gold_Text1, Format("+{0}", addgoldNum));
    SetText(Txt_ChristmasNum, Format("+{0}", winterItems));
    roulette.Start(scope, winterItems);
    OnTap(btn_next, [this] { TakeAndGoOn(addgoldNum); });
    const auto collect = [](int items) { ActControl::I().AddCollectItem(ActControl::Christmas, items); };
    OnVideo(roulette.btn_watchVedio, {[this] { return roulette.Product(); }, collect}, [this] {
        winterItems = 0;  // the video has brought them
        TakeAndGoOn(addgoldNum);
    });
    Tween::Call([this] { Show(btn_next, !taken); }, NextAfter).SetUnscaled().Under(this);
}

// --- on ---

void GameChallengeSuccessUI::TakeAndGoOn(int gold) {
    if (std::exchange(taken, true)) return;
    if (winterItems > 0) ActControl::I().AddCollectItem(ActControl::Christmas, winterItems);
    roulette.Stop();
    Show(btn_GetDoubleWithAD, false);
    SceneObject* from = add_gold && add_gold->Active() ? add_gold.Get() : add_christmasItem.Get();
    GoldFlight::Start(*this, from, gold_fly_end_Img, gold_Text, gold);
    Tween::Call(
        [this] {
            CloseSelf();
            MsgDispatcher::SendMessage(Msg::Complete);
        },
        GoldFlight::Landed)
        .SetUnscaled()
        .Under(this);
}

}  // namespace Proj_Tavik::UI::MainMenu
