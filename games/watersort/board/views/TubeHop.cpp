#include "games/watersort/board/views/TubeHop.h"

#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/CupItem.h"

namespace DrombPuzzle {

void TubeHop::DropIn(float delay) {
    const auto height = [this](float part) {
        tube->SetCupAph(std::min(1.f, part * 4));
        return 130 * (1 - EaseAt(Ease::OutBack, part));
    };
    Start(height, 0.4f, delay);
}

void TubeHop::Jump(float height, float delay) {
    // up and down, and once more a little
    constexpr float First = 0.72f, Second = 0.15f;
    const auto arc = [](float part) { return 4 * part * (1 - part); };
    Start(
        [=](float part) {
            return height * (part < First ? arc(part / First) : Second * arc((part - First) / (1 - First)));
        },
        0.45f, delay);
}

void TubeHop::Start(std::function<float(float)> height, float seconds, float delay) {
    tween.Stop();
    const float all = delay + seconds;
    above = height(0);
    tween = Tween::Run(
                [=, this, height = std::move(height)](float part) {
                    const CupItemCtrl* cup = tube->itemCtrl.Get();
                    above = height(std::max(0.f, (part * all - delay) / seconds));
                    if (cup && (!cup->cupStateCtrl ||
                                cup->cupStateCtrl->CurCupIsInitPos()))  // it has none in its first frames
                        tube->SetAnchoredPosition(cup->cupItemData.initPos + Vec2(0, above));
                },
                all)
                .SetEase(Ease::Linear)
                .Under(tube);
}

}  // namespace DrombPuzzle
