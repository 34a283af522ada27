#pragma once
#include "common/game/BoardHold.h"
#include "games/colourparking/data/ConfigRows.h"
#include "games/colourparking/toolkit/CoinFlight.h"
#include "games/colourparking/toolkit/Screen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Pelk::UI::MainMenu {

/// A skin in the mall: locked, owned, or chosen.
class SkinMallItem : public BaseItem {
public:
    void Awake() override;
    void OnRenderer(const ISkin& row);
    void SetChosen(bool chosen);
    const ISkin* Row() const { return row; }
    /// The player has paid for it here.
    std::function<void(const SkinMallItem&)> bought;

private:
    bool Owned() const;
    void Buy();
    const ISkin* row = nullptr;

    Outlet<Button> btn_useSkin{this, "btn_useSkin"}, btn_buySkin{this, "btn_buySkin"};
    Outlet<Image> bg{this, "bg"}, skin_Icon{this, "skin_Icon"};
    Outlet<Text> txt_goldCount{this, "txt_goldCount"}, txt_levelLocked{this, "txt_levelLocked"};
    Outlet<StateComponent> State{this, "State"};
    Outlet<SceneObject> levelLocked{this, "levelLocked"}, goldLocked{this, "goldLocked"};
};

/// Skins of one kind, by the ways to get them. The chosen ones are put on when the window closes.
class SkinMallUI : public Screen {
public:
    SkinMallUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;

    /// Those of another kind push the shown ones aside. Nothing happens while they still move. The app asks only for
    /// cars.
    void ShowPage(SkinTP kind);
    void ShowCarPage() { ShowPage(SkinTP::Car); }

private:
    struct Section {
        Outlet<SceneObject> title, content;
    };
    struct Page {
        Outlet<ScrollView> view;
        std::array<Section, 4> sections;  // by levels, for coins, in the lucky bag, and one for ways to come
    };
    void HoldTaps();
    void LetTapsThrough();
    void PayFor(const SkinMallItem& item);
    void BuildPage(SkinTP kind);
    void FillSection(const Section& section, std::initializer_list<SkinUnlockTP> ways);
    void SlideIn(Page& page, Page& old, bool back);
    void RecycleOldItems();
    int ChosenSkin() const;
    void Choose(int skinId);
    void Close();

    CommonGameModule::BoardHold hold;
    SkinTP skinTP = SkinTP::Car;
    std::map<SkinTP, int> keepSkinId;  // chosen here and not yet put on
    std::vector<Ref<SkinMallItem>> items, oldItems;
    size_t shownPage = 0;
    Tween slide;
    bool holdsTaps = false;

    Outlet<Button> btn_cancel{this, "btn_cancel"};
    Outlet<CoinsDisplay> coins{this, "CoinsDisplay"};
    Outlet<SpendCurrencyDisplay> GoldFlyEffect{this, "GoldFlyEffect"};
    std::array<Page, 2> pages{{{{this, "ScrollViewLeft"},
                                {{{{this, "TitleBottomUp"}, {this, "UpperContent"}},
                                  {{this, "TitleBottom_MiddleUP"}, {this, "MiddleUPContent"}},
                                  {{this, "TitleBottomMiddle"}, {this, "MiddleContent"}},
                                  {{this, "TitleBottomDown"}, {this, "DownContent"}}}}},
                               {{this, "ScrollViewRight"},
                                {{{{this, "TitleBottomUpRight"}, {this, "UpperContentRight"}},
                                  {{this, "TitleBottomMiddleUpRight"}, {this, "MiddleUpContentRight"}},
                                  {{this, "TitleBottomMiddleRight"}, {this, "MiddleContentRight"}},
                                  {{this, "TitleBottomDownRight"}, {this, "DownContentRight"}}}}}}};
};

}  // namespace Proj_Pelk::UI::MainMenu
