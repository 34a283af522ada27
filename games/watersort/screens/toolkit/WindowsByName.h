#pragma once
#include <string>

#include "engine/base/Value.h"

namespace DrombPuzzle {

/// Whether this game has a window of that class. What leads to a window that isn't there stays hidden.
bool HasWindow(const std::string& className);
/// False, and nothing opens, for a window that isn't there.
bool OpenWindow(const std::string& className, Args args = {});

}  // namespace DrombPuzzle
