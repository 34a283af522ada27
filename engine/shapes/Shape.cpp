/*
 * Builds indexed triangle geometry: triangles name points by their place in one list, so that
 * place must not change once a triangle uses it. MakeNormals derives normals from the winding of
 * the faces, while Orient fits the winding to the normals, so normals have to be there before
 * Orient runs.
 */
#include "engine/shapes/Shape.h"

namespace engine {

int Shape::Add(Vec3 at, Vec3 normal, int second) {
    ShapePoint& point = points.emplace_back();
    point.at = at, point.normal = normal, point.second = second;
    return int(points.size()) - 1;
}

void Shape::Rows(int first, int rows, int columns, bool closed) {
    for (int row = 0; row + 1 < rows; ++row)
        for (int i = 0; i < columns - (closed ? 0 : 1); ++i) {
            // In open rows `i` stops one short, so the remainder matters only in closed ones,
            // where the last column meets column 0.
            const int a = first + row * columns + i, b = first + row * columns + (i + 1) % columns;
            Triangle(a, a + columns, b), Triangle(b, a + columns, b + columns);
        }
}

void Shape::Append(const Shape& other) {
    thin = thin || other.thin;
    // Read before the insertion, since copied corners move by the old number of points: with 10
    // points here, the other's corner 0 becomes 10.
    const int first = int(points.size());
    points.insert(points.end(), other.points.begin(), other.points.end());
    for (ShapeTriangle triangle : other.triangles) {
        for (int& corner : triangle.corner) corner += first;
        triangles.push_back(triangle);
    }
}

Shape Shape::Placed(const ShapePlace& place) const {
    Shape placed = *this;
    for (ShapePoint& point : placed.points) point.at = place.Point(point.at), point.normal = place.Normal(point.normal);
    return placed;
}

void Shape::MakeNormals(size_t first) {
    for (size_t i = first; i < points.size(); ++i) points[i].normal = {};
    for (const ShapeTriangle& triangle : triangles) {
        const auto [a, b, c] = triangle.corner;
        // Only the first corner is tested, so a triangle must lie wholly before `first` or wholly
        // from it on.
        if (size_t(a) < first) continue;
        const Vec3 normal =
            Cross(points[size_t(b)].at - points[size_t(a)].at, points[size_t(c)].at - points[size_t(a)].at);
        for (const int corner : triangle.corner) points[size_t(corner)].normal += normal;
    }
    for (size_t i = first; i < points.size(); ++i) points[i].normal = points[i].normal.Normalized();
}

void Shape::Orient() {
    std::erase_if(triangles, [&](ShapeTriangle& triangle) {
        const ShapePoint &a = points[size_t(triangle.corner[0])], &b = points[size_t(triangle.corner[1])],
                         &c = points[size_t(triangle.corner[2])];
        const Vec3 normal = Cross(b.at - a.at, c.at - a.at);
        // The product is as long as twice the area.
        if (normal.Length() < 1e-9f) return true;
        if (Dot(normal, a.normal + b.normal + c.normal) < 0) std::swap(triangle.corner[1], triangle.corner[2]);
        return false;
    });
}

std::pair<Vec3, Vec3> Shape::Bounds() const {
    if (points.empty()) return {};
    Vec3 low = points[0].at, high = low;
    for (const ShapePoint& point : points) {
        low = {std::min(low.x, point.at.x), std::min(low.y, point.at.y), std::min(low.z, point.at.z)};
        high = {std::max(high.x, point.at.x), std::max(high.y, point.at.y), std::max(high.z, point.at.z)};
    }
    return {low, high};
}

}  // namespace engine
