#pragma once
#include "debug/core/IDebuggerWindowUGUI.h"
#include "engine/canvas/Controls.h"
#include "framework/core/settings/Languages.h"

namespace CommonGameModule::Debugger {

/// Switches the app's language; one row for each that it carries.
class LangWindow : public DebuggerWindow {
public:
    Outlet<Toggle> m_TogglePrefab{this, "m_TogglePrefab"};

    void Initialize(const Args&) override { m_TogglePrefab.Object()->SetActive(false); }
    void OnEnter() override;

private:
    void BuildRows();
    void AddLangToggle(GameFramework::ELangType language, bool isDefault);
    static void SwitchLang(GameFramework::ELangType language);

    int langLibrary = 0;  // for which the rows were built
    std::vector<std::pair<Ref<Toggle>, GameFramework::ELangType>> langToggles;
};

}  // namespace CommonGameModule::Debugger
