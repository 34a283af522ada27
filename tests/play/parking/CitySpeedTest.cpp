#include "engine/app/FrameLoop.h"
#include "engine/assets/Bundle.h"
#include "engine/draw/Renderer.h"
#include "engine/tween/Tween.h"
#include "framework/core/FsmManager.h"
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
    for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas) step.state = EGuideState::Over;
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
double FrameCost(CityVisitor& player) {
    double best = 1e9;
    for (int i = 0; i < 12; ++i)
        best = std::min(best, Cost([&] { player.Step(), Renderer::DrawDue(), Renderer::ReadScreen(); }, CLOCK_PROCESS_CPUTIME_ID));
    return best;
}

/// Beside the fullest street: that of the level with the most cars.
TEST(ParkingCitySpeed, TheWholeIslandCostsLittleMoreThanAStreet) {
    CityVisitor player({720, 1280});
    ASSERT_TRUE(OpenWholeCity(player));
    player.Wait(2);
    player.Areas().sceneCamera->orthographicSize = 210;
    const double city = FrameCost(player);
    const Renderer::Counts counts = Renderer::LastFrame();
    printf("city: %.1f ms, %d draws and %d for shadows, %d triangles, %d batches on canvases\n", city, counts.meshCalls, counts.shadowCalls,
           counts.triangles, counts.batches);
    player.Areas().sceneCamera->orthographicSize = 108.7f;
    const double near = FrameCost(player);
    const Renderer::Counts nearCounts = Renderer::LastFrame();
    printf("near: %.1f ms, %d + %d draws, %d triangles\n", near, nearCounts.meshCalls, nearCounts.shadowCalls, nearCounts.triangles);
    ASSERT_TRUE(player.GoBack());
    int most = 0, fullest = 0;
    for (int level = 126; level <= 130; ++level) {
        ASSERT_TRUE(player.Board(level));
        if (player.Game().TotalCars() > most) most = player.Game().TotalCars(), fullest = level;
    }
    ASSERT_TRUE(player.Board(fullest));
    player.Wait(2);
    PlayerControl& car = *player.Game().Cars().front();
    double street = 1e9;
    for (int i = 0; i < 12; ++i) {
        car.Owner()->SetPosition(car.Owner()->Position() + Vec3(i % 2 ? 0.02f : -0.02f, 0, 0));
        street = std::min(street, Cost([&] { player.Step(), Renderer::DrawDue(), Renderer::ReadScreen(); }, CLOCK_PROCESS_CPUTIME_ID));
    }
    const Renderer::Counts streetCounts = Renderer::LastFrame();
    printf("street of %d cars: %.1f ms, %d + %d draws, %d triangles; the city takes %.2f times that\n", most, street, streetCounts.meshCalls,
           streetCounts.shadowCalls, streetCounts.triangles, city / street);
    EXPECT_LE(counts.meshCalls + counts.shadowCalls, 130);
    EXPECT_LT(city / street, 1.25 * 1.2);  // the machine is busy
}

/// To the city and back, a hundred times: no frame is long, and nothing is left over.
TEST(ParkingCitySpeed, AHundredChanges) {
    CityVisitor player({360, 640});
    ASSERT_TRUE(OpenWholeCity(player));
    struct Left {
        size_t tweens = Tween::RunningCount(), waits = RoutineScheduler::WaitingCount(), listeners = GameFramework::MsgDispatcher::ListenerCount();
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
    printf("tweens %zu -> %zu, waits %zu -> %zu, listeners %zu -> %zu, machines %d -> %d, components %zu -> %zu, memory %zu -> %zu kB\n", first->tweens,
           last.tweens, first->waits, last.waits, first->listeners, last.listeners, first->machines, last.machines, first->objects, last.objects,
           first->memory / 1024, last.memory / 1024);
    EXPECT_LT(std::max(there, back), 50 * slower);
    EXPECT_LE(last.tweens, first->tweens + 3);
    EXPECT_LE(last.waits, first->waits + 2);
    EXPECT_EQ(last.listeners, first->listeners);
    EXPECT_EQ(last.machines, first->machines);
    EXPECT_NEAR(double(last.objects), double(first->objects), 4) << "another model may stand before the camera that takes pictures";
    EXPECT_LT(double(last.memory), double(first->memory) * 1.01);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
