#include "games/watersort/toolkit/TextFitting.h"

#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/ProcessControl.h"

namespace DrombPuzzle {

using GameFramework::ELangType, GameFramework::LangModule;

void FitTextTool::OnUpdate() {
    const Text* text = Owner()->Get<Text>();
    if (text && text->text != lastText) CheckFitText();
}

void FitTextTool::CheckFitText() {
    const Text* text = Owner()->Get<Text>();
    if (!text) return;
    lastText = text->text;
    preferredWidth = text->PreferredWidth();
    preferredHeight = text->PreferredHeight();
    if (fitHeight) Owner()->SetHeight(preferredHeight);
    if (fitWdith) Owner()->SetWidth(preferredWidth);
}

void FontBold::OnCreated() {
    Text* text = Owner()->Get<Text>();
    if (!text) return;
    const ELangType language = LangModule::I().LangType();
    text->bold = language != ELangType::ZH_CN && language != ELangType::EN && language != ELangType::Th;
    text->Refresh();
}

bool ReadField(std::string_view text, LangFontFit::LangeAtrib& into) {
    const std::vector<std::string> parts = Split(text, ' ');
    LangFontFit::LangeAtrib read;
    if (parts.size() != 4 || !engine::ReadField(parts[0], read.eLangType) ||
        !engine::ReadField(parts[1], read.bestFit) || !engine::ReadField(parts[2], read.fontStyle) ||
        !engine::ReadField(parts[3], read.lineSpacing))
        return false;
    into = read;
    return true;
}

void LangFontFit::OnEnabled() {
    Text* text = Owner()->Get<Text>();
    const auto row = std::find_if(langeAtribs.begin(), langeAtribs.end(),
                                  [](const LangeAtrib& each) { return each.eLangType == LangModule::I().LangType(); });
    if (!text || row == langeAtribs.end()) return;
    text->bestFit = row->bestFit;
    text->bold = row->fontStyle & 1;
    text->italic = row->fontStyle & 2;
    text->lineSpacing = row->lineSpacing == 0 ? 1 : row->lineSpacing;
    text->Refresh();
}

std::string ApplicationLang::GetFormatStr() const {
    return ProcessControl::I().isUseApplicationGame ? applicationContent : GameFramework::LangText(langKey);
}

void ApplicationLang::OnEnabled() {
    if (Text* text = Owner()->Get<Text>(); text && !isFormatLang) text->SetText(GetFormatStr());
}

}  // namespace DrombPuzzle
