#include "framework/net/NetHooks.h"

#include "framework/net/download/DownloadManager.h"
#include "framework/net/gamedata/GameDataVersionMgr.h"
#include "framework/net/gamedata/NetworkDataContainer.h"
#include "framework/net/http/HttpManager.h"
#include "framework/net/login/ServerLogin.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

using Download::DownloadManager, Net::Http::HttpManager;

/// After the data layer has filled its hooks.
void FillNetHooks() {
    appHooks.findDownload = [](const std::string& address) {
        return DownloadManager::Instance().HaveDownTask(address);
    };
    appHooks.addDownload = [](const std::string& path, const std::string& address) {
        return DownloadManager::Instance().AddDownload(path, address);
    };
    appHooks.setDownloadPriority = [](int id, int priority) {
        DownloadManager::Instance().ChangeDownTaskPriority(id, priority);
    };

    appHooks.initHttp = [](const std::string& address) { HttpManager::Instance().Init(address); };
    appHooks.requestServerTime = [] {
        // Whoever counts time asks for it now and then, also where there is no server.
        if (HttpManager* server = HttpManager::TryGet(); server && server->GetLoginTransmitter())
            server->RequestServerTime();
    };

    appHooks.startUpload = [] {
        ServerLogin::Leave();
        NetworkDataContainer::StartCurrent();
    };
    appHooks.joinServer = &ServerLogin::Begin;
    appHooks.endRecords = [endRecords = appHooks.endRecords] {
        endRecords();
        // What was saved last goes out, too, although nobody in the game hears the answer.
        if (auto* queue = NetworkDataContainer::Current(); queue && ServerLogin::IsJoined()) queue->SendNow();
        GameDataVersionMgr::Instance().CloseSynData();  // by then the folder may be the next game's
    };
    appHooks.uploadRecord = [](const std::string& key, const std::string& json) {
        if (auto* queue = NetworkDataContainer::Current()) queue->AddData(key, json);
    };
    appHooks.uploadNow = [] {
        if (auto* queue = NetworkDataContainer::Current()) queue->SendNow();
    };
    appHooks.setAutoUpload = [](bool on) {
        if (auto* queue = NetworkDataContainer::Current()) queue->SetAutoUpload(on);
    };
    appHooks.addGameVersion = [](const std::string& key) { GameDataVersionMgr::Instance().AddGameVer(key); };
    appHooks.requestRecords = [](const std::vector<std::string>& keys) {
        // Before the login has compared them, the server's may be older.
        if (ServerLogin::IsJoined()) GameDataVersionMgr::Instance().RequestDataKeys(keys);
    };
}

}  // namespace GameFramework
