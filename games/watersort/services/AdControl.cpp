#include "games/watersort/services/AdControl.h"

#include "engine/base/Texts.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/AddClasses.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/AdjustToolMono.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/OnLineConfigs.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"

namespace DrombPuzzle {

using ZephSDK::AdsManager;

namespace {

LevelControl& Levels() { return LevelControl::I(); }
bool IsGoogle() { return ProcessControl::I().IsGooglePlatform(); }

/// There the game stands still for a moment while an ad comes up, and none follows it meanwhile.
bool IsAdComing() { return IsGoogle() && AdjustToolMono::EventSystemIsNull(); }
bool IsOnPath() { return Levels().Mode().IsOnPath(); }
bool IsDemonstration() { return Levels().isExplaining; }

void ShowNormalAd(const std::string& placement, const char* note) {
    if (!GameFramework::GlobalData::IsReleaseVersion()) AdjustToolMono::DebugEventSystem();
    AdsManager::Instance().ShowInterstNew(placement, IsGoogle());
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", note);
}

}  // namespace

void ADManager::OnSave() {
    if (const AdControl* ads = AdControl::TryGet()) data.lastShowCupInsertADT = ToInt(double{ads->lastSpT} * 1000);
    RecordManager::OnSave();
}

void ADManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    AdControl::I().lastSpT = static_cast<float>(data.lastShowCupInsertADT) / 1000;
}

void AdControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<ADManager>(registry, "DrombPuzzle");
}

void AdControl::OnInit() {
    using Factory = OnLineConfigFactory;
    haveShowJyvGamingInsertControlData = false;
    insertADOnlineConfigData = Factory::GetOnLineConfigData<InsertADOnlineConfig>();
    aDOnlineConfigData = Factory::GetOnLineConfigData<ADOnlineConfig>();
    if (IsGoogle() && aDOnlineConfigData.isOpenRestartInsertAD)
        ProcessControl::I().curProcessData.isOpenRestartPop = true;
    jyvGamingInsertControlData = Factory::GetOnLineConfigData<JyvGamingInsertControl>();
    jyvTimingInsertControlData = Factory::GetOnLineConfigData<JyvTimingInsertControl>();
    jyvEndlessInsertControlData = Factory::GetOnLineConfigData<JyvEndlessInsertControl>();
    if (IsGoogle())
        for (OnLineConfigDataBase* closed : {static_cast<OnLineConfigDataBase*>(&insertADOnlineConfigData),
                                             static_cast<OnLineConfigDataBase*>(&jyvGamingInsertControlData),
                                             static_cast<OnLineConfigDataBase*>(&jyvTimingInsertControlData),
                                             static_cast<OnLineConfigDataBase*>(&jyvEndlessInsertControlData)})
            closed->isOpen = false;

    adManager.Find();
    const ADOnlineConfigData& online = aDOnlineConfigData;
    insertAdShowLevel = online.isOpen ? online.insertADShowLevel : Settings().InsertAdShowLevel;
    evaluateShowLevel = online.isOpen ? online.evaluateShowLevel : Settings().EvaluateShowLevel;
    bannerShowLevel = online.isOpen ? online.bannerShowLevel : Settings().BannerShowLevel;
}

void AdControl::Updata(float, float realElapseSeconds) {
    if (insertADOnlineConfigData.isOpen && lastSpT >= 0) lastSpT += realElapseSeconds;
}

// --- after a level, at a restart ---

void AdControl::ShowInsertAD(bool isRestart, bool skipSettle) {
    if (IsAdComing() || ProcessControl::I().isVideoStickModel) return;
    if (isRestart && aDOnlineConfigData.isOpenRestartInsertAD)
        ShowNormalAd(aDOnlineConfigData.key, "显示重玩插屏");
    else if (!skipSettle && Levels().CurMaxLevelIndex() >= insertAdShowLevel)
        ShowSettleInsertAD();
}

void AdControl::ShowSettleInsertAD() {
    aDOnlineConfigData.UpdateShowInsertADGap(Levels().CurMaxLevelIndex());
    int& levels = adManager->culLevelNumHaveGS;
    if (levels != -1 && levels + 1 < aDOnlineConfigData.showInsertGap) {
        ++levels;
        return CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("当前插屏累积关卡：{0}", levels));
    }
    levels = 0;
    if (Levels().CurLevelIndex() == evaluateShowLevel && !IsGoogle() && ShowEvaluate()) return;
    ShowNormalAd(aDOnlineConfigData.key, "显示结算插屏");
}

// --- within a level ---

void AdControl::ShowCupComInsertADByTime() {
    if (IsAdComing() || !IsOnPath() || IsDemonstration()) return;
    const InsertADOnlineConfigData& online = insertADOnlineConfigData;
    if (!online.isOpen || Levels().CurMaxLevelIndex() < insertAdShowLevel) return;
    if (lastSpT >= 0 && lastSpT < online.showInsertT) return;
    AdsManager::Instance().ShowTimerInterst(online.key, IsGoogle());
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "显示每隔一段时间完成试管定时插屏");
    lastSpT = 0;
}

void AdControl::ShowJyvTimingInsertControlInsertAD() {
    if (IsAdComing() || !IsOnPath() || IsDemonstration()) return;
    const JyvTimingInsertControlData& online = jyvTimingInsertControlData;
    int& pours = Levels().step_NoItemNum;
    if (!online.IsCanShowInsert(Levels().CurMaxLevelIndex(), Levels().curStep) || pours != online.needInlvStepNum)
        return;
    AdsManager::Instance().ShowTimerInterst(online.key, IsGoogle());
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                     Format("显示定时插屏——按操作步数:{0}:{1}", pours, online.needInlvStepNum));
    pours = -1;
}

// --- coins for an ad ---

int AdControl::CulLevelNumStart() const { return adManager->culLevelNumHaveStart; }

void AdControl::SetCulLevelNumStart(int levels) {
    if (!IsOnPath()) return;
    adManager->culLevelNumHaveStart = levels;
    jyvGamingInsertControlData.UpdateShowInsertADGap(Levels().CurMaxLevelIndex());
    jyvTimingInsertControlData.UpdateShowInsertADGap(Levels().CurMaxLevelIndex());
}

void AdControl::CheckShowJyvGamingInsertControlInsertAD(int completed) {
    const JyvGamingInsertControlData& online = jyvGamingInsertControlData;
    if (!online.isOpen || IsAdComing() || !IsOnPath()) return;
    bool& waits = isShowJyvGamingInsertControlInsertAD;
    if (!waits || completed < online.needInlvComCupNum) {
        CLog::Log(Format("CheckShowJyvGamingInsertControlInsertAD:{0}", completed));
        waits = completed == online.needInlvComCupNum;
    }
    if (completed == Levels().curNeedComCups) waits = false;  // the level is won
    ShowComCupPro(completed);
}

bool AdControl::CheckIsShowPro() const {
    const JyvGamingInsertControlData& online = jyvGamingInsertControlData;
    return IsOnPath() && Levels().CurLevelIndex() >= Settings().showComPro && online.isOpen &&
           online.needInlvComCupNum < Levels().curNeedComCups;
}

void AdControl::ShowComCupPro(int completed) const {
    if (!CheckIsShowPro()) return;
    const int offered = jyvGamingInsertControlData.needInlvComCupNum, all = Levels().curNeedComCups;
    const auto part = [](int done, int whole) {
        return whole > 0 ? 0.5f * static_cast<float>(done) / static_cast<float>(whole) : 0.5f;
    };
    const float fill =
        completed <= offered ? part(completed, offered) : 0.5f + part(completed - offered, all - offered);
    if (LevelScreen* screen = LevelScreen::Shown())
        screen->RefreshComCupShow(fill, completed >= offered, completed >= all);
}

void AdControl::ShowJyvGamingInsertControlInsertAD() {
    if (haveShowJyvGamingInsertControlData || IsAdComing() || !IsOnPath()) return;
    const JyvGamingInsertControlData& online = jyvGamingInsertControlData;
    const bool waited = isShowJyvGamingInsertControlInsertAD;
    if (waited) haveShowJyvGamingInsertControlData = true;
    if (!IsDemonstration() && online.IsCanShowInsert(Levels().CurLevelIndex()) &&
        CulLevelNumStart() > online.showInsertGap) {
        if (!waited) return;
        isShowJyvGamingInsertControlInsertAD = false;
        OpenWindow("NComCupRewardUI", Args::Of(online.key, Settings().insertRewardCoin));
        return SetCulLevelNumStart(0);
    }
    if (waited && CheckIsShowPro()) OpenWindow("NComCupRewardUI", Args::Of("", Settings().insertRewardCoin));
    isShowJyvGamingInsertControlInsertAD = false;
}

void AdControl::ShowJyvEndlessInsertInsertAD(int completed) {
    int& tubes = adManager->culComCupNum;
    ++tubes;
    const JyvEndlessInsertControlData& online = jyvEndlessInsertControlData;
    if (IsAdComing() || IsDemonstration() || !online.isCanShowInsert(completed) || tubes < online.perInsertCon) return;
    OpenWindow("ComCupRewardUI", Args::Of(online.key, Settings().endlessInsertCoin));
    tubes = 0;
}

void AdControl::SetJyvGamingInsertControlInsertADValue_GM(const std::string& text) {
    jyvGamingInsertControlData = JyvGamingInsertControl("JyvGamingInsertControl_T", text).ReadConfig();
}

// --- banner and rating ---

void AdControl::ShowBanner() {
    if (ProcessControl::I().isVideoStickModel || Levels().CurMaxLevelIndex() < bannerShowLevel) return;
    AdsManager::Instance().ShowBanner(1, true);
}

void AdControl::HideBanner() {
    if (ProcessControl::I().isVideoStickModel) return;
    CLog::Log("隐藏横幅广告");
    AdsManager::Instance().HideBanner();
}

bool AdControl::ShowEvaluate() {
    const ProcessControl& process = ProcessControl::I();
    if (process.isVideoStickModel) return true;
    if (!IsOnPath() || process.isUseApplicationGame || Levels().CurLevelIndex() != evaluateShowLevel) return false;
    const bool shown = ZephSDK::AppUserManager::Instance().ShowEvaluate_M();
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                     Format("显示评价:{0}", GameFramework::GlobalData::IsShowEvaluate.Get()));
    return shown;
}

}  // namespace DrombPuzzle
