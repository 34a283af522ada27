#pragma once
#include "engine/canvas/Text.h"
#include "framework/ui/IUILang.h"

/// Shows a localised text on the text beside it. In templates: `text="@Some_Key"`.
class TMPLangText : public Component, public GameFramework::IUILang {
public:
    std::string key;
    FIELDS(key)

    std::string Key() const override { return key; }
    void SetKey(const std::string& key) override;
    std::string Value() const override;
    void SetValue(const std::string& value) override;
    void Refresh() override;
    void OnFirstFrame() override { Refresh(); }
};
