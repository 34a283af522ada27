#pragma once

namespace GameFramework {

/// Where a window stands: a child of the UI root, drawn in this order.
enum class EUINode : int { UIMain, UIWindow, UIPopup, UITip, UIAlert, UIStory, UIMessage };

/// How a window comes and goes. `Customize` plays the window's own routine.
enum class EUIAnim : int { None, FadeIn, FadeOut, ScaleIn, ScaleOut, Customize };

/// Shared sprite atlases.
struct UIAtlas {
    static constexpr const char* PublickIcon = "PublickIcon";
    static constexpr const char* PublickBg = "PublickBK";
    static constexpr const char* ItemIcon = "ItemIcon";
};

}  // namespace GameFramework
