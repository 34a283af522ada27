#pragma once
#include "framework/components/VideoReward.h"
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// Offers to go on for a video. Opened with the seconds that the offer lasts; the fail state counts them.
class ReliveUI : public BaseUI {
public:
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;
    void SetReliveTime(float left);

    Outlet<SceneObject> InformationFlowRoot{this, "InformationFlowRoot"};
    Outlet<GameFramework::UIVideoBtn> btnRelive{this, "btnRelive"};
    Outlet<Button> btnSkip{this, "btnSkip"};
    Outlet<Image> cdProgress{this, "cdProgress"};
    Outlet<Text> timeCD{this, "timeCD"};

private:
    void OnSkipButton();
    float totalTime = 0;
    int feedAdId = -1;
};

}  // namespace Proj_Quib::UI::MainMenu
