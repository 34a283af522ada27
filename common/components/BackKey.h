#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace CommonGameModule {

/// The phone's back key taps what closes the window on top, or what leads back from a screen. Where a finger finds
/// neither, the phone asks whether to leave the app.
class BackKey : public Component {
public:
    /// Their names. Where several can be tapped, the first one is.
    std::vector<std::string> buttons{"btnClose", "btn_close", "btn_Close", "Btn_Close",
                                     "CloseBtn", "btnBack",   "btn_cancel"};
    FIELDS(buttons)

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    engine::Button* Closing() const;
};

}  // namespace CommonGameModule
