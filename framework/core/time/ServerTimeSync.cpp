#include "framework/core/time/ServerTimeSync.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/UpdateManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {
int64_t RealTimeMs() { return ToInt64(Clock::I().RealTime() * 1000); }
}  // namespace

ServerTimeSync& ServerTimeSync::Instance() {
    if (!instance) instance = New<ServerTimeSync>();
    return *instance;
}

void ServerTimeSync::OnInitWithURL(const std::string& url) { appHooks.initHttp(url); }

void ServerTimeSync::OnInit() {
    if (std::exchange(isInit, true)) return;
    CLog::Log("ServerTimeSync OnInit");
    MsgDispatcher::AddEventListener(GlobalEventType::ReceiveServerTime,
                                    Bind<&ServerTimeSync::OnReceiveServerTime>(this));
    InitTimeByLocalTimestamp();
    EnableUpdate(true);
}

void ServerTimeSync::OnDispose() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::ReceiveServerTime,
                                       Bind<&ServerTimeSync::OnReceiveServerTime>(this));
    EnableUpdate(false);
}

void ServerTimeSync::InitTimeByLocalTimestamp() {
    syncRealtimeMs = RealTimeMs();
    serverTimeMs = Clock::I().UtcMs();
    SyncServerTime();
}

void ServerTimeSync::SyncServerTime() {
    CLog::Log("SyncServerTime!!!");
    appHooks.requestServerTime();
}

void ServerTimeSync::EnableUpdate(bool on) {
    if (on && updateHandleId == -1) updateHandleId = UpdateManager::AddHandle(Bind<&ServerTimeSync::Update>(this));
    if (!on && updateHandleId != -1) UpdateManager::RemoveHandleById(std::exchange(updateHandleId, -1));
}

void ServerTimeSync::Update() {
    checkElapsed += Clock::I().unscaledDelta;
    if (checkElapsed < checkInterval) return;
    CLog::Log("CheckTime==" + ToText(checkInterval));
    SyncServerTime();
    checkElapsed = 0;
}

void ServerTimeSync::OnReceiveServerTime(const Args& args) {
    CLog::Log("ServerTimeSync ReceiveServerTime");
    if (args.Empty()) return;
    serverTimeMs = args[0].Int();
    syncRealtimeMs = RealTimeMs();
    if (!std::exchange(isServerTime, true)) MsgDispatcher::SendMessage("TimeUpdateByServer");
}

int64_t ServerTimeSync::GetServerTime(bool& isServer) const {
    isServer = isServerTime;
    if (!isServerTime) CLog::Warning("now is local time");
    return serverTimeMs + RealTimeMs() - syncRealtimeMs;
}

}  // namespace GameFramework
