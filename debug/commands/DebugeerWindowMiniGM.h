#pragma once
#include "engine/canvas/Controls.h"
#include "engine/scene/Outlet.h"

namespace CommonGameModule::Debugger {

class GMWindowUGUI;

/// Beside the folded console: the commands tagged "Mini", shown by the console's own window of commands, which is lent
/// to this place.
class DebugeerWindowMiniGM : public Component, public OutletOwner {
public:
    static inline Ref<DebugeerWindowMiniGM> I;

    Outlet<Toggle> m_ToggleOpenMiniGM{this, "m_ToggleOpenMiniGM"};
    Outlet<SceneObject> m_Root{this, "m_Root"};

    void InitGMWindow(GMWindowUGUI* window);
    /// The icon is shown or hidden.
    void OnSetActive(bool on);
    void SetIsMiniGM(bool on) { m_ToggleOpenMiniGM->SetOn(on); }
    void OnCreated() override;

private:
    void OnToggleOpenMiniGM(bool on);
    Routine RefreshSizeLater();
    Ref<GMWindowUGUI> gmWindow;
};

}  // namespace CommonGameModule::Debugger
