#pragma once
#include "engine/canvas/Graphic.h"

/// An outline around a text or image whose material is "Unlit/OutlineShader": makes each triangle larger and tells the
/// shader where its own part of the picture ends.
class OutlineScript : public MeshModifier {
public:
    Color OutlineColor;      // a text's own outline colour comes before it
    float OutlineWidth = 4;  // on a screen of 1080 x 1920
    FIELDS(OutlineColor, OutlineWidth)

    void OnFirstFrame() override;
    void Modify(CanvasMesh& mesh) override;
    /// Moves the corners of one triangle outwards, and their texture coordinates with them.
    static void Enlarge(CanvasVertex* corners, float width);
    static void AddShader();

private:
    bool isReady = false;
};
