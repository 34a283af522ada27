#include "shell/widgets/TMPLangText.h"

#include "framework/data/lang/LangModule.h"

void TMPLangText::SetKey(const std::string& given) {
    if (given == key) return;
    key = given;
    Refresh();
}

std::string TMPLangText::Value() const {
    const Text* text = Owner()->Get<Text>();
    return text ? text->text : "";
}

void TMPLangText::SetValue(const std::string& value) {
    if (Text* text = Owner()->Get<Text>()) text->SetText(value);
}

void TMPLangText::Refresh() { SetValue(GameFramework::LangModule::I().Get(key)); }
