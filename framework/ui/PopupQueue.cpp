#include "framework/ui/PopupQueue.h"

#include "framework/core/MsgDispatcher.h"

namespace GameFramework {

PopupQueue::PopupQueue() {
    MsgDispatcher::AddEventListener(GlobalEventType::CloseUI, Bind<&PopupQueue::OnCloseUI>(this));
}

PopupQueue::~PopupQueue() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::CloseUI, Bind<&PopupQueue::OnCloseUI>(this));
}

void PopupQueue::Add(int place, Open open) { waiting.try_emplace(place, std::move(open)); }

bool PopupQueue::ShowNext() {
    while (!waiting.empty())
        if (Show(waiting.begin())) return true;
    current = nullptr;
    return false;
}

bool PopupQueue::ShowEarly(int place) {
    const auto which = waiting.find(place);
    return which != waiting.end() && Show(which);
}

bool PopupQueue::Show(std::map<int, Open>::iterator which) {
    const Open open = std::move(which->second);
    waiting.erase(which);  // first, as opening may add others
    current = open();
    if (current && current->m_isDispose) current = nullptr;  // it couldn't be loaded
    return IsShowing();
}

void PopupQueue::OnCloseUI(const Args& args) {
    if (!current || args[0].As<BaseUI*>() != current.Get()) return;
    if (!ShowNext() && allClosed) allClosed();
}

}  // namespace GameFramework
