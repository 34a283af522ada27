#pragma once
#include "framework/components/UIVideoBtn.h"

namespace GameFramework {

/// Lets a video button grant something, once for each video that was watched to its end. `clicked`: the video starts.
/// Does nothing without a button.
inline void BindVideoReward(UIVideoBtn* button, Object* owner, std::function<void()> clicked,
                            std::function<void()> reward) {
    if (!button) return;
    button->AddVideoBtnEvent({owner, [clicked = std::move(clicked)](bool starts) {
                                  if (starts && clicked) clicked();
                              }});
    button->AddVideoPlayCallBack(Delegate<bool>(owner, [reward = std::move(reward)](bool watched) {
        if (watched) reward();
    }));
}

}  // namespace GameFramework
