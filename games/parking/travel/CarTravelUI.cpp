#include "games/parking/travel/CarTravelUI.h"

#include "engine/device/Device.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/travel/StationGenerate.h"
#include "games/parking/travel/TravelControl.h"
#include "shell/widgets/LetRest.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int TravelMusic = 2003;

void ShowFlag(Image* flag, int station) {
    const TravelLevelConfig* row = station > 0 ? Travel().GetTravelConfig(station) : nullptr;
    UIExtension::SetSprite(flag, row ? row->CountryIconName : "yelm_common", "Country");
}

}  // namespace

void CarTravelUI::Enter() {
    Store::Set("FirstEnterTravel", 1);
    UIModuleHelp::CloseAllWithUIWindow();
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::TravelModel});
    UIModuleHelp::Open("CarTravelUI");
}

void CarTravelUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Listen(Msg::HideTravelUI, Bind<&CarTravelUI::OnHideTravelUI>(this));
    Listen(Msg::ShowTravelUI, Bind<&CarTravelUI::OnShowTravelUI>(this));
    OnTap(btn_cancel, [this] {
        CloseSelf();
        Levels().BackToNormalLevels();
    });
    OnTap(btn_curStation, [this] { ToCurrentStation(); });
    OnTap(btn_postCard, [] { UIModuleHelp::Open("PostCardUI"); });
    OnTap(btn_spendToStart, [this] { OnSpendStartClick(); });
    OnVideo(btn_watchToStart, {}, [this] { StartStation(); });
}

void CarTravelUI::OpenLater() {
    ParkingScreen::OpenLater();
    UIModuleHelp::Close("PostCardUI");
    ShowMap();
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
}

void CarTravelUI::CloseBefore() {
    if (shown) OnHideTravelUI();
    ParkingScreen::CloseBefore();
}

// --- the map comes and goes with the levels ---

void CarTravelUI::ShowMap() {
    if (!std::exchange(shown, true)) UIAudioManager::Instance().Play(AudioCompositeType::Single, {TravelMusic});
    Show(Content, true);
    LetRest(btn_cancel.Object());  // it lies where "back" was in what led here
    if (GameManager* game = GameManager::Instance()) {
        game->ChangeCamera(true);
        game->Guide().StopGuide();
    }
    ShowRoute();
    ShowStart();
}

void CarTravelUI::OnHideTravelUI() {
    if (!std::exchange(shown, false)) return;
    Show(Content, false);
    if (GameManager* game = GameManager::Instance()) game->ChangeCamera(false);
    RaceControl::I().PlayMusic();
    CLog::LogByColor(0, 1, 0, 1, "HideCarTravelUI");
}

void CarTravelUI::OnShowTravelUI() {
    Travel().EndTry();
    ShowMap();
    CLog::LogByColor(0, 1, 0, 1, "ShowCarTravelUI");
    if (Travel().lastWin.cityGold > 0) UIModuleHelp::Open("TravelToNewCityUI");
}

// --- what is shown ---

void CarTravelUI::ShowRoute() {
    Show(Img_postCardRP, Travel().isShowPostcardRP());
    Show(Goal, !Travel().isLastStation());
    if (Travel().isLastStation()) return;
    ShowFlag(curCountry.Get(), Travel().GetCurCityStationID());
    ShowFlag(nextCountry.Get(), Travel().GetNextCityStationID());
    const TravelLevelConfig* next = Travel().GetTravelConfig(Travel().GetNextCityStationID());
    SetText(Txt_nextStation, LangText("TAVIK.CarTravelUI.NextStation", next ? LangText(next->LangKey) : ""));
    const float part = float(Travel().ThroughStation()) / TravelControl::perCity;
    if (TravelSlider) TravelSlider->SetAmount(part);
    SetText(Txt_percent, Format("{0}%", int(std::lround(part * 100))));
}

void CarTravelUI::ShowStart() {
    const int gold = User().GetGold();
    SetText(gold_Text, ToText(gold));
    const TravelLevelConfig* row = Travel().GetTravelConfig(Travel().GetCurStationID());
    const bool last = Travel().isLastStation() || !row, forGold = Travel().MayPayGold();
    Show(btn_curStation, !last);
    Show(btn_spendToStart, !last && forGold);
    Show(btn_watchToStart, !last && !forGold);
    if (last) return;
    SetText(Txt_spendGold, ToText(row->SpendGold));
    UIExtension::SetGray(btn_spendToStart.Object(), gold < row->SpendGold);
}

void CarTravelUI::ToCurrentStation() {
    const GameManager* game = GameManager::Instance();
    if (auto* camera = game && game->TravelCameraGo ? game->TravelCameraGo->Get<MoveTravelCamera>() : nullptr)
        camera->MoveToTarget(Travel().GetCurStationID(), true);
}

// --- into the station ---

void CarTravelUI::OnSpendStartClick() {
    if (Travel().PayForTry())
        StartStation();
    else
        MsgDispatcher::SendMessage(Msg::ShowMsgCustom, {LangText("1045")});
}

void CarTravelUI::StartStation() {
    Show(Content, false);  // its buttons would stand over the meadow into which the map fades
    ReportMediator::BreakPauseState();
    Levels().CurrentID = Travel().GetCurStationID();
    Levels().StartLevel();
}

}  // namespace Proj_Tavik::UI::MainMenu
