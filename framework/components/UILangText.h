#pragma once
#include "engine/canvas/Text.h"
#include "framework/ui/IUILang.h"

namespace GameFramework {

/// Fills the text beside it by key. `UILangText` looks in the game's table, `GFUILangText` in the framework's own.
class LangTextBase : public Component, public IUILang {
public:
    std::string key;
    FIELDS(key)

    std::string Key() const override { return key; }
    void SetKey(const std::string& newKey) override;
    /// What is shown.
    std::string Value() const override;
    void SetValue(const std::string& value) override;
    void Refresh() override { SetValue(LookUp()); }
    void OnCreated() override;
    void OnFirstFrame() override;

protected:
    virtual std::string LookUp() const = 0;

private:
    std::string filled;
};

class UILangText : public LangTextBase {
    std::string LookUp() const override;
};

class GFUILangText : public LangTextBase {
    std::string LookUp() const override;
};

}  // namespace GameFramework
