#pragma once
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {
class SceneObject;
}
namespace GameFramework {
class UIModule;
}

namespace DrombPuzzle {

/// Layout and prompts that many screens share.
class UtilityHelper {
public:
    /// `cheers`: on a ribbon, as for something won.
    static void ShowTips(const std::string& text, bool cheers = false);
    static void HideTips();
    static GameFramework::UIModule& UIModule();

    /// Gives the texts below an object the language's font, where the game's own letters don't reach. Numbers and "+"
    /// keep theirs.
    static void ChangeFont(engine::SceneObject* root);

    /// `count` places around the middle of a row, `spacing` apart.
    static std::vector<Vec2> GetMidLayoutPos(int count, float spacing, float width, float y);
    /// Places of items spread over a row, touching where it is too narrow.
    static std::vector<float> GetMidLayoutPosHor(int count, float itemWidth, float width);
    /// Gives the board the height between the bars, which are others where skewers stand on it. With a banner the lower
    /// bar stands `extraOffset` above it.
    static void AdaptiveMidRect(engine::SceneObject* topBar, engine::SceneObject* board, engine::SceneObject* bottomBar,
                                bool withBanner, float extraOffset, bool hasSticks);
    /// Lifts a popup's body that would reach into the banner.
    static void KeepAboveBanner(engine::SceneObject* body);
};

}  // namespace DrombPuzzle
