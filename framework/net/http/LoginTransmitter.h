#pragma once
#include "framework/net/http/BaseHttpNetTransmitter.h"

namespace GameFramework::Net::Http {

/// The game server's protocols, one operation for each request that the app sends.
class LoginTransmitter : public BaseHttpNetTransmitter {
public:
    void RequestServerTime() { Send(HttpProtocolType::ServerTime); }
    void RequestLogin(const Http::RequestLogin& request) { Send(HttpProtocolType::Login, request); }
    /// Records by key, at once; answers the request's serial id.
    int SendGameData(const TextMap& records) {
        return Send(HttpProtocolType::UpLoadPlayerData, RequestSendGameData{records});
    }
    void RequestPlayerData(const std::vector<std::string>& keys) {
        Send(HttpProtocolType::GetPlayerData, RequestList{keys});
    }
    void GetOtherPlayerData(int64_t uid, const std::vector<std::string>& keys) {
        Send(HttpProtocolType::GetOtherPlayerData, RequestOtherList{uid, keys});
    }
    void RequestDataVersions(const std::vector<std::string>& keys) {
        Send(HttpProtocolType::Version, RequestList{keys});
    }
    void RequestAllDataVersions();  // of all records that are synced
    void RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId, int64_t guestUid);
    /// Binds also where the server would rather not.
    void RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId, int64_t guestUid,
                                 bool keepGuestUserId, const std::string& attachment);
    void RequestLoginOut(int mode, const std::string& userId) {
        Send(HttpProtocolType::LoginOut, LoginOutData{mode, userId});
    }
    void UploadUserExtNet(const std::string& userExt) {
        Send(HttpProtocolType::UploadUserExt, UploadUserExtData{userExt});
    }
    void RequestDataUploaded() { Send(HttpProtocolType::DataUploaded); }
    void GetUserAttachment() { Send(HttpProtocolType::GetUserAttachment); }

    /// Goes out a few frames later, together with what else is queued until then.
    void QueueGameData(const std::string& key, const std::string& json);

    void InitProtocol() override;
    void Update() override { TickUploadBatch(); }

private:
    void TickUploadBatch();

    static constexpr int batchFrames = 3;
    TextMap uploadBatch;
    bool isBatchPending = false;
    int batchCountdown = batchFrames;
};

}  // namespace GameFramework::Net::Http
