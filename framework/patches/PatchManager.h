#pragma once
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/core/machines/Fsm.h"
#include "framework/net/download/DownloadManager.h"
#include "framework/patches/PatchCache.h"
#include "framework/patches/PatchHelper.h"
#include "framework/resources/BundleServices.h"

namespace CommonGameModule::Patch {

using GameFramework::AppVersionInfo, GameFramework::BundleAssetInfo, GameFramework::PatchManifest,
    GameFramework::RawAssetInfo;

enum class ErrorCode : int {
    None,
    IgnorePatch,
    HttpError,
    AppPatchManifestReadError,
    AppVersionNull,
    AppVersionReadException,
    CorePatchReadException,
    CommonPatchReadException
};

/// V1: a download takes force with the next start. V2: at once.
enum class PatchProcess : int { V1, V2 };

struct CoverPatchOverEventArgs : GameFramework::GameFrameworkEventArgs {
    int Code = 0;  // 1: a patch is in force
    static CoverPatchOverEventArgs Create(int code) {
        CoverPatchOverEventArgs args;
        args.Code = code;
        return args;
    }
    void Clear() override {}
};
struct PatchUpdateStartEventArgs : GameFramework::GameFrameworkEventArgs {
    void Clear() override {}
};

/// The bundles that came inside the app, and their list.
class AppBundles : public GameFramework::StreamingBundleServices {
public:
    const PatchManifest* Manifest() const { return manifest ? &*manifest : nullptr; }
};

/// Keeps a game's patches on the device. Once one is in force, it tells the game where each bundle lies: in the app, in
/// the patch folder, or on the server.
///
/// A patch has two halves, each with a list of its own: the core, whose bundles replace the app's and are all
/// downloaded before it takes force, and the common library, whose bundles are fetched when the game asks for them. A
/// manager downloads once and covers once; make a new one for the next time.
class PatchManager : public Object,
                     public GameFramework::IBundleServices,
                     public std::enable_shared_from_this<PatchManager> {
public:
    /// Throws without the module of state machines.
    static std::shared_ptr<PatchManager> Make(const std::string& cdnRoot, PatchProcess process);
    static std::shared_ptr<PatchManager> Make(GameFramework::TeamType team, PatchProcess process);
    ~PatchManager() override;

    /// Asks the server and downloads what is newer. Under V2 it then covers, unless that went wrong.
    void StartDownload();
    /// Takes a whole download into force. Ends with `CoverPatchOver`.
    void CoverPatch();
    /// Breaks the download off. What has come stays for the next time.
    void Stop();
    Event<const CoverPatchOverEventArgs&> CoverPatchOver;

    // --- IBundleServices ---
    bool Lists(std::string_view bundleName) const override;
    /// Compares the downloaded file with its digest. One that doesn't fit is no file of the game's.
    bool CheckContentIntegrity(std::string_view bundleName) override;
    BundleAssetInfo GetAssetBundleInfo(std::string_view bundleName) override;
    RawAssetInfo GetRawAssetInfo(std::string_view assetName) override;
    bool CheckHaveLocalAsset(std::string_view bundleName) override;

    // --- for the states ---
    void ExecuteUpdateOver(int code);
    void DownOver();
    void ClearTmpData();
    void CacheDownloadPatchFile(const std::string& name);
    /// What such a patch needs and neither the app nor the device has.
    std::vector<PatchElement> Missing(const PatchManifest& core) const;
    /// Whether the downloaded file is there and has the digest of its element; one that hasn't is deleted.
    static bool KeepIfWhole(const PatchElement& element);

    AppBundles App;
    std::optional<PatchManifest> CorePatchManifest, CommonMainfest;          // in force
    std::optional<PatchManifest> TempCorePatchManifest, TempCommonMainfest;  // whole, but not in force yet
    std::string TempCorePatchTxt, TempCommonPatchTxt;
    std::optional<Patch::PatchCache> PatchCache, TempPatchCache;
    AppVersionInfo RemoteVersion;
    DownPatchInfo DownInfo;
    ErrorCode CoverPatchResult = ErrorCode::None, DownPatchResult = ErrorCode::None;
    const Patch::PatchProcess PatchProcess;

private:
    explicit PatchManager(Patch::PatchProcess process) : PatchProcess(process) {}
    void InitPatchFsm(const std::string& cdnRoot);
    void DropPending();
    /// The element in force, and the list that it stands in; null where neither has it.
    std::pair<const PatchElement*, const PatchManifest*> Find(std::string_view name) const;
    void OnDownloaded(const GameFramework::Download::DownloadSuccessEventArgs& args);

    Ref<GameFramework::Fsm::IFsm<PatchManager>> CoverPatchFsm, PatchFsm;
};

}  // namespace CommonGameModule::Patch
