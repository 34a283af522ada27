#include "framework/ui/PopupQueue.h"

#include "framework/core/messages/MsgDispatcher.h"

namespace GameFramework {

PopupQueue::PopupQueue() {
    MsgDispatcher::AddEventListener(GlobalEventType::CloseUI, Bind<&PopupQueue::OnCloseUI>(this));
}

PopupQueue::~PopupQueue() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::CloseUI, Bind<&PopupQueue::OnCloseUI>(this));
}

void PopupQueue::Add(int place, Open open) { waiting.try_emplace(place, std::move(open)); }

bool PopupQueue::IsShowing() const {
    return std::any_of(shown.begin(), shown.end(), [](const auto& window) { return bool(window); });
}

bool PopupQueue::ShowNext() {
    std::erase(shown, nullptr);  // ended with all others
    while (!IsShowing() && !waiting.empty()) Show(waiting.begin());
    return IsShowing();
}

void PopupQueue::Hold(BaseUI* window) {
    if (window && IsShowing()) shown.push_back(window);
}

bool PopupQueue::ShowEarly(int place) {
    const auto which = waiting.find(place);
    return which != waiting.end() && Show(which);
}

bool PopupQueue::Show(std::map<int, Open>::iterator which) {
    const Open open = std::move(which->second);
    waiting.erase(which);  // first, as opening may add others
    BaseUI* window = open();
    if (!window || window->m_isDispose) return false;  // there is none, or it couldn't be loaded
    shown.push_back(window);
    return true;
}

void PopupQueue::OnCloseUI(const Args& args) {
    if (std::erase(shown, args[0].As<BaseUI*>()) && !ShowNext() && allClosed) allClosed();
}

}  // namespace GameFramework
