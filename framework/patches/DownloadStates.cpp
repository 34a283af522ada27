#include "engine/base/Json.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/patches/PatchStates.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;
using Download::DownloadManager;

namespace {

constexpr float bytesOfMegabyte = 1048576;

float Megabytes(const PatchElement& element) { return static_cast<float>(element.Size) / bytesOfMegabyte; }

}  // namespace

// --- asking the server ---

void F_RemoteVersion::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    const std::string address = PatchHelper::WebServerBaseUrl + "AppVersionInfo.txt";
    Note("AppVersionInfoURL:" + address);
    Request(
        address, [this](const std::string& bytes) { Read(PatchHelper::HttpBytesToString(bytes)); },
        [this](const std::string&) { FinishWithCode(ErrorCode::HttpError); });
}

void F_RemoteVersion::Read(const std::string& text) {
    PatchManager& owner = Owner();
    JsonDocument document;
    std::string error;
    if (!document.Parse(text, &error)) {
        Note("PatchSystem:" + error);
        return FinishWithCode(ErrorCode::AppVersionReadException);
    }
    if (document.Root().IsNull()) return FinishWithCode(ErrorCode::AppVersionNull);
    if (document.Root().Type() != JsonNode::Kind::Map) return FinishWithCode(ErrorCode::AppVersionReadException);
    owner.RemoteVersion = {};
    ReadJson(document.Root(), owner.RemoteVersion);
    PatchHelper::ResWebUrl =
        PatchHelper::OssBaseUrl + owner.RemoteVersion.CoreResURL + ToText(owner.RemoteVersion.CoreResVersion) + "/";
    PatchHelper::ReporDownPatchFsmSuccess("F_RemoteVersion",
                                          "F_RemoteVersion下载完成:" + ToText(owner.RemoteVersion.CoreResVersion));
    if (owner.CorePatchManifest && VersionOf(owner.CorePatchManifest) >= owner.RemoteVersion.CoreResVersion) {
        Note("PatchSystem:core补丁清单为null 或者 版本不低于服务器");
        return GoTo<F_GetRemoteCommonPatch>();
    }
    Note("PatchSystem:准备拉取服务器Core补丁清单");
    GoTo<F_GetRemoteCorePatch>();
}

void F_GetRemoteCorePatch::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    if (Owner().RemoteVersion.CoreResVersion < 1) {
        PatchHelper::ReporDownPatchFsmSuccess("RemoteCorePatch", "不需要下载");
        return GoTo<F_GetRemoteCommonPatch>();
    }
    const std::string address = PatchHelper::ResWebUrl + AppSetting::ABFiles;
    Note("RemoteCorePatch" + address);
    Request(
        address, [this](const std::string& bytes) { Read(bytes); },
        [this, address](const std::string& error) {
            PatchHelper::ReportDownPatchFsmFail("RemoteCorePatch", error + address);
            GoTo<F_GetRemoteCommonPatch>();
        });
}

void F_GetRemoteCorePatch::Read(const std::string& bytes) {
    PatchManager& owner = Owner();
    try {
        const std::string text = PackedText(bytes);
        if (text.empty()) throw std::runtime_error("an empty list");
        PatchManifest list = PatchDefine::ReadManifest(text);
        // Its folder is that of the announced version, so this is a misprint. In force, it would keep away all later
        // patches and what an update of the app brings.
        if (list.ResourceVersion > owner.RemoteVersion.CoreResVersion)
            throw std::runtime_error("a list of version " + ToText(list.ResourceVersion));
        owner.TempCorePatchManifest = std::move(list);
        owner.TempCorePatchTxt = text;
    } catch (const std::exception& error) {
        PatchHelper::ReportDownPatchFsmFail("RemoteCorePatch", "解析RemoteCorePatch文件错误");
        CLog::Warning(std::string("PatchSystem:解析RemoteCorePatch文件发送错误") + error.what());
        return GoTo<F_GetRemoteCommonPatch>();
    }
    PatchHelper::ReporDownPatchFsmSuccess("RemoteCorePatch", "下载成功");
    GoTo<F_DownPatchRes>();
}

// --- the core bundles ---

void F_DownPatchRes::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    PatchManager& owner = Owner();
    owner.TempPatchCache = PatchCache::LoadCache(PatchDefine::Path_TempPatchCashe());
    const std::vector<PatchElement> missing = Missing();
    Listen(true);
    Note("PatchSystem:下载文件总个数：" + ToText(missing.size()));
    if (missing.empty()) {
        PatchHelper::ReporDownPatchFsmSuccess("DownPatchRes", "不需要下载");
        return Finish(true);
    }
    owner.DownInfo = {.TotalCount = static_cast<int>(missing.size())};
    for (const PatchElement& element : missing) owner.DownInfo.TotalSize += Megabytes(element);
    PatchHelper::ReportDownSumCount(owner.DownInfo);
    StartBatch(missing);
}

std::vector<PatchElement> F_DownPatchRes::Missing() {
    PatchManager& owner = Owner();
    // What was left of an older patch that never became whole. One that did may still stand there after a kill.
    owner.TempPatchCache->KeepOnly({&owner.TempCorePatchManifest, &owner.CorePatchManifest, &owner.CommonMainfest});
    return owner.Missing(*owner.TempCorePatchManifest);
}

void F_DownPatchRes::StartBatch(const std::vector<PatchElement>& elements) {
    ++attempts;
    downloads.Clear();
    failed.clear();
    for (const PatchElement& element : elements) {
        const int id = DownloadManager::Instance().AddDownload(PatchDefine::PathOf(element),
                                                               PatchHelper::ResWebUrl + element.ObfuscatorName, -100);
        downloads.Put(id, element);
    }
}

void F_DownPatchRes::Listen(bool on) {
    DownloadManager& manager = DownloadManager::Instance();
    Download::SetListening(on, manager.DownloadStart, Bind<&F_DownPatchRes::OnStart>(this));
    Download::SetListening(on, manager.DownloadUpdate, Bind<&F_DownPatchRes::OnBytes>(this));
    Download::SetListening(on, manager.DownloadSuccess, Bind<&F_DownPatchRes::OnSuccess>(this));
    Download::SetListening(on, manager.DownloadFailure, Bind<&F_DownPatchRes::OnFailure>(this));
}

void F_DownPatchRes::OnStart(const Download::DownloadStartEventArgs& args) {
    const PatchElement* element = downloads.Find(args.SerialId);
    if (!element) return;
    Note("PatchSystem:DownPatch下载开始" + ToText(args.SerialId));
    PatchHelper::ReportDownStart(element->EName);
}

/// A server that sends more than it has said fills the disk.
void F_DownPatchRes::OnBytes(const Download::DownloadUpdateEventArgs& args) {
    const PatchElement* element = downloads.Find(args.SerialId);
    if (!element || static_cast<uint64_t>(args.CurrentLength) <= element->Size) return;
    const int id = args.SerialId;
    Tools::FileManager::Instance().DelFile(args.DownloadPath + ".download");
    DownloadManager::Instance().RemoveDownload(id);
    CLog::Warning("PatchSystem:[" + element->EName + "] is longer than its list says");
    Failed(id);
}

void F_DownPatchRes::OnSuccess(const Download::DownloadSuccessEventArgs& args) {
    Note("PatchSystem:DownPatch下载成功事件" + ToText(args.SerialId));
    const PatchElement* found = downloads.Find(args.SerialId);
    if (!found) return;
    const PatchElement element = *found;
    if (!PatchManager::KeepIfWhole(element)) {
        CLog::Warning("PatchSystem:[" + element.EName + "]文件校验失败");
        return Failed(args.SerialId);
    }
    Note(Format("PatchSystem:Cache download file : {0} : {1}", element.EName, element.Version));
    PatchManager& owner = Owner();
    owner.TempPatchCache->CacheDownloadPatchFile(element);
    downloads.Remove(args.SerialId);
    ++owner.DownInfo.DownCount;
    owner.DownInfo.DownSize += Megabytes(element);
    Note("PatchSystem:DownPatch下载成功事件" + ToText(downloads.Count()));
    PatchHelper::ReportDownOver(element.EName, owner.DownInfo);
    CheckBatchOver();
}

void F_DownPatchRes::OnFailure(const Download::DownloadFailureEventArgs& args) {
    Note("PatchSystem:DownPatch下载失败事件" + ToText(args.SerialId) + args.ErrorMessage + args.DownloadUri);
    Failed(args.SerialId);
}

void F_DownPatchRes::Failed(int serialId) {
    const PatchElement* found = downloads.Find(serialId);
    if (!found) return;
    const PatchElement element = *found;
    failed.push_back(element);
    downloads.Remove(serialId);
    PatchHelper::ReportDownFail(element.EName);
    CheckBatchOver();
}

void F_DownPatchRes::CheckBatchOver() {
    constexpr int mostAttempts = 3;
    if (!downloads.Empty()) return;
    if (failed.empty()) {
        Note("PatchSystem:DownPatch下载成完成");
        PatchHelper::ReporDownPatchFsmSuccess("DownPatchRes", "下载完成");
        return Finish(true);
    }
    if (attempts < mostAttempts) return StartBatch(std::vector(failed));
    PatchHelper::ReportDownPatchFsmFail("DownPatchRes", "重试次数超过3次");
    Finish(false);
}

void F_DownPatchRes::Finish(bool complete) {
    PatchManager& owner = Owner();
    if (complete)
        complete =
            Guarded("pending patch", [&] { Save(PatchDefine::Path_TempCoreMainfestFile(), owner.TempCorePatchTxt); });
    if (!complete) {
        // Half a patch never takes force. What has come waits for the next time.
        owner.TempCorePatchManifest.reset();
        owner.TempCorePatchTxt.clear();
    }
    GoTo<F_GetRemoteCommonPatch>();
}

void F_DownPatchRes::OnLeave(PatchFsmType* machine, bool isShutdown) {
    Listen(false);
    for (const auto& [id, element] : std::exchange(downloads, {})) DownloadManager::Instance().RemoveDownload(id);
    FsmBase::OnLeave(machine, isShutdown);
}

// --- the common library, and the end ---

void F_GetRemoteCommonPatch::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    PatchManager& owner = Owner();
    if (owner.RemoteVersion.CommonResVersion < 1) return FinishWithCode(ErrorCode::IgnorePatch);
    // One that came before takes force now.
    const int known = std::max(VersionOf(owner.CommonMainfest), VersionOf(owner.TempCommonMainfest));
    if (known >= owner.RemoteVersion.CommonResVersion) {
        PatchHelper::ReporDownPatchFsmSuccess("RemoteCommonPatch", "不需要下载");
        Note("PatchSystem:CommonPatch为空 或者版本比本地的小");
        return GoTo<F_DownPatchOver>();
    }
    Note("准备拉取服务器图库补丁清单");
    Request(
        PatchHelper::OssBaseUrl + owner.RemoteVersion.CommonResURL + AppSetting::ABFiles,
        [this](const std::string& bytes) { Read(PatchHelper::HttpBytesToString(bytes)); },
        [this](const std::string&) { FinishWithCode(ErrorCode::HttpError); });
}

void F_GetRemoteCommonPatch::Read(const std::string& text) {
    PatchManager& owner = Owner();
    try {
        PatchManifest manifest = PatchDefine::ReadManifest(text);
        Save(PatchDefine::Path_TempCommonMainfestFile(), text);
        if (!owner.CommonMainfest) {
            Note("PatchSystem:当前公共库补丁清单为Null");
            if (!text.empty()) {
                Note("PatchSystem:使用Temp目录的补丁清单");
                owner.CommonMainfest = std::move(manifest);
            }
        }
    } catch (const std::exception& error) {
        CLog::Warning(std::string("PatchSystem:解析CommonPatch文件发送错误") + error.what());
        return FinishWithCode(ErrorCode::CommonPatchReadException);
    }
    PatchHelper::ReporDownPatchFsmSuccess("RemoteCommonPatch", "下载完成");
    GoTo<F_DownPatchOver>();
}

void F_DownPatchOver::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    Owner().DownOver();
}

}  // namespace CommonGameModule::Patch
