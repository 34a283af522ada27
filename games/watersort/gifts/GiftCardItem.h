#pragma once
#include "engine/canvas/Canvas.h"
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/rewards/ComRewardData.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// One of the cards of the daily gift. It lies on its face until it is picked, or until all are shown.
class GiftCardItem : public PooledItem {
public:
    std::function<void(GiftCardItem&)> onClick;
    bool isSelect = false;  // picked by the player

    void InitializeComponent() override;
    void Awake() override;
    /// What it will show when it is turned.
    void SetData(const ComRewardData& reward, bool isSelect);
    /// Picked: it rises above the others and turns. `showRewardAfterFlip`: those follow.
    void Select(bool showRewardAfterFlip);
    void FaceChangeAnim();
    void Recycle() override;
    void Dispose() override;

    Outlet<SceneObject> objHid{this, "objHid"};    // its back
    Outlet<SceneObject> objGift{this, "objGift"};  // its front
    Outlet<Image> imgGift{this, "imgGift"};
    Outlet<Text> texNum{this, "texNum"};

private:
    void OnCardClick();
    void LieDown();
    void FlipToFront();
    void AfterFlip();
    void ShowCardEffect();

    ComRewardData reward;
    bool showRewardAfterFlip = false;
    NormalEffect effect{1007};
    Tween flip;
    Ref<Canvas> canvas;
};

}  // namespace DrombPuzzle::UI::MainMenu
