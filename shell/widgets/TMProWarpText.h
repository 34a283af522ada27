#pragma once
#include "engine/canvas/Text.h"
#include "shell/widgets/AnimationCurve.h"

/// Bends the text beside it along a curve: each letter is lifted and turned. For titles on ribbons.
class TMProWarpText : public MeshModifier {
public:
    AnimationCurve vertexCurve{
        {{0, 0, 0, 30, 0, 0.01f}, {0.5f, 0.25f}, {1, 0, -30, 0, 0.01f, 0}}};  // over the text's width
    float yCurveScaling = 100;
    FIELDS(vertexCurve, yCurveScaling)
    void Modify(CanvasMesh& mesh) override;
};
