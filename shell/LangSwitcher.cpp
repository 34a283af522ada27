#include "shell/LangSwitcher.h"

#include "engine/canvas/Text.h"

namespace GCFramework {

void CNGameObject::Switcher(bool isChinese) { Owner()->SetActive(isChinese); }
void ENGameObject::Switcher(bool isChinese) { Owner()->SetActive(!isChinese); }

void TextLangSwitcher::Switcher(bool isChinese) {
    if (Text* text = Owner()->Get<Text>()) text->SetText(isChinese ? Txt_ZH_CN : Replace(Txt_EN, "\\n", "\n"));
}

}  // namespace GCFramework
