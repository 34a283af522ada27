#include "framework/patches/PatchStates.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;
using namespace GameFramework::WebRequest;
using Tools::FileManager;

// --- what all states share ---

void FsmBase::Note(const std::string& text) { CLog::Log(LogTAG::Patch, text); }

void FsmBase::Save(const std::string& path, const std::string& text) {
    FileManager& files = FileManager::Instance();
    files.CheckFileSavePath(path, false);
    if (!files.SaveFileByEncrypt(path, text)) throw std::runtime_error("can't be written: " + path);
}

std::string FsmBase::PackedText(const std::string& bytes) {
    return AppSetting::IsReleaseAB ? FileManager::Instance().DecryptString(bytes)
                                   : PatchHelper::HttpBytesToString(bytes);
}

void FsmBase::OnEnter(PatchFsmType*) {
    CLog::LogByColor(LogTAG::Fsm, "4688BC", Format("Enter '{0}' procedure.", ClassNameOf(*this)));
}

void FsmBase::OnLeave(PatchFsmType*, bool) {
    CLog::LogByColor(LogTAG::Fsm, "4688BC", Format("Leave '{0}' procedure.", ClassNameOf(*this)));
    if (auto* requests = WebRequestManager::TryGet(); requests && request != 0) requests->RemoveWebRequest(request);
    request = 0;
}

void FsmBase::Request(const std::string& address, std::function<void(const std::string&)> arrived,
                      std::function<void(const std::string&)> failed) {
    const auto answer = scope.Guard([=, this](int event, GameFrameworkEventArgs* args) {
        if (event == RequestStarted) return;
        request = 0;
        if (event == RequestSucceeded)
            return arrived(static_cast<WebRequestSuccessEventArgs*>(args)->GetWebResponseBytes());
        const auto& failure = static_cast<WebRequestFailureEventArgs&>(*args);
        Note("PatchSystem:" + failure.ErrorMessage + failure.WebRequestUri);
        failed(failure.ErrorMessage);
    });
    request = WebRequestManager::Instance().AddWebRequest(address, answer);
}

void FsmBase::FinishWithCode(ErrorCode code) {
    const auto report =
        code > ErrorCode::IgnorePatch ? &PatchHelper::ReportDownPatchFsmFail : &PatchHelper::ReporDownPatchFsmSuccess;
    report(ClassNameOf(*this), EnumName(code));
    Owner().DownPatchResult = code;
    GoTo<F_DownPatchOver>();
}

// --- what is on the device ---

void F_ReadLocalPatchInfo::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    Request(
        AppSetting::StreamingAssetsURL() + AppSetting::ABFiles,
        [this](const std::string& bytes) {
            try {
                ReadAll(PackedText(bytes));
            } catch (const std::exception& error) {
                CLog::Warning(std::string("PatchSystem:解析StreamingPatchManifest文件发送错误") + error.what());
                return Fail(ErrorCode::AppPatchManifestReadError);
            }
            if (Owner().PatchProcess == PatchProcess::V2)
                GoTo<F_RemoteVersion>();
            else
                GoTo<F_CoverPatchInfo>();
        },
        [this](const std::string&) {
            CLog::Warning("PatchSystem:APP本地ABFile文件未找到");
            Fail(ErrorCode::HttpError);
        });
}

void F_ReadLocalPatchInfo::Fail(ErrorCode code) {
    Owner().CoverPatchResult = code;
    if (Owner().PatchProcess == PatchProcess::V1) return GoTo<F_EnterGame>();
    Owner().DownPatchResult = code;
    GoTo<F_DownPatchOver>();
}

void F_ReadLocalPatchInfo::ReadAll(const std::string& appList) {
    PatchManager& owner = Owner();
    owner.App.ReadStreamingPatchManifest(appList);
    Note("PatchSystem:读取StreamingPatchManifest完成");

    // A list that can't be read is as good as none: the patch comes again.
    const auto read = [](const std::string& path, const std::string& what, std::optional<PatchManifest>& into) {
        std::string text;
        try {
            text = FileManager::Instance().ReadFilByEncrypt(path);
            if (!text.empty()) into = PatchDefine::ReadManifest(text);
        } catch (const std::exception& error) {
            CLog::Warning("PatchSystem:" + path + " " + error.what());
            FileManager::Instance().DelFile(path);
            text.clear();
        }
        Note("PatchSystem:" + what + (text.empty() ? "资源补丁清单读取完成---清单为空" : "资源补丁清单读取完成"));
        return text;
    };
    read(PatchDefine::Path_CoreMainfestFile(), "沙盒核心", owner.CorePatchManifest);
    owner.PatchCache = PatchCache::LoadCache(PatchDefine::Path_PatchCashe());
    // Half a patch is none; it comes again.
    const auto dropHalf = [&owner](std::optional<PatchManifest>& core) {
        if (!core || owner.Missing(*core).empty()) return;
        CLog::Warning("PatchSystem: some bundles of a patch are gone");
        core.reset();
    };
    dropHalf(owner.CorePatchManifest);
    read(PatchDefine::Path_CommonMainfestFile(), "沙盒Common", owner.CommonMainfest);
    owner.TempCorePatchTxt = read(PatchDefine::Path_TempCoreMainfestFile(), "Temp核心", owner.TempCorePatchManifest);
    owner.TempPatchCache = PatchCache::LoadCache(PatchDefine::Path_TempPatchCashe());
    dropHalf(owner.TempCorePatchManifest);
    if (!owner.TempCorePatchManifest) owner.TempCorePatchTxt.clear();
    owner.TempCommonPatchTxt =
        read(PatchDefine::Path_TempCommonMainfestFile(), "Temp Common", owner.TempCommonMainfest);
}

}  // namespace CommonGameModule::Patch
