#pragma once
#include <fstream>

#include "framework/core/pools/TaskPool.h"
#include "framework/net/download/DownloadAgentHelper.h"

namespace GameFramework::Download {

enum class DownloadTaskStatus : uint8_t { Todo, Doing, Done, Error };

class DownloadTask : public TaskBase {
public:
    DownloadTaskStatus Status = DownloadTaskStatus::Todo;
    std::string DownloadPath;  // where the file shall lie
    std::string DownloadUri;
    int FlushSize = 0;  // bytes
    float Timeout = 0;  // seconds for all of it
    Value UserData;

    std::string Description() const override { return DownloadPath; }
    void Clear() override;
};

/// Sees one download through. The file grows beside its place and is moved there in one step when all of it has come.
class DownloadAgent : public ITaskAgent<DownloadTask> {
public:
    explicit DownloadAgent(DownloadAgentHelperBase* helper);
    ~DownloadAgent() override { Dispose(); }

    std::function<bool(const DownloadTask&)> MayStart;  // false while another download writes there
    std::function<void(DownloadAgent&)> DownloadAgentStart;
    std::function<void(DownloadAgent&, int deltaLength)> DownloadAgentUpdate;
    std::function<void(DownloadAgent&, int length)> DownloadAgentSuccess;
    std::function<void(DownloadAgent&, const std::string&)> DownloadAgentFailure;

    DownloadTask* Task() const override { return task; }
    float WaitTime() const { return waitTime; }
    int StartLength() const { return startLength; }
    int DownloadedLength() const { return downloadedLength; }
    int SavedLength() const { return savedLength; }
    int CurrentLength() const { return startLength + downloadedLength; }

    void Initialize() override;
    StartTaskStatus Start(DownloadTask* task) override;
    void Update(float elapseSeconds, float realElapseSeconds) override;
    void Reset() override;
    void Shutdown() override;
    void Dispose() { file.close(); }

private:
    void OnDownloadAgentHelperUpdateBytes(const DownloadAgentHelperUpdateBytesEventArgs& args);
    void OnDownloadAgentHelperUpdateLength(const DownloadAgentHelperUpdateLengthEventArgs& args);
    void OnDownloadAgentHelperComplete(const DownloadAgentHelperCompleteEventArgs& args);
    void OnDownloadAgentHelperError(const DownloadAgentHelperErrorEventArgs& args);
    void Listen(bool on);
    void OpenFile();
    void CheckFile(const char* what) const;
    /// Runs a step; what goes wrong in it ends the download.
    bool Try(const std::function<void()>& step);
    std::string TemporaryPath() const { return task->DownloadPath + ".download"; }

    Ref<DownloadAgentHelperBase> helper;
    DownloadTask* task = nullptr;
    std::ofstream file;
    int unflushed = 0;
    float waitTime = 0;  // real seconds since the start
    int startLength = 0, downloadedLength = 0, savedLength = 0;
};

}  // namespace GameFramework::Download
