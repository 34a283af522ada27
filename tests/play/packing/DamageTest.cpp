#include "engine/input/PointerEvents.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

FridgeConfig& Layout(int id) { return const_cast<FridgeConfig&>(ConfigMgr::Instance().dicFridge.At(id)); }

/// Entries that can't be used are named in the log and left out. What is left is a level that can be won.
TEST(PackingDamage, UnsoundEntriesAreLeftOut) {
    struct Case {
        const char* what;
        std::function<void(FridgeConfig&)> damage;
        int things;
        const char* complaint;
    };
    const std::vector<std::string> grids = {"512,0.28,0.2,0"}, groups = {"1,1,5", "2,2,5"};
    const Case cases[] = {
        {"numbers are missing", [](auto& row) { row.Grids.insert(row.Grids.begin(), "512,0.28"); }, 10,
         "冰箱格子配置错误"},
        {"no number", [](auto& row) { row.Grids.insert(row.Grids.begin(), "512,here,nan,0"); }, 10, "冰箱格子配置错误"},
        {"unknown drawer", [](auto& row) { row.Grids.emplace_back("999,0.28,2.3,0"); }, 10, "抽屉类型不存在"},
        {"unknown group", [](auto& row) { row.ItemGroups.emplace_back("77,1,3"); }, 10, "篮子不存在"},
        {"unknown model", [](auto& row) { row.ItemGroups[1] = "2,7777,5"; }, 5, "商店物品不存在"},
        {"words for a group", [](auto& row) { row.ItemGroups[1] = "two,2,5"; }, 5, "篮子配置错误"},
        {"more than fits", [](auto& row) { row.ItemGroups.emplace_back("3,3,1"); }, 10, "抽屉放不下篮子"},
        {"too large for any drawer", [](auto& row) { row.ItemGroups[1] = "17,17,1"; }, 5, "抽屉放不下篮子"},
        {"a count below 0", [](auto& row) { row.ItemGroups[1] = "2,2,-5"; }, 5, "篮子不存在"},
        {"no such furniture", [](auto& row) { row.Fridge = "1777"; }, 10, "模板不存在"},
        {"a challenge for nobody",
         [](auto& row) {
             row.LimitChallenges = {"1,99,20,30", "what"};
         },
         10, ""},
        {"a chain that hangs nowhere", [](auto& row) { row.Chain = {"88,1,1"}, row.Grids = {"512,0.28,0.2,1"}; }, 10,
         "模板不存在"},
    };
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    int level = 1;
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        ++level;
        FridgeConfig& row = Layout(level);
        row = {};
        row.id = level;
        row.OneStarProgress = 2, row.TwoStarProgress = 4, row.RewardGold = 100;
        row.Fridge = row.BoardId = "1000";
        row.Grids = grids, row.ItemGroups = groups;
        each.damage(row);
        player.Levels().GMSkipLevel(level);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
        ASSERT_EQ(player.Levels().GetCurrentLevel(), level);
        EXPECT_EQ(player.Levels().AllBlockCount, each.things);
        EXPECT_TRUE(Pointers::On());
        EXPECT_NE(player.Errors().find(each.complaint), std::string::npos) << player.Errors();

        ASSERT_EQ(player.drawers.size(), 1u);
        ASSERT_TRUE(player.OpenDoor());
        player.answer.clear();
        int column = 0;
        for (size_t group = 0; group < player.groups.size(); ++group)
            for (size_t i = 0; i < player.groups[group]->All_itemEntities.size(); ++i, ++column)
                player.answer.push_back({0, static_cast<int>(group), column % 5, 1 - column / 5});
        EXPECT_TRUE(player.Pack()) << player.trouble;
        EXPECT_TRUE(player.Levels().isGameOver);
    }
}

/// A level without anything to pack is replaced by another one; the progress stays.
TEST(PackingDamage, AnEmptyLevelIsReplaced) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    Layout(2).ItemGroups.clear();
    player.Levels().GMSkipLevel(2);
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    EXPECT_EQ(player.Levels().GetCurrentLevel(), 2);
    EXPECT_GT(player.Levels().AllBlockCount, 0);
}

/// The seconds of a challenge stand still while a video plays, while the app is left, also when the clock is set then,
/// and while a window hides the board.
TEST(PackingDamage, AChallengeWaitsForVideosAndForWhoLeaves) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Levels().GMSkipLevel(25);
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    LevelControl& levels = player.Levels();
    ASSERT_TRUE(player.OpenDoor());
    ASSERT_TRUE(player.Pack(1)) << player.trouble;
    ASSERT_TRUE(player.WaitUntil([&] { return levels.CurTimeDown() > 0 && levels.CurTimeDown() < 31; }, 10));
    const auto send = [](const char* event, bool value) { GameFramework::MsgDispatcher::SendMessage(event, {value}); };
    for (auto [pause, resume] :
         {std::pair{"GF_ShowAdsVideo", "GF_AdsPlayCallBack"}, std::pair{"GamePause", "GamePause"}}) {
        SCOPED_TRACE(pause);
        const int left = levels.CurTimeDown();
        send(pause, true);
        player.Wait(45);
        send(resume, false);
        send(resume, false);  // twice: there is still one clock
        EXPECT_EQ(levels.CurTimeDown(), left);
        player.Wait(2.5f);
        EXPECT_GE(levels.CurTimeDown(), left - 3);
        EXPECT_LT(levels.CurTimeDown(), left);
    }
    // A window lies over the board: a star's reward comes by itself, and the settings ask for no hurry.
    const int covered = levels.CurTimeDown();
    ASSERT_TRUE(player.Tap("btnSetting"));
    player.Wait(40);
    EXPECT_GE(levels.CurTimeDown(), covered - 1);
    player.PressBack();
    player.Wait(3);
    EXPECT_LT(levels.CurTimeDown(), covered - 1);
    auto& clocks = *GameFramework::GameFrameEntry::GetModule<GameFramework::TimeModule>();
    for (double hours : {24., -48.}) {
        SCOPED_TRACE(hours);
        const int left = levels.CurTimeDown();
        clocks.SetServerTime(clocks.GetNowTime() / 1000 + hours * 3600);
        player.Wait(3);
        EXPECT_GE(levels.CurTimeDown(), left - 4);
        EXPECT_LT(levels.CurTimeDown(), left);
    }
    EXPECT_FALSE(levels.isReviving);
    // What was won can't be lost afterwards.
    ASSERT_TRUE(player.Pack()) << player.trouble;
    player.Wait(60);
    EXPECT_FALSE(levels.isReviving);
}

/// The clock has run out: a video that was left changes nothing, one that was watched gives the seconds it was taken
/// for.
TEST(PackingDamage, MoreSecondsForAVideo) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Levels().GMSkipLevel(25);
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    LevelControl& levels = player.Levels();
    ASSERT_TRUE(player.Pack(1)) << player.trouble;
    ASSERT_TRUE(player.WaitUntil([&] { return levels.isReviving; }, 90));
    player.Wait(1);
    player.NextVideo("closed");
    ASSERT_TRUE(player.TapWhenReady("btnGetTimeByAD"));
    player.Wait(6);
    EXPECT_TRUE(levels.isReviving);
    ASSERT_TRUE(player.Find("ReviveUI")) << "it can be watched again";
    const int offered = ParseInt(player.TextOf("textAddTime").substr(1, 2)).value_or(0);
    player.NextVideo("watched", 30);
    ASSERT_TRUE(player.TapWhenReady("btnGetTimeByAD"));
    ASSERT_TRUE(player.WaitUntil([&] { return !levels.isReviving; }, 40));
    player.Wait(0.5f);
    EXPECT_GE(levels.CurTimeDown(), offered - 2);
    EXPECT_LE(levels.CurTimeDown(), offered);
    EXPECT_TRUE(player.Pack()) << player.trouble;
    EXPECT_EQ(player.Errors(), "");
}

/// Without net the clock may run out, too: the rest of the level is enough for the next one.
TEST(PackingDamage, WithoutAVideoTheRestIsEnough) {
    for (int level : {8, 45}) {  // a group, a drawer
        SCOPED_TRACE(level);
        Player player({360, 640});
        ZephSDK::HostPhone::I().Answer("isVideoReadyStatic", [](const auto&) { return Value(false); });
        ASSERT_TRUE(player.OpenGame()) << player.Errors();
        player.Levels().GMSkipLevel(level);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
        LevelControl& levels = player.Levels();
        const size_t place = levels.CurFridgeConfig()->LimitChallenges[0][0] == '0' ? 0 : 1;  // of a move
        const int target = ParseInt(Split(levels.CurFridgeConfig()->LimitChallenges[0], ',')[1]).value_or(0);
        ASSERT_TRUE(player.OpenDoor());
        ASSERT_TRUE(place == 0 ? player.OpenDrawer(static_cast<size_t>(target))
                               : player.Choose(static_cast<size_t>(target)));
        ASSERT_TRUE(player.WaitUntil([&] { return levels.isReviving; }, 90));
        player.Wait(1);
        player.Shot(Format("packing-revive-without-{0}", level));
        EXPECT_FALSE(player.Find("textAddTime") || player.Find("btnGetTimeByAD")) << "they can't be had";
        ASSERT_TRUE(player.TapWhenReady("btnGoOn") && player.Clear());
        std::erase_if(player.answer, [&](const auto& move) { return move[place] == target; });
        ASSERT_TRUE(player.Pack()) << player.trouble;
        ASSERT_TRUE(player.TapWhenReady("btnNextLevel") && player.WaitFor("SettleUI") && player.GoOn());
        EXPECT_EQ(levels.GetCurrentLevel(), level + 1);
        EXPECT_EQ(player.Errors(), "");
    }
}

}  // namespace
}  // namespace Proj_Sarn
