#pragma once
#include "engine/canvas/Graphic.h"

namespace GameFramework {

/// Colours each letter by itself, in bands that blend into each other. The letter's top and bottom edges keep the
/// text's own colour.
class TextVerticalGradientThreeColor : public MeshModifier {
public:
    Color colorTop{1, 0, 0, 1};        // at 85 % of the letter's height
    Color colorCenterTop{1, 0, 0, 1};  // at 50 %
    Color colorCenter{0, 0, 1, 1};     // at 30 %
    Color colorBottomTop{1, 0, 0, 1};  // at 10 %
    FIELDS(colorTop, colorCenterTop, colorCenter, colorBottomTop)
    void Modify(CanvasMesh& mesh) override;
};

/// Colours the whole text from bottom to top, in place of the text's own colour.
class TextVerticalGradientTwoColor : public MeshModifier {
public:
    Color topColor = Color::White();
    Color bottomColor = Color::Black();
    float center = 0.5f;  // part of the height at which the two are mixed evenly; at 0 and 1 there is one colour only
    FIELDS(topColor, bottomColor, center)
    void Modify(CanvasMesh& mesh) override;
};

}  // namespace GameFramework
