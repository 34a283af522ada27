#include "framework/core/GameFrameWorkMono.h"

#include "engine/assets/AppKeys.h"
#include "engine/base/Json.h"
#include "engine/device/Web.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/RandomHelper.h"

namespace GameFramework {

std::string DomainData::GetValue(std::string_view gameName, DType type, std::string_view businessName) const {
    std::string value;
    for (const DomainConfig& row : Datas) {
        if (row.GN != gameName || row.BN != businessName) continue;
        if (type == DType::RTD) value = row.RD;
        if (type == DType::TD) value = row.TD;
    }
    return value;
}

GameFrameWorkMono& GameFrameWorkMono::Instance() {
    if (!instance) {
        SceneObject* object = Scenes::Find("GameFrameWorkMono");
        if (!object) object = SceneObject::Make("GameFrameWorkMono");
        Scenes::KeepAlways(object);
        instance = object->Add<GameFrameWorkMono>();
    }
    return *instance;
}

void GameFrameWorkMono::Init() {
    CLog::ReleaseLog("初始化GameFrameWorkMono");
    Instance().m_IsInit = true;
    Log::MarkMainThread();
}

// --- who may pause ---

void GameFrameWorkMono::SetGamePause(bool pause, GamePauseSource source) {
    const bool paused = m_PauseState == GamePauseState::Pause;
    if (pause && paused) {
        m_PauseSource = std::max(m_PauseSource, source);
    } else if (pause) {
        m_PauseState = GamePauseState::Pause;
        m_PauseSource = source;
        MsgDispatcher::SendMessage(GlobalEventType::NewGamePause, {true, source});
    } else if (paused && source >= m_PauseSource) {
        m_PauseState = GamePauseState::Normal;
        if (source == m_PauseSource)
            CLog::FrameworkLog(Format("GamePause：游戏继续  来源[{0}]", source));
        else
            CLog::FrameworkLog(
                Format("GamePause：被更高优先级来源解除暂停  来源[{0}]  当前状态来源[{1}]", source, m_PauseSource));
        MsgDispatcher::SendMessage(GlobalEventType::NewGamePause, {false, m_PauseSource});
    }
}

void GameFrameWorkMono::OnAppFocus(bool focused) {
    if (!m_IsInit) return;
    if (std::exchange(m_IsFocus, focused) != focused)
        Guarded("GF_GameFocus", [&] { MsgDispatcher::SendMessage(GlobalEventType::GameFocus, {focused}); });
    SetGamePause(!focused, GamePauseSource::AppFocus);
}

void GameFrameWorkMono::OnAppPause(bool paused) {
    if (m_IsInit) SetGamePause(paused, GamePauseSource::AppPause);
}

// --- network reports and domains ---

void GameFrameWorkMono::InitNetReportRatio() {
    int ratio = GlobalData::NetReportUserRatio;
    if (ratio == -1) {
        ratio = RandomHelper::Random(1, 100);
        GlobalData::NetReportUserRatio = ratio;
        appHooks.saveUserData();
    }
    CLog::FrameworkLog("网络随机上报1:" + std::to_string(ratio));
    const std::string filter = appHooks.onlineParameter("net_status_game_statistic_filter");
    const int threshold = filter.empty() ? 20 : ParseInt(filter).value_or(0);
    CLog::FrameworkLog("网络随机上报2:" + std::to_string(threshold));
    if (ratio >= threshold) m_CloseNetReport = false;
}

void GameFrameWorkMono::LoadDomainConfig() {
    const std::string address = AppKeys::Has("domainTableAddress") ? AppKeys::Get("domainTableAddress") : "";
    // The cipher's key is known to everybody, so only the connection vouches for where players are sent.
    if (StartsWith(address, "https://")) scope.Start(DownloadDomains(address));
}

Routine GameFrameWorkMono::DownloadDomains(std::string address) {
    CLog::FrameworkLog("加载域名表：ReadDomainConfig");
    const WebAnswer answer = co_await WebRequest::Send({.address = address}).Answer();
    if (!answer.Ok()) co_return;
    Guarded("加载域名错误", [&] { SetDomainData(Tools::FileManager::Instance().DecryptString(answer.body)); });
}

bool GameFrameWorkMono::SetDomainData(std::string_view json) {
    DomainData table;
    std::string error;
    if (!FromJson(json, table, &error) || table.Datas.empty()) {
        Log::Error("加载域名错误:" + (error.empty() ? "Datas" : error));
        return false;
    }
    CLog::FrameworkLog("加载域名表成功");
    m_DomainData = std::move(table);
    return true;
}

}  // namespace GameFramework
