#pragma once
#include "games/colourparking/data/ConfigRows.h"
#include "games/colourparking/screens/toolkit/CoinFlight.h"
#include "games/colourparking/screens/toolkit/Screen.h"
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

/// The looks of the cars, by the ways to get them. The chosen one is put on when the window closes.
class SkinMallUI : public Screen {
public:
    SkinMallUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;

private:
    void PayFor(const SkinMallItem& item);
    void FillSection(const Outlet<SceneObject>& title, const Outlet<SceneObject>& content,
                     std::initializer_list<SkinUnlockTP> ways);
    void Choose(int skinId);
    void Close();

    int chosenSkin = 0;
    std::vector<Ref<SkinMallItem>> items;
    Outlet<Button> btn_cancel{this, "btn_cancel"};
    Outlet<CoinsDisplay> coins{this, "CoinsDisplay"};
    Outlet<SpendCurrencyDisplay> GoldFlyEffect{this, "GoldFlyEffect"};
    Outlet<SceneObject> TitleBottomUp{this, "TitleBottomUp"}, UpperContent{this, "UpperContent"};  // by levels
    Outlet<SceneObject> TitleBottom_MiddleUP{this, "TitleBottom_MiddleUP"},
        MiddleUPContent{this, "MiddleUPContent"};  // for coins
    Outlet<SceneObject> TitleBottomMiddle{this, "TitleBottomMiddle"},
        MiddleContent{this, "MiddleContent"};  // in the lucky bag
};

}  // namespace Proj_Pelk::UI::MainMenu
