#include "games/drawline/line/LineMesh.h"

namespace Proj_Quib {

namespace {

constexpr int verticesAPiece = 28;

}  // namespace

LineMesh::LineMesh(float halfHeight, float halfDepth)
    : mesh(New<Mesh>()), halfHeight(halfHeight), halfDepth(halfDepth) {
    mesh->SetName("ccube");
}

std::vector<Vec3> LineMesh::BuildPieceVertices(float length, float halfHeight, float halfDepth) {
    std::vector<Vec3> vertices;
    for (float depth : {halfDepth, -halfDepth})
        for (float side : {-1.f, 1.f}) {
            vertices.emplace_back(side * length / 2, 0.f, depth);
            for (int i = 0; i < 6; ++i) {
                const float angle = static_cast<float>(i) * 2 * Pi / 10;
                vertices.emplace_back(side * (length / 2 + halfHeight * std::sin(angle)), halfHeight * std::cos(angle),
                                      depth);
            }
        }
    return vertices;
}

const std::vector<int>& LineMesh::GetPieceTriangles() {
    static const std::vector<int> triangles = {
        // behind, seen from the camera
        0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6, 13, 0, 6, 13, 7, 0, 7, 9, 8, 7, 10, 9, 7, 11, 10, 7, 12, 11, 7, 13,
        12, 7, 1, 0, 7, 8, 1,
        // in front
        14, 16, 15, 14, 17, 16, 14, 18, 17, 14, 19, 18, 14, 20, 19, 21, 22, 23, 21, 23, 24, 21, 24, 25, 21, 25, 26, 21,
        26, 27, 14, 15, 22, 14, 22, 21, 20, 14, 21, 20, 21, 27,
        // left and right cap
        1, 15, 16, 1, 16, 2, 2, 16, 17, 2, 17, 3, 3, 17, 18, 3, 18, 4, 4, 18, 19, 4, 19, 5, 5, 19, 20, 5, 20, 6, 8, 23,
        22, 8, 9, 23, 9, 24, 23, 9, 10, 24, 10, 25, 24, 10, 11, 25, 11, 26, 25, 11, 12, 26, 12, 27, 26, 12, 13, 27,
        // top and bottom
        1, 22, 15, 1, 8, 22, 6, 20, 27, 6, 27, 13};
    return triangles;
}

void LineMesh::Put(Vec2 from, Vec2 to) {
    const Vec2 way = to - from, middle = (from + to) / 2;
    const float length = way.Length();
    const Vec2 along = length > 1e-5f ? way / length : Vec2(1, 0), up{-along.y, along.x};
    const int first = static_cast<int>(mesh->vertices.size());
    for (const Vec3& vertex : BuildPieceVertices(length, halfHeight, halfDepth)) {
        mesh->vertices.emplace_back(middle + along * vertex.x + up * vertex.y, vertex.z);
        // Rounded from top to bottom only: pieces that follow each other then shine as one.
        mesh->normals.push_back(Vec3(up * (vertex.y / halfHeight), vertex.z > 0 ? 0.6f : -0.6f).Normalized());
    }
    auto& triangles = mesh->parts[0];
    for (int corner : GetPieceTriangles()) triangles.push_back(first + corner);
}

void LineMesh::DropTip() {
    if (!std::exchange(tip, false)) return;
    mesh->vertices.resize(mesh->vertices.size() - verticesAPiece);
    mesh->normals.resize(mesh->vertices.size());
    mesh->parts[0].resize(mesh->parts[0].size() - GetPieceTriangles().size());
}

void LineMesh::Add(Vec2 from, Vec2 to) {
    DropTip();
    Put(from, to);
    ++pieces;
    mesh->Changed();
}

void LineMesh::SetTip(Vec2 from, std::optional<Vec2> to) {
    if (!to && !tip) return;
    DropTip();
    if (to) {
        Put(from, *to);
        tip = true;
    }
    mesh->Changed();
}

}  // namespace Proj_Quib
