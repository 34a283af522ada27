#pragma once
#include "framework/core/SingleClass.h"

namespace DrombPuzzle {

class CupItemCtrl;

enum class GuideAnimType : int { TapGuide = 0, ThreeRatioGuide = 1, QucikPassGuide = 2, ComEffPreView = 3 };

/// Plays a pour on a few tubes inside the windows that explain props. It isn't built yet: no demonstration loads or plays.
class ItemUseGuideUICtrl : public GameFramework::SingleClass<ItemUseGuideUICtrl> {
public:
    bool loadGuideLving = false;  // its tubes are being made
    bool isGuideAniming = false;  // it plays
    GuideAnimType guideAnimType = GuideAnimType::TapGuide;

    std::vector<int> cups;  // tubes per row
    int waterNum = 0, operateNum = 0, colorID = 0;
    /// Colour that the demonstration moves at the top or bottom of that tube; 0 for tubes that take no part.
    int GetPareOperateColorID(const CupItemCtrl& /*cup*/, bool /*top*/) const { return 0; }

    // sizes of the board behind the demonstration
    float originCupH = 0, curPerWaterW = 0, cupW = 0, curCupWRemoveMinGap = 0, cupRealH = 0;
    int oriMaxLineNum = 0;

    /// A pour of the demonstration has ended.
    void PushOver() {}
    void ClosePropGuideUI() {}
};

}  // namespace DrombPuzzle
