#include "games/watersort/board/CupCtrl.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/BoardSticks.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using GameFramework::MsgDispatcher;

CupCtrl::CupCtrl() {
    ReadTuning();
    MsgDispatcher::AddEventListener(Msg::BoardSounds, Bind<&CupCtrl::OnBoardSounds>(this));
}

void CupCtrl::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(Msg::BoardSounds, Bind<&CupCtrl::OnBoardSounds>(this));
}

void CupCtrl::OnBoardSounds(const Args& args) {
    if (args[0].As<bool>())
        itemControl.ContinueReceiveWaterAudio();
    else
        itemControl.StopAllReceiveWaterAudio(true);
}

void CupCtrl::ReadTuning() {
    const SettingConfig& settings = Settings();
    const auto read = [](float& value, int setting, float unit) {
        if (setting > 0) value = static_cast<float>(setting) / unit;  // without a table the defaults stay
    };
    constexpr float Milliseconds = 1000;
    read(cupUpT, settings.cupUpT, Milliseconds);
    read(cupDownT, settings.cupDownT, Milliseconds);
    read(cubeRotInitAngle, settings.cubeRotInitAngle, 1);
    read(cupMoveToCupT, settings.cupMoveToCupT, Milliseconds);
    read(cupResetPosT, settings.cupResetPosT, Milliseconds);
    if (settings.perFlowWaterT > 0) waterOriFlowSp = Milliseconds / static_cast<float>(settings.perFlowWaterT);
    clickAddRatio = static_cast<float>(settings.addSpeedRatio);
    if (const float base = ProcessControl::I().cupSpeeaRatioBase(); base > 0)
        cupInitOperateSpRatio = cupCurOperateSpRatio = base;
}

// --- the board ---

void CupCtrl::LoadLevelCups(SceneObject* area, std::function<void()> loaded) {
    ResetCupPushSpRatio();
    levelDataRecoder.ClearCupDatas();
    curInComingCups.clear();
    RecycleCups();
    levelLoader.LoadLevelCups(area, std::move(loaded));
}

void CupCtrl::RecycleCups() {
    LevelControl::I().levelLoadCom = false;  // who keeps boards must not take the empty place for one
    LevelEvents::TellAll(&LevelEvents::OnBoardGone);
    levelLoader.StopLoadCupItemCor();
    itemControl.RecycleCups();
    BoardSticks::I().RecycleCups();
}

void CupCtrl::TellRest() { MsgDispatcher::SendMessage(Msg::BoardAtRest); }

bool CupCtrl::IsShowPutTip() const {
    const std::vector<int>& range = Settings().OpTipShowLvRange;
    const int level = LevelControl::I().CurLevelIndex();
    return Mode().IsOnPath() && range.size() > 1 && range[0] <= level && level <= range[1];
}

void CupCtrl::ResetAllCups() {
    if (LevelControl::I().levelCom) return;  // the result is on its way
    itemControl.ResetAllCups();
}

Vec2 CupCtrl::ResetCurCupSizeAndPos(SceneObject* area, SceneObject* reservedRow, int reservedSlot, int longestRow,
                                    const std::vector<int>& cupsPerRow) {
    const Vec2 size = area->Size();
    cupSizeAdpatSystem.SetCurCupSizeV(size.y / 2, size.x, longestRow);
    return itemControl.ResetCurCupSizeAndPos(area, reservedRow, reservedSlot, cupsPerRow);
}

void CupCtrl::LoadCupItemInEndless(SceneObject* row, Vec2 position, int index, int slot, std::string waters) {
    itemControl.LoadCupItemInEndless(row, position, index, slot, std::move(waters));
}

int CupCtrl::remainNoComCupNum() const { return LevelControl::I().curNeedComCups - itemControl.GetCurComFillCup(); }

// --- from a completed tube to the result ---

void CupCtrl::AddInComingCups(int index) { AddOnce(curInComingCups, index); }

void CupCtrl::RemoveCoimingCups(int index) { std::erase(curInComingCups, index); }

void CupCtrl::StartCheckLvComAfterComCup(int index) {
    if (!LevelControl::I().levelLoadCom) return;
    std::erase(curInComingCups, index);
    if (isHaveComing) return;
    // no tube follows the last one and asks again: then the way to the result waits for what still moves
    if (LevelControl::I().levelCom || itemControl.CheckWaterOperateIsOver())
        checkComRoutine = scope.Start(CheckLevelCom());
}

void CupCtrl::StopCheckComCor() { checkComRoutine.Stop(); }

Routine CupCtrl::CheckLevelCom() {
    CLog::Log(Format("ShowCap:CheckLevelCom:{0}", LevelControl::I().levelCom));
    if (!LevelControl::I().levelCom) {
        TellRest();
        AdControl::I().ShowCupComInsertADByTime();
        co_return;
    }
    LevelControl::I().StopTimeLevelCount();
    if (std::exchange(isHaveComing, true)) co_return;
    co_await Until([this] { return curInComingCups.empty() && itemControl.CheckWaterOperateIsOver(); });
    if (!ProcessControl::I().isVideoStickModel) co_await AnnounceLevelCom();
    co_await Until([] { return Clock::I().timeScale > 0; });  // an ad or a pause may lie over the level
    co_await ShowResult();
}

void CupCtrl::GoOnIfWon() {
    const int won = LevelControl::I().WonLevel(Mode().levelModelType);
    if (won == 0 || won != LevelControl::I().CurModelLevelIndex() || !LevelControl::I().HasResult()) return;
    LevelControl::I().levelCom = true;
    checkComRoutine = scope.Start(CheckLevelCom());
}

Routine CupCtrl::AnnounceLevelCom() {
    if (Switches().isOpenWorldTraActivity)
        co_await Until([] { return !IsWindowOpen("CollectDiamondUI") && !IsWindowOpen("DiamomdRewardGetUI"); });
    Guarded("level done",
            [] { UtilityHelper::ShowTips(Replace(LangConfigHelper::GameSettleUI_LevelCom(), "\n", " "), true); });
    itemControl.Cheer();
    co_await RealSeconds(0.4);
    AdControl::I().ShowInsertAD(false, false);
    co_await RealSeconds(0.5);
}

Routine CupCtrl::ShowResult() {
    LevelControl& level = LevelControl::I();
    if (!level.HasResult()) co_return;
    const Ref<GameFramework::BaseUI> result = level.ShowResult();
    co_await Until([&result] { return !result || result->isInstance; });
    level.SetWonLevel(0);  // it has counted
    if (result || !level.IsInLevel()) co_return;
    CLog::Error("The result can't be opened: on to the next level");  // a damaged download
    level.SetCurModelLevelIndex(level.CurModelLevelIndex() + 1);
    level.ExitModel(true, true);
}

}  // namespace DrombPuzzle
