#pragma once
#include "games/packing/screens/Screen.h"

namespace Proj_Sarn::UI::MainMenu {

/// A piggy bank pays coins for a star on the way, and more after a video.
class RewardCoinUI : public Screen {
public:
    RewardCoinUI() : Screen(EUINode::UIWindow, EUIAnim::ScaleIn, EUIAnim::ScaleOut) {}
    void Awake() override;
    void Dispose() override;

    CommonGameModule::BoardHold hold;
    Outlet<Text> textTitle{this, "textTitle"}, textRate{this, "textRate"}, textADCount{this, "textADCount"},
        textGetCoin{this, "textGetCoin"};
    Outlet<SceneObject> Mid{this, "Mid"}, Pig{this, "Sarn_effect_xiaozhu"};
    Outlet<UIVideoBtn> btnGetCoinByAD{this, "btnGetCoinByAD"};
    Outlet<Button> btnGetCoin{this, "btnGetCoin"};

private:
    void Claim(bool plain);
    Routine ClaimCoins(bool isNeedInsert);
    void Hurry();
    void Finish();
    Routine ShowRewardEffectLater();
    void PlayPig(const char* clip);
    bool isClaimed = false, wantsInsert = false;
    RoutineHandle paying;
};

}  // namespace Proj_Sarn::UI::MainMenu
