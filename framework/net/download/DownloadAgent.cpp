#include "framework/net/download/DownloadAgent.h"

#include <filesystem>

#include "framework/tools/CLog.h"

namespace GameFramework::Download {

void DownloadTask::Clear() {
    TaskBase::Clear();
    Status = DownloadTaskStatus::Todo;
    DownloadPath.clear();
    DownloadUri.clear();
    FlushSize = 0;
    Timeout = 0;
    UserData = {};
}

DownloadAgent::DownloadAgent(DownloadAgentHelperBase* helper) : helper(helper) {
    if (!helper) throw GameFrameworkException("Download agent helper is invalid.");
}

void DownloadAgent::Listen(bool on) {
    SetListening(on, helper->DownloadAgentHelperUpdateBytes,
                 Bind<&DownloadAgent::OnDownloadAgentHelperUpdateBytes>(this));
    SetListening(on, helper->DownloadAgentHelperUpdateLength,
                 Bind<&DownloadAgent::OnDownloadAgentHelperUpdateLength>(this));
    SetListening(on, helper->DownloadAgentHelperComplete, Bind<&DownloadAgent::OnDownloadAgentHelperComplete>(this));
    SetListening(on, helper->DownloadAgentHelperError, Bind<&DownloadAgent::OnDownloadAgentHelperError>(this));
}

void DownloadAgent::Initialize() { Listen(true); }

bool DownloadAgent::Try(const std::function<void()>& step) {
    try {
        step();
        return true;
    } catch (const std::exception& error) {
        CLog::DownloadLog(std::string("exception=") + error.what());
        OnDownloadAgentHelperError({false, error.what()});
        return false;
    }
}

StartTaskStatus DownloadAgent::Start(DownloadTask* started) {
    if (!started) throw GameFrameworkException("Task is invalid.");
    if (MayStart && !MayStart(*started)) return StartTaskStatus::HasToWait;
    task = started;
    task->Status = DownloadTaskStatus::Doing;
    waitTime = 0;
    startLength = downloadedLength = savedLength = unflushed = 0;
    const bool begun = Try([&] {
        OpenFile();
        DownloadAgentStart(*this);
        if (started->SerialId != 0)
            helper->Download(task->DownloadUri, task->UserData);  // else somebody has taken it back
    });
    return begun && started->SerialId != 0 ? StartTaskStatus::CanResume : StartTaskStatus::UnknownError;
}

void DownloadAgent::OpenFile() {
    const std::filesystem::path path = TemporaryPath();
    std::filesystem::create_directories(path.parent_path());
    file.clear();
    file.open(path, std::ios::binary | std::ios::trunc);
    CheckFile("can't be written: ");
}

void DownloadAgent::CheckFile(const char* what) const {
    if (!file) throw std::runtime_error(what + TemporaryPath());
}

void DownloadAgent::OnDownloadAgentHelperUpdateBytes(const DownloadAgentHelperUpdateBytesEventArgs& args) {
    if (!task) return;
    Try([&] {
        file.write(args.GetBytes().data() + args.Offset, args.Length);
        savedLength += args.Length;
        unflushed += args.Length;
        if (unflushed >= task->FlushSize) {
            file.flush();
            unflushed = 0;
        }
        CheckFile("can't be written on: ");
    });
}

void DownloadAgent::OnDownloadAgentHelperUpdateLength(const DownloadAgentHelperUpdateLengthEventArgs& args) {
    if (!task) return;
    downloadedLength += args.DeltaLength;
    DownloadAgentUpdate(*this, args.DeltaLength);
}

void DownloadAgent::OnDownloadAgentHelperComplete(const DownloadAgentHelperCompleteEventArgs& args) {
    if (!task) return;
    waitTime = 0;
    downloadedLength = args.Length;
    const bool moved = Try([&] {
        if (savedLength != startLength + args.Length) throw GameFrameworkException("Internal download error.");
        helper->Reset();
        file.close();
        CheckFile("can't be written to its end: ");
        std::filesystem::rename(TemporaryPath(), task->DownloadPath);
    });
    if (!moved) return;
    DownloadTask* ended = task;
    ended->Status = DownloadTaskStatus::Done;
    ended->Done = true;
    DownloadAgentSuccess(*this, args.Length);
}

void DownloadAgent::OnDownloadAgentHelperError(const DownloadAgentHelperErrorEventArgs& args) {
    if (!task || task->Done) return;
    helper->Reset();
    file.close();
    std::error_code ignored;
    if (args.DeleteDownloading) std::filesystem::remove(TemporaryPath(), ignored);
    DownloadTask* ended = task;
    ended->Status = DownloadTaskStatus::Error;
    ended->Done = true;
    DownloadAgentFailure(*this, args.ErrorMessage);
}

void DownloadAgent::Update(float, float realElapseSeconds) {
    if (task->Status != DownloadTaskStatus::Doing) return;
    waitTime += realElapseSeconds;
    if (waitTime < task->Timeout) return;
    CLog::DownloadLog("任务超时了=" + ToText(waitTime));
    OnDownloadAgentHelperError({false, "Timeout"});
}

void DownloadAgent::Reset() {
    if (helper) helper->Reset();
    file.close();
    task = nullptr;
    waitTime = 0;
    startLength = downloadedLength = savedLength = unflushed = 0;
}

void DownloadAgent::Shutdown() {
    Reset();
    if (!helper) return;
    Listen(false);
    helper->Shutdown();
}

}  // namespace GameFramework::Download
