#pragma once
#include "engine/anim/ClipPlayer.h"
#include "framework/tools/InputManager.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"

namespace Proj_Pelk {

/// Those who wait calm down once nobody has touched the screen for a while: what doesn't change isn't drawn again, and
/// the battery lasts longer. Beside `WaitCarPensonGenerate`.
class LineRests : public Component {
public:
    void OnFirstFrame() override { InputManager::AddTouchBeginListener(Bind<&LineRests::OnTouchBegin>(this)); }
    void OnDestroyed() override { InputManager::RemoveTouchBeginListener(Bind<&LineRests::OnTouchBegin>(this)); }
    void OnUpdate() override {
        constexpr float Patience = 20;  // longer than any car takes to fill up
        untouched += Clock::I().delta;
        const float pace = std::clamp(Patience + 1 - untouched, 0.f, 1.f);
        if (pace == shownPace) return;
        shownPace = pace;
        for (const auto& person : Owner()->Get<WaitCarPensonGenerate>()->WaitingPersons())
            if (auto* figure = person ? person->Owner()->GetBelow<ClipPlayer>() : nullptr) figure->speed = pace;
    }

private:
    void OnTouchBegin(float, float) { untouched = 0; }
    float untouched = 0, shownPace = 1;
};

}  // namespace Proj_Pelk
