#pragma once
#include "engine/base/Base.h"
#include "engine/scene/Component.h"

namespace CommonGameModule::Debugger {

/// What the chat service answers. Without a `code` it is no success.
struct MsgBase {
    int code = -1;
    std::string msg;
    FIELDS(code, msg)
};
struct Msg_tenant_access_token : MsgBase {
    std::string tenant_access_token;
    FIELDS_OF(MsgBase, tenant_access_token)
};
struct FileData {
    std::string file_key;
    FIELDS(file_key)
};
struct Msg_files : MsgBase {
    FileData data;
    FIELDS_OF(MsgBase, data)
};
using Msg_messages = MsgBase;

/// The three requests to the chat service, and the texts that go into them. Each ends in exactly one of its callbacks,
/// on the main thread.
class FeiShuApi {
public:
    using OnError = std::function<void(std::string message)>;
    using OnText = std::function<void(std::string text)>;
    using OnDone = std::function<void()>;

    static void RequestToken(const std::string& appId, const std::string& appSecret, OnText done, OnError error);
    static void RequestUploadTextFile(const std::string& token, const std::string& text, const std::string& fileName,
                                      OnText done, OnError error);
    static void RequestSendChat_Text(const std::string& token, const std::string& chatId, const std::string& text,
                                     OnDone done, OnError error);
    static void RequestSendChat_File(const std::string& token, const std::string& chatId, const std::string& fileKey,
                                     OnDone done, OnError error);

    static std::string GetMsgTitle();
    static std::string GetLogFileName();

    /// Where the service is: a setting of the device. Only a server on this machine may do without encryption.
    static std::string Host();

private:
    static void SendMessage(const std::string& token, const std::string& chatId, const char* kind, const char* member,
                            const std::string& content, OnDone done, OnError error);
    static std::string GetPlatformLabel();
    static std::string GetMiniGameDefineSymbol();
    static inline std::string defineSymbol;
};

/// Requests run under this object, which outlives scenes and the console.
class FeishuSender : public Component {
public:
    static FeishuSender& Instance();
    void OnCreated() override;

private:
    static inline Ref<FeishuSender> instance;
};

}  // namespace CommonGameModule::Debugger
