#include "games/watersort/controllers/props/MainFunProps.h"

#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/StepRecord.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/controllers/ItemUseGuideUICtrl.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/services/AdControl.h"
#include "games/watersort/data/services/ExtesionMethod.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/EndlessLevelFactory.h"
#include "games/watersort/modes/GuideControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LipstickLevelControl.h"
#include "games/watersort/screens/level/LevelPopups.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/screens/level/ThreeRatioUIControl.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using LevelModelType = LevelModelConst::LevelModelType;

namespace {

CupItemControl& Cups() { return CupCtrl::Instance().itemControl; }
LevelDataRecoder& Layers() { return CupCtrl::Instance().levelDataRecoder; }
MainFunUICtrl& Screen() { return MainFunUICtrl::Instance(); }
bool IsEndless() { return LevelControl::I().CurLevelModelType() == LevelModelType::EndlessTimeLevel; }

void AddOnce(std::vector<int>& list, int value) {
    if (std::find(list.begin(), list.end(), value) == list.end()) list.push_back(value);
}

}  // namespace

// --- one more tube ---

AddCupItemControl::AddCupItemControl() : SavedProp(ItemType::AddCup) {
    isNeedGray = true;
    SetIconName();
    Begin();
    isUsing = isStartUse = IsUsedHere();
}

void AddCupItemControl::ReadOldPropData(const PropData& old) {
    SetCurHaveNum(old.addCupItemNum);
    for (const int level : old.isAlreadyAddCupLevels) AddOnce(UseAddCupLevels(), level);
}

void AddCupItemControl::SetIconName() { iconName = ProcessControl::I().isOpenIOS_CSK ? "jyv_yx_yp" : "jyv_yx_yp1"; }

std::string AddCupItemControl::GetGuideStr() const { return LangConfigHelper::Guide_AddCup(); }
std::string AddCupItemControl::GetGrayTipStr() const {
    return ProcessControl::I().curProcessData.isOpenDeadReplay ? LangConfigHelper::DeadReplay_AddD()
                                                               : LangConfigHelper::MainFunUI_AddTip();
}

bool AddCupItemControl::IsUsedHere() const {
    const std::vector<int>& levels = Record().useAddCupLevels;
    return std::find(levels.begin(), levels.end(), LevelControl::I().CurModelLevelIndex()) != levels.end();
}

void AddCupItemControl::RecodeAddCupLevel() { AddOnce(UseAddCupLevels(), LevelControl::I().CurModelLevelIndex()); }

bool AddCupItemControl::IsCanClickItem() const {
    return !ItemUseGuideUICtrl::Instance().isGuideAniming && Cups().CheckWaterOperateIsOver();
}

bool AddCupItemControl::PropOperate() {
    AddOneCup(false);
    return isStartUse;
}

void AddCupItemControl::AddOneCup(bool isDeadReplay) {
    LevelControl::I().haveUseItem = true;
    if (Cups().cupItemCtrls.empty()) return Refuse(isDeadReplay);
    scope.Start(Load(Cups().cupItemCtrls.back(), isDeadReplay));
}

void AddCupItemControl::Refuse(bool isDeadReplay) {
    if (isDeadReplay)
        AddItemNum(1, true);  // it was paid for, too
    else
        GiveBack();
}

Routine AddCupItemControl::Load(Ref<CupItemCtrl> last, bool isDeadReplay) {
    auto& pool = LevelControl::I().normalPool;
    const Ref<SceneObject> object = co_await pool.SpawnLater(CupCtrl::Instance().cupItem_ABPath);
    CLog::Log("加载试管完成：AfterAddOneCup！！！");
    // another level, or another tube, may have come meanwhile
    if (object && last && !Cups().cupItemCtrls.empty() && Cups().cupItemCtrls.back() == last) {
        AfterAddOneCup(object.Get(), *last, isDeadReplay);
        co_return;
    }
    if (object) pool.UnSpawn(object.Get());
    Refuse(isDeadReplay);
}

void AddCupItemControl::AfterAddOneCup(SceneObject* object, const CupItemCtrl& last, bool isDeadReplay) {
    CupCtrl& board = CupCtrl::Instance();
    LevelControl& level = LevelControl::I();
    std::vector<Ref<CupItemCtrl>>& cups = board.itemControl.cupItemCtrls;
    SceneObject* row = Screen().cupAreaRect->Child(last.m_cupItem->Place().row);
    const Vec2 rowSize = row->Size();
    ExtesionMethod::NodeInitSetV(object, row);  // first, as a tube from the pool may stand in the row already
    const int count = last.m_cupItem->Place().cupsInRow;
    if (board.levelLoader.Cups().front() < count) {
        board.cupSizeAdpatSystem.SetCurCupSizeV(rowSize.y, rowSize.x, count);
        for (const auto& cup : cups)
            if (cup) cup->SetCupSize();
    }
    const int rows = level.curLevelConfig ? level.curLevelConfig->cpuLine : 1;
    CLog::Log(Format("计算位置：{0}：{1}：{2}", count, rowSize.x, rows));
    const std::vector<Vec2> places = UtilityHelper::GetTargetPosMidDif(count, rowSize.x, rows);

    CupItemData data;
    data.index = static_cast<int>(cups.size());
    data.waterDates = "#";
    data.lineIndex = last.cupItemData.lineIndex;
    data.initPos = places.back();
    CLog::Log(Format("新位置：{0}", data.initPos.x));
    cups.push_back(BindItem<UI::MainMenu::CupItem>(object)->SetData(data));

    for (size_t i = 0; i < places.size(); ++i) {
        const size_t index = cups.size() - places.size() + i;
        CupItemCtrl* cup = index < cups.size() ? cups[index].Get() : nullptr;
        if (!cup) continue;
        if (cup->cupStateCtrl && !cup->cupStateCtrl->CurCupIsIdelState()) cup->isResetCup = true;
        cup->SetInitPos(places[i], true);
        CLog::Log(Format("更新新位置{0}：{1}", index, places[i].x));
    }

    if (isDeadReplay)
        level.replayAddCupLvs().push_back(level.CurModelLevelIndex());
    else
        RecodeAddCupLevel();
    level.SaveSoon();
    isUsing = true;
    Screen().CheckCurLevelIsHaveWay();
    if (const GuideConfig* guide = GuideControl::I().curGuideConfig; guide && guide->IsForceGuide == 1)
        GuideControl::I().RestartGuide(GuideConst::GuideStartType::Level);
}

// --- undo ---

RevoItemControl::RevoItemControl() : SavedProp(ItemType::Revoca) { Begin(); }

void RevoItemControl::ReadOldPropData(const PropData& old) { SetCurHaveNum(old.revocItemNum); }

bool RevoItemControl::IsCanClickItem() const {
    return CupCtrl::Instance().curInComingCups.empty() && SavedProp::IsCanClickItem();
}

void RevoItemControl::Use(int num, bool fromButton) {
    if (cupStepRecoder.empty()) return UtilityHelper::ShowTips(LangConfigHelper::MainFunUI_RevocationAll());
    SavedProp::Use(num, fromButton);
}

void RevoItemControl::RecodeCupStep(int from, int to, int amount, int colourId, int pourType, int recordType) {
    Layers().PushWater(from, to, amount, colourId, pourType);
    CupItemCtrl* target = Cups().GetCupItemCtrlByIndex(to);
    const StepRecord step{{from, to, amount, colourId, static_cast<PushWaterType>(pourType)},
                          target ? target->cupItemData.waterNum : CupCtrl::Instance().levelLoader.CurCupWaterNum(),
                          static_cast<StepRecord::Refill>(recordType)};
    if (target && step.refill == StepRecord::Refill::Doubled)
        target->recodeIndex = static_cast<int>(cupStepRecoder.size());
    Screen().canPopEndUI = true;
    cupStepRecoder.push_back(step.ToText());
    if (auto* screen = Screen().mainFunUI(); screen && !ThreeRatioUIControl::I().isStart) screen->CheckHideThreeRatio();
}

bool RevoItemControl::PropOperate() {
    isUsing = true;
    if (ReadOneCupStep()) return true;
    GiveBack();
    return false;
}

bool RevoItemControl::ReadOneCupStep() {
    CLog::Log("DebugStep开始撤回：");
    if (cupStepRecoder.empty()) return false;
    const std::string text = std::move(cupStepRecoder.back());
    cupStepRecoder.pop_back();
    CLog::Log("dealStep:读取步骤：" + text);
    Tubes board;
    Layers().CopyLevelDatas(board);
    const auto step = StepRecord::Read(text, board);
    if (!step || !Cups().GetCupItemCtrlByIndex(step->pour.from) || !Cups().GetCupItemCtrlByIndex(step->pour.to))
        return false;
    if (step->refill == StepRecord::Refill::None && !TakeBack(board, step->pour)) {
        CLog::Error("ReadOneCupStep Error：" + text);
        return false;
    }
    RevocaStep(*step);
    return true;
}

void RevoItemControl::RevocaStep(const StepRecord& step) {
    const auto [from, to, count, colour, type] = step.pour;
    CupItemCtrl* source = Cups().GetCupItemCtrlByIndex(from);
    CupItemCtrl* target = Cups().GetCupItemCtrlByIndex(to);
    EndlessLevelFactory& endless = EndlessLevelFactory::Instance();
    const bool wasRefilled = step.refill != StepRecord::Refill::None;
    if (wasRefilled) {
        // first the completed tube comes back, and the one that came with the refill goes
        endless.RevocaData(target->waterItemCtrl.GetWaterInfoStr(false));
        Layers().ClearCupData(to);
        for (int layer = 0; layer < step.capacity; ++layer) Layers().AddCupData(to, layer, colour);
        target->RefreshData(Layers().GetCupData(to), true);
        if (CupItemCtrl* added =
                step.refill == StepRecord::Refill::Doubled ? Cups().GetCupItemCtrlByIndex(to + 1) : nullptr) {
            endless.RevocaData(added->waterItemCtrl.GetWaterInfoStr(false));
            added->RevocCup();
        }
    }

    const bool wasComplete = target->cupItemData.isFillCom;
    Layers().RevocaWater(from, to, count, colour, static_cast<int>(type), true);
    source->waterItemCtrl.waterOpAccessor->AddWater(count, colour, type == PushWaterType::NormalPush);
    target->waterItemCtrl.waterOpAccessor->SubWater(count);
    source->CheckCupIsCom(false);
    target->CheckCupIsCom(false);
    LevelControl& level = LevelControl::I();
    if (AdControl::I().jyvGamingInsertControlData.isOpen) Screen().ShowComCupPro(Cups().GetCurComFillCup());
    if (IsEndless() && wasRefilled) {
        endless.AddComCupNum(-1);
        target->ResetCup(false, false);
    } else if (wasComplete) {
        level.SetCurLevelcomCupNum(level.CurLevelcomCupNum() - 1);
    }
    Screen().canPopEndUI = true;
    level.StepOperate(1);
    if (type == PushWaterType::TapPush) Screen().tapItemControl->UseDirect(1, false);
    UseOver();
    CLog::Log("DebugStep撤回完成：");
    endless.SaveCurLevelCups();
    LipstickLevelControl::I().SaveCurLevelCups();
}

void RevoItemControl::StepCorrect(int startIndex, int insertedAfter) {
    for (size_t i = static_cast<size_t>(std::max(startIndex, 0)); i < cupStepRecoder.size(); ++i) {
        std::vector<std::string> fields = Split(cupStepRecoder[i], '_');
        for (size_t tube = 0; tube < 2 && tube < fields.size(); ++tube)
            if (const auto index = ParseInt(fields[tube]); index && *index > insertedAfter)
                fields[tube] = ToText(*index + 1);
        cupStepRecoder[i] = Join(fields, "_");
    }
}

// --- hint ---

TipItemControl::TipItemControl() : SavedProp(ItemType::TipItem) {
    guideStr = LangConfigHelper::MainFunUI_TipGuide();
    Begin();
}

void TipItemControl::ReadOldPropData(const PropData& old) { SetCurHaveNum(old.tipItemNum); }

bool TipItemControl::IsCanClickItem() const {
    return !(IsEndless() && !CupCtrl::Instance().curInComingCups.empty()) && SavedProp::IsCanClickItem();
}

void TipItemControl::Use(int num, bool) {
    if (curHaveNum() >= num) UseDirect(num, false);
}

bool TipItemControl::PropOperate() {
    UseTip(false);
    return true;
}

void TipItemControl::UseTip(bool isFree) {
    isUsing = true;
    isFreeTip = isFree;
    if (IsEndless()) {
        const auto step = Cups().GetNextStep();
        return OnTipStepResult(step ? &*step : nullptr, step.has_value());
    }
    Tubes board;
    Cups().GetCurCupDatas(board);
    Layers().UpdateLevelDatas(board);
    calIsOver = false;
    const auto& faucet = Screen().tapItemControl;
    solver.GetSolution(
        std::move(board), CupCtrl::Instance().levelLoader.CurCupWaterNum(),
        [this](const IStep* step, bool found, int) { OnTipStepResult(step, found); }, faucet && faucet->isStartUse);
}

void TipItemControl::OnTipStepResult(const IStep* step, bool found) {
    calIsOver = true;
    auto* screen = Screen().mainFunUI();
    if (found && step) {
        CupItemCtrl* source = Cups().GetCupItemCtrlByIndex(step->from);
        CupItemCtrl* target = Cups().GetCupItemCtrlByIndex(step->to);
        if (!source || !target) return UseOver();
        if (!isFreeTip) {
            Pay();
            if (screen) screen->RefreshLvStateTip(false, "", false);
        }
        CLog::Log(Format("使用提示:{0}->{1}", step->from, step->to));
        source->isOpenTipStep_push = true;
        target->isOpenTipStep_recei = true;
        return;  // the tubes do the rest, and end the hint
    }
    if (found) return UseOver();  // the board is sorted already
    RevoItemControl& undo = *Screen().revoItemControl;
    if (ProcessControl::I().curProcessData.tipItemUsePop) {
        UtilityHelper::ShowTips(LangConfigHelper::NoWay_btnTip());
    } else if (undo.cupStepRecoder.empty()) {
        UtilityHelper::ShowTips(LangConfigHelper::EndlessTipNoWay_Tip());
    } else {
        undo.UseDirect(1, false);
        if (!isFreeTip) Pay();
        if (screen) screen->RefreshLvStateTip(true, LangConfigHelper::ClickTip_NoWay(), true);
    }
    UseOver();
    CLog::Log("使用提示：无解——撤回一步");
}

void TipItemControl::Pay() {
    SetCurHaveNum(std::max(curHaveNum() - 1, 0));
    ReportItemCost(-1);
}

void TipItemControl::UseOver() {
    SavedProp::UseOver();
    solver.Cancel();
    calIsOver = true;
    for (const auto& cup : Cups().cupItemCtrls)
        if (cup) cup->isOpenTipStep_push = cup->isOpenTipStep_recei = false;
}

// --- faucet ---

TapItemControl::TapItemControl() : SavedProp(ItemType::AddTap) {
    isNeedGray = true;
    grayTipStr = LangConfigHelper::ItemAlreadyUse_Tip();
    Begin();
}

void TapItemControl::ReadOldPropData(const PropData& old) {
    SetCurHaveNum(old.curHaveTapItemNum);
    Record().showGuideTime = old.tapGuideShowT;
}

bool TapItemControl::IsCanClickItem() const { return Cups().CheckWaterOperateIsOver(); }

void TapItemControl::Use(int num, bool fromButton) {
    int& tutorials = Record().showGuideTime;
    if (fromButton && tutorials > 0 && OpenWindow("ItemUseGuideUI")) return;
    if (tutorials > 0) --tutorials;
    SavedProp::Use(num, true);
}

bool TapItemControl::PropOperate() {
    SetTapState();
    isUsing = true;
    haveTapOpera = false;
    Screen().CheckCurLevelIsHaveWay();
    return true;
}

void TapItemControl::SetTapState() {
    for (const auto& cup : Cups().cupItemCtrls) {
        if (!cup) continue;
        cup->SetTapState(false, true);
        if (!cup->IsEmptyCup() && cup->waterItemCtrl.waterOpAccessor)
            cup->waterItemCtrl.waterOpAccessor->GetPareOperateColorID(false);
    }
}

void TapItemControl::UseOver() {
    SavedProp::UseOver();
    haveTapOpera = false;
}

// --- reshuffle ---

RearrItemControl::RearrItemControl() : SavedProp(ItemType::RearrItem) {
    guideStr = LangConfigHelper::EndlessRestartUI_T();
    iconName = ProcessControl::I().curProcessData.isUseNewResReaIcon ? "jyv_yx_zxpx02" : "jyv_yx_zxpx01";
    Begin();
}

bool RearrItemControl::IsOffered() const {
    const CurProcessData& switches = ProcessControl::I().curProcessData;
    return switches.isAddRearrItem || switches.isUseReTap;
}

bool RearrItemControl::IsCanClickItem() const {
    return !EndlessLevelFactory::Instance().isReRanking && SavedProp::IsCanClickItem();
}

bool RearrItemControl::PropOperate() {
    Screen().PlayReRankEff(scope.Guard([this] {
        Cups().ResetAllCups_Endless();
        Cups().StopAnim();
        UseOver();
    }));
    Cups().PlayRearrAnim();
    return true;
}

}  // namespace DrombPuzzle
