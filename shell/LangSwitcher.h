#pragma once
#include "engine/scene/Component.h"

namespace GCFramework {

/// Shows a part of the menu in its Chinese or its English form. The menu calls all of them below it.
class LangSwitcher : public Component {
public:
    virtual void Switcher(bool isChinese) = 0;
};

class CNGameObject : public LangSwitcher {
public:
    void Switcher(bool isChinese) override;
};

class ENGameObject : public LangSwitcher {
public:
    void Switcher(bool isChinese) override;
};

class TextLangSwitcher : public LangSwitcher {
public:
    std::string Txt_ZH_CN, Txt_ZH_TW, Txt_EN;  // without a traditional form the simplified one serves both
    FIELDS(Txt_ZH_CN, Txt_ZH_TW, Txt_EN)
    void Switcher(bool isChinese) override;
};

}  // namespace GCFramework
