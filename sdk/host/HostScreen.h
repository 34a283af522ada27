#pragma once
#include "engine/scene/SceneObject.h"

namespace ZephSDK {

/// What the phone itself draws over the app: toasts, and the ads that fill a place on a screen.
class HostScreen {
public:
    /// Off until the app switches it on: tests look at the calls.
    static inline bool on = false;

    static void ShowToast(const std::string& text);
    /// The area is x, y, width, height in pixels from the upper left corner.
    static void ShowFeedAd(int id, const std::vector<int>& area);
    static void RemoveFeedAd(int id);

private:
    static SceneObject* Screen();
    static SceneObject* Box(const std::string& name, Color colour, const std::string& text, float fontSize);
    static Routine TakeToastAway(Ref<SceneObject> toast);
    static inline Ref<SceneObject> screen;
};

}  // namespace ZephSDK
