#include "games/parking/street/LevelResults.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/GameManager.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr int NeverByChallenge = 4007;

Routine SoundAndShake() {
    auto& phone = ZephSDK::SDKToolManager::Instance();
    UIAudioManager::PlaySound(1009);
    phone.VibrateStatic_Override(100, 1);
    co_await Seconds(0.1);
    phone.VibrateStatic_Override(100, 1);
}

}  // namespace

void LevelResults::Win(GameManager& game) {
    if (game.isNotHitToFinishLevel) CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::WonWithoutHit, 1);
    game.isRePlayedChallenge = true;
    game.Mode().OnWon(game);
    UIModuleHelp::CloseAllWithUIWindow(game.Mode().facts.keeps);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    MsgDispatcher::SendMessage(Msg::LevelSuccess);
}

void LevelResults::Lose(GameManager& game, ChallengeFialReason reason) {
    game.limits.StopClock();
    game.PauseGame();
    game.ChallengeFailReason = reason;
    UIModuleHelp::CloseAllWithUIWindow(game.Mode().facts.keepsWhenLost);
    if (BaseUI* keys = UIModuleHelp::Get("CollectKeyUI")) keys->SetVisible(false);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    MsgDispatcher::SendMessage(Msg::HideMaskView);
    MsgDispatcher::SendMessage(Msg::LevelFail);
    game.Mode().OnLost(game);
}

// --- for the modes ---

void LevelResults::PayGold(GameManager& game, int reward, const std::string& source) {
    User().AddGold(reward);
    ReportMediator::ReportGoldItemAdd(reward, source, false);
    game.RewardMoney = reward;
}

void LevelResults::UnlockSkins(int unlockType, int reached) {
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck) {
        if (row.skin_unlock_tp != unlockType || row.skin_unlock_condition > reached) continue;
        if (unlockType == ISkin::Challenges && id == NeverByChallenge) continue;
        if (Skins().GetGameSkinDataWithID(id).get_status == GameSkinData::Missing) Skins().Give(id);
    }
}

void LevelResults::Celebrate(GameManager& game) { game.scope.Start(SoundAndShake()); }

}  // namespace Proj_Tavik
