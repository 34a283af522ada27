#pragma once
#include "engine/canvas/Text.h"
#include "engine/tween/Tween.h"
#include "sdk/managers/IAntiAddiction.h"

namespace GameFramework {

/// The healthy-gaming advisory: a thin strip with a running text. It is seen once a run of the app, on Chinese phones,
/// unless the SDK shows a page of its own instead.
class AntiAddiction : public Component, public ZephSDK::IAntiAddiction {
public:
    Ref<Text> AntiAddictionTxt;
    FIELDS(AntiAddictionTxt)

    void InitAntiAddiction(SceneObject* parent, SceneObject* area, bool isTop, float offsetY) override;
    void ShowAntiAddiction(const std::string& contentColor, const std::string& content = {}) override;
    void CloseAntiAddiction() override;
    bool CheckCanShow();
    void OnFirstFrame() override;

    static inline bool IsCloseAntiAddiction = false, IsShowAntiAddiction = false;

private:
    Routine ChangeAntiAddictionTxtDoT();
    std::string DefaultText() const;

    bool shown = false;
    Ref<SceneObject> UIrect;
    Tween AntiAddictionTxtTweener;
};

}  // namespace GameFramework
