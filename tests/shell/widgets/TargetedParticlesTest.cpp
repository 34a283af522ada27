#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "shell/widgets/TargetedParticleSpawner.h"

namespace {

class TargetedParticles : public testing::Test {
protected:
    TargetedParticles() {
        object = SceneObject::Make("coins");
        coins = object->Add<UI::TargetedParticleSpawner>();
        coins->life = {1, 1};
    }
    ~TargetedParticles() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    void Wait(float seconds) {
        constexpr float Frame = 0.05f;
        for (float passed = 0; passed < seconds - Frame / 2; passed += Frame) {
            Clock::I().unscaledDelta = Frame;
            coins->OnUpdate();
        }
    }
    SceneObject* object;
    UI::TargetedParticleSpawner* coins;
};

TEST_F(TargetedParticles, EachArrivalIsToldOnce) {
    std::string told;
    coins->OnAllCompleted = [&] { told += "end"; };
    coins->EmitParticleAtPositionToTarget(
        {0, 0, 0}, {300, 0, 0}, 3, [&] { told += "a"; }, [&] { told += "A"; });
    Wait(0.5f);
    coins->EmitParticleAtPositionToTarget(
        {0, 0, 0}, {0, 300, 0}, 2, [&] { told += "b"; }, [&] { told += "B"; });
    EXPECT_EQ(told, "");
    Wait(0.6f);
    EXPECT_EQ(told, "aaaA");
    Wait(1);
    EXPECT_EQ(told, "aaaAbbBend") << "the end comes behind all bursts";
    coins->EmitParticleAtPositionToTarget({0, 0, 0}, {300, 0, 0}, 3, {}, [&] { told += "C"; });
    Wait(0.05f);
    EXPECT_EQ(told, "aaaAbbBendC") << "nobody asked for the single ones";
}

TEST_F(TargetedParticles, TheyEndOnTheirTarget) {
    coins->m_ShapeAngle = 0;
    coins->m_ShapeDirection = 90;
    coins->EmitParticleAtPositionToTarget({100, 0, 0}, {400, 50, 0}, 1);
    Wait(0.1f);
    EXPECT_NEAR(coins->Living()[0].position.x, 100, 0.01f) << "straight up at first";
    EXPECT_GT(coins->Living()[0].position.y, 1);
    Wait(0.85f);
    EXPECT_LT(Distance(coins->Living()[0].position, Vec3(400, 50, 0)), 60);

    coins->m_LifetimeDependingOnDistance = true;
    coins->EmitParticleAtPositionToTarget({0, 0, 0}, {0, 2, 0}, 1);
    EXPECT_FLOAT_EQ(coins->Living().back().life, 2);
}

/// As when the screen that shows them is hidden.
TEST_F(TargetedParticles, ClearingTellsWhatIsLeft) {
    int arrived = 0, all = 0, ended = 0;
    coins->OnAllCompleted = [&] { ++ended; };
    coins->EmitParticleAtPositionToTarget(
        {}, {300, 0, 0}, 5, [&] { ++arrived; }, [&] { ++all; });
    Wait(0.2f);
    object->SetActive(false);
    EXPECT_EQ(std::tuple(arrived, all, ended), std::tuple(5, 1, 1));
    EXPECT_TRUE(coins->Living().empty());
}

}  // namespace
