#include "games/watersort/lipstick/LipstickEntry.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr float barWidth = 482;     // when full
constexpr float buttonWidth = 200;  // at rest

}  // namespace

LipstickEntry::LipstickEntry(OutletOwner* screen)
    : btnEnterLipModel(screen, "btnEnterLipModel"),
      btnExitLipModel(screen, "btnExitLipModel"),
      imgEnterLipE(screen, "imgEnterLipE"),
      imgEnterLipS(screen, "imgEnterLipS"),
      objLipstickPro(screen, "objLipstickPro"),
      imgComLipstickProV(screen, "imgComLipstickProV"),
      texLipstickLevelPro(screen, "texLipstickLevelPro") {}

void LipstickEntry::Refresh() {
    if (!Switches().isOpenLipstickM) return;
    const auto& mode = LipstickLevelControl::I();
    const LevelMode& now = LevelMode::Current();
    const bool started = mode.IsAlreadyStart(), inside = started && &now == &mode;
    Show(btnExitLipModel, inside);
    Show(btnEnterLipModel, started && now.IsOnPath());
    Show(imgEnterLipE, true);
    Show(imgEnterLipS, false);
    Show(objLipstickPro, inside);
    if (inside && mode.needLevelNum() > 0) {
        const int done = mode.CurLevelIndex() - 1, needed = mode.needLevelNum();
        SetText(texLipstickLevelPro, Format("{0}/{1}", done, needed));
        if (imgComLipstickProV)
            imgComLipstickProV->SetWidth(barWidth * static_cast<float>(done) / static_cast<float>(needed));
    }
    for (Button* button : Buttons())
        if (button) button->Owner()->SetWidth(buttonWidth);
}

void LipstickEntry::Hide() {
    if (!Switches().isOpenLipstickM) return;
    for (Button* button : Buttons()) {
        if (!button) continue;
        button->Owner()->SetActive(false);
        button->Owner()->SetWidth(buttonWidth);
    }
}

void LipstickEntry::SetInteractable(bool on) {
    if (!Switches().isOpenLipstickM) return;
    for (Button* button : Buttons())
        if (button) button->SetInteractable(on);
}

void LipstickEntry::Enter(std::function<void()> then) {
    Show(imgEnterLipE, false);
    Show(imgEnterLipS, true);
    Fold(btnEnterLipModel.Get(), std::move(then));
}

void LipstickEntry::Exit(std::function<void()> then) { Fold(btnExitLipModel.Get(), std::move(then)); }

void LipstickEntry::Fold(Button* button, std::function<void()> then) {
    if (!button) return;
    SceneObject* object = button->Owner();
    button->SetInteractable(false);
    fold.Stop();
    object->SetWidth(buttonWidth);
    const auto width = [object] { return object->Size().x; };
    const auto setWidth = [object](float to) { object->SetWidth(to); };
    Sequence steps;
    for (const float to : {250.f, 0.f}) steps.Append(Tween::To(width, setWidth, to, 0.25f).SetEase(Ease::InExpo));
    steps
        .OnComplete([button, then = std::move(then)] {
            button->SetInteractable(true);
            then();
        })
        .Under(object);
    fold = steps;
}

}  // namespace DrombPuzzle::UI::MainMenu
