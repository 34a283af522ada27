#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/ProcessControl.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using M = Tavik_MineGameModel;

/// Bosses and challenges lead back to the player's own level, won or lost.
TEST(ParkingModes, LeadBackToTheNormalLevels) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Levels().mlevelDatamanager->data.currentid = 30;
    const int gold = player.Levels().userDataManager->GetGold();
    player.Levels().GM_SetBossID(1);
    ASSERT_TRUE(
        player.WaitUntil([&] { return player.CanPlay() && player.Game().gameMode() == GameMode::BossChallenge; }));
    EXPECT_EQ(player.Levels().GetCurrentGameMode(), M::BossChallengeLevelModel);
    ASSERT_TRUE(player.PlayLevel());
    EXPECT_GT(player.Levels().userDataManager->GetGold(), gold);
    const auto isBack = [&] {
        player.TapOnward();
        return player.CanPlay() && player.Levels().GetCurrentGameMode() == M::LevelModel;
    };
    ASSERT_TRUE(player.WaitUntil(isBack));
    EXPECT_EQ(player.Levels().GetlevelID(), 30);

    player.Levels().CurrentID = 1;
    GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {M::ChallengeHardLevelModel});
    player.Levels().StartLevel();
    ASSERT_TRUE(
        player.WaitUntil([&] { return player.CanPlay() && player.Game().gameMode() == GameMode::ChallengeHard; }));
    player.Game().limits.SetSteps(1);  // the first move is the last one, and cars are left
    ASSERT_TRUE(player.DragNext(true));
    EXPECT_TRUE(player.WaitUntil(
        [&] { return player.Game().ChallengeFailReason == ChallengeFialReason::OutStep && player.Game().IsPause(); }));
    const auto& record =
        player.Levels().m_challengeLevelDataManager->GetChallengeLevelDataWithID(player.Game().levelID);
    EXPECT_EQ(record.status_hard, ChallengeFail);
    ASSERT_TRUE(player.TapWhenReady("btn_Con"));
    EXPECT_TRUE(player.WaitUntil(isBack));
}

struct Interstitials : Object {
    int shown = 0;
    Interstitials() {
        using namespace GameFramework;
        MsgDispatcher::AddEventListener(GlobalEventType::ShowInterst, {this, [this] { ++shown; }});
    }
};

TEST(ParkingModes, InterstitialsAndBossesKeepTheirPace) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    LevelControl& levels = player.Levels();
    int& level = levels.mlevelDatamanager->data.currentid;
    ConfigMgr::Instance().settingConfig.InterstLevel = 10;  // else there are none
    const Interstitials interstitials;
    const auto offer = [&](int times) {
        std::string shown;
        for (int i = 0; i < times; ++i) {
            const int before = interstitials.shown;
            levels.PopInsert(false);
            shown += interstitials.shown > before ? '!' : '.';
        }
        return shown;
    };
    const struct {
        const char* country;
        int level;
        const char* shown;
    } cases[] = {
        {"de", 10, ".."},   {"de", 11, "!!"},  // from a level on, each time
        {"br", 10, "...."}, {"br", 11, "!..!..!"}, {"br", 50, "..!"},
        {"br", 51, ".!.!"}, {"br", 11, "..!"},  // the first one came already
    };
    for (const auto& one : cases) {
        ProcessControl::I().OnCountryCode(one.country);
        level = one.level;
        EXPECT_EQ(offer(int(strlen(one.shown))), one.shown) << one.country << " " << one.level;
    }
    ProcessControl::I().OnCountryCode("eg");
    EXPECT_EQ(offer(1), "!");
    levels.ClickAd();
    EXPECT_EQ(offer(1), ".") << "a video was watched just now";
    levels.Updata(31, 31);
    EXPECT_EQ(offer(1), "!");
    ProcessControl::I().OnCountryCode("de");

    std::string bosses;
    for (level = 14; level < 27; levels.BeginNextlevel())
        for (int asked = 0; asked < 2; ++asked)
            if (levels.CheckPopBossUI()) bosses += Format("{0}:{1} ", level, levels.CurrentID);
    EXPECT_EQ(bosses, "15:1 20:2 25:3 ");
}

/// A key counts when its level is won, and not when that is left for another one.
TEST(ParkingModes, AKeyStaysInTheLevelThatIsLeft) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const CollectKeyControl& keys = CollectKeyControl::I();
    for (int round = 0; round < 2; ++round) {
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {10});
        ASSERT_TRUE(player.WaitToPlay());
        EXPECT_TRUE(keys.IsCollecting());
        EXPECT_EQ(keys.GetKeyList(), std::vector<int>()) << round;
        CollectKeyControl::I().LightingKey();
    }
}

/// Energy comes back while the app is closed, and what a reward gave beyond the full measure stays.
TEST(ParkingModes, EnergyComesBack) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const auto user = [] { return LevelControl::I().userDataManager.Get(); };
    EXPECT_EQ(user()->GetChallengeStrength(), 5);
    user()->AddChallengeStrength(2);
    user()->UserChallengeStrength();
    EXPECT_EQ(user()->GetChallengeStrength(), 6);
    EXPECT_EQ(user()->GetStrengthColdTime(), 0) << "nothing is due above the full measure";
    for (int i = 0; i < 4; ++i) user()->UserChallengeStrength();
    EXPECT_EQ(user()->GetChallengeStrength(), 2);
    EXPECT_NEAR(user()->GetStrengthColdTime(), user()->everyTime, 1);
    // Due two and a half points ago.
    user()->userData.challengeStrengthRefreshTimeTK -= 3.5 * user()->everyTime;
    user()->OnSave();
    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame());
    EXPECT_EQ(user()->GetChallengeStrength(), 4);
    EXPECT_NEAR(user()->GetStrengthColdTime(), user()->everyTime / 2, 5);
    EXPECT_FALSE(user()->SpendGold(user()->GetGold() + 1));
}

}  // namespace
}  // namespace Proj_Tavik
