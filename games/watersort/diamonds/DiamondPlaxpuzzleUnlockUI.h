#pragma once
#include "games/watersort/services/EventPopUI.h"
#include "shell/widgets/ImageText.h"

namespace DrombPuzzle::UI::MainMenu {

/// A picture has opened in the album. The first time a hand points at the way there.
class DiamondPlaxpuzzleUnlockUI : public EventPopUI {
public:
    void Awake() override;
    void Refresh() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Text> texTitle{this, "texTitle"};
    Outlet<RawImage> activityIcon{this, "activityIcon"};
    Outlet<Text> texActivityName01{this, "texActivityName01"};
    Outlet<Text> texActivityName02{this, "texActivityName02"};
    Outlet<SceneObject> imgGuiHand{this, "imgGuiHand"};
    Outlet<ImageText> texDesc{this, "texDesc"};

protected:
    void RegisterClickEvents() override;

private:
    void ShowIcon(Texture* texture);
};

}  // namespace DrombPuzzle::UI::MainMenu
