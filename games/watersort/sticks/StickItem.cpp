#include "games/watersort/sticks/StickItem.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "framework/core/pools/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/StickItemCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr int restingOrder = 50;
constexpr int steamEffect = 1023, confettiEffect = 1016;
constexpr float betweenPieces = 0.07f, admired = 0.8f;  // seconds

float Height() { return Sizes().cupHcupW_value.CurValue01(); }

}  // namespace

void StickItem::InitializeComponent() {
    gameObject->GetOrAdd<AlphaGroup>();
    gameObject->GetOrAdd<PointerReceiver>();
    canvas = gameObject->GetOrAdd<Canvas>();
    UIExtension::AddClick(gameObject.Get(), Bind<&StickItem::Click>(this));
}

StickItemCtrl* StickItem::SetData(const CupItemData& data) {
    canvas->overrideSorting = true;
    canvas->SetSorting("UIWindow", restingOrder);
    objCup->SetAnchoredPosition({});
    objCup->SetLocalEuler({});
    ShowFlag(false, false);
    SetCupSize();
    itemCtrl = New<StickItemCtrl>(this, data);
    if (itemCtrl->isInitComState) ShowComState();  // its food may have come before it was known here
    return itemCtrl.Get();
}

void StickItem::Click() {
    if (!onClick || !LevelControl::I().levelLoadCom) return;
    Guarded("skewer", [click = onClick] { click(); });  // its logic may bind another one meanwhile
}

// --- place and size ---

CupPlace StickItem::Place() const {
    const SceneObject* row = gameObject->Parent();
    if (!row) return {};
    return {row->Place(), row->AnchoredPosition().y, row->ChildCount(), gameObject->Place()};
}

void StickItem::SetCupSize() {
    const CupStickControl& stick = CupStickControl::Instance();
    const Vec2 size(stick.foodHW_value.CurValue02(), Height());
    gameObject->SetSize(size);
    objCup->SetSize(size);
    touch->SetWidth(Sizes().CupRankSpaceW());  // a tap between two skewers means the nearer one
    objPicks->SetAnchoredPosition({0, stick.oriPickDownGapH});
    objCaps->SetAnchoredPosition({0, stick.oriPickDownGapH});
    objComEff->SetLocalScale(stick.comEffScaleVstickH_value.CurValue01());
}

Vec2 StickItem::LiftedPlace() const {
    const CupStickControl& stick = CupStickControl::Instance();
    return {0, Height() - stick.oriPickDownGapH + stick.FoodUpH() - stick.foodRealH() / 2};
}

void StickItem::AddSortingOrder() {
    int& highest = CupCtrl::Instance().cupMaxSort;
    canvas->SetOrder(highest = std::max(highest + 1, restingOrder + 1));
}

void StickItem::ResetSortingOrder() { canvas->SetOrder(restingOrder); }

// --- its pieces ---

void StickItem::SpawnPiece(std::function<void(PickItem*)> arrived) {
    Pool().SpawnFor(this, "ui/MainMenu/items/PickItem", [this, arrived = std::move(arrived)](SceneObject* object) {
        if (recycled) return false;
        object->SetParent(objPicks.Get(), Keep::Local);
        object->SetLocalEuler({});
        object->SetLocalScale(1);
        arrived(BindItem<PickItem>(object));
        return true;
    });
}

void StickItem::Take(PickItem& piece) { piece.gameObject->SetParent(objPicks.Get(), Keep::World); }

// --- marks and joy ---

void StickItem::Shake() {
    shake.Complete();
    shake = PunchRotation(objCup.Get(), {0, 0, 5}, 0.35f, 4);
}

void StickItem::Jump(float height, float delay) {
    hop.Stop();
    hop = Tween::Run(
              [this, height](float part) {
                  objCup->SetAnchoredPosition({0, height * 4 * part * (1 - part)});
              },
              0.32f)
              .SetEase(Ease::Linear)
              .SetDelay(delay)
              .Under(this);
}

void StickItem::DropIn(float delay) {
    constexpr float Above = 130;
    auto* fade = gameObject->Get<AlphaGroup>();
    const auto show = [this, fade](float part) {
        fade->SetAlpha(std::min(1.f, part * 4));
        objCup->SetAnchoredPosition({0, Above * (1 - EaseAt(Ease::OutBack, part))});
    };
    show(0);
    hop.Stop();
    hop = Tween::Run(show, 0.4f).SetEase(Ease::Linear).SetDelay(delay).Under(this);
}

void StickItem::Cheer(float delay) {
    Jump(80, delay);
    Tween::Call(
        [this] {
            comEffect.CloseEffect();
            comEffect.PlayEffect(confettiEffect, objComEff.Get());
        },
        delay + 0.05f)
        .Under(this);
}

// --- completion ---

void StickItem::ShowCap(bool show) {
    comTween.Stop();
    if (!show) {
        comEffect.CloseEffect();
        if (itemCtrl) CupCtrl::Instance().RemoveCoimingCups(itemCtrl->cupItemData.index);
    }
    ++capsWanted;
    for (const auto& cap : std::exchange(caps, {}))
        if (cap) cap->Recycle();
    objPicks->SetActive(true);
    if (!itemCtrl || itemCtrl->IsEmptyCup()) return;
    itemCtrl->SetComSprite(show);
    if (show && !StickLooks::CheckIsChangeLiveRes(itemCtrl->GetPareOperateColorID_Top())) SpawnCaps();
}

void StickItem::SpawnCaps() {
    const int count = std::max(1, StickLooks::GetImgCapNum(itemCtrl->GetPareOperateColorID_Top()));
    for (int i = 0; i < count; ++i)
        Pool().SpawnFor(this, "ui/MainMenu/items/PickComItem",
                        [this, i, count, wanted = capsWanted](SceneObject* object) {
                            if (recycled || wanted != capsWanted) return false;
                            PlaceCap(object, i, count);
                            return true;
                        });
}

void StickItem::PlaceCap(SceneObject* object, int place, int count) {
    object->SetParent(objCaps.Get(), Keep::Local);
    auto* cap = BindItem<PickComItem>(object);
    cap->SetCapImg(itemCtrl->GetPareOperateColorID_Top());
    const float all = static_cast<float>(itemCtrl->cupItemData.waterNum) * CupStickControl::Instance().foodRealH();
    object->SetAnchoredPosition({0, all * (static_cast<float>(place) + 0.5f) / static_cast<float>(count)});
    object->SetLocalEuler({});
    object->SetLocalScale(1);
    PunchScale(object, {0.12f, -0.06f, 0}, 0.35f, 4);
    caps.emplace_back(cap);
    objPicks->SetActive(false);
}

void StickItem::PlayComAnim() {
    CupCtrl& board = CupCtrl::Instance();
    AudioCtrl::PlayCap(board.levelDataRecoder.levelCom ? 0 : board.remainNoComCupNum());
    AudioCtrl::PlayVibrative();
    comEffect.CloseEffect();
    comEffect.PlayEffect(steamEffect, objComEff.Get());
    comTween.Stop();
    Sequence done;
    if (StickLooks::CheckIsChangeLiveRes(itemCtrl->GetPareOperateColorID_Top())) {
        const int count = itemCtrl->m_BallItems.Count();
        for (int i = 0; i < count; ++i)
            done.InsertCall(static_cast<float>(i) * betweenPieces,
                            [this, place = count - 1 - i] { itemCtrl->m_BallItems[place]->Finish(); });
    } else {
        done.InsertCall(betweenPieces, [this] { SpawnCaps(); });
    }
    done.InsertCall(admired, [this] { itemCtrl->CompletionShown(); });
    comTween = done.Under(this);
}

// --- life ---

void StickItem::Recycle() {
    if (recycled || !gameObject) return;
    ShowCap(false);
    recycled = true;
    hop.Stop();
    shake.Complete();
    onClick = nullptr;
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

void StickItem::OnDestroyed() {
    Destroy(itemCtrl);
    BaseItem::OnDestroyed();
}

}  // namespace DrombPuzzle::UI::MainMenu
