#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"

/// Draws an outline around each mesh with a material of the look "BaseRenderer", as wide and in the colour that its
/// material says. Stands beside the camera.
///
/// The outline is the mesh again, grown by its width, of which only the faces behind the mesh are drawn.
class OUTLineRenderFeature : public Component {
public:
    /// Before any material names them.
    static void AddLooks();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    struct Outlined {
        Ref<MeshRenderer> base, outline;  // on the same object
        Ref<Material> ink;
        Ref<Mesh> mesh, grown;  // as they were when the outline was made
        float width = 0;
    };
    void Follow(Outlined& each) const;
    static void Remove(Outlined& each);

    Ref<Camera> camera;
    std::vector<Outlined> outlined;
};
