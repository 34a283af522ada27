#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/board/CupSizeAdpatSystem.h"
#include "games/watersort/sticks/StickItemControl.h"

namespace DrombPuzzle {

/// The skewers with food that stand on some boards in place of tubes, and how large everything is. Lengths are units of
/// the board's area.
class CupStickControl : public GameFramework::SingleClass<CupStickControl> {
public:
    CupStickControl();

    StickItemControl itemControl;

    // The name gives the first length, then the second: height of a piece with its width, with that of its skewer.
    SizeRatioValue foodHW_value, foodHstickH_value;
    SizeRatioValue comEffScaleVstickH_value;  // scale of the completion effect
    float oriPickDownGapH = 40;               // below the lowest piece
    float foodUpH = 0;                        // percent of the skewer by which food is lifted
    float foodGapH = 0;

    // units a second
    float FoodupSpParam() const;
    float FoodMoveSpParam() const;
    float FoodDownSpParam() const;

    /// From one piece to the next.
    float foodRealH() const { return foodHW_value.curValue01 + foodGapH; }
    float FoodUpH() const;
    /// Fits the pieces to a skewer of that height.
    void RefreshCupSizeByCupHW(float stickHeight);
    /// Height of a skewer with pieces in full size, at most that of its row.
    float SetCurCupSizeH(float rowHeight);
    /// Height of a skewer for pieces as they are now.
    float GetCupHByBallH() const;
    /// Between two skewers, in widths of a piece.
    float GetCupRankGap(int sticksPerRow) const;
};

/// How a kind of food looks, out of "StickResConfig". Each question draws anew.
struct StickLooks {
    enum class StickInsertType : int { None, Mid, topDown, Down };
    struct Insert {
        StickInsertType type = StickInsertType::None;
        float part = 0;  // of the piece within which the skewer is hidden
    };

    /// Finished pieces stay where they are and change their picture; else one or a few other things take their place.
    static bool CheckIsChangeLiveRes(int kind);
    static Vec2 CapSize(int kind);
    static int GetImgCapNum(int kind);
    static float GetPickItemRangeAngle(int kind);
    static float GetPickItemRangeSize(int kind);
    static Insert GetPickItemStickInsertType(int kind);
    static Insert GetImgCapInsertType(int kind);
};

}  // namespace DrombPuzzle
