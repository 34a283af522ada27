#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/UpdateManager.h"
#include "framework/patches/PatchStates.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;

void F_CoverPatchInfo::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    // A disk that is full stops a half of it, not the game.
    bool covered = false;
    Guarded("core patch", [&] { covered |= CoverCore(); });
    Guarded("common patch", [&] { covered |= CoverCommon(); });
    if (covered) Guarded("old patches", [this] { DropOldBundles(); });
    GoTo<F_EnterGame>();
}

bool F_CoverPatchInfo::CoverCore() {
    PatchManager& owner = Owner();
    const int current = VersionOf(owner.CorePatchManifest), pending = VersionOf(owner.TempCorePatchManifest);
    if (current >= pending) {
        owner.TempCorePatchManifest.reset();
        owner.TempCorePatchTxt.clear();
        return false;
    }
    Note(Format("PatchSystem:Temp目录的版本比沙盒的版本大 执行替换逻辑:{0}>{1}", pending, current));
    // The list comes last: without it the bundles only wait, and it must not name any that aren't known.
    if (!owner.PatchCache) owner.PatchCache = PatchCache::LoadCache(PatchDefine::Path_PatchCashe());
    if (owner.TempPatchCache && !owner.PatchCache->CacheDownloadPatchFiles(owner.TempPatchCache->All()))
        throw std::runtime_error("the new patch waits for space on the disk");
    Save(PatchDefine::Path_CoreMainfestFile(), owner.TempCorePatchTxt);
    owner.CorePatchManifest = owner.TempCorePatchManifest;
    Tools::FileManager::Instance().DelFile(PatchDefine::Path_TempCoreMainfestFile());
    PatchHelper::ReportCoverPatchSuccess(true);
    return true;
}

bool F_CoverPatchInfo::CoverCommon() {
    PatchManager& owner = Owner();
    if (VersionOf(owner.CommonMainfest) >= VersionOf(owner.TempCommonMainfest)) return false;
    Note("PatchSystem:Temp目录的版本比沙盒的版本大 执行替换逻辑");
    Save(PatchDefine::Path_CommonMainfestFile(), owner.TempCommonPatchTxt);
    owner.CommonMainfest = owner.TempCommonMainfest;
    PatchHelper::ReportCoverPatchSuccess(false);
    return true;
}

void F_CoverPatchInfo::DropOldBundles() {
    PatchManager& owner = Owner();
    // Many servers have no common library; without the core's list nobody knows what is still wanted.
    if (!owner.CorePatchManifest || !owner.PatchCache) return CLog::Warning("PatchSystem:清单文件不全，不进行资源优化");
    owner.PatchCache->KeepOnly({&owner.CorePatchManifest, &owner.CommonMainfest});
    // What a kill left half way, and nobody knows.
    auto& files = Tools::FileManager::Instance();
    for (const std::string& path : files.GetSubFilesExcept(PatchDefine::PrePatchAseetsPath(), "")) {
        const std::string digest = path.substr(path.rfind('/') + 1);
        const auto holds = [&](const auto& cache) { return cache && cache->DicPatchInfo().Has(digest); };
        if (!holds(owner.PatchCache) && !holds(owner.TempPatchCache)) files.DelFile(path);
    }
}

void F_EnterGame::OnEnter(PatchFsmType* machine) {
    FsmBase::OnEnter(machine);
    PatchManager& owner = Owner();
    if (owner.CoverPatchResult != ErrorCode::None || (!owner.CorePatchManifest && !owner.CommonMainfest))
        return owner.ExecuteUpdateOver(0);
    GameFrameEntry::GetModule<Resources::ResourcesModule>()->bundleServices = owner.shared_from_this();
    UpdateManager::Instance().scope.Start(ReloadManifest(owner.shared_from_this()));
}

Routine F_EnterGame::ReloadManifest(std::shared_ptr<PatchManager> owner) {
    int code = 0;
    try {
        const std::string game = AppSetting::MineGameName();
        if (const auto operation = AssetBundleManager::LoadManifest(game)) {
            co_await Until([operation] { return operation->IsDone(); });
            Note("PatchSystem:重新加载" + game + "的Manifest文件");
            code = 1;
        }
    } catch (const std::exception& error) {
        Note(std::string("PatchSystem:加载本地的manifest文件出错") + error.what());
    }
    owner->ExecuteUpdateOver(code);
}

}  // namespace CommonGameModule::Patch
