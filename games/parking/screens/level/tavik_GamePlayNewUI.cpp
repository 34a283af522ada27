#include "games/parking/screens/level/tavik_GamePlayNewUI.h"

#include "framework/data/lang/CountTexts.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/RoadMeshGenerate.h"
#include "games/parking/street/StreetShow.h"
#include "games/parking/toolkit/LowCounter.h"
#include "games/parking/toolkit/TipControl.h"
#include "sdk/managers/AppInfoManager.h"
#include "shell/widgets/LetRest.h"

using CommonGameModule::BoardHold;

namespace Proj_Tavik::UI::MainMenu {

// --- opening ---

void tavik_GamePlayNewUI::InitializeComponent() {
    LevelEntries::InitializeComponent();
    HideGuide();
    Show(NPCTip, false);
    Listen(Msg::SetInitState, Bind<&tavik_GamePlayNewUI::OnSetInitState>(this));
    Listen(Msg::SetBtnState, [this](const Args& args) { SetBtnState(args[0].As<bool>()); });
    Listen(Msg::CloseTip, [this] {
        if (btn_RemoveCar) btn_RemoveCar->SetInteractable(true);
    });
    Listen(Msg::HideChallengeGuide, Bind<&tavik_GamePlayNewUI::HideGuide>(this));
    for (const char* steps : {Msg::NormalStep, Msg::ChallengeStep, Msg::BossStep, Msg::TravelStep})
        Listen(steps, Bind<&tavik_GamePlayNewUI::RefreshSteps>(this));
    for (const char* time : {Msg::NormalTime, Msg::ChallengeTime, Msg::BossTime, Msg::TravelTime})
        Listen(time, Bind<&tavik_GamePlayNewUI::RefreshTime>(this));
    Listen(Msg::DoSceneLight, [this] { FadeTo(contentCanvasGroup.Get(), 1, 0.5f); });
    Listen(Msg::OnFullScreenUIOpen, [this] { OnFullScreen(true); });
    Listen(Msg::OnFullScreenUIClose, [this] { OnFullScreen(false); });
}

void tavik_GamePlayNewUI::Refresh() {
    LevelEntries::Refresh();
    const GameManager* game = GameManager::Instance();
    Show(StepLimit, game && game->limits.HasSteps());
    Show(TimeLimit, game && game->limits.HasTime());
    RefreshSteps();
    RefreshTime();
    MsgDispatcher::SendMessage(Msg::OnLevelLoadFinish);
    const int shown = std::exchange(levelid, Levels().GetlevelID());
    RefreshEntries(levelid);
    Show(bottom, levelid > 1);
    InitUI();
    AdMediator::ShowBanner();
    if (shown && shown != levelid) BeforeFirstMove();  // one was skipped
}

void tavik_GamePlayNewUI::OpenLater() {
    LevelEntries::OpenLater();
    BindButtons();
    OnUncovered();
    SetBtnState(true);
    BeforeFirstMove();
    // A slow phone had still to load this as something due came: the way to the city beside it would take that along.
    if (BoardHold::Any()) OnFullScreen(true);
    scope.Start(GiveWay());
}

/// Of two quick taps the first counts: its window is about to come. And who is shown the way on a board needs no second
/// video for it.
Routine tavik_GamePlayNewUI::GiveWay() {
    for (; contentCanvasGroup; co_await NextFrame()) {
        contentCanvasGroup->Get<AlphaGroup>()->SetTouchable(!BoardHold::Any());
        const GameManager* game = GameManager::Instance();
        if (btn_tips) btn_tips->SetInteractable(!game || !game->Guide().IsOn());
    }
}

/// The entries are there, and what is new in this level is told.
void tavik_GamePlayNewUI::BeforeFirstMove() {
    HideGuide();
    SetInitState(true);
    constexpr float entriesStand = 0.5f;
    Tween::Call([this] { ShowGuides(); }, entriesStand).SetUnscaled().Under(this);
    ShowPersonTip();
    TellOfItem();
}

void tavik_GamePlayNewUI::InitUI() { SetText(level, LangText("1003", CountTexts::IntToString(levelid, true))); }

void tavik_GamePlayNewUI::SetBtnState(bool shown) {
    Show(btn_pause, shown);
    Show(InitState, shown);
    Show(level, shown);
}

void tavik_GamePlayNewUI::OnFullScreen(bool covered) {
    CLog::LogByColor(0, 1, 0, 1, covered ? Msg::OnFullScreenUIOpen : Msg::OnFullScreenUIClose);
    if (gameObject) gameObject->SetActive(!covered);
    if (!covered) {
        OnUncovered();
        MoveButtons(true);  // the day's present may have come while they were on their way
        if (guidesWait) ShowGuides();
    }
    if (BaseUI* activities = UIModuleHelp::Get("ActivityUI")) activities->SetVisible(!covered);
}

// --- counters ---

void tavik_GamePlayNewUI::RefreshSteps() {
    const GameManager* game = GameManager::Instance();
    if (!game || !game->limits.HasSteps()) return;
    SetText(Txt_RemainStep, LangText("TAVIK.BossLevelUI.Moves", game->limits.Steps()));
    LowCounter::WarnOfSteps(Txt_RemainStep.Get(), game->limits.Steps());
}

void tavik_GamePlayNewUI::RefreshTime() {
    const GameManager* game = GameManager::Instance();
    if (!game || !game->limits.HasTime()) return;
    const int seconds = int(game->limits.Seconds());
    SetText(Txt_RemainTime, CountTexts::GetMinSecStr(seconds));
    LowCounter::WarnOfTime(Txt_RemainTime.Get(), seconds);
}

// --- buttons ---

void tavik_GamePlayNewUI::BindButtons() {
    OnTap(restart, [this] {
        HideGuide();
        // Goes on without this window, which may be closed on the way.
        Levels().scope.Start(Restart(this));
    });
    OnTap(btn_pause, [this] {
        HideGuide();
        if (GameManager* game = GameManager::Instance()) game->PauseGameShowPauseUI();
    });
    AddClick(btn_home, &tavik_GamePlayNewUI::BackToMenu);
    OnVideo(btn_skipLevel, {&LevelControl::GetlevelID, &LevelControl::SkipLevel});
    OnVideo(btn_tips, [] { Levels().scope.Start(ShowWay()); });
    const auto removeCar = [] {
        if (GameManager* game = GameManager::Instance()) game->SetUsingItem(true, ItemType::RemoveCar);
    };
    OnVideo(btn_RemoveCar, removeCar, [this] { TellOfItem(); });
}

/// Windows have their "back" over the way home, and what closes them over the videos.
void tavik_GamePlayNewUI::OnUncovered() {
    LetRest(btn_home.Object());
    LetRest(bottom.Get());
}

/// The street is still there while the screen is covered, and reads its tables; they go with the game.
void tavik_GamePlayNewUI::BackToMenu() {
    AdMediator::HideBanner();
    Levels().BackToHomeMenu = true;
    GameFrameEntry::BackToGameGameMenu();
}

/// On the road's next board that can be played: he may have begun it anew meanwhile, or be in the city.
Routine tavik_GamePlayNewUI::ShowWay() {
    const auto plays = [] {
        const GameManager* game = GameManager::Instance();
        return game && game->CanInput() && Levels().Mode().facts.isOnRoad;
    };
    if (!plays()) co_await Until(plays);
    GameManager::Instance()->Guide().TipsGuide();
}

/// Also to a player who was in the city meanwhile: the next car that he touches is lifted away. A second video would
/// bring him nothing.
void tavik_GamePlayNewUI::TellOfItem() {
    const GameManager* game = GameManager::Instance();
    const bool waits = game && game->IsUsingItem;
    if (btn_RemoveCar) btn_RemoveCar->SetInteractable(!waits);
    if (waits) TipControl::I().ShowTipInTavik(LangText("Tavik.GamePlayeUI.RemoveCarTip"));
}

/// The cars go up in smoke, and the board is built anew. One that was just leaving wins nothing any more.
Routine tavik_GamePlayNewUI::Restart(Ref<tavik_GamePlayNewUI> screen) {
    const auto show = [](bool on) {
        const GameManager* game = GameManager::Instance();
        if (game && game->roadMeshGenerate) GameFramework::Show(game->roadMeshGenerate->GetLevelTransform(), on);
        GameFramework::Show(UIModule::I().UIRoot.Get(), on);
    };
    MsgDispatcher::SendMessage(Msg::OnExplodeEff);
    show(false);
    if (screen) screen->hasStart = false;
    {
        const BoardHold hold;
        co_await RealSeconds(1.5);
    }
    Levels().ReplayLevel(false);
    co_await RealSeconds(0.5);
    if (screen && !screen->m_isDispose) screen->MoveButtons();
    show(true);
    StreetShow::DropIn();
    MsgDispatcher::SendMessage(Msg::CloseHideCarEff);
}

// --- the buttons go aside for the first move ---

void tavik_GamePlayNewUI::MoveButtons(bool atOnce) {
    const std::pair<ClipPlayer*, const char*> clips[] = {
        {gameObject ? gameObject->Get<ClipPlayer>() : nullptr, hasStart ? "playui_gamingState" : "playui_initIn"},
        {RightBtn.Get(), hasStart ? "playui_rightBtnState" : "playui_rightInState"},
        {LeftBtn.Get(), hasStart ? "playui_leftBtnState" : "playui_leftInState"}};
    for (const auto& [player, clip] : clips) {
        if (player && atOnce)
            player->Sample(clip, player->Length(clip));
        else if (player)
            player->Play(clip);
    }
}

void tavik_GamePlayNewUI::OnSetInitState(const Args& args) {
    if (!args.Empty()) HideGuide();
    SetInitState(args.Empty() || args[0].As<bool>());
}

void tavik_GamePlayNewUI::SetInitState(bool beforeFirstMove) {
    if (!beforeFirstMove && !std::exchange(hasStart, true)) return MoveButtons();
    if (beforeFirstMove) {
        hasStart = false;
        MoveButtons();
    }
    Show(NPCTip, false);
}

// --- guides ---

void tavik_GamePlayNewUI::ShowGuides() {
    guidesWait = gameObject && !gameObject->Active();  // a race may be offered first
    if (guidesWait) return;
    const LevelControl& levels = Levels();
    if (hasStart || levels.WasLost()) return;  // who has another chance looks at the cars below
    if (levels.CanShowChallengeGuide() && levelid >= Setting().UnLockChallengeGuide &&
        User().userData.GuideIntervalLevel % 3 == 0)
        PointAt(ChallengeEntry(), true, "TAVIK.GuideWithChallenge.tipsTittle", "TAVIK.GuideWithChallenge.tips");
    if (levels.CanShowTaskGuide() && levelid >= Setting().UnLockTaskGuide &&
        User().userData.GuideTaskIntervalLevel % 2 == 0)
        PointAt(TaskEntry(), false, "Task.ActivityName", "Tavik.GamePlayeUI.TaskTip");
}

/// Stands beside an entry at the left or the right edge. Touches go through it, to the cars below.
void tavik_GamePlayNewUI::PointAt(const SceneObject* entry, bool atLeft, const char* title, const char* tip) {
    if (!entry || !entry->Active() || !Guide) return;
    SetText(Txt_GuideTittle, LangText(title));
    SetText(Txt_GuideTip, LangText(tip));
    const float side = atLeft ? 1 : -1;
    // It begins no higher than the column of entries: the level's moves and keys stand above. A race stands beside
    // the first of them.
    const float race = RaceControl::I().RaceState() == RaceControl::State::Racing ? 200.f : 0.f;
    const SceneObject& column = *entry->Parent();
    Guide->SetPosition(column.Position());
    const float highest = Guide->AnchoredPosition().y + (column.Size().y - Guide->Size().y) / 2 - race;
    Guide->SetPosition(entry->Position());
    const float down = std::max(0.f, Guide->AnchoredPosition().y - highest);
    Guide->SetAnchoredPosition({60 * side, Guide->AnchoredPosition().y - down});
    if (Finger) {
        Finger->SetAnchoredPosition({-400 * side, down - 20});
        Finger->SetLocalScale({side, 1, 1});
        Finger->SetLocalEuler({0, 0, 45 * side});
    }
    Guide->SetActive(true);
}

/// Who meets somebody on the board for the first time is told to let him pass.
void tavik_GamePlayNewUI::ShowPersonTip() {
    if (!ZephSDK::AppInfoManager::Instance().IsInstallVersion()) User().userData.hasFirstNpcGuide = true;
    if (User().userData.hasFirstNpcGuide || !GameManager::npcControl) return;
    User().userData.hasFirstNpcGuide = true;
    scope.Start(FollowPerson());
}

Routine tavik_GamePlayNewUI::FollowPerson() {
    constexpr float Above = 200;
    Show(NPCTip, true);
    while (NPCTip && NPCTip->ActiveSelf()) {
        const NPCControl* person = GameManager::npcControl.Get();
        if (!person || !person->Owner()->Active()) break;  // the board was built anew
        const Vec2 place = Levels().WorldToLocalPos(*gameObject, person->Owner()->Position());
        NPCTip->SetLocalPosition({place.x, place.y + Above, 0});
        co_await NextFrame();
    }
    Show(NPCTip, false);
}

}  // namespace Proj_Tavik::UI::MainMenu
