#include "framework/net/login/ServerLogin.h"

#include "engine/assets/AppKeys.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/ServerTimeSync.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/net/gamedata/GameDataVersionMgr.h"
#include "framework/net/http/HttpManager.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/AppUserManager.h"

namespace GameFramework {

using namespace Login;
using Net::Http::HttpManager;
using ZephSDK::AppInfoManager, ZephSDK::AppUserManager;

namespace {
constexpr const char* guest = "0";  // a kind of account
}

void ServerLogin::Leave() {
    joined = false;
    // An answer for the last game must not reach this one: some records bear the same names in both.
    if (auto* requests = WebRequest::WebRequestManager::TryGet()) requests->RemoveAllWebRequests();
    GameDataVersionMgr::TakeOverFiles();
}

void ServerLogin::Begin(std::function<void()> ready) {
    joined = false;
    accountType = AccountType::None;
    const std::string address = AppKeys::Has("gameServerAddress") ? AppKeys::Get("gameServerAddress") : "";
    if (address.empty()) return ready();

    ServerTimeSync::Drop();  // that of the game before has lost its listeners
    ServerTimeSync::Instance().OnInitWithURL(address);
    ServerTimeSync::Instance().OnInit();
    if (!HttpManager::Instance().GetLoginTransmitter()) return ready();

    IsLoginInvalid = false;
    accountType = AccountType::Tourist;  // from now on saves are counted, also without an answer
    GameDataVersionMgr::Instance().LoadVersions();
    DataManagerPool::SetAutoSaveToServer(false);  // until the records were compared
    if (WebRequest::WebRequestManager::Instance().IsSilent(address)) return ready();
    DestroyNow(std::exchange(current, nullptr));
    auto* login = New<ServerLogin>();
    current = login;
    login->scope.Start(login->Run(address, std::move(ready)));
}

Routine ServerLogin::Run(std::string address, std::function<void()> ready) {
    // Many managers save what their controllers hold, and those read the records only when this is over.
    DataManagerPool::SetStorageDisabled(true);
    Listen(true);
    OnAnswer();
    AppUserManager::ServerNoUiLoginAppStatic(guest, "", "");
    co_await Until([this] { return over || Clock::I().unscaledTime >= lastNews + LongestWait; });
    Listen(false);
    if (!std::exchange(over, true)) WebRequest::WebRequestManager::Instance().NoteSilence(address);
    if (!joined) {
        GameDataVersionMgr::Instance().CloseSynData();
        CLog::Warning("Login: the game begins without its server");
    }
    SetIsLogining(false);
    DataManagerPool::SetAutoSaveToServer(joined);
    ready();
    DataManagerPool::SaveData();  // who is logged in, too
}

void ServerLogin::Listen(bool on) {
    const std::pair<const char*, MsgDispatcher::EventHandler> listeners[] = {
        {GlobalEventType::ReceiveLogin, Bind<&ServerLogin::OnLogin>(this)},
        {GlobalEventType::LoginSynDataOver, Bind<&ServerLogin::OnSynced>(this)},
        {GlobalEventType::HttpServerSuccess, Bind<&ServerLogin::OnAnswer>(this)},
        {GlobalEventType::HttpServerErrorCode, Bind<&ServerLogin::OnFailure>(this)},
        {GlobalEventType::HttpWebRequestError, Bind<&ServerLogin::OnFailure>(this)},
    };
    for (const auto& [event, listener] : listeners) {
        if (on)
            MsgDispatcher::AddEventListener(event, listener);
        else
            MsgDispatcher::RemoveEventListener(event, listener);
    }
}

void ServerLogin::loginCallback3p0(int, const LoginUserData* user) {
    // It has two ways to answer, and may take both, or answer only when the game is being played. Each login ends the
    // one before: this one, or that of another phone.
    if (over || std::exchange(hasAnswer, true)) return;
    if (user)
        AskServer(*user);
    else
        End(false);
}

void ServerLogin::AskServer(const LoginUserData& user) {
    if (user.type != guest) accountType = AccountType::Account;
    HttpManager::Instance().GetLoginTransmitter()->RequestLogin({
        .userId = user.userId,
        .userCategory = user.type,
        .userExt = user.ext,
        .phone = user.phone,
        .channel = AppInfoManager::GetAppChannel(),
        .env = GlobalData::IsReleaseVersion() ? "release" : "test",
        .packVersion = AppInfoManager::GetVersionName(),
        .deviceID = user.deviceId,
        .packId =
            AppInfoManager::GetPackageName() + "." + AppSetting::MineGameName(),  // each game has records of its own
        .os = AppSetting::PlatformName(),
    });
}

void ServerLogin::OnLogin(const Args& args) {
    const auto login = args[0].Get<Net::Http::LoginInfoData>();
    if (login.uid == 0) {  // all that he has would go to nobody
        CLog::Error("Login: the server's answer names no player");
        return End(false);
    }
    // The server calls a player new only once; if the app ends before all he brought is there, the next login goes on.
    constexpr const char* newPlayer = "GF_NewPlayerID";
    const std::string uid = ToText(login.uid);
    if (login.isNewPlayer) UserDataPrefs::SetString(newPlayer, uid);
    const bool bringsAlong = GlobalData::IsSynLocalData == 0 && UserDataPrefs::GetString(newPlayer) == uid;
    SetIsLogining(true);
    DataManagerPool::SetStorageDisabled(false);  // who plays is stored at once
    GameDataVersionMgr::Instance().UserLogin(login.uid, false, login.isNewPlayer || bringsAlong);
    DataManagerPool::SetStorageDisabled(true);
}

void ServerLogin::OnSynced() { End(GameDataVersionMgr::Instance().LastSyncWorked()); }

void ServerLogin::OnFailure(const Args& args) {
    using enum Net::Http::HttpProtocolType;
    const auto protocol = static_cast<Net::Http::HttpProtocolType>(args[2].As<int>());
    if (protocol == Login || protocol == Version || protocol == GetPlayerData) End(false);  // uploads are tried again
}

void ServerLogin::LoginInvalid(int code) {
    CLog::Warning("Login: ended by the server, code " + ToText(code));
    joined = false;
    // The player goes on, and what he saves is counted as before: the next login must see that it is newer.
    IsLoginInvalid = false;
}

}  // namespace GameFramework
