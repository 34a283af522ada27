#include <cstdlib>
#include <ctime>

#include "common/statistics/GameStatistics.h"
#include "common/tasks/TaskActivity.h"
#include "framework/components/UIVideoBtn.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/seasons/ActControl.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

using CommonGameModule::StatisticId, CommonGameModule::Activity::Task::TaskActivity;
using GameFramework::BaseUI, GameFramework::EUINode, GameFramework::UIModule;
using Statistics = CommonGameModule::GameStatisticsExpansion;

/// Somebody who plays three times a day, takes what he is given, and closes what comes up, whatever it is.
class Regular : public Player {
public:
    Regular() : Player({360, 640}) { frameSeconds = 1 / 25.f; }

    /// What lies over the board, the upper ones last.
    static std::vector<BaseUI*> Windows() {
        static const std::set<std::string> ofTheLevel{
            "tavik_GamePlayNewUI", "ActivityUI",  "CollectKeyUI",  "CollisionLimitUI", "ProcessBarUI",
            "GameChallengePlayUI", "BossLevelUI", "TravelLevelUI", "CarTravelUI",      "GuideUI"};
        std::vector<BaseUI*> open;
        for (const auto& [name, window] : UIModule::I().UIList())
            if (window && window->gameObject && !ofTheLevel.contains(name) &&
                (window->UINode == EUINode::UIWindow || window->UINode == EUINode::UIPopup))
                open.push_back(window.Get());
        std::stable_sort(open.begin(), open.end(), [](const BaseUI* a, const BaseUI* b) {
            return std::pair(a->UINode, a->windowIndex) < std::pair(b->UINode, b->windowIndex);
        });
        return open;
    }
    static std::string Names(const std::vector<BaseUI*>& windows) {
        std::string names;
        for (const BaseUI* window : windows) names += " " + ShortClassNameOf(*window);
        return names;
    }

    /// How much a button looks like a way out of its window; no video is watched for that.
    static int WayOut(const Button& button) {
        const std::string name = Lower(button.Owner()->Name());
        if (dynamic_cast<const GameFramework::UIVideoBtn*>(&button) || !button.CanInteract()) return 0;
        for (const char* on : {"enter", "city", "home", "skip", "buy", "tip"})
            if (name.find(on) != std::string::npos) return 0;
        int rank = 100;
        for (const char* out : {"btn_free", "btn_start", "btn_play", "today", "day7", "state", "continue", "next",
                                "box", "get", "accept", "again", "cancel", "notget", "close", "back", "ok"}) {
            if (name.find(out) != std::string::npos) return rank;
            --rank;
        }
        return 1;
    }
    bool Leave(BaseUI& window) {
        std::vector<std::pair<int, Button*>> ways;
        for (Button* button : window.gameObject->GetAllBelow<Button>())
            if (const int rank = WayOut(*button)) ways.emplace_back(-rank, button);
        std::stable_sort(ways.begin(), ways.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
        for (const auto& [rank, button] : ways)
            if (const auto point = PointOf(*button->Owner())) return TapAt(*point), true;
        return false;
    }
    /// Through all that comes up, to a board that can be played. Empty, or what stood in the way.
    std::string Settle() {
        int calm = 0, runsBehind = 0;
        for (int i = 0; i < 2500 && calm < 20; ++i) {
            Step();
            const auto windows = Windows();
            runsBehind = !windows.empty() && CanPlay() ? runsBehind + 1 : 0;
            if (runsBehind > 12) return "the level runs on behind" + Names(windows);
            if (Find("XwTitle") || Find("New_title")) {  // the rating, which is no window of the game's
                if (!windows.empty()) return "the rating lies over" + Names(windows);
                if (i % 12 == 0) TapIfSeen("NewBtnNext");
                calm = 0;
                continue;
            }
            if (windows.size() > 1 && !Belong(windows)) return "one over another:" + Names(windows);
            calm = windows.empty() && CanPlay() ? calm + 1 : 0;
            if (!windows.empty() && i % 12 == 0) Leave(*windows.back());
        }
        return calm >= 20 ? "" : "nobody gets past" + Names(Windows());
    }
    /// A window that opens another one, which then lies over it.
    static bool Belong(const std::vector<BaseUI*>& windows) {
        const std::string upper = ShortClassNameOf(*windows.back());
        return windows.size() == 2 && (upper == "NewEnvSkinUI" || upper == "DailyTaskRewardNewUI");
    }

    static bool OnTheRoad() { return Levels().GetCurrentGameMode() == Tavik_MineGameModel::LevelModel; }
    int Gold() { return Levels().userDataManager->GetGold(); }
    int level() { return Levels().GetlevelID(); }
};

/// Two weeks with three visits a day, two days away and a flight to another time zone.
TEST(ParkingFortnight, IsPlayed) {
    constexpr int64_t hour = 3'600'000, monday = 1'925'424'000'000;  // 2031-01-06, 00:00
    Regular player;
    ASSERT_TRUE(player.OpenGame());
    const auto stats = [](int id, int sub) { return Statistics::EventCount(id, sub); };
    std::map<int, int64_t> weekly;  // progress by task
    int carsOut = 0, levelsWon = 0, challengesWon = 0, lost = 0;
    for (int day = 0; day < 14; ++day) {
        if (day == 5 || day == 6) continue;
        if (day == 9) setenv("TZ", "America/Los_Angeles", 1), tzset();
        for (const int at : {8, 13, 20}) {
            SCOPED_TRACE(Format("day {0}, {1}:00, level {2}", day + 1, at, player.level()));
            const int gold = player.Gold();
            const int64_t away = monday + (day * 24 + at) * hour - Clock::I().UtcMs();
            ASSERT_TRUE(player.KillAndRestart(double(away) / 1000) && player.OpenGame());
            EXPECT_GE(player.Gold(), gold) << "nothing is lost";
            std::string fault = player.Settle();
            ASSERT_EQ(fault, "") << player.Shot("parking-fortnight");

            for (int i = 0; i < 4; ++i) {
                const int cars = player.Game().TotalCars(), level = player.level();
                const bool onTheRoad = player.OnTheRoad();
                const int64_t out = Statistics::EventCount(Stat::CarOut), small = stats(Stat::CarOutBySize, 1),
                              large = stats(Stat::CarOutBySize, 3);
                const auto bySize = [&player](int size) {
                    const auto& all = player.Game().Cars();
                    return std::count_if(all.begin(), all.end(), [size](const auto& car) {
                        return car->modelConfig && car->modelConfig->car_size == size;
                    });
                };
                const auto smallCars = bySize(1), largeCars = bySize(3);
                const bool won = player.PlayLevel();
                player.Wait(0.5f);
                if (won) {
                    ++levelsWon, carsOut += cars;
                    EXPECT_EQ(Statistics::EventCount(Stat::CarOut) - out, cars);
                    EXPECT_EQ(stats(Stat::CarOutBySize, 1) - small, smallCars);
                    EXPECT_EQ(stats(Stat::CarOutBySize, 3) - large, largeCars);
                } else {
                    ++lost;
                }
                fault = player.Settle();
                ASSERT_EQ(fault, "") << "after level " << level << "; " << player.Shot("parking-fortnight");
                EXPECT_EQ(player.level(), level + (won && onTheRoad)) << (won ? "won" : "lost");
            }

            // A challenge, after lunch.
            if (at == 13 && player.TapIfSeen("btn_challenge") && player.WaitFor("GameChallengeMenuUI", 3)) {
                player.Wait(1);
                if (player.TapIfSeen("btn_buy")) player.Wait(0.3f);
                if (player.TapIfSeen("btn_challenge")) {
                    ASSERT_TRUE(player.WaitUntil([&] { return player.CanPlay() && !player.OnTheRoad(); }))
                        << player.Shot("parking-fortnight");
                    player.Wait(1);
                    challengesWon += player.PlayLevel();
                    player.Wait(0.5f);
                }
                ASSERT_EQ(player.Settle(), "") << player.Shot("parking-fortnight");
                EXPECT_TRUE(player.OnTheRoad());
            }

            // In the evening, whatever else there is.
            if (at == 20)
                for (const char* entry : {"btn_luckyDraw", "btnCircusAct", "btn_skinMall", "btn_rank"}) {
                    if (player.TapIfSeen(entry)) player.Wait(1);
                    ASSERT_EQ(player.Settle(), "") << entry << player.Shot("parking-fortnight");
                }

            // Claims what is done, and drives on.
            if (player.TapIfSeen("btn_dailyTasknew") && player.WaitFor("DailyTaskNewUI", 3)) {
                for (const char* page : {"btn_DailyTask", "btn_WeeklyTask"}) {
                    player.Wait(0.6f);
                    player.TapIfSeen(page);
                    player.Wait(0.6f);
                    while (player.TapIfSeen("Btn_Claim")) player.Wait(0.3f);
                }
                player.TapWhenReady("Btn_Close", 3);
                ASSERT_EQ(player.Settle(), "") << player.Shot("parking-fortnight");
            }
            if (player.TapIfSeen("btn_RoadTrip") && player.WaitFor("RoadTripUI", 3)) {
                player.Wait(0.6f);
                player.TapIfSeen("btnStart");
                player.Wait(3);
                ASSERT_EQ(player.Settle(), "") << player.Shot("parking-fortnight");
            }

            EXPECT_EQ(stats(StatisticId::ItemsGained, 1001) - stats(StatisticId::ItemsSpent, 1001), player.Gold())
                << "what was won less what was spent";
            const bool newWeek =
                (day == 7 && at == 8) || (day == 13 && at == 20);  // Mondays begin at the server's midnight, UTC+8
            for (const auto& task : TaskActivity::Set(2)->taskData->tasks)
                if (const auto before = weekly.find(task->id); before != weekly.end() && !newWeek)
                    EXPECT_GE(task->Progress(), before->second) << task->GetDes();
            weekly.clear();
            for (const auto& task : TaskActivity::Set(2)->taskData->tasks) weekly[task->id] = task->Progress();
        }
        printf("day %2d: level %3d, %5d coins, %d looks, road %d, %zu keys\n", day + 1, player.level(), player.Gold(),
               int(Statistics::EventCount(Stat::SkinGot)), ActControl::I().GetRoadTripID(),
               CollectKeyControl::I().GetKeyList().size());
    }
    unsetenv("TZ"), tzset();
    EXPECT_GE(Statistics::EventCount(Stat::CarOut), carsOut);
    EXPECT_EQ(player.Errors(), "");
    printf("%d levels won, %d lost, %d challenges won\n", levelsWon, lost, challengesWon);
}

}  // namespace
}  // namespace Proj_Tavik
