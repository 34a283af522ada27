#pragma once
#include "games/parking/skins/SkinMall_01UI.h"

namespace Proj_Tavik::UI::MainMenu {

/// The garage as the game opens it.
class SkinMall_NewUI : public SkinMall_01UI {
    float RowGap() const override { return 24; }
    SkinMallItem* MakeItem(SceneObject* row) override { return BindItem<SkinMallNewItem>(row); }
    bool ShowsSeasons() const override { return true; }
    void SetBuyState(bool affordable) override {
        UIExtension::SetSprite(btn_buy ? btn_buy.Object()->Get<Image>() : nullptr,
                               affordable ? "yelm_ yx_huang" : "yelm_ yx_hui", "NewUI");
        UIExtension::SetSprite(Icon_buy.Get(), affordable ? "yelm_mzrw_jinbi" : "yelm_jinbi_h",
                               affordable ? "PublicIconNew" : "gamemain");
        UIExtension::SetGray(rp_unlock_gold.Get(), !affordable);
    }
    void BtnRpShow(bool shown) override { Show(rp_unlock_gold, shown); }
};

}  // namespace Proj_Tavik::UI::MainMenu
