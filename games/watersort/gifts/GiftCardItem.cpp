#include "games/watersort/gifts/GiftCardItem.h"

#include "engine/draw/Renderer.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/gifts/EvDayRewardUI.h"
#include "games/watersort/gifts/EvDayRewardUICtrl.h"
#include "games/watersort/rewards/RewardIcon.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
EvDayRewardUICtrl& Ctrl() { return EvDayRewardUICtrl::Instance(); }
}  // namespace

void GiftCardItem::InitializeComponent() { canvas = gameObject->Get<Canvas>(); }

void GiftCardItem::Awake() {
    canvas->SetSorting(Ctrl().sortLayName, Ctrl().sortOrder - 2);
    LieDown();
    AddClick(gameObject, &GiftCardItem::OnCardClick);
}

void GiftCardItem::LieDown() {
    gameObject->SetLocalEuler({});
    objHid->SetActive(true);
    objGift->SetActive(false);
}

void GiftCardItem::SetData(const ComRewardData& data, bool picked) {
    reward = data;
    isSelect = picked;
    LieDown();
    texNum->SetText(ExtesionMethod::GetAddSignStr(reward.RewardNum));
    ShowRewardIcon(imgGift.Get(), reward.RewardType);
}

void GiftCardItem::OnCardClick() {
    if (Ctrl().curHasSelectTimes < 1 || isSelect) return;
    --Ctrl().curHasSelectTimes;
    if (onClick) onClick(*this);
}

void GiftCardItem::Select(bool showAfter) {
    showRewardAfterFlip = showAfter;
    isSelect = true;
    canvas->SetOrder(canvas->order + 4);
    FaceChangeAnim();
}

void GiftCardItem::FaceChangeAnim() {
    AudioCtrl::PlayAudio(SoundId::Card);
    flip.Stop();
    flip = RotateLocalTo(gameObject.Get(), {0, 90, 0}, Ctrl().changeCardUpT);
    flip.Under(this).OnComplete([this] { FlipToFront(); });
}

void GiftCardItem::FlipToFront() {
    objHid->SetActive(false);
    objGift->SetActive(true);
    if (isSelect) ShowCardEffect();
    flip = RotateLocalTo(gameObject.Get(), {}, Ctrl().changeCardDownT);
    flip.Under(this).OnComplete([this] { AfterFlip(); });
}

void GiftCardItem::AfterFlip() {
    if (auto* screen = Ctrl().evDayRewardUI(); screen && std::exchange(showRewardAfterFlip, false))
        screen->ShowRewardGet();
}

void GiftCardItem::ShowCardEffect() {
    effect.PlayEffect(gameObject.Get(), SortingLayers::Find(canvas->sortingLayer), canvas->order + 1);
}

void GiftCardItem::Recycle() {
    effect.CloseEffect();
    flip.Stop();
    onClick = {};
    if (!gameObject) return;
    LieDown();
    PooledItem::Recycle();
}

void GiftCardItem::Dispose() {
    Recycle();
    BaseItem::Dispose();
}

}  // namespace DrombPuzzle::UI::MainMenu
