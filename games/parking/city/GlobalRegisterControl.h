#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

/// The city, which waits behind its unlock level.
struct GlobalRegisterControl {
    static inline Ref<SceneObject> tavikCamera, tavikLight, weskelCamera, weskelLight, weskelUIScene;
    static inline int curGame = 0;  // a GameNameEnum
};

}  // namespace Proj_Tavik
