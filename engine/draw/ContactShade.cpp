#include "engine/draw/ContactShade.h"

#include "engine/draw/WorldPieces.h"

namespace engine {

void ContactShade::Collect(WorldPieces&) {}

}  // namespace engine
