#include "framework/components/UILangText.h"

#include "framework/data/lang/GameFrameWorkLang.h"
#include "framework/data/lang/LangModule.h"

namespace GameFramework {

void LangTextBase::SetKey(const std::string& newKey) {
    if (newKey == key) return;
    key = newKey;
    Refresh();
}

std::string LangTextBase::Value() const {
    const auto* target = Owner()->Get<Text>();
    return target ? target->text : "";
}

void LangTextBase::SetValue(const std::string& value) {
    if (auto* target = Owner()->Get<Text>()) target->SetText(value);
}

/// What is switched on late in a frame is drawn before its first one.
void LangTextBase::OnCreated() {
    Refresh();
    filled = Value();
}

/// A window may have said something else meanwhile, which stays.
void LangTextBase::OnFirstFrame() {
    if (Value() == filled) Refresh();
}

std::string UILangText::LookUp() const { return LangModule::I().Get(key); }
std::string GFUILangText::LookUp() const { return GameFrameWorkLang::Get(key); }

}  // namespace GameFramework
