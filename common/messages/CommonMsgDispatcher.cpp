/*
 * Forwards every call to one MessageBus shared by the whole program. Reset empties that bus but
 * keeps it, so listeners have to be added again afterwards.
 */
#include "common/messages/CommonMsgDispatcher.h"

namespace CommonGameModule {

namespace {

GameFramework::MessageBus& Bus() {
    // Made at the first call and never deleted, so static objects can still use it while the
    // program ends.
    static auto& bus = *new GameFramework::MessageBus;
    return bus;
}

}  // namespace

void CommonMsgDispatcher::AddEventListener(std::string_view key, EventHandler listener) {
    Bus().Add(key, std::move(listener));
}
void CommonMsgDispatcher::RemoveEventListener(std::string_view key, const EventHandler& listener) {
    Bus().Remove(key, listener);
}
void CommonMsgDispatcher::SendMessage(std::string_view key, const Args& args) { Bus().Send(key, args); }
void CommonMsgDispatcher::SendMessageGetKey(std::string_view key, Args args) {
    Bus().SendWithName(key, std::move(args));
}
bool CommonMsgDispatcher::Has(std::string_view key) { return Bus().Has(key); }
size_t CommonMsgDispatcher::ListenerCount() { return Bus().Count(); }
void CommonMsgDispatcher::Reset() { Bus().Clear(); }

}  // namespace CommonGameModule
