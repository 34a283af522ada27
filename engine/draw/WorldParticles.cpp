#include "engine/draw/WorldParticles.h"

#include "engine/draw/WorldPieces.h"

namespace engine {

void WorldParticles::Play() {}
void WorldParticles::Stop(bool) {}
void WorldParticles::Emit(int) {}
void WorldParticles::OnEnabled() { WorldGraphic::OnEnabled(); }
void WorldParticles::OnDisabled() { WorldGraphic::OnDisabled(); }
void WorldParticles::OnUpdate() {}
void WorldParticles::Collect(WorldPieces&) {}

}  // namespace engine
