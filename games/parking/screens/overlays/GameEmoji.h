#pragma once
#include "engine/canvas/Image.h"
#include "engine/tween/Tween.h"

namespace Proj_Tavik {

class PlayerControl;

/// A face over a car: it shrinks away, or goes along with the car for a second.
class GameEmoji : public Component {
public:
    void Follow(PlayerControl& car, SceneObject& overlay, std::function<void()> onEnd);
    void DoScale(std::function<void()> onEnd);

    /// Above the front half of a car, in units of the overlay.
    static Vec2 PlaceOf(const PlayerControl& car, const SceneObject& overlay);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void OnLevelLoadFinish();
    void EndFollow();

    Ref<PlayerControl> followed;
    Ref<SceneObject> overlay;
    std::function<void()> onEnd;
    Tween shrinking, timer;
};

}  // namespace Proj_Tavik
