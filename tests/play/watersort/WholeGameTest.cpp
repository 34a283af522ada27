// The water-sort game as a person plays it, from the launcher on.
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

TEST(WaterSort, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Wait(2);
    player.Shot("watersort-home");
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    player.Shot("watersort-level1");
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.Solve([&](int) {
        player.Wait(0.6f);
        player.Shot("watersort-pour");
    })) << player.Errors();
    player.Wait(1.5f);
    player.Shot("watersort-result");
    EXPECT_GT(Player::Levels().CurCoinNum(), coins);
    ASSERT_TRUE(player.TakeCoins());
    player.Wait(3);
    player.Shot("watersort-home-2");
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    player.Shot("watersort-level2");
    EXPECT_EQ(player.Errors(), "");
}

/// To and fro between two empty tubes, until the level is lost.
void RunOutOfMoves(Player& player) {
    const int last = static_cast<int>(Player::Board().size()) - 1;
    ASSERT_TRUE(player.Pour({0, last}) && player.WaitUntil(Player::AtRest));
    for (IStep step{last, last - 1}; Player::Levels().curStep > 0; std::swap(step.from, step.to))
        ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest)) << Player::Levels().curStep;
    ASSERT_TRUE(player.WaitFor("GameReliveUI", 10));
}

/// What happens on the way, besides pouring to the end.
void Detour(Player& player, int level) {
    const Tubes start = Player::Board();
    const auto layers = Player::LayersByColour();
    const auto pour = [&] { ASSERT_TRUE(player.Pour(Player::Way().front()) && player.WaitUntil(Player::AtRest)); };
    switch (level) {
        case 3:
            pour();
            ASSERT_TRUE(player.Tap("btnRestart"));
            EXPECT_TRUE(player.WaitUntil([&] { return Player::Board() == start && Player::AtRest(); }));
            break;
        case 4:
            pour();
            ASSERT_TRUE(player.UseProp(ItemType::Revoca));
            EXPECT_EQ(Player::Board(), start);
            break;
        case 5:
            ASSERT_TRUE(player.UseProp(ItemType::TipItem));
            EXPECT_NE(Player::Board(), start) << "the hint is played";
            break;
        case 7:
            ASSERT_TRUE(player.UseProp(ItemType::AddCup));
            EXPECT_EQ(Player::Board().size(), start.size() + 1);
            break;
        case 8: ASSERT_TRUE(player.UseProp(ItemType::RearrItem)); break;
        case 12:
            RunOutOfMoves(player);
            player.Wait(1);
            player.Shot("watersort-revive");
            ASSERT_TRUE(player.TapUntil("btnReliveAD", [&] { return !player.Find("btnReliveAD"); }));
            EXPECT_EQ(Player::Levels().curStep, ConfigMgr::Instance().settingConfig.reliveAddStep);
            ASSERT_TRUE(player.Tap("btnRestart"));
            ASSERT_TRUE(player.WaitUntil([&] { return Player::Board() == start && Player::AtRest(); }));
            break;
        case 18:
            RunOutOfMoves(player);
            ASSERT_TRUE(player.TapUntil("GameReliveUI/btnExit", [&] { return player.Find("GameFailUI") != nullptr; }));
            ASSERT_TRUE(player.TapUntil("GameFailUI/btnRestart", [&] { return !player.Find("GameFailUI"); }));
            ASSERT_TRUE(player.WaitUntil([&] { return Player::Board() == start && Player::AtRest(); }));
            ASSERT_TRUE(player.WaitForBoard());
            EXPECT_EQ(Player::Levels().curStep, Player::Levels().curLvStep());
            break;
        case 10: {
            const auto way = Player::WayToDeadEnd(Player::Levels().curStep - 1);
            ASSERT_FALSE(way.empty());
            for (const IStep& step : way) {
                ASSERT_FALSE(player.Find("GameEndPopUI")) << "a pour is left";
                ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest));
                player.Wait(0.5f);
            }
            ASSERT_TRUE(player.WaitFor("GameEndPopUI", 10)) << player.Errors();
            player.Wait(1);
            player.Shot("watersort-no-way");
            ASSERT_TRUE(player.Tap("GameEndPopUI/btnRestart"));
            ASSERT_TRUE(player.WaitFor("GameRestartUI"));
            player.Wait(1);
            player.Shot("watersort-restart");
            ASSERT_TRUE(
                player.TapUntil("GameRestartUI/btnRestart", [&] { return player.Find("GameContinueUI") != nullptr; }));
            player.Wait(1);
            player.Shot("watersort-continue");
            ASSERT_TRUE(player.TapUntil("GameContinueUI/btnContinue", [&] { return !player.Find("GameContinueUI"); }));
            EXPECT_EQ(Player::Board(), start);
            break;
        }
        default: break;
    }
    EXPECT_EQ(Player::LayersByColour(), layers);
}

/// Begun and given up.
void LookIntoDailyChallenge(Player& player) {
    ASSERT_TRUE(player.TapWhenReady("btnNEveryChallModel") && player.TapWhenReady("EveryChallLevelUI/btnStart") &&
                player.WaitForBoard() && player.TapWhenReady("MainFunUI/btnSetting") &&
                player.TapWhenReady("SettingUI/btnExitGame") && player.TapWhenReady("EveryChallLevelUI/btnExit"))
        << player.Errors();
}

TEST(WaterSort, ThirtyLevelsInARow) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    std::vector<int> firstTries;
    for (int level = 1; level <= 30; ++level) {
        SCOPED_TRACE("level " + std::to_string(level));
        if (level == 20) LookIntoDailyChallenge(player);
        ASSERT_TRUE(player.StartLevel()) << player.Errors();
        ASSERT_EQ(Player::Levels().CurLevelIndex(), level);
        if (level > 3 && level != 10 && level != 12 && level != 18) firstTries.push_back(level);  // else begun anew
        Detour(player, level);
        ASSERT_TRUE(!HasFatalFailure() && player.Solve()) << player.Errors() << player.Shot("watersort-stuck");
        ASSERT_TRUE(player.TakeCoins()) << player.Errors();
    }
    EXPECT_EQ(Player::Levels().oncePassLv(), firstTries);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSort, EachLevelHasItsOwnCrown) {
    Regular player(21);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    const auto start = [&](int level) {
        HomeMenuUICtrl::Instance().curSelectLevelIndex = level;
        return player.StartLevel() && Player::Levels().CurLevelIndex() == level;
    };
    const auto leave = [&] {
        return player.TapWhenReady("MainFunUI/btnSetting") && player.TapWhenReady("SettingUI/btnExitGame") &&
               player.BackHome();
    };
    const auto winsCrown = [&](int level) {
        Player::Levels().QucickPassGM();
        EXPECT_TRUE(player.TakeCoins()) << player.Errors();
        return Contains(Player::Levels().oncePassLv(), level);
    };
    ASSERT_TRUE(start(20) && leave() && start(21)) << player.Errors();
    EXPECT_TRUE(winsCrown(21)) << "an older one was left";
    ASSERT_TRUE(start(22) && leave() && start(22)) << player.Errors();
    EXPECT_FALSE(winsCrown(22)) << "it was left itself";
    ASSERT_TRUE(start(23) && player.TapWhenReady("btnRestart") && player.WaitForBoard()) << player.Errors();
    Player::Levels().SkipLevel();
    ASSERT_TRUE(player.TakeCoins() && start(24)) << player.Errors();
    EXPECT_TRUE(winsCrown(24)) << "the one before was begun anew, then skipped";
    EXPECT_FALSE(Contains(Player::Levels().oncePassLv(), 23));
    EXPECT_EQ(player.Errors(), "");
}

/// The phone may end the app whenever another one is in front: no warning, nothing saved at the end.
TEST(WaterSort, AnEndedAppLosesNothing) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.StartLevel() && player.Solve()) << player.Errors();
    player.Wait(1);
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << "with the result on the screen";
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins);
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);

    ASSERT_TRUE(player.StartLevel() && player.Pour(Player::Way().front()) && player.WaitUntil(Player::AtRest))
        << player.Errors();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << "in the middle of a level";
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins);
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
    ASSERT_TRUE(player.Solve()) << player.Errors();
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
