#pragma once
#include "common/timers/Countdown.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/skins/SkinControls.h"

namespace DrombPuzzle {

struct HeadSkinUIData {
    int curTimeCount = 0;  // seconds until the next video for coins
    int64_t lastExitTimeSpan = 0;
    FIELDS(curTimeCount, lastExitTimeSpan)
};
class HeadSkinUIManager : public CommonGameModule::CountdownManager<HeadSkinUIData, &HeadSkinUIData::curTimeCount,
                                                                    &HeadSkinUIData::lastExitTimeSpan> {};

/// The portraits and frames that stand beside the player's name.
class HeadSkinUIControl : public GameFramework::ControlBase<HeadSkinUIControl> {
public:
    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);

    NewSkinConst::SkinType curUnlockSkinType = NewSkinConst::headSkin;  // the tab that is shown
    static constexpr int onePageItemNum = 8;

    /// A surprise of the tab that is shown, for coins. False when nothing was bought.
    bool RandomUnlockOneSkinInHeadPage();
    int CurTimeCount() const { return headSkinUIManager->curTimeCount; }
    void StartVideoCooldown();

private:
    GameFramework::SavedRecord<HeadSkinUIManager> headSkinUIManager;
    CommonGameModule::Countdown cooldown{[this] {
        return GameFramework::AwayCountdown{headSkinUIManager->curTimeCount, headSkinUIManager->lastExitTimeSpan};
    }};
};

}  // namespace DrombPuzzle
