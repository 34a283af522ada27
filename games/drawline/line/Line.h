#pragma once
#include "engine/base/Value.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Contacts2D.h"
#include "engine/scene/SceneObject.h"
#include "games/drawline/line/LineMesh.h"

namespace Proj_Quib {

/// The line while it is drawn, and the falling body that it becomes. A component of the object "DrawLine".
class Line : public Component, public ContactHooks2D {
public:
    static Line* Make(Material* material);

    /// A solid piece; it only counts once the line falls.
    void AddPiece(Vec2 from, Vec2 to);
    void SetTip(Vec2 from, std::optional<Vec2> to) { mesh.SetTip(from, to); }
    bool Empty() const { return mesh.Pieces() == 0; }
    /// Welds all pieces into one body.
    void Fall();

    Line();
    void OnCollision2D(const Contact2D& contact) override;
    void OnDestroyed() override;

private:
    void OnCarArrived(const Args& args);
    LineMesh mesh;
    Ref<SceneObject> look;
    bool landed = false;
};

}  // namespace Proj_Quib
