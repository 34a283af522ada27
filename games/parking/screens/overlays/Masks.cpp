#include "games/parking/screens/overlays/Masks.h"

#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetGround.h"

namespace Proj_Tavik::UI::MainMenu {

// --- no taps ---

void MaskViewUI::OpenLater() {
    ParkingScreen::OpenLater();
    Show(mask, false);
    Listen(Msg::ShowMaskView, [this] { SetShown(true); });
    Listen(Msg::HideMaskView, [this] { SetShown(false); });
}

void MaskViewUI::SetShown(bool shown) {
    isShow = shown;
    Show(mask, shown);
}

// --- the curtain ---

void SceneSwitchUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    open = this;
    const GameManager* game = GameManager::Instance();
    const bool boardStands = game && game->TotalCars() > 0;  // nobody would lift the curtain that comes after it
    if (!boardStands && (AllArgs().Empty() || GetArg<bool>(0))) SetDark();
}

void SceneSwitchUI::Dispose() {
    if (open.Get() == this) open = nullptr;
    fade.Complete();
    ParkingScreen::Dispose();
}

void SceneSwitchUI::SetDark() { switchBg->SetAlpha(1); }

/// In the colour of the ground: between two boards in the snow the screen turns white.
Tween SceneSwitchUI::FadeTo(float alpha, const char* name) {
    CLog::Log(Format("{0}:switchBg:{1}", name, switchBg.Object() ? switchBg.Object()->Name() : std::string()));
    fade.Complete();
    if (const auto* ground = Scenes::FindComponent<StreetGround>())
        switchBg->SetColor(ground->lawnLight.WithAlpha(switchBg->color.a));
    return fade = engine::FadeTo(switchBg.Object(), alpha, 0.5f);
}

// --- after an advertisement ---

void WhiteMaskUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    AddClick(bg, [this] { CloseSelf(); });
}

void WhiteMaskUI::OpenLater() {
    ParkingScreen::OpenLater();
    GameManager::StopTime();
}

}  // namespace Proj_Tavik::UI::MainMenu
