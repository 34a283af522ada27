#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "games/packing/level/LevelProgress.h"

// Drawers and trays are the same in fridges and cabinets, in other colours.
namespace Proj_Sarn::Dress {

inline Color CellColor() { return Levels().IsCabinet() ? Color::Hex(0xfff4fb) : Color::Hex(0xe6f5ff); }
inline void Dye(SceneObject& object, Color color) {
    if (auto* look = object.GetBelow<MeshRenderer>(true)) look->color = color;
}
inline void Cell(SceneObject& tile) { Dye(tile, CellColor()); }
inline void Tray(SceneObject& box) { Dye(box, Levels().IsCabinet() ? Color::Hex(0xe0b4f0) : Color::Hex(0x8ccbf2)); }

}  // namespace Proj_Sarn::Dress
