#include "games/drawline/race/RaceInfoUI.h"

#include "framework/core/time/TimeModule.h"
#include "framework/ui/OptionalParts.h"
#include "games/drawline/race/RaceControl.h"

using Proj_Quib::Race::RaceControl;

namespace Proj_Quib::UI::MainMenu {

void RaceInfoUI::Awake() {
    AddClick(btnOK, [this] { CloseSelf(); });
    for (size_t i = 0; infos && i < Race::racers.size(); ++i)
        rows.Put(Race::racers[i], infos->Child(static_cast<int>(i)));
}

void RaceInfoUI::OpenLater() {
    BaseUI::OpenLater();
    timerId = GameFrameEntry::GetModule<TimeModule>()->SetEveryMinute({this, [this](int, int) { Refresh(); }}, 1);
}

void RaceInfoUI::Dispose() {
    if (auto* time = GameFrameEntry::GetModule<TimeModule>()) time->RemoveTime(timerId);
    BaseUI::Dispose();
}

void RaceInfoUI::Refresh() {
    const int64_t elapsed = Race::SerTime::Ticks() - RaceControl::I().Racedata().raceStartTime;
    SetText(txtCountTime, Race::TimeLeft(elapsed, ConfigMgr::Instance().settingConfig.RaceDuration));
    RefreshRaceProcess(RaceControl::I().RefreshRaceRank());
}

void RaceInfoUI::RefreshRaceProcess(const Race::Ranking& ranking) {
    static constexpr std::array openChests{"Quib_jsxq_bx02", "Quib_jsxq_bx06", "Quib_jsxq_bx04"};
    size_t place = 0;
    for (const auto& [name, progress] : ranking) {
        const size_t p = place++;
        const Ref<SceneObject>* row = rows.Find(name);
        if (!row || !*row) continue;
        (*row)->SetLast();
        const auto part = [&](std::string_view path) { return (*row)->FindDeep(path); };
        if (SceneObject* title = part("txtname"); title && name != "YOU")
            SetText(title->Get<Text>(), RaceControl::I().GetAiNameString(RaceControl::I().GetAiNameid(name)));
        if (SceneObject* bar = part("imgProcess"), *car = part("imgIconcar"); bar && car)
            car->SetAnchoredPosition(
                {std::clamp(progress, 0.f, 1.f) * (bar->Size().x - 245 - 110) + 245, car->AnchoredPosition().y});
        SceneObject* chest = part("imgBaoxiang");
        if (chest) chest->SetActive(p < chests.size());
        const bool finished = progress >= 1;
        Show(part("imgGuang"), p < chests.size() && !finished);
        if (chest && p < chests.size())
            UIExtension::SetSprite(chest->Get<Image>(), finished ? openChests[p] : chests[p], UIAtlas::ItemIcon);
    }
}

}  // namespace Proj_Quib::UI::MainMenu
