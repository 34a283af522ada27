#include "framework/net/webrequest/WebRequestAgentHelper.h"

#include "engine/scene/Scenes.h"
#include "framework/net/http/HttpManager.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/ReportManager.h"

namespace GameFramework::WebRequest {

namespace {
constexpr const char* jsonType = "application/json;charset=UTF-8";
}

void WebRequestAgentHelperBase::OnCreated() { Scenes::KeepAlways(Owner()); }

void EngineWebRequestAgentHelper::Request(const std::string& uri, const Headers& headers) {
    if (!HasHandlers()) return CLog::Error("Web request agent helper handler is invalid.");
    Send({.address = uri, .headers = {{"Content-Type", jsonType}}}, headers);
}

void EngineWebRequestAgentHelper::Request(const std::string& uri, const std::string& postData, const Headers& headers) {
    if (!HasHandlers()) return;
    WebCall call{.address = uri, .method = "POST", .body = postData, .headers = {{"Content-Type", jsonType}}};
    if (Net::Http::HttpManager::isEncrypt) call.headers.emplace_back("X-Encrypted", "true");
    Send(std::move(call), headers);
}

void EngineWebRequestAgentHelper::Send(WebCall call, const Headers& headers) {
    Reset();
    for (const auto& [name, value] : headers) call.headers.emplace_back(name, value);
    call.timeoutSeconds = 0;    // the agent counts
    call.mostBytes = 16 << 20;  // what is longer is nothing that a frame could read
    address = call.address;
    startTime = Clock::I().unscaledTime;
    request =
        engine::WebRequest::Send(std::move(call), scope.Guard([this](const WebAnswer& given) { answer = given; }));
}

void EngineWebRequestAgentHelper::Reset() {
    std::exchange(request, {}).Abort();
    answer.reset();
}

void EngineWebRequestAgentHelper::Shutdown() {
    CLog::Log("摧毁下载辅助器");
    Reset();
    Destroy(Owner());
}

void EngineWebRequestAgentHelper::OnUpdate() {
    if (!answer) return;
    WebAnswer given = std::move(*std::exchange(answer, std::nullopt));
    const bool connected = given.connectionError.empty();
    const std::string error = given.Ok()  ? ""
                              : connected ? "HTTP error " + ToText(given.status)
                                          : given.connectionError;
    const int milliseconds = ToInt((Clock::I().unscaledTime - startTime) * 1000);
    Guarded("network report", [&] {
        ZephSDK::ReportManager::Instance().ReportGameNetInfo(0, address, given.Ok() ? "1" : "0",
                                                             given.Ok()  ? 0
                                                             : connected ? 2
                                                                         : 1,
                                                             error, milliseconds);
    });
    if (given.Ok()) {
        WebRequestAgentHelperCompleteEventArgs args(std::move(given.body));
        WebRequestAgentHelperComplete(args);
    } else {
        WebRequestAgentHelperErrorEventArgs args(error);
        WebRequestAgentHelperError(args);
    }
}

}  // namespace GameFramework::WebRequest
