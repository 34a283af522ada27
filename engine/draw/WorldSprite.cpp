#include "engine/draw/WorldSprite.h"

#include "engine/draw/WorldPieces.h"

namespace engine {

void WorldSprite::Collect(WorldPieces&) {}

}  // namespace engine
