#pragma once
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// All that was loaded from bundles and still lives, in the order of loading. For looking at memory.
std::vector<Asset*> LoadedAssets();

}  // namespace engine
