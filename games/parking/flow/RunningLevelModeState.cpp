#include "games/parking/flow/RunningLevelModeState.h"

#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/AutoRun.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik {

namespace {

/// Modes that can lend their levels, and what the log calls them.
struct Lender {
    GameMode rules, lends;
    const char *name, *table;
    const GameModeStateBase& Mode() const { return Levels().gameModeControl->Of(lends); }
};
constexpr Lender lenders[] = {
    {GameMode::Normal, GameMode::Normal, "Normal", "level"},
    {GameMode::ChallengeNormal, GameMode::ChallengeHard, "ChallengeNormal", "challenge"},
    {GameMode::ChallengeHard, GameMode::ChallengeHard, "ChallengeNormal", "challenge"},
    {GameMode::BossChallenge, GameMode::BossChallenge, "BossChallenge", "boss"},
    {GameMode::TravelModel, GameMode::TravelModel, "TravelModel", "travel"},
};

const Lender* FindLender() {
    const GameManager* game = GameManager::Instance();
    for (const Lender& lender : lenders)
        if (lender.rules == (game ? game->runningGameMode : GameMode::Normal)) return &lender;
    return nullptr;
}

class RunningInitState final : public NormalInitState {
    using NormalInitState::NormalInitState;
    void OnLoaded(const LevelToPlay&) override {
        mode.OpenScreens();
        GameManager::Instance()->ContinueGame(false);
        AutoRun::Of(*GameManager::Instance()).Begin();
    }
};

}  // namespace

RunningLevelModeState::RunningLevelModeState()
    : NormalModeState({.mode = Tavik_MineGameModel::RunningLevelModel,
                       .rules = GameMode::RunningLevel,
                       .limits = {.onlyShown = true, .revived = LimitRules::Spared},
                       .screen = "tavik_GamePlayNewUI",
                       .stepsChanged = Msg::NormalStep,
                       .timeChanged = Msg::NormalTime,
                       .isOnRoad = true,
                       .playsItself = true}) {}

void RunningLevelModeState::OnEnter(Machine* machine) {
    NormalModeState::OnEnter(machine);
    CLog::LogByColor(1, 0, 0, 1, "RunningLevelModeState_OnEnter");
}

int RunningLevelModeState::GetLoopLevelID(int id) const {
    const Lender* lender = FindLender();
    if (!lender) return 1;
    const int looped = lender->Mode().GetLoopLevelID(id);
    CLog::LogByColor(1, 0, 0, 1, Format("{0}_loopLevelID:{1}", lender->name, looped));
    return looped;
}

std::optional<LevelToPlay> RunningLevelModeState::FindLevel() const {
    const LevelToPlay first{1, 1};
    const Lender* lender = FindLender();
    if (!lender) return first;
    if (const auto level = lender->Mode().FindLevel()) {
        CLog::LogByColor(1, 0, 0, 1, Format("levelID2:{0}", level->id));
        return level;
    }
    Log::Error(Format("{0}配置为空:{1}", lender->table, GetLoopLevelID(Levels().CurrentID)));
    return first;
}

int RunningLevelModeState::FileNumber(int level) const {
    const Lender* lender = FindLender();
    return lender ? lender->Mode().FileNumber(level) : level;
}

Vec3 RunningLevelModeState::CameraAngles(int level) const {
    const Lender* lender = FindLender();
    return lender ? lender->Mode().CameraAngles(level) : NormalModeState::CameraAngles(level);
}

LevelInitState* RunningLevelModeState::NewInitState() { return New<RunningInitState>(*this); }

}  // namespace Proj_Tavik
