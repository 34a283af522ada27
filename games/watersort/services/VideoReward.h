#pragma once
#include "framework/components/VideoReward.h"
#include "games/watersort/data/AudioCtrl.h"

namespace DrombPuzzle {

using GameFramework::VideoReward;

/// A video button that clicks and brings a reward; the video counts among the player's deeds. `show` follows while the
/// window stands. One that takes no taps while it waits for the video is told by `waits` when that begins and ends. A
/// phone may never answer; then the window is free again after a while, and a late answer still counts.
void BindVideoReward(GameFramework::UIVideoBtn* button, GameFramework::UIObject* window,
                     const GameFramework::VideoReward& reward, std::function<void()> show = {},
                     std::function<void(bool)> waits = {});

/// Leaves out what only a video brings, where the phone shows none: its button has hidden itself by then. What stands
/// beside it moves to the middle.
inline void LeaveOutWithoutVideos(const GameFramework::UIVideoBtn* button, SceneObject* offer,
                                  SceneObject* beside = nullptr) {
    if (!button || !offer || button->Owner()->ActiveSelf()) return;
    offer->SetActive(false);
    if (beside) beside->SetAnchoredPosition({0, beside->AnchoredPosition().y});
}

}  // namespace DrombPuzzle
