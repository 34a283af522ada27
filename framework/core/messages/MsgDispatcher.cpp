#include "framework/core/messages/MsgDispatcher.h"

namespace GameFramework {

namespace {

MessageBus& Bus() {
    static auto& bus = *new MessageBus;
    return bus;
}

}  // namespace

void MsgDispatcher::AddEventListener(std::string_view name, EventHandler handler) {
    Bus().Add(name, std::move(handler));
}
void MsgDispatcher::RemoveEventListener(std::string_view name, const EventHandler& handler) {
    Bus().Remove(name, handler);
}
void MsgDispatcher::SendMessage(std::string_view name, const Args& args) { Bus().Send(name, args); }
void MsgDispatcher::SendMessageGetKey(std::string_view name, Args args) { Bus().SendWithName(name, std::move(args)); }
bool MsgDispatcher::HasEventListener(std::string_view name) { return Bus().Has(name); }
size_t MsgDispatcher::ListenerCount() { return Bus().Count(); }
void MsgDispatcher::ClearEvent() { Bus().Clear(); }

}  // namespace GameFramework
