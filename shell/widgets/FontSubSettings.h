#pragma once
#include "engine/text/Font.h"
#include "framework/core/Languages.h"

namespace FontSubTools {

/// A font that is cut down to the letters of some languages.
struct FontSubConfig {
    GameFramework::LocalELangLibrary langLibrary = GameFramework::LangBit(GameFramework::ELangType::EN);
    std::string originalFontPath;
    Ref<TextAsset> ext_textAsset;  // further letters to keep
    Ref<Font> subToFont;
};

/// The font tool's settings; the app only carries them.
class FontSubSettings : public Asset {
public:
    std::vector<FontSubConfig> fontSubConfigs;
    static FontSubSettings* Instance() { return s_Instance.Get(); }
    static inline Ref<FontSubSettings> s_Instance;
};

}  // namespace FontSubTools
