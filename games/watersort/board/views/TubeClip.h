#pragma once
#include "engine/canvas/Graphic.h"

namespace DrombPuzzle {

class TubeClip;

/// The inside of a tube, in units of its body from the body's middle: upright walls and a round bottom.
struct TubeShape {
    float halfWidth = 0, bottom = 0, top = 0;
    friend bool operator==(const TubeShape&, const TubeShape&) = default;
};

/// On the body of a tube: the shape to which its liquid is cut, and how the liquid swings and ripples after a movement.
/// At rest it does nothing.
class TubeBody : public Component {
public:
    void SetShape(const TubeShape& to);
    const TubeShape& Shape() const { return shape; }
    /// The layers tell how full they are, so that the uppermost one shows its surface.
    void SetLayer(int slot, TubeClip* liquid, TubeClip* cover, float fill);
    /// After layers have moved within the tube.
    void RefreshLayers();
    /// Keeps the surface moving while something falls onto it.
    void Stir(bool on) { stirred = on; }
    /// Comes to rest at once.
    void Calm();

    float Slope() const { return slope; }    // of the surface; 0 is level
    float Ripple() const { return ripple; }  // height of its small waves

    void OnUpdate() override;

private:
    struct Layer {
        Ref<TubeClip> liquid, cover;
        float fill = 0;
    };
    std::vector<Layer> layers;
    TubeShape shape;
    float slope = 0, slopeSpeed = 0, ripple = 0;
    Vec2 place, speed;  // of the body, units and units a second
    float tilt = 0, turn = 0;
    bool known = false, stirred = false;
};

/// Cuts the picture beside it to the inside of the tube around it, however that is tilted: layers of liquid are wide,
/// level rectangles, and need no mask.
///
/// `Liquid` also gives the shader "Liquid" its measures: uv1 the place across the tube (0 to 1) and along the surface
/// (-1 to 1), uv2 the height above the lower edge and the depth below the upper one, uv the height of the surface's
/// ellipse and of its ripples. `Film` is what runs from the picture's place on the surface along the wall to the lip.
class TubeClip : public MeshModifier {
public:
    enum class Kind : int { Picture, Liquid, Film };
    Kind kind = Kind::Picture;
    FIELDS(kind)
    bool lowest = false;   // nothing lies below it
    bool covered = false;  // another layer lies on it

    void Modify(CanvasMesh& mesh) override;
    bool LiesStill() const override { return still; }

private:
    bool still = false;  // without ripples
};

/// The looks of liquid and of the stream between two tubes. Once, before a template names them.
void AddLiquidShaders();

}  // namespace DrombPuzzle
