#include "games/watersort/screens/home/HomeWithPages.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/screens/home/HomeNews.h"
#include "games/watersort/skins/BgSkinChange.h"
#include "games/watersort/toolkit/UI_Name.h"

namespace DrombPuzzle::UI::MainMenu {

void HomeWithPages::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    coins.TellPlace();
}

void HomeWithPages::InitializeSkin() {
    BaseUI::InitializeSkin();
    RefreshBgSkin();
}

void HomeWithPages::RefreshBgSkin() { NewSkinUIControl::I().bgSkinControl.ShowOn(imgBg.Get()); }

void HomeWithPages::Refresh() {
    PageScrollContent->InitContent();
    const bool hasWonCoins = Home::I().initCoinNum != 0;
    coins.Refresh(Args::Of(!hasWonCoins));
}

void HomeWithPages::OpenLater() {
    BaseUI::OpenLater();
    if (Switches().isRemoveHome) GameFrameEntry::EnterHomeUI();
}

void HomeWithPages::FollowChanges() {
    NewSkinUIControl::I().bgSkinControl.AddRefreshSkinAction(Bind<&HomeWithPages::RefreshBgSkin>(this));
    MsgDispatcher::AddEventListener(Msg::RefreshCoinShow, Bind<&HomeWithPages::RefreshCoinShow>(this));
    FollowNews(AchiTaskRedReportDotObj.Get(), objSkinRedEff.Get());
}

void HomeWithPages::CloseBefore() {
    BaseUI::CloseBefore();
    LeaveBehind(imgBg.Object());
    selectFlagTween.Stop();
    coins.Stop();
    onceFlag.Stop();
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(Bind<&HomeWithPages::RefreshBgSkin>(this));
    MsgDispatcher::RemoveEventListener(Msg::RefreshCoinShow, Bind<&HomeWithPages::RefreshCoinShow>(this));
}

void HomeWithPages::SetImgFillMask(bool show) {
    if (imgfullMask) imgfullMask->SetActive(show);
}

void HomeWithPages::OpenSetting(Home& home) {
    NewSkinUIControl::I().HideTaskFlag();
    AudioCtrl::PlayAudio(SoundId::Click);
    home.OpenFromHome("SettingUI", Args::Of(UI_Name::HomeMenuUI));
}

// --- tabs ---

void HomeWithPages::LayOutTabs() {
    objBtnLayout->ResetLayOut();
    imgSelectFlg->SetWidth(btnHome.Object()->Size().x);
    imgSelectFlg->SetAnchoredPosition(btnHome.Object()->AnchoredPosition());
}

void HomeWithPages::ShowTab(SceneObject* tab, SceneObject* icon, bool isCurrent) {
    icon->SetSize(isCurrent ? Vec2(136, 136) : Vec2(112, 112));
    const Vec2 place = tab->AnchoredPosition();
    if (!isCurrent || place.x == imgSelectFlg->AnchoredPosition().x) return;
    selectFlagTween.Stop();
    selectFlagTween = MoveAnchoredTo(imgSelectFlg.Get(), place, 0.2f);
}

}  // namespace DrombPuzzle::UI::MainMenu
