#include "debug/commands/LangWindow.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace CommonGameModule::Debugger {

namespace {
/// The game menu has no module for it and follows the phone.
ELangType LanguageInUse() {
    const auto* module = GameFrameEntry::HaveModule<LangModule>();
    return module ? module->LangType() : LangModule::LangTypeStatic;
}
}  // namespace

void LangWindow::OnEnter() {
    if (GlobalData::localELangLibrary != langLibrary) BuildRows();
    const ELangType current = LanguageInUse();
    for (const auto& [toggle, language] : langToggles)
        if (language == current && toggle) return toggle->SetOn(true);
}

void LangWindow::BuildRows() {
    langLibrary = GlobalData::localELangLibrary;
    for (const auto& [toggle, language] : std::exchange(langToggles, {}))
        if (toggle) DestroyNow(toggle->Owner());
    AddLangToggle(GlobalData::appDefaultLangType, true);
    for (int i = 0; EnumHas<ELangType>(i); ++i)
        if (const auto language = static_cast<ELangType>(i); langLibrary & LangBit(language))
            AddLangToggle(language, false);
}

void LangWindow::AddLangToggle(ELangType language, bool isDefault) {
    SceneObject* prefab = m_TogglePrefab.Object();
    SceneObject* row = prefab->Copy(prefab->Parent());
    row->SetName(EnumName(language) + (isDefault ? "(Default)" : ""));
    row->Find("Label")->Get<Text>()->SetText(row->Name());
    row->SetActive(true);
    auto* toggle = row->Get<Toggle>();
    toggle->changed.Add([language](bool on) {
        if (on) SwitchLang(language);
    });
    langToggles.emplace_back(toggle, language);
}

void LangWindow::SwitchLang(ELangType language) {
    if (auto* module = GameFrameEntry::HaveModule<LangModule>()) module->SetLangType(language);
    const std::string text = Format("日志系统切换当前语言为：{0}", LanguageInUse());
    CLog::Log(text);
    ZephSDK::SDKToolManager::Instance().ShowToast(text);
}

}  // namespace CommonGameModule::Debugger
