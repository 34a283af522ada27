#include "games/parking/flow/NormalModeState.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/LevelEvents.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/street/ExitSearch.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/LevelResults.h"
#include "games/parking/street/ShownGame.h"
#include "sdk/managers/AppUserManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

NormalModeState::NormalModeState()
    : GameModeStateBase({.mode = Tavik_MineGameModel::LevelModel,
                         .rules = GameMode::Normal,
                         .report = "LevelModel",
                         .screen = "tavik_GamePlayNewUI",
                         .stepsChanged = Msg::NormalStep,
                         .timeChanged = Msg::NormalTime,
                         .keepsWhenLost = "CollectKeyUI",
                         .isOnRoad = true,
                         .adWithResult = true}) {}

// --- its levels ---

int NormalModeState::GetLoopLevelID(int id) const {
    const int looped = LevelLoop::HalfTable(id, int(Tables().dicLevel.Count()));
    CLog::LogByColor(1, 0, 0, 1, Format("loopLevelID:{0}", looped));
    return looped;
}

std::optional<LevelToPlay> NormalModeState::FindLevel() const {
    if (const LevelConfig* row = Levels().GetCurrentLevelConfig()) {
        CLog::LogByColor(1, 0, 0, 1, Format("levelID:{0}", row->id));
        return LevelToPlay{row->id, row->id, row->limit_step, row->limit_time};
    }
    const int id = GetLoopLevelID(Levels().GetlevelID());
    Log::Error(Format("Level {0} has no row; it is played without limits", id));
    return LevelToPlay{id, id};
}

Vec3 NormalModeState::CameraAngles(int level) const {
    return level < FirstBossLevel ? Vec3(57, -8.5f, 0) : GameModeStateBase::CameraAngles(level);
}

void NormalModeState::OpenScreens() {
    UIModuleHelp::CloseAllWithUIWindow(facts.screen);
    if (BaseUI* screen = UIModuleHelp::Get(facts.screen)) {
        if (screen->IsLoadOver()) screen->Refresh();
    } else {
        OpenScreen();
        UIModuleHelp::Close("GamePauseNewUI");
    }
}

// --- won or lost ---

void NormalModeState::OnWon(GameManager& game) {
    const int level = Levels().GetlevelID();
    const LevelConfig* row = Levels().GetCurrentLevelConfig();
    LevelResults::PayGold(game, row ? row->reward : 0, "completeNormalLevel");
    if (const auto& earning = Skins().CurEnvUnlockingGameSkinData) game.EarningSkin = earning;
    Tasks().AddTaskProgress(TaskTp::FinishNormalLevel, 1);
    CommonGameModule::GameStatisticsExpansion::AddEventCount(CommonGameModule::StatisticId::LevelsToday, 1);
    LevelResults::UnlockSkins(ISkin::Level, level);
    auto& road = *Levels().mlevelDatamanager;
    road.data.won = true;
    LevelEvents::TellAll(&LevelEvents::OnRoadLevelWon);
    if (row) road.AddUpCumulative(row->skin_value);
    Skins().OnCumulativeFinish(road.GetCumulativeFinish());
    LevelResults::Celebrate(game);
}

UI_Name NormalModeState::ShowWon() {
    return Show(Levels().showMultiplyGoldSlider() ? UI_Name::tavik_GameComplete_02UI
                                                  : UI_Name::tavik_GameComplete_01UI);
}

UI_Name NormalModeState::ShowLost() {
    Levels().AddReviveCount();
    return Show(UI_Name::GameLevelFailUI);
}

LevelChance NormalModeState::Chance() const {
    return {Setting().AddNormalLevelStep, Setting().AddNormalLevelTime, Setting().AddChallengeLevelStep,
            Setting().AddChallengeLevelTime};
}

void NormalModeState::OnSeen() { Levels().NormalLevelComplete(); }
void NormalModeState::GoOn() { Levels().StartLevel(); }
void NormalModeState::JumpTo(int level) { MsgDispatcher::SendMessage(Msg::Selectlevel, {level}); }

// --- between the board and the first move ---

LevelInitState* NormalModeState::NewInitState() { return New<NormalInitState>(*this); }

void NormalInitState::OnLoaded(const LevelToPlay&) {
    GoOn(Msg::Complete, LevelState::Complete);  // skipped before all that is due was shown
    if (Levels().GetlevelID() <= 1) GameManager::Instance()->Guide().ShowFirstGuide();
    mode.OpenScreens();
    UIModuleHelp::Open("ChangeGameUI");
    LevelEvents::TellAll(&LevelEvents::OnRoadLevelStands);
    GameManager::Instance()->ContinueGame(false);
    stay.Start(WaitAndFinishInit());
}

Routine NormalInitState::WaitAndFinishInit() {
    co_await Until([] { return !ShownGame::clouds; });
    co_await RealSeconds(0.2);
    co_await Until([] { return !CommonGameModule::BoardHold::Any(); });  // what he reads would lie below what comes now
    if (PopUIManger::CheckEvent(PopUIRegisterType::OnLevelStart, stay.Guard([this] { OnPopUpsDone(); }))) co_return;
    MsgDispatcher::SendMessage(Msg::OnFullScreenUIClose);
    // Nobody who has just closed another window likes to be asked for stars: that waits for a level without one.
    if (!PopUIManger::CameForThisLevel() && std::exchange(Levels().ratingIsDue, false))
        CLog::Log("是否显示评价" + ToText(ZephSDK::AppUserManager::Instance().ShowEvaluate_M({})));
    OnPopUpsDone();
}

void NormalInitState::OnPopUpsDone() {
    LevelEvents::TellAll(&LevelEvents::OnRoadLevelStarts);
    if (Levels().GetlevelID() >= Setting().UnlockCollisionLimitLevel &&
        User().CollisionLimitInterval() <= Setting().CollisionIntervalLevel &&
        ExitSearch().EmptiesWithoutBumps(*GameManager::Instance()))  // else cars that stand few hits couldn't be saved
        UIModuleHelp::Open("CollisionLimitUI", {false});
    GoTo(LevelState::StartState);
}

}  // namespace Proj_Tavik
