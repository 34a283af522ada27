#include "framework/net/http/HttpManager.h"

#include "engine/assets/AppKeys.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/net/http/HttpNetAcion.h"
#include "framework/net/http/HttpUrl.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/AES.h"
#include "framework/tools/Utils.h"

namespace GameFramework::Net::Http {

namespace {

bool IsThisMachine(const std::string& url) {
    for (const std::string host : {"http://127.0.0.1", "http://localhost", "http://[::1]"})
        if (url.starts_with(host) && (url.size() == host.size() || url[host.size()] == ':' || url[host.size()] == '/'))
            return true;
    return false;
}

}  // namespace

HttpManager& HttpManager::Instance() {
    if (!instance) instance = Helper::FindOrCreate<HttpManager>();
    return *instance;
}

void HttpManager::Init(const std::string& baseUrl) {
    if (loginTransmitter) return;
    if (!baseUrl.starts_with("https://") && !IsThisMachine(baseUrl) && GlobalData::IsReleaseVersion())
        return CLog::Error("The game server's address must begin with https://");
    serverUrl = baseUrl;
    loginTransmitter = CreateTransmotter<LoginTransmitter>(baseUrl, isEncrypt);
    loginTransmitter->InitProtocol();
}

BaseHttpNetTransmitter* HttpManager::GetTransmotter(int id) const {
    const auto* found = transmitters.Find(id);
    return found ? found->Get() : nullptr;
}

bool HttpManager::Ask(const std::function<void(LoginTransmitter&)>& question) {
    if (loginTransmitter)
        question(*loginTransmitter);
    else
        CLog::NetLog("请先初始化HttpManager");
    return static_cast<bool>(loginTransmitter);
}

void HttpManager::UploadUserExtNet(const std::string& userExt) {
    Ask([&](LoginTransmitter& server) {
        if (userExt.empty()) return CLog::NetLog("字段不能为空");
        server.UploadUserExtNet(userExt);
    });
}

int HttpManager::UploadGameData(const TextMap& records) {
    int serialId = -1;
    Ask([&](LoginTransmitter& server) { serialId = server.SendGameData(records); });
    return serialId;
}

void HttpManager::SetToken(const std::string& token) {
    WebRequest::WebRequestManager::Instance().SetRequestHeader("token", token, serverUrl);
}

void HttpManager::Dispose() {
    HttpUrl::ClearUrls();
    HttpNetAcion::ClearResponseActions();
    for (const auto& [id, transmitter] : std::exchange(transmitters, {})) {
        if (transmitter) transmitter->Dispose();
        Destroy(transmitter);
    }
    loginTransmitter = nullptr;
}

void HttpManager::OnUpdate() {
    for (const auto& [id, transmitter] : transmitters)
        if (transmitter) transmitter->Update();
}

// --- enciphered bodies ---

void HttpManager::xxxqqweew() {
    CLog::FrameworkLog("Super Saiyan Activation");
    isEncrypt = true;
}

const std::string& HttpManager::NetKey() {
    if (!netKey) netKey = AppKeys::Has("httpBodyKey") ? AppKeys::Get("httpBodyKey") : "";
    return *netKey;
}

void HttpManager::SetNetKey(const std::string& key) {
    netKey = key;
    CLog::NetLog("SetNetKey");
}

void HttpManager::ApplyServerNetKey(const std::string& scrambled, int64_t seed) {
    CLog::NetLog("ApplyServerNetKey");
    if (const std::string key = Tools::AES::Decode(scrambled, seed); !key.empty()) SetNetKey(key);
}

void HttpManager::ResetStatics() {
    isEncrypt = false;
    netKey.reset();
}

}  // namespace GameFramework::Net::Http
