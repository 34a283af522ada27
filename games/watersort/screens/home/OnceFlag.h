#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// On a home screen: the mark of a level that was won at the first try pops up and flies to that level.
class OnceFlag {
public:
    explicit OnceFlag(OutletOwner* screen)
        : objOnceEffect(screen, "objOnceEffect"), objOnceEffBorn(screen, "objOnceEffBorn") {}

    /// `poppedUp` before its flight, `landed` after it. False, and neither is called, while it is under way.
    bool Fly(SceneObject* level, std::function<void()> poppedUp, std::function<void()> landed);
    /// It lands at once.
    void Finish();
    void Stop();

private:
    void FlyOn();
    void PutBack();

    Outlet<SceneObject> objOnceEffect, objOnceEffBorn;
    Ref<SceneObject> home;  // where it stays between flights
    std::function<void()> onPoppedUp, onLanded;
    Tween tween;
};

}  // namespace DrombPuzzle::UI::MainMenu
