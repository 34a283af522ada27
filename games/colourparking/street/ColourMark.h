#pragma once
#include "engine/draw/Mesh.h"
#include "engine/scene/Component.h"

namespace Proj_Pelk {

/// The shape that stands for a colour, for those who don't see colours well: on roofs, caps and signs. It sits beside
/// the `MeshRenderer` that shows it.
class ColourMark : public Component {
public:
    std::vector<Ref<Mesh>> meshes;  // by colour, from 1 on; the first is shown while the colour is hidden
    bool upright = false;           // it lies so that the player reads it, whichever way its car looks
    FIELDS(meshes, upright)

    /// 0 hides the colour.
    void Show(int colour);
    void OnLateUpdate() override;
};

}  // namespace Proj_Pelk
