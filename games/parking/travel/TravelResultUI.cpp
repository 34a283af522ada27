#include "games/parking/travel/TravelResultUI.h"

#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/TryOut.h"
#include "games/parking/toolkit/GoldFlight.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int CardSound = 4013, PieceSound = 4014, CompleteSound = 4015, CitySound = 4017;
}  // namespace

// --- while a station is played ---

TravelLevelUI::TravelLevelUI()
    : LevelBar({.title = "Txt_travelLevel",
                .steps = "Txt_RemainStep",
                .time = "Txt_RemainTimes",
                .quit = "CloseBtn",
                .stepsChanged = Msg::TravelStep,
                .timeChanged = Msg::TravelTime}) {}

std::string TravelLevelUI::Title() const { return LangText("TAVIK.TravelLevelUI.Tittle", Levels().CurrentID); }

// --- a piece ---

void PieceScreen::OpenLater() {
    ParkingScreen::OpenLater();
    Show(postcardEff, false);
    OnTap(btn_Close, [this] { GoOn(); });
}

Routine PieceScreen::Reveal() {
    const TravelControl::Win win = Travel().lastWin;
    if (!card || win.piece < 0) co_return Arrived();
    SetText(Txt_rewardDis, LangText("TAVIK.PostCardGetUI.pieceFound"));
    card->SetData(win.postcard, win.piece);
    UIAudioManager::PlayVaried(CardSound);
    co_await RealSeconds(0.5);
    co_await card->Arrive(win.postcard, win.piece);
    if (win.completed) {
        UIAudioManager::PlaySound(CompleteSound);
        card->SetData(win.postcard);
        SetText(Txt_rewardDis, LangText("TAVIK.PostCardGetUI.postcardFound"));
        Show(postcardEff, true);
    } else {
        UIAudioManager::PlayRising(PieceSound, Travel().PiecesOf(win.postcard) - 1);
    }
    PunchScale(card->gameObject.Get(), {0.06f, 0.06f, 0}, 0.3f, 3).SetUnscaled();
    Arrived();
}

void PieceScreen::GoOn() {
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::Complete);
    MsgDispatcher::SendMessage(Msg::MoveTravelCar, {true});
}

// --- a won station ---

void TravelSuccessUI::InitializeComponent() {
    PieceScreen::InitializeComponent();
    CountTryOutUse();
    Show(btn_GetAnother, false);
}

void TravelSuccessUI::OpenLater() {
    PieceScreen::OpenLater();
    OnVideo(
        btn_GetAnother, [] { Travel().RandomInSamePostCard(); },
        [this] {
            Show(btn_GetAnother, false), Show(btn_Close, false);
            UIModuleHelp::Open("PostCardGetUI");  // which then closes this one
        });
    // What a city pays is shown when he arrives there.
    SetText(gold_Text, ToText(User().GetGold() - Travel().lastWin.cityGold));
    const bool found = Travel().lastWin.piece >= 0;
    Show(postcardCtr, found);
    Show(Prize, Travel().lastWin.gold > 0);
    SetText(Txt_Reward, Format("+{0}", Travel().lastWin.gold));
    Show(InformationFlowRoot, false);
    if (!found) feedAd.Show(InformationFlowRoot.Get());
    scope.Start(Reveal());
}

void TravelSuccessUI::Arrived() {
    PieceScreen::Arrived();
    Show(btn_GetAnother, !Travel().IsAllGetPostcard());
}

void TravelSuccessUI::CloseBefore() {
    feedAd.Remove();
    PieceScreen::CloseBefore();
}

void PostCardGetUI::OpenLater() {
    PieceScreen::OpenLater();
    UIModuleHelp::Close("TravelSuccessUI");
    scope.Start(Reveal());
}

// --- a city ---

void TravelToNewCityUI::OpenLater() {
    ParkingScreen::OpenLater();
    const int reward = Travel().TakeCityGold();
    if (const TravelLevelConfig* row = Travel().GetTravelConfig(Travel().GetCurCityStationID())) {
        UIExtension::SetSprite(Flag.Get(), row->CountryIconName, "Country");
        SetText(Txt_City, LangText(row->LangKey));
    }
    SetText(Txt_Reward, Format("x{0}", reward));
    GoldFlight::ShowBefore(Txt_Gold, reward);
    UIAudioManager::PlaySound(CitySound);
    OnTap(btn_Close, [this, reward] {
        if (std::exchange(taken, true)) return;
        GoldFlight::StartAndClose(*this, Gold.Get(), flyGoldEnd, Txt_Gold, reward);
    });
}

}  // namespace Proj_Tavik::UI::MainMenu
