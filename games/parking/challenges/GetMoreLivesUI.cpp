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
    while (!ShowEnergy()) co_await RealSeconds(1);
    if (State && btn_video_getGold) MakeLower(State.Object()->Parent(), btn_video_getGold.Object()->Size().y);
}

bool GetMoreLivesUI::ShowEnergy() {
    const int energy = User().GetChallengeStrength();
    const bool full = energy >= UserDataManager::FullStrength;
    SetText(strength_Text, ToText(energy));
    SetText(strength_Cold_Text, full ? LangText("1057") : CountdownText(User().GetStrengthColdTime()));
    if (State) State->SetState(full ? "full" : "timer");
    return full;
}

}  // namespace Proj_Tavik::UI::MainMenu
