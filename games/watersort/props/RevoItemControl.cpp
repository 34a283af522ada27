#include "games/watersort/props/RevoItemControl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/StepRecord.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle {

namespace {
LevelDataRecoder& Layers() { return CupCtrl::Instance().levelDataRecoder; }
}  // namespace

RevoItemControl::RevoItemControl() : SavedProp(ItemType::Revoca) {
    guideStr = GameFramework::LangText("Guide_Undo");
    Begin();
}

void RevoItemControl::ReadOldPropData(const PropData& old) { SetCurHaveNum(old.revocItemNum); }

bool RevoItemControl::IsCanClickItem() const {
    return CupCtrl::Instance().curInComingCups.empty() && SavedProp::IsCanClickItem();
}

void RevoItemControl::Use(int num, bool fromButton) {
    if (Layers().cupStepRecoder.empty()) return UtilityHelper::ShowTips(LangConfigHelper::MainFunUI_RevocationAll());
    SavedProp::Use(num, fromButton);
}

bool RevoItemControl::PropOperate() {
    isUsing = true;
    if (ReadOneCupStep()) return true;
    GiveBack();
    return false;
}

bool RevoItemControl::ReadOneCupStep() {
    CLog::Log("DebugStep开始撤回：");
    if (Layers().cupStepRecoder.empty()) return false;
    const std::string text = std::move(Layers().cupStepRecoder.back());
    Layers().cupStepRecoder.pop_back();
    CLog::Log("dealStep:读取步骤：" + text);
    Tubes board;
    Layers().CopyLevelDatas(board);
    const auto step = StepRecord::Read(text, board);
    if (!step || !Cups().GetColumnByIndex(step->pour.from) || !Cups().GetColumnByIndex(step->pour.to)) return false;
    const bool fits =
        step->refill == StepRecord::Refill::None ? TakeBack(board, step->pour) : LevelMode::Current().RefillsTubes();
    if (!fits) {
        CLog::Error("ReadOneCupStep Error：" + text);
        return false;
    }
    RevocaStep(*step);
    return true;
}

/// The completed tube comes back. What was given last is taken back first.
void RevoItemControl::TakeBackRefill(const StepRecord& step) {
    const int filled = step.pour.to;
    CupItemCtrl* target = Cups().GetCupItemCtrlByIndex(filled);
    LevelMode& mode = LevelMode::Current();
    if (const CupItemCtrl* added = AddedTube(step)) mode.RevocaData(added->waterItemCtrl.GetWaterInfoStr(false));
    mode.RevocaData(target->waterItemCtrl.GetWaterInfoStr(false));
    Layers().ClearCupData(filled);
    for (int layer = 0; layer < step.capacity; ++layer) Layers().AddCupData(filled, layer, step.pour.colour);
    target->RefreshData(Layers().GetCupData(filled), true);
}

/// The one that came with its refill, or null.
CupItemCtrl* RevoItemControl::AddedTube(const StepRecord& step) const {
    return step.refill == StepRecord::Refill::Doubled ? Cups().GetCupItemCtrlByIndex(step.pour.to + 1) : nullptr;
}

void RevoItemControl::RevocaStep(const StepRecord& step) {
    const auto [from, to, count, colour, type] = step.pour;
    const bool wasRefilled = step.refill != StepRecord::Refill::None;
    if (wasRefilled) TakeBackRefill(step);

    Layers().RevocaWater(from, to, count, colour, static_cast<int>(type), true);
    Cups().GetColumnByIndex(to)->GiveBack(*Cups().GetColumnByIndex(from), count, colour,
                                          type == PushWaterType::NormalPush);
    LevelControl& level = LevelControl::I();
    if (AdControl::I().jyvGamingInsertControlData.isOpen) AdControl::I().ShowComCupPro(Cups().GetCurComFillCup());
    if (wasRefilled) {
        LevelMode::Current().AddComCupNum(-1);
        Cups().GetCupItemCtrlByIndex(to)->ResetCup(false, false);
        if (CupItemCtrl* added = AddedTube(step)) added->RevocCup();  // last: the pour counts it
    } else {
        level.SetCurLevelcomCupNum(Cups().GetCurComFillCup());
    }
    ++Layers().changes;
    level.StepOperate(1);
    if (type == PushWaterType::TapPush) Screen().tapItemControl->UseDirect(1, false);
    UseOver();
    CLog::Log("DebugStep撤回完成：");
    LevelMode::Current().SaveCurLevelCups();
}

}  // namespace DrombPuzzle
