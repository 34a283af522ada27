#pragma once
#include <memory>
#include <vector>

#include "engine/paths/PathFaces.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace engine {

/// The search over the faces, by the Detour library.
class PathSearch {
public:
    /// Throws where there is nothing to go on, or more than the library can hold.
    explicit PathSearch(const PathFaces& faces);

    struct Place {
        unsigned int id = 0;
        int face = 0;
        Vec2 point;
    };
    /// The nearest place on the ground.
    Place Nearest(Vec2 point) const;
    /// The faces that a way leads over; empty when there is none.
    const std::vector<int>& Way(const Place& from, const Place& to) const;
    /// The corners of the shortest line over the faces that `Way` has found last, both ends included.
    void Straighten(const Place& from, const Place& to, std::vector<Vec2>& corners) const;

private:
    struct Free {
        void operator()(dtNavMesh* mesh) const;
        void operator()(dtNavMeshQuery* query) const;
    };
    std::unique_ptr<dtNavMesh, Free> mesh;
    std::unique_ptr<dtNavMeshQuery, Free> query;
    mutable std::vector<unsigned int> ids;  // room for answers
    mutable std::vector<int> way;
    mutable std::vector<float> line;
};

}  // namespace engine
