#pragma once
#include "engine/base/Base.h"

/// What the app and its game server say to each other: addresses, requests and answers, member by member.
namespace GameFramework::Net::Http {

// clang-format off
enum class HttpProtocolType : int {
    Heart = 1, ServerTime, Login, UpLoadPlayerData, GetAllPlayerData, GetPlayerData, DeletePlayerData,
    GetOtherPlayerData, UploadCommonData, GetCommonData, DeleteCommonData, Version, UserIsExists, CutoverLogin,
    LoginOut, UploadUserExt, LoginForcedBind, DataUploaded, GetUserAttachment
};
// clang-format on

/// Codes of an answer that end a login. 0 is success.
struct HttpErrorCode {
    static constexpr int TOKEN_NO = 1004;
    static constexpr int TOKEN_INVALID = 1006;
    static constexpr int TOKEN_Replaced = 1019;  // somebody logged in elsewhere
    static constexpr int LOGIN_USER_BAN = 3302;
    static bool EndsLogin(int code) {
        return code == TOKEN_NO || code == TOKEN_INVALID || code == TOKEN_Replaced || code == LOGIN_USER_BAN;
    }
};

enum class ServerType : int { HttpServer, Socket };
enum class UserType : int { local, Server };

using TextMap = OrderedMap<std::string, std::string>;
using VersionMap = OrderedMap<std::string, int>;

// --- requests ---

struct RequestLogin {
    std::string userId, userCategory, userExt, phone, channel, env, packVersion, deviceID, packId, os;
    FIELDS(userId, userCategory, userExt, phone, channel, env, packVersion, deviceID, packId, os)
};
struct RequestList {
    std::vector<std::string> keys;  // of records
    FIELDS(keys)
};
struct RequestOtherList {
    int64_t uid = 0;
    std::vector<std::string> keys;
    FIELDS(uid, keys)
};
struct RequestSendGameData {
    TextMap Datas;  // a record's key and its JSON text
    FIELDS(Datas)
};
struct CutoverLoginData {
    std::string userId, guestUserId;
    int64_t guestUid = 0;
    bool keepGuestUserId = false;
    std::optional<std::string> attachment;
    FIELDS(userId, guestUserId, guestUid, keepGuestUserId, attachment)
};
struct LoginOutData {
    int mode = 0;
    std::string userId;
    FIELDS(mode, userId)
};
struct UploadUserExtData {
    std::string userExt;
    FIELDS(userExt)
};
struct RequestForcedBind {
    std::string userId, guestUserId;
    FIELDS(userId, guestUserId)
};

/// Body of an enciphered request, and of its answer.
struct RequestEncryptData {
    std::string encrypt;
    FIELDS(encrypt)
};
using ResponseEncryptData = RequestEncryptData;

// --- answers ---

/// The envelope of every answer.
struct IResponseData {
    std::string msg;
    int code = 0;
    FIELDS(msg, code)
};

/// An answer of which the client reads `data`, too; without one the server sent none.
template <class T>
struct Response {
    using Data = T;
    std::string msg;
    int code = 0;
    std::optional<T> data;
    FIELDS(msg, code, data)
};

struct ServerTimeData {
    int64_t nowTime = 0;
    std::string version;  // a new body key, scrambled with the time
    FIELDS(nowTime, version)
};
using ResponseServerTime = Response<ServerTimeData>;

struct LoginInfoData {
    int64_t uid = 0;
    std::string shortId;
    bool isNewPlayer = false, isDataUploaded = false, isNewDevice = false;
    std::string userId, attachment, token, userExt, openId;
    int lobby = 0;
    std::vector<int> haroute;
    std::string lobbyHost, param;
    int64_t banEndTime = 0;
    std::string serverGroupId;
    bool enterPreLobby = false;
    FIELDS(uid, shortId, isNewPlayer, isDataUploaded, isNewDevice, userId, attachment, token, userExt, openId, lobby,
           haroute, lobbyHost, param, banEndTime, serverGroupId, enterPreLobby)
};
using ResponseLoginInfo = Response<LoginInfoData>;

struct DataVersionData {
    VersionMap version;
    FIELDS(version)
};
using ResponseDataVersion = Response<DataVersionData>;
using ResponseVersionData = Response<DataVersionData>;

struct PlayerData {
    TextMap data;
    VersionMap version;
    FIELDS(data, version)
};
using ResponsePlayerData = Response<PlayerData>;

struct OtherPlayerData {
    int64_t uid = 0;
    TextMap data;
    FIELDS(uid, data)
};
using ResponseOtherPlayerData = Response<OtherPlayerData>;

struct BindInfoData {
    int64_t uid = 0;
    std::string userId, token;
    FIELDS(uid, userId, token)
};
using ResponseBindInfo = Response<BindInfoData>;

struct LoginOutAnswer {
    int64_t timeUnReg = 0, uid = 0;
    int state = 0;
    std::string userId;
    FIELDS(timeUnReg, uid, state, userId)
};
using ResponseLoginOut = Response<LoginOutAnswer>;

struct UserAttachmentInfo {
    std::string attachment, userId;
    FIELDS(attachment, userId)
};
struct AttachmentList {
    std::vector<UserAttachmentInfo> list;
    FIELDS(list)
};
using ResponseGetAttachement = Response<AttachmentList>;

struct DataKeysData {
    std::vector<std::string> Keys;
    FIELDS(Keys)
};
using ResponseDataKeys = Response<DataKeysData>;

struct UserExistsData {
    int64_t uid = 0;
    bool exists = false;
    FIELDS(uid, exists)
};
using ResponseUserExists = Response<UserExistsData>;

struct DeviceInfoData {
    std::string deviceId;
    FIELDS(deviceId)
};
using ResponseDeviceInfo = Response<DeviceInfoData>;

}  // namespace GameFramework::Net::Http
