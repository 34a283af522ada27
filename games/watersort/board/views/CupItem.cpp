#include "games/watersort/board/views/CupItem.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Renderer.h"
#include "framework/core/pools/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/WaterItem.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr const char* waterPath = "ui/MainMenu/items/wateritem";

}  // namespace

// --- binding ---

void CupItem::InitializeComponent() {
    taps.Listen();
    stream.Init();
}

void CupItem::TakeTaps(bool on) {
    if (canvasGroup) canvasGroup->blocks = on;
}

CupItemCtrl* CupItem::SetData(const CupItemData& data) {
    InitView();
    CupItemCtrl* ctrl = New<CupItemCtrl>(this, data);
    itemCtrl = wave.cup = ctrl;
    RefreshSkin();
    RefreshInsideAlpha();
    BoardLook::Follow(Bind<&CupItem::RefreshSkin>(this), Bind<&CupItem::RefreshInsideAlpha>(this));
    ctrl->cupItemData.parentRectY = Place().rowY;
    SetTapSwift(false, false);
    if (!ctrl->isInitComState) ShowCap(false);
    ShowFlag(false, false);
    if (data.isNeedInitShowEff) PlayShowEff();
    return ctrl;
}

void CupItem::ShowAlone() {
    InitView();
    RefreshSkin();
    RefreshInsideAlpha();
    SetTapSwift(false, false);
    ShowCap(false);
    ShowFlag(false, false);
    DestroyNow(gameObject->Get<PointerReceiver>());
    DestroyNow(canvas);
    stream.RemoveCanvas();
}

void CupItem::InitView() {
    SceneObject* tube = gameObject.Get();
    showEffect = NormalEffect(1012);
    canvasGroup = tube->GetOrAdd<AlphaGroup>();
    TakeTaps(true);
    body = objCup ? objCup->GetOrAdd<TubeBody>() : nullptr;
    tube->GetOrAdd<PointerReceiver>();
    canvas = tube->GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting("UIWindow", originSortingOrder);
    stream.AddCanvas(originSortingOrder);
    cap.Init();
    SetReceiveParShow(false, Color::White());
    SetPushWaterPar(false, Color::White(), {}, {});
    SetMidLineShow(false);
    Show(glass.imgInside, false);
}

// --- skin and size ---

void CupItem::RefreshSkin() {
    const BoardLook look = BoardLook::Now();
    glass.Wear(look, IsOnBackground());
    cap.Wear(look);
    Sizes().UpdateCurCupSiveV(look.tube);
    Sizes().SetCurCupSizeVByCupH(Sizes().cupHcupW_value.CurValue01());
    SetCupSize();
}

void CupItem::RefreshInsideAlpha() { glass.RefreshInsideAlpha(); }

void CupItem::SetCupSize() {
    CupSizeAdpatSystem& sizes = Sizes();
    const Vec2 tube(sizes.cupHcupW_value.CurValue02(), sizes.cupHcupW_value.CurValue01());
    const float downGap = sizes.cupDownGapWcupH_value.CurValue01(), frame = sizes.cupFrameWcupW_value.CurValue01();
    const float floor = downGap + 0.9f * frame;  // of the liquid
    const float visibleWidth = sizes.CurCupWRemoveMinGap();

    if (downRect) downRect->SetHeight(downGap);
    gameObject->SetSize(tube);
    if (objCup) objCup->SetSize(tube);
    if (touch) touch->SetWidth(sizes.CupRankSpaceW());  // a tap between two tubes means the nearer one
    for (SceneObject* each : {waters.Get(), objWaves.Get()})
        if (each) each->SetHeight(floor);
    if (body)
        body->SetShape({visibleWidth / 2, floor - tube.y / 2,
                        tube.y / 2 - sizes.cupTopGap() - frame - sizes.cupMidLineWcupW_value.CurValue01() / 2});
    wave.SetSize({visibleWidth, sizes.cupWaterWaveHcupH_value.CurValue01()});
    if (imgPushWave) {
        imgPushWave.Object()->SetWidth(sizes.CurPushWaveW());
        Show(imgPushWave, false);
    }
    stream.SetSize({sizes.cupMidLineWcupW_value.CurValue01(), tube.y - downGap - 0.5f * frame});

    marks.SetSize(floor);
    cap.SetSize(itemCtrl && itemCtrl->cupItemData.isFillCom);
}

// --- place ---

CupPlace CupItem::Place() const {
    const SceneObject* row = gameObject ? gameObject->Parent() : nullptr;
    if (!row) return {};
    return {row->Place(), row->AnchoredPosition().y, row->ChildCount(), gameObject->Place()};
}

void CupItem::StandIn(SceneObject* row) {
    if (gameObject->Parent() != row) gameObject->SetParent(row, Keep::Local);
    gameObject->SetLast();
}

void CupItem::SetLocalEuler(Vec3 degrees) {
    gameObject->SetLocalEuler(degrees);
    SetMidRot();
}

void CupItem::MoveWaters(Vec2 position) {
    if (waters) waters->SetAnchoredPosition(position);
    if (body) body->RefreshLayers();
}

void CupItem::SetInitPos(Vec2 position, bool apply) {
    if (!apply || (itemCtrl && (!itemCtrl->cupStateCtrl || !itemCtrl->cupStateCtrl->CurCupIsInitPos()))) return;
    SetAnchoredPosition(position + Vec2(0, hop.Above()));
    SetLocalEuler({});
    SetSetDiamondRot();
}

void CupItem::SetCupPivot(Vec2 pivot) {
    const Vec2 size(Sizes().cupHcupW_value.CurValue02(), Sizes().cupHcupW_value.CurValue01());
    pivotOffset = (pivot - gameObject->Pivot()) * size;
    const Vec2 position = AnchoredPosition() + pivotOffset;
    gameObject->SetPivot(pivot);
    SetAnchoredPosition(position);
    if (itemCtrl) itemCtrl->cupRotResetPos = position - Vec2(0, CupCtrl::Instance().curCupUpH);
}

void CupItem::ResetCupPivotPos() {
    if (itemCtrl) itemCtrl->cupRotResetPos = itemCtrl->cupItemData.initPos + pivotOffset;
}

Tween CupItem::CupUp(std::function<void()> done) {
    CupCtrl& board = CupCtrl::Instance();
    board.curCupUpH = Sizes().CupUpH();
    return MoveTo(itemCtrl->CurUpPos().y, itemCtrl->cupUpT(), board.CupUpEaseType, std::move(done));
}

Tween CupItem::CupDown(std::function<void()> done) {
    return MoveTo(itemCtrl->cupItemData.initPos.y, itemCtrl->cupDownT(), CupCtrl::Instance().CupDownEaseType,
                  std::move(done));
}

Tween CupItem::MoveTo(float height, float seconds, Ease ease, std::function<void()> done) {
    moveTween.Stop();
    moveTween = Tween::To([this] { return AnchoredPosition().y; },
                          [this](float y) {
                              SetAnchoredPosition({itemCtrl->cupItemData.initPos.x, y});
                          },
                          height, seconds)
                    .SetEase(ease)
                    .OnComplete(std::move(done))
                    .Under(this);
    return moveTween;
}

// --- order of drawing ---

int CupItem::SortingOrder() const { return canvas ? canvas->order : 0; }

void CupItem::AddSortingOrder(int order) {
    int& highest = CupCtrl::Instance().cupMaxSort;
    if (canvas) {
        canvas->overrideSorting = true;
        if (order == -1) order = highest = std::max(highest + 3, canvas->order + 3);
        canvas->SetOrder(order);
    }
    cap.SetEffectOrder(highest + 1);
}

void CupItem::ResetSortingOrder(bool resetMaximum) {
    if (!canvas) return;
    canvas->SetOrder(originSortingOrder);
    if (resetMaximum) CupCtrl::Instance().cupMaxSort = 0;
}

void CupItem::SetMidLineSortOrder(int order) { stream.SetOrder(order); }

// --- pouring and receiving ---

void CupItem::SetMidLineShow(bool show) {
    if (show)
        stream.Begin(itemCtrl->cupItemData.curPushDir, itemCtrl->pushWaterStrategy->ParePushColorID);
    else
        stream.End(recycled);
}

void CupItem::SetMidRot() { stream.KeepUpright(); }

void CupItem::SetPushWaterPar(bool show, Color colour, Vec2 position, Vec3 degrees) {
    if (!imgPushWave) return;
    imgPushWave->SetColor(colour);
    imgPushWave.Object()->SetLocalEuler(degrees);
    imgPushWave.Object()->SetAnchoredPosition(position);
    Show(imgPushWave, show);
    if (show) imgPushWave->Refresh();  // cut to the tube anew
}

void CupItem::SetReceiveParShow(bool show, Color colour) {
    wave.SetReceiveParShow(show, colour);
    if (body) body->Stir(show);
}

void CupItem::SetReceiveWavePos(float fill, int capacity, float layerHeight) {
    wave.SetReceiveWavePos(fill, capacity, layerHeight);
}

// --- marks ---

void CupItem::ShowFlag(bool show, bool canReceive) { marks.flag.Show(show, canReceive); }
void CupItem::SetTapSwift(bool on, bool show) { marks.ShowFaucet(on, show); }
void CupItem::SetDiamondShow(bool show) { marks.ShowDiamond(show, LocalEuler().z); }
void CupItem::SetSetDiamondRot() { marks.TurnDiamond(LocalEuler().z); }

// --- completion ---

void CupItem::ShowCap(bool show) {
    cap.Show(show);
    if (show) return;
    cap.CloseComEffect();
    checkPassLevelTime.RemoveTimeCount();
    if (itemCtrl && !LevelMode::Current().IsRefilling())
        CupCtrl::Instance().RemoveCoimingCups(itemCtrl->cupItemData.index);
}

void CupItem::ShowComState() { cap.SitDown(); }

void CupItem::PlayComAnim() {
    CupCtrl& board = CupCtrl::Instance();
    itemCtrl->haveComAnimOver = true;
    moveTween.Stop();
    moveTween = cap.Fall([this] { OnCapLanded(); }).Under(this);
    AudioCtrl::PlayCap(LevelControl::I().levelCom ? 0 : board.remainNoComCupNum());
    AudioCtrl::PlayVibrative();
    if (ProcessControl::I().comEffSetRule() != ComEffSetRule::Origin) cap.PlayComEffect(false);
}

void CupItem::OnCapLanded() {
    ShowComState();
    if (itemCtrl->isDiamondCup) LevelEvents::TellAll(&LevelEvents::OnDiamond, *itemCtrl);
    if (ProcessControl::I().comEffSetRule() == ComEffSetRule::Origin) cap.PlayComEffect(false);
    WaitForBoard();
    AdControl::I().ShowJyvGamingInsertControlInsertAD();
}

void CupItem::WaitForBoard() {
    checkPassLevelTime.AddTimeCount({this, [this](int) { AfterCapEffect(); }});
}

void CupItem::AfterCapEffect() {
    checkPassLevelTime.RemoveTimeCount();
    if (!itemCtrl) return;
    if (LevelMode::Current().RefillsTubes()) {
        moveTween.Stop();
        moveTween = FadeTo(gameObject.Get(), 0, 0.5f).OnComplete([this] { itemCtrl->RefreshEndlessModelWater(); });
        return;
    }
    CupCtrl::Instance().StartCheckLvComAfterComCup(itemCtrl->cupItemData.index);
}

void CupItem::PlayShowEff() {
    SetCupAph(1);
    if (canvas)
        showEffect.PlayEffect(glass.imgInside.Object(), SortingLayers::Find(canvas->sortingLayer), canvas->order + 10);
}

void CupItem::SetCupAph(float alpha) {
    if (canvasGroup)
        canvasGroup->SetAlpha(alpha);
    else
        moveTween.Stop();
}

void CupItem::CloseAlone(int, bool celebrates) {
    cap.Fall([this, celebrates] {
           if (celebrates) cap.PlayComEffect(true);
       })
        .Under(this);
}

// --- shakes ---

void CupItem::QueueAnima(const std::string& clip) {
    if (!objCup) return;
    const bool reshuffle = clip == "jyv_animation_huangdong01";
    shakes.Queue(objCup.Get(), reshuffle ? 9.f : 5.f, reshuffle ? 0.6f : 0.35f, reshuffle ? 5 : 4);
}

void CupItem::StopAnima() {
    shakes.Stop();
    if (!objCup) return;
    objCup->SetAnchoredPosition({});
    objCup->SetLocalEuler({});
    SetSetDiamondRot();
}

void CupItem::Cheer(float delay) {
    hop.Jump(80, delay);
    Tween::Call([this] { cap.PlayConfetti(); }, delay + 0.05f).Under(this);
}

// --- life ---

void CupItem::SpawnWater(std::function<void(IWaterItem*)> arrived) {
    Pool().SpawnFor(this, waterPath, [this, arrived = std::move(arrived)](SceneObject* object) {
        if (recycled || !waters) return false;
        object->SetParent(waters.Get(), Keep::Local);
        object->SetLast();
        object->SetLocalPosition({});
        object->SetLocalEuler({});
        object->SetLocalScale(1);
        arrived(BindItem<WaterItem>(object));
        return true;
    });
}

void CupItem::ResetCup() {
    moveTween.Stop();
    showEffect.CloseEffect();
    SetCupAph(1);
    ShowCap(false);
    if (const CupCtrl* board = CupCtrl::TryGet(); board && !board->IsFaucetOpen()) SetTapSwift(false, false);
    ShowFlag(false, false);
    SetReceiveParShow(false, Color::White());
    SetPushWaterPar(false, Color::White(), {}, {});
    SetMidLineShow(false);
    SetDiamondShow(false);
    if (body) body->Calm();
}

void CupItem::Recycle() {
    if (recycled || !gameObject) return;
    recycled = true;
    hop.Stop();
    ResetCup();
    wave.Recycle();
    onClick = onClickDown = onClickUp = nullptr;
    BoardLook::Unfollow(Bind<&CupItem::RefreshSkin>(this), Bind<&CupItem::RefreshInsideAlpha>(this));
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

void CupItem::OnDestroyed() {
    Destroy(itemCtrl);
    BaseItem::OnDestroyed();
}

void CupItem::Dispose() {
    glass.Hide();
    Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
