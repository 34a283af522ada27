#include "games/parking/toolkit/TipTextUI.h"

#include "engine/canvas/Canvas.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/ShownGame.h"

namespace Proj_Tavik::UI::MainMenu {

void TipTextUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Show(objTipNormal, false);
    if (ShownGame::InCity() && objTip) objTip.Object()->SetLocalScale(2.f / 3);  // of that canvas
    const bool stays = !ShownGame::InCity() && GetArg<TipAnima>(0) == TipAnima::TipAnima_None;
    tips.Begin(objTip.Object(),
               {GetArg<TipAnima>(0), GetArg<TipAnima>(1), TipControl::animaInTime(), TipControl::stayTime(),
                TipControl::tipMaxCount},
               stays ? std::string() : GetArg<std::string>(2));
    auto* canvas = gameObject->GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting("Top", 0);
    if (const std::string& text = TipControl::I().StayingTip(); !text.empty()) PushTipInTavik(text);
}

void TipTextUI::PushTip(const std::string& text) { tips.Push(text); }

// --- the one that stays ---

void TipTextUI::PushTipInTavik(const std::string& text) {
    if (!objTipNormal || !textTipNormal) return;
    PopTipInTavik();
    stayingTip = CommonGameModule::TipStack::Write(objTipNormal.Get(), text);
    showing.Stop();
    showing = scope.Start(ShowWhilePlaying());
}

/// It speaks of the board, and would lie over results and the pause.
Routine TipTextUI::ShowWhilePlaying() {
    for (; stayingTip; co_await NextFrame()) {
        const GameManager* game = GameManager::Instance();
        stayingTip->SetActive(game && !game->IsPause());
    }
}

void TipTextUI::PopTipInTavik() { Destroy(std::exchange(stayingTip, nullptr)); }

}  // namespace Proj_Tavik::UI::MainMenu
