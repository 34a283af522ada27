#pragma once
#include "engine/tween/Tween.h"

namespace Proj_Tavik {

/// Hides the board while another one is built. The window derives from it and enters itself in `open`; without it
/// boards change in plain sight.
class SceneCurtain {
public:
    static inline Ref<SceneCurtain> open;
    virtual Tween DoSceneDark() = 0;
    virtual Tween DoSceneLight() = 0;

protected:
    virtual ~SceneCurtain() = default;
};

}  // namespace Proj_Tavik
