#include "games/parking/screens/menu/GamePauseUI.h"

#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/screens/menu/GameSettingNewUI.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/toolkit/ResLoaderUIImg.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr Vec2 GoldAlone{0, -125}, GoldBelowCity{0, -290};
}  // namespace

void GamePauseUI::OpenLater() {
    LevelCover::OpenLater();
    OnTap(btn_continue, [this] { CloseSelf(); });
    OnTap(btn_Setting, [] { UIModule::I().Show<GameSettingNewUI>(); });
    OnTap(btn_city, [this] { ToCity(); });
    SetText(continueText, LangText("1005"));
    SetText(gold_Text, ToText(User().GetGold()));
    ResLoaderUIImg::ShowLogo(logo.Get());
    const bool hasCity = Levels().GetlevelID() >= Setting().weskelUnlockLevelCon;
    Show(btn_city, hasCity);
    if (hasCity) SetCityRedDot(GameColletionHelp::HaveRed_weskel());
    if (gold) {
        gold->SetAnchoredPosition(hasCity ? GoldBelowCity : GoldAlone);
        if (!hasCity) MakeLower(gold->Parent(), GoldAlone.y - GoldBelowCity.y);
    }
    GameManager::StopTime();
}

void GamePauseUI::SetCityRedDot(bool shown) {
    if (shown && redDot == -1) {
        redDot = EffectModule::I().Show(RedDotEffect, redp_city.Object());
    } else if (!shown && redDot != -1) {
        EffectModule::I().Close(std::exchange(redDot, -1));
    }
}

void GamePauseUI::ToCity() {
    if (Levels().PreloadGameSceneFinished) GameColletionHelp::ToCity();
}

void GamePauseUI::CloseBefore() {
    UIModule::I().Close<GameSettingNewUI>();  // tapped a moment before, they came over the level that went on
    GamePauseUI::SetCityRedDot(false);
    LevelCover::CloseBefore();
}

}  // namespace Proj_Tavik::UI::MainMenu
