#pragma once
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

}  // namespace DrombPuzzle
