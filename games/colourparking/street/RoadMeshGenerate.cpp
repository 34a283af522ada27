#include "games/colourparking/street/RoadMeshGenerate.h"

#include "engine/paths/PathGraph.h"

namespace Proj_Pelk {

namespace {
constexpr int left = -17, right = 16, near = -42, far = -3;  // squares of the ring
constexpr int exitEnd = 46;                                  // the road goes on to the right
constexpr int firstLane = -10, betweenLanes = 3, lanes = 8, laneEnd = 5;
}  // namespace

void RoadMeshGenerate::Build() {
    if (std::exchange(built, true)) return;
    for (int z = near + 1; z <= far; ++z) AddQuad(left, z);
    for (int x = left; x <= right; ++x) AddQuad(x, near);
    for (int z = near + 1; z < far; ++z) AddQuad(right, z);
    for (int x = left + 1; x <= exitEnd; ++x) AddQuad(x, far);
    for (int lane = 0; lane < lanes; ++lane)
        for (int z = far + 1; z <= laneEnd; ++z) AddQuad(firstLane + lane * betweenLanes, z);
    Owner()->Get<PathGraph>()->Scan(road);
}

void RoadMeshGenerate::AddQuad(int x, int z) {
    const auto at = static_cast<float>(x), deep = static_cast<float>(z);
    const int first = static_cast<int>(road.vertices.size());
    for (const Vec3& corner :
         {Vec3(at, 0, deep), Vec3(at, 0, deep + 1), Vec3(at + 1, 0, deep), Vec3(at + 1, 0, deep + 1)})
        road.vertices.push_back(corner);
    for (int corner : {0, 1, 2, 1, 3, 2}) road.parts[0].push_back(first + corner);
}

}  // namespace Proj_Pelk
