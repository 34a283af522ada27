#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace Proj_Tavik {

/// What a car looks like: the model of the skin in use, for its size, in its own colour. It sits on the object that the
/// models stand under; each is made once and kept.
class CarLook : public Component {
public:
    /// `size`: 1 small, 2 middle, 3 large. `colour`: from 1 on.
    void Wear(int size, int colour);
    /// Its first child is its model for good, whatever the player's cars wear. It is red.
    void Keep();
    /// It was touched, or somebody ran into it.
    void LightUp();
    const Color& OwnColour() const;
    /// "TAVIK_car05_M"; empty for an unknown size.
    static std::string ModelName(int skinId, int size);
    static std::string ModelPath(int skinId, int size) { return "Model/Cars/" + ModelName(skinId, size); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnChangeCarSkin(const Args& args);
    void ApplyCarSkin(int skinId);
    void Paint(SceneObject& model, int materialId);
    void Show(SceneObject* model);
    void Dye(float light = 1);

    int size = 0, colour = 1;
    std::string wanted;  // the model that is asked for; others that arrive late stay hidden
    OrderedMap<std::string, Ref<SceneObject>> models;
    Ref<SceneObject> shown;
    Tween lighting;
};

}  // namespace Proj_Tavik
