#pragma once
#include <string>

#include "engine/base/Value.h"

namespace GameFramework {
class BaseUI;
}

namespace DrombPuzzle {

/// Whether this game has a window of that class. What leads to a window that isn't there stays hidden.
bool HasWindow(const std::string& className);
/// Null, and nothing opens, for a window that isn't there.
GameFramework::BaseUI* OpenWindow(const std::string& className, Args args = {});
bool IsWindowOpen(std::string_view className);

}  // namespace DrombPuzzle
