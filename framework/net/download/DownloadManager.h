#pragma once
#include "framework/net/download/DownloadAgent.h"
#include "framework/net/download/DownloadCounter.h"
#include "framework/net/KeptTasks.h"

namespace GameFramework::Download {

/// The records are valid during the call that brings them.
struct DownloadBaseEventArgs : GameFrameworkEventArgs {
    int SerialId = 0;
    std::string DownloadPath, DownloadUri;
    int CurrentLength = 0;  // bytes that have come
    Value UserData;
    explicit DownloadBaseEventArgs(const DownloadTask& task, int length = 0)
        : SerialId(task.SerialId),
          DownloadPath(task.DownloadPath),
          DownloadUri(task.DownloadUri),
          CurrentLength(length),
          UserData(task.UserData) {}
    void Clear() override { SerialId = CurrentLength = 0, DownloadPath.clear(), DownloadUri.clear(), UserData = {}; }
};
struct DownloadStartEventArgs : DownloadBaseEventArgs {
    using DownloadBaseEventArgs::DownloadBaseEventArgs;
};
struct DownloadUpdateEventArgs : DownloadBaseEventArgs {
    using DownloadBaseEventArgs::DownloadBaseEventArgs;
};
struct DownloadSuccessEventArgs : DownloadBaseEventArgs {
    using DownloadBaseEventArgs::DownloadBaseEventArgs;
};
struct DownloadFailureEventArgs : DownloadBaseEventArgs {
    std::string ErrorMessage;
    DownloadFailureEventArgs(const DownloadTask& task, std::string message)
        : DownloadBaseEventArgs(task), ErrorMessage(std::move(message)) {}
    void Clear() override { DownloadBaseEventArgs::Clear(), ErrorMessage.clear(); }
};

/// Downloads files to places on the device, some at a time, by priority. A file is there as a whole or as it was
/// before. Nothing is tried again.
class DownloadManager : public Component {
public:
    /// Made at the first use; outlives scenes and games.
    static DownloadManager& Instance();
    /// Null when there is none; never makes one.
    static DownloadManager* TryGet() { return instance.Get(); }

    /// Answers the download's serial id.
    int AddDownload(const std::string& path, const std::string& uri, int priority = 0, Value userData = {});
    /// The id of the first download from that address that hasn't ended yet, or -1.
    int HaveDownTask(const std::string& uri) const;
    bool HaveDownTask(int serialId) { return pool.HaveDownTask(serialId); }
    /// Only while it waits.
    void ChangeDownTaskPriority(int serialId, int priority) { pool.ChangeTaskPriority(serialId, priority); }
    /// Nothing is told of a download that was taken back.
    bool RemoveDownload(int serialId) { return pool.RemoveTask(serialId); }
    void RemoveAllDownloads() { pool.RemoveAllTasks(); }
    std::vector<TaskInfo> GetAllDownloadInfos() const { return pool.GetAllTaskInfos(); }

    Event<const DownloadStartEventArgs&> DownloadStart;
    Event<const DownloadUpdateEventArgs&> DownloadUpdate;
    Event<const DownloadSuccessEventArgs&> DownloadSuccess;
    Event<const DownloadFailureEventArgs&> DownloadFailure;

    int FlushSize = 1 << 20;                                       // bytes, for downloads from now on
    float Timeout = 300;                                           // seconds for all of a download
    float CurrentSpeed() const { return counter.CurrentSpeed(); }  // of all together, bytes per second
    bool Paused() const { return pool.Paused; }
    /// Nothing new begins; what runs goes on.
    void SetPaused(bool paused) { pool.Paused = paused; }
    int TotalAgentCount() const { return pool.TotalAgentCount(); }
    int FreeAgentCount() const { return pool.FreeAgentCount(); }
    int WorkingAgentCount() const { return pool.WorkingAgentCount(); }
    int WaitingTaskCount() const { return pool.WaitingTaskCount(); }

    void AddDownloadAgentHelper(DownloadAgentHelperBase* helper);
    void Shutdown();
    void OnUpdate() override;

protected:
    void OnDestroyed() override { pool.RemoveAllTasks(); }

private:
    KeptTasks<DownloadTask> tasks;
    TaskPool<DownloadTask> pool;
    DownloadCounter counter{1, 10};
    static inline int lastSerialId = 0;
    static inline Ref<DownloadManager> instance;
};

}  // namespace GameFramework::Download
