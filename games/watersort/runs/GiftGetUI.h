#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/rewards/RewardSystem.h"
#include "games/watersort/services/EventPopUI.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle {

enum class GiftGetType : int { GiftLevel, TreaseBoxLevel };

/// Draws what is in gifts and treasure chests. Arguments: the `GiftGetType`, whether it is for a video, how many.
class GiftGetRDsystem : public RewardSystem<ComRewardData> {
public:
    std::vector<ComRewardData> RefreshRewardDatas(const Args& args) override;
};

}  // namespace DrombPuzzle

namespace DrombPuzzle::UI::MainMenu {

/// Something that was in a gift.
class GetGiftItem : public PooledItem {
public:
    void SetData(const ComRewardData& reward);
    void Recycle() override;

    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<Text> texGiftName{this, "texGiftName"};
    Outlet<Text> texNum{this, "texNum"};
};

/// A gift or a treasure chest, which the player opens. What is in it is his at that tap; the rest is show. A gift can
/// be opened once more for a video.
class GiftGetUI : public EventPopUI {
public:
    GiftGetUI() : EventPopUI(EUINode::UIAlert) {}
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;

    Outlet<SceneObject> objGfitEff{this, "objGfitEff"};  // closed
    Outlet<Image> imgGift{this, "imgGift"};
    Outlet<SceneObject> imgKey{this, "imgKey"};
    Outlet<Button> btnOpen{this, "btnOpen"};
    Outlet<SceneObject> objGfits{this, "objGfits"};  // open
    Outlet<SceneObject> objGiftCards{this, "objGiftCards"};
    Outlet<Button> btnGet{this, "btnGet"};
    Outlet<SceneObject> objAgine{this, "objAgine"};
    Outlet<UIVideoBtn> btnOpenAD{this, "btnOpenAD"};
    Outlet<Button> texNoAgin{this, "texNoAgin"};

protected:
    void RegisterClickEvents() override;

private:
    bool IsChest() const { return type == GiftGetType::TreaseBoxLevel; }
    using Gifts = std::vector<ComRewardData>;
    static constexpr int GiftCount = 3;
    Gifts Draw(bool forVideo);
    static void Give(Gifts gifts);
    void CountCoinsOf(const Gifts& gifts);
    void ShowCards(const Gifts& gifts);
    void Open();
    void ShowGifts();
    void GoOn();

    GiftGetType type = GiftGetType::GiftLevel;
    GiftGetRDsystem rewardSystem;
    Gifts rewardDatas, forVideo;
    PooledItems<GetGiftItem> getGiftItems;
    bool isAgain = false, isOpened = false;
    Tween show;
};

}  // namespace DrombPuzzle::UI::MainMenu
