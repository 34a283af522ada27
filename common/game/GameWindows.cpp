#include "common/game/GameWindows.h"

#include "engine/base/ClassRegistry.h"
#include "framework/tools/CLog.h"

using namespace GameFramework;

namespace CommonGameModule {

BaseUI* GameWindows::Open(const std::string& space, const std::string& window, Args args) {
    const ClassInfo* info = ClassRegistry::I().Find(space + "." + window);
    if (info && info->create) return UIModule::I().Open(space, window, std::move(args));
    Log::Error("There is no window " + space + "." + window);
    return nullptr;
}

void GameWindows::CloseAll(std::string_view keep) {
    CLog::Log(Format("CloseAllWithUIWindow,{0}", keep));
    std::vector<std::string> closed;
    for (const auto& [name, window] : UIModule::I().UIList())
        if (window && window->UINode == EUINode::UIWindow && name != keep && name != "ActivityUI")
            closed.push_back(name);
    for (const std::string& name : closed) UIModule::I().CloseForName(name);
}

}  // namespace CommonGameModule
