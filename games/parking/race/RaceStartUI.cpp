#include "games/parking/race/RaceStartUI.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/race/RacerLooks.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik::UI::MainMenu {

// --- a flag ---

Image* RaceStartItem::Flag(int index) { return GetComponen<Image>(Format("Border/Mask/Img_{0}", index)); }

void RaceStartItem::SetData(const RaceProgressData& racer) {
    name = RacerLooks::NameOf(racer), spins = racer.player == 0;
    RacerLooks::ShowFlag(Flag(0), racer.countryId);
    const auto& others = Tables().countryConfigList;
    for (int i = 1; i < Flags; ++i) {
        Show(Flag(i)->Owner(), spins);
        if (spins) RacerLooks::ShowFlag(Flag(i), RandomHelper::Random(others)->id);
    }
    Spin(0);
}

void RaceStartItem::Spin(float part) {
    if (!spins) part = 1;
    constexpr float way = 22;  // flags that run past: the first one stands in the middle then
    constexpr float apart = 110;
    for (int i = 0; i < Flags; ++i)
        Flag(i)->Owner()->SetAnchoredPosition({0, (2 - std::fmod(way * part + float(i), float(Flags))) * apart});
    SetText(Txt_Name, part < 1 ? std::string() : name);
}

// --- the window ---

void RaceStartUI::OpenLater() {
    ParkingScreen::OpenLater();
    StreetSound::Play(StreetSound::Unlocked);
    const int goal = RaceControl::I().RaceTargetLevel();
    SetText(Txt_GoalLevel, LangText("TAVIK.RaceStartUI.GoalLevel", goal));
    SetText(Txt_Des, LangText("TAVIK.RaceStartUI.Des", goal));
    for (int place = 1; Prizes && place <= Prizes->ChildCount(); ++place)
        SetText(Prizes->Child(place - 1)->GetBelow<Text>(), ToText(RaceControl::PrizeOf(place)));
    OnTap(Btn_Close, [this] {
        if (CanClickStart) CloseSelf();
    });
    OnTap(Btn_Start, [this] {
        if (!CanClickStart) return spin.Complete();
        CloseSelf();
        RaceControl::I().BeginToRace();
        RaceControl::I().PlayMusic();
    });
    BuildStartItems();
    SetCanClickStart(false);
    constexpr float SpinSeconds = 4;
    spin = Tween::Run(
               [this](float part) {
                   for (const auto& racer : racers) racer->Spin(part);
               },
               SpinSeconds)
               .SetUnscaled()
               .Under(this)
               .OnComplete([this] { SetCanClickStart(true); });
}

void RaceStartUI::BuildStartItems() {
    const auto& all = RaceControl::I().RaceProgressDatas();
    CLog::LogByColor(0, 0, 1, 1, Format("初始化RaceItem:{0}", all.size()));
    Show(itemTemplate, false);
    for (const RaceProgressData& racer : all) {
        racers.emplace_back(NewItem<RaceStartItem>(itemTemplate.Get(), RankAnimation.Get()));
        racers.back()->SetData(racer);
    }
}

void RaceStartUI::SetCanClickStart(bool can) {
    CanClickStart = can;
    UIExtension::SetGray(Btn_Start.Object(), !can);
    Show(Btn_Close, can);
}

}  // namespace Proj_Tavik::UI::MainMenu
