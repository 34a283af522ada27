#include "common/statistics/GameStatistics.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/StreetShow.h"
#include "games/parking/travel/StationGenerate.h"
#include "games/parking/travel/TravelControl.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

using M = Tavik_MineGameModel;

class ParkingJourney : public ScreensPlayer {
protected:
    static TravelControl& Travel() { return TravelControl::I(); }
    bool ToTheMap() { return TapWhenReady("btn_Travel") && WaitForWindow("CarTravelUI") && (Wait(1), true); }
    bool PlaysAStation() {
        return WaitUntil([&] { return CanPlay() && Levels().GetCurrentGameMode() == M::TravelModel; }) &&
               (Wait(1), CanPlay());
    }
    bool SeesTheMap() {
        return WaitUntil([&] { return Game().CarTravelTransform->Active() && Find("btn_cancel"); }) && (Wait(1), true);
    }
    static int Pieces() {
        int found = 0;
        for (const PostCardInfo& card : Travel().PostCards())
            for (const DebrisInfo& piece : card.debrisInfos) found += piece.isGet;
        return found;
    }
    Vec3 CarPlace() { return Game().CarTravelTransform->Get<StationGenerate>()->CarGo->LocalPosition(); }
    bool StartForGold() { return TapWhenReady("btn_spendToStart") && PlaysAStation(); }
};

TEST_F(ParkingJourney, AStationIsPaidPlayedAndBringsPieces) {
    ASSERT_TRUE(GoToLevel(44));
    const int price = Travel().GetTravelConfig(1)->SpendGold;
    Levels().userDataManager->userData.gold = price - 1;
    Game().Guide().TipsGuide();
    ASSERT_TRUE(WaitFor("guideFingerRect") && ToTheMap());
    EXPECT_FALSE(Find("guideFingerRect")) << "the cars that it shows are gone";
    Shot("parking-journey");
    ASSERT_TRUE(TapWhenReady("btn_spendToStart"));
    Wait(1);
    EXPECT_EQ(Gold(), price - 1);
    EXPECT_TRUE(Game().CarTravelTransform->Active());
    Levels().userDataManager->AddGold(1);
    const Vec3 start = CarPlace();
    ASSERT_TRUE(TapWhenReady("btn_spendToStart"));
    Wait(0.2f);
    EXPECT_FALSE(Find("btn_spendToStart")) << "it would stand over a map that goes";
    ASSERT_TRUE(PlaysAStation());
    EXPECT_EQ(Gold(), 0);
    EXPECT_TRUE(IsOpen("TravelLevelUI"));
    EXPECT_FALSE(Game().CarTravelTransform->Active());
    Shot("parking-journey-station");
    ASSERT_TRUE(PlayLevel() && WaitForWindow("TravelSuccessUI"));
    EXPECT_EQ(Travel().Passed(), 1) << "it counts before it is shown";
    EXPECT_EQ(Pieces(), 1);
    Wait(2.5f);
    Shot("parking-journey-piece");
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_GetAnother") && WaitForWindow("PostCardGetUI"));
    EXPECT_EQ(Pieces(), 2);
    ASSERT_TRUE(TapWhenReady("btn_Close") && SeesTheMap()) << "it comes once it is heeded";
    EXPECT_EQ(Travel().GetCurStationID(), 2);
    EXPECT_GT((CarPlace() - start).Length(), 0.5f) << "the first station is driven to, too";
    const SceneObject* begin = Find("Start");
    ASSERT_TRUE(begin);
    EXPECT_TRUE(begin->Parent()->Find("Img_progress")->Active()) << "the way there lies behind him";
    Shot("parking-journey-begun");

    // Back to the levels, where nothing has changed.
    ASSERT_TRUE(TapWhenReady("btn_cancel") && WaitUntilClosed("CarTravelUI") && WaitToPlay());
    EXPECT_EQ(Levels().GetlevelID(), 44);
    EXPECT_EQ(Levels().GetCurrentGameMode(), M::LevelModel);
    EXPECT_FALSE(Game().CarTravelTransform->Active());
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Travel().Passed(), 1);
    EXPECT_EQ(Pieces(), 2);
    EXPECT_EQ(Errors(), "");
}

/// Others read the record, too.
TEST_F(ParkingJourney, TheRecordTellsWhereHeIs) {
    const auto manager = GameFramework::DataManagerPool::GetModel<TravelManager>();
    for (int won = 0; won < 12; ++won) Travel().WinStation();
    const TravelData& saved = manager->data;
    EXPECT_EQ(std::tuple(saved.throughStation, saved.curStationID, saved.curCityStationID, saved.nextCityStationID),
              std::tuple(2, 13, 10, 20));
    EXPECT_EQ(saved.StationInfoList[9].stationType, CurStationType::ReachedCountry);
    EXPECT_EQ(saved.StationInfoList[12].stationType, CurStationType::NotReachedStation);
    EXPECT_EQ(saved.StationInfoList[19].stationType, CurStationType::NotReachedCountry);
    while (!Travel().IsAllGetPostcard()) Travel().RandomInSamePostCard();
    EXPECT_TRUE(saved.isAllGetPostcard);
    for (const PostCardInfo& card : saved.PostCardInfoList)
        EXPECT_EQ(std::count_if(card.debrisInfos.begin(), card.debrisInfos.end(),
                                [](const DebrisInfo& piece) { return piece.isLastPiece; }),
                  1);
}

TEST_F(ParkingJourney, GoldForATryThatTheSystemEndedComesBack) {
    ASSERT_TRUE(GoToLevel(44));
    Levels().userDataManager->userData.gold = 50;
    const auto counted = [] {
        using namespace CommonGameModule;
        const auto count = [](int id) { return GameStatisticsExpansion::EventCount(id, ItemManager::Gold); };
        return std::pair(count(StatisticId::ItemsGained), count(StatisticId::ItemsSpent));
    };
    ASSERT_TRUE(ToTheMap());
    const auto before = counted();
    ASSERT_TRUE(StartForGold());
    EXPECT_EQ(Gold(), 30);
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Gold(), 50);
    EXPECT_EQ(counted(), before) << "tasks ask for gold that is gained";
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Gold(), 50) << "once";
    EXPECT_TRUE(Travel().MayPayGold());
    // Who goes to the city from there has had his try.
    ASSERT_TRUE(ToTheMap() && StartForGold());
    GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {M::WeskelGameModel});
    Wait(3);
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Gold(), 30);
}

TEST_F(ParkingJourney, ALostStationIsTriedAgainForAVideo) {
    ASSERT_TRUE(GoToLevel(44));
    Levels().userDataManager->userData.gold = 50;
    ASSERT_TRUE(ToTheMap() && StartForGold());
    const auto colours = [] { return Scenes::FindComponent<StreetShow>()->sun->saturation; };
    const float bright = colours();
    Game().Fail(ChallengeFialReason::OutStep);
    ASSERT_TRUE(WaitForWindow("GameChallengeFailUI"));
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_challengeAdd_step") && PlaysAStation());
    EXPECT_TRUE(IsOpen("TravelLevelUI"));
    Game().Fail(ChallengeFialReason::OutStep);
    ASSERT_TRUE(WaitForWindow("GameChallengeFailUI") && TapWhenReady("btn_Con") && SeesTheMap());
    EXPECT_EQ(colours(), bright) << "the station is lost, and not the whole map";
    EXPECT_EQ(Travel().Passed(), 0);
    EXPECT_FALSE(Find("btn_spendToStart"));
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_watchToStart") && PlaysAStation());
    EXPECT_EQ(Gold(), 30);
    // Left by the arrow it is over as well, and the map is there even if a hasty finger closed it on the way.
    UIModuleHelp::Close("CarTravelUI");
    ASSERT_TRUE(TapWhenReady("CloseBtn") && SeesTheMap());
    EXPECT_TRUE(Find("btn_watchToStart"));
    SetClock(Clock::I().UtcMs() + 86'400'000);
    ASSERT_TRUE(Kill() && ToTheMap());
    EXPECT_TRUE(Find("btn_spendToStart")) << "another day";
}

TEST_F(ParkingJourney, ACityPaysOnceAndTheMapCanBeDragged) {
    ASSERT_TRUE(GoToLevel(44));
    for (int i = 0; i < 9; ++i) Travel().WinStation();
    Levels().userDataManager->userData.gold = 100;
    const int price = Travel().GetTravelConfig(10)->SpendGold, reward = Travel().GetTravelConfig(10)->Reward;
    ASSERT_TRUE(ToTheMap());
    EXPECT_EQ(TextOf("Txt_percent"), "90%");
    const auto seen = [&] { return Game().TravelCameraGo->LocalPosition().z; };
    const float before = seen();
    PlayDriver::Drag({360, 500}, {360, 800}, 0.2f);
    Wait(1);
    EXPECT_LT(seen(), before - 3);
    ASSERT_TRUE(TapWhenReady("btn_curStation"));
    Wait(1.5f);
    EXPECT_NEAR(seen(), before, 0.1f);
    ASSERT_TRUE(StartForGold() && PlayLevel() && WaitForWindow("TravelSuccessUI"));
    EXPECT_EQ(Gold(), 100 - price + reward);
    Wait(3);
    ASSERT_TRUE(TapWhenReady("btn_Close") && WaitForWindow("TravelToNewCityUI"));
    const Vec3 left = CarPlace();
    Wait(1);
    EXPECT_GT((CarPlace() - left).Length(), 0.5f) << "it drives on before the player's eyes";
    Shot("parking-journey-city");
    ASSERT_TRUE(TapWhenReady("btn_Close") && WaitUntilClosed("TravelToNewCityUI") && SeesTheMap());
    EXPECT_EQ(Gold(), 100 - price + reward);
    EXPECT_EQ(TextOf("Txt_percent"), "0%");
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Gold(), 100 - price + reward);
    EXPECT_EQ(Errors(), "");
}

TEST_F(ParkingJourney, EachCountryHasItsIslandAndACupStandsAtTheEnd) {
    ASSERT_TRUE(GoToLevel(44) && ToTheMap());
    auto* eye = Game().TravelCameraGo->Get<MoveTravelCamera>();
    for (const auto& [id, row] : ConfigMgr::Instance().dicTravelLevel) {
        if (row.IsCityStation != 1) continue;
        eye->MoveToTarget(id, false);
        EXPECT_TRUE(WaitFor(row.LangKey, 2)) << id;
    }
    for (const bool last : {false, true}) {
        while (Travel().Passed() < Travel().StationCount() - !last) Travel().WinStation();
        GameFramework::MsgDispatcher::SendMessage(Msg::UpdateTravelItemInfo);
        EXPECT_EQ(Find("StationItemEnd") != nullptr, last);
    }
    EXPECT_EQ(Errors(), "");
}

/// All of them lie in the same corner.
TEST_F(ParkingJourney, ASecondTapOnBackLeadsNoFurther) {
    ASSERT_TRUE(GoToLevel(44));
    Levels().userDataManager->userData.gold = 50;
    const auto tapTwice = [&](const char* back) {
        const SceneObject* button = Find(back);
        const auto point = button ? PointOf(*button) : std::nullopt;
        ASSERT_TRUE(point) << back;
        TapAt(*point), Step(5), TapAt(*point);
        Wait(2);
    };
    ASSERT_TRUE(ToTheMap() && TapWhenReady("btn_postCard") && WaitForWindow("PostCardUI"));
    Wait(1);
    tapTwice("btn_cancel");
    EXPECT_TRUE(IsOpen("CarTravelUI"));
    ASSERT_TRUE(StartForGold());
    tapTwice("CloseBtn");
    EXPECT_TRUE(Game().CarTravelTransform->Active());
    tapTwice("btn_cancel");
    ASSERT_TRUE(GameManager::Instance()) << "left for the menu";
    EXPECT_EQ(Levels().GetCurrentGameMode(), M::LevelModel);
}

TEST_F(ParkingJourney, EachStationBringsAPieceAndThenItsPrice) {
    const std::vector<int> sets = Travel().Types();
    constexpr int ofASet = 3 * TravelControl::debrisCount;
    for (int won = 1; won <= Travel().StationCount(); ++won) {
        const TravelLevelConfig& row = *Travel().GetTravelConfig(won);
        const int before = Gold();
        Travel().WinStation();
        const int paid = won > ofASet * int(sets.size()) ? row.SpendGold : 0;
        EXPECT_EQ(Travel().lastWin.piece >= 0, paid == 0) << won;
        EXPECT_EQ(Gold() - before, paid + row.Reward) << won;
        const auto ready = std::count_if(sets.begin(), sets.end(), [](int type) {
            return Travel().GetStatus(type) == GetRewardStatus::UnlockAndNotGet;
        });
        EXPECT_EQ(ready, std::min(won / ofASet, int(sets.size()))) << won;
    }
    EXPECT_EQ(Errors(), "");
}

/// The journey had six postcards at first: later stations brought nothing.
TEST_F(ParkingJourney, ARecordWithSixPostcardsGoesOn) {
    constexpr int pieces = TravelControl::debrisCount, old = 6 * pieces;
    struct Case {
        int passed, found;  // some were had for a video
        std::vector<GetRewardStatus> status;
        int foundNow, ready;  // sets that can be claimed
    };
    using enum GetRewardStatus;
    for (const Case& each :
         {Case{20, 31, {Lock, Lock}, 31, 0}, Case{54, old, {UnlockAndGet, UnlockAndNotGet}, old, 1},
          Case{60, old, {UnlockAndGet, UnlockAndGet}, 60, 0}, Case{100, old, {UnlockAndGet, UnlockAndGet}, 100, 1},
          Case{150, old, {UnlockAndGet, UnlockAndGet}, 15 * pieces, 3}}) {
        SCOPED_TRACE(each.passed);
        TravelData record{.passedNum = each.passed, .getStatus = each.status};
        for (int id = 1; id <= 150; ++id)
            record.StationInfoList.push_back({id, id > each.passed, id <= each.passed, id % 10 == 0});
        for (int id = 1; id <= 6; ++id) record.PostCardInfoList.push_back({.id = id, .isCollected = each.found == old});
        for (int i = 0; i < old; ++i)  // a piece of each card by turns
            record.PostCardInfoList[size_t(i % 6)].debrisInfos.push_back({i / 6, i < each.found});
        auto& manager = *GameFramework::DataManagerPool::GetModel<TravelManager>();
        for (int start = 0; start < 2; ++start) {  // the second with what the first has made of it
            manager.UpdateDataCallBack(start == 0 ? ToJson(record) : ToJson(manager.data));
            EXPECT_EQ(Travel().Passed(), each.passed);
            EXPECT_EQ(Pieces(), each.foundNow);
            const auto& status = manager.data.getStatus;
            EXPECT_EQ(std::count(status.begin(), status.end(), UnlockAndNotGet), each.ready);
        }
        Travel().WinStation();
        EXPECT_EQ(Pieces(), each.foundNow + (each.passed < 150));
    }
    EXPECT_EQ(Errors(), "");
}

TEST_F(ParkingJourney, ASetOfPostcardsBringsItsLookOnce) {
    ASSERT_TRUE(GoToLevel(44));
    Travel().UnLockAllPostcard();
    ASSERT_TRUE(ToTheMap());
    EXPECT_TRUE(Find("Img_postCardRP"));
    int streetSeen = 0;  // frames
    onFrame = [&] { streetSeen += !Game().CarTravelTransform->Active() && !Find("PostCardUI"); };
    ASSERT_TRUE(TapWhenReady("btn_postCard") && WaitForWindow("PostCardUI"));
    Wait(1);
    onFrame = nullptr;
    EXPECT_EQ(streetSeen, 0) << "between map and album";
    EXPECT_TRUE(Game().IsPause()) << "the board that was left could be lost behind the album";
    const int type = Travel().Types().front();
    ASSERT_TRUE(TapWhenReady("Btn_getReward"));
    Wait(2);
    Shot("parking-journey-postcards");
    EXPECT_EQ(Travel().GetStatus(type), GetRewardStatus::UnlockAndGet);
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Travel().GetStatus(type), GetRewardStatus::UnlockAndGet);

    const int last = Travel().Types().back();
    for (const int each : Travel().Types())
        if (each != last) Travel().ClaimReward(each);
    ASSERT_TRUE(ToTheMap() && TapWhenReady("btn_postCard") && WaitForWindow("PostCardUI"));
    ASSERT_TRUE(TapWhenReady("Btn_getReward")) << "the album opens where something waits";
    EXPECT_EQ(Travel().GetStatus(last), GetRewardStatus::UnlockAndGet);
    EXPECT_EQ(Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
