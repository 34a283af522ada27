#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/city/BuffControl.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/city/GlobalDataManager.h"
#include "games/parking/city/StimulateVideoControl.h"
#include "games/parking/data/CityMessages.h"
#include "tests/play/parking/CityVisitor.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::DataManagerPool;
using GameFramework::MsgDispatcher;

constexpr int Cycle = 900;  // seconds

/// An area's record, as it is stored.
std::string Saved(int id, int state, int runs, int coins, int left, const char* things) {
    return Format(
               R"({{"buildAreaItemDatas":[{{"id":{0},"UnlockState":{{"value__":{1}}},"stallProductState":{{"value__":{2}}},)",
               id, state, runs) +
           Format(R"("addupMoney":{0},"lastTime":{1},"DecorateId":[{2}]}}],"dayNumber":3}})", coins, left, things);
}

/// Time away ends at most one cycle, however long it was; a clock that was set back changes nothing.
TEST(ParkingCityRules, TimeAway) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    auto& areas = *DataManagerPool::GetModel<BuildAreaManager>();
    const struct {
        int runs, coins, left;
        int64_t away;
        int runsThen, coinsThen, leftThen;
    } cases[] = {
        {1, 0, 100, 40, 1, 0, 60},
        {1, 0, 100, 100, 0, 11, Cycle},
        {1, 0, 100, 10ll * 365 * 86400, 0, 11, Cycle},
        {1, 5, 100, 5'000'000'000, 0, 16, Cycle},  // more seconds than 32 bits hold; what waits already stays
        {1, 0, 100, -3600, 1, 0, 100},
        {0, 11, Cycle, 100'000, 0, 11, Cycle},
    };
    for (const auto& one : cases) {
        areas.UpdateDataCallBack(Saved(101, 2, one.runs, one.coins, one.left, "10100,10103"));
        areas.CatchUp(one.away);
        const BuildAreaItemData& area = *areas.Area(101);
        EXPECT_EQ(int(area.stallProductState), one.runsThen) << one.away;
        EXPECT_EQ(area.addupMoney, one.coinsThen) << one.away;
        EXPECT_EQ(area.lastTime, one.leftThen) << one.away;
    }
}

/// Nothing that was bought is lost, whatever is wrong with the record, and the rest of the city stands.
TEST(ParkingCityRules, OddRecords) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    auto& areas = *DataManagerPool::GetModel<BuildAreaManager>();
    areas.UpdateDataCallBack("");
    EXPECT_EQ(areas.GetAreaDic().Count(), 8u);
    EXPECT_EQ(areas.Area(101)->UnlockState, AreaState::ToUnLock);
    EXPECT_EQ(areas.Area(102)->UnlockState, AreaState::NotUnLock);
    EXPECT_EQ(areas.Area(108)->lastTime, Cycle);

    const struct {
        const char* what;
        std::string text;
        int area, output;
        std::vector<int> things;
    } cases[] = {
        {"a thing twice", Saved(101, 2, 0, 0, 9, "10100,10103,10103"), 101, 11, {10100, 10103}},
        {"a thing that there isn't any more", Saved(101, 2, 0, 0, 9, "10100,77777"), 101, 10, {10100, 77777}},
        {"things, but no building", Saved(102, 2, 0, 0, 9, "10201"), 102, 13, {10200, 10201}},
        {"things of a place that isn't built", Saved(102, 0, 0, 0, 9, "10200"), 102, 12, {10200}},
        {"a place of another island", Saved(999, 2, 0, 7, 9, "1"), 999, 0, {1}},
        {"numbers out of range", Saved(101, 7, 5, -4, 99999, "10100"), 101, 10, {10100}},
    };
    for (const auto& one : cases) {
        areas.UpdateDataCallBack(one.text);
        const BuildAreaItemData& area = *areas.Area(one.area);
        EXPECT_EQ(area.DecorateId, one.things) << one.what;
        EXPECT_EQ(areas.GetOutPut(one.area), one.output) << one.what;
        EXPECT_TRUE(area.IsBuilt()) << one.what;
        EXPECT_GE(area.addupMoney, 0) << one.what;
        EXPECT_LE(area.lastTime, Cycle) << one.what;
        EXPECT_GE(areas.GetAreaDic().Count(), 8u) << one.what;
    }
    EXPECT_FALSE(areas.Take("buildArea"));  // the file is set aside, and the one before it is read
    EXPECT_EQ(areas.GetAreaDic().Count(), 8u);
}

/// Three things at most, each after the one that it follows; the guide's present is never sold for a video.
TEST(ParkingCityRules, TheShopsOffers) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    auto& shop = *DataManagerPool::GetModel<DecorateManager>();
    BuildAreaItemData& area = *BuildAreaControl::I().Area(101);
    AreaConfig& row = *ConfigMgr::Instance().dicArea.Find(101);
    const auto offered = [&] {
        std::vector<int> things, videos;
        for (const auto& each : shop.GetDecorateItemData(101).decorateSingDatas) {
            things.push_back(each.decorateId);
            if (each.buyType == BuyType::AD) videos.push_back(each.decorateId);
        }
        return std::pair(things, videos);
    };
    area.UnlockState = AreaState::AreUnlocked;
    for (const int chance : {0, 100}) {
        row.adPoss = chance;
        for (int i = 0; i < 40; ++i) {
            area.DecorateId = {10100};
            shop.RefreshShowItem();
            const auto [things, videos] = offered();
            EXPECT_EQ(things, (std::vector{10103, 10101, 10102}));
            EXPECT_EQ(videos.size(), chance == 100 ? 1u : 0u);
            EXPECT_TRUE(videos.empty() || videos.front() != 10103);
        }
    }
    row.adPoss = 0;
    area.DecorateId = {10100, 10103, 10101, 10102, 10106};
    shop.RefreshShowItem();
    EXPECT_EQ(offered().first, (std::vector{10104, 10105, 10109}));
    area.DecorateId = ConfigMgr::Instance().area_DecorateDic.At(101).Keys();
    shop.RefreshShowItem();
    EXPECT_TRUE(offered().first.empty());
    EXPECT_TRUE(BuildAreaControl::I().WholeDecorate(101));
}

/// A boost that is bought again lasts longer; pauses count, but only whole ones.
TEST(ParkingCityRules, Boosts) {
    Player player;
    int64_t now = 1'830'000'000;
    const auto at = [&](int64_t more) { player.SetClock((now += more) * 1000), player.Wait(0.1f); };
    ASSERT_TRUE(player.OpenGame());
    at(0);
    const auto left = [] {
        return BuffControl::I().GetBuff(BuffType::Cooling)
                   ? BuffControl::I().GetBuff(BuffType::Cooling)->GetTimeRemaining()
                   : 0;
    };
    EXPECT_EQ(GlobalDataManager::GetProductTime(), Cycle);
    MsgDispatcher::SendMessage(CityMsg::StimulateVideo, {StimulateType::ManufactureCoolingReduce});
    EXPECT_EQ(left(), 1800);
    EXPECT_EQ(GlobalDataManager::GetProductTime(), 359) << "60 % less, cut to whole seconds";
    MsgDispatcher::SendMessage(CityMsg::StimulateVideo, {StimulateType::ManufactureCoolingReduce});
    EXPECT_EQ(left(), 1800) << "the video isn't offered again yet";
    MsgDispatcher::SendMessage(CityMsg::AddBuff, {BuffType::Cooling});
    EXPECT_EQ(left(), 3600);
    MsgDispatcher::SendMessage("GamePause", {false});  // after a video only this is told
    EXPECT_EQ(left(), 3600);
    MsgDispatcher::SendMessage("GamePause", {true});
    at(600);
    MsgDispatcher::SendMessage("GamePause", {false});
    EXPECT_NEAR(left(), 3000, 2);
    player.Wait(0.1f);

    // A login reads the record again: a second is counted once all the same.
    auto& videos = *DataManagerPool::GetModel<StimulateManager>();
    const auto cooling = [&] {
        return videos.GetStimulateVideoData(StimulateType::ManufactureCoolingReduce)->curCoolingTime;
    };
    DataManagerPool::SaveData();
    for (int login = 0; login < 2; ++login) videos.UpdataData(false);
    const int before = cooling();
    player.Wait(5);
    EXPECT_NEAR(before - cooling(), 5, 1);

    // Restarted on the same day of the next month: a new day for the videos, and the boost is over.
    EXPECT_EQ(videos.GetStimulateVideoData(StimulateType::ManufactureCoolingReduce)->curClickCount, 1);
    ASSERT_TRUE(player.KillAndRestart(31 * 86400) && player.OpenGame());
    const auto* record = StimulateVideoControl::I().GetStimulateVideoData(StimulateType::ManufactureCoolingReduce);
    ASSERT_TRUE(record);
    EXPECT_EQ(record->curClickCount, 0);
    EXPECT_EQ(record->curCoolingTime, 0);
    EXPECT_EQ(left(), 0);
    EXPECT_EQ(GlobalDataManager::GetProductTime(), Cycle);
}

/// The street's button tells of a place from the level on at which it can be built.
TEST(ParkingCityRules, TheButtonsDot) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    Store::Set("FirstEnterWeskel", 1);
    BuildAreaControl::I().Area(101)->UnlockState = AreaState::AreUnlocked;
    player.Levels().userDataManager->userData.gold = BuildAreaManager::BuildingOf(102)->price;
    const int opens = ConfigMgr::Instance().dicArea.At(102).unlockLevel;
    for (const int level : {opens - 1, opens}) {
        ASSERT_TRUE(player.Board(level));
        EXPECT_EQ(GameColletionHelp::HaveRed_weskel(), level == opens) << level;
    }
}

/// The guide goes on where it can, and begins a part anew where it can't.
TEST(ParkingCityRules, TheGuideAfterARestart) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    auto& guide = *DataManagerPool::GetModel<GuideManager>();
    using enum EGuideState;
    const struct {
        std::array<EGuideState, 5> saved, then;
    } cases[] = {
        {{Over, Runing, Lock, Lock, Lock},
         {Lock, Lock, Lock, Lock, Lock}},  // the house isn't built: from the beginning
        {{Over, Over, Runing, Lock, Lock}, {Over, Over, Active, Lock, Lock}},  // the coins still wait
        {{Over, Over, Over, Over, Runing}, {Over, Over, Over, Lock, Lock}},    // with the next harvest
        {{Over, Over, Over, Over, Over}, {Over, Over, Over, Over, Over}},
    };
    for (const auto& [saved, then] : cases) {
        std::string text;
        for (int i = 0; i < 5; ++i)
            text += Format(R"({{"SID":{0},"state":{{"value__":{1}}}}},)", i + 1, int(saved[size_t(i)]));
        guide.UpdateDataCallBack("{\"datas\":[" + text + R"({"SID":99,"state":{"value__":3}}]})");
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(guide.guideDatas.At(i + 1).state, then[size_t(i)]) << text << " step " << i + 1;
        EXPECT_EQ(guide.guideDatas.Count(), 5u) << "a step that there isn't any more is forgotten";
    }
}

}  // namespace
}  // namespace Proj_Tavik
