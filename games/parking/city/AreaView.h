#pragma once
#include "engine/canvas/Text.h"
#include "engine/draw/WorldParticles.h"
#include "framework/core/messages/Listeners.h"
#include "framework/ui/BaseItem.h"
#include "games/parking/city/CityRecords.h"

namespace Proj_Tavik {

class Area;
class AreaLot;

/// What hangs over a place of the island: a lock, a hammer, or the coins that it earns.
class AreaView : public GameFramework::BaseItem {
public:
    /// Hangs itself over that place, once it has loaded.
    void Begin(Area& place);

    void RefreshData();
    void RefreshProgress(float part);
    void SetGrayGoldImg(bool grey);
    /// Until coins wait: "1:05:09", "05:09".
    std::string GetMMSS() const;
    /// A finger shows where to build next.
    void ShowFingerEffect();
    void OpenShop();

    void InitializeComponent() override;
    void OnDestroyed() override;

private:
    void Place();
    void ShowState(const BuildAreaItemData& data);
    void ShowBuffs();
    void RefreshBubble();
    void OnFocusOn();
    void OnFocusOut();
    void Build();
    void Collect();
    void TellLevel();
    void Tell(const std::string& text);
    BuildAreaItemData* Data() const;
    /// Only while the player is in the city and no other window is open.
    bool TakesTaps() const;

    Ref<Area> area;
    AreaLot* Lot() const;
    GameFramework::Listeners listeners;
    bool focused = false, grey = false;
    std::optional<AreaState> shown;
    double toldUntil = 0;

    Outlet<SceneObject> NotUnlockObj{this, "NotUnlockObj"};
    Outlet<Button> lockImg{this, "lockImg"};
    Outlet<Text> UnlockLevel{this, "UnlockLevel"};
    Outlet<SceneObject> ToUnLockObj{this, "ToUnLockObj"};
    Outlet<Button> toUnLockBtn{this, "toUnLockBtn"};
    Outlet<SceneObject> fingerObj{this, "fingerObj"};
    Outlet<SceneObject> PriceObj{this, "PriceObj"};
    Outlet<Text> Price{this, "Price"};
    Outlet<SceneObject> UnLockObj{this, "UnLockObj"};
    Outlet<Button> DecorateBtn{this, "DecorateBtn"};
    Outlet<SceneObject> progressBg{this, "progressBg"};
    Outlet<Image> progress{this, "progress"};
    Outlet<Text> moneyNumTxt{this, "moneyNumTxt"};
    Outlet<Image> goldImg{this, "goldImg"};
    Outlet<SceneObject> goldEffect{this, "goldEffect"};
    Outlet<Button> bubble{this, "bubble"};
    Outlet<RawImage> bubbleIcon{this, "bubbleIcon"};
};

}  // namespace Proj_Tavik
