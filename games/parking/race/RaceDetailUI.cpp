#include "games/parking/race/RaceDetailUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/race/RacerLooks.h"

namespace Proj_Tavik::UI::MainMenu {

// --- a lane ---

void DetailItem::SetData(const RaceProgressData& racer) {
    RacerLooks::ShowFlag(Img_country.Get(), racer.countryId);
    Show(Own, racer.player == 1);
    SetText(Name, RacerLooks::NameOf(racer));
    RacerLooks::ShowCar(ImgCar.Get(), racer.Color);
    if (LevelProgress) LevelProgress->SetValue(float(racer.progress) / 100);
}

/// Who has arrived before the player has opened his chest.
void DetailItem::SetBoxState(int place, const RaceProgressData& racer) {
    const int gold = RaceControl::PrizeOf(place);
    Show(ImgRewardBox, gold > 0);
    if (gold <= 0) return;
    RacerLooks::ShowChest(ImgRewardBox.Get(), place, racer.player == 0 && racer.progress >= 100);
    SetText(Txt_Reward, ToText(gold));
}

// --- the window ---

void RaceDetailUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    OnTap(Btn_Close, [this] { CloseSelf(); });
    OnTap(Btn_Ok, [this] { CloseSelf(); });
}

void RaceDetailUI::OpenLater() {
    LevelCover::OpenLater();
    const RaceControl& race = RaceControl::I();
    SetText(Txt_StartLevel, ToText(race.BeginLevel()));
    SetText(Txt_GoalLevel, ToText(race.RaceTargetLevel()));
    SetText(Txt_DesGoalLevel, LangText("TAVIK.RaceDetailUI.DesGoalLevel", race.RaceTargetLevel()));
    Show(itemTemplate, false);
    for (size_t i = 0; i < race.RaceProgressDatas().size(); ++i)
        detailItems.push_back(NewItem<DetailItem>(itemTemplate.Get(), Race.Get()));
    OnRaceProgressRefresh();
    Listen(RaceControl::RaceProgressRefresh, Bind<&RaceDetailUI::OnRaceProgressRefresh>(this));
}

void RaceDetailUI::OnRaceProgressRefresh() {
    const auto racers = RaceControl::I().GetSortCountryDataList();
    for (size_t i = 0; i < std::min(racers.size(), detailItems.size()); ++i) {
        detailItems[i]->SetData(racers[i]);
        detailItems[i]->SetBoxState(int(i) + 1, racers[i]);
    }
}

}  // namespace Proj_Tavik::UI::MainMenu
