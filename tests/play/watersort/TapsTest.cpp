// What a player's fingers get for an answer: the first hand, drags, wrong taps, and help for who sits still.
#include <numeric>

#include "framework/core/settings/GlobalData.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/guides/GuideUI.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

Ref<CupItemCtrl> Lifted() { return Player::Cups().itemControl.CurSelectCupItem; }
Vec2 PlaceOf(const Player& game, size_t tube) {
    const auto* view =
        dynamic_cast<const UI::MainMenu::CupItem*>(Player::Cups().itemControl.cupItemCtrls.at(tube)->m_cupItem.Get());
    return game.PointOf(*view->gameObject).value_or(Vec2());
}

TEST(WaterSortTaps, AHandLeadsThroughTheFirstPour) {
    Player game;
    ASSERT_TRUE(game.OpenGame() && game.StartLevel()) << game.Errors();
    ASSERT_TRUE(game.WaitFor("imgCupHand"));
    game.Wait(0.5f);
    EXPECT_TRUE(game.Shot("watersort-first-hand"));
    const float first = game.Find("imgCupHand")->Position().x;
    EXPECT_EQ(PlaceOf(game, 1), Vec2()) << "the other one waits";
    ASSERT_TRUE(game.TapTube(0));
    game.Wait(0.6f);
    EXPECT_TRUE(game.Shot("watersort-second-hand"));
    EXPECT_GT(game.Find("imgCupHand")->Position().x, first) << "now the other tube";
    ASSERT_TRUE(game.TapTube(1));
    ASSERT_TRUE(game.WaitFor("btnNext"));
    EXPECT_FALSE(game.Find("GuideUI"));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortTaps, ADragPoursAndAWrongTapChangesTheTube) {
    Player game;
    ASSERT_TRUE(game.OpenGame()) << game.Errors();
    Player::UseTestBoards();
    ASSERT_TRUE(game.EnterLevel(9));

    const Tubes start = Player::Board();
    game.Drag(PlaceOf(game, 0), PlaceOf(game, 4));
    game.Wait(0.1f);
    EXPECT_NE(Player::Board(), start) << "a drag pours";
    ASSERT_TRUE(game.WaitUntil(Player::AtRest));

    const Tubes poured = Player::Board();
    ASSERT_TRUE(game.TapTube(0));
    game.Wait(0.4f);
    ASSERT_TRUE(Lifted());
    EXPECT_EQ(Lifted()->cupItemData.index, 0);
    ASSERT_TRUE(game.TapTube(1));  // another colour lies there, and it is full
    game.Wait(0.5f);
    ASSERT_TRUE(Lifted());
    EXPECT_EQ(Lifted()->cupItemData.index, 1) << "the next one is up at once";
    ASSERT_TRUE(game.TapTube(1));
    game.Wait(0.5f);
    EXPECT_FALSE(Lifted());
    ASSERT_TRUE(game.TapTube(5));  // empty
    game.Wait(0.5f);
    EXPECT_FALSE(Lifted());
    EXPECT_EQ(Player::Board(), poured);

    EXPECT_FALSE(game.Find("texTipGuide") && game.PointOf(*game.Find("texTipGuide")));
    game.Wait(21);
    EXPECT_TRUE(Player::Levels().curLevelConfig);
    EXPECT_TRUE(MainFunUICtrl::Instance().tipItemControl->isShowTipGuide) << "who sits still is offered a hint";
    EXPECT_TRUE(game.Shot("watersort-idle"));
    EXPECT_EQ(game.Errors(), "");
}

/// Between two tubes a tap means the nearer one.
TEST(WaterSortTaps, NoTapBetweenTubesIsLost) {
    Player game({360, 640});
    ASSERT_TRUE(game.OpenGame()) << game.Errors();
    Player::UseTestBoards();
    const std::vector<std::string> tubes = {"4/10/10/9", "9/6/4/10", "9/9/10/4", "6/6/4/6", "#", "#", "#", "#"};
    for (const std::vector<int>& rows : std::vector<std::vector<int>>{{3, 3}, {4, 3}, {4, 4}}) {
        SCOPED_TRACE(testing::PrintToString(rows));
        auto* level = const_cast<LevelConfig*>(NormalLevelControl::I().GetRealLvConfig(9));
        level->cups = rows;
        level->cpuLine = static_cast<int>(rows.size());
        const int count = std::accumulate(rows.begin(), rows.end(), 0);
        level->waters.assign(tubes.begin(), tubes.begin() + count);
        ASSERT_TRUE(game.EnterLevel(9));
        int lost = 0;
        for (int left = 0; left + 1 < rows.front(); ++left) {
            const Vec2 from = PlaceOf(game, static_cast<size_t>(left)),
                       to = PlaceOf(game, static_cast<size_t>(left) + 1);
            for (Vec2 finger = from; finger.x < to.x; finger.x += 1) {
                const int nearer = finger.x < (from.x + to.x) / 2 ? left : left + 1;
                const auto hits = Pointers::HitsAt(finger);
                if (hits.empty() || !hits.front()->IsUnder(Player::ObjectOf(nearer))) ++lost;
            }
        }
        EXPECT_EQ(lost, 0);
    }
    EXPECT_EQ(game.Errors(), "");
}

/// A quick player taps on while the tubes still pour.
TEST(WaterSortTaps, QuickTapsAreKept) {
    Player game;
    ASSERT_TRUE(game.OpenGame()) << game.Errors();
    Player::UseTestBoards();
    ASSERT_TRUE(game.EnterLevel(9));
    const Vec2 first = PlaceOf(game, 0), second = PlaceOf(game, 1), empty = PlaceOf(game, 4);
    const auto tap = [&](Vec2 where, float wait) {
        game.TapAt(where);
        game.Wait(wait);
    };
    tap(first, 0.2f);
    tap(empty, 0.3f);   // it pours
    tap(second, 0.3f);  // the next one is lifted meanwhile
    ASSERT_TRUE(Lifted());
    EXPECT_EQ(Lifted()->cupItemData.index, 1);
    tap(empty, 0.1f);
    EXPECT_TRUE(Lifted()) << "the lifted tube stays up";
    ASSERT_TRUE(game.WaitUntil([] { return Player::Cups().itemControl.CheckWaterOperateIsOver(); }));
    EXPECT_TRUE(Lifted());
    EXPECT_EQ(game.Errors(), "");
}

/// Who empties a tube fills it at once: that tap comes while the tube still hangs over its target.
TEST(WaterSortTaps, ATubeThatStillPoursIsFilledWhenItIsHome) {
    Player game;
    ASSERT_TRUE(game.OpenGame()) << game.Errors();
    Player::UseTestBoards();
    auto* row = const_cast<LevelConfig*>(NormalLevelControl::I().GetRealLvConfig(9));
    row->waters = {"4/4", "4/4/9/9", "9/9", "6/6/6/6", "#", "#"};
    ASSERT_TRUE(game.EnterLevel(9));
    const Vec2 nines = PlaceOf(game, 2), mixed = PlaceOf(game, 1), empty = PlaceOf(game, 4);
    game.TapAt(nines);
    game.Wait(0.2f);
    game.TapAt(empty);  // empties it
    game.Wait(0.3f);
    game.TapAt(mixed);
    game.Wait(0.3f);
    ASSERT_TRUE(Lifted());
    game.TapAt(nines);  // its place is empty still
    ASSERT_TRUE(game.WaitUntil(Player::AtRest));
    EXPECT_EQ(Player::Board(), (Tubes{{4, 4}, {4, 4}, {9, 9}, {6, 6, 6, 6}, {9, 9}, {}}));
    EXPECT_EQ(game.Errors(), "");
}

}  // namespace
