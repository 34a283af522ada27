#pragma once
#include "engine/base/Object.h"
#include "framework/data/BaseConfig.h"
#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// Two lengths in a fixed ratio.
struct SizeRatioValue {
    float baseValue01 = 0, baseValue02 = 0;
    float ratio = 0;
    float curValue01 = 0, curValue02 = 0;

    SizeRatioValue() = default;
    SizeRatioValue(float first, float second);
    void SetCurValue(float value, bool first);
    /// Sets only the one.
    void SetCurSpecialValue(float value, bool first) { (first ? curValue01 : curValue02) = value; }
    float CurValue01() const { return curValue01; }
    float CurValue02() const { return curValue02; }
};

/// By row length, from 2 up: {p, q} is a gap of q / p widths of what stands in the row.
float GapInRow(const std::vector<GameFramework::BaseConfig::ListArrayInt>& gaps, int rowLength);

/// All sizes of a tube's picture, from one tube height and the proportions of the current tube skin. Lengths are units
/// of the tube area; the reference tube is 168 wide and 640 high.
class CupSizeAdpatSystem : public Object {
public:
    CupSizeAdpatSystem();

    // The name gives the first length, then the second.
    SizeRatioValue cupHcupW_value, cupFrameWcupW_value, cupMidLineWcupW_value, cupHorMinGapWcupW_value,
        cupTopGapWcupH_value, cupDownGapWcupH_value, cupLeftTopGapWcupW_value, cupRightTopGapWcupW_value,
        cupTapBottonGcupH_value, cupCapWH_value, cupCapWcupW_value, cupCapTopCupGcupH_value, cupCapTopHcapH_value,
        cupTapWH_value, cupTapWcupW_value, cupTapSwiftWH_value, cupTapSwiftWtapW_value, cupTapSwiftPosYtapH_value,
        cupWaterWaveHcupH_value, cupWaterWaveParScupW_value, cupWaterWavePar02ScupW_value, cupTopComWH_value,
        cupTopComWcupW_value, cupInsideMaskScupW, cupMidLineYScupH_value, diamondWH, diamondWEff;

    std::vector<GameFramework::BaseConfig::ListArrayInt> curCupOffsetSp;
    float curSideSpace = 0;
    std::vector<int> curFourWaterAngle, curFifWaterAngle;  // tilt at which a layer has run out, bottom first
    int curCapInitPos = 0;                                 // percent of the tube's height
    float cupUpHRatio = 0;
    int maxLineNum = 0;  // tubes in the longest row

    // --- setting the size ---
    /// Fits the tube to the row height and the width of the area; 0 tubes per row: as the loader says.
    void SetCurCupSizeV(float rowHeight, float areaWidth, int cupsPerRow);
    void SetCurCupSizeVByCupH(float height);
    /// Takes the current tube skin; runs whenever that changes.
    void RefreshCupSkin();
    /// An unknown skin changes nothing.
    void UpdateCurCupSiveV(int skinId);
    void SetDiamondSize();

    // --- what views and layout read ---
    float CupRealH() const;
    float CupUpH() const { return CupRealH() * cupUpHRatio; }
    float cupTopGap() const { return cupTopGapWcupH_value.curValue01; }
    /// Visible width of a tube.
    float CurCupWRemoveMinGap() const;
    /// Between the centres of two tubes in a row.
    float CupRankSpaceW() const;
    /// Places of the tubes of a row, on a board of that many rows.
    std::vector<Vec2> GetTargetPosMidDif(int count, float width, int rows) const;
    float GetCupRankGap(int cupsPerRow) const { return GapInRow(curCupOffsetSp, cupsPerRow); }
    float CupRankPosY() const { return cupHcupW_value.curValue01 * 0.5f; }
    float CurPerWaterH() const;
    float GetPerWaterH(int capacity) const;
    float CurPerWaterW() const;
    float CurPushWaveW() const { return CupRealH() * 2.5f; }
    float cupInsideMaskH() const;
    float cupInsideMaskW() const;
    float cupTopMoveDis() const { return cupTopComWH_value.curValue02; }
    float cupTopComTarPos() const { return cupTopGap() - cupTopMoveDis(); }
    float CupCapInitUpOff() const { return cupHcupW_value.curValue01 * static_cast<float>(curCapInitPos) / 100; }
    float curDiamondUpValue() const { return diamondWH.curValue02 * 0.1f; }
    /// Tilt, in degrees, at which that layer of a pouring tube has run out.
    float GetCurCupRot(int capacity, int layer) const;

    struct Pivot {
        Vec2 pivot, offset;
    };
    struct LineAnchor {
        Vec2 anchor, position;
    };
    Vec2 GetCurPushCupPivot(PushDir direction) const;
    Pivot GetCurPushWaterItemPivot(PushDir direction) const;
    LineAnchor SetMidLinePivot(PushDir direction) const;

private:
    void RecomputeSizes();
};

}  // namespace DrombPuzzle
