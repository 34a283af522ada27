/*
 * Chains the requests of one delivery. Execute fetches a token, OnTokenReady of the concrete order
 * sends the message or uploads the file, and the file order sends the resulting key in a third
 * request. Each callback holds a shared pointer to its order, so an order must be made with
 * make_shared. A failed request ends the chain with a log line and a toast.
 */
#include "debug/upload/FeiShuOrders.h"

#include "debug/upload/FeiShuApi.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Debugger {

void FeiShuOrderBase::OnRequestFailed(const std::string& message) {
    CLog::Warning("飞书：请求失败: " + message);
    ZephSDK::SDKToolManager::Instance().ShowToast(message);
}

void FeiShuOrderTokenBase::Execute() {
    // The captured self keeps the order alive until the answer; this merely shortens the member
    // call.
    FeiShuApi::RequestToken(
        appId, appSecret, [this, self = shared_from_this()](const std::string& received) { OnTokenReceived(received); },
        Failed());
}

void FeiShuOrderTokenBase::OnTokenReceived(const std::string& received) {
    // Stored because the file order needs the token again after its upload.
    token = received;
    OnTokenReady(token);
}

std::string FeiShuOrderSendLogMsgToChat::Tightened(std::string_view text) {
    // A no-break space is two bytes in UTF-8, so it is replaced as a string, not by the byte
    // filter below. Line feeds stay.
    std::string tight = Replace(text, "\u00A0", "");
    std::erase_if(tight, [](char c) { return c == '\r' || c == '\t' || c == ' '; });
    return tight;
}

void FeiShuOrderSendLogMsgToChat::OnTokenReady(const std::string& ready) {
    FeiShuApi::RequestSendChat_Text(
        ready, chatId, FeiShuApi::GetMsgTitle() + logText, [self = shared_from_this()] { CLog::Log("发送消息成功"); },
        Failed());
}

void FeiShuOrderSendLogTextFileToChat::OnTokenReady(const std::string& ready) {
    FeiShuApi::RequestUploadTextFile(
        ready, logText, FeiShuApi::GetLogFileName(),
        [this, self = shared_from_this()](const std::string& fileKey) { OnFileUploaded(fileKey); }, Failed());
}

void FeiShuOrderSendLogTextFileToChat::OnFileUploaded(const std::string& fileKey) {
    FeiShuApi::RequestSendChat_File(
        token, chatId, fileKey,
        [self = shared_from_this()] {
            constexpr const char* done = "日志文本文件发送到飞书群发送成功";
            CLog::Log(done);
            ZephSDK::SDKToolManager::Instance().ShowToast(done);
        },
        Failed());
}

}  // namespace CommonGameModule::Debugger
