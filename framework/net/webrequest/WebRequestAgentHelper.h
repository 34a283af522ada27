#pragma once
#include "engine/device/Web.h"
#include "engine/scene/Component.h"
#include "framework/core/GameFrameworkException.h"

namespace GameFramework::WebRequest {

using Headers = OrderedMap<std::string, std::string>;

/// The records are valid during the call that brings them.
struct WebRequestAgentHelperCompleteEventArgs : GameFrameworkEventArgs {
    explicit WebRequestAgentHelperCompleteEventArgs(std::string bytes) : bytes(std::move(bytes)) {}
    std::string& GetWebResponseBytes() { return bytes; }
    void Clear() override { bytes.clear(); }

private:
    std::string bytes;
};
struct WebRequestAgentHelperErrorEventArgs : GameFrameworkEventArgs {
    explicit WebRequestAgentHelperErrorEventArgs(std::string message) : ErrorMessage(std::move(message)) {}
    std::string ErrorMessage;
    void Clear() override { ErrorMessage.clear(); }
};

/// Carries one request at a time for an agent, and tells it once how that ended.
class IWebRequestAgentHelper {
public:
    virtual ~IWebRequestAgentHelper() = default;
    Event<WebRequestAgentHelperCompleteEventArgs&> WebRequestAgentHelperComplete;
    Event<WebRequestAgentHelperErrorEventArgs&> WebRequestAgentHelperError;

    virtual void Request(const std::string& uri, const Headers& headers) = 0;
    virtual void Request(const std::string& uri, const std::string& postData, const Headers& headers) = 0;
    /// Breaks off what runs; nothing is told of it.
    virtual void Reset() = 0;
    virtual void Shutdown() = 0;

protected:
    bool HasHandlers() const {
        return WebRequestAgentHelperComplete.Count() > 0 && WebRequestAgentHelperError.Count() > 0;
    }
};

/// Outlives the scenes.
class WebRequestAgentHelperBase : public Component, public IWebRequestAgentHelper {
public:
    void OnCreated() override;
};

/// Asks through the engine, and reports to the analytics how each request went.
class EngineWebRequestAgentHelper : public WebRequestAgentHelperBase {
public:
    void Request(const std::string& uri, const Headers& headers) override;
    void Request(const std::string& uri, const std::string& postData, const Headers& headers) override;
    void Reset() override;
    void Shutdown() override;
    void OnUpdate() override;

protected:
    void OnDestroyed() override { Reset(); }

private:
    void Send(WebCall call, const Headers& headers);

    engine::WebRequest request;
    std::string address;
    std::optional<WebAnswer> answer;  // until the next step tells of it
    double startTime = 0;
};

}  // namespace GameFramework::WebRequest
