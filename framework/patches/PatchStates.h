#pragma once
#include "framework/net/download/DownloadManager.h"
#include "framework/patches/PatchManager.h"

/// The steps of the patch manager's two machines, in the order in which they follow one another. Each machine has a
/// file of its own: CoverStates.cpp, DownloadStates.cpp.
namespace CommonGameModule::Patch {

using PatchFsmType = GameFramework::Fsm::IFsm<PatchManager>;

class FsmBase : public GameFramework::Fsm::FsmState<PatchManager> {
public:
    void OnInit(PatchFsmType* machine) override { m_ProcedureOwner = machine; }
    void OnEnter(PatchFsmType* machine) override;
    void OnLeave(PatchFsmType* machine, bool isShutdown) override;

protected:
    PatchManager& Owner() const { return *m_ProcedureOwner->Owner(); }
    template <class State>
    void GoTo() {
        ChangeState<State>(m_ProcedureOwner.Get());
    }
    /// Asks for a file; exactly one of the two is called, and neither once the machine has gone on.
    void Request(const std::string& address, std::function<void(const std::string& bytes)> arrived,
                 std::function<void(const std::string& error)> failed);
    /// Ends the download.
    void FinishWithCode(ErrorCode code);

    static void Note(const std::string& text);
    /// Enciphered. Throws where it can't be written.
    static void Save(const std::string& path, const std::string& text);
    /// A list of the app's server, as it is packed for this build.
    static std::string PackedText(const std::string& bytes);
    /// -1 without a list.
    static int VersionOf(const std::optional<PatchManifest>& list) { return list ? list->ResourceVersion : -1; }

    Ref<PatchFsmType> m_ProcedureOwner;

private:
    int request = 0;  // that it waits for
};

/// What is on the device: the app's list, the patches in force, and one that waits to be.
class F_ReadLocalPatchInfo : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;

private:
    void ReadAll(const std::string& appList);
    void Fail(ErrorCode code);
};

// --- the cover machine ---

/// Puts a whole download in the place of the patch in force.
class F_CoverPatchInfo : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;

private:
    bool CoverCore();
    bool CoverCommon();
    void DropOldBundles();
};

/// The game's bundles come from the manager now, if a patch is in force.
class F_EnterGame : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;

private:
    static Routine ReloadManifest(std::shared_ptr<PatchManager> owner);
};

// --- the download machine ---

class F_RemoteVersion : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;

private:
    void Read(const std::string& text);
};

class F_GetRemoteCorePatch : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;

private:
    void Read(const std::string& bytes);
};

/// Fetches the bundles of the core patch. One that fails is tried again with the next batch; after three the patch
/// waits for another day, and the game keeps what it has.
class F_DownPatchRes : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;
    void OnLeave(PatchFsmType* machine, bool isShutdown) override;

private:
    std::vector<PatchElement> Missing();
    void StartBatch(const std::vector<PatchElement>& elements);
    void OnStart(const GameFramework::Download::DownloadStartEventArgs& args);
    void OnBytes(const GameFramework::Download::DownloadUpdateEventArgs& args);
    void OnSuccess(const GameFramework::Download::DownloadSuccessEventArgs& args);
    void OnFailure(const GameFramework::Download::DownloadFailureEventArgs& args);
    void Failed(int serialId);
    void CheckBatchOver();
    void Finish(bool complete);
    void Listen(bool on);

    OrderedMap<int, PatchElement> downloads;  // by serial id, not answered yet
    std::vector<PatchElement> failed;
    int attempts = 0;
};

class F_GetRemoteCommonPatch : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;

private:
    void Read(const std::string& text);
};

class F_DownPatchOver : public FsmBase {
public:
    void OnEnter(PatchFsmType* machine) override;
};

}  // namespace CommonGameModule::Patch
