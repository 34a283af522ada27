#include "engine/anim/BodySprings.h"
#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"

namespace {

struct BodySpringsTest : testing::Test {
    BodySpringsTest() { body->SetLocalPosition({0, 0.1f, 0}); }
    ~BodySpringsTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    /// Drives on for some frames; answers the largest nose-up and outward lean seen, in degrees.
    std::pair<float, float> Drive(int frames, float frame = 1 / 60.f) {
        float nose = 0, lean = 0;
        for (int i = 0; i < frames; ++i) {
            car->SetPosition(car->Position() + speed * frame);
            FrameLoop::Step(frame);
            const Vec3 turn = body->LocalEuler();
            const auto wider = [](float& most, float now) {
                if (std::abs(now) > std::abs(most)) most = now;
            };
            wider(nose, -std::remainder(turn.x, 360.f)), wider(lean, std::remainder(turn.z, 360.f));
        }
        return {nose, lean};
    }
    bool Rests() const {
        return body->LocalPosition() == Vec3(0, 0.1f, 0) && AngleBetween(body->LocalRotation(), {}) < 0.01f &&
               body->LocalScale() == Vec3::One();
    }
    SceneObject* car = SceneObject::Make("car");
    SceneObject* body = SceneObject::Make("body", car);
    BodySprings* springs = car->Add<BodySprings>();
    Vec3 speed;
};

TEST_F(BodySpringsTest, TheBodyFollowsWhatTheCarDoes) {
    Drive(5);
    EXPECT_TRUE(Rests());
    speed = {0, 0, 8};
    EXPECT_GT(Drive(12).first, 2) << "nose up when it starts";
    Drive(120);
    EXPECT_TRUE(Rests()) << "at an even speed it lies still";
    speed = {0, 0, 2};
    EXPECT_LT(Drive(12).first, -2) << "and dips when it brakes";
    Drive(120);
    speed = {3, 0, 2};
    EXPECT_GT(Drive(12).second, 2) << "to the right: it leans to the left";
    Drive(120);
    springs->Bumped();
    Drive(4);
    EXPECT_LT(body->LocalScale().z, 0.97f);
    EXPECT_GT(body->LocalScale().x, 1);
    Drive(120);
    EXPECT_TRUE(Rests());
}

TEST_F(BodySpringsTest, WhatIsPutElsewhereIsntShaken) {
    Drive(5);
    car->SetPosition({30, 0, 5});
    EXPECT_EQ(Drive(10), std::pair(0.f, 0.f));
    car->SetActive(false);
    car->SetPosition({30, 0, 6});
    car->SetActive(true);
    EXPECT_EQ(Drive(10), std::pair(0.f, 0.f));
    springs->Honked();
    Drive(3);
    EXPECT_FALSE(Rests());
    springs->SetEnabled(false);
    EXPECT_TRUE(Rests());
}

TEST_F(BodySpringsTest, AnotherModelTakesOver) {
    springs->Honked();
    Drive(3);
    body->SetActive(false);
    SceneObject* other = SceneObject::Make("Body", SceneObject::Make("model", car));
    other->SetLocalPosition({0, 1, 0});
    springs->Honked();
    Drive(3);
    EXPECT_TRUE(Rests()) << "what is hidden lies as it was";
    EXPECT_NE(other->LocalScale(), Vec3::One());
    Drive(120);
    EXPECT_EQ(other->LocalPosition(), Vec3(0, 1, 0));
}

TEST_F(BodySpringsTest, LongFramesBlowNothingUp) {
    for (int i = 0; i < 20; ++i) {
        speed = {i % 2 ? 20.f : -20.f, 0, 20};
        const auto [nose, lean] = Drive(1, i % 3 ? 0.3f : 0.01f);
        EXPECT_LT(std::abs(nose) + std::abs(lean), 60);
    }
    speed = {};
    Drive(20, 0.3f);
    EXPECT_TRUE(Rests());
}

}  // namespace
