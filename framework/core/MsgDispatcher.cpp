#include "framework/core/MsgDispatcher.h"

namespace GameFramework {

namespace {

// A list is never changed while somebody may be running it: whoever adds or removes puts a new one in its place.
using Listeners = std::vector<MsgDispatcher::EventHandler>;

struct Names {
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
    };
    std::unordered_map<std::string, std::shared_ptr<Listeners>, Hash, std::equal_to<>> table;
};

Names& All() {
    static auto& names = *new Names;
    return names;
}

Listeners& OwnCopy(std::shared_ptr<Listeners>& list) {
    if (!list)
        list = std::make_shared<Listeners>();
    else if (list.use_count() > 1)
        list = std::make_shared<Listeners>(*list);
    return *list;
}

}  // namespace

void MsgDispatcher::AddEventListener(std::string_view name, EventHandler handler) {
    if (!handler) return;
    auto found = All().table.find(name);
    if (found == All().table.end()) found = All().table.emplace(name, nullptr).first;
    OwnCopy(found->second).push_back(std::move(handler));
}

void MsgDispatcher::RemoveEventListener(std::string_view name, const EventHandler& handler) {
    auto found = All().table.find(name);
    if (found == All().table.end()) return;
    const auto last = std::find(found->second->rbegin(), found->second->rend(), handler);
    if (last == found->second->rend()) return;
    if (found->second->size() == 1) {
        All().table.erase(found);
        return;
    }
    const auto place = found->second->rend() - last - 1;
    Listeners& list = OwnCopy(found->second);
    list.erase(list.begin() + place);
}

void MsgDispatcher::SendMessage(std::string_view name, const Args& args) {
    const auto found = All().table.find(name);
    if (found == All().table.end()) return;
    const auto called = found->second;
    for (const EventHandler& handler : *called) handler(args);
}

void MsgDispatcher::SendMessageGetKey(std::string_view name, Args args) {
    if (!HasEventListener(name)) return;
    args.Add(name);
    SendMessage(name, args);
}

bool MsgDispatcher::HasEventListener(std::string_view name) { return All().table.contains(name); }
void MsgDispatcher::ClearEvent() { All().table.clear(); }

}  // namespace GameFramework
