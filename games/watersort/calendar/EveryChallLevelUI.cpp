#include "games/watersort/calendar/EveryChallLevelUI.h"

#include "common/game/GameClock.h"
#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle::UI::MainMenu {

void PlaceChest(SceneObject* bar, SceneObject* chest, int stage) {
    constexpr float HalfKnot = 32;
    if (!bar) return GameServices::I().normalPool.UnSpawn(chest);
    ExtesionMethod::NodeInitSetV(chest, bar);
    const float part = static_cast<float>(stage) / static_cast<float>(std::max(1, Days().maxShowPro()));
    chest->SetAnchoredPosition({part * bar->Size().x - HalfKnot, 0});
}

LevelMode& EveryChallLevelUI::Mode() const { return Days(); }

void EveryChallLevelUI::Refresh() {
    Chests().LoadLevelItem([this](SceneObject* chest, int stage) { PlaceChest(objItems.Get(), chest, stage); });
    RefreshTimeShow();
}

void EveryChallLevelUI::RefreshTimeShow() {
    texTime->SetText(CommonGameModule::GameClock::GetCurDataTime().Text("yyyy.MM.dd"));
    btnStart.Object()->SetActive(!Days().CurLevelIsCom());
    objAlreadyCom->SetActive(Days().CurLevelIsCom());
    RefreshProBar();
}

void EveryChallLevelUI::RefreshProBar() {
    Chests().RefreshProShow();
    const int won = Days().GetCurShowLevelPro(), round = Days().maxShowPro();
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", ToText(won));
    imgProValue->SetAmount(won < round              ? static_cast<float>(won) / static_cast<float>(round)
                           : Days().CurLevelIsCom() ? 1.f
                                                    : 0.f);
}

void EveryChallLevelUI::RegisterClickEvents() {
    ChallengeUI::RegisterClickEvents();
    AddClick(imgMask, [] { Chests().RefreshOtherPreShow(0); });
}

}  // namespace DrombPuzzle::UI::MainMenu
