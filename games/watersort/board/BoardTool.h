#pragma once
#include "engine/base/Object.h"

namespace DrombPuzzle {

/// A prop as the board sees it. A use begins with `isStartUse`; `isUsing` follows once the effect runs.
class BoardTool : public Object {
public:
    bool isUsing = false, isStartUse = false;
    virtual void UseOver() { isUsing = isStartUse = false; }

    // --- the faucet ---
    bool haveTapOpera = false;  // the pour has been made
    /// It may still turn a pour.
    bool IsReady() const { return isUsing && !haveTapOpera; }
};

}  // namespace DrombPuzzle
