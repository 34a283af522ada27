#pragma once
#include "games/parking/street/StreetParts.h"

// How buildings of the city appear. What moves is an object of the effect's own, put between the building and its
// parent: whoever takes the building away takes that one.

namespace Proj_Tavik {

/// Comes down from the sky.
class BuildDropEffect : public BuildEffect {
public:
    void PlayEffect() override;
};

/// Grows out of the ground.
class BuildScaleInOutEffect : public BuildEffect {
public:
    void PlayEffect() override { GrowBy("animation/WESKEL_jianzhu_chuxian2.anim"); }

protected:
    void GrowBy(const std::string& clipPath);
};

/// The same a little later, after its neighbours.
class BuildScaleInOutDelayEffect : public BuildScaleInOutEffect {
public:
    void PlayEffect() override { GrowBy("animation/WESKEL_jianzhu_chuxian.anim"); }
};

/// In a building's template: how it appears when it is new.
class BuildAppearance : public Component {
public:
    std::string effect;  // one of the classes above
    FIELDS(effect)
    void Play();
};

}  // namespace Proj_Tavik
