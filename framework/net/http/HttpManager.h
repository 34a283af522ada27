#pragma once
#include "engine/scene/Component.h"
#include "framework/net/http/LoginTransmitter.h"

namespace GameFramework::Net::Http {

/// The road to the game server. Without an address there is none: what is asked of it then is logged and not sent.
class HttpManager : public Component {
public:
    static HttpManager& Instance();
    /// Null when there is none; never makes one.
    static HttpManager* TryGet() { return instance.Get(); }

    /// Only the first address counts. An open connection is taken to this machine alone, or in a build for testers:
    /// tokens and records travel on it.
    void Init(const std::string& baseUrl);
    /// Null until `Init`.
    LoginTransmitter* GetLoginTransmitter() const { return loginTransmitter.Get(); }
    BaseHttpNetTransmitter* GetTransmotter(int id) const;

    void RequestServerTime() {
        Ask([](auto& server) { server.RequestServerTime(); });
    }
    void RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId, int64_t guestUid) {
        Ask([&](auto& server) { server.RequestCutoverLoginData(userId, guestUserId, guestUid); });
    }
    void UploadUserExtNet(const std::string& userExt);
    void RequestPlayerData(const std::vector<std::string>& keys) {
        Ask([&](auto& server) { server.RequestPlayerData(keys); });
    }
    void RequestAllDataVersions() {
        Ask([](auto& server) { server.RequestAllDataVersions(); });
    }
    /// The request's serial id, or -1.
    int UploadGameData(const TextMap& records);
    void QueueGameData(const std::string& key, const std::string& json) {
        Ask([&](auto& server) { server.QueueGameData(key, json); });
    }

    void SetLoginToken(const LoginInfoData& login) { SetToken(login.token); }
    /// From now on the game server knows the player by it. Nobody else gets it.
    void SetToken(const std::string& token);

    void Dispose();
    void OnUpdate() override;

    // --- enciphered bodies ---
    static inline bool isEncrypt = false;  // of transmitters made from now on
    static void xxxqqweew();               // switches it on
    /// A setting, until the server sends another one. Never log it.
    static const std::string& NetKey();
    static void SetNetKey(const std::string& key);
    /// Takes over the key that came with the server's time; one that can't be read leaves the old one.
    static void ApplyServerNetKey(const std::string& scrambled, int64_t seed);

    /// As when the process starts. For tests.
    static void ResetStatics();

protected:
    void OnDestroyed() override { Dispose(); }

private:
    template <class T>
    T* CreateTransmotter(const std::string& baseUrl, bool encrypts) {
        T* made = New<T>();
        made->SetId(static_cast<int>(made->Object::Id() & 0x7fffffff));
        made->Setup(baseUrl, encrypts);
        transmitters.Put(made->Id(), made);
        return made;
    }
    /// Does it at once where there is a server to ask.
    bool Ask(const std::function<void(LoginTransmitter&)>& question);

    Ref<LoginTransmitter> loginTransmitter;
    std::string serverUrl;
    OrderedMap<int, Ref<BaseHttpNetTransmitter>> transmitters;
    static inline std::optional<std::string> netKey;
    static inline Ref<HttpManager> instance;
};

}  // namespace GameFramework::Net::Http
