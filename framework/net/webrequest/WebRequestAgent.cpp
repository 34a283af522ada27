#include "framework/net/webrequest/WebRequestAgent.h"

#include "sdk/managers/ReportManager.h"

namespace GameFramework::WebRequest {

void WebRequestTask::Clear() {
    TaskBase::Clear();
    Status = WebRequestTaskStatus::Todo;
    WebRequestUri.clear();
    PostData.clear();
    Timeout = 0;
    UserData = {};
}

WebRequestAgent::WebRequestAgent(WebRequestAgentHelperBase* helper) : helper(helper) {
    if (!helper) throw GameFrameworkException("Web request agent helper is invalid.");
}

void WebRequestAgent::Initialize() {
    FreeWaitTimes = 0;
    helper->WebRequestAgentHelperComplete.Add(Bind<&WebRequestAgent::OnWebRequestAgentHelperComplete>(this));
    helper->WebRequestAgentHelperError.Add(Bind<&WebRequestAgent::OnWebRequestAgentHelperError>(this));
}

StartTaskStatus WebRequestAgent::Start(WebRequestTask* started) {
    if (!started) throw GameFrameworkException("Task is invalid.");
    task = started;
    task->Status = WebRequestTaskStatus::Doing;
    WebRequestAgentStart(*this);
    if (started->SerialId == 0) return StartTaskStatus::UnknownError;  // whoever heard of the start has taken it back
    if (task->PostData.empty())
        helper->Request(task->WebRequestUri, task->HttpHead);
    else
        helper->Request(task->WebRequestUri, task->PostData, task->HttpHead);
    waitTime = 0;
    return StartTaskStatus::CanResume;
}

void WebRequestAgent::Update(float, float realElapseSeconds) {
    if (task->Status != WebRequestTaskStatus::Doing) return;
    waitTime += realElapseSeconds;
    if (waitTime < task->Timeout) return;
    Guarded("network report", [&] {
        ZephSDK::ReportManager::Instance().ReportGameNetInfo(0, task->WebRequestUri, "0", 0, "Timeout",
                                                             ToInt(task->Timeout * 1000));
    });
    WebRequestAgentHelperErrorEventArgs args("Timeout");
    OnWebRequestAgentHelperError(args);
}

void WebRequestAgent::OnWebRequestAgentHelperComplete(WebRequestAgentHelperCompleteEventArgs& args) {
    WebRequestTask* ended = task;
    if (!ended) return;
    helper->Reset();
    ended->Status = WebRequestTaskStatus::Done;
    ended->Done = true;  // also where the callback throws
    WebRequestAgentSuccess(*this, args.GetWebResponseBytes());
}

void WebRequestAgent::OnWebRequestAgentHelperError(WebRequestAgentHelperErrorEventArgs& args) {
    WebRequestTask* ended = task;
    if (!ended) return;
    helper->Reset();
    ended->Status = WebRequestTaskStatus::Error;
    ended->Done = true;
    WebRequestAgentFailure(*this, args.ErrorMessage);
}

void WebRequestAgent::Reset() {
    if (helper) helper->Reset();
    task = nullptr;
    waitTime = 0;
}

void WebRequestAgent::Shutdown() {
    Reset();
    if (!helper) return;
    helper->WebRequestAgentHelperComplete.Remove(Bind<&WebRequestAgent::OnWebRequestAgentHelperComplete>(this));
    helper->WebRequestAgentHelperError.Remove(Bind<&WebRequestAgent::OnWebRequestAgentHelperError>(this));
    helper->Shutdown();
}

}  // namespace GameFramework::WebRequest
