#include "games/watersort/toolkit/WindowsByName.h"

#include "framework/ui/UIModule.h"
#include "games/watersort/data/ProcessControl.h"

namespace DrombPuzzle {

namespace {

/// The other layout has a few screens of its own; all else is the usual one's. Empty where there is no such window.
std::string SpaceOf(const std::string& className) {
    for (const std::string& space :
         {ProcessControl::I().homeMenuUI_NameSpace(), std::string("DrombPuzzle.UI.MainMenu")})
        if (const ClassInfo* info = ClassRegistry::I().Find(space + "." + className); info && info->create)
            return space;
    return "";
}

}  // namespace

bool HasWindow(const std::string& className) { return !SpaceOf(className).empty(); }

GameFramework::BaseUI* OpenWindow(const std::string& className, Args args) {
    const std::string space = SpaceOf(className);
    return space.empty() ? nullptr : GameFramework::UIModule::I().Open(space, className, std::move(args));
}

bool IsWindowOpen(std::string_view className) { return GameFramework::UIModule::I().GetUI(className) != nullptr; }

}  // namespace DrombPuzzle
