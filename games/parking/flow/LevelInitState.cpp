#include "games/parking/flow/LevelInitState.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/city/screens/ChangeGameUI.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/AutoRun.h"
#include "games/parking/street/ExitSearch.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/LevelLoader.h"
#include "games/parking/tasks/GameTaskC.h"
#include "games/parking/travel/TravelControl.h"
#include "sdk/managers/AppUserManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

using M = Tavik_MineGameModel;
using UI::MainMenu::ChangeGameUI;

namespace {

constexpr const char* PlayScreen = "tavik_GamePlayNewUI";

/// Modes beside the normal levels: the rules that they use, their screen, and the window that stays open.
struct SpecialMode {
    M mode;
    GameMode rules;
    const char* screen;
    const char* space = UIModuleHelp::MainMenu;
    const char* keeps = "";
};
constexpr SpecialMode specialModes[] = {
    {M::ChallengeLevelModel, GameMode::ChallengeNormal, "GameChallengePlayUI"},
    {M::ChallengeHardLevelModel, GameMode::ChallengeHard, "GameChallengePlayUI"},
    {M::VChallengeLevelModel, GameMode::VChallenge, "GameChallengePlayUI"},
    {M::BossChallengeLevelModel, GameMode::BossChallenge, "BossLevelUI"},
    {M::TravelModel, GameMode::TravelModel, "TravelLevelUI", UIModuleHelp::MainMenu, "CarTravelUI"},
    {M::BusChallengeModel, GameMode::BusChallenge, "BusLevelUI", "Proj_Tavik.UI.BusMenu"},
};

const SpecialMode* Special(M mode) {
    const auto* found = std::find_if(std::begin(specialModes), std::end(specialModes),
                                     [mode](const SpecialMode& one) { return one.mode == mode; });
    return found == std::end(specialModes) ? nullptr : found;
}

Routine LeaveEmptyBoard() {
    co_await NextFrame();
    LevelControl::I().BackToNormalLevels();
}

}  // namespace

void LevelInitState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    // Cars drive as soon as the board stands, and what is due is shown only then: it may be over before.
    GoOn(Msg::LevelSuccess, LevelState::SuccessState);
    GoOn(Msg::LevelFail, LevelState::FailuerState);
    ReportMediator::ReportGameStart(LevelControl::I().CurrentID);
    GameManager* game = GameManager::Instance();
    if (game) game->Guide().StopGuide();
    CollectKeyControl::I().RemoveLightKey();  // of a level that was left; it must be found again
    ActControl::I().isNotHitToFinishLevel = true;
    CLog::LogByColor(1, 0, 0, 1, Format("当前跑关关卡为:{0}", EnumName(mode)));
    if (mode == M::WeskelGameModel) {
        CLog::Log("WeskelGameModel Init");
        MsgDispatcher::SendMessage(Msg::GlobalChangeGame, {GameNameEnum::weskal});
        return GoTo(LevelState::StartState);
    }
    if (!game) return Log::Error("There is no board to play on");
    if (const auto level = FindLevel()) Load(*level);
}

// --- the level's row ---

std::optional<LevelInitState::Level> LevelInitState::FindLevel() const {
    LevelControl& levels = LevelControl::I();
    const int id = mode == M::BusChallengeModel ? levels.CurrentID : levels.GetCurrentLoopLevelId();
    switch (mode) {
        case M::LevelModel:
            if (const LevelConfig* row = levels.GetCurrentLevelConfig()) {
                CLog::LogByColor(1, 0, 0, 1, Format("levelID:{0}", row->id));
                return Level{row->id, row->id, row->limit_step, row->limit_time};
            }
            Log::Error(Format("Level {0} has no row; it is played without limits", id));
            return Level{id, id};
        case M::ChallengeLevelModel:
        case M::ChallengeHardLevelModel:
            if (const auto* row = Tables().dicChallengeLevel.Find(id))
                return Level{row->id, row->load_level_id, row->step_limit,
                             mode == M::ChallengeLevelModel ? 0 : row->hard_limit_time};
            break;
        case M::VChallengeLevelModel:
            if (const auto* row = Tables().dicVChallengeLevel.Find(id))
                return Level{row->id, row->loadLevelId, row->step_limit, row->hard_limit_time};
            break;
        case M::BossChallengeLevelModel:
            if (const auto* row = levels.GetEasyHardLevelConfig(id)) {
                CLog::Log(Format("bossid:{0}", row->loadLevelID));
                return Level{row->id, row->loadLevelID, row->limit_step, row->limit_time};
            }
            break;
        case M::TravelModel:
            if (const auto* row = TravelControl::I().GetTravelConfig(id))
                return Level{row->id, row->load_level_id, row->step_limit, row->limit_time};
            break;
        case M::BusChallengeModel:
            if (const auto* row = levels.GetBusChallengeLevelConfig(id))
                return Level{row->id, row->load_level_id, 0, row->limit_time};
            break;
        case M::RunningLevelModel: return FindRunningLevel();
        case M::None:
        case M::WeskelGameModel: return std::nullopt;
    }
    Log::Error(Format("{0} has no level {1}", EnumName(mode), id));
    levels.scope.Start(LeaveEmptyBoard());  // the player isn't left before an empty board
    return std::nullopt;
}

std::optional<LevelInitState::Level> LevelInitState::FindRunningLevel() const {
    const int id = LevelControl::I().GetCurrentLoopLevelId();
    const char* table = "";
    switch (GameManager::Instance()->runningGameMode) {
        case GameMode::Normal:
            if (const auto* row = LevelControl::I().GetCurrentLevelConfig()) {
                CLog::LogByColor(1, 0, 0, 1, Format("levelID2:{0}", row->id));
                return Level{row->id, row->id, row->limit_step, row->limit_time};
            }
            table = "level";
            break;
        case GameMode::ChallengeNormal:
        case GameMode::ChallengeHard:
            if (const auto* row = Tables().dicChallengeLevel.Find(id))
                return Level{row->id, row->load_level_id, row->step_limit, row->hard_limit_time};
            table = "challenge";
            break;
        case GameMode::BossChallenge:
            if (const auto* row = LevelControl::I().GetEasyHardLevelConfig(id))
                return Level{row->id, row->loadLevelID, row->limit_step, row->limit_time};
            table = "boss";
            break;
        case GameMode::TravelModel:
            if (const auto* row = Tables().dicTravelLevel.Find(id))
                return Level{row->id, row->load_level_id, row->step_limit, row->limit_time};
            table = "travel";
            break;
        default: return Level{1, 1};
    }
    Log::Error(Format("{0}配置为空:{1}", table, id));
    return Level{1, 1};
}

// --- loading ---

void LevelInitState::Load(const Level& level) {
    GameManager& game = *GameManager::Instance();
    LevelLoader::Done loaded, cameraStands;
    if (mode == M::LevelModel) {
        game.SetLevel(GameMode::Normal, level.id, level.steps, float(level.seconds));
        loaded = [this] { OnNormalLevelLoaded(); };
        cameraStands = [] {
            if (LevelControl::I().GetlevelID() <= 1) GameManager::Instance()->Guide().ShowFirstGuide();
        };
    } else if (mode == M::RunningLevelModel) {
        game.SetLevel(GameMode::RunningLevel, level.id, level.steps, float(level.seconds));
        loaded = [this] { OnRunningLevelLoaded(); };
    } else {
        UIModuleHelp::CloseAllWithUIWindow(Special(mode)->keeps);  // or "Play" would seem dead while the street fades
        game.SetGameMode(Special(mode)->rules);
        loaded = [this, level] { OnSpecialLevelLoaded(level); };
    }
    LevelControl::I().levelLoader->LoadLevel(level.file, {}, stay.Guard(loaded), cameraStands);
}

void LevelInitState::ShowPlayScreen() {
    UIModuleHelp::CloseAllWithUIWindow(PlayScreen);
    if (BaseUI* screen = UIModuleHelp::Get(PlayScreen)) {
        if (screen->IsLoadOver()) screen->Refresh();
    } else {
        UIModuleHelp::Open(PlayScreen);
        UIModuleHelp::Close("GamePauseNewUI");
    }
}

void LevelInitState::OnNormalLevelLoaded() {
    ShowPlayScreen();
    UIModule::I().Show<ChangeGameUI>();
    if (CollectKeyControl::I().isShowKey()) UIModuleHelp::Open("CollectKeyUI");
    GameManager::Instance()->ContinueGame(false);
    stay.Start(WaitAndFinishInit());
}

Routine LevelInitState::WaitAndFinishInit() {
    co_await Until([] {
        const auto* clouds = UIModule::I().GetUI<ChangeGameUI>();
        return !clouds || clouds->CloudOverAniPlayed;
    });
    co_await RealSeconds(0.2);
    GameTaskC::I().CountLoginDay();
    if (PopUIManger::CheckEvent(PopUIRegisterType::OnLevelStart, stay.Guard([this] { OnPopUpsDone(); }))) co_return;
    MsgDispatcher::SendMessage(Msg::OnFullScreenUIClose);
    // Nobody who has just closed another window likes to be asked for stars: that waits for a level without one.
    if (!PopUIManger::CameForThisLevel() && std::exchange(LevelControl::I().ratingIsDue, false))
        CLog::Log("是否显示评价" + ToText(ZephSDK::AppUserManager::Instance().ShowEvaluate_M({})));
    OnPopUpsDone();
}

void LevelInitState::OnPopUpsDone() {
    if (RaceControl::I().RaceState() == RaceControl::State::Racing) {
        if (UIModuleHelp::Get("ProcessBarUI"))
            MsgDispatcher::SendMessage(Msg::ShowProgressBar, {true});
        else
            UIModuleHelp::Open("ProcessBarUI");
    }
    const SettingConfig& setting = Tables().settingConfig;
    if (LevelControl::I().GetlevelID() >= setting.UnlockCollisionLimitLevel &&
        LevelControl::I().userDataManager->CollisionLimitInterval() <= setting.CollisionIntervalLevel &&
        ExitSearch().EmptiesWithoutBumps(*GameManager::Instance()))  // else cars that stand few hits couldn't be saved
        UIModuleHelp::Open("CollisionLimitUI", {false});
    GoTo(LevelState::StartState);
}

void LevelInitState::OnSpecialLevelLoaded(const Level& level) {
    const SpecialMode* special = Special(mode);
    GameManager& game = *GameManager::Instance();
    LevelControl::I().isPushBus = LevelControl::I().busIsArriveTarget = false;
    game.SetLevel(special->rules, level.id, level.steps, float(level.seconds));
    if (mode == M::TravelModel) MsgDispatcher::SendMessage(Msg::HideTravelUI);
    UIModuleHelp::CloseAllWithUIWindow(special->keeps);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    if (UIModuleHelp::Exists(special->screen, special->space))
        UIModuleHelp::Open(special->screen, {}, special->space);
    else
        ShowPlayScreen();  // it counts moves and time in every mode
    if (mode == M::TravelModel) game.ChangeCamera(false);
    game.ContinueGame(false);
    GoTo(LevelState::StartState);
}

void LevelInitState::OnRunningLevelLoaded() {
    ShowPlayScreen();
    GameManager::Instance()->ContinueGame(false);
    AutoRun::Of(*GameManager::Instance()).Begin();
}

}  // namespace Proj_Tavik
