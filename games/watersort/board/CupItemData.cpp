#include "games/watersort/board/CupItemData.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

namespace {

/// Texts out of a kept board: their colours are final, and each layer may carry a flag.
bool FromKeptBoard() { return LevelMode::Current().IsBoardKept(); }

int ReadNumber(const std::string& text, const std::string& shown) {
    const auto number = ParseInt(text);
    if (!number) CLog::Error("Error:水量数值" + shown + "解析错误!!");
    return number.value_or(0);
}

}  // namespace

CupItemData::CupItemData() : waterNum(CupCtrl::Instance().levelLoader.CurCupWaterNum()) {}

void CupItemData::InitWaterInfo() {
    const std::vector<std::string> layers = Split(waterDates, '/');
    const int written = static_cast<int>(layers.size());
    if (LevelMode::Current().IsRefilling()) {
        if (written > 1) waterNum = written;  // tubes of that mode differ in size
        waterInfo.assign(static_cast<size_t>(waterNum), 0);
    } else {
        waterInfo.assign(static_cast<size_t>(std::max(written, waterNum)), 0);
    }
    maskInfo.clear();

    LevelDataRecoder& record = CupCtrl::Instance().levelDataRecoder;
    record.AddCupData(index);
    if (waterDates.empty() || StartsWith(layers[0], "#")) return;
    const bool kept = FromKeptBoard();
    for (size_t i = 0; i < layers.size() && !StartsWith(layers[i], "0"); ++i) {
        int& colour = waterInfo[i];
        if (kept) {
            const std::vector<std::string> parts = Split(layers[i], '_');
            colour = ReadNumber(parts[0], parts[0] + "->" + layers[i]);
            if (parts.size() > 1) {
                maskInfo.resize(waterInfo.size());
                maskInfo[i] = ReadNumber(parts[1], parts[1] + "->" + layers[i]);
            }
        } else {
            colour = ReadNumber(layers[i], layers[i]);
            if (colour > 0) colour = LevelControl::I().LevelColorMix(colour);
        }
        record.AddCupData(index, static_cast<int>(i), colour);
    }
}

}  // namespace DrombPuzzle
