#include "debug/commands/GMWindowItems.h"

#include "debug/commands/GMWindowUGUI.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Debugger {

namespace {

/// A command that fails says so where it was tapped; the game goes on.
void RunCommand(const std::string& name, const std::function<void()>& command) {
    if (Guarded("GM " + name, command)) return;
    ZephSDK::SDKToolManager::Instance().ShowToast(Format("{0}: 执行失败，详见日志", name));
}

}  // namespace

GMWindowLabelled::GMWindowLabelled(const std::string& name, SceneObject* object)
    : object(object), m_Text(object->GetBelow<Text>(true)) {
    Name = name;
    object->SetName(name);
    RefreshView();
}

void GMWindowLabelled::RefreshView() {
    if (m_Text) m_Text->SetText(Name);
    IsDirty = false;
}

void GMWindowLabelled::SetFontSize(int size) {
    if (!m_Text) return;
    m_Text->bestFitMost = static_cast<float>(size);  // long names shrink
    m_Text->SetFontSize(static_cast<float>(size));
}

GMWindowBtnDefault::GMWindowBtnDefault(const std::string& name, GMRegistry::ButtonAction action, SceneObject* object)
    : GMWindowLabelled(name, object), m_Callback(std::move(action)) {
    auto* m_Btn = object->GetBelow<Button>(true);
    m_Btn->ClearClicks();
    m_Btn->AddClick(Bind<&GMWindowBtnDefault::OnClick>(this));
}

void GMWindowBtnDefault::OnClick() {
    CLog::Log("GM 按钮点击事件: " + Name);
    Run(GMWindowUGUI::GMInputText());
}

bool GMWindowBtnDefault::Run(const std::string& text) {
    const GMRegistry::ButtonAction action = m_Callback;  // it may take this command away
    RunCommand(Name, [&] { action(text); });
    return true;
}

GMWindowToggleDefault::GMWindowToggleDefault(const std::string& name, bool isOn, GMRegistry::SwitchAction action,
                                             SceneObject* object)
    : GMWindowLabelled(name, object), m_Callback(std::move(action)) {
    auto* m_Toggle = object->GetBelow<Toggle>(true);
    m_Toggle->SetOn(isOn);
    m_Toggle->changed.Clear();
    m_Toggle->changed.Add(Bind<&GMWindowToggleDefault::OnValueChanged>(this));
}

void GMWindowToggleDefault::OnValueChanged(bool on) {
    CLog::Log(Format("GM 开关切换事件: {0} ，isOn：{1}", Name, on));
    const GMRegistry::SwitchAction action = m_Callback;
    RunCommand(Name, [&] { action(on); });
}

}  // namespace CommonGameModule::Debugger
