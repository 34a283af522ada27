#pragma once
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Outlet.h"

namespace DrombPuzzle {

/// What a result puts into the piggy bank. It isn't seen before the player has one, nor when it gets nothing.
class PiggyBank : public Object {
public:
    explicit PiggyBank(OutletOwner* window)
        : objPig(window, "objPig"), imgPig(window, "imgPig"), texPigCoinNum(window, "texPigCoinNum") {}
    void Add(int coins);

private:
    /// 1, or 2 for a full one.
    void LoadSavePortImg(int number);

    Outlet<SceneObject> objPig;
    Outlet<Image> imgPig;
    Outlet<Text> texPigCoinNum;
};

}  // namespace DrombPuzzle
