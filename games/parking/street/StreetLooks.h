#pragma once

namespace Proj_Tavik {

/// Looks that materials of sceneries and cars may name: "CarPaint" draws a picture on the body, in which the car's own
/// colour shows wherever it is clear; "WetRoad" has puddles.
void AddStreetLooks();

}  // namespace Proj_Tavik
