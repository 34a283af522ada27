#include "games/watersort/sticks/StickItem.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "framework/core/pools/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/StickItemCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr int restingOrder = 50;
constexpr int steamEffect = 1023, confettiEffect = 1016;
constexpr float betweenPieces = 0.07f, admiredFor = 0.8f;  // seconds

float Height() { return Sizes().cupHcupW_value.CurValue01(); }

}  // namespace

void StickItem::InitializeComponent() {
    gameObject->GetOrAdd<AlphaGroup>();
    gameObject->GetOrAdd<PointerReceiver>();
    canvas = gameObject->GetOrAdd<Canvas>();
    UIExtension::AddClick(gameObject.Get(), Bind<&StickItem::Click>(this));
}

void StickItem::SetUpView() {
    objCup->SetAnchoredPosition({});
    objCup->SetLocalEuler({});
    ShowFlag(false, false);
    SetCupSize();
}

void StickItem::ShowAlone() {
    SetUpView();
    DestroyNow(gameObject->Get<PointerReceiver>());
    DestroyNow(canvas);
}

StickItemCtrl* StickItem::SetData(const CupItemData& data) {
    canvas->overrideSorting = true;
    canvas->SetSorting("UIWindow", restingOrder);
    SetUpView();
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

void StickItem::ShowFlag(bool show, bool canReceive) {
    flag.Show(show && !ProcessControl::I().isVideoStickModel, canReceive);
}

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
    if (const int kind = itemCtrl->GetPareOperateColorID_Top(); show && !StickLooks::CheckIsChangeLiveRes(kind))
        SpawnCaps(kind, itemCtrl->cupItemData.waterNum);
}

/// The finished thing that takes the place of all pieces.
void StickItem::SpawnCaps(int kind, int capacity) {
    const int count = std::max(1, StickLooks::GetImgCapNum(kind));
    for (int i = 0; i < count; ++i)
        Pool().SpawnFor(this, "ui/MainMenu/items/PickComItem", [=, this, wanted = capsWanted](SceneObject* object) {
            if (recycled || wanted != capsWanted) return false;
            PlaceCap(object, i, count, kind, capacity);
            return true;
        });
}

void StickItem::PlaceCap(SceneObject* object, int place, int count, int kind, int capacity) {
    object->SetParent(objCaps.Get(), Keep::Local);
    auto* cap = BindItem<PickComItem>(object);
    cap->SetCapImg(kind);
    const float all = static_cast<float>(capacity) * CupStickControl::Instance().foodRealH();
    object->SetAnchoredPosition({0, all * (static_cast<float>(place) + 0.5f) / static_cast<float>(count)});
    object->SetLocalEuler({});
    object->SetLocalScale(1);
    PunchScale(object, {0.12f, -0.06f, 0}, 0.35f, 4);
    caps.emplace_back(cap);
    objPicks->SetActive(false);
}

void StickItem::PlayComAnim() {
    CupCtrl& board = CupCtrl::Instance();
    AudioCtrl::PlayCap(LevelControl::I().levelCom ? 0 : board.remainNoComCupNum());
    AudioCtrl::PlayVibrative();
    std::vector<Ref<PickItem>> pieces;
    for (int i = itemCtrl->m_BallItems.Count(); i-- > 0;) pieces.push_back(itemCtrl->m_BallItems[i]);
    Finish(pieces, itemCtrl->cupItemData.waterNum, [this] { itemCtrl->CompletionShown(); });
}

void StickItem::Finish(const std::vector<Ref<PickItem>>& pieces, int capacity, std::function<void()> admired) {
    comEffect.CloseEffect();
    comEffect.PlayEffect(steamEffect, objComEff.Get());
    comTween.Stop();
    Sequence done;
    const int kind = pieces.empty() ? 0 : pieces[0]->ColorId;
    if (StickLooks::CheckIsChangeLiveRes(kind)) {
        for (size_t i = 0; i < pieces.size(); ++i)
            done.InsertCall(static_cast<float>(i) * betweenPieces, [piece = pieces[i]] { piece->Finish(); });
    } else {
        done.InsertCall(betweenPieces, [=, this] { SpawnCaps(kind, capacity); });
    }
    if (admired) done.InsertCall(admiredFor, std::move(admired));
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
