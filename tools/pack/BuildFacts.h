#pragma once
#include "tools/pack/BundleWriter.h"

// What a build says of itself to its testers.

/// Year, month, day, hour and minute of the last commit, two digits each: the same content packs the same bytes. Empty
/// where there is none.
std::string BuildStamp(const std::string& content);

/// "DefineSymbols" tell for whom it was made, where the settings have a key for them.
std::vector<PackAsset> BuildSymbols(bool web);
