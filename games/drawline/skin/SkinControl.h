#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"
#include "games/drawline/data/SavedRecords.h"

namespace Proj_Quib::Skin {

/// The player's skins, and the coins that buy them: the gold that all games of the app share.
class SkinControl : public GameFramework::ControlBase<SkinControl> {
public:
    static constexpr int ItemId_Skin = 1003;
    static constexpr int Price = 300;

    int CurMoney() const;
    void SetCurMoney(int coins);
    void AddMoney(int coins) { SetCurMoney(CurMoney() + coins); }
    int CurSkinId() const { return Saved().CurSkinId; }
    const std::vector<int>& choosedSkinList() const { return Saved().choosedSkinList; }
    const OrderedMap<int, OrderedMap<int, SkinConfig>>& type_id_configMapping() const;
    bool GetAreUnlocked(int skin) const;

    /// Puts a car skin on, and builds the level's cars anew. Does nothing where there are none.
    void SetDovSkin(int skin);
    void SetGasDov(int trail) { ChooseSkin(trail); }
    /// Any skin, by its type.
    void Wear(int skin);
    /// Takes the price whatever was owned before; the caller makes sure that there is enough.
    void BuySkin(int skin);
    void Unlock(int skin);

    void OnInit() override;

    OrderedMap<int, std::vector<Ref<SceneObject>>> curSkinCar;  // the level's cars, by the skin they were built with
    int skinADReward = 0, preViewSkinId = 0;
    bool isCanTouch = true;  // no lottery runs, so the screen takes taps

private:
    void ChooseSkin(int skin);
    SkinData& Saved() const { return skinManager ? skinManager->data : noRecord; }
    Ref<SkinManager> skinManager;
    mutable SkinData noRecord;
};

}  // namespace Proj_Quib::Skin
