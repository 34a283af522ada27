#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
class BodySprings;
}

namespace Proj_Pelk {

/// What a car looks like: the model of the skin in use, in the car's colour or grey. People sit on the model's seats;
/// when it changes, they change over. It sits on the object that the model stands under.
class CarLook : public Component {
public:
    /// `size`: 1 small, 2 middle, 3 long.
    void Wear(int size, int colour, bool colourShown);
    void SetColour(int colour, bool colourShown);
    /// The grey car gets its colour, for everybody to see.
    void Reveal(int colour);
    /// Lights up for a moment: it was touched.
    void Shine(float strength, float seconds);
    /// In a spot it is open: no roof, seats to be seen.
    void SetOpen(bool open);
    /// Null while the model is on its way, and behind the last seat.
    SceneObject* Seat(int place) const;
    BodySprings* Springs() const { return springs.Get(); }

    /// "Car03_M"; empty for an unknown size.
    static std::string ModelName(int skinId, int size);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnCarSkinChanged(const Args& args);
    void LoadCarModelBySkin(int skinId);
    void SetCarModel(SceneObject* model);
    void Refresh();

    int size = 0, colour = 0;
    bool colourShown = true, open = false;
    std::string wanted, worn;  // models by name; one that arrives for an older skin isn't worn
    Ref<SceneObject> model, chairs;
    Ref<SceneObject> roof, onRoof, inside;  // what is seen while it is closed, and while it is open
    Ref<BodySprings> springs;
};

}  // namespace Proj_Pelk
