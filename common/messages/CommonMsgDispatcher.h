#pragma once
#include "framework/core/messages/MessageBus.h"

namespace CommonGameModule {

/// The bus on which the shared modules and the games tell each other what changes. It is apart from the framework's, so
/// that it starts empty with each game.
class CommonMsgDispatcher {
public:
    using EventHandler = GameFramework::MessageBus::EventHandler;

    static void AddEventListener(std::string_view key, EventHandler listener);
    /// Takes out the last equal one.
    static void RemoveEventListener(std::string_view key, const EventHandler& listener);
    static void SendMessage(std::string_view key, const Args& args = {});
    /// The key comes as an additional last argument, so that one listener can serve many.
    static void SendMessageGetKey(std::string_view key, Args args);
    /// Whether anybody listens.
    static bool Has(std::string_view key);
    static size_t ListenerCount();
    /// All listeners are gone.
    static void Reset();
};

}  // namespace CommonGameModule
