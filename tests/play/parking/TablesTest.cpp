#include "common/activities/ActivityConfigMgr.h"
#include "common/items/GlobalItemManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/city/ArrowTarget.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/tasks/DailyTaskRewardUI.h"
#include "games/parking/toolkit/widgets/MassObj.h"
#include "games/parking/toolkit/widgets/SliderFill.h"
#include "tests/play/parking/CityVisitor.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

/// What an operator may write into the tables, though today's don't say it.
class ParkingTables : public ScreensPlayer {
protected:
    void TearDown() override { EXPECT_EQ(Errors(), ""); }
};

TEST_F(ParkingTables, TheBestPrizeComesFromAnyChest) {
    ASSERT_TRUE(GoToLevel(30));
    for (auto& [id, pool] : ConfigMgr::Instance().dicRewardPool) {
        pool.FreeRewards = {{{ItemManager::TimeTicket, 1, 1, 100}}};
        pool.skinIcon = "gift-pink", pool.skinaltas = "Prizes";
    }
    auto& keys = CollectKeyControl::I();
    for (int i = 0; i < 3; ++i) keys.LightingKey(), keys.CollectKey();
    UIModuleHelp::Open("ChestUI");
    ASSERT_TRUE(WaitForWindow("ChestUI"));
    Wait(0.6f);
    for (int opened = 0; opened < 3; ++opened) {
        ASSERT_TRUE(TapWhenReady("Box"));
        Wait(0.9f);
    }
    EXPECT_TRUE(Levels().skinDataManager->Has(1008));
    Wait(1);
    Shot("parking-chest-best");
}

TEST_F(ParkingTables, ABoxHoldsFourRewards) {
    ASSERT_TRUE(GoToLevel(22));
    const std::vector<CommonGameModule::ListArrayLong> four = {{{ItemManager::Gold, 500}},
                                                               {{ItemManager::Energy, 2}},
                                                               {{ItemManager::TimeTicket, 1}},
                                                               {{ItemManager::Ufo, 1}}};
    for (auto& [id, row] : CommonGameModule::ActivityConfigMgr::I().dailyLivenessDic) row.rewards = four;
    ASSERT_TRUE(TapWhenReady("btn_dailyTasknew") && TapIn("DailyTaskNewUI", "Box1"));
    Wait(0.3f);
    EXPECT_TRUE(Find("Box1/Btn_RewardShow/RewardShow/Slot4"));
    Shot("parking-box-four");
    GameFramework::MsgDispatcher::SendMessage(Msg::CompleteAllTask);
    Wait(0.3f);
    while (TapIfSeen("Btn_Claim")) Wait(0.2f);
    ASSERT_TRUE(TapWhenReady("Box1") && WaitForWindow("DailyTaskRewardNewUI"));
    Wait(0.6f);
    Shot("parking-box-four-won");
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("Btn_GetNew") && WaitUntilClosed("DailyTaskRewardNewUI"));
    EXPECT_EQ(Gold(), before + 500);
}

TEST_F(ParkingTables, AWheelHasAnyNumberOfPrizes) {
    auto& rows = ConfigMgr::Instance().dicLuckyReward;
    const LuckyRewardConfig first = rows.At(1);
    ASSERT_TRUE(GoToLevel(98));
    for (const int prizes : {5, 12}) {
        rows.Clear();
        for (int id = 1; id <= prizes; ++id) {
            LuckyRewardConfig row = first;
            row.ID = id, row.RewardNum = {id * 100}, row.Weight = id == 3 ? 1 : 10;
            rows.Add(id, row);
        }
        LuckyDrawControl::I().RefreshReward();
        ASSERT_TRUE(TapWhenReady("btn_luckyDraw") && WaitForWindow("LuckyDrawUI"));
        Wait(1);
        Shot(Format("parking-wheel-{0}", prizes));
        ASSERT_TRUE(TapWhenReady("btn_tip"));
        Wait(0.5f);
        Shot(Format("parking-wheel-chances-{0}", prizes));
        TapAt({360, 60});
        NextVideo("watched");
        ASSERT_TRUE(TapIfSeen("Btn_Free") || TapWhenReady("Btn_Video"));
        ASSERT_TRUE(WaitForWindow("DailyTaskRewardNewUI"));
        Wait(0.5f);
        ASSERT_TRUE(TapWhenReady("Btn_GetNew") && WaitUntilClosed("DailyTaskRewardNewUI"));
        ASSERT_TRUE(TapWhenReady("CloseBtn") && WaitUntilClosed("LuckyDrawUI"));
    }
}

TEST_F(ParkingTables, ASetHasAnyNumberOfPostcards) {
    for (auto& [id, row] : ConfigMgr::Instance().dicPostCard) row.type = id <= 5 ? 0 : 1;
    UIModuleHelp::Open("PostCardUI");
    ASSERT_TRUE(WaitFor("Go_postcard"));
    Wait(1);
    Shot("parking-cards-five");
    const auto cards = Find("Go_postcard")->Children();
    EXPECT_EQ(cards.size(), 1 + 5u) << "with the one that they are copies of";
    const auto list = Find("ScrollView")->Corners();
    EXPECT_GT(cards[1]->Corners()[0].x, list[0].x);
    EXPECT_LT(cards.back()->Corners()[2].x, list[2].x);
}

/// Whichever way they come, and also the big one, which other games keep.
TEST_F(ParkingTables, GiftsAreOpenedAsTheyCome) {
    using namespace CommonGameModule;
    auto& items = GlobalItemManager::Instance();
    const auto looks = Levels().skinDataManager->skinDatas.size();
    for (const int gift : {ItemManager::SmallGift, ItemManager::BigGift}) {
        const std::function<void()> ways[] = {
            [&] {
                items.AddRewards({{gift, 2}});
            },
            [&] {
                items.AddRewardsByItemSelf({{gift, 2}});
            },
            [&] { items.GetItem(ItemConfigMgr::Instance().GetGameItemConfig(gift))->AddItem(2); },
        };
        for (const auto& come : ways) {
            const int before = Gold();
            come();
            const int least = gift == ItemManager::SmallGift ? 60 : 120;
            EXPECT_GE(Gold(), before + least);
            EXPECT_LE(Gold(), before + 4 * 200);
            EXPECT_EQ(items.GetItemCount(gift), 0);
        }
    }
    EXPECT_EQ(Levels().skinDataManager->skinDatas.size(), looks);
}

/// Tasks may ask for them, and a shelf may sell them: `GameProductConfig` has such rows.
TEST_F(ParkingTables, TicketsCountWhicheverWayTheyCome) {
    using namespace CommonGameModule;
    auto& items = GlobalItemManager::Instance();
    const auto gained = [](int item) { return GameStatisticsExpansion::EventCount(StatisticId::ItemsGained, item); };
    for (const int ticket : {ItemManager::TimeTicket, ItemManager::StepTicket, ItemManager::Ufo}) {
        items.AddRewards({{ticket, 2}});
        items.AddRewardsByItemSelf({{ticket, 3}});
        EXPECT_EQ(gained(ticket), 5) << ticket;
    }
    constexpr int timeTicket = 50002, price = 200;
    User().AddGold(price + 30);
    const int before = Gold();
    GameProductBase offer(ItemConfigMgr::Instance().dicGameProduct.At(timeTicket), timeTicket);
    for (int tap = 0; tap < 2; ++tap) offer.Buy(0, {}, 1, ProductBuyType::ItemExchange, ItemManager::Gold);
    EXPECT_EQ(gained(ItemManager::TimeTicket), 6);
    EXPECT_EQ(GameStatisticsExpansion::EventCount(Stat::TimeTickets), 6);
    EXPECT_EQ(Gold(), before - price) << "there was enough for one";
    EXPECT_EQ(items.GetItemCount(ItemManager::Gold), Gold());
}

TEST_F(ParkingTables, ALevelOpensCityAndJourneyAtOnce) {
    ASSERT_TRUE(GoToLevel(20));
    auto& setting = ConfigMgr::Instance().settingConfig;
    setting.weskelUnlockLevelCon = 21, setting.UnlockTravel = 20;
    UserData& user = Levels().userDataManager->userData;
    user.isUnlockWeskel = user.isUnlockTravel = false;
    ASSERT_TRUE(PlayLevel() && WaitForWindow("tavik_GameComplete_01UI"));
    Wait(1.5f);
    Shot("parking-won-both");
    EXPECT_TRUE(Find("btnEnterWeskel") && Find("btnEnterTravel") && Find("btn_continue01"));
    EXPECT_TRUE(GoOn());
}

/// Nothing opens them any more, but a later version may.
TEST_F(ParkingTables, FirstLayoutsOfTasksAndGarage) {
    ASSERT_TRUE(GoToLevel(22));
    UIModuleHelp::Open("DailyTaskUI");
    ASSERT_TRUE(TapIn("DailyTaskUI", "Box2"));
    Wait(0.4f);
    EXPECT_TRUE(Find("Box2/Btn_RewardShow")) << "too few points: a look into it";
    EXPECT_FALSE(Find("Daily_Rp"));
    GameFramework::MsgDispatcher::SendMessage(Msg::CompleteAllTask);
    Wait(0.3f);
    EXPECT_TRUE(Find("Daily_Rp"));
    ASSERT_TRUE(TapWhenReady("Btn_Claim") && TapWhenReady("Btn_Claim"));
    Wait(0.3f);
    EXPECT_FLOAT_EQ(Find("Goals/Img_Progress")->Get<SliderFill>()->value(), 0.4f);
    Shot("parking-first-tasks");
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("Box1") && TapIn("DailyTaskRewardNewUI", "Btn_GetNew"));
    ASSERT_TRUE(WaitUntilClosed("DailyTaskRewardNewUI"));
    EXPECT_EQ(Gold(), before + 20);
    const auto* row = ConfigMgr::Instance().dicLuckyReward.Find(2);
    UIModuleHelp::Open("DailyTaskRewardUI", {UI_Name::LuckyDrawUI, UI::MainMenu::LuckyItemData{1, *row}});
    ASSERT_TRUE(WaitForWindow("DailyTaskRewardUI"));
    Wait(0.5f);
    Shot("parking-first-prize");
    ASSERT_TRUE(TapWhenReady("Btn_GetNew") && WaitUntilClosed("DailyTaskRewardUI"));
    ASSERT_TRUE(TapWhenReady("btn_WeeklyTask"));
    Wait(0.3f);
    Shot("parking-first-tasks-week");
    ASSERT_TRUE(TapWhenReady("Btn_Close") && WaitUntilClosed("DailyTaskUI"));

    Levels().userDataManager->AddGold(5000);
    UIModuleHelp::Open("SkinMall_01UI");
    ASSERT_TRUE(WaitForWindow("SkinMall_01UI"));
    Wait(1);
    const auto dots = [] {
        int shown = 0;
        for (const auto* item : Scenes::FindComponents<Image>())
            shown += item->Owner()->Name() == "RP" && item->color.a > 0;
        return shown;
    };
    EXPECT_EQ(dots(), 0) << "pictures of the newer layout";
    Shot("parking-first-garage");
    ASSERT_TRUE(TapWhenReady("btn_cancel") && WaitUntilClosed("SkinMall_01UI"));
}

/// Only buses have something springy.
TEST_F(ParkingTables, ABalloonLagsBehindTheBus) {
    ASSERT_TRUE(GoToLevel(5));
    SceneObject* bus = nullptr;
    GameFramework::ResLoadHelper::LoadPrefab("ScenePrefabs/Cars/Bus", [&](auto* info) { bus = info->Instantiate(); });
    ASSERT_TRUE(WaitUntil([&] { return bus != nullptr; }, 3));
    bus->SetActive(true);
    const Vec3 side(1, 0, 0), begin = Game().GetRandomCar()->Position() + Vec3(-4, 2, 0);
    bus->SetPosition(begin);
    bus->SetLocalEuler({0, 90, 0});
    Wait(1);
    const auto* balloon = bus->GetBelow<MassObj>(true);
    ASSERT_TRUE(balloon);
    const auto lag = [&] { return Dot(balloon->Owner()->Position() - balloon->FollowPosition(), side); };
    EXPECT_NEAR(lag(), 0, 0.01f);
    Shot("parking-balloon-rests");
    for (int frame = 1; frame <= 30; ++frame) {
        bus->SetPosition(begin + side * (0.3f * float(frame)));
        Step(1);
    }
    EXPECT_GT(lag(), 0.1f);
    Shot("parking-balloon-lags");
}

TEST_F(ParkingTables, ASeasonThatIsOverIsGone) {
    for (const int64_t day : {Monday, int64_t{2871892800000}}) {  // 2061, two days after the circus has left
        SetClock(day);
        ASSERT_TRUE(Kill() && GoToLevel(70));
        Wait(1.5f);
        EXPECT_EQ(Find("btnCircusAct") != nullptr, day == Monday);
    }
}

/// build/shots/parking-tables-*
TEST(ParkingTablesPictures, OnATallPhone) {
    Player player({1080, 2400});
    ASSERT_TRUE(player.OpenGame() && player.Board(22));
    ConfigMgr::Instance().settingConfig.GoldMultiply = {2, 3, 4, 5, 6, 8, 10};
    player.Game().RewardMoney = 20;
    for (const char* window : {"DailyTaskUI", "SkinMall_01UI", "LuckyDrawUI", "ChestUI", "tavik_GameComplete_02UI"}) {
        UIModuleHelp::Open(window);
        ASSERT_TRUE(player.WaitFor(window, 3)) << window;
        player.Wait(2);
        player.Shot(Format("parking-tables-{0}", window));
        UIModuleHelp::Close(window);
        player.Wait(0.5f);
    }
    EXPECT_EQ(player.Errors(), "");
}

/// A step beyond the first five, which the island's own road once ended unseen.
TEST(ParkingGuideTable, GoesOnAfterTheFirstDay) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(8));
    GuideConfig row = ConfigMgr::Instance().dicGuide.At(5);
    row.id = 6, row.openArgs1 = 5, row.guideList = 4, row.isFocus = 0, row.arrowId = {6}, row.dialogPos = {0, -520};
    row.overType = int(EGuideOver::ClickEveryWhere);
    ConfigMgr::Instance().dicGuide.Add(6, row);
    row.id = 7, row.openArgs1 = 6, row.arrowId = {4};
    row.overType = int(EGuideOver::ClickTarget);
    ConfigMgr::Instance().dicGuide.Add(7, row);
    GameFramework::DataManagerPool::GetModel<GuideManager>()->UpdateDataCallBack("");
    GuideSystem::I().OnInit();  // takes the steps once more
    ASSERT_TRUE(player.GoToCity());
    const auto state = [](int id) { return GuideSystem::I().GetGuideState(id); };
    ASSERT_TRUE(player.WaitUntil(
        [&] {
            if (state(5) != EGuideState::Over) player.FollowGuide();
            return state(5) == EGuideState::Over;
        },
        60));
    player.TapWhenReady("btnClose");
    player.Wait(1);
    EXPECT_EQ(state(6), EGuideState::Active) << "it waits for what it points at";
    player.Find("textGoldCount")->Parent()->Add<GuideArrowTargetUI>()->id = 6;
    ASSERT_TRUE(player.WaitUntil([&] { return state(6) == EGuideState::Runing; }, 3));
    player.Wait(0.7f);
    player.Shot("parking-guide-outline");
    player.Wait(3);
    BuildAreaControl::I().LeadOn();
    EXPECT_EQ(state(6), EGuideState::Runing);
    ASSERT_TRUE(player.WaitUntil([&] { return player.TapAt({360, 300}), state(6) == EGuideState::Over; }, 5));
    ASSERT_TRUE(player.WaitUntil([&] { return state(7) == EGuideState::Runing; }, 3));
    player.Wait(0.7f);
    player.Shot("parking-guide-house");
    EXPECT_TRUE(player.Find("GuideHand"));
    EXPECT_FALSE(player.Find("ImgFocus")) << "a second hand beside the one at the house";
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
