// What a watched video brings, though its window has gone meanwhile.
#include "common/tasks/TaskActivity.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/city/screens/TaskUI.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/tasks/DailyTaskItem.h"
#include "games/parking/travel/TravelControl.h"
#include "tests/play/LateVideo.h"
#include "tests/play/parking/CityVisitor.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

class ParkingVideos : public ScreensPlayer {
protected:
    void Expect(const char* window, const char* button, const std::function<int64_t()>& owned,
                const std::function<void()>& before = {}, const Args& args = {}) {
        const auto open = [=] {
            if (before) before();
            for (const std::string room : {"MainMenu", "MainUI", "ActivityMenu", "BusMenu"})
                if (ClassRegistry::I().Find("Proj_Tavik.UI." + room + "." + window))
                    GameFramework::UIModule::I().Open("Proj_Tavik.UI." + room, window, args);
        };
        ExpectPaidWithoutWindow(*this, {window, button, open, owned});
    }
    /// Prizes that can still be won.
    static int64_t Prizes() {
        const auto& slots = LuckyDrawControl::I().GetLuckyDrawInfos();
        return std::count_if(slots.begin(), slots.end(), [](const auto& slot) { return !slot.isGet; });
    }
};

TEST_F(ParkingVideos, PayThoughTheirWindowIsGone) {
    ASSERT_TRUE(GoToLevel(68));
    const auto gold = [this] { return int64_t(Gold()); };
    const auto win = [] { Game().RewardMoney = 20; };
    UserDataManager& user = *Levels().userDataManager;
    constexpr int Place = 3001;
    const auto ownsPlace = [] { return int64_t(Levels().skinDataManager->Has(Place)); };
    const auto tryPlace = [&] {
        Levels().skinDataManager->SaveSkinData({.skin_id = Place, .get_status = GameSkinData::WaitsForVideo});
        user.userData.env_Skin = Place, user.userData.tryOut_envSkin = 1;
    };

    Expect("ChestUI", "Btn_WatchVideo", [] { return int64_t(CollectKeyControl::I().GetKeyList().size()); });
    EXPECT_TRUE(CollectKeyControl::I().CheckPopChestUI()) << "more keys than it takes must open the chests, too";
    Expect("LuckyDrawUI", "Btn_Video", [] { return -Prizes(); });
    Expect("LuckyDrawUI", "Btn_Refresh", &Prizes, [] { LuckyDrawControl::I().Draw(false); });
    Expect("CActivityUI", "btnADDoubleAccept", gold);
    Expect("BuyUfoUI", "Btn_BuyUFO", [] { return int64_t(Levels().Bus().ufoNum); });
    Expect(
        "GetMoreLivesUI", "btn_video_getGold", [&] { return int64_t(user.GetChallengeStrength()); },
        [&] {
            while (user.GetChallengeStrength() >= UserDataManager::FullStrength) user.UserChallengeStrength();
        });
    Expect("TaskUI", "btn_ad_finish_task", gold);
    Expect("TravelSuccessUI", "btn_GetAnother", [] {
        int64_t found = 0;
        for (const PostCardInfo& card : Travel().PostCards())
            for (const DebrisInfo& piece : card.debrisInfos) found += piece.isGet;
        return found;
    });
    Expect("DailyTaskNewUI", "Btn_GetNew", [] {
        using CommonGameModule::Activity::Task::TaskActivity;
        const auto& times = TaskActivity::Set(int(TaskTP::dailyTask))->taskData->ext->extraRefreshNumList;
        return std::accumulate(times.begin(), times.end(), int64_t{});
    });
    Expect("SkinMall_NewUI", "btn_video_getGold", gold);
    Expect("NewEnvSkinUI", "btn_adGetSkin", ownsPlace, tryPlace, {Place});
    Expect("TryOutOverUI", "btnTryGet", ownsPlace, tryPlace);
    Expect("GameChallengeSuccessUI", "btn_GetDoubleWithAD", gold, win);
    Expect("tavik_GameComplete_02UI", "btn_watchVedio", gold, win);
}

TEST_F(ParkingVideos, BringWhatStaysThoughTheAppEndsAtOnce) {
    ASSERT_TRUE(GoToLevel(68));
    const auto tasks = [] {
        using CommonGameModule::Activity::Task::TaskActivity;
        std::vector<int> ids;
        for (const auto& task : TaskActivity::Set(int(TaskTP::dailyTask))->taskData->tasks) ids.push_back(task->id);
        return ids;
    };
    const std::vector<int> before = tasks();
    GameFramework::UIModule::I().Open("Proj_Tavik.UI.MainMenu", "DailyTaskNewUI");
    Wait(1.5f);
    ASSERT_TRUE(TapWhenReady("Btn_WatchToGetNew"));
    ASSERT_TRUE(WaitUntil([&] { return tasks() != before; }, 5));
    const std::vector<int> drawn = tasks();
    ASSERT_TRUE(Kill());
    EXPECT_EQ(tasks(), drawn);
}

/// The new day has the same tasks: he is rid of the one that he watched it for, and keeps the others.
TEST_F(ParkingVideos, TakeATaskAwayThoughMidnightPassesMeanwhile) {
    using CommonGameModule::Activity::Task::TaskActivity;
    SetClock(Monday);
    ASSERT_TRUE(Kill() && GoToLevel(68));
    const auto& tasks = TaskActivity::Set(int(TaskTP::dailyTask))->taskData->tasks;
    std::set<int> before;
    for (const auto& task : tasks) {
        before.insert(task->id);
        CommonGameModule::ActivityConfigMgr::I().taskDic.Find(task->id)->weight = 1'000'000;  // drawn again
    }
    const int64_t drawn = tasks.front()->uid;
    GameFramework::UIModule::I().Open("Proj_Tavik.UI.MainMenu", "DailyTaskNewUI");
    Wait(1.5f);
    NextVideo("silent");
    ASSERT_TRUE(TapWhenReady("Btn_WatchToGetNew"));
    SetClock(Monday + Day);
    ASSERT_TRUE(WaitUntil([&] { return tasks.front()->uid != drawn; }, 5));
    const auto kept = [&] {
        return std::ranges::count_if(tasks, [&](const auto& task) { return before.contains(task->id); });
    };
    ASSERT_EQ(kept(), 5);
    EndVideo();
    EXPECT_EQ(kept(), 4);
    EXPECT_EQ(tasks.size(), 5u);
    EXPECT_EQ(Errors(), "");
}

TEST(ParkingCity, AVideoBuysThoughTheShopIsClosed) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(34));
    for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas)
        step.state = EGuideState::Over;
    constexpr int Area = 101;
    player.Areas().Area(Area)->UnlockState = AreaState::AreUnlocked;
    ASSERT_TRUE(player.GoToCity());
    const auto open = [] { GameFramework::UIModule::I().Open("Proj_Tavik.UI.MainMenu", "DecorateUI", {int(Area)}); };
    const auto things = [&] { return int64_t(player.Areas().Area(Area)->DecorateId.size()); };
    ExpectPaidWithoutWindow(player, {"DecorateUI", "btnAdBuy", open, things});
}

/// Asked for on the road or after a loss; then he begins anew or goes to the journey's map before the video comes.
TEST_F(ParkingVideos, BringWhatIsForTheLevelThoughItBeganAnewOrWasLeft) {
    for (const auto& [button, meanwhile, later] :
         {std::tuple("btn_skipLevel", "restart", 0.5f),  // the cars go up in smoke
          {"btn_skipLevel", "restart", 1.51f},           // the board is built
          {"btn_skipLevel", "restart", 3.f},
          {"btn_skipLevel", "btn_Travel", 2.f},
          {"btn_skipLevel", "btn_tryAgain", 0.f},
          {"btn_skipLevel", "btn_tryAgain", 2.f},
          {"btn_tips", "restart", 0.5f},
          {"btn_tips", "btn_Travel", 2.f},
          {"btn_RemoveCar", "restart", 0.5f},
          {"btn_RemoveCar", "btn_Travel", 2.f}}) {
        SCOPED_TRACE(Format("{0}, {1}, {2} seconds later", button, meanwhile, later));
        const int level = Levels().GetlevelID() == 46 ? 48 : 46;  // another one: its entries come in anew
        ASSERT_TRUE(GoToLevel(level));
        if (meanwhile == std::string_view("btn_tryAgain")) {
            Levels().AddReviveCount(), Levels().AddReviveCount();
            ASSERT_TRUE(LoseBySteps());
        }
        NextVideo("silent");
        ASSERT_TRUE(TapWhenReady(button) && TapWhenReady(meanwhile));
        Wait(later);
        ASSERT_TRUE(ZephSDK::AdsManager::Instance().AwaitsVideo());
        EndVideo();
        if (IsOpen("CarTravelUI")) ASSERT_TRUE(TapWhenReady("btn_cancel"));
        Wait(2);
        ASSERT_TRUE(WaitToPlay());
        const bool skipped = button == std::string_view("btn_skipLevel");
        EXPECT_EQ(Levels().GetlevelID(), level + skipped);
        EXPECT_EQ(Levels().CurrentID, Levels().GetlevelID());
        EXPECT_EQ(Find("guideFingerRect") != nullptr, button == std::string_view("btn_tips"));
        EXPECT_EQ(Game().IsUsingItem, button == std::string_view("btn_RemoveCar"));
        if (Game().IsUsingItem) TapAt(OnScreen(Game().Cars().back()->Owner()->Position() + Vec3(0, 0.5f, 0)));
    }
    ASSERT_TRUE(GoToLevel(46));
    NextVideo("silent");
    ASSERT_TRUE(TapWhenReady("btn_skipLevel"));
    LeaveGameAndEndVideo(*this);
    ASSERT_TRUE(TapWhenReady("Parking") && WaitToPlay());
    EXPECT_EQ(Levels().GetlevelID(), 47) << "also who has left the game";
    EXPECT_EQ(Errors(), "");
}

/// The finger stays until the board is over.
TEST_F(ParkingVideos, BringNoSecondHintForOneBoard) {
    ASSERT_TRUE(GoToLevel(41));
    const auto maySee = [this] { return Find("btn_tips")->Get<Button>()->CanInteract(); };
    ASSERT_TRUE(TapWhenReady("btn_tips") && WaitFor("guideFingerRect"));
    EXPECT_FALSE(maySee());
    Game().Fail(ChallengeFialReason::HitNPC);
    ASSERT_TRUE(TapWhenReady("btn_revive") && WaitToPlay());
    EXPECT_FALSE(maySee()) << "it goes on with the board";
    ASSERT_TRUE(TapWhenReady("restart"));
    Wait(3);
    ASSERT_TRUE(WaitToPlay());
    EXPECT_FALSE(Find("guideFingerRect"));
    EXPECT_TRUE(maySee());
}

}  // namespace
}  // namespace Proj_Tavik
