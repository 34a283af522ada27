#include "games/watersort/data/OnlineValues.h"

#include "engine/base/Texts.h"
#include "framework/tools/CLog.h"

namespace DrombPuzzle {

// --- bands ---

std::vector<GapData> OnLineConfigDataBase::Bands(GapData third, GapData second) {
    if (third.endlevelIndex < second.endlevelIndex) return {second, third};
    return {third, second};
}

void OnLineConfigDataBase::UpdateShowInsertADGap(std::vector<GapData>& bands, int& gap, int level) {
    if (!bands.empty()) CLog::Log(Format("{0}:{1}", bands.back().endlevelIndex, level));
    while (!bands.empty() && level >= bands.back().endlevelIndex) bands.pop_back();
    gap = bands.empty() ? 0 : bands.back().gap;
}

// --- the parameters ---

void InsertADOnlineConfigData::Take(const std::vector<int>& values) {
    isOpen = values[0] >= 0;
    showInsertT = isOpen ? static_cast<float>(values[0]) / 1000 : 0;
    if (!isOpen) CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "InsertADOnlineConfig——配置错误，不显示定时插屏");
}

void ADOnlineConfigData::Take(const std::vector<int>& values) {
    isOpen = values[0] == 1;
    isOpenRestartInsertAD = values[1] == 1;
    evaluateShowLevel = values[2];
    insertADShowLevel = values[3];
    startShowInsertGap3 = values[4];
    startShowInsertGap2 = values[5];
    bannerShowLevel = values[6];
    showInsertGaps = Bands({startShowInsertGap3, 3}, {startShowInsertGap2, 2});
}

void JyvGamingInsertControlData::Take(const std::vector<int>& values) {
    isOpen = values[0] == 1;
    needInlvComCupNum = values[1];
    startShowInsert = values[2];
    startShowInsertGap3 = values[3];
    startShowInsertGap2 = values[4];
    showInsertGaps = Bands({startShowInsertGap3, 3}, {startShowInsertGap2, 2});
}

void JyvTimingInsertControlData::Take(const std::vector<int>& values) {
    isOpen = values[0] == 1;
    curMinStep = values[1];
    startShowInsert = values[2];
    startShowInsertGap3 = values[3];
    startShowInsertGap2 = values[4];
    step01 = values[5];
    step02 = values[6];
    step03 = values[7];
    showInsertGaps = Bands({startShowInsertGap3, step01}, {startShowInsertGap2, step02});
}

void JyvTimingInsertControlData::UpdateShowInsertADGap(int level) {
    OnLineConfigDataBase::UpdateShowInsertADGap(showInsertGaps, needInlvStepNum, level);
    if (needInlvStepNum == 0) needInlvStepNum = step03;
}

void JyvEndlessInsertControlData::Take(const std::vector<int>& values) {
    isOpen = values[0] == 1;
    firstInsertCon = values[1];
    perInsertCon = values[2];
}

void JyvEnterH5SwiftControlData::Take(const std::vector<int>& values) {
    isOpen = values[0] == 1;
    unlockLv = values[1];
    isOpenTipGuide = values[2] == 1;
    perTipGuideLv = values[3];
}

void JyvLevelListControlData::Take(const std::string& text) {
    const auto number = ParseInt(text);
    levelTypeIndex = number.value_or(0);
    if (!number) CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "JyvLevelListControl——在线参数配置个数不正确:" + key);
}

}  // namespace DrombPuzzle
