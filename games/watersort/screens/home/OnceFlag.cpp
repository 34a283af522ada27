#include "games/watersort/screens/home/OnceFlag.h"

#include "games/watersort/screens/home/HomeMenuUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

bool OnceFlag::Fly(SceneObject* level, std::function<void()> poppedUp, std::function<void()> landed) {
    if (!level || tween.Playing()) return false;
    onPoppedUp = std::move(poppedUp);
    onLanded = std::move(landed);
    const HomeMenuUICtrl& ctrl = HomeMenuUICtrl::Instance();
    SceneObject* flag = objOnceEffect.Get();
    home = flag->Parent();
    flag->SetActive(true);
    flag->SetPosition(objOnceEffBorn->Position());
    flag->SetParent(level);
    flag->SetLocalScale(1);
    Sequence popUp;
    popUp.Append(ScaleTo(flag, ctrl.onceComFlagSV, ctrl.onceComFlagScaleUT))
        .Append(ScaleTo(flag, 1, ctrl.onceComFlagScaleDT));
    tween = popUp.Under(home.Get()).OnComplete([this] { FlyOn(); });
    return true;
}

void OnceFlag::FlyOn() {
    if (onPoppedUp) onPoppedUp();
    tween = MoveAnchoredTo(objOnceEffect.Get(), {}, HomeMenuUICtrl::Instance().onceComFlagMoveT);
    tween.Under(home.Get()).OnComplete([this] {
        PutBack();
        onLanded();
    });
}

void OnceFlag::Finish() {
    while (tween.Playing()) tween.Complete();  // its flight follows when it has popped up
}

void OnceFlag::Stop() {
    tween.Stop();
    PutBack();
}

/// Its level goes back to the pool, and would take it along.
void OnceFlag::PutBack() {
    if (!home || !objOnceEffect) return;
    objOnceEffect->SetParent(home.Get());
    objOnceEffect->SetActive(false);
}

}  // namespace DrombPuzzle::UI::MainMenu
