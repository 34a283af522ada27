#include "shell/LangSwitcher.h"

#include "engine/canvas/Text.h"
#include "framework/data/lang/LangModule.h"

using namespace GameFramework;

namespace GCFramework {

void CNGameObject::Switcher(bool isChinese) { Owner()->SetActive(isChinese); }
void ENGameObject::Switcher(bool isChinese) { Owner()->SetActive(!isChinese); }

void TextLangSwitcher::Switcher(bool isChinese) {
    Text* text = Owner()->Get<Text>();
    if (!text) return;
    const bool traditional = LangModule::LangTypeStatic == ELangType::ZH_TW && !Txt_ZH_TW.empty();
    text->SetText(!isChinese ? Replace(Txt_EN, "\\n", "\n") : traditional ? Txt_ZH_TW : Txt_ZH_CN);
}

}  // namespace GCFramework
