#pragma once
#include "engine/tween/Tween.h"
#include "framework/components/VideoReward.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/tasks/PlayerDeeds.h"

namespace DrombPuzzle {

/// A video button that clicks, and grants something once its video was watched. Does nothing without a button.
inline void BindVideoReward(GameFramework::UIVideoBtn* button, Object* owner, std::function<void()> reward) {
    GameFramework::BindVideoReward(
        button, owner, [] { AudioCtrl::PlayAudio(SoundId::Click); },
        [reward = std::move(reward)] {
            PlayerDeeds::WatchedVideo();
            reward();
        });
}

/// The same for a window that takes no taps while it waits for the video: `waits` is told when that begins and ends. A
/// phone may never answer; then the window is free again after a while, and a late answer still counts.
inline void BindVideoReward(GameFramework::UIVideoBtn* button, Object* window, std::function<void(bool)> waits,
                            std::function<void()> reward) {
    constexpr float Patience = 10;
    if (!button) return;
    const auto wait = std::make_shared<Tween>();
    button->AddVideoBtnEvent({window, [=](bool starts) {
        if (!starts) return;
        AudioCtrl::PlayAudio(SoundId::Click);
        waits(true);
        *wait = Tween::Call([waits] { waits(false); }, Patience).SetUnscaled().Under(window);
    }});
    button->AddVideoPlayCallBack({window, [=](bool watched) {
        wait->Complete();
        if (!watched) return;
        PlayerDeeds::WatchedVideo();
        reward();
    }});
}

/// Leaves out what only a video brings, where the phone shows none: its button has hidden itself by then. What stands
/// beside it moves to the middle.
inline void LeaveOutWithoutVideos(const GameFramework::UIVideoBtn* button, SceneObject* offer, SceneObject* beside = nullptr) {
    if (!button || !offer || button->Owner()->ActiveSelf()) return;
    offer->SetActive(false);
    if (beside) beside->SetAnchoredPosition({0, beside->AnchoredPosition().y});
}

}  // namespace DrombPuzzle
