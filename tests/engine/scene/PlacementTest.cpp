/*
 * Checks how place, turn, scale and size of an object follow from its parent, in world and in
 * local values. Tests write a value on one side and read it on the other, or write back what they
 * have read, so both directions have to agree. Rectangles add anchors, pivot and offsets, measured
 * against the parent's size. No frame runs in between, so the values must be right as soon as they
 * are read.
 */
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace {

struct PlacementTest : testing::Test {
    ~PlacementTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    static SceneObject* Sized(std::string_view name, Vec2 size, SceneObject* parent = nullptr) {
        SceneObject* made = SceneObject::Make(name, parent);
        made->SetSize(size);
        return made;
    }
};

TEST_F(PlacementTest, WorldAndLocalValuesBelong) {
    SceneObject* parent = SceneObject::Make("parent");
    SceneObject* child = SceneObject::Make("child", parent);
    parent->SetPosition({10, 0, 0});
    parent->SetEuler({0, 0, 90});
    parent->SetLocalScale(2);
    child->SetLocalPosition({1, 0, 0});
    // The local 1 along x is doubled by the scale and turned upwards by the 90 degrees, which adds
    // 2 to y.
    EXPECT_EQ(child->Position(), Vec3(10, 2, 0));
    EXPECT_EQ(child->Euler(), Vec3(0, 0, 90));
    EXPECT_EQ(child->WorldScale(), Vec3(2, 2, 2));
    // Through the child's own turn and scale, 1 along y becomes 2 to the left of 10,2.
    EXPECT_EQ(child->ToWorld(Vec3(0, 1, 0)), Vec3(8, 2, 0));
    EXPECT_EQ(child->ToLocal(Vec3(8, 2, 0)), Vec3(0, 1, 0));
    child->SetPosition({10, 4, 0});
    EXPECT_EQ(child->LocalPosition(), Vec3(2, 0, 0));
    child->SetEuler({0, 0, 0});
    // The parent is turned by 90, so the child needs -90 to stand upright, which reads as 270.
    EXPECT_EQ(child->LocalEuler(), Vec3(0, 0, 270)) << "angles read from 0 up to 360";

    parent->SetEuler({0, 90, 0});
    EXPECT_EQ(parent->Forward(), Vec3(1, 0, 0)) << "left-handed: a yaw of 90 looks along x";
    parent->SetLocalScale({-1, 1, 1});
    parent->SetEuler({});
    child->SetLocalEuler({0, 0, 30});
    // Mirrored along x, a turn of 30 looks like -30, and that reads as 330.
    EXPECT_EQ(child->Euler(), Vec3(0, 0, 330)) << "a mirror turns the other way";
    child->SetEuler({0, 0, 330});
    EXPECT_EQ(child->LocalEuler(), Vec3(0, 0, 30));
}

TEST_F(PlacementTest, AScaleOfZeroIsLegal) {
    SceneObject* window = SceneObject::Make("window");
    SceneObject* child = SceneObject::Make("child", window);
    child->SetLocalPosition({3, 4, 0});
    window->SetPosition({1, 1, 0});
    window->SetLocalScale(0);
    EXPECT_EQ(child->Position(), Vec3(1, 1, 0));
    // A scale of zero can't be undone. The point counts as the window's origin, and seen from the
    // child at 3,4 that is -3,-4.
    EXPECT_EQ(child->ToLocal(Vec3(7, 7, 7)), Vec3(-3, -4, 0));
    // Writing the place back and changing the parent both have to undo the zero scale. None of it
    // may leave a NaN behind that shows once the scale is 1 again.
    child->SetPosition(child->Position());
    child->SetParent(nullptr);
    child->SetParent(window);
    window->SetLocalScale(1);
    EXPECT_FALSE(std::isnan(child->Position().x));
    child->SetLocalPosition({3, 4, 0});
    window->SetLocalScale(Vec2(2, 2));  // a flat scale: z is 0
    EXPECT_EQ(child->Position(), Vec3(7, 9, 0));
    child->SetPosition({5, 5, 0});
    // From the window at 1,1 it is 4 in each direction, halved by the scale of 2. The flat z stays
    // 0.
    EXPECT_EQ(child->LocalPosition(), Vec3(2, 2, 0));
}

TEST_F(PlacementTest, ReparentingKeepsWorldOrLocalValues) {
    SceneObject* a = Sized("a", {100, 100});
    a->SetPosition({50, 0, 0});
    a->SetLocalScale(2);
    SceneObject* b = Sized("b", {400, 400});
    b->SetPosition({-10, 5, 0});
    b->SetEuler({0, 0, 90});
    SceneObject* child = Sized("child", {10, 20}, a);
    child->SetLocalPosition({5, 5, 0});

    child->SetParent(b, Keep::World);
    EXPECT_EQ(child->Position(), Vec3(60, 10, 0));
    EXPECT_EQ(child->WorldScale(), Vec3(2, 2, 2));
    EXPECT_EQ(child->Euler(), Vec3());
    // The new parent's different scale is made up for in the child's scale, so its size stays as
    // it was.
    EXPECT_EQ(child->Size(), Vec2(10, 20));
    child->SetParent(nullptr, Keep::World);
    EXPECT_EQ(child->Position(), Vec3(60, 10, 0));

    child->SetLocalPosition({5, 5, 0});
    child->SetParent(b, Keep::Local);
    EXPECT_EQ(child->LocalPosition(), Vec3(5, 5, 0));
    // The scale of 2 comes from the step before, where the child kept its world scale without a
    // parent. Keep::Local now carries it over unchanged.
    EXPECT_EQ(child->LocalScale(), Vec3(2, 2, 2));
}

TEST_F(PlacementTest, Rectangles) {
    SceneObject* parent = Sized("parent", {100, 200});
    struct Case {
        const char* shows;
        Vec2 anchorMin, anchorMax, pivot, anchored, delta;
        Vec3 local;
        Vec2 size;
    };
    // The parent's upper left corner is at -50,100, so an anchored 5,-5 gives -45,95. With spread
    // anchors the delta is added to the parent's size: 100 - 10 and 200 - 20 make 90 by 180.
    for (const Case& c :
         {Case{"a point in the middle", {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {3, 4}, {10, 20}, {3, 4}, {10, 20}},
          Case{"upper left corner", {0, 1}, {0, 1}, {0, 1}, {5, -5}, {10, 20}, {-45, 95}, {10, 20}},
          Case{"stretched with a border", {0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-10, -20}, {0, 0}, {90, 180}},
          Case{"a strip at the bottom", {0, 0}, {1, 0}, {0.5f, 0}, {0, 10}, {0, 30}, {0, -90}, {100, 30}},
          Case{"the pivot chooses between spread anchors",
               {0, 0},
               {1, 1},
               {1, 0},
               {0, 0},
               {0, 0},
               {50, -100},
               {100, 200}}}) {
        SceneObject* child = SceneObject::Make("child", parent);
        child->SetAnchors(c.anchorMin, c.anchorMax);
        child->SetPivot(c.pivot);
        child->SetAnchoredPosition(c.anchored);
        child->SetSizeDelta(c.delta);
        EXPECT_EQ(child->LocalPosition(), c.local) << c.shows;
        EXPECT_EQ(child->Size(), c.size) << c.shows;
        const Vec2 min = child->OffsetMin(), max = child->OffsetMax();
        // Writes back the offsets just read, which must not move the rectangle.
        child->SetOffsets(min, max);
        EXPECT_EQ(child->LocalPosition(), c.local) << c.shows << ", through its offsets";
    }
}

struct ResizeCounter : Component {
    int count = 0;
    void OnResized() override { ++count; }
};

TEST_F(PlacementTest, SizesAreRightAsSoonAsTheyAreRead) {
    SceneObject* parent = Sized("parent", {100, 100});
    SceneObject* child = SceneObject::Make("child", parent);
    // The two tens take 20 off the width and leave the height alone.
    child->Stretch(10, 0, 10, 0);
    SceneObject* below = SceneObject::Make("below", child);
    below->Stretch();
    auto* counter = below->Add<ResizeCounter>();
    EXPECT_EQ(below->Size(), Vec2(80, 100));
    parent->SetSize({200, 50});
    EXPECT_EQ(below->Size(), Vec2(180, 50));
    // The parent's change reaches two levels down and is told there once.
    EXPECT_EQ(counter->count, 1);
    parent->SetPosition({1, 1, 1});
    parent->SetSize({200, 50});
    EXPECT_EQ(counter->count, 1) << "only where the size really changed";

    const Vec3 corner = below->Corners()[0];
    // With true the rectangle stays where it is and the position moves to the new pivot, here the
    // first corner.
    below->SetPivot({0, 0}, true);
    EXPECT_EQ(below->Corners()[0], corner);
    EXPECT_EQ(below->Position(), corner);
    below->SetPivot({1, 1}, true);
    EXPECT_EQ(below->Corners()[0], corner);
}

TEST_F(PlacementTest, VersionsCountChangesFromAbove) {
    SceneObject* top = SceneObject::Make("top");
    SceneObject* child = SceneObject::Make("child", SceneObject::Make("middle", top));
    uint32_t known = child->Version();
    const auto changed = [&] {
        // Stores the newest version while comparing, so each call asks about the time since the
        // call before.
        const uint32_t before = std::exchange(known, child->Version());
        return before != known;
    };
    EXPECT_FALSE(changed());
    top->SetPosition({1, 0, 0});
    EXPECT_TRUE(changed());
    top->SetLocalScale(3);
    EXPECT_TRUE(changed()) << "also where nobody has read a place in between";
    const uint64_t all = Placement::Changes();
    child->Position();
    // Reading works a place out but counts as no change, otherwise whoever watches the counter
    // would never see it rest.
    EXPECT_EQ(Placement::Changes(), all);
}

}  // namespace
