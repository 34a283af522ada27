#include "games/watersort/props/RevoItemControl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/StepRecord.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/screens/level/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"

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
    if (cupStepRecoder.empty()) return UtilityHelper::ShowTips(LangConfigHelper::MainFunUI_RevocationAll());
    SavedProp::Use(num, fromButton);
}

void RevoItemControl::RecodeCupStep(int from, int to, int amount, int colourId, int pourType, int recordType) {
    Layers().PushWater(from, to, amount, colourId, pourType);
    const Column* target = Cups().GetColumnByIndex(to);
    const StepRecord step{{from, to, amount, colourId, static_cast<PushWaterType>(pourType)},
                          target ? target->cupItemData.waterNum : CupCtrl::Instance().levelLoader.CurCupWaterNum(),
                          static_cast<StepRecord::Refill>(recordType)};
    if (CupItemCtrl* tube = Cups().GetCupItemCtrlByIndex(to); tube && step.refill == StepRecord::Refill::Doubled)
        tube->recodeIndex = static_cast<int>(cupStepRecoder.size());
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
    if (AdControl::I().jyvGamingInsertControlData.isOpen) Screen().ShowComCupPro(Cups().GetCurComFillCup());
    if (wasRefilled) {
        LevelMode::Current().AddComCupNum(-1);
        Cups().GetCupItemCtrlByIndex(to)->ResetCup(false, false);
        if (CupItemCtrl* added = AddedTube(step)) added->RevocCup();  // last: the pour counts it
    } else {
        level.SetCurLevelcomCupNum(Cups().GetCurComFillCup());
    }
    Screen().canPopEndUI = true;
    level.StepOperate(1);
    if (type == PushWaterType::TapPush) Screen().tapItemControl->UseDirect(1, false);
    UseOver();
    CLog::Log("DebugStep撤回完成：");
    LevelMode::Current().SaveCurLevelCups();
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

}  // namespace DrombPuzzle
