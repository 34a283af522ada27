#pragma once
#include "engine/base/Base.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

/// Darkens the screen but for one place, which alone can be tapped. Nothing shows it yet.
class ForceGuideCtrl {
public:
    /// True when the guide stands.
    static bool ShowGuiCircleView(SceneObject* /*target*/, std::function<void()> /*onTap*/, float /*radius*/,
                                  float /*darkness*/) { return false; }
    static bool ShowGuiRectView(SceneObject* /*target*/, std::function<void()> /*onTap*/, float /*width*/,
                                float /*height*/, float /*darkness*/) { return false; }
    static void SetHandRectPos(float /*x*/, float /*y*/, float /*z*/) {}
    static void SetGuideTexShow(const std::string& /*text*/, float /*x*/, float /*y*/) {}
    static void CloseForceGuideUI() {}
};

}  // namespace DrombPuzzle
