#include "games/packing/helpers/UIControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/ui/UIModule.h"

using namespace GameFramework;

namespace Proj_Sarn {

void UIControl::OnInit() {
    MsgDispatcher::AddEventListener(GlobalEventType::OpenUI, Bind<&UIControl::OnOpenUI>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::CloseUI, Bind<&UIControl::OnCloseUI>(this));
}

void UIControl::OnDispose() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::OpenUI, Bind<&UIControl::OnOpenUI>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::CloseUI, Bind<&UIControl::OnCloseUI>(this));
    Drop();
}

void UIControl::OnOpenUI(const Args& args) {
    auto* window = args[0].As<BaseUI*>();
    if (window && window->UINode == EUINode::UIWindow) windowStack.emplace_back(window);
}

void UIControl::OnCloseUI(const Args& args) {
    const auto found = std::find(windowStack.begin(), windowStack.end(), Ref(args[0].As<BaseUI*>()));
    if (found != windowStack.end()) windowStack.erase(found);
    std::erase_if(windowStack, [](const Ref<BaseUI>& window) { return !window; });
}

BaseUI* UIControl::Open(const std::string& window) { return UIModule::I().Open("Proj_Sarn.UI.MainMenu", window); }

bool UIControl::IsMainUITop() const {
    return !windowStack.empty() && windowStack.back() == UIModule::I().GetUI("MainUI");
}

}  // namespace Proj_Sarn
