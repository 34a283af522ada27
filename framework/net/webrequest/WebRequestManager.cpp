#include "framework/net/webrequest/WebRequestManager.h"

#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"

namespace GameFramework::WebRequest {

namespace {

void Tell(const WebRequestTask& task, int event, GameFrameworkEventArgs& args) {
    if (const auto callBack = task.ResultCallBack)
        Guarded("answer of " + task.WebRequestUri, [&] { callBack(event, &args); });
}

bool IsBelow(const std::string& uri, const std::string& place) {
    return place.empty() || (uri.starts_with(place) && (place.ends_with('/') || uri[place.size()] == '/'));
}

}  // namespace

WebRequestManager& WebRequestManager::Instance() {
    if (!instance) instance = Helper::FindOrCreate<WebRequestManager>();
    return *instance;
}

int WebRequestManager::AddWebRequest(const std::string& uri, Result callBack, RequestOptions options) {
    if (uri.empty()) throw GameFrameworkException("无效的web地址");
    if (pool.FreeAgentCount() == 0 && HasRoom())
        AddWebRequestAgentHelper(Helper::CreateHelper<EngineWebRequestAgentHelper>());
    WebRequestTask* task = tasks.Add(std::make_unique<WebRequestTask>());
    task->Initialize(++lastSerialId, options.priority, std::move(callBack));
    task->WebRequestUri = uri;
    task->PostData = std::move(options.postData);
    task->Timeout = Timeout;
    task->UserData = std::move(options.userData);
    for (const auto& [name, header] : sharedHeaders)
        if (IsBelow(uri, header.onlyTo)) task->HttpHead.Put(name, header.value);
    pool.AddTask(task);
    return task->SerialId;
}

void WebRequestManager::WarnOfLongBody(const std::string& uri, const std::string& json) {
    constexpr size_t most = 14336;
    if (json.size() > most && CLog::GetIsShowLog())
        CLog::Error(uri +
                    "传输的数据大于14KB，请优化数据存储:" + ToText(json.size()));  // the text itself is the player's
}

void WebRequestManager::SetRequestHeader(const std::string& name, const std::string& value, const std::string& onlyTo) {
    CLog::NetLog("SetRequestHeader:" + name);
    sharedHeaders.Put(name, {value, onlyTo});
}

bool WebRequestManager::HasRoom() const {
    if (pool.TotalAgentCount() < pool.Capacity) return true;
    CLog::FrameworkLog(Format("当前任务池最大任务代理数量为[{0}],已达到最大上线", pool.Capacity));
    return false;
}

void WebRequestManager::AddWebRequestAgentHelper(WebRequestAgentHelperBase* helper) {
    if (!HasRoom()) return;
    const auto agent = std::make_shared<WebRequestAgent>(helper);
    agent->WebRequestAgentStart = [](WebRequestAgent& started) {
        WebRequestStartEventArgs args(*started.Task());
        Tell(*started.Task(), RequestStarted, args);
    };
    agent->WebRequestAgentSuccess = [](WebRequestAgent& done, std::string& bytes) {
        WebRequestSuccessEventArgs args(*done.Task(), std::move(bytes));
        Tell(*done.Task(), RequestSucceeded, args);
    };
    agent->WebRequestAgentFailure = [](WebRequestAgent& failed, const std::string& message) {
        WebRequestFailureEventArgs args(*failed.Task(), message);
        Tell(*failed.Task(), RequestFailed, args);
    };
    pool.AddAgent(agent);
}

void WebRequestManager::OnUpdate() {
    pool.Update(Clock::I().delta, Clock::I().unscaledDelta);
    tasks.Sweep();
}

void WebRequestManager::Shutdown() {
    pool.Shutdown();
    instance = nullptr;
    DestroyNow(Owner());  // whoever asks next gets a new one
}

}  // namespace GameFramework::WebRequest
