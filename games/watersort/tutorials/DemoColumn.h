#pragma once
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/base/Routine.h"
#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// A tube or a skewer of a demonstration: the picture of the board's, moved by a script instead of by rules. It lies in
/// the window around it and takes no taps.
class DemoColumn {
public:
    virtual ~DemoColumn() = default;

    virtual void SetUp(Tube layers, int capacity, Vec2 place) = 0;
    /// All that it holds can be seen.
    virtual bool IsReady() const = 0;
    virtual bool IsFull() const = 0;
    /// Hands layers over to the other one, which is of its kind, so many times as fast as on the board. `fromTop`
    /// false: with the faucet.
    virtual Routine PourTo(Ref<DemoColumn> target, int layers, float speed, bool fromTop) = 0;
    /// It is complete. `celebrates`: with the player's effect.
    virtual void Close(bool celebrates) = 0;
    virtual void Reset() = 0;
    virtual void Recycle() = 0;
};

}  // namespace DrombPuzzle
