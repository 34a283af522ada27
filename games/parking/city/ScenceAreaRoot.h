#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

/// Above all areas of the city where something can be built.
class ScenceAreaRoot : public Component {
public:
    static inline Ref<ScenceAreaRoot> Instance;
    Ref<SceneObject> txt, txt2;  // texts that stand in the scene
    FIELDS(txt, txt2)
    void OnCreated() override { Instance = this; }
};

}  // namespace Proj_Tavik
