#include "engine/anim/BodySprings.h"
#include "engine/app/FrameLoop.h"
#include "engine/paths/PathFollower.h"
#include "engine/scene/Scenes.h"
#include "engine/world/BoxWorld.h"
#include "tests/engine/paths/Roads.h"

namespace {

constexpr float halfLength = 1.5f;

/// A car as games write one: straight ahead until something stands in its way or it reaches the road, then along it.
class Car : public Component, public BoxEnterHandler {
public:
    static inline int left = 0;
    void OnCreated() override {
        Owner()->SetTag("Player");
        Owner()->SetLayer(Layers::Find("Cars"));
        Owner()->Add<BoxCollider>()->SetBox({0, 0.5f, 0}, {2, 1, halfLength * 2});
        Owner()->Add<BodySprings>();
        follower = Owner()->Add<PathFollower>();
        follower->axles = 1.8f;
        follower->reached.Add([this] { ++left, Owner()->SetActive(false); });
    }
    void OnUpdate() override {
        if (follower->Going()) return;
        const Vec3 ahead = Owner()->Forward();
        const BoxHit hit = BoxWorld::Ray(Owner()->Position() + Vec3(0, 0.5f, 0), ahead, halfLength + 0.05f,
                                         Layers::Mask({"Cars"}), Triggers::Ignore);
        if (hit && !drives) return;
        if (hit) {
            drives = false;
            Owner()->SetPosition(hit.point - ahead * (halfLength + 0.06f) - Vec3(0, 0.5f, 0));
            return;
        }
        drives = true;
        Owner()->SetPosition(Owner()->Position() + ahead * (10 * Clock::I().delta));
    }
    void OnBoxEnter(BoxCollider& other) override {
        if (other.Owner()->Tag() != "Road" || follower->Going()) return;
        Owner()->Get<BoxCollider>()->SetTrigger(true);
        follower->GoTo({3, 0, 62});
    }
    Ref<PathFollower> follower;
    bool drives = false;
};

}  // namespace

/// Rays, triggers, paths and frames together: whatever the frame rate, nobody is stuck or lost.
TEST(Leaving, EveryCarFindsOutOfTheBoard) {
    for (const float frame : {1 / 120.f, 1 / 30.f, 0.3f}) {
        Car::left = 0;
        Roads roads;
        roads.AroundABoard();
        SceneObject::Make("paths")->Add<PathGraph>()->Scan(*roads.mesh);
        const auto road = [](Vec3 middle, Vec3 size) {
            SceneObject* strip = SceneObject::Make("road");
            strip->SetTag("Road");
            strip->SetPosition(middle);
            auto* box = strip->Add<BoxCollider>();
            box->SetBox({}, size);
            box->SetTrigger(true);
        };
        road({1.5f, 0, 14}, {1, 2, 25}), road({11.5f, 0, 2}, {20, 2, 1}), road({21.5f, 0, 14}, {1, 2, 25}),
            road({13, 0, 27}, {16, 2, 1});
        // A full board: the inner ones leave when those in front of them have gone.
        for (int row = 0; row < 5; ++row)
            for (int column = 0; column < 6; ++column) {
                SceneObject* car = SceneObject::Make(Format("car {0} {1}", row, column));
                car->SetPosition({4.5f + float(column) * 2.5f, 0.2f, 5.5f + float(row) * 4});
                car->SetEuler({0, row > 2 ? 0.f : 180.f, 0});
                car->Add<Car>();
            }
        float time = 0;
        for (; Car::left < 30 && time < 40; time += frame) FrameLoop::Step(frame);
        EXPECT_EQ(Car::left, 30) << "at " << frame << " seconds a frame";
        EXPECT_LT(time, 25);
        Scenes::Clear();
        FreeDestroyedObjects();
    }
}
