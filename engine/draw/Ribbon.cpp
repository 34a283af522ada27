#include "engine/draw/Ribbon.h"

#include "engine/draw/WorldPieces.h"

namespace engine {

Ribbon::Ribbon() = default;
Ribbon::~Ribbon() = default;
void Ribbon::Clear() { points.clear(); }
void Ribbon::OnEnabled() { WorldGraphic::OnEnabled(); }
void Ribbon::OnLateUpdate() {}
void Ribbon::Collect(WorldPieces&) {}

}  // namespace engine
