#pragma once
#include "framework/ui/BaseItem.h"
#include "games/parking/city/CityRecords.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {
struct DecorateConfig;
}

namespace Proj_Tavik::UI::MainMenu {

/// Something for sale.
class DecorateItem : public GameFramework::BaseItem {
public:
    void InitializeComponent() override;
    /// `guided`: the guide may point at it.
    void SetData(const DecorateSingData& offered, bool guided);
    void Refresh() override;
    void Dispose() override;

    std::function<void(bool)> videoRuns;  // a video for it begins, and ends

private:
    void OnGoldBuyClick();
    void OnCantAdBuyClick() const;
    bool CanPay() const;
    bool IsOwned() const;

    DecorateSingData offered;
    const DecorateConfig* row = nullptr;
    bool guided = false;

    Outlet<RawImage> icon{this, "icon"};
    Outlet<Text> name{this, "name"};
    Outlet<Text> output{this, "output"};
    Outlet<Button> btnGoldBuy{this, "btnGoldBuy"};
    Outlet<Text> cost{this, "cost"};
    Outlet<GameFramework::UIVideoBtn> btnAdBuy{this, "btnAdBuy"};
    Outlet<SceneObject> btnAdParent{this, "btnAdParent"};
    Outlet<Button> btnCantAdBuy{this, "btnCantAdBuy"};
    Outlet<SceneObject> Free{this, "Free"};
};

/// The shop of a place of the city, which stays in sight above it. Its argument is the area.
class DecorateUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void Refresh() override;
    void Dispose() override;

private:
    void RefreshItems();
    void RefreshTimeText();
    int AreaId() const { return GetArg<int>(0); }

    std::vector<Ref<DecorateItem>> items;
    bool videoRuns = false, changedMeanwhile = false;

    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Text> RefreshTime{this, "RefreshTime"};
    Outlet<SceneObject> layout{this, "layout"};
    Outlet<SceneObject> DecorateItem{this, "DecorateItem"};
    Outlet<SceneObject> Empty{this, "Empty"};
};

}  // namespace Proj_Tavik::UI::MainMenu
