#pragma once
#include "framework/net/gamedata/LoginRules.h"
#include "framework/net/http/HttpProtocol.h"

namespace GameFramework {

/// How often a record was saved; the higher number is the newer text, here or on the server.
struct GameDataVersion {
    std::string dataKey;
    int versionNumber = neverSaved;
    FIELDS(dataKey, versionNumber)
};

/// A record as the server sent it.
struct PlayerDataItem {
    std::string dataKey, JsonData;
    int versionNumber = neverSaved;
};

/// Counts the saves of every synced record, and brings device and server to the same state when a player logs in:
/// record by record, the newer one goes to the other side.
///
/// A login sync always ends with "GF_LoginSynDataOver". Where the server leaves it waiting for too long it has failed,
/// and the device keeps what it had and what came.
class GameDataVersionMgr : public Object {
public:
    static GameDataVersionMgr& Instance();
    static void Drop() { DestroyNow(std::exchange(instance, nullptr)); }

    static inline bool IsUseOldDataUpload = true;  // uploads go through the queue, which sends again what fails
    static constexpr const char* VersionFileKey = "GameDataVer";
    static constexpr float LongestWait = 20;  // real seconds for each answer of a sync

    void AddGameVer(const std::string& dataKey);
    /// Those of whoever was logged in last. Before a game's first save, or the count would begin anew.
    void LoadVersions();
    void RequestDataKeys(const std::vector<std::string>& dataKeys);

    /// `forceDownload`: the server's records count, however old. A new player keeps what he played without account.
    void UserLogin(int64_t uid, bool forceDownload, bool newPlayer);
    /// Who logged in first on this device did so in one game. What he had played in the others before that lies in no
    /// folder of his account.
    static void TakeOverFiles();
    void CloseSynData();
    bool LastSyncWorked() const { return sync == Sync::Worked; }

    // what the upload queue tells
    /// On its way, a record counts as the server will count it: once, however often it was saved. An app that ends now
    /// never hears whether it arrived, and must not seem to be ahead of whoever plays on elsewhere.
    void Sent(const std::vector<std::string>& dataKeys);

    // the server's answers
    void ReceiveServerVersions(const Net::Http::VersionMap& versions);
    void ReceivePlayerData(const std::vector<PlayerDataItem>& items);
    void ReceiveUploadVersions(const Net::Http::VersionMap& versions);

    /// `neverSaved` also for a record that isn't this game's.
    int LocalVersion(const std::string& dataKey) const;

private:
    /// How far the last login has come. One that is closed takes no answers any more.
    enum class Sync { None, AwaitsVersions, Transfers, Worked, Closed };
    /// Nothing of it outlasts the sync.
    struct Login {
        LoginKind kind = LoginKind::Usual;
        bool bringsAlong = false;  // what was played here without an account; once it is there, no later login does
        bool sentAgain = false;    // what hadn't arrived; a server that takes nothing must not keep the player waiting
    };

    void SaveVersions();
    void SaveVersionsLater();
    void LoadUserVersions(const std::string& userId);
    void RebuildVersions();
    static void ChangeUser(const std::string& before, const std::string& now);
    /// What he has played here before his first login goes to his account, as far as that lacks it. It counts as often
    /// as he has saved it.
    void BringAlong();
    /// After an upload without an answer. Saves that the server hasn't got count again.
    void LearnWhatArrived(const Net::Http::VersionMap& versions);
    void CompareVersions();
    void StartTransfer();
    void StrikeUnsaved();
    void CheckSyncDone();
    void FinishSync(bool worked);
    void EndAs(Sync end);
    void TakeRecord(const PlayerDataItem& item);
    /// Each with its next save, whether it has changed or not.
    static void SaveRecordsAgain();
    void ExpectAnswer();
    Routine GiveUpWithoutAnswer();
    void SetVersion(const std::string& dataKey, int version);

    OrderedMap<std::string, GameDataVersion> localVersions, countedBefore;  // now, and before the login
    Net::Http::VersionMap serverVersions;
    std::map<std::string, int> savesOnTheWay;           // left out of the local version until the answer
    std::vector<std::string> downloadKeys, uploadKeys;  // still awaited, and still to be confirmed
    Sync sync = Sync::None;
    Login login;
    RoutineHandle waiting;

    static inline Ref<GameDataVersionMgr> instance;
};

}  // namespace GameFramework
