#include "games/colourparking/street/ColourMark.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Pelk {

void ColourMark::Show(int colour) {
    auto* renderer = Owner()->Get<MeshRenderer>();
    const auto place = static_cast<size_t>(std::max(colour, 0));
    if (renderer && !meshes.empty()) renderer->mesh = meshes[place < meshes.size() ? place : 0];
}

void ColourMark::OnLateUpdate() {
    if (upright && Owner()->Right().x < 0.9999f) Owner()->SetRotation({});
}

}  // namespace Proj_Pelk
