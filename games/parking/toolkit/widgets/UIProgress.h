#pragma once
#include "engine/canvas/Image.h"

namespace Proj_Tavik {

/// Drives the progress of an image's material. Each corner of the image is told to the material as "uv1".
class UIProgress : public MeshModifier {
public:
    Ref<Material> material_copy;
    FIELDS(material_copy)

    /// "Progress": so much of a picture as "_Progress" says, clockwise from the top.
    static void AddLook();
    void SetProgress(float progress);
    void OnCreated() override;
    void Modify(CanvasMesh& mesh) override;

private:
    Ref<Image> image;
    Ref<Material> own;
};

}  // namespace Proj_Tavik
