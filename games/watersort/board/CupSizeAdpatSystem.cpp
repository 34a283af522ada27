#include "games/watersort/board/CupSizeAdpatSystem.h"

#include "games/watersort/board/BoardSticks.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AdjustToolMono.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

// To be looked at in a debugger.
const AdjustToolMono::Spacing* AdjustToolMono::curCupOffsetSp() {
    const CupCtrl* board = CupCtrl::TryGet();
    return board ? &board->cupSizeAdpatSystem.curCupOffsetSp : nullptr;
}
namespace {

constexpr float ReferenceHeight = 640, ReferenceWidth = 168;
constexpr float LayerSpace = 0.85f;  // part of the glass that layers fill

float Quotient(float value, float by) { return by != 0 ? value / by : 0; }

}  // namespace

SizeRatioValue::SizeRatioValue(float first, float second)
    : baseValue01(first), baseValue02(second), ratio(Quotient(first, second)), curValue01(first), curValue02(second) {}

void SizeRatioValue::SetCurValue(float value, bool first) {
    curValue01 = first ? value : ratio * value;
    curValue02 = first ? Quotient(value, ratio) : value;
}

CupSizeAdpatSystem::CupSizeAdpatSystem()
    : cupHcupW_value(ReferenceHeight, ReferenceWidth),
      cupFrameWcupW_value(5, ReferenceWidth),
      cupMidLineWcupW_value(20, ReferenceWidth),
      cupTapWH_value(88, 168),
      cupTapWcupW_value(88, ReferenceWidth),
      cupTapSwiftWH_value(156, 32),
      cupTapSwiftWtapW_value(156, 88),
      cupTapSwiftPosYtapH_value(55, 168),
      cupWaterWaveHcupH_value(16, ReferenceHeight),
      cupWaterWaveParScupW_value(150, ReferenceWidth),
      cupWaterWavePar02ScupW_value(1, ReferenceWidth),
      cupTopComWH_value(64, 96),
      cupTopComWcupW_value(64, ReferenceWidth),
      cupInsideMaskScupW(100, ReferenceWidth),
      cupMidLineYScupH_value(1.12f, ReferenceHeight),
      diamondWH(96, 88),
      diamondWEff(96, 1) {
    const std::vector<int>& rise = Settings().cupUpRatio;
    if (rise.size() > 1) cupUpHRatio = Quotient(static_cast<float>(rise[0]), static_cast<float>(rise[1]));
    RefreshCupSkin();
    BoardLook::Follow(Bind<&CupSizeAdpatSystem::RefreshCupSkin>(this), {});
}

// --- setting the size ---

void CupSizeAdpatSystem::RefreshCupSkin() { SetCurCupSizeVByCupH(cupHcupW_value.curValue01); }

void CupSizeAdpatSystem::SetCurCupSizeVByCupH(float height) {
    cupHcupW_value.SetCurValue(height, true);
    RecomputeSizes();
}

void CupSizeAdpatSystem::SetCurCupSizeV(float rowHeight, float areaWidth, int cupsPerRow) {
    LevelLoader& loader = CupCtrl::Instance().levelLoader;
    maxLineNum = cupsPerRow > 0 ? cupsPerRow : loader.GetCurCupLinesMaxCupNum();
    const float count = static_cast<float>(std::max(maxLineNum, 1)), usable = areaWidth - curSideSpace;
    if (LevelControl::I().hasSticks) return BoardSticks::I().Fit(*this, rowHeight, usable);

    const float ratio = cupHcupW_value.ratio;
    float height = rowHeight;
    if (loader.Cups().size() < 3) {
        const float visiblePart = 1 - 2 * cupHorMinGapWcupW_value.ratio;
        const float width = usable / (GetCupRankGap(maxLineNum) * (count - 1) + count) / visiblePart;
        height = std::min({rowHeight, ReferenceHeight, std::min(width, ReferenceWidth) * ratio});
    } else if (usable < rowHeight / ratio * count) {
        height = usable / count * ratio;
    }
    SetCurCupSizeVByCupH(height);
}

void CupSizeAdpatSystem::UpdateCurCupSiveV(int skinId) {
    const CupSizeVConfig* skin = ConfigMgr::Instance().dicCupSizeV.Find(skinId);
    if (!skin) return;
    curCupOffsetSp = skin->cupOffsetSp;
    curSideSpace = static_cast<float>(skin->sideSpace);
    curFourWaterAngle = skin->fourWaterAngle;
    curFifWaterAngle = skin->fifWaterAngle;
    curCapInitPos = skin->capInitPos;

    const auto pair = [](int first, float second) { return SizeRatioValue(static_cast<float>(first), second); };
    const float capHeight = static_cast<float>(skin->capH);
    cupMidLineWcupW_value = pair(skin->pushLineW, ReferenceWidth);
    cupHorMinGapWcupW_value = pair(skin->horMinGap, ReferenceWidth);
    cupTopGapWcupH_value = pair(skin->topGap, ReferenceHeight);
    cupDownGapWcupH_value = pair(skin->bottomGap, ReferenceHeight);
    cupLeftTopGapWcupW_value = pair(skin->leftTopGap, ReferenceWidth);
    cupRightTopGapWcupW_value = pair(skin->rightTopGap, ReferenceWidth);
    cupTapBottonGcupH_value = pair(skin->tapBotomGap, ReferenceHeight);
    cupCapWH_value = pair(skin->capW, capHeight);
    cupCapWcupW_value = pair(skin->capW, ReferenceWidth);
    cupCapTopCupGcupH_value = pair(skin->capTopDisGap, ReferenceHeight);
    cupCapTopHcapH_value = pair(skin->capTopEmpGap, capHeight);
}

void CupSizeAdpatSystem::RecomputeSizes() {
    UpdateCurCupSiveV(BoardLook::Now().tube);

    const auto follow = [](float length, std::initializer_list<SizeRatioValue*> values) {
        for (SizeRatioValue* value : values) value->SetCurValue(length, false);
    };
    const float height = cupHcupW_value.curValue01, width = cupHcupW_value.curValue02;
    follow(height, {&cupTopGapWcupH_value, &cupDownGapWcupH_value, &cupTapBottonGcupH_value, &cupCapTopCupGcupH_value,
                    &cupWaterWaveHcupH_value});
    follow(width, {&cupFrameWcupW_value, &cupMidLineWcupW_value, &cupHorMinGapWcupW_value, &cupLeftTopGapWcupW_value,
                   &cupRightTopGapWcupW_value, &cupWaterWaveParScupW_value, &cupWaterWavePar02ScupW_value,
                   &cupCapWcupW_value, &cupTapWcupW_value});
    cupCapWH_value.SetCurValue(cupCapWcupW_value.curValue01, true);
    follow(cupCapWH_value.curValue02, {&cupCapTopHcapH_value});
    cupTapWH_value.SetCurValue(cupTapWcupW_value.curValue01, true);
    follow(cupTapWH_value.curValue01, {&cupTapSwiftWtapW_value});
    cupTapSwiftWH_value.SetCurValue(cupTapSwiftWtapW_value.curValue01, true);
    follow(cupTapWH_value.curValue02, {&cupTapSwiftPosYtapH_value});

    BoardSticks::I().OnHeight(height);
    follow(cupHcupW_value.curValue02, {&cupTopComWcupW_value, &cupInsideMaskScupW});
    cupTopComWH_value.SetCurValue(cupTopComWcupW_value.curValue01, true);
    follow(cupHcupW_value.curValue01, {&cupMidLineYScupH_value});
}

void CupSizeAdpatSystem::SetDiamondSize() {
    diamondWH.SetCurValue(CurPerWaterH() * 0.8f / 1.1f, false);
    diamondWEff.SetCurValue(diamondWH.curValue01, true);
}

// --- what views and layout read ---

float CupSizeAdpatSystem::CupRealH() const {
    return cupHcupW_value.curValue01 - cupDownGapWcupH_value.curValue01 - cupTopGapWcupH_value.curValue01;
}

float CupSizeAdpatSystem::CurCupWRemoveMinGap() const {
    return cupHcupW_value.curValue02 - 2 * cupHorMinGapWcupW_value.curValue01;
}

std::vector<Vec2> CupSizeAdpatSystem::GetTargetPosMidDif(int count, float width, int rows) const {
    if (count < 1) return {};
    const float spacing = rows < 3 ? CupRankSpaceW() : width / static_cast<float>(count);
    return UtilityHelper::GetMidLayoutPos(count, spacing, width, CupRankPosY());
}

float CupSizeAdpatSystem::CupRankSpaceW() const {
    if (LevelControl::I().hasSticks) return BoardSticks::I().RankSpaceW(maxLineNum);
    return CurCupWRemoveMinGap() * (1 + GetCupRankGap(maxLineNum));
}

float GapInRow(const std::vector<GameFramework::BaseConfig::ListArrayInt>& gaps, int rowLength) {
    if (gaps.empty()) return 0;
    const int last = static_cast<int>(gaps.size()) - 1;
    const std::vector<int>& parts = gaps[static_cast<size_t>(std::clamp(rowLength - 2, 0, last))].datas;
    return parts.size() > 1 ? Quotient(static_cast<float>(parts[1]), static_cast<float>(parts[0])) : 0;
}

float CupSizeAdpatSystem::GetPerWaterH(int capacity) const {
    return (CupRealH() - 2 * cupFrameWcupW_value.curValue01) * LayerSpace / static_cast<float>(std::max(capacity, 1));
}

float CupSizeAdpatSystem::CurPerWaterH() const {
    return GetPerWaterH(CupCtrl::Instance().levelLoader.CurCupWaterNum());
}
float CupSizeAdpatSystem::CurPerWaterW() const { return (CupRealH() - 2 * cupFrameWcupW_value.curValue01) * 3; }
float CupSizeAdpatSystem::cupInsideMaskH() const {
    return Quotient(cupHcupW_value.curValue01, cupInsideMaskScupW.curValue01);
}
float CupSizeAdpatSystem::cupInsideMaskW() const {
    return Quotient(cupHcupW_value.curValue02, cupInsideMaskScupW.curValue01);
}

float CupSizeAdpatSystem::GetCurCupRot(int capacity, int layer) const {
    const std::vector<int>& angles = capacity == 4 ? curFourWaterAngle : curFifWaterAngle;
    if (angles.empty()) return 90;
    return static_cast<float>(angles[static_cast<size_t>(std::clamp(layer, 0, static_cast<int>(angles.size()) - 1))]);
}

Vec2 CupSizeAdpatSystem::GetCurPushCupPivot(PushDir direction) const {
    if (direction == PushDir::None) return {0.5f, 0.5f};
    const Vec2 line = SetMidLinePivot(direction).position;
    const float x = line.x / cupHcupW_value.curValue02;
    return {direction == PushDir::Left ? x : 1 + x, 1 + line.y / cupHcupW_value.curValue01};
}

CupSizeAdpatSystem::Pivot CupSizeAdpatSystem::GetCurPushWaterItemPivot(PushDir direction) const {
    if (direction == PushDir::None) return {{0.5f, 0.5f}, {}};
    return {{0.5f, 0}, {-0.5f * CurCupWRemoveMinGap() * static_cast<float>(direction), 0}};
}

CupSizeAdpatSystem::LineAnchor CupSizeAdpatSystem::SetMidLinePivot(PushDir direction) const {
    if (direction == PushDir::None) return {{0.5f, 0}, {}};
    const float frame = cupFrameWcupW_value.curValue01;
    const float y = -(cupTopGap() + frame + cupMidLineWcupW_value.curValue01 * 0.5f);
    if (direction == PushDir::Left) return {{0, 1}, {cupLeftTopGapWcupW_value.curValue01 + frame, y}};
    return {{1, 1}, {-(cupRightTopGapWcupW_value.curValue01 + frame), y}};
}

}  // namespace DrombPuzzle
