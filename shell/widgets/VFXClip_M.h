#pragma once
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

/// Tells the looks of effects and pieces inside a panel where to end, whatever canvas they lie on: they cut themselves
/// off by `_IsClip` and `_Area` (left, bottom, right, top in the world), as the look "Clipped" does. The area is the
/// element's rectangle within that of the clip around it.
class VFXClip_M : public Component {
public:
    std::vector<Ref<Material>> needMaskMaterials;

    void RefreshMask();
    /// For looks that come later. They go by themselves when they are destroyed.
    void RefreshMask(Material* material);

    void OnFirstFrame() override { RefreshMask(); }
    void OnLateUpdate() override;
    static void AddShader();

private:
    Vec4 OwnArea() const;
    Vec4 clipArea;
};

/// The same for all pictures below it, by the nearest mask above.
class VFXClip : public Component {
public:
    void OnFirstFrame() override;
};

/// Keeps new particles below it in the colour of the parent's picture.
class SetParSystemCol : public Component {
public:
    void OnFirstFrame() override { OnUpdate(); }
    void OnUpdate() override;

private:
    Color parColor{0, 0, 0, 0};
};

/// Shows either the mask of an effect or the plain one.
class BgMaskDeal : public Component {
public:
    static inline bool isUseEffectMask = true;
    Ref<SceneObject> effMask, normalMask;
    FIELDS(effMask, normalMask)
    void OnFirstFrame() override;
};
