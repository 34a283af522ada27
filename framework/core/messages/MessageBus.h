#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Listeners by the name of what they listen to. A send runs them at once, in the order of adding; it runs those that
/// stood there when it began. A listener that throws ends the send, and the sender gets the exception.
class MessageBus {
public:
    using EventHandler = Delegate<const Args&>;

    MessageBus() = default;
    ~MessageBus() { Clear(); }
    MessageBus(const MessageBus&) = delete;
    MessageBus& operator=(const MessageBus&) = delete;

    /// A listener that is added twice is called twice.
    void Add(std::string_view name, EventHandler handler);
    /// Takes out the last equal one.
    void Remove(std::string_view name, const EventHandler& handler);
    void Send(std::string_view name, const Args& args = {}) const;
    /// The name comes as an additional last argument.
    void SendWithName(std::string_view name, Args args) const;
    bool Has(std::string_view name) const { return names.contains(name); }
    /// Listeners whose owners still live: a number that keeps rising tells of somebody who never stops listening.
    size_t Count() const;
    void Clear();

private:
    /// A list that somebody is running is never changed: whoever adds or removes puts a copy in its place, and the last
    /// one who runs the old list frees it.
    struct Listeners {
        std::vector<EventHandler> handlers;
        int senders = 0;
        bool replaced = false;
    };
    struct NameHash {
        using is_transparent = void;
        size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
    };
    static void LetGo(Listeners* list);
    static std::vector<EventHandler>& Changeable(Listeners*& list);

    std::unordered_map<std::string, Listeners*, NameHash, std::equal_to<>> names;
};

}  // namespace GameFramework
