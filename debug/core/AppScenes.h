#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

/// The scenes that came with the app itself have numbers; those of games don't.
struct AppScenes {
    static const std::vector<std::string>& Names();
    /// -1 in a game.
    static int ActiveIndex();
};

}  // namespace CommonGameModule::Debugger
