#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// Covers the load of the first level.
class LoadingUI : public BaseUI {
public:
    LoadingUI();
    void Awake() override;
    void OpenLater() override;
    void Dispose() override;

    Outlet<Slider> progressSlider{this, "LevelSlider"};
    Outlet<Image> fridgeBackground{this, "imgBXBg"};
    Outlet<Image> cabinetBackground{this, "imgHZPBg"};

private:
    void OnLoadingProgress(const Args& args);
    Tween filling;
};

}  // namespace Proj_Sarn::UI::MainMenu
