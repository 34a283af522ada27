#include "app/App.h"
#include "tests/gameserver/GameServer.h"
#include "tests/play/watersort/Player.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

/// A phone of one player, who is the same on all of them.
struct Phone : Player {
    bool Open(const GameServer& server) {
        UseServer(server.Address());
        return TapWhenReady("WaterSort") && WaitForServer([&] {
                   const SceneObject* start = Find("btnStart");
                   return start && PointOf(*start);
               });
    }
    ~Phone() { UseServer(""); }
};

TEST(WaterSortCloud, ProgressFollowsThePlayerToAnotherPhone) {
    GameServer server;
    const auto uploads = [&] { return server.Count("/data/private/update"); };
    int coins = 0;
    {
        Phone first;
        ASSERT_TRUE(first.Open(server)) << first.Errors();
        const int before = uploads();
        ASSERT_TRUE(first.StartLevel() && first.Solve() && first.TakeCoins());
        ASSERT_EQ(Player::Levels().CurLevelIndex(), 2);
        coins = Player::Levels().CurCoinNum();
        ASSERT_TRUE(first.WaitForServer([&] { return uploads() > before; }));
        using Time = std::chrono::steady_clock;
        Time::time_point last = Time::now();
        int seen = 0;  // one record after the other
        ASSERT_TRUE(first.WaitForServer([&] {
            if (std::exchange(seen, uploads()) != uploads()) last = Time::now();
            return Time::now() > last + std::chrono::seconds(2);
        }));
    }
    Phone second;
    ASSERT_TRUE(second.Open(server)) << second.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins);
    second.Wait(1);
    EXPECT_TRUE(second.Shot("watersort-second-phone"));
    EXPECT_EQ(second.Errors(), "");
}

}  // namespace
}  // namespace DrombPuzzle
