#include "engine/world/BoxWorld.h"

namespace engine {

void BoxCollider::SetBox(Vec3 to, Vec3 by) { center = to, size = by; }
void BoxCollider::OnEnabled() {}
void BoxCollider::OnDisabled() {}

BoxHit BoxWorld::Ray(Vec3, Vec3, float, int, Triggers) { return {}; }
int BoxWorld::RayAll(Vec3, Vec3, float, std::span<BoxHit>, int, Triggers) { return 0; }
int BoxWorld::Sphere(Vec3, float, std::span<BoxHit>, int, Triggers) { return 0; }
void BoxWorld::StepEnters() {}

}  // namespace engine
