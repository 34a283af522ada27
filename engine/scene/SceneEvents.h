#pragma once
#include <string>

#include "engine/base/Delegate.h"

namespace engine {

struct SceneEvents {
    /// The name of each scene that has come, after its objects were created and before their first frame.
    static inline Event<const std::string&> loaded;
};

}  // namespace engine
