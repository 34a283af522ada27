#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// On the in-level screen in the endless modes: the tubes completed so far, and the record with its crown.
class EndlessCounter {
public:
    explicit EndlessCounter(OutletOwner* screen);

    /// Shows where the mode stands; nothing in other modes.
    void Refresh();
    void SetNumbers(int completed, int record);
    /// The old number leaves and the new one follows it; one that grew also lets "+1" rise.
    void Roll(int completed);

    void PlayBreakRecord();
    /// Shows the crown while the record is broken.
    void CheckCrown();
    void FadeCrown();
    void Stop();

private:
    void RiseAdded();

    Outlet<SceneObject> objShowComCupNum;
    Outlet<Text> texComCupNumBefore, texComCupNumAfter, AddText, breakRecordText, maxRecordText;
    Outlet<Image> breakRecordImg;
    Tween rollTween, addTween, recordTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
