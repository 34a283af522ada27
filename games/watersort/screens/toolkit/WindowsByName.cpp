#include "games/watersort/screens/toolkit/WindowsByName.h"

#include "framework/ui/UIModule.h"
#include "games/watersort/data/ProcessControl.h"

namespace DrombPuzzle {

bool HasWindow(const std::string& className) {
    const ClassInfo* info = ClassRegistry::I().Find(ProcessControl::I().homeMenuUI_NameSpace() + "." + className);
    return info && info->create;
}

GameFramework::BaseUI* OpenWindow(const std::string& className, Args args) {
    if (!HasWindow(className)) return nullptr;
    return GameFramework::UIModule::I().Open(ProcessControl::I().homeMenuUI_NameSpace(), className, std::move(args));
}

}  // namespace DrombPuzzle
