#include "framework/net/gamedata/GameDataVersionMgr.h"

#include "engine/base/Json.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/CommonGoldManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/net/gamedata/LoginSyncReport.h"
#include "framework/net/gamedata/NetworkDataContainer.h"
#include "framework/net/http/HttpManager.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileCryptoHelper.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/Json.h"

namespace GameFramework {

using Net::Http::HttpManager, Net::Http::VersionMap;

namespace {

constexpr const char* firstUser = "GF_FirstUserID";  // who logged in first on this device

/// Written by the engine's JSON or by the framework's own; some are lists, others packed. Their managers look closer.
bool IsRecord(const std::string& text) {
    constexpr std::string_view packed = "H4sI";  // how GZip begins in Base64
    JsonDocument document;
    return text.starts_with(packed) ||
           ((text.starts_with('{') || text.starts_with('[')) && (document.Parse(text) || Tools::Json::ToObject(text)));
}

}  // namespace

GameDataVersionMgr& GameDataVersionMgr::Instance() {
    if (!instance) instance = New<GameDataVersionMgr>();
    return *instance;
}

// --- counting saves ---

void GameDataVersionMgr::AddGameVer(const std::string& dataKey) {
    if (dataKey.empty()) return CLog::Error("GameData:AddGameVer时，DataKey为空");
    if (LocalVersion(dataKey) == neverCame) return;
    SetVersion(dataKey, LocalVersion(dataKey) + 1);
    SaveVersions();
}

int GameDataVersionMgr::LocalVersion(const std::string& dataKey) const {
    const GameDataVersion* found = localVersions.Find(dataKey);
    return found ? found->versionNumber : neverSaved;
}

void GameDataVersionMgr::SetVersion(const std::string& dataKey, int version) {
    localVersions.Put(dataKey, {dataKey, version});
}

void GameDataVersionMgr::SaveVersions() {
    std::vector<GameDataVersion> list;
    for (const auto& [key, version] : localVersions) list.push_back(version);
    FileCryptoHelper::SaveDataFile(VersionFileKey, ToJson(list), true);
}

/// In the middle of play.
void GameDataVersionMgr::SaveVersionsLater() {
    Tools::FileManager::Instance().SaveLater([this] { SaveVersions(); });
}

void GameDataVersionMgr::Sent(const std::vector<std::string>& dataKeys) {
    const size_t before = savesOnTheWay.size();
    for (const std::string& key : dataKeys) {
        const int* server = serverVersions.Find(key);
        const int arrived = (server ? *server : neverSaved) + 1, local = LocalVersion(key);
        if (local <= arrived) continue;
        savesOnTheWay[key] = local - arrived;
        SetVersion(key, arrived);
    }
    if (savesOnTheWay.size() != before) SaveVersionsLater();
}

void GameDataVersionMgr::LearnWhatArrived(const VersionMap& versions) {
    auto* queue = NetworkDataContainer::Current();
    if (!queue || !queue->IsUnsure()) return;  // nobody asked, or it has come already
    VersionMap arrived;
    for (const auto& [key, version] : versions)
        if (const int* before = serverVersions.Find(key); !before || version > *before) arrived.Put(key, version);
    for (const auto& [key, saves] : std::exchange(savesOnTheWay, {}))
        if (!arrived.Has(key)) SetVersion(key, LocalVersion(key) + saves);
    queue->GoOn(arrived);
    ReceiveUploadVersions(arrived);
    if (sync == Sync::Transfers && !std::exchange(login.sentAgain, true)) queue->SendNow();
}

void GameDataVersionMgr::LoadVersions() { LoadUserVersions(GlobalData::LoginUserID()); }

void GameDataVersionMgr::LoadUserVersions(const std::string& userId) {
    if (!userId.empty()) GamePath::Instance().CreateUserFolder(userId);
    const std::string text = FileCryptoHelper::ReadDataFile(VersionFileKey, true);
    localVersions.Clear();
    savesOnTheWay.clear();
    std::vector<GameDataVersion> list;
    if (text.empty() || !FromJson(text, list)) CLog::Warning("Login:用户[" + userId + "] 本地为拥有版本文件");
    for (const GameDataVersion& version : list) SetVersion(version.dataKey, version.versionNumber);
    RebuildVersions();
}

void GameDataVersionMgr::RebuildVersions() {
    const auto before = std::exchange(localVersions, {});
    bool isNewHere = !GlobalData::LoginUserID().empty();  // his records were never compared with the server's
    for (const auto& [key, version] : before) isNewHere &= version.versionNumber < 0;
    for (const std::string& key : DataManagerPool::SyncedKeys()) {
        const GameDataVersion* known = before.Find(key);
        SetVersion(key, isNewHere ? neverCame : known ? known->versionNumber : neverSaved);
    }
    for (const auto& model : DataManagerPool::Synced())
        if (model->joinsServers) SetVersion(model->DataKey(), neverCame);
    SaveVersions();
}

// --- a login ---

void GameDataVersionMgr::UserLogin(int64_t uid, bool forceDownload, bool newPlayer) {
    CloseSynData();
    LoginSyncReport::ReportLoginStartSynData(uid, forceDownload, newPlayer);
    CLog::ReleaseLog(
        Format("GameData:开始数据同步：Uid={0} IsNewPlayer={1} IsFocusUpdate={2}", uid, newPlayer, forceDownload));

    const std::string userId = ToText(uid), lastUser = GlobalData::LoginUserID();
    const bool userChanged = userId != lastUser;
    if (auto* queue = NetworkDataContainer::Current()) queue->LoggedIn();
    if (userChanged)
        ChangeUser(lastUser, userId);
    else
        CLog::ReleaseLog("GameData:和上次登陆ID一样 不用刷新内存数据");
    UserDataPrefs::OnSave();  // before his files are made: whoever starts the app after a kill must find them
    if (forceDownload) {
        LoginSyncReport::ReportLoginFocusUpdate();
        engine::Log::Warning("GameData:强制下载数据");
    }
    GamePath::Instance().ReshMineGameDataPath();
    CLog::ReleaseLog("GameData:IsSynLocalData：" + ToText(GlobalData::IsSynLocalData.Get()));
    TakeOverFiles();
    // Whether what the game holds was played here before he logged in.
    const bool isHis = GlobalData::IsSynLocalData == 0 && (lastUser.empty() || lastUser == userId);
    const bool isNew = isHis && newPlayer;
    // The server calls a player new only once, and that answer may have been lost. Then its versions tell.
    const bool mayBeNew = isHis && !newPlayer && lastUser.empty() && !forceDownload;
    using enum LoginKind;
    login = {.kind = forceDownload ? Forced
                     : isNew       ? NewPlayer
                     : mayBeNew    ? MaybeNew
                                   : Usual,
             .bringsAlong = isNew || mayBeNew};
    if (isNew) {
        LoginSyncReport::ReportLoginFocusUpload();
        engine::Log::Warning("GameData:强制上传数据");
    } else if ((userChanged || forceDownload) && !mayBeNew) {
        CLog::ReleaseLog("GameData:刷新一下内存数据");
        for (const auto& model : DataManagerPool::Synced())
            if (model) Guarded("record of " + model->DataKey(), [&] { model->UpdataData(false); });
    }
    countedBefore = localVersions;
    LoadUserVersions(userId);
    serverVersions.Clear();
    if (isNew) BringAlong();
    sync = Sync::AwaitsVersions;
    ExpectAnswer();
    HttpManager::Instance().RequestAllDataVersions();
}

void GameDataVersionMgr::ChangeUser(const std::string& before, const std::string& now) {
    LoginSyncReport::ReportLoginSynDataChangeUser(before);
    CLog::ReleaseLog("GameData:上次登陆的UserID:" + before);
    if (auto* queue = NetworkDataContainer::Current()) queue->Forget();  // it holds the records of the player before
    GlobalData::SetLoginUserID(now);
    CommonGoldManager::ChangePlayer(before, now);
    if (before.empty()) UserDataPrefs::SetString(firstUser, now);
}

void GameDataVersionMgr::TakeOverFiles() {
    const GamePath& paths = GamePath::Instance();
    const std::string &own = paths.MineGameDataPath(), &before = paths.MineGameDataBasePath();
    auto& files = Tools::FileManager::Instance();
    const bool isHis = GlobalData::LoginUserID() == UserDataPrefs::GetString(firstUser);
    if (own == before || !isHis || !files.GetSubFiles(own, "txt").empty()) return;
    files.SaveTogether([&] {
        for (const std::string& path : files.GetSubFiles(before, "txt")) {
            const std::string name = path.substr(path.rfind('/') + 1);
            if (name == std::string(VersionFileKey) + ".txt") continue;  // what his account has already counts
            if (const auto bytes = files.ReadFileBytes(path)) files.SaveBytesSafe(own + name, *bytes);
        }
    });
}

void GameDataVersionMgr::BringAlong() {
    for (const auto& [key, before] : countedBefore)
        SetVersion(key, serverVersions.Has(key) ? neverCame : std::max({before.versionNumber, LocalVersion(key), 0}));
}

void GameDataVersionMgr::CloseSynData() { EndAs(Sync::Closed); }

void GameDataVersionMgr::EndAs(Sync end) {
    waiting.Stop();
    sync = end;
    // The server may lack what the player brought along: it is saved and counted once more, in the name of his account.
    if (login.bringsAlong && end == Sync::Closed) SaveRecordsAgain();
    login = {};
    downloadKeys.clear();
    uploadKeys.clear();
}

void GameDataVersionMgr::SaveRecordsAgain() {
    for (const auto& model : DataManagerPool::Synced()) model->SaveAgain();
}

void GameDataVersionMgr::ExpectAnswer() {
    waiting.Stop();
    waiting = scope.Start(GiveUpWithoutAnswer());
}

Routine GameDataVersionMgr::GiveUpWithoutAnswer() {
    co_await RealSeconds(LongestWait);
    CLog::Error(Format("GameData: the server doesn't answer; {0} records were not downloaded and {1} not uploaded",
                       downloadKeys.size(), uploadKeys.size()));
    FinishSync(false);
}

void GameDataVersionMgr::ReceiveServerVersions(const VersionMap& versions) {
    if (sync == Sync::Closed) return CLog::GameModelLog("数据同步模块被关闭");
    if (sync != Sync::AwaitsVersions) return LearnWhatArrived(versions);
    serverVersions = versions;
    if (login.kind == LoginKind::MaybeNew) BringAlong();
    CompareVersions();
}

void GameDataVersionMgr::CompareVersions() {
    downloadKeys.clear();
    uploadKeys.clear();
    auto* queue = NetworkDataContainer::Current();
    for (const auto& [key, version] : serverVersions) {
        if (WhoWins(login.kind, LocalVersion(key), version) != Winner::Server) continue;
        downloadKeys.push_back(key);
        if (queue) queue->Forget(key);
        if (localVersions.Has(key) && LocalVersion(key) == neverSaved) SetVersion(key, neverCame);
    }
    for (const auto& [key, local] : localVersions) {
        if (login.bringsAlong) CLog::Warning("GameData:触发老用户数据绑定,强制上传本地数据");
        const int* server = serverVersions.Find(key);
        if (WhoWins(login.kind, local.versionNumber, server ? std::optional(*server) : std::nullopt) != Winner::Device)
            continue;
        uploadKeys.push_back(key);
        if (local.versionNumber == neverCame) SetVersion(key, 0);  // there was none: this one counts
    }
    SaveVersions();
    StartTransfer();
}

void GameDataVersionMgr::StartTransfer() {
    sync = Sync::Transfers;
    ExpectAnswer();
    CheckSyncDone();
    if (!downloadKeys.empty()) {
        for (const std::string& key : downloadKeys) CLog::Log("需要下载的数据：" + key);
        LoginSyncReport::ReportLoginSynDataNeedUpdateData(downloadKeys);
        RequestDataKeys(downloadKeys);
    }
    if (uploadKeys.empty()) return;
    LoginSyncReport::ReportLoginSynDataNeedUploadData(uploadKeys);
    if (IsUseOldDataUpload) {
        DataManagerPool::ResaveKeysForUpload(std::vector(uploadKeys));
        StrikeUnsaved();
        DataManagerPool::PushDataToServer();
        return;
    }
    for (const std::string& key : uploadKeys) {
        CLog::GameModelLog("Login:需要上传数据[" + key + "]");
        HttpManager::Instance().QueueGameData(key, FileCryptoHelper::ReadDataFile(key, true));
    }
}

/// Some managers keep nothing of their own, or aren't this game's: no answer will ever name them.
void GameDataVersionMgr::StrikeUnsaved() {
    const auto* queue = NetworkDataContainer::Current();
    std::erase_if(uploadKeys, [&](const std::string& key) {
        const bool waits = queue && queue->IsWaiting(key);
        if (!waits) CLog::GameModelLog("GameData:[" + key + "] has nothing to upload");
        if (!waits) SetVersion(key, neverSaved);  // one that begins on another device must come here
        return !waits;
    });
    if (uploadKeys.empty()) CheckSyncDone();
}

void GameDataVersionMgr::RequestDataKeys(const std::vector<std::string>& dataKeys) {
    HttpManager::Instance().RequestPlayerData(dataKeys);
}

void GameDataVersionMgr::ReceivePlayerData(const std::vector<PlayerDataItem>& items) {
    if (sync == Sync::Closed) return CLog::GameModelLog("数据同步模块被关闭");
    // What was paid and what was got for it lie in different records: a kill leaves all new or all old.
    const bool stored = Tools::FileManager::Instance().SaveTogether([&] {
        for (const PlayerDataItem& item : items) TakeRecord(item);
        SaveVersions();
    });
    if (!stored) SaveRecordsAgain();
    if (sync != Sync::Transfers) return;
    for (const std::string& key : std::exchange(downloadKeys, {}))
        CLog::Warning("GameData:[" + key + "] the server sent no record");
    ExpectAnswer();
    CheckSyncDone();
}

void GameDataVersionMgr::TakeRecord(const PlayerDataItem& item) {
    if (sync != Sync::Transfers && item.versionNumber <= LocalVersion(item.dataKey))
        return CLog::GameModelLog("GameData:[" + item.dataKey + "] is as new on the device");
    std::erase(downloadKeys, item.dataKey);
    if (!item.JsonData.empty() && !IsRecord(item.JsonData))
        return CLog::Error("GameData:[" + item.dataKey + "] no record came from the server, " +
                           ToText(item.JsonData.size()) + " bytes");
    DataManagerPool::ReceiveServerData(item.dataKey, item.JsonData);
    if (sync == Sync::Transfers) CLog::Log("收到游戏数据：,还剩" + ToText(downloadKeys.size()));
    if (item.versionNumber == neverSaved)
        return CLog::Warning(Format("GameData:数据[{0}]版本号异常[{1}]", item.dataKey, item.versionNumber));
    serverVersions.Put(item.dataKey, item.versionNumber);
    if (localVersions.Has(item.dataKey)) SetVersion(item.dataKey, item.versionNumber);
}

void GameDataVersionMgr::ReceiveUploadVersions(const VersionMap& versions) {
    if (sync == Sync::Closed) return CLog::GameModelLog("数据同步模块被关闭");
    const auto* queue = NetworkDataContainer::Current();
    for (const auto& [key, version] : versions) {
        CLog::GameModelLog("GameData:数据上传成功" + key);
        serverVersions.Put(key, version);
        savesOnTheWay.erase(key);
        if (sync == Sync::Transfers) {
            std::erase(uploadKeys, key);
            CLog::GameModelLog("GameData:剩余同步数据个数" + ToText(uploadKeys.size()));
        }
        if (!localVersions.Has(key)) continue;
        // Between logins, too: else a device that saved often would seem to be ahead of whoever played later elsewhere.
        SetVersion(key, version + (queue && queue->IsWaiting(key) ? 1 : 0));
    }
    if (sync != Sync::Transfers) return SaveVersionsLater();
    ExpectAnswer();
    CheckSyncDone();
}

void GameDataVersionMgr::CheckSyncDone() {
    if (!downloadKeys.empty() || !uploadKeys.empty()) return;
    if (login.bringsAlong) {
        CLog::ReleaseLog("Login:账号数据同步 强制上传数据完成，把本地数据标识成无法再次绑定");
        GlobalData::IsSynLocalData = 1;
    }
    FinishSync(true);
}

void GameDataVersionMgr::FinishSync(bool worked) {
    // What comes after a failure is too late: the game is played with what the device has.
    EndAs(worked ? Sync::Worked : Sync::Closed);
    SaveVersions();
    if (worked) {
        LoginSyncReport::ReportLoginSynDataActionSucess();
        CLog::ReleaseLog("Login:同步数据完成");
    }
    MsgDispatcher::SendMessage(GlobalEventType::LoginSynDataOver);
}

}  // namespace GameFramework
