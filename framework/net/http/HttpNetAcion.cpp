#include "framework/net/http/HttpNetAcion.h"

#include "engine/base/Json.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/DataManagerPool.h"
#include "framework/net/gamedata/GameDataVersionMgr.h"
#include "framework/net/http/HttpManager.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace GameFramework::Net::Http {

namespace {

constexpr int noData = -1;  // the code of an answer that says success and brings nothing

/// What a successful answer brings. Else `failed` gets the server's code.
template <class Answer>
std::optional<typename Answer::Data> DataOf(const std::string& text, const std::function<void(int)>& failed) {
    Answer answer;
    FromJson(text, answer);
    if (answer.code == 0 && answer.data) return std::move(answer.data);
    failed(answer.code == 0 ? noData : answer.code);
    return std::nullopt;
}

auto LogError(const char* text) {
    return [text](int code) { CLog::Error(text + ToText(code)); };
}
auto LogWarning(const char* text) {
    return [text](int code) { CLog::Warning(text + ToText(code)); };
}

}  // namespace

void HttpNetAcion::ServerTimeNetAction(const std::string& answer) {
    const auto data = DataOf<ResponseServerTime>(answer, LogError("ServerTimeNetAction错误"));
    if (!data) return;
    if (data->nowTime <= 0) return CLog::Error("ServerTimeNetAction错误" + ToText(noData));
    HttpManager::ApplyServerNetKey(data->version, data->nowTime);
    MsgDispatcher::SendMessage(GlobalEventType::ReceiveServerTime, {data->nowTime, data->version});
    DataManagerPool::OnServerTime(data->nowTime);
}

void HttpNetAcion::LoginNetAction(const std::string& answer) {
    const auto data = DataOf<ResponseLoginInfo>(answer, LogError("LoginNetAction错误"));
    if (!data) return;
    HttpManager::Instance().SetLoginToken(*data);
    CLog::NetLog("设置登录相关信息给平台, serverGroupId:" + data->serverGroupId);
    if (AppSetting::IsReleaseAB)
        ZephSDK::SDKToolManager::SetGameLoginAccountId(ToText(data->uid), data->serverGroupId, "");
    MsgDispatcher::SendMessage(GlobalEventType::ReceiveLogin, {*data});
}

void HttpNetAcion::UpLoadPlayerDataNetAction(const std::string& answer) {
    if (const auto data = DataOf<ResponseDataVersion>(answer, LogWarning("UpLoadPlayerDataNetAction错误")))
        GameDataVersionMgr::Instance().ReceiveUploadVersions(data->version);
}

void HttpNetAcion::GetPlayerDataNetAction(const std::string& answer) {
    const auto data = DataOf<ResponsePlayerData>(answer, LogError("GetPlayerDataNetAction错误"));
    if (!data) return;
    std::vector<PlayerDataItem> items;
    for (const auto& [key, json] : data->data) {
        const int* version = data->version.Find(key);
        if (!version) CLog::Log("GameData:[" + key + "]数据的服务器版本未找到");
        items.push_back({key, json, version ? *version : 0});
    }
    GameDataVersionMgr::Instance().ReceivePlayerData(items);
}

void HttpNetAcion::GetOtherPlayerDataNetAction(const std::string& answer) {
    if (const auto data = DataOf<ResponseOtherPlayerData>(answer, LogError("GetPlayerDataNetAction错误")))
        MsgDispatcher::SendMessage(GlobalEventType::ReceiveGetOtherGameData, {data->uid, data->data});
}

void HttpNetAcion::ReceiveGameDataVersion(const std::string& answer) {
    if (const auto data = DataOf<ResponseDataVersion>(answer, LogError("ReceiveCutoverLoginData错误")))
        GameDataVersionMgr::Instance().ReceiveServerVersions(data->version);
}

void HttpNetAcion::ReceiveCutoverLoginData(const std::string& answer) {
    const auto data = DataOf<ResponseBindInfo>(answer, LogWarning("ReceiveCutoverLoginData错误"));
    if (!data) return;
    HttpManager::Instance().SetToken(data->token);
    MsgDispatcher::SendMessage(GlobalEventType::ServerBindOver, {answer});
}

void HttpNetAcion::LoginOutNetAction(const std::string& answer) {
    const auto data = DataOf<ResponseLoginOut>(answer, [](int code) {
        CLog::Error("LoginOutNetActionc错误" + ToText(code));
        MsgDispatcher::SendMessage(GlobalEventType::ReceiveLoginOut, {-1});
    });
    if (data) MsgDispatcher::SendMessage(GlobalEventType::ReceiveLoginOut, {data->state});
}

/// Whoever asked reads the code himself.
void HttpNetAcion::ReceiveForcedBind(const std::string& answer) {
    MsgDispatcher::SendMessage(GlobalEventType::ServerBindOver, {answer});
}

void HttpNetAcion::DataUploadedNetAction(const std::string& answer) {
    IResponseData envelope;
    FromJson(answer, envelope);
    if (envelope.code != 0) return CLog::Error("DataUploadedNetAction错误" + ToText(envelope.code));
    MsgDispatcher::SendMessage(GlobalEventType::ReceiveDataUploaded);
}

void HttpNetAcion::ReceiveUserAttachment(const std::string& answer) {
    if (const auto data = DataOf<ResponseGetAttachement>(answer, LogError("LoginNetAction错误")))
        MsgDispatcher::SendMessage(GlobalEventType::ReceiveUserAttachment, {data->list});
}

void HttpNetAcion::SetResponseActcion(HttpProtocolType protocol, ResponseAction action) {
    responseActions[protocol].push_back(std::move(action));
}

void HttpNetAcion::RemoveResponseActcion(HttpProtocolType protocol, const ResponseAction& action) {
    auto* actions = responseActions.Find(protocol);
    if (!actions) return CLog::NetLog("NetHtpp:移除失败，集合为空");
    for (size_t i = actions->size(); i-- > 0;) {
        const bool same = (*actions)[i] == action;
        CLog::NetLog("action == handList[i]:" + ToText(same));
        if (same) actions->erase(actions->begin() + static_cast<ptrdiff_t>(i));
    }
}

const std::vector<HttpNetAcion::ResponseAction>* HttpNetAcion::GetResponseActions(HttpProtocolType protocol) {
    const auto* actions = responseActions.Find(protocol);
    if (!actions) CLog::Warning(Format("NetHtpp:协议号{0} 没有找到相应的处理函数了", protocol));
    return actions;
}

}  // namespace GameFramework::Net::Http
