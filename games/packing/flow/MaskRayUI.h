#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// Catches every touch while the game runs a scene of its own. It stays open for the whole game.
class MaskRayUI : public BaseUI {
public:
    MaskRayUI() : BaseUI(EUINode::UIPopup) {}
    /// Null before it has opened.
    static MaskRayUI* Instance() { return instance.Get(); }
    void Awake() override;
    void Dispose() override;
    void Show() { MaskRay.Object()->SetActive(true); }
    void Hide() { MaskRay.Object()->SetActive(false); }

    Outlet<Image> MaskRay{this, "MaskRay"};

private:
    static inline Ref<MaskRayUI> instance;
};

}  // namespace Proj_Sarn::UI::MainMenu
