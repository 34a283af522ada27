#include "debug/commands/DebuggerSystemUGUI.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GlobalData.h"
#include "framework/core/MsgDispatcher.h"

using GameFramework::GlobalEventType;
using GameFramework::MsgDispatcher;

namespace CommonGameModule::Debugger {

void DebuggerSystemUGUI::Open() {
    if (instance || GameFramework::GlobalData::IsReleaseVersion()) return;
    SceneObject* object = SceneObject::Make("DebuggerSystemUGUI");
    object->Add<DebuggerSystemUGUI>();
    Scenes::KeepAlways(object);
}

void DebuggerSystemUGUI::OnCreated() {
    if (instance) {
        Log::Warning("场景里面有多个日志系统，删除后创建的一个");
        Destroy(Owner());
        return;
    }
    instance = this;
    GMRegistry::RegisterEvent();
    MsgDispatcher::AddEventListener(GlobalEventType::ExitGame, Bind<&DebuggerSystemUGUI::OnExitGame>(this));
}

void DebuggerSystemUGUI::OnExitGame() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::ExitGame, Bind<&DebuggerSystemUGUI::OnExitGame>(this));
    GMRegistry::ClearStaticMember();
    instance = nullptr;
    Destroy(Owner());
}

}  // namespace CommonGameModule::Debugger
