#include "engine/paths/PathGraph.h"

namespace engine {

struct PathGraph::Faces {};

PathGraph::PathGraph() = default;
PathGraph::~PathGraph() = default;
bool PathGraph::Scan(const Mesh&, const Matrix&) { return false; }
bool PathGraph::ScanGrid(int, int, Vec3, float, const std::function<bool(int, int)>&) { return false; }
bool PathGraph::Find(Vec3, Vec3, std::vector<Vec3>&, PathStyle) const { return false; }
int PathGraph::FaceCount() const { return 0; }
PathGraph* PathGraph::Active() { return nullptr; }
void PathGraph::OnEnabled() {}
void PathGraph::OnDisabled() {}

}  // namespace engine
