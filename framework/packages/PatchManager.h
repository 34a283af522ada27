#pragma once
#include "framework/packages/PackageManager.h"

namespace GameFramework {

/// V2 waits for the download and tells of errors. V1 lets it run beside the game, and takes a server that can't be
/// asked for one that has nothing new.
enum class PatchProcess : int { V1, V2 };
enum class PatchResultErrorType : int { None, RequestRemoteError, CheckForceUpdate, DownResError };
enum class PatchResultType : int { Success, Failed };

struct PatchResult {
    PatchResultType result = PatchResultType::Failed;
    PatchResultErrorType errorType = PatchResultErrorType::None;
    std::string errorStr;
    bool IsSuccess() const { return result == PatchResultType::Success; }
    bool IsFailed() const { return !IsSuccess(); }
    void SetSuccess() { result = PatchResultType::Success; }
    void SetFailed(const std::string& error, PatchResultErrorType type) {
        result = PatchResultType::Failed, errorStr = error, errorType = type;
    }
};

/// Updates the running game's package. Not to be taken for the patch manager of the bundle road.
class PatchManager : public Object {
public:
    /// The package module must be ready.
    explicit PatchManager(PatchProcess process);

    /// `callback` comes once, when all is done; before that `errorCallBack` for each failure, which then waits for
    /// `Retry`.
    void StartPatch(std::function<void()> callback,
                    std::function<void(const std::string&, PatchResultErrorType)> errorCallBack);
    void ConfirmStart() { startConfirmed = true; }
    void Retry() { retryRequested = true; }

    decltype(IPackageDownloader::OnProgress) OnDownloadProgressCallback;
    decltype(IPackageDownloader::OnStartFile) OnStartDownloadFileCallback;
    std::function<void(int64_t bytes)> OnPreDownloadSizeCallBack;  // to be answered with `ConfirmStart`
    bool EmptyPackageFeature =
        false;  // the app came without content: it is downloaded once although no version is newer

private:
    Routine StartPatchRoutine(std::function<void()> callback,
                              std::function<void(const std::string&, PatchResultErrorType)> errorCallBack);
    Task<PatchResult> PatchRoutine();
    PatchResult RemoteError(const std::string& error) const;
    Task<PatchResult> UpdateManifest(std::string version);

    const PatchProcess process;
    Ref<ResourcePackage> package;
    EPlayMode playMode;
    std::shared_ptr<IPackageDownloader> background;  // goes on beside the game
    bool retryRequested = false, startConfirmed = false;
};

}  // namespace GameFramework
