#pragma once
#include "engine/assets/BundleFormat.h"

namespace engine {

class Asset;

/// Makes an asset of its stored bytes. Throws, or answers null after a log line of its own, when they are damaged.
Asset* ReadAsset(AssetKind kind, const std::string& path, std::string bytes);

}  // namespace engine
