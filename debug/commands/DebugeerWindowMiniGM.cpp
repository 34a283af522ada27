#include "debug/commands/DebugeerWindowMiniGM.h"

#include "debug/commands/GMWindowUGUI.h"

namespace CommonGameModule::Debugger {

void DebugeerWindowMiniGM::OnCreated() {
    I = this;
    BindOutlets(*Owner());
}

void DebugeerWindowMiniGM::InitGMWindow(GMWindowUGUI* window) {
    gmWindow = window;
    m_ToggleOpenMiniGM->changed.Add(Bind<&DebugeerWindowMiniGM::OnToggleOpenMiniGM>(this));
}

void DebugeerWindowMiniGM::OnSetActive(bool on) {
    if (!gmWindow) return;
    if (!on)
        gmWindow->SetIsMini(false, nullptr);
    else if (m_ToggleOpenMiniGM->on)
        OnToggleOpenMiniGM(true);
}

void DebugeerWindowMiniGM::OnToggleOpenMiniGM(bool on) {
    m_Root->SetActive(on);
    if (on) {
        gmWindow->RefreshSize(m_Root->Size(), true);
        gmWindow->AddWaitMiniGM();  // the window isn't stepped while the console is folded
        if (Enabled()) StartRoutine(RefreshSizeLater());
    }
    gmWindow->SetIsMini(on, m_Root.Get());
}

Routine DebugeerWindowMiniGM::RefreshSizeLater() {
    co_await NextFrame();
    co_await NextFrame();
    gmWindow->RefreshSize(m_Root->Size(), true);
}

}  // namespace CommonGameModule::Debugger
