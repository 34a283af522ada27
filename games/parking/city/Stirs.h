#pragma once
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "framework/tools/RandomHelper.h"

namespace Proj_Tavik {

/// Something in the city that stirs every few seconds, while somebody is there to see it: the whale rises and spouts.
class Stirs : public Component {
public:
    Ref<SceneObject> part;  // comes out of it meanwhile
    float hop = 0;          // in units of what it stands in
    float seconds = 1.6f;
    FIELDS(part, hop, seconds)

    void OnCreated() override { home = Owner()->LocalPosition(); }
    void OnEnabled() override {
        Show(0);
        StartRoutine(Live());
    }

private:
    Routine Live() {
        while (true) {
            co_await Seconds(float(RandomHelper::Random(60, 100)) / 10);
            if (Input::Pace(30) > 0)
                co_await Tween::Run([this](float at) { Show(std::sin(Pi * at)); }, seconds)
                    .SetEase(Ease::Linear)
                    .Under(this);
        }
    }
    void Show(float much) {
        Owner()->SetLocalPosition(home + Vec3(0, hop * much, 0));
        if (part) part->SetLocalScale(much);
    }
    Vec3 home;
};

}  // namespace Proj_Tavik
