#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// True UTC milliseconds from the game server, asked for every ten seconds; the device's own clock until the first
/// answer. It has nothing to do with the clock of `TimeModule`, which counts wall time.
class ServerTimeSync : public Object {
public:
    static ServerTimeSync& Instance();
    static void Drop() { DestroyNow(std::exchange(instance, nullptr)); }

    void OnInitWithURL(const std::string& url);
    /// Once; after `OnDispose` it doesn't start again.
    void OnInit();
    void OnDispose();
    void SyncServerTime();
    void EnableUpdate(bool on);
    /// `isServer`: whether an answer has come yet.
    int64_t GetServerTime(bool& isServer) const;

private:
    void InitTimeByLocalTimestamp();
    void Update();
    void OnReceiveServerTime(const Args& args);

    static constexpr float checkInterval = 10;
    float checkElapsed = 0;
    int updateHandleId = -1;
    bool isServerTime = false, isInit = false;

    static inline int64_t serverTimeMs = 0, syncRealtimeMs = 0;
    static inline Ref<ServerTimeSync> instance;
};

}  // namespace GameFramework
