#pragma once
#include "debug/commands/GMRegistry.h"
#include "engine/canvas/Controls.h"

namespace CommonGameModule::Debugger {

/// What the two kinds of commands share: a label, and the object that carries it.
class GMWindowLabelled : public IGMWindowItem {
public:
    GMWindowLabelled(const std::string& name, SceneObject* object);
    SceneObject* gameObject() const override { return object.Get(); }
    void RefreshView() override;
    void SetFontSize(int size) override;

private:
    Ref<SceneObject> object;
    Ref<Text> m_Text;
};

/// A command that runs with the typed text.
class GMWindowBtnDefault : public GMWindowLabelled {
public:
    GMWindowBtnDefault(const std::string& name, GMRegistry::ButtonAction action, SceneObject* object);
    bool EqualsCallback(const GMRegistry::ButtonAction& action) const override { return m_Callback == action; }
    bool Run(const std::string& text) override;

private:
    void OnClick();
    GMRegistry::ButtonAction m_Callback;
};

/// A command with two states.
class GMWindowToggleDefault : public GMWindowLabelled {
public:
    GMWindowToggleDefault(const std::string& name, bool isOn, GMRegistry::SwitchAction action, SceneObject* object);
    bool EqualsCallback(const GMRegistry::SwitchAction& action) const override { return m_Callback == action; }

private:
    void OnValueChanged(bool on);
    GMRegistry::SwitchAction m_Callback;
};

}  // namespace CommonGameModule::Debugger
