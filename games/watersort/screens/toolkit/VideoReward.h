#pragma once
#include "framework/components/VideoReward.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"

namespace DrombPuzzle {

/// For every video that was watched to its end, before its reward.
inline void CountVideo() {
    TaskControl::I().SetVideoPlayTimes(TaskControl::I().VideoPlayTimes() + 1);
    TitleControl::I().SetVideoPlayNum(TitleControl::I().VideoPlayNum() + 1);
}

/// A video button that clicks, and grants something once its video was watched. Does nothing without a button.
inline void BindVideoReward(GameFramework::UIVideoBtn* button, Object* owner, std::function<void()> reward) {
    GameFramework::BindVideoReward(
        button, owner, [] { AudioCtrl::PlayAudio(SoundId::Click); },
        [reward = std::move(reward)] {
            CountVideo();
            reward();
        });
}

}  // namespace DrombPuzzle
