#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace Proj_Pelk {

/// The phone's back key closes the window on top. Where there is none to close, the phone asks whether to leave the
/// app.
class BackKey : public Component {
public:
    void OnUpdate() override;
    void OnDisabled() override;

private:
    static Button* Closing();
};

}  // namespace Proj_Pelk
