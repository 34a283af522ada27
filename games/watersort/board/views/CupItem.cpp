#include "games/watersort/board/views/CupItem.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "framework/core/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/WaterItem.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/diamonds/SpecialLevels.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/screens/level/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr const char* waterPath = "ui/MainMenu/items/wateritem";
constexpr float diamondTilt = 14;  // degrees on the screen

CupSizeAdpatSystem& Sizes() { return CupCtrl::Instance().cupSizeAdpatSystem; }
GameFramework::ObjectPool::NormalPool& Pool() { return LevelControl::I().normalPool; }

void SetSize(SceneObject* object, Vec2 size) {
    if (object) object->SetSize(size);
}

}  // namespace

// --- binding ---

void CupItem::InitializeComponent() {
    SceneObject* tube = gameObject.Get();
    UIExtension::AddClick(tube, Bind<&CupItem::Click>(this));
    UIExtension::AddDown(tube, {this, [this] {
                                    if (onClickDown) onClickDown();
                                }});
    UIExtension::AddUp(tube, {this, [this] {
                                  if (onClickUp) onClickUp();
                              }});
    UIExtension::AddEnter(tube, Bind<&CupItem::Enter>(this));
    UIExtension::AddExit(tube, Bind<&CupItem::Exit>(this));
    stream.Init();
}

void CupItem::Enter() {
    if (ProcessControl::I().curProcessData.isOpenDragPush) CupCtrl::Instance().itemControl.CurEnterCupItem = itemCtrl;
}

void CupItem::Exit() {
    Ref<CupItemCtrl>& entered = CupCtrl::Instance().itemControl.CurEnterCupItem;
    if (ProcessControl::I().curProcessData.isOpenDragPush && entered == itemCtrl) entered = nullptr;
}

void CupItem::Click() {
    if (isClickCup || !onClick || !LevelControl::I().levelLoadCom) return;
    isClickCup = true;
    Guarded("tube", [click = onClick] { click(); });  // the tube's logic may bind another one meanwhile
    isClickCup = false;
}

void CupItem::TakeTaps(bool on) {
    if (canvasGroup) canvasGroup->blocks = on;
}

CupItemCtrl* CupItem::SetData(const CupItemData& data) {
    InitView();
    Show(imgInside, false);
    CupItemCtrl* ctrl = New<CupItemCtrl>(this, data);
    itemCtrl = wave.cup = ctrl;
    RefreshSkin();
    RefreshInsideAlpha();
    auto& skins = NewSkinUIControl::I();
    skins.cupSkinControl.AddRefreshSkinAction(Bind<&CupItem::RefreshSkin>(this));
    skins.bgSkinControl.AddRefreshSkinAction(Bind<&CupItem::RefreshInsideAlpha>(this));
    ctrl->cupItemData.parentRectY = Place().rowY;
    SetTapSwift(false, false);
    if (!ctrl->isInitComState) ShowCap(false);
    ShowFlag(false, false);
    if (data.isNeedInitShowEff) PlayShowEff();
    return ctrl;
}

void CupItem::ShowAlone() {
    InitView();
    Show(imgInside, false);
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
    isClickCup = false;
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
}

// --- skin and size ---

void CupItem::RefreshSkin() {
    const CupSkinControl& skin = NewSkinUIControl::I().cupSkinControl;
    // Without its picture each would be a white bar. The inside is seen once both pictures are there.
    for (Image* part : {imgFrame.Get(), imgInside.Get()})
        if (part && !part->sprite) part->SetEnabled(false);
    const auto take = [this](Image* image, const Image* other, Sprite* sprite) {
        if (!sprite || !image) return;
        image->SetSprite(sprite);
        image->SetEnabled(true);
        Show(imgInside, other && other->EnabledSelf());
    };
    skin.SetCurCupFrameSprite({this, [this, take](Sprite* sprite) { take(imgFrame.Get(), imgInside.Get(), sprite); }},
                              IsOnBackground());
    skin.SetCurCupInsideSprite({this, [this, take](Sprite* sprite) { take(imgInside.Get(), imgFrame.Get(), sprite); }});
    AtlasExtension::SetSpriteNew(cap.imgCap.Get(), skin.GetCurCapName(), "MainFunUI");
    if (cap.imgCap) skin.SetCapImgLayout(cap.imgCap.Object());
    Sizes().UpdateCurCupSiveV(skin.CurUseSkinId());
    Sizes().SetCurCupSizeVByCupH(Sizes().cupHcupW_value.CurValue01());
    SetCupSize();
}

void CupItem::RefreshInsideAlpha() {
    UIExtension::SetAlpha(imgInside.Get(), NewSkinUIControl::I().bgSkinControl.GetCupInsideAph());
}

void CupItem::SetCupSize() {
    CupSizeAdpatSystem& sizes = Sizes();
    const Vec2 tube(sizes.cupHcupW_value.CurValue02(), sizes.cupHcupW_value.CurValue01());
    const float downGap = sizes.cupDownGapWcupH_value.CurValue01(), frame = sizes.cupFrameWcupW_value.CurValue01();
    const float floor = downGap + 0.9f * frame;  // of the liquid
    const float visibleWidth = sizes.CurCupWRemoveMinGap();

    if (downRect) downRect->SetHeight(downGap);
    gameObject->SetSize(tube);
    SetSize(objCup.Get(), tube);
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

    if (!LipstickLevelControl::I().isInModelState) {
        const Vec2 tap(sizes.cupTapWH_value.CurValue01(), sizes.cupTapWH_value.CurValue02());
        SetSize(objTap.Get(), tap);
        if (objTap) objTap->SetAnchoredPosition({0, sizes.cupTapBottonGcupH_value.CurValue01() + 0.5f * tap.y});
        for (SceneObject* each : {imgSwiftOff.Get(), imgSwiftOn.Get()}) {
            SetSize(each, {sizes.cupTapSwiftWH_value.CurValue01(), sizes.cupTapSwiftWH_value.CurValue02()});
            if (each) each->SetAnchoredPosition({0, sizes.cupTapSwiftPosYtapH_value.CurValue01()});
        }
    }

    cap.SetSize(itemCtrl && itemCtrl->cupItemData.isFillCom);

    if (!objDiamond) return;
    sizes.SetDiamondSize();
    objDiamond->SetSize({sizes.diamondWH.CurValue01(), sizes.diamondWH.CurValue02()});
    diamondBaseY = floor + 0.5f * sizes.diamondWH.CurValue01();
    objDiamond->SetAnchoredPosition({objDiamond->AnchoredPosition().x, diamondBaseY});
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

bool CupItem::IsTouchedAtHome() const {
    const SceneObject* row = gameObject->Parent();
    const Canvas* window = row ? Canvas::Of(row) : nullptr;
    if (!window) return false;
    const Vec2 size = gameObject->Size(), origin = Vec2(gameObject->LocalPosition()) - AnchoredPosition();
    return std::any_of(Input::Touches().begin(), Input::Touches().end(), [&](const Touch& touch) {
        if (touch.phase != TouchPhase::Began) return false;
        const Vec2 away = ScreenToLocal(*row, touch.position) - origin - itemCtrl->cupItemData.initPos;
        if (std::abs(away.x) > size.x / 2 || away.y > 0 || away.y < -size.y) return false;
        const std::vector<SceneObject*> hits = Pointers::HitsAt(touch.position);
        return hits.empty() || (hits.front()->IsUnder(window->Owner()) && !Pointers::Taker<ClickHandler>(hits.front()));
    });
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

void CupItem::ShowFlag(bool show, bool canReceive) {
    Show(objFlag, show);
    Show(imgCan, canReceive);
    Show(imgNoCan, !canReceive);
}

void CupItem::SetTapSwift(bool on, bool show) {
    if (!objTap || LipstickLevelControl::I().isInModelState) return;
    Show(objTap, show);
    Show(imgSwiftOn, on);
    Show(imgSwiftOff, !on);
}

void CupItem::SetDiamondShow(bool show) {
    if (!objDiamond) return;
    UIExtension::SetAlpha(imgDiamond.Get(), show ? 1 : 0);
    Show(diamondLig, show);
    diamondTween.Stop();
    objDiamond->SetAnchoredPosition({objDiamond->AnchoredPosition().x, diamondBaseY});
    if (!show) return;
    SetSetDiamondRot();
    diamondTween = MoveAnchoredAxisTo(objDiamond.Get(), Axis::Y, diamondBaseY + Sizes().curDiamondUpValue(), 1.4f)
                       .SetEase(Ease::Linear)
                       .SetLoops(-1, Loop::Yoyo)
                       .SetRest(1);
}

void CupItem::SetSetDiamondRot() {
    if (objDiamond) objDiamond->SetLocalEuler({0, 0, diamondTilt - LocalEuler().z});
}

// --- completion ---

void CupItem::ShowCap(bool show) {
    cap.Show(show);
    if (show) return;
    cap.CloseComEffect();
    checkPassLevelTime.RemoveTimeCount();
    if (itemCtrl && !EndlessLevelFactory::Instance().isInModelState())
        CupCtrl::Instance().RemoveCoimingCups(itemCtrl->cupItemData.index);
}

void CupItem::ShowComState() { cap.SitDown(); }

void CupItem::PlayComAnim() {
    CupCtrl& board = CupCtrl::Instance();
    itemCtrl->haveComAnimOver = true;
    moveTween.Stop();
    moveTween = cap.Fall([this] { OnCapLanded(); }).Under(this);
    AudioCtrl::PlayCap(board.levelDataRecoder.levelCom ? 0 : board.remainNoComCupNum());
    AudioCtrl::PlayVibrative();
    if (ProcessControl::I().comEffSetRule() != ComEffSetRule::Origin) PlayComEffect();
}

void CupItem::PlayComEffect() { cap.PlayComEffect(false); }

void CupItem::OnCapLanded() {
    ShowComState();
    if (SpecialLevels::Instance().curIsDiamondLevel && itemCtrl->isDiamondCup) {
        itemCtrl->SetDiamond(false);
        SpecialLevels::Instance().RecordAlGetDiamond();
        UIModule::I().Open("DrombPuzzle.UI.MainMenu", "CollectDiamondUI");
    }
    if (ProcessControl::I().comEffSetRule() == ComEffSetRule::Origin) PlayComEffect();
    WaitForBoard();
    AdControl::I().ShowJyvGamingInsertControlInsertAD();
}

void CupItem::WaitForBoard() {
    checkPassLevelTime.AddTimeCount({this, [this](int) { AfterCapEffect(false); }});
}

void CupItem::AfterCapEffect(bool /*atOnce*/) {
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
        showEffect.PlayEffect(imgInside.Object(), SortingLayers::Find(canvas->sortingLayer), canvas->order + 10);
}

void CupItem::SetCupAph(float alpha) {
    if (canvasGroup)
        canvasGroup->SetAlpha(alpha);
    else
        moveTween.Stop();
}

// --- shakes ---

void CupItem::QueueAnima(const std::string& clip) {
    if (!objCup) return;
    const bool reshuffle = clip == "jyv_animation_huangdong01";
    Tween shake =
        PunchRotation(objCup.Get(), {0, 0, reshuffle ? 9.f : 5.f}, reshuffle ? 0.6f : 0.35f, reshuffle ? 5 : 4);
    shakes.push_back(shake);
    // One after the other.
    std::erase_if(shakes, [](const Tween& each) { return !each.Alive(); });
    if (shakes.size() > 1) {
        shake.Pause();
        shakes[shakes.size() - 2].OnComplete([shake]() mutable { shake.Play(); });
    }
}

void CupItem::StopAnima() {
    for (Tween& shake : std::exchange(shakes, {})) shake.Stop();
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
    if (const auto* screen = MainFunUICtrl::TryGet();
        screen && screen->tapItemControl && !screen->tapItemControl->isUsing)
        SetTapSwift(false, false);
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
    diamondTween.Stop();
    ResetCup();
    wave.Recycle();
    onClick = onClickDown = onClickUp = nullptr;
    NewSkinUIControl::I().cupSkinControl.RemoveRefreshSkinAction(Bind<&CupItem::RefreshSkin>(this));
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(Bind<&CupItem::RefreshInsideAlpha>(this));
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

void CupItem::OnDestroyed() {
    Destroy(itemCtrl);
    BaseItem::OnDestroyed();
}

void CupItem::Dispose() {
    if (imgInside) imgInside->SetEnabled(false);
    if (imgFrame) imgFrame->SetEnabled(false);
    Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
