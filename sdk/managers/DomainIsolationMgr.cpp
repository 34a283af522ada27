#include "sdk/managers/DomainIsolationMgr.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/Util.h"

namespace ZephSDK {

void GameDonmainInfo::Log() const {
    engine::Log::Info("当前域名组：" + group);
    engine::Log::Info("***********************业务域名*****************************");
    std::string lines;
    for (const Game& each : game)
        for (const Domains& domain : each.domains) lines += domain.domain + ":" + ToText(domain.port) + "\n";
    engine::Log::Info("======" + lines);
    engine::Log::Info("*********************************************************");
}

void DomainIsolationMgr::LoadDomainCongfig() {
    IsUse = GameFramework::AppSetting::IsXYXNativeMode();
    if (!IsUse) return;
    CLog::Log("加载小游戏域名隔离文件");
    if (const auto* table = BuiltIn::Load<TextAsset>(DomainFileName))
        ReadTable(table->text);
    else
        Log::Error(std::string("域名文件加载异常:no resource ") + DomainFileName);
}

void DomainIsolationMgr::ReadTable(const std::string& text) {
    if (text.empty()) return CLog::Error("完成加载小游戏域名隔离文件为空");
    CLog::Log("完成加载域名隔离文件：" + text);
    std::string error;
    auto info = Util::ReadRecord<GameDonmainInfo>(text, &error);
    if (!info) return Log::Error("域名文件加载异常:" + error);
    m_DonmainInfo = std::move(info);
    m_DonmainInfo->Log();
}

void DomainIsolationMgr::LogDonmainInfo() {
    if (!IsUse) return;
    CLog::FrameworkLog("LogDonmainInfo");
    if (m_DonmainInfo) m_DonmainInfo->Log();
}

const GameDonmainInfo::Domains* DomainIsolationMgr::FindDomain(const std::string& gameKey, const std::string& bizKey) {
    const std::string business = bizKey.empty() ? DefaultBiz : bizKey;
    if (!m_DonmainInfo) {
        CLog::Error("获取域名失败：域名集合为空");
        return nullptr;
    }
    for (const auto& game : m_DonmainInfo->game)
        if (game.game_key == gameKey)
            for (const auto& domain : game.domains)
                if (domain.biz == business) return &domain;
    CLog::Error("未找到[" + gameKey + "]游戏对应[" + business + "]业务的游戏域名");
    return nullptr;
}

std::string DomainIsolationMgr::GetGameDonmain(const std::string& gameKey, const std::string& bizKey) {
    const auto* found = FindDomain(gameKey, bizKey);
    return found ? found->domain : "";
}

std::pair<int, std::string> DomainIsolationMgr::GetGameDonmainPort(const std::string& gameKey,
                                                                   const std::string& bizKey) {
    const auto* found = FindDomain(gameKey, bizKey);
    return found ? std::pair(found->port, found->protocol) : std::pair(0, std::string());
}

std::optional<std::vector<std::string>> DomainIsolationMgr::GetSDKDomain(const std::vector<std::string>& keys) {
    if (!IsUse) return CLog::ReleaseLog("当前渠道不支持框架控制域名隔离"), std::nullopt;
    if (!m_DonmainInfo) return CLog::Error("获取SDK公共域名失败：域名集合为空"), std::nullopt;
    std::vector<std::string> domains;
    for (const std::string& key : keys) {
        const auto* found = m_DonmainInfo->sdk.Find(key);
        if (!found) CLog::Error("未找到[" + key + "]公共SDK对应域名");
        domains.push_back(found ? found->domain : "");
    }
    return domains;
}

std::optional<std::vector<std::string>> DomainIsolationMgr::GetSDKDomain(const std::vector<XYXSDKBiz>& keys) {
    std::vector<std::string> names;
    for (const XYXSDKBiz key : keys) names.push_back(EnumName(key));
    return GetSDKDomain(names);
}

std::optional<std::string> DomainIsolationMgr::GetPubliish() {
    if (!IsUse) return CLog::ReleaseLog("当前渠道不支持框架控制域名隔离"), std::nullopt;
    if (!m_DonmainInfo) return CLog::Error("获取主体隐私域名失败：域名信为空"), std::nullopt;
    const auto& publish = m_DonmainInfo->publish;
    CLog::Log("获取[" + publish.keyword + "]主体隐私域名[" + publish.domain + "]");
    return publish.domain;
}

std::optional<std::string> DomainIsolationMgr::GetCDN(const std::string& cdnKey) {
    if (!IsUse) return Log::Info("当前渠道不支持框架控制域名隔离"), std::nullopt;
    if (!m_DonmainInfo) return CLog::Error("获取CDN域名失败：域名信息为空"), std::nullopt;
    if (cdnKey.empty()) return CLog::Error("获取CDN域名失败：CDNKey为空"), std::nullopt;
    const auto* found = m_DonmainInfo->cdn.Find(cdnKey);
    if (!found) return CLog::Error("获取CDN域名失败：未找到对于的CDN地址配置"), "";
    CLog::Log("获取CDN域名地址[" + found->domain + "]");
    return found->domain;
}

void DomainIsolationMgr::ResetStatics() {
    IsUse = false;
    m_DonmainInfo.reset();
}

}  // namespace ZephSDK
