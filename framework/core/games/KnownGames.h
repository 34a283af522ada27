#pragma once
#include <string>
#include <vector>

namespace GameFramework {

/// Names of the games that this app holds, filled in at its start. The SDK can ask for no other.
inline std::vector<std::string> knownGames;

}  // namespace GameFramework
