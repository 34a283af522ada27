#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

class TimeChallengeUI : public BaseUI {
public:
    void OpenLater() override;
};

}  // namespace Proj_Sarn::UI::MainMenu
