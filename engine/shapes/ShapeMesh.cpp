/*
 * Copies a shape's points and triangles into a new mesh, in the same order, so that the corner
 * indices stay valid.
 */
#include "engine/shapes/ShapeMesh.h"

namespace engine {

Mesh* MakeMesh(Shape shape) {
    // Turns the triangles of the by-value copy only; the caller's shape keeps its winding.
    shape.Orient();
    auto* mesh = New<Mesh>();
    const auto byte = [](float part) { return uint8_t(std::lround(Clamp01(part) * 255)); };
    for (const ShapePoint& point : shape.points) {
        mesh->vertices.push_back(point.at);
        mesh->normals.push_back(point.normal);
        mesh->colors.push_back(point.colour);
        mesh->finishes.push_back({byte(point.open), byte(point.gloss), byte(point.glow), byte(point.dye)});
    }
    for (const ShapeTriangle& triangle : shape.triangles)
        mesh->parts[0].insert(mesh->parts[0].end(), triangle.corner, triangle.corner + 3);
    mesh->closed = !shape.thin;
    mesh->Changed();
    return mesh;
}

}  // namespace engine
