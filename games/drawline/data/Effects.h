#pragma once

/// What is seen for a moment, by the rows of the effect table.
namespace Proj_Quib::Effects {

enum Effect : int {
    Bang = 112,
    Hurrah = 113,
    Ribbons = 114,
    Ready = 115,
    Splash = 116,
    Puff = 117,
    Dust = 118,
    Spit = 119,
    Glitter = 120,
};

}  // namespace Proj_Quib::Effects
