/*
 * Talks to the chat service over HTTP and builds the texts that are sent. Each request puts its
 * body together and hands it to Post, which sends it under the lasting FeishuSender and sorts the
 * answer into success or error. The calls build on each other: the token from the first goes into
 * the others, and the file key from an upload goes into the file message. The mini-game symbol is
 * the one text that is remembered between calls.
 */
#include "debug/upload/FeiShuApi.h"

#include "debug/upload/Encryption.h"
#include "debug/upload/ZipArchive.h"
#include "engine/assets/AppKeys.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "engine/scene/Scenes.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/time/DateTime.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"

using GameFramework::AppSetting;
using GameFramework::DateTime;
using ZephSDK::AppInfoManager;

namespace CommonGameModule::Debugger {

// --- where requests run ---

FeishuSender& FeishuSender::Instance() {
    // Add has to run OnCreated before it returns, since that is where the instance read below is
    // set.
    if (!instance) SceneObject::Make("FeishuSender")->Add<FeishuSender>();
    return *instance;
}

void FeishuSender::OnCreated() {
    // A second sender removes its own object and leaves the first in charge.
    if (instance) return Destroy(Owner());
    instance = this;
    Scenes::KeepAlways(Owner());
}

std::string FeiShuApi::Host() {
    const std::string host = AppKeys::Has("logUploadHost") ? AppKeys::Get("logUploadHost") : "";
    // The colon belongs to the test, so a longer host name that merely starts with "localhost"
    // doesn't pass. What fits neither form comes back as an empty text, just like a missing
    // setting, and FeiShuTools takes that as switched off.
    const bool isHere = host.starts_with("http://127.0.0.1:") || host.starts_with("http://localhost:");
    return host.starts_with("https://") || isHere ? host : "";
}

namespace {

// The members carry the names that the service expects in its JSON, so renaming one changes the
// request.
struct TokenRequest {
    std::string app_id, app_secret;
    FIELDS(app_id, app_secret)
};
struct MessageRequest {
    std::string receive_id, content, msg_type;
    FIELDS(receive_id, content, msg_type)
};

constexpr const char* jsonType = "application/json;charset=utf-8";

std::pair<std::string, std::string> Authorization(const std::string& token) {
    return {"Authorization", "Bearer " + token};
}

/// Sends, logs what came back without its secrets, and hands on only a reply that says it worked.
template <class TReply>
void Post(const char* path, std::string body, std::vector<std::pair<std::string, std::string>> headers,
          const char* what, std::function<void(const TReply&)> done, FeiShuApi::OnError error) {
    // The reply type decides which fields are read; it needs the code and msg of MsgBase.
    WebCall call{
        .address = FeiShuApi::Host() + path, .method = "POST", .body = std::move(body), .headers = std::move(headers)};
    call.timeoutSeconds = 30;
    // The answer comes after Post has returned, so the callbacks are captured by copy. The label
    // is captured as a bare pointer and must therefore be a literal.
    WebRequest::Send(std::move(call), FeishuSender::Instance().scope.Guard([=](const WebAnswer& answer) {
        // Three hurdles in turn: the transfer, the parsing, then the service's own code. Each one
        // that fails calls error and returns, so done is reached only when all three hold.
        if (!answer.Ok()) return error(answer.Error());
        TReply reply;
        std::string fault;
        if (!FromJson(answer.body, reply, &fault)) return error("回复无法解析");
        // This text is also the error message, for instance "code:5,msg:denied".
        const std::string result = Format("code:{0},msg:{1}", reply.code, reply.msg);
        CLog::Log(Format("飞书：{0}返回: {1}", what, result));
        if (reply.code != 0) return error(result);
        done(reply);
    }));
}

}  // namespace

// --- the requests ---

void FeiShuApi::RequestToken(const std::string& appId, const std::string& appSecret, OnText done, OnError error) {
    // The app id is logged, the secret isn't.
    CLog::Log("飞书：请求token: " + appId);
    Post<Msg_tenant_access_token>(
        "/open-apis/auth/v3/tenant_access_token/internal", ToJson(TokenRequest{appId, appSecret}),
        {{"Content-Type", jsonType}}, "请求token",
        [done, error](const Msg_tenant_access_token& reply) {
            // A reply with code 0 but no token counts as a failure, so that done never gets an
            // empty one.
            if (reply.tenant_access_token.empty()) return error("没有收到token");
            done(reply.tenant_access_token);
        },
        error);
}

void FeiShuApi::RequestUploadTextFile(const std::string& token, const std::string& text, const std::string& fileName,
                                      OnText done, OnError error) {
    const std::string zip = ZipArchive(fileName + ".txt", text);
    // A new id for each upload makes it very unlikely that the boundary turns up within the packed
    // bytes.
    const std::string boundary = "log-" + Device::NewGuid();
    // A part is the boundary line, its header lines, an empty line and the content. The caller can
    // add a header by putting a line break into facts, as the file part does for its content type.
    const auto part = [&](const std::string& facts, const std::string& content) {
        return "--" + boundary + "\r\nContent-Disposition: form-data; " + facts + "\r\n\r\n" + content + "\r\n";
    };
    // The closing boundary has two more dashes at its end, which tell the server that no part
    // follows.
    std::string body = part("name=\"file_type\"", "stream") + part("name=\"file_name\"", fileName + ".zip") +
                       part("name=\"file\"; filename=\"log.zip\"\r\nContent-Type: application/octet-stream", zip) +
                       "--" + boundary + "--\r\n";
    // Logs the packed size before the original one.
    CLog::Log(Format("飞书：请求上传文本文件: {0}.txt,文件大小:{1},压缩前大小:{2}", fileName, zip.size(), text.size()));
    Post<Msg_files>(
        "/open-apis/im/v1/files", std::move(body),
        {Authorization(token), {"Content-Type", "multipart/form-data; boundary=" + boundary}}, "请求上传文本文件",
        [done, error](const Msg_files& reply) {
            if (reply.data.file_key.empty()) return error("没有收到文件标识");
            done(reply.data.file_key);
        },
        error);
}

void FeiShuApi::RequestSendChat_Text(const std::string& token, const std::string& chatId, const std::string& text,
                                     OnDone done, OnError error) {
    // The member name goes with the kind: a text message holds "text", a file message "file_key".
    SendMessage(token, chatId, "text", "text", text, std::move(done), std::move(error));
}

void FeiShuApi::RequestSendChat_File(const std::string& token, const std::string& chatId, const std::string& fileKey,
                                     OnDone done, OnError error) {
    SendMessage(token, chatId, "file", "file_key", fileKey, std::move(done), std::move(error));
}

/// The content is JSON within JSON.
void FeiShuApi::SendMessage(const std::string& token, const std::string& chatId, const char* kind, const char* member,
                            const std::string& content, OnDone done, OnError error) {
    // The content "hi" becomes {"text":"hi"} here. The outer ToJson then writes that as a string
    // with escaped quotes, which is the form the service wants.
    const OrderedMap<std::string, std::string> inner{{member, content}};
    std::string body = ToJson(MessageRequest{chatId, ToJson(inner), kind});
    // Only the size is logged, so the message text doesn't end up in the log.
    CLog::Log(Format("飞书：请求发送消息: {0} bytes", body.size()));
    Post<Msg_messages>(
        "/open-apis/im/v1/messages?receive_id_type=chat_id", std::move(body),
        {Authorization(token), {"Content-Type", jsonType}}, "请求发送消息", [done](const Msg_messages&) { done(); },
        error);
}

// --- the texts ---

std::string FeiShuApi::GetMsgTitle() {
    // The line break at the end puts the log text that follows on a line of its own.
    return Format("平台：{0}，设备ID：{1}，包名：{2}，工程名：{3}，版本：{4}，时间：{5}，推送单条信息\n",
                  GetPlatformLabel(), AppInfoManager::GetDeviceId(), AppInfoManager::GetPackageName(),
                  AppSetting::MineGameName(), AppInfoManager::GetVersionName(), DateTime::Now().Text("MM-dd-HH:mm:ss"));
}

std::string FeiShuApi::GetLogFileName() {
    return Format("{0}_{1}_{2}_{3}_Logs_{4}", GetPlatformLabel(), AppInfoManager::GetDeviceId(),
                  AppSetting::MineGameName(), AppInfoManager::GetVersionName(), DateTime::Now().Text("MM-dd-HH:mm:ss"));
}

std::string FeiShuApi::GetPlatformLabel() {
    // The symbol "XYX_A" gives "Android_XYX_A"; without one it is plain "Android".
    const std::string symbol = GetMiniGameDefineSymbol();
    return symbol.empty() ? "Android" : "Android_" + symbol;
}

std::string FeiShuApi::GetMiniGameDefineSymbol() {
    // Once a symbol is found, later calls skip the asset. As long as none is found, each call
    // loads and deciphers it again.
    const auto* text = defineSymbol.empty() ? BuiltIn::Load<TextAsset>("DefineSymbols") : nullptr;
    if (!text || text->text.empty()) return defineSymbol;
    try {
        // The first piece with the prefix wins: "A;XYX_B;XYX_C" gives "XYX_B".
        for (const std::string& piece : Split(Encryption::Decrypt(text->text), ';'))
            if (piece.starts_with("XYX_")) return defineSymbol = piece;
    } catch (const std::exception&) {  // built with another key: no mini-game that we know of
    }
    return defineSymbol;
}

}  // namespace CommonGameModule::Debugger
