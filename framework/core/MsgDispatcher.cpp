#include "framework/core/MsgDispatcher.h"

namespace GameFramework {

namespace {

/// The listeners of a name. A list that somebody is running is never changed: whoever adds or removes puts a copy in
/// its place, and the last one who runs the old list frees it.
struct Listeners {
    std::vector<MsgDispatcher::EventHandler> handlers;
    int senders = 0;
    bool replaced = false;
};

struct NameHash {
    using is_transparent = void;
    size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};
using Names = std::unordered_map<std::string, Listeners*, NameHash, std::equal_to<>>;

Names& All() {
    static auto& names = *new Names;
    return names;
}

void LetGo(Listeners* list) {
    list->replaced = true;
    if (list->senders == 0) delete list;
}

std::vector<MsgDispatcher::EventHandler>& Changeable(Listeners*& list) {
    if (list->senders > 0) {
        auto* copy = new Listeners{list->handlers};
        LetGo(std::exchange(list, copy));
    }
    return list->handlers;
}

}  // namespace

void MsgDispatcher::AddEventListener(std::string_view name, EventHandler handler) {
    if (!handler) return;
    auto found = All().find(name);
    if (found == All().end()) found = All().emplace(name, new Listeners).first;
    Changeable(found->second).push_back(std::move(handler));
}

void MsgDispatcher::RemoveEventListener(std::string_view name, const EventHandler& handler) {
    const auto found = All().find(name);
    if (found == All().end()) return;
    const auto& handlers = found->second->handlers;
    const auto last = std::find(handlers.rbegin(), handlers.rend(), handler);
    if (last == handlers.rend()) return;
    if (handlers.size() == 1) {
        LetGo(found->second);
        All().erase(found);
        return;
    }
    const auto place = handlers.rend() - last - 1;
    auto& changed = Changeable(found->second);
    changed.erase(changed.begin() + place);
}

void MsgDispatcher::SendMessage(std::string_view name, const Args& args) {
    const auto found = All().find(name);
    if (found == All().end()) return;
    struct Run {
        Listeners& list;
        explicit Run(Listeners& list) : list(list) { ++list.senders; }
        ~Run() {
            if (--list.senders == 0 && list.replaced) delete &list;
        }
    } run(*found->second);
    for (const EventHandler& handler : run.list.handlers) handler(args);
}

void MsgDispatcher::SendMessageGetKey(std::string_view name, Args args) {
    if (!HasEventListener(name)) return;
    args.Add(name);
    SendMessage(name, args);
}

bool MsgDispatcher::HasEventListener(std::string_view name) { return All().contains(name); }

void MsgDispatcher::ClearEvent() {
    for (const auto& [name, list] : std::exchange(All(), {})) LetGo(list);
}

}  // namespace GameFramework
