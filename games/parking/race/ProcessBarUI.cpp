#include "games/parking/race/ProcessBarUI.h"

#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/race/RacerLooks.h"

namespace Proj_Tavik::UI::MainMenu {

// --- a racer ---

void ProgressItem::SetData(const RaceProgressData& racer) {
    RacerLooks::ShowFlag(Img_Flag.Get(), racer.countryId);
    const bool own = racer.player == 1;
    Show(Own, own);
    if (Txt_Name) Txt_Name->SetColor(own ? Color::Hex(0x2f8f12) : Color::Hex(0x6b3f1d));
    SetText(Txt_Name, RacerLooks::NameOf(racer));
}

void ProgressItem::SetRank(int place, const RaceProgressData& racer) {
    SetText(Txt_Rank, ToText(place));
    RacerLooks::ShowBadge(Img_Rank.Get(), place);
    if (Slider_) Slider_->SetValue(float(racer.progress) / 100);
}

// --- the bar ---

void ProcessBarUI::OpenLater() {
    ParkingScreen::OpenLater();
    BuildProgressItems();
    OnRaceProgressRefresh();
    Listen(Msg::ShowProgressBar, [this](const Args& args) { SetInitState(args[0].As<bool>()); });
    Listen(RaceControl::RaceProgressRefresh, Bind<&ProcessBarUI::OnRaceProgressRefresh>(this));
    AddClick(PlayerInfos, [] { UIModuleHelp::Open("RaceDetailUI"); });
    SetInitState(true);
}

void ProcessBarUI::BuildProgressItems() {
    Show(itemTemplate, false);
    for (const RaceProgressData& racer : RaceControl::I().RaceProgressDatas()) {
        CLog::LogByColor(0, 1, 0, 1, Format("countryId:{0}", racer.countryId));
        auto* item = NewItem<ProgressItem>(itemTemplate.Get(), PlayerInfos.Get());
        item->SetData(racer);
        progressItems.Put(racer.countryId, item);
    }
}

void ProcessBarUI::OnRaceProgressRefresh() {
    int place = 0;
    for (const RaceProgressData& racer : RaceControl::I().GetSortCountryDataList()) {
        const auto* item = progressItems.Find(racer.countryId);
        if (!item || !*item) continue;
        (*item)->SetRank(++place, racer);
        (*item)->gameObject->SetFirst();
    }
}

void ProcessBarUI::SetInitState(bool shown) {
    if (barHidden != shown) return;
    barHidden = !shown;
    if (ProcessBarAni) ProcessBarAni->Play(shown ? "ProcessBarUIEnter" : "ProcessBarUIOut");
}

}  // namespace Proj_Tavik::UI::MainMenu
