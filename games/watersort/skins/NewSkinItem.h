#pragma once
#include "games/watersort/skins/SkinControls.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A skin in the shop: locked, owned, or in use. A tap uses one that is owned; on others it tells how to get them. A
/// place without a skin is an empty card.
class NewSkinItem : public PooledItem {
public:
    void Awake() override;
    void SetData(const NewSkinConfig& skin);
    void RefreshStateShow();
    void ShowTaskFlagDescriShow(bool show);
    const NewSkinConfig& Skin() const { return *skin; }

    Outlet<SceneObject> imgUnlocktBg{this, "imgUnlocktBg"};  // the card
    Outlet<SceneObject> imgSelectBg{this, "imgSelectBg"};
    Outlet<SceneObject> imgLockBg{this, "imgLockBg"};
    Outlet<SceneObject> imgLockFlag{this, "imgLockFlag"};
    Outlet<SceneObject> imgUseFlag{this, "imgUseFlag"};
    Outlet<Image> imgSkinIcon{this, "imgSkinIcon"};
    Outlet<SceneObject> imgSkinIconBg{this, "imgSkinIconBg"};
    Outlet<SceneObject> TaskFlagImage{this, "TaskFlagImage"};  // it can be earned
    Outlet<SceneObject> ShowDescObj{this, "ShowDescObj"};
    Outlet<SceneObject> TaskDescImage{this, "TaskDescImage"};
    Outlet<Text> TaskDescText{this, "TaskDescText"};
    Outlet<Button> btnPreView{this, "btnPreView"};
    Outlet<SceneObject> objEmpty{this, "objEmpty"};

private:
    bool IsPortrait() const;
    void ShowIcon();
    void ShowUnlockDescription();
    void OnClick();
    const NewSkinConfig* skin = nullptr;
};

}  // namespace DrombPuzzle::UI::MainMenu
