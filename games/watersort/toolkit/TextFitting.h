#pragma once
#include "engine/canvas/Text.h"
#include "framework/core/settings/Languages.h"

// Components for texts that must fit, and look right, in every language.
namespace DrombPuzzle {

/// Keeps the rectangle as large as the text in it.
class FitTextTool : public Component {
public:
    bool fitWdith = false, fitHeight = false;
    FIELDS(fitWdith, fitHeight)
    float preferredWidth = 0, preferredHeight = 0;

    void OnEnabled() override { CheckFitText(); }
    void OnFirstFrame() override { CheckFitText(); }
    void OnUpdate() override;

private:
    void CheckFitText();
    std::string lastText;
};

/// Bold, but not in the letters of Chinese, English and Thai.
class FontBold : public Component {
public:
    void OnCreated() override;
};

/// How a text is set in one language. Texts that aren't listed stay as they are.
class LangFontFit : public Component {
public:
    struct LangeAtrib {
        GameFramework::ELangType eLangType = GameFramework::ELangType::ZH_CN;
        bool bestFit = false;
        int fontStyle = 0;  // 1 bold, 2 italic, 3 both
        float lineSpacing = 1;
        /// "JA true 1 1.2"
        friend bool ReadField(std::string_view text, LangeAtrib& into);
    };
    std::vector<LangeAtrib> langeAtribs;
    FIELDS(langeAtribs)

    void OnEnabled() override;
};

/// A localised text, or a fixed one in the variant of the game that is an application of its own.
class ApplicationLang : public Component {
public:
    std::string langKey, applicationContent;
    bool isFormatLang = false;  // a pattern, which the screen fills
    FIELDS(langKey, applicationContent, isFormatLang)

    void OnEnabled() override;
    std::string GetFormatStr() const;
};

}  // namespace DrombPuzzle
