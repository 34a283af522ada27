#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Mesh;
struct PathFaces;

enum class PathStyle : uint8_t {
    Lane,      // along the middle of the roads, as cars drive
    Straight,  // the shortest way, close round the corners
};

/// Where one can go: the faces of a mesh, or the free cells of a grid. Sits on an object of the scene, whose place
/// doesn't matter. Seen from above: heights count for nothing.
class PathGraph : public Component {
public:
    PathGraph();
    ~PathGraph() override;

    /// Takes the mesh as it is now, put at `place`: points at the same place become one, faces that lie there twice
    /// count once. Takes well under a millisecond for a few hundred faces, so it is done inside the call. False, with a
    /// log line, when there is nothing to go on.
    bool Scan(const Mesh& mesh, const Matrix& place = {});
    /// Cells of the given size from the corner on along x and z; `free(x, z)` says where one can go.
    bool ScanGrid(int width, int depth, Vec3 corner, float cell, const std::function<bool(int x, int z)>& free);

    /// The corners of a way, all at the height of `from`; that is the first of them, also where it lies beside the
    /// graph. An end beside the graph is taken at the nearest place on it. False when no way leads there.
    bool Find(Vec3 from, Vec3 to, std::vector<Vec3>& corners, PathStyle style = PathStyle::Lane) const;
    int FaceCount() const;
    /// Counts up with each scan.
    int Version() const { return version; }

    /// The one of the running scene: that which was switched on last.
    static PathGraph* Active();
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Ground;
    bool Take(PathFaces faces);
    std::unique_ptr<Ground> ground;
    int version = 0;
};

}  // namespace engine
