#include "games/watersort/screens/results/GameSettleUI.h"

#include "engine/base/Texts.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/tasks/TaskControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

GameSettleUICtrl& Settle() { return GameSettleUICtrl::Instance(); }
LevelControl& Levels() { return LevelControl::I(); }
const LevelMode& Mode() { return Levels().Mode(); }

/// Where the home screen lets the won coins fly from.
void CoinsStartAt(const SceneObject* part) {
    if (part) HomeMenuUICtrl::Instance().coinStartPosInGS = part->Position();
}

}  // namespace

// --- opening ---

void GameSettleUI::Awake() {
    Levels().StopTimeLevelCount();
    AdControl::I().ReportLevelSucceed();
    AdControl::I().ShowEvaluate();
    Levels().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Win);
    Settle().GameSettleInit();

    const bool ranking = IsRankListShown();
    Show(objRankScroll, ranking);
    Show(objCatEff, !ranking);
    if (ranking)
        Settle().InitRankList(objRankScroll.Get());
    else
        Show(imgFrameBg, PlayerProgress::I().WentOn() || Mode().PaysAlways());
    if (obj) obj->SetHeight(ranking ? 1586 : 1460);
    constexpr float aboveRanks = 480;
    if (ranking && Banner) Banner->SetAnchoredPosition(Banner->AnchoredPosition() + Vec2(0, aboveRanks));
}

void GameSettleUI::Refresh() {
    UtilityHelper::HideTips();
    UtilityHelper::KeepAboveBanner(obj.Get());
    if (Text* next = btnNext ? btnNext->Owner()->GetBelow<Text>(true) : nullptr) next->SetText(Mode().NextText());
    SetText(texChampionGetNum, ExtesionMethod::GetAddSignStr(LevelControl::I().curNeedComCups));
    ActivityLevel& championship = *Events().chanpionshipTCtrl;
    const bool inChampionship = Mode().IsOnPath() && PlayerProgress::I().WentOn() && championship.IsInActivity();
    Show(objChampionshipGet, inChampionship);
    if (!inChampionship || !objChampionshipGet) return;
    CoinsStartAt(objChampionshipGet.Get());
    HomeMenuUICtrl::Instance().championshipPosInGs = objChampionshipGet->Position();
}

void GameSettleUI::OpenLater() {
    ShowCoinReward();
    ShowRatioButton();
    UtilityPopUIBase::OpenLater();
}

void GameSettleUI::RegisterClickEvents() {
    AddClick(btnNext, &GameSettleUI::OnNextClick);
    const auto more = [] { return Levels().curPassLvCoin() * (Settle().curRatio - 1); };
    BindVideoReward(
        btnRatioCoinAD.Get(), this, {more, [](int coins) { Levels().AddCoin(coins); }}, [this] { LeaveWithMore(); },
        [this](bool waits) { WaitForVideo(waits); });
    AddClick(BannerBgImg, &GameSettleUI::OnTaskBannerClick);
    AddClick(CloseBannerButton, Clicks([this] { HideTaskBanner(); }));
    if (!obj) return;
    taskBannerTargetHeight = Levels().UIScreenHeight() / 2 - (obj->Size().y / 2 + obj->AnchoredPosition().y) + 400;
    if (Switches().isOpenArchieve && Mode().IsOnPath()) CheckTaskBanner();
}

// --- what the level pays ---

bool GameSettleUI::PaysNothing() { return !Settle().IsLevelUp() && !Mode().PaysAlways(); }
bool GameSettleUI::IsRankListShown() { return Switches().isShowRank && Mode().ShowsRanks(); }

void GameSettleUI::ShowCoinReward() {
    Show(objNoReward, PaysNothing());
    SetText(texNoReward, LangText(LevelControl::I().isSkipLevel ? "GameSettleUI_Skipped" : "GameSettleUI_Again"));
    if (PaysNothing())
        Show(objCoin, false);
    else
        GrantPassCoins();
}

void GameSettleUI::GrantPassCoins() {
    Home::I().ExpectCoins(Levels().CurCoinNum());
    SetText(texCoinNum, ExtesionMethod::GetAddSignStr(Levels().curPassLvCoin()));
    Levels().AddCoin(Levels().curPassLvCoin());
    piggyBank.Add(Levels().curPassLvSavePortCoin());
    Show(objCoin, true);
    if (auto* row = objCoin ? objCoin->Get<MidLayoutMono>() : nullptr) row->ResetLayOut();
}

void GameSettleUI::ShowRatioButton() {
    if (PaysNothing())
        Show(objbtnRatioCoinAD, false);
    else
        InitRatioNeedle();
}

void GameSettleUI::InitRatioNeedle() {
    Settle().RatioAnimVInit(objRatioV.Get(), imgRatioFlg.Object(), scope.Guard([this](int ratio) {
        SetText(texRatio, Format(LangConfigHelper::GameSettleUI_Get(), ratio));
        SetText(texRatioCoin, ExtesionMethod::GetAddSignStr(ratio * Levels().curPassLvCoin()));
    }));
    Show(objbtnRatioCoinAD, true);
    LeaveOutWithoutVideos(btnRatioCoinAD.Get(), objbtnRatioCoinAD.Get());
    if (!objCoin || !objbtnRatioCoinAD || objbtnRatioCoinAD->ActiveSelf()) return;
    const float room = objCoin->Parent()->Size().y - objCoin->Size().y;  // they have the card for themselves
    objCoin->SetAnchoredPosition({objCoin->AnchoredPosition().x, -room / 2});
}

// --- ways out ---

void GameSettleUI::SetButtonsInteractable(bool on) {
    for (Button* button : {btnNext.Get(), static_cast<Button*>(btnRatioCoinAD.Get())})
        if (button) button->SetInteractable(on);
    if (BannerBgImg) BannerBgImg->touchable = on;
}

void GameSettleUI::OnNextClick() {
    if (std::exchange(isLeaving, true)) return;
    SetButtonsInteractable(false);
    CoinsStartAt(btnNext.Object());
    AudioCtrl::PlayAudio(SoundId::Click);
    LeaveResult();
}

void GameSettleUI::LeaveResult(bool toRankPage) {
    Levels().ExitModel(true, PlayerProgress::I().WentOn(), toRankPage);
    CloseSelf();
}

/// The needle stands meanwhile.
void GameSettleUI::WaitForVideo(bool waits) {
    SetButtonsInteractable(!waits);
    waits ? Settle().ratioAnimTw.Pause() : Settle().ratioAnimTw.Play();
}

void GameSettleUI::LeaveWithMore() {
    CoinsStartAt(btnRatioCoinAD.Object());
    if (!std::exchange(isLeaving, true)) LeaveResult();
}

void GameSettleUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    taskBannerTween.Stop();
    Settle().CloseUIBefore();
    if (!PlayerProgress::I().WentOn())
        LevelControl::I().isSkipLevel = false;  // the home screen would let the water rise for it
}

// --- the banner of a completed task ---

void GameSettleUI::CheckTaskBanner() {
    int taskId = 0;
    if (!TaskControl::I().CheckHaveNeedPopTipTask(taskId, false) || !taskId) return;
    TaskControl::I().AddHaveComTipTask(taskId);
    const ConfigMgr& tables = ConfigMgr::Instance();
    const TaskTypeConfig* type = tables.dicTaskType.Find(taskId / 1000);
    const TaskConfig* task = tables.dicTask.Find(taskId);
    if (!type || !task) return;
    AtlasExtension::SetSpriteNew(TaskIconImg.Get(), type->TaskIconName, type->TaskIconAtlasName);
    SetText(TaskDescText, TaskControl::TextOf(*task));
    ShowTaskBanner();
}

void GameSettleUI::ShowTaskBanner() {
    if (!TaskBannerObj) return;
    taskBannerTween.Stop();
    TaskBannerObj->SetHeight(0);
    TaskBannerObj->SetActive(true);
    taskBannerTween = SizeTo(TaskBannerObj.Get(), {TaskBannerObj->Size().x, taskBannerTargetHeight},
                             InSeconds(Settings().taskBannerDownT));
    taskBannerTween.SetEase(Ease::Linear).OnComplete([this] {
        Settle().taskAnimTime.AddTimeCount(Bind<&GameSettleUI::HideTaskBanner>(this));
    });
}

void GameSettleUI::HideTaskBanner() {
    Settle().taskAnimTime.RemoveTimeCount();
    Show(TaskBannerObj, false);
}

void GameSettleUI::OnTaskBannerClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (std::exchange(isLeaving, true)) return;
    SetButtonsInteractable(false);
    if (Switches().isOpenArchieve) LeaveResult(true);
}

}  // namespace DrombPuzzle::UI::MainMenu
