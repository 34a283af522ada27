#include "framework/data/DataManagerPool.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/race/RacerLooks.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::UIModule;
using State = RaceControl::State;

/// The car race: asked for once a day, driven by winning levels.
class ParkingRace : public testing::Test, public Player {
protected:
    void SetUp() override { ASSERT_TRUE(OpenGame()); }
    static RaceControl& Race() { return RaceControl::I(); }
    static int Gold() { return Levels().userDataManager->GetGold(); }
    bool IsOpen(const char* window) { return UIModule::I().GetUI(window) != nullptr; }
    bool WaitForWindow(const char* window, bool open = true) {
        return WaitUntil([&] { return IsOpen(window) == open; });
    }
    bool EmptyBoard() {
        if (!WaitToPlay()) return false;
        Wait(1);
        Game().GameEnd();
        return true;
    }
    /// Wins the level that ends the race.
    bool FinishWith(const char* window) {
        return EmptyBoard() && WaitUntil([&] { return TapIfSeen("btn_continue"), IsOpen(window); });
    }
    /// Wins the level and goes on to whatever comes then.
    bool Win() {
        const int level = Levels().GetlevelID();
        if (!EmptyBoard()) return false;
        return WaitUntil([&] {
            TapOnward();
            return Levels().GetlevelID() > level;
        });
    }
    /// To a race of so many levels and one.
    bool BeginRace(int length) {
        ConfigMgr::Instance().settingConfig.raceLevelRandom = {length, length - 1};
        if (!Board(11) || !Win() || !WaitForWindow("RaceStartUI")) return false;
        Wait(4.5f);
        return TapWhenReady("Btn_Start") && WaitForWindow("ProcessBarUI");
    }
};

TEST_F(ParkingRace, NoGuideLiesOverIt) {
    ASSERT_TRUE(BeginRace(40) && Board(33));
    ASSERT_TRUE(WaitFor("Txt_GuideTip") && WaitFor("PlayerInfos"));
    Wait(1.5f);
    Shot("parking-race-guide");
    const auto edge = [this](const char* name, float side) {
        const SceneObject* part = Find(name);
        return part->Position().y + side * part->Size().y * part->WorldScale().y / 2;
    };
    EXPECT_LT(edge("tavik_GamePlayNewUI/Guide", 1), edge("PlayerInfos", -1));
}

TEST_F(ParkingRace, IsAskedForOncePlayedToItsPrizeAndPaysOnce) {
    ConfigMgr::Instance().settingConfig.raceLevelRandom = {1, 0};
    ASSERT_TRUE(Board(11) && Win() && WaitForWindow("RaceStartUI"));
    Wait(1);
    const int home = Tables().PlayerCountryId;
    EXPECT_EQ(RacerLooks::FlagOf(home), "flag_cn") << "the phone says CN";
    for (const RaceProgressData& racer : Race().GetSortCountryDataList())
        EXPECT_EQ(racer.countryId == home, racer.player == 1);
    EXPECT_FALSE(Find("Btn_Close")) << "nobody knows yet who races";
    Tap("Btn_Start");
    Wait(0.5f);
    EXPECT_TRUE(IsOpen("RaceStartUI") && Find("Btn_Close")) << "a tap ends the wait for that, and no more";
    Shot("parking-race-start");
    ASSERT_TRUE(TapWhenReady("Btn_Start"));
    ASSERT_TRUE(WaitForWindow("ProcessBarUI"));
    Wait(1);
    Shot("parking-race-bar");
    EXPECT_EQ(Race().RaceState(), State::Racing);
    EXPECT_EQ(Race().RaceTargetLevel(), 13);
    // The bar leads to the whole race; the level waits behind it.
    ASSERT_TRUE(TapWhenReady("PlayerInfos"));
    ASSERT_TRUE(WaitForWindow("RaceDetailUI"));
    Wait(1);
    Shot("parking-race-detail");
    EXPECT_TRUE(Game().IsPause());
    ASSERT_TRUE(TapWhenReady("Btn_Ok") && WaitForWindow("RaceDetailUI", false));
    EXPECT_TRUE(WaitToPlay());
    ASSERT_TRUE(Win());
    EXPECT_EQ(Race().RaceState(), State::Racing) << "the level at the end must be won, too";
    ASSERT_TRUE(FinishWith("RaceGetRewardUI"));
    Wait(1);
    Shot("parking-race-won");
    const int after = Gold();
    // Killed before the tap: the gold is there, and comes only once.
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Gold(), after);
    EXPECT_EQ(Race().RaceState(), State::Wait);
    EXPECT_GE(after, RaceControl::PrizeOf(1));
    ASSERT_TRUE(Win() && WaitToPlay());
    EXPECT_FALSE(IsOpen("RaceStartUI")) << "once a day";
}

TEST_F(ParkingRace, IsOverWithItsLastLevelAlsoForWhoNeverSawTheResult) {
    ASSERT_TRUE(BeginRace(1) && Win() && EmptyBoard());
    Wait(0.5f);
    ASSERT_TRUE(KillAndRestart(86400) && OpenGame());
    EXPECT_EQ(Race().RaceState(), State::Success);
    EXPECT_EQ(Race().TakeResult(), RaceControl::PrizeOf(1)) << "the others have driven on only after he had won";
}

TEST_F(ParkingRace, IsOverWithItsLastLevelAlsoForWhoGoesOnAJourneyThen) {
    ASSERT_TRUE(BeginRace(1) && Win());
    ConfigMgr::Instance().settingConfig.UnlockTravel = Levels().GetlevelID();
    ASSERT_TRUE(EmptyBoard() && TapWhenReady("btnEnterTravel") && WaitForWindow("CarTravelUI"));
    EXPECT_EQ(Race().RaceState(), State::Success);
}

TEST_F(ParkingRace, OthersDriveOnWhileTheAppIsClosed) {
    ASSERT_TRUE(BeginRace(1));
    ASSERT_TRUE(Win());
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    ASSERT_EQ(Race().RaceState(), State::Racing);
    // All four have arrived when the player comes back; he drives on and is the last.
    auto& speeds = ConfigMgr::Instance().settingConfig.AIRaceSpeed;
    speeds = {1, 1, 1, 1};
    Wait(3);
    const int before = Gold();
    const int reward = Levels().GetCurrentLevelConfig()->reward;
    ASSERT_TRUE(FinishWith("RaceNotRewardUI"));
    Wait(1);
    Shot("parking-race-lost");
    EXPECT_EQ(Gold(), before + reward);
    ASSERT_TRUE(TapWhenReady("Btn_Ok") && WaitForWindow("RaceNotRewardUI", false));
    EXPECT_TRUE(WaitToPlay());
    EXPECT_EQ(Race().RaceState(), State::Wait);
}

/// A day begins with its present, and with a boss where its first level has one. The wheel and the race wait for a
/// level each. No second of the level runs behind any of them.
TEST_F(ParkingRace, ADaysOffersComeOneALevel) {
    SetClock(1'800'000'000'000);
    ASSERT_TRUE(Board(99));
    GameFramework::DataManagerPool::GetModel<RaceManager>()->data = {.todayPassLevel = 1};
    SetClock(1'800'086'400'000);
    std::string came;
    onFrame = [&] {
        for (const char* offer : {"SignInUI", "BossChalengeUI", "LuckyDrawUI", "RaceStartUI"}) {
            if (!IsOpen(offer)) continue;
            if (!came.ends_with(offer)) came += std::string(" ") + offer;
            EXPECT_TRUE(Game().IsPause()) << offer;
        }
    };
    const std::pair<int, const char*> levels[] = {
        {100, " SignInUI BossChalengeUI"}, {101, " LuckyDrawUI"}, {102, " RaceStartUI"}, {103, ""}};
    for (const auto& [level, due] : levels) {
        came.clear();
        ASSERT_TRUE(Board(level));
        Levels().ReplayLevel(true);
        Wait(1);
        ASSERT_TRUE(WaitToPlay());
        EXPECT_EQ(came, due) << level << ": nothing more when it is begun again";
    }
    onFrame = nullptr;
}

/// It is offered over the level in which the player is to hear of challenges.
TEST_F(ParkingRace, HidesNoGuide) {
    ASSERT_TRUE(Board(31) && Win() && WaitForWindow("RaceStartUI"));
    Wait(4.5f);
    ASSERT_TRUE(TapWhenReady("RaceStartUI/Board/Btn_Close"));
    EXPECT_TRUE(WaitFor("tavik_GamePlayNewUI/Guide", 3));
}

TEST_F(ParkingRace, RanksByProgressAndThePlayerBehindHisEquals) {
    ASSERT_TRUE(BeginRace(10));
    const int target = Race().RaceTargetLevel();
    ConfigMgr::Instance().settingConfig.AIRaceSpeed = {100, 1'000'000, 0, 5};
    Wait(10.5f);
    const auto racers = Race().RaceProgressDatas();
    EXPECT_EQ(racers[0].progress, 10);
    EXPECT_EQ(racers[1].progress, 0);
    EXPECT_EQ(racers[2].progress, 0) << "a damaged table";
    EXPECT_EQ(racers[3].progress, 100);
    EXPECT_EQ(Race().GetSortCountryDataList().front().Color, "green");
    EXPECT_EQ(Race().GetSortCountryDataList().back().player, 1);
    std::set<int> countries;
    for (const auto& racer : racers) countries.insert(racer.countryId);
    EXPECT_EQ(countries.size(), 5u);
    // Level by level; at the target he is there, but not through it.
    Levels().mlevelDatamanager->data.currentid = target;
    EXPECT_FALSE(Race().RefreshLevelCounter());
    EXPECT_EQ(Race().GetSortCountryDataList()[1].player, 1);
    Levels().mlevelDatamanager->data.currentid = target + 1;
    EXPECT_TRUE(Race().RefreshLevelCounter());
    EXPECT_EQ(Race().Rank(), 2);
    EXPECT_EQ(Race().RaceState(), State::Success);
}

}  // namespace
}  // namespace Proj_Tavik
