#include "engine/paths/PathFaces.h"

#include "engine/draw/Mesh.h"

namespace engine {

namespace {

/// Points closer than this are one.
constexpr float weld = 0.01f;

class Welder {
public:
    explicit Welder(std::vector<Vec2>& points) : points(points) {}
    int Place(Vec2 point) {
        const auto x = int64_t(std::floor(point.x / weld)), z = int64_t(std::floor(point.y / weld));
        for (int64_t i = x - 1; i <= x + 1; ++i)
            for (int64_t k = z - 1; k <= z + 1; ++k)
                if (const auto found = cells.find(Key(i, k));
                    found != cells.end() && Distance(points[found->second], point) < weld)
                    return found->second;
        points.push_back(point);
        return cells[Key(x, z)] = int(points.size()) - 1;
    }

private:
    static int64_t Key(int64_t x, int64_t z) { return x * 4'000'000'007 + z; }
    std::vector<Vec2>& points;
    std::unordered_map<int64_t, int> cells;
};

float Turn(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

std::pair<int, int> Side(const PathFaces::Face& face, int side) {
    const int a = face.corners[side], b = face.corners[(side + 1) % face.sides];
    return {std::min(a, b), std::max(a, b)};
}

/// Calls `meet(face, side, otherFace, otherSide)` for all that lie on two sides of one edge.
template <class F>
void EachEdge(const std::vector<PathFaces::Face>& faces, F&& meet) {
    std::map<std::pair<int, int>, std::pair<int, int>> open;
    for (int face = 0; face < int(faces.size()); ++face)
        for (int side = 0; side < faces[face].sides; ++side) {
            const auto [at, fresh] = open.try_emplace(Side(faces[face], side), face, side);
            if (!fresh) meet(at->second.first, at->second.second, face, side);
        }
}

}  // namespace

PathFaces PathFaces::Of(const Mesh& mesh, const Matrix& place) {
    PathFaces made;
    Welder welder(made.points);
    std::vector<int> places;
    for (const Vec3 vertex : mesh.vertices) {
        const Vec3 at = place.Point(vertex);
        places.push_back(std::isfinite(at.x + at.z) ? welder.Place({at.x, at.z}) : -1);
    }
    std::set<std::array<int, 3>> seen;
    for (const std::vector<int>& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            std::array<int, 3> corners;
            bool known = true;
            for (int k = 0; k < 3; ++k) {
                const int vertex = part[i + k];
                corners[k] = vertex >= 0 && vertex < int(places.size()) ? places[vertex] : -1;
                known = known && corners[k] >= 0;
            }
            if (!known) continue;
            const float turn = Turn(made.points[corners[0]], made.points[corners[1]], made.points[corners[2]]);
            if (std::abs(turn) < weld * weld) continue;
            if (turn > 0) std::swap(corners[1], corners[2]);  // all the same way round
            std::array<int, 3> sorted = corners;
            std::sort(sorted.begin(), sorted.end());
            if (seen.insert(sorted).second) made.faces.push_back({{corners[0], corners[1], corners[2], -1}});
        }
    made.JoinTriangles();
    made.FindNeighbours();
    return made;
}

PathFaces PathFaces::OfGrid(int width, int depth, Vec2 corner, float cell,
                            const std::function<bool(int x, int z)>& free) {
    PathFaces made;
    for (int z = 0; z <= depth; ++z)
        for (int x = 0; x <= width; ++x) made.points.push_back(corner + Vec2(float(x), float(z)) * cell);
    for (int z = 0; z < depth; ++z)
        for (int x = 0; x < width; ++x) {
            const int at = z * (width + 1) + x, above = at + width + 1;
            if (free(x, z)) made.faces.push_back({{at, above, above + 1, at + 1}, 4});
        }
    made.FindNeighbours();
    return made;
}

/// Roads are laid of squares, each of two triangles. Whole squares have their middle in the middle of the road. Two
/// triangles belong together when the side that they share is the longest of both.
void PathFaces::JoinTriangles() {
    const auto longest = [this](const Face& face) {
        int best = 0;
        for (int side = 1; side < 3; ++side) {
            const auto length = [&](int at) {
                return Distance(points[face.corners[at]], points[face.corners[(at + 1) % 3]]);
            };
            if (length(side) > length(best) * 1.001f) best = side;
        }
        return best;
    };
    std::vector<uint8_t> gone(faces.size());
    EachEdge(std::vector(faces), [&](int one, int side, int two, int otherSide) {
        if (gone[one] || gone[two] || faces[one].sides == 4 || faces[two].sides == 4) return;
        if (longest(faces[one]) != side || longest(faces[two]) != otherSide) return;
        const std::array<int, 4> own = faces[one].corners;
        const int tip = faces[two].corners[(otherSide + 2) % 3];
        const std::array<int, 4> joined{own[side], tip, own[(side + 1) % 3], own[(side + 2) % 3]};
        for (int i = 0; i < 4; ++i)
            if (Turn(points[joined[i]], points[joined[(i + 1) % 4]], points[joined[(i + 2) % 4]]) > -weld * weld)
                return;
        faces[one].corners = joined, faces[one].sides = 4;
        gone[two] = true;
    });
    size_t kept = 0;
    for (size_t i = 0; i < faces.size(); ++i)
        if (!gone[i]) faces[kept++] = faces[i];
    faces.resize(kept);
}

void PathFaces::FindNeighbours() {
    EachEdge(faces, [this](int one, int side, int two, int otherSide) {
        if (faces[one].beside[side] >= 0) return;  // a third face at one edge
        faces[one].beside[side] = two;
        faces[two].beside[otherSide] = one;
    });
}

Vec2 PathFaces::Middle(int face) const {
    const Face& at = faces[face];
    Vec2 sum;
    for (int i = 0; i < at.sides; ++i) sum += points[at.corners[i]];
    return sum / float(at.sides);
}

Vec2 PathFaces::Crossing(int from, int to) const {
    const Face& at = faces[from];
    for (int side = 0; side < at.sides; ++side)
        if (at.beside[side] == to) return (points[at.corners[side]] + points[at.corners[(side + 1) % at.sides]]) / 2;
    return Middle(to);
}

}  // namespace engine
