#include "engine/paths/PathGraph.h"

#include "engine/paths/PathSearch.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

std::vector<PathGraph*>& Graphs() {
    static auto& graphs = *new std::vector<PathGraph*>;
    return graphs;
}

/// How far along the line from a to b the point lies, in parts of it; a little way in front of it at most.
float Along(Vec2 a, Vec2 b, Vec2 point) {
    const Vec2 way = b - a;
    const float length = Dot(way, way);
    return length > 0 ? std::clamp(Dot(point - a, way) / length, -1.f, 1.f) : 0;
}

/// The lane is joined where it passes nearest to the point: what lies behind that is left out.
void JoinLane(std::vector<Vec2>& lane, Vec2 point) {
    size_t best = 0;
    Vec2 joint;
    float nearest = std::numeric_limits<float>::max();
    for (size_t i = 0; i + 1 < std::min<size_t>(lane.size(), 4); ++i) {
        const float part = Along(lane[i], lane[i + 1], point);
        if (i > 0 && part < 0) continue;
        const Vec2 at = Lerp(lane[i], lane[i + 1], part);
        if (Distance(at, point) < nearest - 1e-4f) nearest = Distance(at, point), best = i, joint = at;
    }
    lane.erase(lane.begin(), lane.begin() + std::ptrdiff_t(best));
    if (Dot(joint - lane[0], lane[1] - lane[0]) > 0)
        lane[0] = joint;
    else
        lane.insert(lane.begin(), joint);
}

/// Only where it turns.
void DropStraightPoints(std::vector<Vec3>& corners) {
    size_t kept = 0;
    for (size_t i = 0; i < corners.size(); ++i) {
        if (kept > 0 && Distance(corners[kept - 1], corners[i]) < 1e-3f) {
            if (i + 1 == corners.size()) corners[kept - 1] = corners[i];
            continue;
        }
        if (kept > 1) {
            const Vec3 in = (corners[kept - 1] - corners[kept - 2]).Normalized(),
                       out = (corners[i] - corners[kept - 1]).Normalized();
            if (Distance(in, out) < 1e-3f) --kept;
        }
        corners[kept++] = corners[i];
    }
    corners.resize(kept);
}

}  // namespace

struct PathGraph::Ground {
    explicit Ground(PathFaces made) : faces(std::move(made)), search(faces) {}
    PathFaces faces;
    PathSearch search;
    std::vector<Vec2> line;

    /// From the middle of a square to the middle of the next.
    void FollowLane(const std::vector<int>& way, const PathSearch::Place& from, const PathSearch::Place& to,
                    bool endsBeside) {
        for (size_t i = 0; i < way.size(); ++i) {
            if (faces.faces[way[i]].sides == 4) line.push_back(faces.Middle(way[i]));
            if (i + 1 < way.size()) line.push_back(faces.Crossing(way[i], way[i + 1]));
        }
        if (line.size() < 2) return line.assign({to.point});
        JoinLane(line, from.point);
        std::reverse(line.begin(), line.end());
        JoinLane(line, to.point);
        std::reverse(line.begin(), line.end());
        if (endsBeside) return;
        // To a place on the road, but not in its middle, it leaves the middle early enough for a gentle turn.
        while (line.size() > 1 && Distance(line.back(), to.point) < 1) line.pop_back();
        line.push_back(to.point);
    }
};

PathGraph::PathGraph() = default;
PathGraph::~PathGraph() = default;

void PathGraph::OnEnabled() { Graphs().push_back(this); }
void PathGraph::OnDisabled() { std::erase(Graphs(), this); }
PathGraph* PathGraph::Active() { return Graphs().empty() ? nullptr : Graphs().back(); }

bool PathGraph::Take(PathFaces faces) {
    ++version;
    ground.reset();
    try {
        ground = std::make_unique<Ground>(std::move(faces));
    } catch (const std::exception& error) {
        Log::Warning(Format("Paths of {0}: {1}", Owner() ? Owner()->Path() : "an object", error.what()));
    }
    return ground != nullptr;
}

bool PathGraph::Scan(const Mesh& mesh, const Matrix& place) { return Take(PathFaces::Of(mesh, place)); }

bool PathGraph::ScanGrid(int width, int depth, Vec3 corner, float cell, const std::function<bool(int, int)>& free) {
    return Take(PathFaces::OfGrid(width, depth, {corner.x, corner.z}, cell, free));
}

int PathGraph::FaceCount() const { return ground ? int(ground->faces.faces.size()) : 0; }

bool PathGraph::Find(Vec3 from, Vec3 to, std::vector<Vec3>& corners, PathStyle style) const {
    corners.clear();
    if (!ground || !std::isfinite(from.x + from.y + from.z + to.x + to.y + to.z)) return false;
    const PathSearch::Place start = ground->search.Nearest({from.x, from.z}),
                            end = ground->search.Nearest({to.x, to.z});
    const std::vector<int>& way = ground->search.Way(start, end);
    if (way.empty()) return false;
    ground->line.clear();
    if (style == PathStyle::Lane)
        ground->FollowLane(way, start, end, Distance(end.point, {to.x, to.z}) > 0.01f);
    else
        ground->search.Straighten(start, end, ground->line);
    corners.push_back(from);
    for (const Vec2 point : ground->line) corners.emplace_back(point.x, from.y, point.y);
    DropStraightPoints(corners);
    return true;
}

}  // namespace engine
