#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

/// One delivery to the chat group: its requests, one after the other. It lives until the last has answered.
class FeiShuOrderBase : public std::enable_shared_from_this<FeiShuOrderBase> {
public:
    virtual ~FeiShuOrderBase() = default;
    virtual void Execute() = 0;

protected:
    virtual void OnRequestFailed(const std::string& message);
    std::function<void(std::string)> Failed() {
        return [self = shared_from_this()](const std::string& message) { self->OnRequestFailed(message); };
    }
};

/// Whoever delivers needs a token first; a new one each time.
class FeiShuOrderTokenBase : public FeiShuOrderBase {
public:
    std::string appId, appSecret, token;
    void Execute() override;

protected:
    virtual void OnTokenReady(const std::string& token) = 0;

private:
    void OnTokenReceived(const std::string& received);
};

class FeiShuOrderSendLogMsgToChat : public FeiShuOrderTokenBase {
public:
    std::string chatId, logText;
    /// Without the blanks that a chat only wastes lines on.
    static std::string Tightened(std::string_view text);

protected:
    void OnTokenReady(const std::string& token) override;
};

class FeiShuOrderSendLogTextFileToChat : public FeiShuOrderTokenBase {
public:
    std::string chatId, logText;

protected:
    void OnTokenReady(const std::string& token) override;

private:
    void OnFileUploaded(const std::string& fileKey);
};

}  // namespace CommonGameModule::Debugger
