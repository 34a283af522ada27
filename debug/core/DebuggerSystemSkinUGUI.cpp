#include "debug/core/DebuggerSystemSkinUGUI.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/assets/AppKeys.h"

namespace CommonGameModule::Debugger {

void DebuggerSystemSkinUGUI::GetSkinRuntimeData(const Delegate<DebuggerSystemSkinUGUI*>& ready) {
    if (!_skinRuntimeData) _skinRuntimeData.emplace();
    if (!_skinRuntimeData->font) _skinRuntimeData->font = Font::Default();
    ready(this);
}

void DebuggerSystemSkinUGUI::SetFont(Font* font) {
    DebuggerSystemUGUI* console = DebuggerSystemUGUI::I();
    if (!console || !console->HasShowFullWindow())
        Log::Error(
            "未打开过全屏窗口，不应该设置字体，请试用 DebuggerSystemUGUI.OnFirstShowFullWindow 事件注册委托来修改字体");
    if (_skinRuntimeData && _skinRuntimeData->font == font) return;
    if (!_skinRuntimeData) _skinRuntimeData.emplace();
    _skinRuntimeData->font = font ? font : Font::Default();
    if (console && console->Skin() == this) console->SetSkin(this);
}

std::string DebuggerSystemSetting::chatGroupId() {
    return AppKeys::Has("logUploadChatGroup") ? AppKeys::Get("logUploadChatGroup") : "";
}

}  // namespace CommonGameModule::Debugger
