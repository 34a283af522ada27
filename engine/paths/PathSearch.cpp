#include "engine/paths/PathSearch.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>

namespace engine {

namespace {

constexpr unsigned short nobody = 0xffff;
constexpr int most = 0x7000;  // points and faces; the library counts them in 16 bits

const dtQueryFilter& Everywhere() {
    static const dtQueryFilter filter;
    return filter;
}

struct Flat {
    float at[3];
    explicit Flat(Vec2 point) : at{point.x, 0, point.y} {}
};

}  // namespace

void PathSearch::Free::operator()(dtNavMesh* mesh) const { dtFreeNavMesh(mesh); }
void PathSearch::Free::operator()(dtNavMeshQuery* query) const { dtFreeNavMeshQuery(query); }

PathSearch::PathSearch(const PathFaces& from) : mesh(dtAllocNavMesh()), query(dtAllocNavMeshQuery()) {
    if (from.faces.empty()) throw std::runtime_error("there is nothing to go on");
    if (from.faces.size() > most || from.points.size() > most) throw std::runtime_error("there are too many faces");
    Vec2 low = from.points.front(), high = low;
    for (const Vec2 point : from.points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    const float unit = std::max({high.x - low.x, high.y - low.y, 1.f}) / 65000;

    std::vector<unsigned short> points, polygons, flags(from.faces.size(), 1);
    std::vector<unsigned char> areas(from.faces.size());
    for (const Vec2 point : from.points)
        points.insert(points.end(), {static_cast<unsigned short>(std::lround((point.x - low.x) / unit)), 0,
                                     static_cast<unsigned short>(std::lround((point.y - low.y) / unit))});
    for (const PathFaces::Face& face : from.faces) {
        for (int i = 0; i < 4; ++i)
            polygons.push_back(i < face.sides ? static_cast<unsigned short>(face.corners[i]) : nobody);
        for (int i = 0; i < 4; ++i)
            polygons.push_back(face.beside[i] >= 0 ? static_cast<unsigned short>(face.beside[i]) : nobody);
    }

    dtNavMeshCreateParams wanted{};
    wanted.verts = points.data(), wanted.vertCount = int(from.points.size());
    wanted.polys = polygons.data(), wanted.polyCount = int(from.faces.size()), wanted.nvp = 4;
    wanted.polyFlags = flags.data(), wanted.polyAreas = areas.data();
    wanted.bmin[0] = low.x, wanted.bmin[2] = low.y;
    wanted.bmax[0] = high.x, wanted.bmax[1] = 1, wanted.bmax[2] = high.y;
    wanted.cs = unit, wanted.ch = 1;
    wanted.walkableHeight = wanted.walkableClimb = 1;
    wanted.buildBvTree = true;
    unsigned char* data = nullptr;
    int length = 0;
    if (!dtCreateNavMeshData(&wanted, &data, &length) || dtStatusFailed(mesh->init(data, length, DT_TILE_FREE_DATA)) ||
        dtStatusFailed(query->init(mesh.get(), int(from.faces.size()) + 64)))
        throw std::runtime_error("the library refuses it");
    ids.resize(from.faces.size());
    line.resize((from.faces.size() + 2) * 3);
}

PathSearch::Place PathSearch::Nearest(Vec2 point) const {
    Place place;
    const Flat center(point);
    Flat nearest({});
    constexpr float near[3] = {2, 10, 2};
    query->findNearestPoly(center.at, near, &Everywhere(), &place.id, nearest.at);
    // The library looks through a box, and for one that reaches far it takes very long. So whoever stands far off looks
    // at all faces.
    const dtMeshTile* tile = const_cast<const dtNavMesh&>(*mesh).getTile(0);
    float best = std::numeric_limits<float>::max();
    for (int face = place.id ? tile->header->polyCount : 0; face < tile->header->polyCount; ++face) {
        const dtPolyRef id = mesh->getPolyRefBase(tile) | dtPolyRef(face);
        Flat at({});
        query->closestPointOnPoly(id, center.at, at.at, nullptr);
        const float distance = Distance(point, {at.at[0], at.at[2]});
        if (distance < best) best = distance, place.id = id, nearest = at;
    }
    place.point = {nearest.at[0], nearest.at[2]};
    place.face = int(mesh->decodePolyIdPoly(place.id));
    return place;
}

const std::vector<int>& PathSearch::Way(const Place& from, const Place& to) const {
    way.clear();
    const Flat start(from.point), end(to.point);
    int count = 0;
    const dtStatus status =
        query->findPath(from.id, to.id, start.at, end.at, &Everywhere(), ids.data(), &count, int(ids.size()));
    if (dtStatusSucceed(status) && count > 0 && ids[count - 1] == to.id)
        for (int i = 0; i < count; ++i) way.push_back(int(mesh->decodePolyIdPoly(ids[i])));
    return way;
}

void PathSearch::Straighten(const Place& from, const Place& to, std::vector<Vec2>& corners) const {
    const Flat start(from.point), end(to.point);
    int count = 0;
    query->findStraightPath(start.at, end.at, ids.data(), int(way.size()), line.data(), nullptr, nullptr, &count,
                            int(line.size() / 3));
    for (int i = 0; i < count; ++i) corners.push_back({line[i * 3], line[i * 3 + 2]});
}

}  // namespace engine
