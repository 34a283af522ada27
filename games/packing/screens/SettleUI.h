#pragma once
#include "games/packing/ranking/GameSettleUICtrl.h"
#include "games/packing/screens/Screen.h"
#include "games/packing/screens/SwingMono.h"
#include "shell/widgets/TargetedParticleSpawner.h"

namespace Proj_Sarn::UI::MainMenu {

/// After a level: stars, the ranking, and gold, which an arrow multiplies for a video. The level is settled and saved
/// when the screen comes; its buttons only add the arrow's part and go on, through the shop from the third level on.
class SettleUI : public Screen {
public:
    void Awake() override;
    void Dispose() override;

    CommonGameModule::BoardHold hold;
    Outlet<Text> textGold{this, "textGold"}, textLevel{this, "textLevel"}, textRate{this, "textRate"},
        textRateGold{this, "textRateGold"}, textCommonGold{this, "textCommonGold"},
        textProgressBX{this, "textProgressBX"}, textProgressBXNew{this, "textProgressBXNew"},
        textProgressHZP{this, "textProgressHZP"};
    Outlet<SceneObject> Mid{this, "Mid"}, imgGold{this, "imgGold"}, imgFirstStar{this, "imgFirstStar"},
        imgSecondStar{this, "imgSecondStar"}, imgThirdStar{this, "imgThirdStar"}, imgRank{this, "imgRank"},
        imgContent{this, "imgContent"}, RankRow{this, "RankItem"}, objFlyStars{this, "objFlyStars"};
    Outlet<Slider> ScoreSliderBX{this, "ScoreSliderBX"}, ScoreSliderBXNew{this, "ScoreSliderBXNew"},
        ScoreSliderHZP{this, "ScoreSliderHZP"};
    Outlet<SwingMono> imgRate{this, "imgRate"};
    Outlet<UIVideoBtn> btnGetGoldByAD{this, "btnGetGoldByAD"};
    Outlet<Button> btnCommonGold{this, "btnCommonGold"};
    Outlet<::UI::TargetedParticleSpawner> objFlyCoins{this, "objFlyCoins"};

private:
    void PlaceMid();
    void ShowStarsAndTitle();
    void ShowProgress();
    void SettleLevel();
    Routine FlyStar(Vec3 target);
    void OfferGold();
    Routine StartCommonGoldReveal(float later);
    Routine ShowRate();
    void Claim(SceneObject* button);
    void Hurry();
    void OnGoldClaimed();

    GameSettleUICtrl ranking;
    int rewardGold = 0;
    int64_t shownGold = 0;  // before the reward; counts up with the coins that land
    int landed = 0;
    bool isGoldClaimed = false;
};

}  // namespace Proj_Sarn::UI::MainMenu
