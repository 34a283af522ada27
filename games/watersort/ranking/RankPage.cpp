#include "games/watersort/ranking/RankPage.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/ranking/RankList_insrtUICtrl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "games/watersort/toolkit/SmallBehaviours.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/LetRest.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
RankList_insrtUICtrl& Ctrl() { return RankList_insrtUICtrl::Instance(); }
/// On the stick mode's home his skewers stand above the list.
bool HasTip() { return ProcessControl::isStickHome; }
/// The player has a card of his own above the list.
bool HasCard() { return Switches().isOpenPlayerInfo && !HasTip(); }
/// Either has a list that begins further down.
bool HasHead() { return HasCard() || HasTip(); }
}  // namespace

void RankPage::Awake() {
    RankScrollView.Object()->SetActive(!HasHead());
    RankScrollView_S.Object()->SetActive(HasHead());
    objPlayerInfoShow->SetActive(HasCard());
    objTipShow->SetActive(HasTip());
    texStickTip->SetText(
        Format(LangConfigHelper::rankUI_Tip(), TaskControl::I().ComStickNum(), RankControl::I().CurPlayerRank()));
    btnChangeHead->SetEnabled(!ProcessControl::I().isUseCountryFlg);
    btnChangeHead.Object()->Find("Change")->SetActive(btnChangeHead->EnabledSelf());
    const std::pair<Button*, const char*> changes[] = {{btnChangeHead.Get(), "HeadSkinUI"},
                                                       {btnChangeTitle.Get(), "PlayerTitleUI"}};
    for (const auto& [button, window] : changes) AddClick(button, Clicks([window = window] { OpenWindow(window); }));
    AddClick(btnChangeName, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (!Ctrl().RandomPlayerName()) return;
        RefreshName();
        LetRest(btnChangeName.Object());  // the next one costs coins
    });
    btnChangeName.Object()->GetOrAdd<RestsUnderWindows>();
    if (HasCard()) ShowPlayerCard();
}

void RankPage::Show(SceneObject* carousel) {
    if (std::exchange(isShown, true)) return;
    for (const auto* list : {&RankScrollView, &RankScrollView_S}) (*list)->parentScroll = carousel;
    if (Switches().isOpenPlayerInfo) {
        RankControl::I().CheckUpdateStaticRankAIName();
        everySecond.AddTimeCount({}, {this, [](int) { RankControl::I().CheckUpdateStaticRankAIName(); }});
    }
    Ctrl().InitRankList(HasHead() ? Content_S.Get() : Content.Get());
}

void RankPage::Close() {
    everySecond.RemoveTimeCount();
    NewSkinUIControl& skins = NewSkinUIControl::I();
    skins.headSkinControl.RemoveRefreshSkinAction(Bind<&RankPage::RefreshHead>(this));
    skins.headFrameSkinControl.RemoveRefreshSkinAction(Bind<&RankPage::RefreshHead>(this));
    if (std::exchange(isShown, false)) Ctrl().CloseUIBefore();
}

// --- the player's card ---

void RankPage::ShowPlayerCard() {
    RefreshName();
    RefreshHead();
    RefreshTitle();
    ShowPlace();
    NewSkinUIControl& skins = NewSkinUIControl::I();
    skins.headSkinControl.AddRefreshSkinAction(Bind<&RankPage::RefreshHead>(this));
    skins.headFrameSkinControl.AddRefreshSkinAction(Bind<&RankPage::RefreshHead>(this));
    // sent with each change of titles, too
    GameFramework::MsgDispatcher::AddEventListener(Msg::RrfreshTaskRedPointShow, Bind<&RankPage::RefreshTitle>(this));
}

void RankPage::ShowPlace() {
    SceneObject* list = RankScrollView_S.Object();
    list->SetOffsets(list->OffsetMin(), list->OffsetMax() - Vec2(0, PlatyerRankItem->Size().y));
    const RankControl& ranks = RankControl::I();
    const RankItemData player = ranks.GetCurPlayerRankInfo(ranks.CurPlayerRank(), ranks.CurPlayerScore);
    texPlayerRank_item->SetText(ToText(player.rankIndex));
    texPlayerScore_item->SetText(player.score);
}

void RankPage::RefreshName() {
    texPlayerName->SetText(ShownPlayerName());
    texChangeNameCoin->SetText(RankControl::I().IsHaveChangeName() ? ToText(Ctrl().changeNameCoin)
                                                                   : LangConfigHelper::Guide_Free());
}

void RankPage::RefreshHead() {
    if (!imgPlayerHead) return;
    ShowPortrait(imgPlayerHead.Get(), imgPlayerHeadFrame.Get(), RankControl::I().GetPlayerImgName(),
                 NewSkinUIControl::I().headFrameSkinControl.curSkinName());
}

void RankPage::RefreshTitle() {
    if (!objNoPlayerTitle) return;
    const PlayerTitleConfig* title = TitleControl::I().GetCurUseTitle();
    objNoPlayerTitle->SetActive(!title);
    PlayerTitle->gameObject->SetActive(title);
    if (title) PlayerTitle->SetData(*title, true);
    objChangeTitleRedPoint->SetActive(!TitleControl::I().needShowRedPointIDs.empty());
}

}  // namespace DrombPuzzle::UI::MainMenu
