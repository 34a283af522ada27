#include "games/parking/challenges/BusScreens.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik::UI::BusMenu {

namespace {
void SaveBus() { Levels().busLevelManager->OnSave(); }
}  // namespace

// --- the offer ---

void BusChallengeUI::OpenLater() {
    ParkingScreen::OpenLater();
    ++Levels().Bus().currentID;
    SaveBus();
    User().userData.hasCheckedBusLevel = true;
    User().OnSave();
    const BusChallengeLevelConfig* row = Levels().GetBusChallengeLevelConfig(Levels().Bus().busChallengeID);
    SetText(Txt_Gold, Format("+{0}", row ? row->reward_coin : 0));
    OnTap(Btn_Play, [this] {
        CloseSelf();
        Levels().CurrentID = Levels().Bus().busChallengeID++;
        SaveBus();
        ReportMediator::BreakPauseState();
        MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::BusChallengeModel});
        Levels().StartLevel();
    });
    OnTap(Btn_Cancel, [this] {
        Levels().CurrentID = Levels().GetlevelID();
        CloseSelf();
    });
}

// --- the bar ---

BusLevelUI::BusLevelUI()
    : UfoBar({.title = "Txt_Level",
              .steps = "Txt_RemainStep",
              .time = "Txt_RemainTimes",
              .quit = "CloseBtn",
              .stepsChanged = Msg::BossStep,
              .timeChanged = Msg::BusTime}) {}

std::string BusLevelUI::Title() const { return LangText("TAVIK.BusLevelUI.Tittle", Levels().Bus().currentID - 1); }
bool BusLevelUI::HasUfos() const { return Levels().Bus().busChallengeID >= 3; }

void BusLevelUI::OpenLater() {
    UfoBar::OpenLater();
    const BusChallengeLevelConfig* row = Levels().GetBusChallengeLevelConfig(Levels().CurrentID);
    limit = row ? row->limit_time : 0;
    Show(Img_busDialog, false);
    Show(timeSlider, false);
    UpdateTimeBar();
    Listen(Msg::BusTime, Bind<&BusLevelUI::UpdateTimeBar>(this));
    Listen(Msg::HideBusDialog, Bind<&BusLevelUI::StopAsking>(this));
    scope.Start(Accompany());
}

/// Bubble and time stay with the bus. The window outlives what it shows by a frame.
Routine BusLevelUI::Accompany() {
    GameManager* game = GameManager::Instance();
    while (game->IsPause() || !game->GetBus().first) co_await NextFrame();
    Show(Img_busDialog, true);
    asks = true;
    scope.Start(ExplainUfos());
    while (SceneObject* bus = gameObject ? game->GetBus().first : nullptr) {
        const Vec2 at = Levels().WorldToLocalPos(*gameObject, bus->Position() + Vec3(0, 2, 0));
        if (Img_busDialog) Img_busDialog->SetLocalPosition({at.x, at.y + 130, 0});
        if (timeSlider) timeSlider->SetLocalPosition({at.x, at.y + 60, 0});
        Show(timeSlider, !asks);
        co_await NextFrame();
    }
    Show(timeSlider, false);
}

/// A car was touched: the bubble leaves, and the time stands in its place.
void BusLevelUI::StopAsking() {
    if (!std::exchange(asks, false)) return;
    if (auto* clips = Img_busDialog ? Img_busDialog->Get<ClipPlayer>() : nullptr) clips->Play("BusLevelUI_disappear");
}

void BusLevelUI::UpdateTimeBar() {
    const GameManager* game = GameManager::Instance();
    if (!game || !Stages || limit <= 0) return;
    const float left = game->limits.Seconds();
    const int stage = Stage(left, limit);
    for (int i = 0; i < int(Stages->ChildCount()); ++i) {
        SceneObject* bar = Stages->Child(i);
        bar->SetActive(i == stage);
        if (SceneObject* fill = i == stage ? bar->Find("Fill") : nullptr)
            fill->Get<Image>()->SetAmount(left / float(limit));
    }
}

// --- more UFOs ---

void BuyUfoUI::OpenLater() {
    ParkingScreen::OpenLater();
    OnTap(Btn_Close, [this] { CloseSelf(); });
    OnVideo(Btn_BuyUFO, [] {
        constexpr int more = 2;
        Levels().AddUFO(more);
        CommonGameModule::GameStatisticsExpansion::AddEventCount(CommonGameModule::StatisticId::ItemsGained,
                                                                 ItemManager::Ufo, more);
        ReportMediator::ReportItemGet(9, more, Levels().Bus().ufoNum);
        MsgDispatcher::SendMessage(Msg::UpdateUFONum);
    });
}

}  // namespace Proj_Tavik::UI::BusMenu
