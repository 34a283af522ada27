#include "framework/core/messages/MessageBus.h"

namespace GameFramework {

void MessageBus::LetGo(Listeners* list) {
    list->replaced = true;
    if (list->senders == 0) delete list;
}

std::vector<MessageBus::EventHandler>& MessageBus::Changeable(Listeners*& list) {
    if (list->senders > 0) {
        auto* copy = new Listeners{list->handlers};
        LetGo(std::exchange(list, copy));
    }
    return list->handlers;
}

void MessageBus::Add(std::string_view name, EventHandler handler) {
    if (!handler) return;
    auto found = names.find(name);
    if (found == names.end()) found = names.emplace(name, new Listeners).first;
    auto& handlers = Changeable(found->second);
    // Whoever listens anew with each window, and never takes a listener out, doesn't make the list longer and longer.
    if (handlers.size() == handlers.capacity())
        std::erase_if(handlers, [](const EventHandler& each) { return !each.Alive(); });
    handlers.push_back(std::move(handler));
}

void MessageBus::Remove(std::string_view name, const EventHandler& handler) {
    const auto found = names.find(name);
    if (found == names.end()) return;
    const auto& handlers = found->second->handlers;
    const auto last = std::find(handlers.rbegin(), handlers.rend(), handler);
    if (last == handlers.rend()) return;
    if (handlers.size() == 1) {
        LetGo(found->second);
        names.erase(found);
        return;
    }
    const auto place = handlers.rend() - last - 1;
    auto& changed = Changeable(found->second);
    changed.erase(changed.begin() + place);
}

void MessageBus::Send(std::string_view name, const Args& args) const {
    const auto found = names.find(name);
    if (found == names.end()) return;
    struct Run {
        Listeners& list;
        explicit Run(Listeners& list) : list(list) { ++list.senders; }
        ~Run() {
            if (--list.senders == 0 && list.replaced) delete &list;
        }
    } run(*found->second);
    for (const EventHandler& handler : run.list.handlers) handler(args);
}

void MessageBus::SendWithName(std::string_view name, Args args) const {
    if (!Has(name)) return;
    args.Add(name);
    Send(name, args);
}

size_t MessageBus::Count() const {
    size_t count = 0;
    for (const auto& [name, list] : names)
        count += size_t(std::ranges::count_if(list->handlers, [](const EventHandler& each) { return each.Alive(); }));
    return count;
}

void MessageBus::Clear() {
    for (const auto& [name, list] : std::exchange(names, {})) LetGo(list);
}

}  // namespace GameFramework
