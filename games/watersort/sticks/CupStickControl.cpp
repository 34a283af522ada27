#include "games/watersort/sticks/CupStickControl.h"

#include "framework/tools/RandomHelper.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AdjustToolMono.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

// To be looked at in a debugger.
const AdjustToolMono::Spacing* AdjustToolMono::curCupOffsetSp_Stick() {
    return CupStickControl::TryGet() ? &Settings().curCupOffsetSp : nullptr;
}

namespace {

constexpr float largestPiece = 112, pieceWidth = 128, tallestStick = 536;
constexpr float usedPart = 0.94f;  // of the skewer, by its pieces

float GapRatio() { return static_cast<float>(Settings().ballGapRatio); }
/// Pieces that stand on a skewer, with the gaps between them, in heights of a piece.
float Heights() {
    CupCtrl* board = CupCtrl::TryGet();  // it asks while it is made
    const auto pieces = static_cast<float>(board ? std::max(board->levelLoader.CurCupWaterNum(), 1) : 1);
    return pieces + GapRatio() * (pieces - 1);
}

}  // namespace

CupStickControl::CupStickControl()
    : foodHW_value(largestPiece, pieceWidth),
      foodHstickH_value(largestPiece, tallestStick),
      comEffScaleVstickH_value(1, tallestStick),
      foodUpH(static_cast<float>(Settings().BallUpH)) {
    if (Settings().StickDownGap > 0) oriPickDownGapH = static_cast<float>(Settings().StickDownGap);
}

float CupStickControl::FoodupSpParam() const { return static_cast<float>(Settings().BallupSpParam); }
float CupStickControl::FoodMoveSpParam() const { return static_cast<float>(Settings().BallMoveSpParam); }
float CupStickControl::FoodDownSpParam() const { return static_cast<float>(Settings().BallDownSpParam); }

float CupStickControl::FoodUpH() const {
    const CupCtrl* board = CupCtrl::TryGet();
    return board ? foodUpH / 100 * board->cupSizeAdpatSystem.cupHcupW_value.curValue01 : 0;
}

void CupStickControl::RefreshCupSizeByCupHW(float stickHeight) {
    comEffScaleVstickH_value.SetCurValue(stickHeight, false);
    if (!CupCtrl::TryGet() || !LevelControl::I().hasSticks) return;
    const float piece = std::min(largestPiece, (stickHeight - oriPickDownGapH) * usedPart / Heights());
    foodGapH = GapRatio() * piece;
    foodHW_value.SetCurValue(piece, true);
}

float CupStickControl::SetCurCupSizeH(float rowHeight) {
    return std::min(oriPickDownGapH + largestPiece * Heights() / usedPart, rowHeight);
}

float CupStickControl::GetCupHByBallH() const {
    return oriPickDownGapH + foodHW_value.curValue01 * Heights() / usedPart;
}

float CupStickControl::GetCupRankGap(int sticksPerRow) const {
    return GapInRow(Settings().curCupOffsetSp, sticksPerRow);
}

// --- kinds of food ---

namespace {

const StickResConfig& Row(int kind) {
    static const StickResConfig none;
    const StickResConfig* row = ConfigHelper::GetStickResConfig(kind);
    return row ? *row : none;
}

StickLooks::Insert DrawInsert(const std::vector<int>& types, const std::vector<int>& values) {
    if (types.empty()) return {};
    const auto place = static_cast<size_t>(RandomHelper::Random(0, static_cast<int>(types.size()) - 1));
    const auto type = static_cast<StickLooks::StickInsertType>(types[place]);
    const bool isInside = type != StickLooks::StickInsertType::None && place < values.size();
    return {type, isInside ? static_cast<float>(values[place]) / 100 : 0};
}

}  // namespace

Vec2 StickLooks::CapSize(int kind) {
    const std::vector<int>& size = Row(kind).isLiveChangeCom;
    return size.size() > 1 ? Vec2(static_cast<float>(size[0]), static_cast<float>(size[1])) : Vec2(0, -1);
}

bool StickLooks::CheckIsChangeLiveRes(int kind) { return CapSize(kind).y < 0; }

int StickLooks::GetImgCapNum(int kind) {
    const CupStickControl& stick = CupStickControl::Instance();
    const float height = CupCtrl::Instance().cupSizeAdpatSystem.cupHcupW_value.curValue01, each = CapSize(kind).y;
    return each > 0 ? static_cast<int>(usedPart * (height - 2 * stick.oriPickDownGapH) / each) : 0;
}

float StickLooks::GetPickItemRangeAngle(int kind) {
    const std::vector<int>& angles = Row(kind).rAngleRange;
    if (angles.empty()) return 0;
    if (angles.size() == 1) return static_cast<float>(RandomHelper::Random(-angles[0], angles[0]));
    return static_cast<float>(RandomHelper::Random(angles) * RandomHelper::Random(-1, 1));
}

float StickLooks::GetPickItemRangeSize(int kind) {
    const std::vector<int>& sizes = Row(kind).rSizeRange;
    return sizes.size() == 2 ? static_cast<float>(RandomHelper::Random(sizes[0], sizes[1])) / 100 : 1;
}

StickLooks::Insert StickLooks::GetPickItemStickInsertType(int kind) {
    return DrawInsert(Row(kind).rStickInsertRange, Row(kind).rStickInsertValue);
}
StickLooks::Insert StickLooks::GetImgCapInsertType(int kind) {
    return DrawInsert(Row(kind).rStickInsertRange_com, Row(kind).rStickInsertValue_com);
}

}  // namespace DrombPuzzle
