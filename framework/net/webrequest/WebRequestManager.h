#pragma once
#include "engine/base/Json.h"
#include "framework/net/KeptTasks.h"
#include "framework/net/webrequest/WebRequestAgent.h"

namespace GameFramework::WebRequest {

// What a request's callback gets, with these numbers. A record is valid during the call only.
constexpr int RequestStarted = 0, RequestSucceeded = 1, RequestFailed = 2;

struct WebRequestBaseEventArgs : GameFrameworkEventArgs {
    int SerialId = 0;
    std::string WebRequestUri;
    Value UserData;
    explicit WebRequestBaseEventArgs(const WebRequestTask& task)
        : SerialId(task.SerialId), WebRequestUri(task.WebRequestUri), UserData(task.UserData) {}
    void Clear() override { SerialId = 0, WebRequestUri.clear(), UserData = {}; }
};
struct WebRequestStartEventArgs : WebRequestBaseEventArgs {
    using WebRequestBaseEventArgs::WebRequestBaseEventArgs;
};
struct WebRequestSuccessEventArgs : WebRequestBaseEventArgs {
    WebRequestSuccessEventArgs(const WebRequestTask& task, std::string bytes)
        : WebRequestBaseEventArgs(task), bytes(std::move(bytes)) {}
    const std::string& GetWebResponseBytes() const { return bytes; }
    void Clear() override { WebRequestBaseEventArgs::Clear(), bytes.clear(); }

private:
    std::string bytes;
};
struct WebRequestFailureEventArgs : WebRequestBaseEventArgs {
    std::string ErrorMessage;
    WebRequestFailureEventArgs(const WebRequestTask& task, std::string message)
        : WebRequestBaseEventArgs(task), ErrorMessage(std::move(message)) {}
    void Clear() override { WebRequestBaseEventArgs::Clear(), ErrorMessage.clear(); }
};

struct RequestOptions {
    std::string postData{};  // empty: a GET
    int priority = 0;        // the larger is sent earlier
    Value userData{};        // comes back with every event
};

/// Sends the app's small requests, each when an agent is free, and answers on the main thread: `RequestStarted` when it
/// goes out, then one of the other two. Nothing is tried again.
class WebRequestManager : public Component {
public:
    using Result = TaskBase::Result;

    /// Made at the first use; outlives scenes and games.
    static WebRequestManager& Instance();
    /// Null when there is none; never makes one.
    static WebRequestManager* TryGet() { return instance.Get(); }

    /// Answers the request's serial id.
    int AddWebRequest(const std::string& uri, Result callBack, RequestOptions options = {});
    /// Posts a record as JSON; without one it is a GET.
    template <class Record>
    int AddWebRequest(const std::string& uri, const Record* record, Result callBack, Value userData = {}) {
        std::string json = record ? ToJson(*record) : "";
        WarnOfLongBody(uri, json);
        return AddWebRequest(uri, std::move(callBack), {.postData = std::move(json), .userData = std::move(userData)});
    }
    /// Nothing is told of a request that was taken back.
    bool RemoveWebRequest(int serialId) { return pool.RemoveTask(serialId); }
    void RemoveAllWebRequests() { pool.RemoveAllTasks(); }
    std::vector<TaskInfo> GetAllWebRequestInfos() const { return pool.GetAllTaskInfos(); }

    /// A header of all requests from now on. What is secret belongs to one server: it goes to addresses below `onlyTo`.
    void SetRequestHeader(const std::string& name, const std::string& value, const std::string& onlyTo = {});
    void ClearRequestHeader() { sharedHeaders.Clear(); }

    /// A server that has kept the player waiting is not waited for again in the next minutes.
    void NoteSilence(const std::string& server) { silentUntil.Put(server, Clock::I().unscaledTime + 300); }
    bool IsSilent(const std::string& server) const {
        const double* until = silentUntil.Find(server);
        return until && Clock::I().unscaledTime < *until;
    }

    float Timeout = 30;  // seconds, for requests from now on
    int WorkingTaskCapacity() const { return pool.Capacity; }
    void SetWorkingTaskCapacity(int capacity) { pool.Capacity = capacity; }
    int TotalAgentCount() const { return pool.TotalAgentCount(); }
    int FreeAgentCount() const { return pool.FreeAgentCount(); }
    int WorkingAgentCount() const { return pool.WorkingAgentCount(); }
    int WaitingTaskCount() const { return pool.WaitingTaskCount(); }

    void AddWebRequestAgentHelper(WebRequestAgentHelperBase* helper);
    void Shutdown();
    void OnUpdate() override;

protected:
    void OnDestroyed() override { pool.RemoveAllTasks(); }

private:
    static void WarnOfLongBody(const std::string& uri, const std::string& json);
    bool HasRoom() const;

    struct SharedHeader {
        std::string value, onlyTo;
    };
    OrderedMap<std::string, SharedHeader> sharedHeaders;
    OrderedMap<std::string, double> silentUntil;
    KeptTasks<WebRequestTask> tasks;
    TaskPool<WebRequestTask> pool;
    static inline int lastSerialId = 0;
    static inline Ref<WebRequestManager> instance;
};

}  // namespace GameFramework::WebRequest
