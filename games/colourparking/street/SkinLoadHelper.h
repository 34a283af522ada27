#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"

namespace GameFramework::Resources {
class ResourcesInfo;
}

namespace Proj_Pelk {

/// Loads the models of cars, each once.
class SkinLoadHelper : public GameFramework::ControlBase<SkinLoadHelper> {
public:
    /// A copy of the model, switched on, at the top of the scene; it comes in the same call when the model was loaded
    /// before, and never, with an error line, where there is none. `name` is "Car03_M".
    void LoadCarModel(const std::string& name, std::function<void(SceneObject*)> callback);

private:
    OrderedMap<std::string, Ref<GameFramework::Resources::ResourcesInfo>> models;
};

}  // namespace Proj_Pelk
