#pragma once
#include "framework/net/http/HttpProtocol.h"

namespace GameFramework {

/// The latest text of a record on its way to the game server.
struct UploadDataItem {
    std::string key, value;
    int state = 1;  // 1 waits to be sent, 0 was sent as it is
    int size = 0;   // bytes

    void UpdateValue(const std::string& text) { value = text, size = static_cast<int>(text.size()), state = 1; }
};

struct UploadPacket {
    int serialId = 0;  // of its web request
    std::vector<std::string> keys, md5s;
};

/// Takes what the data managers save to the game server, in packets, every few seconds. What fails goes again with the
/// next packet, later each time; a record is on its way only once, so that an older text never lands after a newer one.
///
/// It lives in memory: what an ended app didn't send, the next login finds by its version.
class NetworkDataContainer : public Object {
public:
    /// The running game's; null while none runs.
    static NetworkDataContainer* Current() { return current.Get(); }
    /// A fresh one in its place.
    static void StartCurrent();
    static void DropCurrent();

    void Start();
    void Dispose();

    void AddData(const std::string& key, const std::string& json);
    void SetAutoUpload(bool on);
    void SendNow();
    /// The server accepts records again.
    void LoggedIn() { loginEnded = false, failures = 0, unheard.clear(); }
    /// The player has changed: what waits belongs to the one before.
    void Forget();
    /// The server's record takes the place of the device's.
    void Forget(const std::string& key);
    bool IsWaiting(const std::string& key) const;
    /// An upload had no answer. Nothing more is sent until it is known whether it has arrived: the next one couldn't be
    /// told from it by the server's count.
    bool IsUnsure() const { return !unheard.empty(); }
    /// It is known; what hasn't arrived goes again.
    void GoOn(const Net::Http::VersionMap& arrived);

    /// Which records go together; a longer one than a packet may be goes alone.
    std::vector<std::vector<UploadDataItem*>> BuildBatches();

    static constexpr int uploadInterval = 3;  // seconds
    static constexpr int sizeLimit = 8192;    // bytes of a packet with several records

protected:
    void OnDestroyed() override { Dispose(); }

private:
    void Tick();
    void SendPending();
    void OnServerErrorCode(const Args& args);
    void OnWebRequestError(const Args& args);
    void OnServerSuccess(const Args& args);
    void OnPacketResult(int serialId, bool succeeded);
    void AskWhatArrived();
    bool IsOnItsWay(const std::string& key) const;

    std::list<UploadDataItem> items;
    std::vector<UploadPacket> sentPackets;
    std::vector<std::string> unheard;  // keys of those without an answer
    int updateHandleId = -999;
    bool isAutoUpload = true;
    bool loginEnded = false;  // nothing is accepted until the next login
    int failures = 0;         // in a row, or not answered yet
    double nextUploadTime = 0;

    static inline Ref<NetworkDataContainer> current;
};

}  // namespace GameFramework
