#include "framework/net/http/LoginTransmitter.h"

#include "framework/data/DataManagerPool.h"
#include "framework/net/http/HttpNetAcion.h"

namespace GameFramework::Net::Http {

void LoginTransmitter::InitProtocol() {
    using Type = HttpProtocolType;
    const struct {
        Type protocol;
        const char* path;
        Handler handler;
    } protocols[] = {
        {Type::ServerTime, "/sys/nowTime", HttpNetAcion::ServerTimeNetAction},
        {Type::Login, "/auth/login", HttpNetAcion::LoginNetAction},
        {Type::UpLoadPlayerData, "/data/private/update", HttpNetAcion::UpLoadPlayerDataNetAction},
        {Type::GetAllPlayerData, "/data/private/getall", {}},
        {Type::GetPlayerData, "/data/private/get", HttpNetAcion::GetPlayerDataNetAction},
        {Type::DeletePlayerData, "/data/private/delete", {}},
        {Type::GetOtherPlayerData, "/data/visit/get", HttpNetAcion::GetOtherPlayerDataNetAction},
        {Type::UploadCommonData, "/data/public/update", {}},
        {Type::GetCommonData, "/data/public/get", {}},
        {Type::DeleteCommonData, "/data/public/delete", {}},
        {Type::Version, "/data/private/version", HttpNetAcion::ReceiveGameDataVersion},
        {Type::UserIsExists, "/data/private/exists", {}},
        {Type::CutoverLogin, "/data/bind", HttpNetAcion::ReceiveCutoverLoginData},
        {Type::LoginOut, "/data/unreg", HttpNetAcion::LoginOutNetAction},
        {Type::UploadUserExt, "/data/user/ext", {}},
        {Type::LoginForcedBind, "/auth/unsafe/bind", HttpNetAcion::ReceiveForcedBind},
        {Type::DataUploaded, "/data/user/uploaded", HttpNetAcion::DataUploadedNetAction},
        {Type::GetUserAttachment, "/data/attachment/get", HttpNetAcion::ReceiveUserAttachment},
    };
    for (const auto& each : protocols) AddHttpProtocol(each.protocol, m_baseUrl + each.path, each.handler);
}

void LoginTransmitter::RequestAllDataVersions() { RequestDataVersions(DataManagerPool::SyncedKeys()); }

void LoginTransmitter::RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId,
                                               int64_t guestUid) {
    Send(HttpProtocolType::CutoverLogin,
         CutoverLoginData{.userId = userId, .guestUserId = guestUserId, .guestUid = guestUid});
}

void LoginTransmitter::RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId,
                                               int64_t guestUid, bool keepGuestUserId, const std::string& attachment) {
    Send(HttpProtocolType::LoginForcedBind,
         CutoverLoginData{userId, guestUserId, guestUid, keepGuestUserId, attachment});
}

void LoginTransmitter::QueueGameData(const std::string& key, const std::string& json) {
    uploadBatch.Put(key, json);
    if (!std::exchange(isBatchPending, true)) batchCountdown = batchFrames;
}

void LoginTransmitter::TickUploadBatch() {
    if (!isBatchPending || batchCountdown-- >= 1) return;
    isBatchPending = false;
    SendGameData(std::exchange(uploadBatch, {}));
}

}  // namespace GameFramework::Net::Http
