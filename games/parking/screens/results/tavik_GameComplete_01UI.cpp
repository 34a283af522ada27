#include "games/parking/screens/results/tavik_GameComplete_01UI.h"

#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/travel/CarTravelUI.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int CityIconEffect = 16;
}  // namespace

void tavik_GameComplete_01UI::InitializeComponent() {
    GameCompleteUI::InitializeComponent();
    OnTap(btn_continue, [this] { GoOn(); });
    OnTap(btn_continue01, [this] { GoOn(); });
    OnTap(btnEnterWeskel, [this] { EnterCity(); });
    OnTap(btnEnterTravel, [this] { EnterTravel(); });
}

void tavik_GameComplete_01UI::OpenLater() {
    GameCompleteUI::OpenLater();
    Show(btn_continue, false);
    Show(objUnlockWeskelBtn, false);
    announced = TakeAnnouncement();
    if (ShowSkinProgress() == SkinProgress::None && !announced.Any()) HideSkinProgress();
    Announce();
    FlyGoldSoon();
    ShowContinueLater();
}

void tavik_GameComplete_01UI::CloseBefore() {
    EffectModule::I().Close(std::exchange(shine, 0));
    GameCompleteUI::CloseBefore();
}

void tavik_GameComplete_01UI::ShowContinue() {
    if (announced.Any()) return;
    Show(btn_continue, true);
    Show(objUnlockWeskelBtn, false);
}

// --- a new mode is open ---

tavik_GameComplete_01UI::Announced tavik_GameComplete_01UI::TakeAnnouncement() const {
    UserData& user = User().userData;
    const SettingConfig& setting = Setting();
    const int won = Levels().GetlevelID();
    const bool city = !user.isUnlockWeskel && won + 1 == setting.weskelUnlockLevelCon;
    const bool travel = !user.isUnlockTravel && won == setting.UnlockTravel;
    if (city) user.isUnlockWeskel = true;
    if (travel) user.isUnlockTravel = true;
    return {city, travel};
}

void tavik_GameComplete_01UI::Announce() {
    const auto [city, travel] = announced;
    Show(btn_continue01, announced.Any());
    Show(imgWeskelIcon, city);
    Show(btnEnterWeskel, city);
    Show(ImgTravelIcon, travel);
    Show(btnEnterTravel, travel);
    if (!announced.Any()) return;
    StreetSound::Play(StreetSound::Unlocked);
    Show(objUnlockWeskelBtn, true);
    Show(envGo, false);
    if (city) ShowCityUnlock();
    if (travel) ShowTravelUnlock();
    if (city && travel) PlaceBoth();
}

/// Their icons share a place, and three buttons need more room than two.
void tavik_GameComplete_01UI::PlaceBoth() {
    constexpr float aside = 150, smaller = 0.78f;
    for (const auto& [icon, x] : {std::pair(imgWeskelIcon.Object(), -aside), {ImgTravelIcon.Object(), aside}})
        if (icon) icon->SetAnchoredPosition({x, icon->AnchoredPosition().y});
    if (objUnlockWeskelBtn) objUnlockWeskelBtn->SetLocalScale(smaller);
}

void tavik_GameComplete_01UI::ShowCityUnlock() {
    SetText(title_txt, LangText("4005"));
    CLog::LogByColor(0, 1, 0, 1, "播放城市养成icon特效");
    shine = EffectModule::I().Show(CityIconEffect, imgWeskelIcon.Object());
}

void tavik_GameComplete_01UI::ShowTravelUnlock() { SetText(title_txt, LangText("TAVIK.TravelUnlockUI.Title")); }

// --- ways out ---

void tavik_GameComplete_01UI::EnterCity() {
    Levels().NormalLevelComplete();
    GameColletionHelp::SwitchToCityGame(GameNameEnum::weskal);
    CloseSelf();
}

void tavik_GameComplete_01UI::EnterTravel() {
    Levels().NormalLevelComplete();
    CarTravelUI::Enter();
    CloseSelf();
}

}  // namespace Proj_Tavik::UI::MainMenu
