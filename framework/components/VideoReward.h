#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UIObject.h"

namespace GameFramework {

/// Whether a window or item is there to be seen: bound, and not on its way out.
bool Stands(const UIObject* view);

/// What a watched video brings. The reward belongs to the game, only the picture of it to the window: a video may end
/// when its window has closed, or the whole game. So it is paid by a function without captures; what that must know of
/// the window is promised when the button is tapped.
///
///     VideoReward([] { Purse::I().AddCoin(50); })
///     VideoReward([this] { return coins * ratio; }, [](int promised) { Purse::I().AddCoin(promised); })
class VideoReward {
public:
    /// Nothing that could be kept, such as another chance in this level: all happens in the window, or not at all.
    VideoReward() = default;
    template <class Pay>
        requires(!std::is_same_v<Pay, VideoReward>)
    VideoReward(Pay pay) : promise([pay] { return pay; }) {
        Check<Pay>();
    }
    template <class Promise, class Pay>
    VideoReward(Promise promised, Pay pay) : promise([=] { return [pay, given = promised()] { pay(given); }; }) {
        Check<Pay>();
    }

    /// Lets the button bring it, once for each video that was watched to its end. `show` runs after the payment, but
    /// only while the window stands. `tapped`: a video was asked for. Does nothing without a button.
    void Bind(UIVideoBtn* button, UIObject* window, std::function<void()> show = {},
              std::function<void()> tapped = {}) const;
    /// For a video that wasn't watched to its end, while the window stands. Most change nothing then.
    static void OnFailure(UIVideoBtn* button, UIObject* window, std::function<void()> act);

    /// A game that was left before its video had ended gets the reward when the same player plays it again.
    static void PayWaiting();
    /// As when the process starts. For tests.
    static void ResetStatics();

private:
    template <class Pay>
    static void Check() {
        static_assert(std::is_empty_v<Pay> || std::is_pointer_v<Pay>,
                      "it is paid though the window may be gone: let the promise tell what it needs");
    }
    std::function<std::function<void()>()> promise;
};

}  // namespace GameFramework
