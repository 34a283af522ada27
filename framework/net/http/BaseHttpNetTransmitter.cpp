#include "framework/net/http/BaseHttpNetTransmitter.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/net/http/HttpManager.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/AES.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/SendReport.h"

namespace GameFramework::Net::Http {

using namespace GameFramework::WebRequest;
using Tools::AES;

namespace {

/// Requests and answers without tokens, records and ids of people: the log may show these.
bool MayBeShown(HttpProtocolType protocol, bool isAnswer) {
    using enum HttpProtocolType;
    return protocol == Version || protocol == DataUploaded || protocol == (isAnswer ? UpLoadPlayerData : GetPlayerData);
}

std::string Shown(HttpProtocolType protocol, const std::string& text, bool isAnswer) {
    constexpr size_t most = 4000;
    return MayBeShown(protocol, isAnswer) && text.size() <= most ? text : ToText(text.size()) + " bytes";
}

void Tell(const char* event, const Args& args) {
    Guarded(event, [&] { MsgDispatcher::SendMessage(event, args); });
}

void Report(int errorCode, const std::string& what) {
    ZephSDK::SendReport(&ZephSDK::ReportManager::NewReport_login_nethttperror, [&](auto& record) {
        record.login_errorcode = errorCode;
        record.login_uid = what;
    });
}

/// Any other JSON than an answer would read as a success.
bool IsAnswer(const std::string& text) {
    JsonDocument document;
    if (!document.Parse(text)) return false;
    const JsonNode root = document.Root();
    return !root["code"].IsNull() || !root["msg"].IsNull() || !root["data"].IsNull();
}

}  // namespace

void BaseHttpNetTransmitter::AddHttpProtocol(HttpProtocolType protocol, const std::string& url, Handler handler) {
    if (!urlTable.Add(protocol, url))
        return CLog::NetLog(Format("[{0}]添加协议失败，重复的协议ID[{1}]", id, static_cast<int>(protocol)));
    handlerTable.Put(protocol, std::move(handler));
}

void BaseHttpNetTransmitter::Dispose() {
    urlTable.Clear();
    handlerTable.Clear();
    isDisposed = true;
}

int BaseHttpNetTransmitter::SendText(HttpProtocolType protocol, const std::string& json) {
    const auto refuse = [](const std::string& why) { return CLog::NetLog(why), -1; };
    if (isDisposed) return refuse(Format("http发射器[{0}]已经摧毁", id));
    const std::string* url = urlTable.Find(protocol);
    if (!url) return refuse(Format("[{0}]未找到协议号[{1}] 的地址URL", id, static_cast<int>(protocol)));
    if (url->empty()) return refuse(Format("[{0}]协议号[{1}]的地址为空", id, static_cast<int>(protocol)));
    if (CLog::GetIsShowLog())
        CLog::NetLog(Format("[{0}]Send:[{1}] URL[{2} 内容：{3}] ", id, static_cast<int>(protocol), *url,
                            Shown(protocol, json, false)));

    WebRequestManager& requests = WebRequestManager::Instance();
    const auto callBack =
        scope.Guard([this](int outcome, GameFrameworkEventArgs* args) { OnWebRequestEvent(outcome, args); });
    const Value userData = static_cast<int>(protocol);
    if (!Enciphers(protocol)) return requests.AddWebRequest(*url, callBack, {.postData = json, .userData = userData});

    RequestEncryptData envelope;
    if (!json.empty()) {
        const std::string& key = HttpManager::NetKey();
        const auto enciphered = key.empty() ? std::nullopt : AES::Encrypt(json, key);
        if (!enciphered) return refuse(Format("[{0}]Send:[{1}] can't be enciphered", id, static_cast<int>(protocol)));
        envelope.encrypt = *enciphered;
    }
    return requests.AddWebRequest(*url, &envelope, callBack, userData);
}

void BaseHttpNetTransmitter::OnWebRequestEvent(int outcome, GameFrameworkEventArgs* args) {
    if (outcome == RequestStarted) return;
    if (isDisposed) return CLog::NetLog(Format("http发射器[{0}]已经摧毁", id));
    const auto& about = static_cast<const WebRequestBaseEventArgs&>(*args);
    const auto protocol = static_cast<HttpProtocolType>(about.UserData.Get<int>());
    if (outcome == RequestFailed)
        OnFailure(protocol, static_cast<const WebRequestFailureEventArgs&>(about).ErrorMessage, about.WebRequestUri,
                  about.SerialId);
    else
        OnAnswer(protocol, static_cast<const WebRequestSuccessEventArgs&>(about).GetWebResponseBytes(),
                 about.WebRequestUri, about.SerialId);
}

void BaseHttpNetTransmitter::OnFailure(HttpProtocolType protocol, const std::string& error, const std::string& url,
                                       int serialId) {
    Tell(GlobalEventType::HttpWebRequestError, {error, url, static_cast<int>(protocol), serialId});
    Report(-9999, error);
    CLog::Warning(Format("NetHtpp:[{0}]协议号{1} 请求错误:{2} Url={3}", id, protocol, error, url));
}

std::optional<std::string> BaseHttpNetTransmitter::Decipher(const std::string& text) const {
    ResponseEncryptData envelope;
    if (!FromJson(text, envelope) || envelope.encrypt.empty()) return text;  // servers may answer openly
    return AES::Decrypt(envelope.encrypt, HttpManager::NetKey());
}

void BaseHttpNetTransmitter::OnAnswer(HttpProtocolType protocol, const std::string& bytes, const std::string& url,
                                      int serialId) {
    const auto text = Enciphers(protocol) ? Decipher(bytes) : bytes;
    if (!text) CLog::Log("解密失败");
    if (!text || !IsAnswer(*text)) return OnFailure(protocol, "the answer can't be read", url, serialId);
    CLog::NetLog(Format("[{0}]：[{1}]收到服务器响应:[{2}]", id, protocol, Shown(protocol, *text, true)));

    IResponseData answer;
    FromJson(*text, answer);
    if (answer.code != 0) {
        Tell(GlobalEventType::HttpServerErrorCode, {answer.code, answer.msg, static_cast<int>(protocol), serialId});
        CLog::Warning(
            Format("NetHtpp:[{0}]错误的响应：协议ID[{1}]Code:{2} Msg:{3}", id, protocol, answer.code, answer.msg));
        Report(answer.code, EnumName(protocol));
    } else {
        Tell(GlobalEventType::HttpServerSuccess, {serialId});
    }
    const Handler* registered = handlerTable.Find(protocol);
    if (const Handler handler = registered ? *registered : nullptr) handler(*text);
}

}  // namespace GameFramework::Net::Http
