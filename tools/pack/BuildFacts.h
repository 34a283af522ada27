#pragma once
#include "tools/pack/BundleWriter.h"

/// What a build says of itself to its testers: when it was made ("AppBuildVersion"), and for what ("DefineSymbols",
/// where the settings have a key for it).
std::vector<PackAsset> BuildFacts(const std::string& content, bool web);
