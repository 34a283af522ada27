#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "games/drawline/play/LineMesh.h"

namespace Proj_Quib {

/// The line while it is drawn, and the falling body that it becomes. A component of the object "DrawLine".
class Line : public Component {
public:
    static Line* Make(Material* material);

    /// A solid piece; it only counts once the line falls.
    void AddPiece(Vec2 from, Vec2 to);
    void SetTip(Vec2 from, std::optional<Vec2> to) { mesh.SetTip(from, to); }
    bool Empty() const { return mesh.Pieces() == 0; }
    /// Welds all pieces into one body.
    void Fall();

    Line();

private:
    LineMesh mesh;
    Ref<SceneObject> look;
};

}  // namespace Proj_Quib
