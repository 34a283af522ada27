#pragma once
#include "engine/scene/Component.h"

namespace CommonGameModule {

/// The phone's back key taps what has the tag "BackKey" in its template: what closes a window, or leads back from a
/// screen. Where a finger finds nothing of that kind, the phone asks whether to leave the app.
class BackKey : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
};

}  // namespace CommonGameModule
