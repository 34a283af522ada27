#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/gifts/OnlineRewardItem.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class OnlineRewardUI;
}

/// The boxes along the bar of today's time, and how full that is.
class OnlineRewardUICtrl : public GameFramework::SingleClass<OnlineRewardUICtrl> {
public:
    /// The track's parent moves so that the next box is in view.
    void StartLoadRewardItems(SceneObject* track);
    void RefreshItemStates();
    /// The filled part of the bar, 0 to 1.
    float GetCurValueRect() const;
    void BeforeCloseUI();
    UI::MainMenu::OnlineRewardUI* onlineRewardUI() const;

private:
    UI::MainMenu::PooledItems<UI::MainMenu::OnlineRewardItem> rewardItems;
};

}  // namespace DrombPuzzle
