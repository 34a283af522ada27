#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/world/BoxWorld.h"
#include "tests/Allocations.h"

namespace {

/// Writes down whom it met, and may do something about it.
class Listener : public Component, public BoxEnterHandler {
public:
    std::vector<std::string> met;
    std::function<void(BoxCollider&)> act;
    void OnBoxEnter(BoxCollider& other) override {
        met.push_back(other.Owner()->Name());
        if (act) act(other);
    }
};

struct BoxWorldTest : testing::Test {
    ~BoxWorldTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    static BoxCollider* Box(std::string_view name, Vec3 at, Vec3 size = Vec3::One(), bool trigger = false) {
        SceneObject* object = SceneObject::Make(name);
        object->SetPosition(at);
        auto* box = object->Add<BoxCollider>();
        box->SetBox({}, size);
        box->SetTrigger(trigger);
        return box;
    }
    static std::string NameOf(const BoxHit& hit) { return hit ? hit.Object()->Name() : "-"; }
    static void Step() { BoxWorld::StepEnters(); }
};

TEST_F(BoxWorldTest, RaysFindTheNearestFromOutside) {
    Box("own", {0, 0, 0}, {2, 1, 4});
    Box("far", {0, 0, 12}, {2, 1, 2});
    BoxCollider* near = Box("near", {0, 0, 6}, {2, 1, 2}, true);
    BoxCollider* turned = Box("turned", {10, 0, 0}, {2, 2, 2});
    turned->Owner()->SetEuler({0, 45, 0});
    Box("beside", {-3, 0, 6}, {2, 1, 8});
    near->Owner()->SetLayer(Layers::Find("GamePlayer1"));
    const int others = ~Layers::Mask({"GamePlayer1"});
    const float corner = std::sqrt(2.f);

    const struct {
        const char* what;
        Vec3 from, direction;
        float length;
        int layers;
        Triggers triggers;
        const char* hit;
        float distance;
    } cases[] = {
        {"not the box it starts in", {0, 0, 0}, {0, 0, 1}, 100, -1, Triggers::Hit, "near", 5},
        {"nor when it looks back from inside", {0, 0, 1.9f}, {0, 0, -1}, 100, -1, Triggers::Hit, "-", 0},
        {"any length of the direction will do", {0, 0, 0}, {0, 0, 0.01f}, 100, -1, Triggers::Hit, "near", 5},
        {"the length ends it", {0, 0, 0}, {0, 0, 1}, 4.9f, -1, Triggers::Hit, "-", 0},
        {"without triggers", {0, 0, 0}, {0, 0, 1}, 100, -1, Triggers::Ignore, "far", 11},
        {"by layer", {0, 0, 0}, {0, 0, 1}, 100, others, Triggers::Hit, "far", 11},
        {"a turned box by its corner", {0, 0, 0}, {1, 0, 0}, 100, -1, Triggers::Hit, "turned", 10 - corner},
        {"past the turned box, in its bounds", {10 - corner + 0.1f, 0, -9}, {0, 0, 1}, 8, -1, Triggers::Hit, "-", 0},
        {"gliding along a face", {-2, 0, -9}, {0, 0, 1}, 100, -1, Triggers::Hit, "-", 0},
        {"from a face into the box", {0, 0, 5}, {0, 0, 1}, 100, -1, Triggers::Hit, "near", 0},
        {"a direction of nothing", {0, 0, 0}, {0, 0, 0}, 100, -1, Triggers::Hit, "-", 0},
    };
    for (const auto& each : cases) {
        const BoxHit hit = BoxWorld::Ray(each.from, each.direction, each.length, each.layers, each.triggers);
        EXPECT_EQ(NameOf(hit), each.hit) << each.what;
        EXPECT_NEAR(hit.distance, each.distance, 1e-3) << each.what;
    }

    BoxHit two[2], one[1];
    ASSERT_EQ(BoxWorld::RayAll({0, 0, 20}, {0, 0, -1}, 100, two), 2) << "a small buffer holds the nearest";
    EXPECT_EQ(NameOf(two[0]) + NameOf(two[1]), "farnear");
    EXPECT_EQ(two[0].point, Vec3(0, 0, 13));
    ASSERT_EQ(BoxWorld::RayAll({0, 0, 0}, {0, 0, 1}, 100, one), 1);
    EXPECT_EQ(NameOf(one[0]), "near");
}

TEST_F(BoxWorldTest, QuestionsSeeWhatWasChangedInTheSameCall) {
    BoxCollider* box = Box("car", {0, 0, 10});
    SceneObject *car = box->Owner(), *lane = SceneObject::Make("lane");
    const auto distance = [] {
        const BoxHit hit = BoxWorld::Ray({}, Vec3::Forward());
        return hit ? hit.distance : -1;
    };
    EXPECT_FLOAT_EQ(distance(), 9.5f);
    // clang-format off
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"moved", [&] { car->SetPosition({0, 0, 5}); }},
        {"hung under another", [&] { car->SetParent(lane, Keep::World), lane->SetPosition({0, 0, -1}); }},
        {"scaled", [&] { car->SetLocalScale({1, 1, 2}); }},
        {"another size", [&] { box->SetBox({0, 0, 0.5f}, {1, 1, 1}); }},
        {"scaled to nothing", [&] { car->SetLocalScale(0); }},
        {"and back", [&] { car->SetLocalScale(1); }},
        {"component off", [&] { box->SetEnabled(false); }},
        {"and on", [&] { box->SetEnabled(true); }},
        {"above it off", [&] { lane->SetActive(false); }},
        {"moved meanwhile", [&] { car->SetLocalPosition({0, 0, 8}), lane->SetActive(true); }},
        {"destroyed", [&] { DestroyNow(car); }},
    };
    // clang-format on
    std::string seen;
    for (const auto& [what, change] : changes) {
        change();
        seen += Format("{0} {1}\n", what, distance());
    }
    EXPECT_EQ(seen,
              "moved 4.5\nhung under another 3.5\nscaled 3\nanother size 4\nscaled to nothing -1\nand back "
              "4\ncomponent off -1\n"
              "and on 4\nabove it off -1\nmoved meanwhile 7\ndestroyed -1\n");
}

TEST_F(BoxWorldTest, SpheresTouchWhatIsNear) {
    Box("around", {0, 0, 0}, {4, 4, 4});
    Box("beside", {3, 0, 0}, {1, 1, 1}, true);
    Box("above", {0, 9, 0});
    Box("across the corner", {3, 0, 3}, {1, 1, 1});
    BoxHit hits[4];
    ASSERT_EQ(BoxWorld::Sphere({0, 0, 0}, 2.6f, hits), 2);
    EXPECT_EQ(NameOf(hits[0]) + " " + NameOf(hits[1]), "around beside");
    EXPECT_EQ(hits[0].distance, 0);
    EXPECT_FLOAT_EQ(hits[1].distance, 2.5f);
    EXPECT_EQ(BoxWorld::Sphere({0, 0, 0}, 2.6f, hits, Layers::All, Triggers::Ignore), 1);
}

TEST_F(BoxWorldTest, EntersAreToldOnceToBothSides) {
    BoxCollider* car = Box("car", {0, 0, 0}, {2, 1, 4});
    BoxCollider* road = Box("road", {0, 0, 5}, {9, 1, 2}, true);
    Box("wall", {2, 0, 0}, {2, 1, 4});
    auto *driver = car->Owner()->Add<Listener>(), *gate = road->Owner()->Add<Listener>();
    const auto told = [&] {
        FrameLoop::Step(0.02f);
        FrameLoop::Step(0.02f);
        std::string all;
        for (Listener* each : {driver, gate})
            all += each->met.empty() ? "" : Join(std::exchange(each->met, {}), " ") + " ";
        return all;
    };
    EXPECT_EQ(told(), "") << "neither a wall, which only touches, nor a road that isn't reached";
    car->Owner()->SetPosition({0, 0, 2});
    EXPECT_EQ(told(), "") << "nose to edge is no contact";
    car->Owner()->SetPosition({0, 0, 2.1f});
    EXPECT_EQ(told(), "road car ");
    car->SetTrigger(true);
    car->Owner()->SetPosition({0, 0, 3});
    EXPECT_EQ(told(), "") << "they touch already; as a trigger, too";
    car->Owner()->SetPosition({0, 0, 9});
    EXPECT_EQ(told(), "");
    car->Owner()->SetPosition({0, 0, 6});
    EXPECT_EQ(told(), "road car ") << "trigger against trigger, after they had parted";
    gate->SetEnabled(false);
    car->SetEnabled(false);
    told();
    car->SetEnabled(true);
    EXPECT_EQ(told(), "road ") << "switched off it had left";
    car->Owner()->SetPosition({2, 0, 0.5f});
    EXPECT_EQ(told(), "wall ");
    car->SetTrigger(false);
    car->Owner()->SetPosition({2, 0, 0.4f});
    EXPECT_EQ(told(), "") << "two solid ones say nothing";
}

TEST_F(BoxWorldTest, NothingIsMissedInALongFrame) {
    BoxCollider* car = Box("car", {0, 0, 0}, {1, 1, 2});
    auto* driver = car->Owner()->Add<Listener>();
    Box("line", {0, 0, 3}, {9, 1, 0.2f}, true);
    Box("beside", {3, 0, 3}, {1, 1, 1}, true);
    Step();
    const auto to = [&](Vec3 place) {
        car->Owner()->SetPosition(place);
        Step();
        return Join(std::exchange(driver->met, {}), " ");
    };
    EXPECT_EQ(to({0, 0, 6}), "line") << "driven through in one go";
    EXPECT_EQ(to({0, 0, 0}), "line") << "and back";
    EXPECT_EQ(to({0, 0, 60}), "") << "put somewhere else";
    car->Owner()->SetActive(false);
    to({0, 0, 6});
    car->Owner()->SetActive(true);
    EXPECT_EQ(to({0, 0, 5}), "");
}

TEST_F(BoxWorldTest, WhoIsToldMayDestroyTheOther) {
    BoxCollider* gate = Box("gate", {}, {4, 4, 4}, true);
    BoxCollider *one = Box("one", {1, 0, 0}), *two = Box("two", {-1, 0, 0});
    Ref<Listener> last = two->Owner()->Add<Listener>();
    gate->Owner()->Add<Listener>()->act = [&](BoxCollider& other) {
        if (&other == one) DestroyNow(two->Owner());
        DestroyNow(other.Owner());
    };
    Step();
    EXPECT_FALSE(last);
    EXPECT_EQ(gate->Owner()->Get<Listener>()->met.size(), 1u);
    EXPECT_EQ(NameOf(BoxWorld::Ray({9, 0, 0}, {-1, 0, 0})), "gate");
    Step();
}

TEST_F(BoxWorldTest, BadNumbersAreNamedOnceAndNothingElseSuffers) {
    Box("good", {0, 0, 5});
    LogCapture log;
    BoxCollider* flat = Box("flat", {0, 0, 2}, {1, 0, 1});
    BoxCollider* none = Box("none", {0, 0, 3}, {1, NAN, 1});
    EXPECT_EQ(log.Count("flat") + log.Count("none"), 2) << log.Text();
    Box("lost", {NAN, 0, 3});
    EXPECT_EQ(NameOf(BoxWorld::Ray({}, Vec3::Forward())), "good");
    for (int i = 0; i < 3; ++i) {
        EXPECT_FALSE(BoxWorld::Ray({}, {0, NAN, 1}));
        EXPECT_FALSE(BoxWorld::Ray({INFINITY, 0, 0}, {0, 0, 1}));
        EXPECT_TRUE(BoxWorld::Ray({}, {0, 0, 1}, INFINITY)) << "a length without end is one";
    }
    EXPECT_EQ(log.Count("lost: it stands at NaN"), 1);
    EXPECT_EQ(log.Lines().size(), 4u) << log.Text();
    Step();
    EXPECT_NE(flat, none);
}

TEST_F(BoxWorldTest, QuestionsAskForNoMemory) {
    std::vector<BoxCollider*> boxes;
    for (int i = 0; i < 300; ++i)
        boxes.push_back(Box("box", {float(i % 20) * 2, 0, float(i / 20) * 2}, Vec3::One(), i % 3 == 0));
    BoxHit hits[8];
    const auto frame = [&](float at) {
        for (int i = 0; i < 60; ++i) boxes[i * 5]->Owner()->SetPosition({at + float(i), 0, at});
        int found = BoxWorld::Sphere({9, 0, 9}, 3, hits);
        for (int i = 0; i < 500; ++i)
            found += BoxWorld::RayAll({float(i % 40), 0, -9}, {0.01f * float(i % 7), 0, 1}, 99, hits);
        Step();
        return found;
    };
    for (const float at : {0.f, 1.f, 2.f, 0.f, 2.f}) frame(at);
    const int64_t before = allocations;
    EXPECT_GT(frame(0), 500);
    EXPECT_EQ(allocations - before, 0);
}

}  // namespace
