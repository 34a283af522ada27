#pragma once
#include "games/packing/data/LevelDataManager.h"
#include "games/packing/screens/Screen.h"

namespace Proj_Sarn {
struct ShopItemConfig;
}

namespace Proj_Sarn::UI::MainMenu {

/// Between two levels: other looks for three groups of the next one. The left and the right one cost gold, the middle
/// one a video, and another video brings all.
class ShopUI : public Screen {
public:
    /// Whether the next level has groups that can look different.
    static bool HasOffers() { return !CollectGroups().empty(); }
    void Awake() override;

    CommonGameModule::BoardHold hold;
    Outlet<Text> textGold{this, "textGold"}, textLName{this, "textLName"}, textLPrice{this, "textLPrice"},
        textMName{this, "textMName"}, textRName{this, "textRName"}, textRPrice{this, "textRPrice"};
    Outlet<SceneObject> imgGold{this, "imgGold"}, imgLeftItem{this, "imgLeftItem"}, imgMidItem{this, "imgMidItem"},
        imgRightItem{this, "imgRightItem"}, imgLGet{this, "imgLGet"}, imgMGet{this, "imgMGet"},
        imgRGet{this, "imgRGet"};
    Outlet<RawImage> imgLItem{this, "imgLItem"}, imgMItem{this, "imgMItem"}, imgRItem{this, "imgRItem"};
    Outlet<Button> btnLBuy{this, "btnLBuy"}, btnRBuy{this, "btnRBuy"}, btnMNoBuy{this, "btnMNoBuy"},
        btnNext{this, "btnNext"};
    Outlet<UIVideoBtn> btnMBuy{this, "btnMBuy"}, btnGetItemAD{this, "btnGetItemAD"};

private:
    struct Offer {
        SkinData skin;  // no item where the level has too few groups
        int price = 0;  // gold; the middle one has none
        bool bought = false, owned = false;
        bool Open() const { return skin.itemId != 0 && !bought && !owned; }
    };
    static std::vector<int> CollectGroups();
    void BuildOffers();
    void RefreshButtons();
    void Buy(Offer& offer);
    /// Up or down to what is in the purse.
    void CountGold();
    static void Give(SkinData skin);
    void OfferForVideo(const Outlet<UIVideoBtn>& button, std::vector<Offer*> offered);
    void Next();

    std::array<Offer, 3> offers;  // left, middle, right
    int shownGold = 0;
    Tween counting;
};

}  // namespace Proj_Sarn::UI::MainMenu
