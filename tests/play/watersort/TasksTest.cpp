// Tasks, their chests, and the player's titles.
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

TaskControl& Tasks() { return TaskControl::I(); }
const TaskConfig& Row(int id) { return *ConfigMgr::Instance().dicTask.Find(id); }

bool IsNew(int title) {
    const std::vector<int>& fresh = TitleControl::I().needShowRedPointIDs;
    return std::find(fresh.begin(), fresh.end(), title) != fresh.end();
}

bool OpenTasks(Regular& player) {
    return player.BackHome() && player.TapWhenReady("btnRank") && player.WaitUntil([&] {
        const SceneObject* inside = player.Find("btnTitle");
        return inside && player.PointOf(*inside);
    }) && player.WaitFor("TaskItem") &&
           (player.Wait(0.3f), true);
}

TEST(WaterSortTasks, FitTheirScreens) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", true), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(1080, 2400), "tall", true)}) {
        Regular player(31, size, chinese);
        ASSERT_TRUE(player.isHome) << player.Errors();
        ASSERT_TRUE(OpenTasks(player)) << player.Errors();
        player.Wait(1);
        EXPECT_TRUE(player.Shot(std::string("tasks-") + name));
        ASSERT_TRUE(player.TapWhenReady("btnTitle"));
        player.Wait(1.5f);
        ASSERT_TRUE(player.TapWhenReady("TitleItem"));
        player.Wait(0.5f);
        EXPECT_TRUE(player.Shot(std::string("titles-") + name));
        EXPECT_EQ(player.Errors(), "");
    }
}

/// A new player wins his first levels and finds a task on the page beside the home screen. He is killed right after he
/// has claimed it, and again over the chest.
TEST(WaterSortTasks, PayOnceHoweverTheAppEnds) {
    Regular player(6);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    EXPECT_TRUE(player.Find("AchiTaskRedReportDotObj"));
    ASSERT_TRUE(OpenTasks(player));
    EXPECT_EQ(player.TextOf("TaskDescText"), TaskControl::TextOf(Row(101001)));
    const int before = Coins();
    ASSERT_TRUE(player.TapWhenReady("GetButton"));
    EXPECT_EQ(Coins(), before + 20) << "at the tap, whatever is still to be seen";
    player.Step(2);
    EXPECT_FALSE(Tasks().GetReward(Row(101001), {})) << "a second time";
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    EXPECT_EQ(Coins(), before + 20);
    EXPECT_EQ(Tasks().ArchPointV(), 10);
    EXPECT_FALSE(Tasks().GetReward(Row(101001), {}));

    LevelControl::I().SetCurMaxLevelIndex(121);  // five more tasks wait, one after the other
    ASSERT_TRUE(OpenTasks(player));
    int flights = 0;
    for (int id = 101002; id <= 101006; ++id) {
        const int points = Tasks().ArchPointV();
        ASSERT_TRUE(player.TapWhenReady("TaskItem/GetButton")) << id;
        EXPECT_EQ(Tasks().ArchPointV(), points + Row(id).TaskPointV);
        ASSERT_TRUE(player.TapWhenReady("GetTaskRewardUI/GetButton"));
        flights += player.Find("HomeMenuUI/objFlyCoins") != nullptr;
        EXPECT_TRUE(player.WaitUntil([&] {
            return player.TextOf("CurAchiPointText") == ToText(points + Row(id).TaskPointV);
        })) << "its star flies to the others";
    }
    EXPECT_GT(flights, 0) << "won coins fly into the purse";
    EXPECT_EQ(player.TextOf("TaskDescText"), TaskControl::TextOf(Row(108001))) << "one of the prizes was a skin";
    EXPECT_TRUE(NewSkinUIControl::I().cupSkinControl.CheckIsUnlock(208) &&
                NewSkinUIControl::I().bgSkinControl.CheckIsUnlock(107));
    LevelControl::I().SetCurMaxLevelIndex(6);
    player.Wait(1);
    EXPECT_TRUE(player.Shot("tasks-chest"));
    const int coins = Coins();
    ASSERT_TRUE(player.TapWhenReady("CloseBoxImage"));
    EXPECT_EQ(Coins(), coins + 40);
    player.Step(2);
    ASSERT_TRUE(player.KillAndRestart() && player.TapWhenReady("WaterSort") && OpenTasks(player));
    player.Wait(1);
    EXPECT_EQ(Coins(), coins + 40);
    EXPECT_TRUE(player.Find("OpenBoxImage"));
    EXPECT_FALSE(Tasks().GetReward(Row(100001), {}));
    EXPECT_EQ(player.Errors(), "");
}

/// One banner a level: what else was reached with it comes with the next.
TEST(WaterSortTasks, EachReachedOneIsAnnounced) {
    Regular player(6);
    ASSERT_TRUE(player.isHome) << player.Errors();
    Tasks().SetVideoPlayTimes(Row(103001).TaskTarget);
    Tasks().SetComSpecialLvNum(Row(105001).TaskTarget);
    std::set<std::string> told;
    for (int level = 0; level < 3; ++level) {
        ASSERT_TRUE(player.BackHome() && player.StartLevel()) << player.Errors();
        LevelControl::I().QucickPassGM();
        ASSERT_TRUE(player.WaitFor("GameSettleUI/TaskBannerObj", 10)) << level;
        told.insert(player.TextOf("GameSettleUI/TaskDescText"));
        ASSERT_TRUE(player.TakeCoins());
    }
    EXPECT_EQ(told.size(), 3u);
}

TEST(WaterSortTasks, TitlesAreWonAndWorn) {
    Regular player(31);
    LevelControl::I().SetCurMaxLevelIndex(101);
    ASSERT_TRUE(player.isHome && OpenTasks(player)) << player.Errors();
    LevelControl::I().SetCurMaxLevelIndex(31);
    EXPECT_TRUE(player.Find("TitleRedDot"));
    ASSERT_TRUE(player.TapWhenReady("btnTitle"));
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("TitleItem"));
    player.Wait(0.5f);
    EXPECT_EQ(player.TextOf("texState"), "Done on 2027.01.20");
    EXPECT_EQ(player.TextOf("texTitleDesc"), "Win 30 levels");
    EXPECT_EQ(IsNew(101001), false);
    EXPECT_EQ(IsNew(101002), true) << "hasn't been looked at";
    ASSERT_TRUE(player.TapWhenReady("btnUse"));
    EXPECT_TRUE(player.Shot("titles-used"));
    ASSERT_TRUE(player.TapWhenReady("btnExit"));
    player.Wait(0.5f);
    EXPECT_NE(player.TextOf("CurTitle").find("Colour apprentice"), std::string::npos);
    EXPECT_TRUE(player.Shot("tasks-title"));
    ASSERT_TRUE(player.KillAndRestart(86400) && player.TapWhenReady("WaterSort") && OpenTasks(player));
    EXPECT_NE(player.TextOf("CurTitle").find("Colour apprentice"), std::string::npos);
    EXPECT_EQ(TitleControl::I().GetDataStr(101001), "Done on 2027.01.20") << "the day stays the first one";
    EXPECT_EQ(IsNew(101001), false);
    EXPECT_GT(Tasks().ComSpecialLvNum(), 0) << "not counted so far, but he has won level 30";
    EXPECT_EQ(player.Errors(), "");
}

/// A picture of the event and the cup of January were won; both can be looked at again.
TEST(WaterSortTasks, WhatWasCollectedIsKeptByYear) {
    Regular player(43);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    ASSERT_FALSE(event.chapterDatas.empty());
    for (int level = 1; level <= event.chapterDatas[0]->LevelNum; ++level) {
        event.ChooseLevel(level);
        event.ComOneLevel();
    }
    TrophyLevelCtrl& calendar = TrophyLevelCtrl::I();
    for (int day = 1; day <= 31; ++day) {
        calendar.curSelectData = {2027, 1, day};
        calendar.ComOneLevel();
    }
    player.Step(2);
    ASSERT_TRUE(player.KillAndRestart(20 * 86400) && player.OpenGame());
    ASSERT_TRUE(OpenTasks(player)) << player.Errors();
    player.Wait(0.5f);
    EXPECT_TRUE(player.Shot("collection-way"));

    ASSERT_TRUE(player.TapWhenReady("RewardButton") && player.WaitFor("RewardView"));
    player.Wait(1);
    EXPECT_TRUE(player.Shot("collection-pictures"));
    EXPECT_EQ(player.TextOf("RewardYearItem/texYear"), "2027");
    EXPECT_NE(player.TextOf("RewardYearItem/texGetTime").find("2027.01.20"), std::string::npos);
    ASSERT_TRUE(player.TapWhenReady("RewardView") && player.WaitFor("PlaxpuzzleShowUI"));
    ASSERT_TRUE(player.TapWhenReady("PlaxpuzzleShowUI/btnBack"));
    player.Wait(0.5f);

    ASSERT_TRUE(player.TapWhenReady("TrophyRewardButton"));
    player.Wait(1);
    EXPECT_TRUE(player.Shot("collection-cups"));
    EXPECT_EQ(player.TextOf("RewardYearItem/texGetTime"), "February") << "the latest month first";
    ASSERT_TRUE(player.TapWhenReady("RewardView") && player.WaitFor("TrophyChallUI")) << "it is still to be won";
    ASSERT_TRUE(player.TapWhenReady("TrophyChallUI/btnExit"));
    player.Wait(0.5f);
    ASSERT_TRUE(player.TapWhenReady("AchievementUI/AchievementLableButton") && player.TapWhenReady("btnTitle"));
    EXPECT_EQ(player.Errors(), "");
}

/// Tasks, collection with its two lists, and ranking lie side by side; a swipe beyond the first one leads home.
TEST(WaterSortTasks, PagesFollowTheFinger) {
    Regular player(43);
    ASSERT_TRUE(player.isHome && OpenTasks(player)) << player.Errors();
    const auto swipe = [&](float way) {
        player.Drag({360 - way / 2, 900}, {360 + way / 2, 890});
        player.Wait(0.6f);
        return player.TextOf("TitleText_C");
    };
    const auto isSeen = [&](const char* list) {
        const SceneObject* found = player.Find(list);
        return found && found->Active() && player.PointOf(*found);
    };
    EXPECT_EQ(player.TextOf("TitleText_C"), "Tasks");
    EXPECT_EQ(swipe(-400), "Collection");
    player.Shot("pages-collection");
    EXPECT_TRUE(isSeen("TrophyRewardContent")) << "the pictures of the event are still to be won";
    EXPECT_EQ(swipe(400), "Collection");
    EXPECT_TRUE(isSeen("RewardContent"));
    EXPECT_EQ(swipe(-400), "Collection");
    EXPECT_EQ(swipe(-400), "Ranking");
    player.Wait(0.5f);
    player.Shot("pages-ranking");
    EXPECT_EQ(swipe(-400), "Ranking") << "the last one";
    for (const char* title : {"Collection", "Collection", "Tasks"}) EXPECT_EQ(swipe(400), title);
    swipe(400);
    EXPECT_TRUE(isSeen("btnStart"));

    // the calendar leads to the cups that were won
    ASSERT_TRUE(player.TapEntry("btnNThropyChallModel") && player.WaitFor("TrophyChallUI"));
    player.Wait(0.5f);
    player.Shot("pages-calendar");
    ASSERT_TRUE(player.TapWhenReady("btnTrophy"));
    EXPECT_TRUE(player.WaitUntil([&] { return isSeen("TrophyRewardContent"); }));
    player.Wait(0.5f);
    player.Shot("pages-cups");
    EXPECT_EQ(player.TextOf("TitleText_C"), "Collection");
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
