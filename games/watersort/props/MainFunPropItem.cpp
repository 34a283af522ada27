#include "games/watersort/props/MainFunPropItem.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasHits.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "shell/widgets/AtlasExtension.h"
#include "shell/widgets/Nudge.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr const char* atlas = "MainFunUI";

BgSkinControl& Background() { return NewSkinUIControl::I().bgSkinControl; }

}  // namespace

const char* MainFunPropItem::Path() {
    return ProcessControl::I().isOpenIOS_CSK ? "ui/MainMenu_IOS/items/mainfunpropitem"
                                             : "ui/MainMenu/items/mainfunpropitem";
}

// --- binding ---

void MainFunPropItem::InitializeComponent() {
    BaseItem::InitializeComponent();
    if (objTipGuide) {
        Canvas* canvas = objTipGuide->Get<Canvas>();
        if (!canvas) canvas = objTipGuide->Add<Canvas>();
        canvas->overrideSorting = true;
        canvas->SetSorting("UIWindow", 500);
    }
    RefreshBtnSprites();
}

void MainFunPropItem::RefreshBtnSprites() {
    const char* sprite = BoardLook::IsForSticks() ? "anniu_5" : "anniu_4";
    for (Button* button : {btnDirecUseItem.Get(), DirecUseItemGray.Get(), static_cast<Button*>(btnItemAD.Get()),
                           ADItemGray.Get(), btnForceGuide.Get()})
        if (button) AtlasExtension::SetSpriteNew(button->Owner()->Get<Image>(), sprite, atlas);
}

void MainFunPropItem::SetData(MainFunPropControl* control) {
    propControl = control;
    earlyTap.reset();
    control->mainFunPropItem = this;
    if (btnItemAD) btnItemAD->ResetVideoBtnData(control->videoID);
    control->CreateFsm();
    RefreshIcons();
    RefreshADNumShow();
    BindButtons();
    RefreshTipGuideSkin();
    Background().AddRefreshSkinAction(Bind<&MainFunPropItem::RefreshTipGuideSkin>(this));
}

void MainFunPropItem::RefreshIcons() {
    for (Image* icon : {imgIcon01.Get(), imgIcon02.Get(), imgIcon03.Get(), imgIcon04.Get(), imgIcon05.Get()})
        AtlasExtension::SetSpriteNew(icon, propControl->iconName, propControl->iconAtlasName, true);
    SetText(texTipGuide, propControl->GetGuideStr());
}

void MainFunPropItem::RefreshADNumShow() {
    const int added = propControl->addNumByAD;
    const bool tube = propControl->propType == ItemType::AddCup, faucet = propControl->propType == ItemType::AddTap;
    const bool onlySign = added <= 0 && faucet;
    for (Text* number : {texItemADNum.Get(), texItemADNumGray.Get()}) {
        if (!number) continue;
        number->Owner()->SetActive(!tube && !onlySign);
        if (added > 0) number->SetText(ExtesionMethod::GetAddSignStr(added));
    }
    for (SceneObject* sign : {texAddSign.Get(), texAddSignGray.Get()}) Show(sign, onlySign);
    for (Image* icon : {imgIcon03.Get(), imgIcon04.Get()})
        if (icon) icon->Owner()->SetAnchoredPosition({0, tube ? 0.f : 16.f});
}

void MainFunPropItem::SetGrayLook(bool gray) {
    const float light = gray ? 0.5f : 1;
    for (Button* button : {DirecUseItemGray.Get(), ADItemGray.Get()}) {
        if (!button) continue;
        for (Graphic* part : button->Owner()->GetAllBelow<Graphic>(true)) part->SetColor({light, light, light, 1});
        if (auto* image = button->Owner()->Get<Image>()) image->touchable = gray;
    }
}

void MainFunPropItem::RefreshTipGuideSkin() {
    Color textColour = Color::White();
    AtlasExtension::SetSpriteNew(imgTipGuideBg.Get(), Background().GetTipGuideBg(textColour), atlas);
    AtlasExtension::SetSpriteNew(imgTipGuideArrow.Get(), Background().GetTipGuideArrow(), atlas);
    if (texTipGuide) texTipGuide->SetColor(textColour);
}

// --- what it shows ---

void MainFunPropItem::RefreshCurItemState(ItemState state) {
    RefreshItemNumShow();
    if (!propControl || state == propControl->curItemState) return;
    propControl->curItemState = state;
    const bool isOut = IsOut();
    Show(btnDirecUseItem, state == ItemState::NormalBtn);
    Show(DirecUseItemGray, state == ItemState::NormalBtnGray || isOut);
    Show(objADItem, state == ItemState::VideoBtn);
    Show(ADItemGray, state == ItemState::VideoBtnGray && !isOut);
    SetGrayLook(propControl->isNeedGray || isOut);
    Show(btnForceGuide, state == ItemState::ForceGuide);
}

/// Used up, on a phone without videos: it keeps its place, with a 0.
bool MainFunPropItem::IsOut() const {
    const ItemState state = propControl->curItemState;
    return (state == ItemState::VideoBtn || state == ItemState::VideoBtnGray) &&
           !GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo);
}

void MainFunPropItem::RefreshItemNumShow() {
    if (!propControl || propControl->curHaveNum() == shownNum) return;  // asked every frame
    shownNum = propControl->curHaveNum();
    for (Text* number : {texItemNum.Get(), texItemNumGray.Get()})
        SetText(number, ExtesionMethod::IntToString(shownNum));
}

void MainFunPropItem::SetMask(bool on) {
    if (imgMask) imgMask->touchable = on;
    if (on || !earlyTap) return;
    const EarlyTap tap = *std::exchange(earlyTap, {});
    const auto hits = CanvasHitsAt(tap.place);  // the level may be over, or a window have opened
    if (Clock::I().unscaledTime < tap.until && !hits.empty() && hits.front().object->IsUnder(btnDirecUseItem.Object()))
        OnUseClick();
}

void MainFunPropItem::RefreshTipGuideAima() {
    if (!objTipGuide) return;
    if (!propControl->isShowTipGuide || LevelMode::Current().noWayIsShow) {  // that notice lies in the same place
        tipGuideTween.Stop();
        return Show(objTipGuide, false);
    }
    if (tipGuideTween.Alive()) return;
    Show(objTipGuide, true);
    KeepTipOnScreen();
    objTipGuide->SetAnchoredPosition({0, -10});
    tipGuideTween = MoveAnchoredAxisTo(objTipGuide.Get(), Axis::Y, -30, 0.5f)
                        .SetEase(Ease::Linear)
                        .SetLoops(-1, Loop::Yoyo)
                        .SetRest();
}

/// Above an outer prop the bubble moves inwards; its arrow stays.
void MainFunPropItem::KeepTipOnScreen() {
    if (!imgTipGuideBg || !texTipGuide || !gameObject->Parent()) return;
    constexpr float Margin = 20;  // the row is a little narrower than the screen
    const float half = imgTipGuideBg.Object()->Size().x / 2, row = gameObject->Parent()->Size().x;
    const float x = propControl->posX;
    const float shift = std::max(0.f, half - Margin - x) + std::min(0.f, row + Margin - half - x);
    for (SceneObject* part : {imgTipGuideBg.Object(), texTipGuide.Object()})
        part->SetAnchoredPosition({shift, part->AnchoredPosition().y});
}

// --- taps ---

void MainFunPropItem::BindButtons() {
    const auto bind = [](Button* button, Delegate<> action) {
        if (!button) return;
        button->ClearClicks();
        UIExtension::AddClick(button, std::move(action));
    };
    bind(btnDirecUseItem.Get(), Bind<&MainFunPropItem::OnUseClick>(this));
    bind(btnForceGuide.Get(), Bind<&MainFunPropItem::OnForceGuideClick>(this));
    bind(DirecUseItemGray.Get(), Bind<&MainFunPropItem::OnGrayClick>(this));
    bind(ADItemGray.Get(), Bind<&MainFunPropItem::OnGrayClick>(this));
    if (imgMask) UIExtension::AddClick(imgMask.Object(), Bind<&MainFunPropItem::OnEarlyTap>(this));
    if (btnItemAD) btnItemAD->RemoveVideoBtnListeners();
    const auto use = [](ItemType type) { MainFunUICtrl::Instance().GetMainFunPropControl(type)->UseItemByAD(); };
    BindVideoReward(btnItemAD.Get(), this, {[this] { return propControl->propType; }, use});
}

void MainFunPropItem::OnUseClick() {
    if (!propControl->IsCanClickItem()) return;  // a pour has begun while the finger was down
    AudioCtrl::PlayAudio(SoundId::Click);
    propControl->Use(1, true);
}

/// Whoever sees a pour go wrong taps "undo" before it has ended.
void MainFunPropItem::OnEarlyTap(PointerEvent& tap) {
    constexpr double longestPour = 1.5;
    if (propControl->isStartUse || propControl->isUsing) return;  // the second tap of a hasty finger
    earlyTap = {tap.position, Clock::I().unscaledTime + longestPour};
}

void MainFunPropItem::OnForceGuideClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    propControl->UseDirect(1, true);
}

void MainFunPropItem::OnGrayClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (IsOut() && !propControl->isStartUse) return Nudge::Shake(DirecUseItemGray.Object());
    if (const std::string tip = propControl->GetGrayTipStr(); !tip.empty()) UtilityHelper::ShowTips(tip);
}

// --- end ---

void MainFunPropItem::Recycle() {
    Background().RemoveRefreshSkinAction(Bind<&MainFunPropItem::RefreshTipGuideSkin>(this));
    tipGuideTween.Stop();
    Pool().UnSpawn(gameObject.Get());
}

void MainFunPropItem::Dispose() {
    Background().RemoveRefreshSkinAction(Bind<&MainFunPropItem::RefreshTipGuideSkin>(this));
    BaseItem::Dispose();
}

}  // namespace DrombPuzzle::UI::MainMenu
