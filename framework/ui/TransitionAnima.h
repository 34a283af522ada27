#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AlphaGroup;
class Image;
class PointerReceiver;
}

namespace GameFramework {

enum class TransitionAnimaType : int { None, Show, Hide };

/// The black cover of a switch between games, with a picture for those who wait. It outlives scenes, lies above
/// everything and takes all taps while it is seen. Fades take half a second of real time, also in a paused game.
class TransitionAnima : public Component {
public:
    /// Made at the first use.
    static TransitionAnima& I();

    /// Reveals the scene. The callback runs when the fade has ended, and inside the call when nothing covers the scene.
    void Show(std::function<void()> over = {}) { Turn(TransitionAnimaType::Show, std::move(over)); }
    /// Covers the scene, until the next `Show`.
    void Hide(std::function<void()> over = {}) { Turn(TransitionAnimaType::Hide, std::move(over)); }
    TransitionAnimaType CurrentState() const { return currentState; }

private:
    static TransitionAnima* CreateView();
    void Turn(TransitionAnimaType to, std::function<void()> over);
    void PlayFade(bool isShow, std::function<void()> over);
    void SetAlpha(float alpha);
    void SetSeen(bool on);

    TransitionAnimaType currentState = TransitionAnimaType::None;
    int newestFade = 0;
    Ref<PointerReceiver> receiver;
    Ref<Image> image;
    Ref<AlphaGroup> loading;  // the picture
    static inline Ref<TransitionAnima> instance;
};

}  // namespace GameFramework
