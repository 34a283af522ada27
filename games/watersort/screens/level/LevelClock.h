#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The time that is left, on the in-level screen. It sounds and turns red at a mark and in the last seconds.
class LevelClock {
public:
    struct Look {
        Color calm, late;
        int mark, last;           // seconds left: the mark, and from where on every second warns
        bool isOutlined = false;  // late digits have a white rim
    };

    explicit LevelClock(OutletOwner* screen)
        : texEndlessT(screen, "texEndlessT"), texEndlessTv(screen, "texEndlessTv") {}

    void Show(bool show);
    void SetTime(int seconds);
    void Tick(int seconds, bool warn, const Look& look);
    void Calm(const Look& look);

private:
    void SetColour(const Look& look, bool isLate);

    Outlet<SceneObject> texEndlessT;
    Outlet<Text> texEndlessTv;
};

}  // namespace DrombPuzzle::UI::MainMenu
