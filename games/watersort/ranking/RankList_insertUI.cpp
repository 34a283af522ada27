#include "games/watersort/ranking/RankList_insertUI.h"

#include "framework/core/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/ranking/RankList_insrtUICtrl.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/AchievementUI.h"
#include "games/watersort/tasks/TitleControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
RankList_insrtUICtrl& Ctrl() { return RankList_insrtUICtrl::Instance(); }
/// The player has a card of his own above the list.
bool HasCard() { return ProcessControl::I().curProcessData.isOpenPlayerInfo; }
}  // namespace

void RankList_insertUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (auto* page = GetArg<SceneObject*>(0)) {
        gameObject->SetParent(page, Keep::Local);
        gameObject->Stretch();
    }
    GameFramework::MsgDispatcher::AddEventListener("RrfreshTaskRedPointShow", {this, [this](const Args&) {
        RefrehTitleShow();  // sent with each change of titles, too
        RefreshChangTitleRedPoint();
    }});
    for (const auto* list : {&RankScrollView, &RankScrollView_S})
        if (auto* carousel = GetArg<Component*>(1)) (*list)->parentScroll = carousel->Owner();
}

void RankList_insertUI::Refresh() {
    RankScrollView.Object()->SetActive(!HasCard());
    RankScrollView_S.Object()->SetActive(HasCard());
    objPlayerInfoShow->SetActive(HasCard());
    AchievementLableButton.Object()->SetActive(GameFramework::UIModule::I().GetUI<AchievementUI>());
    if (HasCard()) ShowPlayerCard();
}

void RankList_insertUI::OpenLater() {
    BaseUI::OpenLater();
    const auto opens = [this](const Outlet<Button>& button, const char* window) {
        if (HasWindow(window))
            AddClick(button, [window] {
                AudioCtrl::PlayAudio(SoundId::Click);
                OpenWindow(window);
            });
    };
    btnChangeTitle.Object()->SetActive(HasWindow("PlayerTitleUI"));
    opens(btnChangeHead, "HeadSkinUI");
    opens(btnChangeTitle, "PlayerTitleUI");
    AddClick(AchievementLableButton, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (auto* tasks = GameFramework::UIModule::I().GetUI<AchievementUI>()) tasks->ShowTasks(true);
        CloseSelf();
    });
    AddClick(btnChangeName, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (Ctrl().RandomPlayerName()) RefreshName();
    });
    if (HasCard()) {
        RankControl::I().CheckUpdateStaticRankAIName();
        everySecond.AddTimeCount({}, {this, [](int) { RankControl::I().CheckUpdateStaticRankAIName(); }});
    }
    Ctrl().InitRankList(HasCard() ? Content_S.Get() : Content.Get());
}

void RankList_insertUI::CloseBefore() {
    BaseUI::CloseBefore();
    everySecond.RemoveTimeCount();
    NewSkinUIControl& skins = NewSkinUIControl::I();
    skins.headSkinControl.RemoveRefreshSkinAction(Bind<&RankList_insertUI::RefreshHead>(this));
    skins.headFrameSkinControl.RemoveRefreshSkinAction(Bind<&RankList_insertUI::RefreshHead>(this));
    Ctrl().CloseUIBefore();
}

// --- the player's card ---

void RankList_insertUI::ShowPlayerCard() {
    RefreshName();
    RefreshHead();
    RefrehTitleShow();
    RefreshChangTitleRedPoint();
    NewSkinUIControl& skins = NewSkinUIControl::I();
    skins.headSkinControl.AddRefreshSkinAction(Bind<&RankList_insertUI::RefreshHead>(this));
    skins.headFrameSkinControl.AddRefreshSkinAction(Bind<&RankList_insertUI::RefreshHead>(this));
}

void RankList_insertUI::RefreshName() {
    texPlayerName->SetText(LangConfigHelper::PlayerName());
    texChangeNameCoin->SetText(RankControl::I().IsHaveChangeName() ? ToText(Ctrl().changeNameCoin)
                                                                   : LangConfigHelper::Guide_Free());
}

void RankList_insertUI::RefreshHead() {
    if (!imgPlayerHead) return;
    AtlasExtension::SetSpriteNew(imgPlayerHead.Get(), RankControl::I().GetPlayerImgName(), "CountryFlag");
    AtlasExtension::SetSpriteNew(imgPlayerHeadFrame.Get(), NewSkinUIControl::I().headFrameSkinControl.curSkinName(),
                                 "CountryFlag");
}

void RankList_insertUI::RefrehTitleShow() {
    const PlayerTitleConfig* title = TitleControl::I().GetCurUseTitle();
    texPlayerTitle01->SetText(title ? GameFramework::LangText(title->titleNameLangeKey) : "");
    texPlayerTitle01.Object()->SetActive(title);
}

void RankList_insertUI::RefreshChangTitleRedPoint() {
    objChangeTitleRedPoint->SetActive(!TitleControl::I().needShowRedPointIDs.empty());
}

}  // namespace DrombPuzzle::UI::MainMenu
