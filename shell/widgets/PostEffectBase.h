#pragma once
#include "engine/canvas/Image.h"
#include "engine/draw/Camera.h"

/// Shows the picture of the camera beside it through a shader. Without one that exists the picture stays as it is.
class PostEffectBase : public Component {
public:
    std::string shader;
    FIELDS(shader)

    /// Made at the first use; null without a shader.
    Material* _Material();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { Destroy(material); }
    void OnLateUpdate() override;

protected:
    /// Before each frame.
    virtual void SetValues(Material&) {}

private:
    Ref<Camera> camera;
    Ref<Material> material;
    Ref<RenderTexture> picture;
    Ref<SceneObject> screen;  // shows the picture behind everything else
};

/// Brightness, saturation and contrast of a camera's picture; 1 leaves each as it is.
class ColorAdjustEffect : public PostEffectBase {
public:
    float brightness = 1, saturation = 1, contrast = 1;
    FIELDS_OF(PostEffectBase, brightness, saturation, contrast)
    ColorAdjustEffect();

protected:
    void SetValues(Material& material) override;
};
