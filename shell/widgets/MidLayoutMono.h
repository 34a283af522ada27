#pragma once
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

/// A row or column of the active children, spread over a box of fixed size or sizing the box. Only when asked.
class MidLayoutMono : public Component {
public:
    enum class Direction : int { Row, Column };
    Direction layDir = Direction::Row;
    bool IsContentFix = true;                     // the box keeps its size, and gaps or items fill it
    bool isFitItemW = false, isFitItemH = false;  // the items fill it
    float verGap = 0, horGap = 0, perItemH = 0, perItemW = 0, topGap = 0, downGap = 0, leftGap = 0, rightGap = 0;
    FIELDS(layDir, IsContentFix, isFitItemW, isFitItemH, verGap, horGap, perItemH, perItemW, topGap, downGap, leftGap,
           rightGap)

    void ResetLayOut();
};
