#pragma once
#include "engine/draw/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Pelk {

/// The road around the board, as cars drive it; it is never seen. On an object that has a `PathGraph`.
class RoadMeshGenerate : public Component {
public:
    Ref<SceneObject> levelTransform;  // parent of all that stands on the board
    Ref<SceneObject> ScenePoolGo;     // of what is kept for later
    FIELDS(levelTransform, ScenePoolGo)

    /// Once: all boards have the same road.
    void Build();

private:
    void AddQuad(int x, int z);
    Mesh road;
    bool built = false;
};

}  // namespace Proj_Pelk
