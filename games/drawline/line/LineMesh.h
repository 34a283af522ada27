#pragma once
#include "engine/draw/Mesh.h"

namespace Proj_Quib {

/// The drawn line as it is seen: a slab with a rounded edge for each piece, all in one mesh. It grows at its end.
class LineMesh {
public:
    /// Half the height and half the depth.
    LineMesh(float halfHeight, float halfDepth);
    ~LineMesh() { DestroyNow(mesh); }
    LineMesh(const LineMesh&) = delete;

    void Add(Vec2 from, Vec2 to);
    /// A last piece that goes to the finger; replaced with each call, gone with the next `Add` and without a place.
    void SetTip(Vec2 from, std::optional<Vec2> to);
    Mesh* Get() const { return mesh.Get(); }
    int Pieces() const { return pieces; }

    /// Four groups of seven: middle and edge of the left cap, from top to bottom, then the right one's, both at z =
    /// depth; then the same at -depth.
    static std::vector<Vec3> BuildPieceVertices(float length, float halfHeight, float halfDepth);
    static const std::vector<int>& GetPieceTriangles();

private:
    void Put(Vec2 from, Vec2 to);
    void DropTip();
    Ref<Mesh> mesh;
    const float halfHeight, halfDepth;
    int pieces = 0;
    bool tip = false;
};

}  // namespace Proj_Quib
