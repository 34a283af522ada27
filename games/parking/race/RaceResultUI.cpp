#include "games/parking/race/RaceResultUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/race/RacerLooks.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik::UI::MainMenu {

void RaceResultUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    rank = RaceControl::I().Rank();
    rewardGold = RaceControl::I().TakeResult();
    RaceControl::I().PlayMusic();
}

void RaceResultUI::OpenLater() {
    ParkingScreen::OpenLater();
    Celebrate();
}

// --- a prize ---

void RaceGetRewardUI::OpenLater() {
    RaceResultUI::OpenLater();
    SetText(Title, LangText(Format("Tavik.Race.Place{0}", rank)));
    RacerLooks::ShowCup(Img_Icon.Get(), rank);
    RacerLooks::ShowChest(Img_Box.Get(), rank, false);
    SetText(Txt_AddGold, Format("+{0}", rewardGold));
    GoldFlight::ShowBefore(gold_Text, rewardGold);
    OnTap(Btn_ToGet, [this] { Claim(); });
}

void RaceGetRewardUI::Claim() {
    if (std::exchange(claimed, true)) return;
    RacerLooks::ShowChest(Img_Box.Get(), rank, true);
    StreetSound::Play(StreetSound::Earned);
    PunchScale(Img_Box.Object(), {0.12f, 0.12f, 0}, 0.4f, 4).SetUnscaled();
    GoldFlight::StartAndClose(*this, Img_Box.Object(), gold_fly_end_Img, gold_Text, rewardGold);
}

// --- none ---

void RaceNotRewardUI::OpenLater() {
    RaceResultUI::OpenLater();
    RacerLooks::ShowBadge(Img_Icon.Get(), rank);
    SetText(Txt_Place, ToText(rank));
    OnTap(Btn_Ok, [this] { CloseSelf(); });
}

}  // namespace Proj_Tavik::UI::MainMenu
