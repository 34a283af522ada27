#include "sdk/bridge/IDFAHelper.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;

namespace {
constexpr int neverAsked = -1, allowed = 1, unavailable = 2;  // answers of GetATTrackStateStatic
}

IDFAState IDFAHelper::RefreshIDFAState() {
    const int code = AppInfoManager::GetATTrackStateStatic();
    if (code == unavailable) return State = IDFAState::NoIDFA;
    if (code == allowed) {
        Report("Open");
        GlobalData::IDFAIsOpen = 1;
        State = IDFAState::NoReceiveAward;
    } else {
        if (GlobalData::IDFAIsOpen != 0) Report("Close");
        GlobalData::IDFAIsOpen = 0;
        State = IDFAState::NoOpenIDFA;
    }
    if (GlobalData::IDFAReceiveAward != 0) State = IDFAState::ReceiveAward;
    return State;
}

bool IDFAHelper::RefreshIDFAEnterState() {
    const bool configured = AppInfoManager::GetOnlineConfigParams("IDFA_Game_" + AppSetting::MineGameName()) == "1";
    RefreshIDFAState();
    if (!configured) {
        CLog::Log("IDFA:在线参数配置错误");
        return false;
    }
    if (ZephSDKManager::InReview()) {
        CLog::Log("IDFA:审核状态，不开启入口");
        return false;
    }
    CLog::Log(Format("IDFA:iDFAState={0}", State));
    return EnterOpen = State == IDFAState::NoOpenIDFA || State == IDFAState::NoReceiveAward;
}

void IDFAHelper::ClickOpenIDFA() {
    if (State != IDFAState::NoOpenIDFA) return;
    Report("Click");
    if (AppInfoManager::GetATTrackStateStatic() == neverAsked)
        AppInfoManager::ShowAllowedUserATTrackStatic();
    else
        AppInfoManager::ShowPreferences();
}

void IDFAHelper::ReceiveAward() {
    GlobalData::IDFAReceiveAward = 1;
    UserDataPrefs::OnSave();
    State = IDFAState::ReceiveAward;
}

void IDFAHelper::MarkAuthorised() {
    if (State == IDFAState::NoReceiveAward) GlobalData::IDFAIsOpen = 1;
}

void IDFAHelper::Report(const std::string& step) {
    ReportManager::OnEventOnlyOnce("IDFAreward", step + "_" + AppSetting::MineGameName());
}

void IDFAHelper::ResetStatics() {
    State = IDFAState::NoIDFA;
    EnterOpen = false;
}

// --- the panel ---

void IDFAMono::OnFirstFrame() {
    startState = IDFAHelper::RefreshIDFAState();
    nextCheckTime = Clock::I().time;
    if (btnOpenIDFA) btnOpenIDFA->AddClick({this, IDFAHelper::ClickOpenIDFA});
    if (btnReceiveAward) btnReceiveAward->AddClick(Bind<&IDFAMono::Receive>(this));
    RefreshButtons();
}

void IDFAMono::OnUpdate() {
    if (IDFAHelper::State == IDFAState::ReceiveAward) return;
    if (Clock::I().time > nextCheckTime) {
        nextCheckTime += 1;
        IDFAHelper::RefreshIDFAState();
        RefreshButtons();
    }
    if (ReceiveAwardCallBack && startState == IDFAState::NoOpenIDFA && IDFAHelper::State == IDFAState::NoReceiveAward) {
        IDFAHelper::MarkAuthorised();
        Receive();
    }
}

void IDFAMono::Receive() {
    // Taken only once somebody has granted it; also by one that fails halfway, or it would pay again in each frame.
    if (!ReceiveAwardCallBack) return CLog::Error("IDFA:没有奖励回调，奖励未领取");
    Guarded("tracking reward", ReceiveAwardCallBack);
    IDFAHelper::ReceiveAward();
    RefreshButtons();
}

void IDFAMono::RefreshButtons() {
    const IDFAState state = IDFAHelper::State;
    if (objReceiveTips) objReceiveTips->SetActive(state == IDFAState::ReceiveAward);
    if (btnReceiveAward) btnReceiveAward->Owner()->SetActive(state == IDFAState::NoReceiveAward);
    if (btnOpenIDFA) btnOpenIDFA->Owner()->SetActive(state == IDFAState::NoOpenIDFA);
}

}  // namespace ZephSDK
