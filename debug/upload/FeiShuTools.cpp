/*
 * Checks the settings, deciphers them and starts an order for each text to be sent. Init has to
 * store the group id first; until then Send only logs and returns. The secret and the group id are
 * deciphered anew for each delivery, so they stay enciphered in the settings and in the static
 * member.
 */
#include "debug/upload/FeiShuTools.h"

#include "debug/core/DebuggerSystemSkinUGUI.h"
#include "debug/upload/Encryption.h"
#include "debug/upload/FeiShuApi.h"
#include "debug/upload/FeiShuOrders.h"
#include "engine/assets/AppKeys.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Debugger {

void FeiShuTools::Init(const DebuggerSystemSetting& setting) {
    CLog::Log(Format("初始化飞书群ID: isNullOrEmpty={0}", setting.chatGroupId().empty()));
    chatGroupId = setting.chatGroupId();
}

template <class TOrder>
void FeiShuTools::Send(const std::string& text) {
    // For the cases that the user should see: the reason is both logged and shown.
    const auto stop = [](const char* why) {
        CLog::Log(why);
        ZephSDK::SDKToolManager::Instance().ShowToast(why);
    };
    // Without a group, sending counts as switched off, hence no toast.
    if (chatGroupId.empty()) {
        CLog::Log("飞书群ID未设置，无法推送");
        return;
    }
    if (FeiShuApi::Host().empty()) return stop("飞书地址未设置，无法推送");
    // The order outlives this function through its callbacks, which need it to be owned by a
    // shared pointer.
    const auto order = std::make_shared<TOrder>();
    try {
        order->appId = AppKeys::Get("logUploadAppId");
        order->appSecret = Encryption::Decrypt(AppKeys::Get("logUploadAppSecret"));
        order->chatId = Encryption::Decrypt(chatGroupId);
    } catch (const std::exception&) {
        return stop("飞书设置无法解密，无法推送");
    }
    order->logText = text;
    order->Execute();
}

void FeiShuTools::SendLogsTextToFeishu(const std::string& text) {
    Send<FeiShuOrderSendLogMsgToChat>(FeiShuOrderSendLogMsgToChat::Tightened(text));
}

void FeiShuTools::SendLogsFileToFeishu(const std::string&, const std::string& text) {
    Send<FeiShuOrderSendLogTextFileToChat>(text);
}

}  // namespace CommonGameModule::Debugger
