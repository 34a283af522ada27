#pragma once
#include "framework/core/SingleClass.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/gifts/GiftCardItem.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class EvDayRewardUI;
}

/// The nine cards on the daily gift's screen: one is free, each video turns one more, then all show what they held.
class EvDayRewardUICtrl : public GameFramework::SingleClass<EvDayRewardUICtrl> {
public:
    EvDayRewardUICtrl();

    int curHasSelectTimes = 1;   // cards that may still be turned
    int curSelectRewardNum = 0;  // that were
    bool isHaveCoin = false;     // one of them held coins
    int wonCoins = 0;
    float changeCardUpT = 0, changeCardDownT = 0;
    std::string sortLayName = "UIAlert";  // where the cards are drawn, set by the screen
    int sortOrder = 13;

    void OnInit();
    /// Deals them face down into `board`.
    void LoadGiftCards(SceneObject* board);
    /// The others show what they held; soon the screen closes by itself.
    void ShowOtherGiftCard();
    void UICloseBefore();
    /// Null while it isn't open.
    UI::MainMenu::EvDayRewardUI* evDayRewardUI() const;

private:
    using Card = UI::MainMenu::GiftCardItem;
    void Deal(Card& card, int place);
    void OnGiftCardClick(Card& card);
    void OnAutoCloseTime();

    UI::MainMenu::PooledItems<Card> giftCardItems;
    GameFramework::NormalTimeHelper autoCloseTime{GameFramework::TimeType::SecTimeCount};
};

}  // namespace DrombPuzzle
