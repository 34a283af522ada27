#include "games/watersort/board/LevelDataRecoder.h"

#include "engine/base/Texts.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/StepRecord.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle {
namespace {

bool IsEndless() { return LevelMode::Current().RefillsTubes(); }

/// Slots of the run at the top or bottom, from its end inward.
void ListSlots(const Tube& tube, bool top, std::vector<int>* slots) {
    if (!slots) return;
    slots->clear();
    const int count = static_cast<int>(tube.size()), run = RunLength(tube, top);
    for (int i = 0; i < run; ++i) slots->push_back(top ? count - 1 - i : i);
}

}  // namespace

bool LevelDataRecoder::IsRecordLocked() { return !CupCtrl::TryGet(); }

int LevelDataRecoder::CapacityOf(int index) {
    CupCtrl& board = CupCtrl::Instance();
    const CupItemCtrl* cup = IsEndless() ? board.itemControl.GetCupItemCtrlByIndex(index) : nullptr;
    return cup ? cup->cupItemData.waterNum : board.levelLoader.CurCupWaterNum();
}

const Tube& LevelDataRecoder::TubeAt(int index) const {
    static const Tube none;
    const bool isThere = !IsRecordLocked() && index >= 0 && index < static_cast<int>(curCupDatas.size());
    return isThere ? curCupDatas[static_cast<size_t>(index)] : none;
}

// --- pours ---

void LevelDataRecoder::PushWater(int from, int to, int count, int colour, int pushType) {
    if (IsRecordLocked()) return;
    if (!Apply(curCupDatas, {from, to, count, colour, static_cast<PushWaterType>(pushType)}))
        return CLog::Error(Format("PushWater: {0} x {1} can't go from {2} to {3}", count, colour, from, to));
    CheckAfterPour(to);
}

void LevelDataRecoder::RevocaWater(int from, int to, int count, int colour, int pushType, bool check) {
    if (IsRecordLocked()) return;
    if (!TakeBack(curCupDatas, {from, to, count, colour, static_cast<PushWaterType>(pushType)}))
        return CLog::Error(Format("RevocaWater: {0} x {1} can't go back from {3} to {2}", count, colour, from, to));
    if (check) CheckAfterPour(from);
}

void LevelDataRecoder::RecodeCupStep(int from, int to, int amount, int colourId, int pourType, int recordType) {
    PushWater(from, to, amount, colourId, pourType);
    CupCtrl& board = CupCtrl::Instance();
    const Column* target = board.itemControl.GetColumnByIndex(to);
    const StepRecord step{{from, to, amount, colourId, static_cast<PushWaterType>(pourType)},
                          target ? target->cupItemData.waterNum : board.levelLoader.CurCupWaterNum(),
                          static_cast<StepRecord::Refill>(recordType)};
    if (CupItemCtrl* tube = board.itemControl.GetCupItemCtrlByIndex(to);
        tube && step.refill == StepRecord::Refill::Doubled)
        tube->recodeIndex = static_cast<int>(cupStepRecoder.size());
    ++changes;
    cupStepRecoder.push_back(step.ToText());
    if (LevelScreen* screen = LevelScreen::Shown()) screen->CheckHideThreeRatio();
}

void LevelDataRecoder::StepCorrect(int startIndex, int insertedAfter) {
    for (size_t i = static_cast<size_t>(std::max(startIndex, 0)); i < cupStepRecoder.size(); ++i) {
        std::vector<std::string> fields = Split(cupStepRecoder[i], '_');
        for (size_t tube = 0; tube < 2 && tube < fields.size(); ++tube)
            if (const auto index = ParseInt(fields[tube]); index && *index > insertedAfter)
                fields[tube] = ToText(*index + 1);
        cupStepRecoder[i] = Join(fields, "_");
    }
}

void LevelDataRecoder::CheckAfterPour(int index) {
    LevelControl& level = LevelControl::I();
    if (level.IsOpenQuickPassLv() && !level.startQuickPass) CheckCanPassLevelCom();
    RefreshLevelCom();
    if (level.levelCom) CupCtrl::Instance().lastComCupItemIndex = index;
}

void LevelDataRecoder::RefreshLevelCom() {
    LevelControl& level = LevelControl::I();
    if (IsEndless()) {
        level.levelCom = false;
        return;
    }
    if (level.levelCom) return;
    CupCtrl& board = CupCtrl::Instance();
    const auto& tubes = board.itemControl.cupItemCtrls;
    level.waitGetDiamond = std::any_of(tubes.begin(), tubes.end(), [this](const auto& tube) {
        return tube && tube->isDiamondCup && IsTubeFullOneColour(tube.Get());
    });
    const int capacity = board.levelLoader.CurCupWaterNum();
    level.levelCom = std::all_of(curCupDatas.begin(), curCupDatas.end(), [capacity](const Tube& tube) {
        return tube.empty() || IsFullOneColour(tube, capacity);
    });
    if (level.levelCom) level.SetWonLevel(level.CurModelLevelIndex());
}

bool LevelDataRecoder::CheckCanPassLevelCom() {
    if (IsRecordLocked() || IsEndless() || MixedTubes(curCupDatas) > 1) return false;
    LevelControl::I().startQuickPass = true;
    CupCtrl::Instance().itemControl.PutDownSelected();  // no tap reaches it any more, and the hints wait for all
    CupCtrl::Instance().AddCupPushSpRatio(Settings().QuickPassAddRatio);
    if (LevelScreen* screen = LevelScreen::Shown()) screen->RefreshQuickMask();
    return true;
}

// --- the whole board ---

void LevelDataRecoder::Restart() {
    if (IsRecordLocked()) return;
    if (LevelMode::Current().IsBoardKept()) {
        // the start lies further back than the board that was loaded
        Tubes start = curCupDatas;
        const bool isWhole = std::all_of(cupStepRecoder.rbegin(), cupStepRecoder.rend(), [&](const std::string& text) {
            const auto step = StepRecord::Read(text, start);
            return step && TakeBack(start, step->pour);
        });
        if (isWhole) originCupDatas = std::move(start);
        CLog::Log("Restart:撤回所有！！！");
    }
    curCupDatas = originCupDatas;
}

void LevelDataRecoder::ClearCupDatas() {
    if (IsRecordLocked()) return;
    LevelControl::I().levelCom = false;
    curCupDatas.clear();
}

void LevelDataRecoder::RecordOriginLevelDatas(bool fromRecord) {
    if (IsRecordLocked()) return;
    if (fromRecord) {
        originCupDatas = curCupDatas;
        return;
    }
    originCupDatas.clear();
    for (const auto& cup : CupCtrl::Instance().itemControl.cupItemCtrls) {
        Tube& layers = originCupDatas.emplace_back();
        if (cup) cup->waterItemCtrl.ReadOriginWaters(layers);
    }
}

void LevelDataRecoder::UpdateLevelDatas(const Tubes& board) {
    if (!IsRecordLocked()) curCupDatas = board;
}

void LevelDataRecoder::CopyLevelDatas(Tubes& board) const {
    if (!IsRecordLocked()) board = curCupDatas;
}

// --- one tube ---

Tube& LevelDataRecoder::GetCupData(int index) {
    const size_t place = static_cast<size_t>(std::max(index, 0));
    if (place >= curCupDatas.size()) curCupDatas.resize(place + 1);
    return curCupDatas[place];
}

const Tube* LevelDataRecoder::GetCupData(const CupItemCtrl* cup) {
    return cup && !IsRecordLocked() ? &GetCupData(cup->cupItemData.index) : nullptr;
}

void LevelDataRecoder::AddCupData(int index) { ClearCupData(index); }

void LevelDataRecoder::AddCupData(int index, int layer, int colour) {
    if (IsRecordLocked() || layer < 0) return;
    Tube& tube = GetCupData(index);
    const size_t place = static_cast<size_t>(layer);
    if (place >= tube.size()) tube.resize(place + 1);
    tube[place] = colour;
}

void LevelDataRecoder::ClearCupData(int index) {
    if (!IsRecordLocked()) GetCupData(index).clear();
}

void LevelDataRecoder::RemoveCupData(int index) {
    if (!IsRecordLocked() && index >= 0 && index < static_cast<int>(curCupDatas.size()))
        curCupDatas.erase(curCupDatas.begin() + index);
}

void LevelDataRecoder::InsertCupData(int index, std::string_view text) {
    if (IsRecordLocked()) return;
    index = std::clamp(index, 0, static_cast<int>(curCupDatas.size()));
    curCupDatas.insert(curCupDatas.begin() + index, ReadTube(text));
}

void LevelDataRecoder::RefreshCupData(int index, std::string_view text) {
    if (!IsRecordLocked()) GetCupData(index) = ReadTube(text);
}

void LevelDataRecoder::SyncCupData(CupItemCtrl* cup, bool force) {
    const Tube* layers = GetCupData(cup);
    if (!layers || (cup->IsCom() && !force)) return;
    CLog::Log(Format("同步试管{0}", cup->cupItemData.index));
    cup->waterItemCtrl.SyncData(*layers);
}

void LevelDataRecoder::SyncCupDataToList(CupItemCtrl* cup) {
    if (!cup) return;
    Tube& layers = GetCupData(cup->cupItemData.index);
    layers.clear();
    CLog::Log(Format("同步试管{0}", cup->cupItemData.index));
    cup->waterItemCtrl.SyncDataToList(layers);
}

// --- questions ---

int LevelDataRecoder::GetCurWaterNum(int index) const { return static_cast<int>(TubeAt(index).size()); }
bool LevelDataRecoder::CheckIsPure(int index) const { return !IsRecordLocked() && IsPure(TubeAt(index)); }

int LevelDataRecoder::CurCanPushNum(int index, bool top, std::vector<int>* slots) const {
    ListSlots(TubeAt(index), top, slots);
    return RunLength(TubeAt(index), top);
}

int LevelDataRecoder::GetPareOperateColorID(int index, bool top, std::vector<int>* slots) const {
    ListSlots(TubeAt(index), top, slots);
    return RunColour(TubeAt(index), top);
}

std::string LevelDataRecoder::GetCupDataStr(int index) const { return TubeText(TubeAt(index)); }

bool LevelDataRecoder::IsTubeFullOneColour(const CupItemCtrl* cup) const {
    return cup && IsFullOneColour(TubeAt(cup->cupItemData.index), CapacityOf(cup->cupItemData.index));
}

void LevelDataRecoder::RefreshCupState(CupItemCtrl* cup) {
    if (!cup || IsRecordLocked()) return;
    const bool full = IsTubeFullOneColour(cup);
    cup->cupItemData.isFillCom = full;  // first: the cap follows it
    cup->SetIsCom(full || cup->IsEmptyCup());
    if (full)
        AdControl::I().CheckShowJyvGamingInsertControlInsertAD(CupCtrl::Instance().itemControl.GetCurComFillCup());
}

}  // namespace DrombPuzzle
