#pragma once
#include "engine/canvas/Image.h"
#include "framework/ui/IUILang.h"

namespace GameFramework {

/// Fills the image beside it by key from the table of localised pictures. A key that the table lacks leaves it alone.
class MLangImage : public Component, public IUILang {
public:
    std::string key;
    bool autoSetSize = true;  // the image takes the picture's size
    FIELDS(key, autoSetSize)

    std::string Key() const override { return key; }
    void SetKey(const std::string& newKey) override;
    std::string Value() const override { return value; }
    void SetValue(const std::string& text) override { value = text; }  // kept only
    void Refresh() override;
    void OnFirstFrame() override { Show(); }
    Image* Target() const;

private:
    void Show();
    std::string value;
};

}  // namespace GameFramework
