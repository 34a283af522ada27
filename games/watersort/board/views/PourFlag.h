#pragma once
#include "framework/ui/OptionalParts.h"

namespace DrombPuzzle {

/// Over a tube or a skewer while another one is lifted: whether that can go here.
class PourFlag {
public:
    explicit PourFlag(OutletOwner* column)
        : objFlag(column, "objFlag"), imgCan(column, "imgCan"), imgNoCan(column, "imgNoCan") {}

    void Show(bool show, bool canReceive) {
        GameFramework::Show(objFlag, show);
        GameFramework::Show(imgCan, canReceive);
        GameFramework::Show(imgNoCan, !canReceive);
    }
    bool IsShown() const { return objFlag && objFlag->ActiveSelf(); }

private:
    Outlet<SceneObject> objFlag, imgCan, imgNoCan;
};

}  // namespace DrombPuzzle
