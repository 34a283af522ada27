#pragma once
#include "engine/draw/Mesh.h"
#include "engine/scene/Component.h"

namespace Proj_Tavik {

constexpr int Road = 3;  // its width

/// What lies flat around and on the roads: lawn, kerbs, the car park itself, arrows. One mesh, made for each size of
/// board. On the root of a scenery, which says its colours; a clear `road` leaves the pieces of road to be seen, with
/// pictures of their own.
class StreetGround : public Component {
public:
    Color lawn = Color::Hex(0x84c05c), lawnLight = Color::Hex(0x8fc966), kerb = Color::Hex(0xfff6e6),
          board = Color::Hex(0xf4e9d6), boardLines = Color::Hex(0xeadcc8), road = Color::Hex(0x6f86b4),
          arrows = Color::Hex(0x8fa1c5), exitArrows = Color::White();
    FIELDS(lawn, lawnLight, kerb, board, boardLines, road, arrows, exitArrows)

    /// Cells of the board. `roadsAt`: the height of the roads.
    void Lay(int width, int height, float roadsAt, bool roundCorners);
    ~StreetGround() override;

private:
    Ref<Mesh> mesh;
};

}  // namespace Proj_Tavik
