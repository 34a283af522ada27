#include <malloc.h>

#include "common/messages/CommonMsgDispatcher.h"
#include "engine/base/Routine.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/drawline/play/cars/Car.h"
#include "tests/play/drawline/Player.h"
#include "tests/support/Work.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

using CommonGameModule::CommonMsgDispatcher;
using GameFramework::MsgDispatcher;

/// What a level costs while it stands.
struct Held {
    size_t listeners = MsgDispatcher::ListenerCount(), statisticListeners = CommonMsgDispatcher::ListenerCount();
    size_t tweens = Tween::RunningCount(), waits = RoutineScheduler::WaitingCount();
    int bodies = Physics2D::BodyCount();
    size_t components = Scenes::FindComponents<Component>(true).size();
    size_t bytes = mallinfo2().uordblks;
};

/// Begins the level again, as often as that; each tenth time after a line that fell, and a car that burst.
void BeginAgain(Player& player, int times) {
    auto& levels = Player::Levels();
    for (int i = 0; i < times; ++i) {
        levels.Relax_ReStart();
        ASSERT_TRUE(player.WaitToDraw()) << i;
        if (i % 10) continue;
        player.Draw({{-1, -3}, {1, -3.2f}});
        player.Step(5);
        if (levels.CurLevelCar.front()) levels.CurLevelCar.front()->Boom(true);
        ASSERT_TRUE(levels.Restarting()) << i;
        ASSERT_TRUE(player.WaitToDraw()) << i;
    }
    player.Wait(1);  // what still loads has arrived
}

/// In a level with a loose crate, and in a special one, which listens to statistics, with bombs and a clock.
TEST(DrawLineEndurance, AThousandRestartsLeaveNothingBehind) {
    Player player({180, 320});
    player.frameSeconds = 1.f / 30;
    ASSERT_TRUE(player.OpenGame());
    for (const bool special : {false, true}) {
        SCOPED_TRACE(special ? "special" : "ordinary");
        special ? player.PlaySpecial(3) : player.Play(9);
        BeginAgain(player, 40);  // the last one stands untouched
        const Held before;
        BeginAgain(player, 1000);
        const Held after;
        std::printf("%zu + %zu listeners, %zu tweens, %zu waits, %d bodies, %zd bytes more\n", after.listeners,
                    after.statisticListeners, after.tweens, after.waits, after.bodies, after.bytes - before.bytes);
        EXPECT_EQ(after.listeners, before.listeners);
        EXPECT_EQ(after.statisticListeners, before.statisticListeners);
        EXPECT_EQ(after.tweens, before.tweens);
        EXPECT_EQ(after.waits, before.waits);
        EXPECT_EQ(after.bodies, before.bodies);
        EXPECT_EQ(after.components, before.components);
        EXPECT_LT(after.bytes, before.bytes + 1'000'000);  // the log that the driver keeps, and nothing else
    }
}

double Median(std::vector<double> all) {
    std::sort(all.begin(), all.end());
    return all[all.size() / 2];
}

TEST(DrawLineSpeed, LevelsComeWithinAFrame) {
    Player player({180, 320});
    ASSERT_TRUE(player.OpenGame());
    auto& levels = player.Levels();
    const auto load = [&](const std::function<void()>& ask) {
        return Cost([&] {
            ask();
            levels.CurLevelCar.clear();
            player.WaitUntil([&] { return levels.Stands() && !levels.CurLevelCar.empty(); });
        });
    };
    std::vector<double> first, again;
    for (int level = 12; level < 32; ++level) {
        first.push_back(load([&] { levels.SelectLevel_Skip(level); }));
        again.push_back(load([&] { levels.Relax_ReStart(); }));
    }
    std::printf("first load %.1f ms, restart %.1f ms\n", Median(first), Median(again));
    EXPECT_TRUE(Within(Median(first), 16 * slower));
    EXPECT_TRUE(Within(Median(again), Median(first) / 2)) << "what stood there before needn't be made anew";
}

TEST(DrawLineSpeed, AFrameOfManyCars) {
    Player player({180, 320});
    ASSERT_TRUE(player.OpenGame());
    player.Play(9);
    ASSERT_TRUE(player.WaitToDraw());
    const SceneObject* car = player.Levels().CurLevelCar.front()->Owner();
    for (int i = 1; i < 5; ++i) car->Copy()->SetPosition(car->Position() + Vec3(0, 2.5f * static_cast<float>(i), 0));
    while (Physics2D::BodyCount() < 45) {  // 5 cars with two wheels each, and the rest
        SceneObject* crate = SceneObject::Make("Crate");
        crate->SetPosition({static_cast<float>(Physics2D::BodyCount() % 6) - 1,
                            static_cast<float>(Physics2D::BodyCount()) / 4 - 3, 0});
        crate->Add<BoxShape2D>()->size = {0.5f, 0.5f};
        crate->Add<Body2D>();
        player.Step();
    }
    std::vector<double> frames;
    for (int i = 0; i < 200; ++i) frames.push_back(Cost([&] { player.Step(); }));
    std::printf("%d bodies, frame %.2f ms\n", Physics2D::BodyCount(), Median(frames));
    EXPECT_TRUE(Within(Median(frames), 3));
}

}  // namespace
}  // namespace Proj_Quib
