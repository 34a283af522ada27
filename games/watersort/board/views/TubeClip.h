#pragma once
#include "engine/canvas/Graphic.h"

namespace DrombPuzzle {

/// The inside of a tube in the units of its body, seen from the middle of the body: upright walls and a round bottom.
struct TubeShape {
    float halfWidth = 0, bottom = 0, top = 0;
    float roundness = 0;  // height of the round bottom
};

/// On the body of a tube: the shape to which everything on `TubeClip`s below it is cut, and the swing of its liquid.
///
/// Liquid stays level while its tube tilts, and swings on for a moment after the tube has moved.
class TubeBody : public Component {
public:
    TubeShape shape;
    /// Extra slope of the surface; 0 at rest.
    float Slope() const { return slope; }
    void SetShape(const TubeShape& newShape);
    /// Comes to rest at once.
    void Calm();

    void OnUpdate() override;

private:
    float slope = 0, speed = 0;
    Vec2 lastPlace, lastMove;
    float lastTilt = 0, lastTurn = 0;
    bool known = false, moving = false;
};

/// Cuts the picture beside it to the inside of the tube around it, however that is tilted, so that wide level layers of
/// liquid fit every tube without a mask.
///
/// Gives the shader "Liquid" what it needs: uv1 is the place across the tube and along it (0 to 1), uv2 the distance
/// from the picture's lower and upper edge in units.
class TubeClip : public MeshModifier {
public:
    bool swings = true;  // follows the swing of the liquid
    FIELDS(swings)
    void Modify(CanvasMesh& mesh) override;
};

}  // namespace DrombPuzzle
