#include "framework/net/download/DownloadManager.h"

#include "framework/tools/Utils.h"

namespace GameFramework::Download {

DownloadManager& DownloadManager::Instance() {
    if (!instance) instance = Helper::FindOrCreate<DownloadManager>();
    return *instance;
}

int DownloadManager::AddDownload(const std::string& path, const std::string& uri, int priority, Value userData) {
    if (path.empty()) throw GameFrameworkException("Download path is invalid.");
    if (uri.empty()) throw GameFrameworkException("Download uri is invalid.");
    if (pool.TotalAgentCount() <= pool.Capacity && pool.WaitingTaskCount() >= pool.FreeAgentCount())
        AddDownloadAgentHelper(Helper::CreateHelper<EngineDownloadAgentHelper>());
    DownloadTask* task = tasks.Add(std::make_unique<DownloadTask>());
    task->Initialize(++lastSerialId, priority, {});
    task->DownloadPath = path;
    task->DownloadUri = uri;
    task->FlushSize = FlushSize;
    task->Timeout = Timeout;
    task->UserData = std::move(userData);
    pool.AddTask(task);
    return task->SerialId;
}

int DownloadManager::HaveDownTask(const std::string& uri) const {
    const DownloadTask* found =
        tasks.Find([&](const DownloadTask& task) { return !task.Done && task.DownloadUri == uri; });
    return found ? found->SerialId : -1;
}

void DownloadManager::AddDownloadAgentHelper(DownloadAgentHelperBase* helper) {
    const auto agent = std::make_shared<DownloadAgent>(helper);
    agent->MayStart = [this](const DownloadTask& starting) {
        return !tasks.Find([&](const DownloadTask& task) {
            return task.Status == DownloadTaskStatus::Doing && task.DownloadPath == starting.DownloadPath;
        });
    };
    agent->DownloadAgentStart = [this](DownloadAgent& started) {
        DownloadStart(DownloadStartEventArgs(*started.Task(), started.CurrentLength()));
    };
    agent->DownloadAgentUpdate = [this](DownloadAgent& going, int deltaLength) {
        counter.RecordDownloadedLength(deltaLength);
        if (DownloadUpdate.Count() > 0) DownloadUpdate(DownloadUpdateEventArgs(*going.Task(), going.CurrentLength()));
    };
    agent->DownloadAgentSuccess = [this](DownloadAgent& done, int) {
        DownloadSuccess(DownloadSuccessEventArgs(*done.Task(), done.CurrentLength()));
    };
    agent->DownloadAgentFailure = [this](DownloadAgent& failed, const std::string& message) {
        DownloadFailure(DownloadFailureEventArgs(*failed.Task(), message));
    };
    pool.AddAgent(agent);
}

void DownloadManager::OnUpdate() {
    pool.Update(Clock::I().delta, Clock::I().unscaledDelta);
    tasks.Sweep();
    counter.Update(Clock::I().delta, Clock::I().unscaledDelta);
}

void DownloadManager::Shutdown() {
    pool.Shutdown();
    counter.Shutdown();
    instance = nullptr;
    DestroyNow(Owner());  // whoever asks next gets a new one
}

}  // namespace GameFramework::Download
