#pragma once
#include "engine/scene/Component.h"

namespace Proj_Pelk {

class GameManager;
class PlayerControl;

/// Points at a car that can leave and is waited for. After the tap the finger goes on to the next one.
class HintGuide : public Component {
public:
    static HintGuide& Of(GameManager& game);
    void Show();
    void StopGuide();

private:
    PlayerControl* FindCar() const;
    Routine TryAgain();
    int guideStep = 1;  // chooses the text
    RoutineHandle retry;
};

}  // namespace Proj_Pelk
