#pragma once
#include "framework/ui/UIModule.h"

namespace CommonGameModule {

/// Windows by name, for those who don't need to know their classes.
struct GameWindows {
    /// Null, with an error line, for a window that the game doesn't have.
    static GameFramework::BaseUI* Open(const std::string& space, const std::string& window, Args args = {});
    /// All on the node of full windows, but that one and "ActivityUI".
    static void CloseAll(std::string_view keep = {});
};

}  // namespace CommonGameModule
