#include "games/parking/challenges/GetMoreLivesUI.h"

#include "framework/data/lang/CountTexts.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/player/PlayerRecords.h"

namespace Proj_Tavik::UI::MainMenu {

std::string GetMoreLivesUI::CountdownText(int seconds) {
    const std::string rest = CountTexts::GetMinSecStr(seconds % 3600);
    return seconds > 3599 ? ToText(seconds / 3600) + ":" + rest : rest;
}

void GetMoreLivesUI::OpenLater() {
    ParkingScreen::OpenLater();
    OnTap(btn_clickBg, [this] { CloseSelf(); });
    OnTap(btn_close, [this] { CloseSelf(); });
    OnVideo(
        btn_video_getGold, [] { User().AddChallengeStrength(); }, {}, true);
    scope.Start(Count());
}

Routine GetMoreLivesUI::Count() {
    if (State) State->SetState("timer");
    while (!ShowEnergy(strength_Text, strength_Cold_Text)) co_await RealSeconds(1);
    if (State) State->SetState("full");
    if (State && btn_video_getGold) MakeLower(State.Object()->Parent(), btn_video_getGold.Object()->Size().y);
}

bool GetMoreLivesUI::ShowEnergy(const Outlet<Text>& energy, const Outlet<Text>& next) {
    const int held = User().GetChallengeStrength();
    const bool full = held >= UserDataManager::FullStrength;
    SetText(energy, ToText(held));
    SetText(next, full ? LangText("1057") : CountdownText(User().GetStrengthColdTime()));
    return full;
}

}  // namespace Proj_Tavik::UI::MainMenu
