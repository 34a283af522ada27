#include "framework/patches/PatchManager.h"

#include "engine/device/Files.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/net/download/DownloadManager.h"
#include "framework/patches/PatchStates.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/MD5Utils.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;
using Download::DownloadManager, Download::DownloadSuccessEventArgs;
using Fsm::FsmManager, Fsm::FsmState;

namespace {
void NoteInRed(const std::string& text) { CLog::LogByColor(LogTAG::Patch, 1, 0, 0, 1, text); }
}  // namespace

// --- the machines ---

std::shared_ptr<PatchManager> PatchManager::Make(const std::string& cdnRoot, Patch::PatchProcess process) {
    std::shared_ptr<PatchManager> manager(new PatchManager(process));
    manager->InitPatchFsm(cdnRoot);
    return manager;
}

std::shared_ptr<PatchManager> PatchManager::Make(TeamType team, Patch::PatchProcess process) {
    return Make(ZephSDK::SDKToolManager::Instance().GetGameNewCDNDomainByTeam(team, true), process);
}

PatchManager::~PatchManager() {
    if (auto* downloads = DownloadManager::TryGet())
        downloads->DownloadSuccess.Remove(Bind<&PatchManager::OnDownloaded>(this));
    Fsm::EndMachine(CoverPatchFsm);
    Fsm::EndMachine(PatchFsm);
}

void PatchManager::InitPatchFsm(const std::string& cdnRoot) {
    auto* machines = GameFrameEntry::HaveModule<FsmManager>();
    if (!machines) throw GameFrameworkException("FSM manager is invalid.");
    std::vector<FsmState<PatchManager>*> cover{New<F_CoverPatchInfo>(), New<F_EnterGame>()},
        download{New<F_RemoteVersion>(), New<F_GetRemoteCorePatch>(), New<F_DownPatchRes>(),
                 New<F_GetRemoteCommonPatch>(), New<F_DownPatchOver>()};
    (PatchProcess == PatchProcess::V1 ? cover : download).push_back(New<F_ReadLocalPatchInfo>());
    CoverPatchFsm = machines->CreateFsm<PatchManager>("PatchSystem：PatchManagerCoverPatch", this, cover);
    PatchFsm = machines->CreateFsm<PatchManager>("PatchSystem：PatchManagerPatchFsm", this, download);
    PatchHelper::InitPatchHelper(cdnRoot);
    DownloadManager::Instance().DownloadSuccess.Add(Bind<&PatchManager::OnDownloaded>(this));
}

void PatchManager::StartDownload() {
    if (!PatchFsm || PatchFsm->IsRunning()) return CLog::Error("PatchSystem：已经开始同步资源");
    if (PatchProcess == PatchProcess::V1)
        PatchFsm->Start<F_RemoteVersion>();
    else
        PatchFsm->Start<F_ReadLocalPatchInfo>();
}

void PatchManager::CoverPatch() {
    Note("CoverPatch");
    if (!CoverPatchFsm || CoverPatchFsm->IsRunning()) return CLog::Error("PatchSystem：已经开始同步资源");
    if (PatchProcess == PatchProcess::V1)
        CoverPatchFsm->Start<F_ReadLocalPatchInfo>();
    else
        CoverPatchFsm->Start<F_CoverPatchInfo>();
}

void PatchManager::Stop() {
    Fsm::EndMachine(PatchFsm);
    Fsm::EndMachine(CoverPatchFsm);
}

void PatchManager::ExecuteUpdateOver(int code) {
    const auto kept = shared_from_this();  // whoever hears of it may let go of the manager
    CoverPatchOver(CoverPatchOverEventArgs::Create(code));
    Fsm::EndMachine(CoverPatchFsm);
    ClearTmpData();
}

void PatchManager::DownOver() {
    const auto kept = shared_from_this();
    Fsm::EndMachine(PatchFsm);
    if (PatchProcess == PatchProcess::V1) DropPending();  // its files wait for the next start
    Note("PatchSystem：静默下载完成");
    if (PatchProcess == PatchProcess::V1) return;
    if (DownPatchResult > ErrorCode::IgnorePatch) {
        CLog::Warning("PatchSystem：资源下载发生错误,不进行V2后续流程：" + EnumName(DownPatchResult));
        CoverPatchOver(CoverPatchOverEventArgs::Create(0));
        return;
    }
    Note("PatchSystem：资源流程采取V2，强制更新资源");
    CoverPatch();
}

void PatchManager::DropPending() {
    TempPatchCache.reset();
    TempCorePatchManifest.reset();
    TempCommonMainfest.reset();
    TempCorePatchTxt.clear();
    TempCommonPatchTxt.clear();
}

void PatchManager::ClearTmpData() {
    // What has come of a patch that isn't whole yet, or can't be stored, is there for the next time.
    const bool inForce = TempCorePatchManifest && CorePatchManifest &&
                         CorePatchManifest->ResourceVersion >= TempCorePatchManifest->ResourceVersion;
    if (TempPatchCache && inForce) TempPatchCache->ClearCashFile();
    DropPending();
}

// --- where bundles lie ---

std::pair<const PatchElement*, const PatchManifest*> PatchManager::Find(std::string_view name) const {
    for (const auto* manifest : {&CorePatchManifest, &CommonMainfest})
        if (const PatchElement* element = *manifest ? (*manifest)->Find(name) : nullptr) return {element, &**manifest};
    return {};
}

bool PatchManager::Lists(std::string_view bundleName) const {
    const std::string name = Lower(bundleName);
    return App.Lists(name) || Find(name).first;
}

BundleAssetInfo PatchManager::GetAssetBundleInfo(std::string_view bundleName) {
    const std::string name = bundleName == AppSetting::MineGameName() ? std::string(bundleName) : Lower(bundleName);
    Note("GetAssetBundleInfo" + name);
    if (!CorePatchManifest) NoteInRed("m_PersistentPatchManifest==null");
    if (!CommonMainfest) NoteInRed("m_PicturePatchManifest==null");
    BundleAssetInfo info{.BundleName = name};
    if (!App.Manifest()) {
        CLog::Error("PatchSystem:APP本地资源清单为null");
        return info;
    }
    const PatchElement* own = App.Manifest()->Find(name);
    const auto [element, list] = Find(name);
    const bool isCore = CorePatchManifest && list == &*CorePatchManifest;
    const auto inCache = [&] {
        return element && PatchCache ? PatchCache->DicPatchInfo().Find(element->MD5) : nullptr;
    };
    const PatchElement* cached = inCache();
    // One that came while nobody was there to check it: the player had left the game, or the app was killed.
    const bool isUnchecked = element && !isCore && !cached && Files::Exists(PatchDefine::PathOf(*element));
    if (isUnchecked && CheckContentIntegrity(name)) cached = inCache();
    if (!element || (!isCore && own && own->MD5 == element->MD5) || (isCore && !cached)) {
        if (own) return App.GetAssetBundleInfo(name);
        CLog::Warning((element ? "PatchSystem：核心资源 Not found element in patch manifest : "
                               : "PatchSystem：Not found element in patch manifest : ") +
                      name);
        return info;
    }
    if (isCore && own && cached->Version < own->Version) {
        Note("PatchSystem:APP本地的资源比沙盒core缓存的大，优先用APP本地的");
        return App.GetAssetBundleInfo(name);
    }
    info.LocalPath = PatchDefine::PathOf(*element);
    info.ObfuscatorName = element->ObfuscatorName;
    info.RandomSeed = (CorePatchManifest ? *CorePatchManifest : *CommonMainfest).RandomSeed();
    info.IsInAPP = false;
    info.Version = cached ? cached->Version : element->Version;
    info.IsEncrypAB = cached && cached->IsEncrypAB;
    if (!cached) info.RemoteURL = PatchHelper::OssBaseUrl + RemoteVersion.CommonResURL + element->ObfuscatorName;
    if (!isCore)
        Note((cached ? "PatchCacheBundleName:" + cached->EName + "Path" : "remote") + info.LocalPath +
             "IsEncrypAB:" + ToText(info.IsEncrypAB));
    return info;
}

RawAssetInfo PatchManager::GetRawAssetInfo(std::string_view assetName) {
    RawAssetInfo info{.AssetName = std::string(assetName)};
    if (!CorePatchManifest) NoteInRed("m_PersistentPatchManifest==null");
    if (!App.Manifest()) {
        CLog::Error("PatchSystem:APP本地资源清单为null");
        return info;
    }
    const PatchElement* own = App.Manifest()->Find(assetName);
    const PatchElement* element = CorePatchManifest ? CorePatchManifest->Find(assetName) : nullptr;
    const PatchElement* cached = element && PatchCache ? PatchCache->DicPatchInfo().Find(element->MD5) : nullptr;
    if (cached && own && own->Version > cached->Version) {
        Note("PatchSystem:APP本地的资源比沙盒core缓存的大，优先用APP本地的");
        cached = nullptr;
    }
    if (cached) {
        info.LocalPath = PatchDefine::PathOf(*element);
        info.Version = cached->Version;
        info.IsInAPP = false;
    } else if (own) {
        return App.GetRawAssetInfo(assetName);
    } else {
        CLog::Warning("PatchSystem：Not found element in patch manifest : " + std::string(assetName));
    }
    return info;
}

bool PatchManager::CheckHaveLocalAsset(std::string_view bundleName) {
    const std::string name = Lower(bundleName);
    if (!App.Manifest()) return false;
    if (App.Manifest()->ContainsByBundleName(name)) return true;
    const PatchElement* element = Find(name).first;
    return element && PatchCache && PatchCache->ContainsByMD5(*element);
}

bool PatchManager::CheckContentIntegrity(std::string_view bundleName) {
    const std::string name = Lower(bundleName);
    const PatchElement* element = Find(name).first;
    if (!element) {
        CLog::Warning("PatchSystem：Not found check content file in local patch manifest : " + name);
        return false;
    }
    if (!KeepIfWhole(*element)) {
        CLog::Warning("PatchSystem：[" + name + "]文件校验失败");
        return false;
    }
    CacheDownloadPatchFile(name);
    return true;
}

std::vector<PatchElement> PatchManager::Missing(const PatchManifest& core) const {
    const PatchManifest* app = App.Manifest();
    std::vector<PatchElement> missing;
    std::set<std::string> digests;
    for (const auto& [name, each] : core.DicPatchInfo()) {
        if ((PatchCache && PatchCache->ContainsByMD5(each)) || (TempPatchCache && TempPatchCache->ContainsByMD5(each)))
            continue;
        if (app && (app->ContainsByMD5(each) || app->CheckVer(each) != 1)) continue;
        if (!digests.insert(each.MD5).second) continue;  // another name of the same bundle
        missing.push_back(each);
        missing.back().IsEncrypAB = core.IsEncrypAB;
    }
    return missing;
}

bool PatchManager::KeepIfWhole(const PatchElement& element) {
    const std::string path = PatchDefine::PathOf(element);
    if (!Tools::FileManager::Instance().IsFileExists(path)) return false;
    const std::string digest = MD5Utils::MD5File(path);
    Note("FileName:[" + element.ObfuscatorName + "] 文件MS5=[" + digest + "]  清单里面的MD5[" + element.MD5 + "]");
    if (digest == element.MD5) return true;
    Tools::FileManager::Instance().DelFile(path);  // nobody shall take it for the right one
    return false;
}

void PatchManager::CacheDownloadPatchFile(const std::string& name) {
    const auto [found, list] = Find(name);
    if (!found || !PatchCache) {
        CLog::Warning("PatchSystem：Not found cache content file in local patch manifest : " + name);
        return;
    }
    PatchElement element = *found;
    element.IsEncrypAB = list->IsEncrypAB;
    const bool isCore = CorePatchManifest && list == &*CorePatchManifest;
    Note(Format(isCore ? "PatchSystem：CorePatch Cache download file : {0} : {1} {2}"
                       : "PatchSystem：CommonPatch Cache download file : {0} : {1} :{2}",
                name, element.Version, element.IsEncrypAB));
    PatchCache->CacheDownloadPatchFile(element);
}

/// A bundle of the common library, fetched because the game asked for it, counts from now on.
void PatchManager::OnDownloaded(const DownloadSuccessEventArgs& args) {
    const std::string path = args.DownloadPath;
    if (!CommonMainfest || !path.starts_with(PatchDefine::PrePatchAseetsPath())) return;
    for (const auto& [name, element] : CommonMainfest->DicPatchInfo())
        if (PatchDefine::PathOf(element) == path) {
            CheckContentIntegrity(name);
            return;
        }
}

}  // namespace CommonGameModule::Patch
