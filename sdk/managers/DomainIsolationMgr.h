#pragma once
#include "engine/base/Base.h"

namespace ZephSDK {

/// Server domains for mini-games, which can't ask the phone's side for them. The table is the text resource "Domain".
struct GameDonmainInfo {
    struct Publish {
        std::string keyword, name, domain;
        FIELDS(keyword, name, domain)
    };
    struct Domains {
        std::string biz, domain;
        int port = 0;
        std::string protocol;
        FIELDS(biz, domain, port, protocol)
    };
    struct Game {
        std::string game_key;
        std::vector<Domains> domains;
        FIELDS(game_key, domains)
    };
    struct SdkDomain {
        std::string biz, domain, accelerate, ip;
        FIELDS(biz, domain, accelerate, ip)
    };
    struct CDNDomain {
        std::string cdn_key, domain;
        FIELDS(cdn_key, domain)
    };

    std::string group;
    Publish publish;
    std::vector<Game> game;
    OrderedMap<std::string, SdkDomain> sdk;
    OrderedMap<std::string, CDNDomain> cdn;
    FIELDS(group, publish, game, sdk, cdn)

    void Log() const;
};

/// Keys of the SDK's own services in the table.
enum class XYXSDKBiz : int {
    adscfg,
    Event,
    remotecfg,
    rn = 4,
    feedback,
    codeman,
    bestword,
    bvcfg,
    datatrack,
    announcement,
    utils,
    utils4,
    adsreport
};

/// No lookup throws. Where the table is not in use, or missing, some give no text at all; a lookup that finds nothing
/// gives an empty one. Both are logged.
class DomainIsolationMgr {
public:
    static constexpr const char* DomainFileName = "Domain";
    static constexpr const char* DefaultBiz = "default";

    /// Once at launch; does nothing outside the mini-game mode.
    static void LoadDomainCongfig();
    static void LogDonmainInfo();
    static std::string GetGameDonmain(const std::string& gameKey, const std::string& bizKey);
    static std::pair<int, std::string> GetGameDonmainPort(const std::string& gameKey, const std::string& bizKey);
    static std::optional<std::vector<std::string>> GetSDKDomain(const std::vector<std::string>& keys);
    static std::optional<std::vector<std::string>> GetSDKDomain(const std::vector<XYXSDKBiz>& keys);
    static std::optional<std::string> GetPubliish();
    static std::optional<std::string> GetCDN(const std::string& cdnKey);

    /// Takes a table over from its text; what is no such table is logged and changes nothing.
    static void ReadTable(const std::string& text);
    static void ResetStatics();

private:
    static const GameDonmainInfo::Domains* FindDomain(const std::string& gameKey, const std::string& bizKey);
    static inline bool IsUse = false;
    static inline std::optional<GameDonmainInfo> m_DonmainInfo;
};

}  // namespace ZephSDK
