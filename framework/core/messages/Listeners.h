#pragma once
#include "framework/core/messages/MsgDispatcher.h"

namespace GameFramework {

/// What its owner listens to on `MsgDispatcher`. It ends with the owner.
class Listeners {
public:
    Listeners() = default;
    Listeners(const Listeners&) = delete;
    ~Listeners() { Clear(); }

    void Add(std::string name, MsgDispatcher::EventHandler handler) {
        MsgDispatcher::AddEventListener(name, handler);
        all.emplace_back(std::move(name), std::move(handler));
    }
    void Clear() {
        for (const auto& [name, handler] : std::exchange(all, {})) MsgDispatcher::RemoveEventListener(name, handler);
    }

private:
    std::vector<std::pair<std::string, MsgDispatcher::EventHandler>> all;
};

}  // namespace GameFramework
