#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

/// One log line on its way to a server.
struct MsgLogData {
    std::string time, appver, pkg, dev_id, message, zeph_id;
    int seq = 0;
    FIELDS(time, appver, pkg, dev_id, message, zeph_id, seq)
};

/// Gathers log lines into messages. It is switched on by hand and has no server yet: what it would send ends in
/// `Upload`. An upload that fails hands its text to `SendAgain`, and after too many of them `StopLater` ends it all.
class RemoteLogManager : public Component {
public:
    static RemoteLogManager& Instance();

    bool IsActive = false;

    /// Listens to the log from now on, once there is a device id.
    void Activate();
    /// Each frame; sends at most one message a second.
    void SendStep();
    /// Goes out before what the log has gathered since.
    void SendAgain(std::string message) { ready.push_back(std::move(message)); }
    /// Sends nothing more after so many seconds.
    void StopLater(float seconds);
    /// Lines that wait beyond 51 are dropped.
    void AddRecord(const std::string& message);
    const std::vector<MsgLogData>& Waiting() const { return records; }
    const std::deque<std::string>& Ready() const { return ready; }

private:
    void OnCreated() override;
    void OnDestroyed() override;
    std::string BuildMessage();
    Routine Upload(std::string json);

    std::string appVersion, package, zephId, deviceId;
    std::vector<MsgLogData> records;
    std::deque<std::string> ready;
    std::optional<double> stopAt;
    int count = 0, uploads = 0, sink = 0;
    double nextSend = 0;
};
