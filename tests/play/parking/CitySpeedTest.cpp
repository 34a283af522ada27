#include "engine/app/FrameLoop.h"
#include "engine/assets/Bundle.h"
#include "engine/draw/Renderer.h"
#include "engine/tween/Tween.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/data/DataManagerPool.h"
#include "tests/play/parking/CityVisitor.h"
#include "tests/support/Work.h"

#include <gtest/gtest.h>
#include <malloc.h>

namespace Proj_Tavik {
namespace {

/// All of the island is there, and its guide is over.
bool OpenWholeCity(CityVisitor& player) {
    if (!player.OpenGame() || !player.Board(9)) return false;
    for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas)
        step.state = EGuideState::Over;
    for (const auto& [id, rows] : ConfigMgr::Instance().area_DecorateDic) {
        BuildAreaItemData& area = *player.Areas().Area(id);
        area.UnlockState = AreaState::AreUnlocked;
        area.DecorateId = rows.Keys();
    }
    GameFramework::DataManagerPool::SaveSoon();
    player.Wait(0.1f);
    return player.KillAndRestart() && player.OpenGame() && player.GoToCity();
}

/// What it costs to draw a frame in which something has moved: the best of some.
double FrameCost(CityVisitor& player, const std::function<void()>& move = {}) {
    double best = 1e9;
    for (int i = 0; i < 4; ++i) {
        if (move) move();
        best = std::min(
            best, Cost([&] { player.Step(), Renderer::DrawDue(), Renderer::ReadScreen(); }, CLOCK_PROCESS_CPUTIME_ID));
    }
    return best;
}

/// As the player sees it, and as far away as two fingers bring it, beside the street of the level with the most cars.
TEST(ParkingCitySpeed, TheWholeIslandCostsLittleMoreThanAStreet) {
    CityVisitor player({720, 1280});
    ASSERT_TRUE(OpenWholeCity(player) && player.GoBack());
    int most = 0, fullest = 0;
    for (int level = 126; level <= 130; ++level) {
        ASSERT_TRUE(player.Board(level));
        if (player.Game().TotalCars() > most) most = player.Game().TotalCars(), fullest = level;
    }
    ASSERT_TRUE(player.Board(fullest));
    struct View {
        const char* name;
        float size;
        bool moves;  // else its edges are smooth, which costs a processor more for each layer that lies below others
        double limit;
        std::vector<double> ratios = {};
    };
    View views[] = {{"usual", 108.7f, true, 1.25},
                    {"far", 210, true, 1.25},
                    {"usual, smooth", 108.7f, false, 1.4},
                    {"far, smooth", 210, false, 1.25}};
    const struct Smooth {
        ~Smooth() { Renderer::asInWindow = false; }
    } again;
    for (int round = 0; round < 5; ++round) {  // by turns, as other programs slow the machine now more, now less
        player.Wait(2);
        std::map<bool, double> street;
        PlayerControl& car = *player.Game().Cars().front();
        float way = 0.02f;
        for (const bool moves : {true, false}) {
            Renderer::asInWindow = moves;
            street[moves] =
                FrameCost(player, [&] { car.Owner()->SetPosition(car.Owner()->Position() + Vec3(way = -way, 0, 0)); });
        }
        const Renderer::Counts there = Renderer::LastFrame();
        ASSERT_TRUE(player.GoToCity());
        player.Wait(2);
        for (View& view : views) {
            player.Areas().sceneCamera->orthographicSize = view.size;
            Renderer::asInWindow = view.moves;
            const double city = FrameCost(player);
            view.ratios.push_back(city / street[view.moves]);
            const Renderer::Counts counts = Renderer::LastFrame();
            EXPECT_LE(counts.meshCalls + counts.shadowCalls, 130);
            if (round > 0) continue;
            printf(
                "%s: city %.0f ms, %d + %d draws, %d triangles; street of %d cars %.0f ms, %d + %d draws, %d "
                "triangles\n",
                view.name, city, counts.meshCalls, counts.shadowCalls, counts.triangles, most, street[view.moves],
                there.meshCalls, there.shadowCalls, there.triangles);
        }
        ASSERT_TRUE(player.GoBack());
    }
    for (View& view : views) {
        std::sort(view.ratios.begin(), view.ratios.end());
        printf("%s: a frame of the city takes %.2f times one of the street (%.2f to %.2f)\n", view.name, view.ratios[2],
               view.ratios.front(), view.ratios.back());
        EXPECT_TRUE(Within(view.ratios[2], view.limit)) << view.name;
    }
}

/// To the city and back, a hundred times: no frame is long, and nothing is left over.
TEST(ParkingCitySpeed, AHundredChanges) {
    CityVisitor player({360, 640});
    ASSERT_TRUE(OpenWholeCity(player));
    struct Left {
        size_t tweens = Tween::RunningCount(), waits = RoutineScheduler::WaitingCount(),
               listeners = GameFramework::MsgDispatcher::ListenerCount();
        int machines = GameFramework::GameFrameEntry::GetModule<GameFramework::Fsm::FsmManager>()->Count();
        size_t objects = Scenes::FindComponents<Component>().size();
        size_t memory = mallinfo2().uordblks;
    };
    const auto change = [&](const char* button, double& longest) {
        ASSERT_TRUE(player.TapWhenReady(button));
        for (int i = 0; i < 180; ++i) longest = std::max(longest, Cost([&] { player.Step(); }));
    };
    double there = 0, back = 0;
    std::optional<Left> first;
    for (int i = 0; i < 50; ++i) {
        ASSERT_NO_FATAL_FAILURE(change("btnHome", back));
        ASSERT_TRUE(player.WaitToPlay());
        ASSERT_NO_FATAL_FAILURE(change("btn_city", there));
        player.Wait(1);
        if (i == 4) first.emplace();
    }
    const Left last;
    printf("the longest frame on the way there %.1f ms, back %.1f ms\n", there, back);
    printf(
        "tweens %zu -> %zu, waits %zu -> %zu, listeners %zu -> %zu, machines %d -> %d, components %zu -> %zu, memory "
        "%zu -> %zu kB\n",
        first->tweens, last.tweens, first->waits, last.waits, first->listeners, last.listeners, first->machines,
        last.machines, first->objects, last.objects, first->memory / 1024, last.memory / 1024);
    EXPECT_TRUE(Within(std::max(there, back), 50 * slower));
    EXPECT_LE(last.tweens, first->tweens + 3);
    EXPECT_LE(last.waits, first->waits + 2);
    EXPECT_EQ(last.listeners, first->listeners);
    EXPECT_EQ(last.machines, first->machines);
    EXPECT_NEAR(double(last.objects), double(first->objects), 4)
        << "another model may stand before the camera that takes pictures";
    EXPECT_LE(double(last.memory), double(first->memory) * 1.01);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
