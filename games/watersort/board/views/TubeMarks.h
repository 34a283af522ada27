#pragma once
#include "engine/canvas/Image.h"
#include "engine/tween/Tween.h"
#include "games/watersort/board/views/PourFlag.h"

namespace DrombPuzzle {

/// What a tube shows besides its liquid: the flag, the faucet at its foot, a diamond that floats within.
class TubeMarks {
public:
    explicit TubeMarks(OutletOwner* tube);

    /// `floor`: of the liquid.
    void SetSize(float floor);
    /// `on`: it is turned on.
    void ShowFaucet(bool on, bool show);
    void ShowDiamond(bool show, float tubeTilt);
    /// It leans the same way, however the tube is turned.
    void TurnDiamond(float tubeTilt);

    PourFlag flag;

private:
    Outlet<SceneObject> objTap, imgSwiftOff, imgSwiftOn;
    Outlet<SceneObject> objDiamond, diamondLig;
    Outlet<Image> imgDiamond;
    Tween floating;
    float diamondHeight = 0;
};

}  // namespace DrombPuzzle
