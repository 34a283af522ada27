#pragma once
#include "framework/core/pools/TaskPool.h"
#include "framework/net/webrequest/WebRequestAgentHelper.h"

namespace GameFramework::WebRequest {

enum class WebRequestTaskStatus : uint8_t { Todo, Doing, Done, Error };

class WebRequestTask : public TaskBase {
public:
    WebRequestTaskStatus Status = WebRequestTaskStatus::Todo;
    std::string WebRequestUri;
    std::string PostData;  // empty: a GET
    float Timeout = 0;     // seconds
    Value UserData;
    Headers HttpHead;

    std::string Description() const override { return WebRequestUri; }
    void Clear() override;
};

/// Sees one request through: hands it to its helper, gives up after its time, and says how it ended.
class WebRequestAgent : public ITaskAgent<WebRequestTask> {
public:
    explicit WebRequestAgent(WebRequestAgentHelperBase* helper);

    std::function<void(WebRequestAgent&)> WebRequestAgentStart;
    std::function<void(WebRequestAgent&, std::string&)> WebRequestAgentSuccess;
    std::function<void(WebRequestAgent&, const std::string&)> WebRequestAgentFailure;

    WebRequestTask* Task() const override { return task; }
    float WaitTime() const { return waitTime; }
    void Initialize() override;
    StartTaskStatus Start(WebRequestTask* task) override;
    void Update(float elapseSeconds, float realElapseSeconds) override;
    void Reset() override;
    void Shutdown() override;

private:
    void OnWebRequestAgentHelperComplete(WebRequestAgentHelperCompleteEventArgs& args);
    void OnWebRequestAgentHelperError(WebRequestAgentHelperErrorEventArgs& args);

    Ref<WebRequestAgentHelperBase> helper;
    WebRequestTask* task = nullptr;
    float waitTime = 0;  // real seconds since the start
};

}  // namespace GameFramework::WebRequest
