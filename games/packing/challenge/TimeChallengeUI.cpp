#include "games/packing/challenge/TimeChallengeUI.h"

#include "engine/anim/ClipPlayer.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"

namespace Proj_Sarn::UI::MainMenu {

void TimeChallengeUI::Awake() {
    Play("Sarn_animation_hfjm01");
    if (const MoveControl* board = MoveControl::Instance()) textRewardGold->SetText(ToText(board->LimitChallengeCoin));
    scope.Start(Announce());
}

void TimeChallengeUI::Play(const char* clip) {
    if (auto* clips = gameObject ? gameObject->GetBelow<ClipPlayer>() : nullptr) clips->Play(clip);
}

Routine TimeChallengeUI::Announce() {
    constexpr float leaving = 0.6f;
    const float seconds = ConfigMgr::Instance().settingConfig.TimeChallengeUIShowTime;
    co_await Seconds(std::max(seconds - leaving, 0.f));
    Play("Sarn_animation_hfjm02");
    co_await Seconds(std::min(seconds, leaving));
    if (const MoveControl* board = MoveControl::Instance())
        LevelControl::I().AddTimeForLimitChallenge(board->LimitChallengeTime);
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
