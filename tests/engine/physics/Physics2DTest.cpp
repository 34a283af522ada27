/*
 * Checks the 2D physics through whole frames: a test builds objects with shapes and bodies, steps
 * the frame loop, and reads places, speeds, contacts or log lines. Witness sits on an object and
 * writes its contacts down in the order they are told. It can also act from inside the hook, which
 * is how changes during a contact are tested. Queries such as Ray and Touching are asked without
 * any step in between, so they have to see the scene as it stands at that moment.
 */
#include "engine/app/FrameLoop.h"
#include "engine/physics/Contacts2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/physics/WheelJoint2D.h"
#include "engine/scene/Scenes.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr float frame = 1.f / 60;

/// Writes down what touches its object, and then does what the test wants.
class Witness : public Component, public ContactHooks2D {
public:
    void OnCollision2D(const Contact2D& contact) override { Note("hit ", contact); }
    void OnEnter2D(const Contact2D& contact) override { Note("in ", contact); }
    void OnExit2D(const Contact2D& contact) override { Note("out ", contact); }
    std::string seen;
    // Empty unless a test sets it; runs inside the contact hook, after the note is taken.
    std::function<void(const Contact2D&)> then;

private:
    void Note(const char* what, const Contact2D& contact) {
        // Written before then is called, because then may switch off or destroy the very object
        // that is being told.
        seen += what + contact.other.Name() + "; ";
        if (then) then(contact);
    }
};

class Physics2DTest : public testing::Test {
protected:
    // Clearing the scene has to take the bodies along. Checked after each test, a body left behind
    // shows up in the test that made it.
    ~Physics2DTest() override {
        Scenes::Clear();
        EXPECT_EQ(Physics2D::BodyCount(), 0);
    }
    // The position is local, so with a parent it counts from there.
    static SceneObject* At(const char* name, Vec2 position, SceneObject* parent = nullptr) {
        SceneObject* object = SceneObject::Make(name, parent);
        object->SetLocalPosition(Vec3(position));
        return object;
    }
    static BoxShape2D* Box(SceneObject* object, Vec2 size, Vec2 offset = {}) {
        auto* box = object->Add<BoxShape2D>();
        box->size = size, box->offset = offset;
        // The fields are plain data, so the shape is told once, after the last of them is set.
        box->Changed();
        return box;
    }
    static void Run(float seconds, float each = frame) {
        // Rounds the number of frames, as a division of floats can end just below a whole number
        // and cutting it off would lose a frame.
        for (int i = 0, count = static_cast<int>(std::lround(seconds / each)); i < count; ++i) FrameLoop::Step(each);
    }
};

TEST_F(Physics2DTest, FallsAsFarWhateverTheFrameRate) {
    std::vector<float> heights;
    for (float rate : {30.f, 60.f, 120.f}) {
        SceneObject* ball = At("Ball", {0, 100});
        ball->Add<CircleShape2D>();
        auto* body = ball->Add<Body2D>();
        Run(1, 1 / rate);
        EXPECT_NEAR(body->Velocity().y, -9.81f, 0.25f) << rate;
        heights.push_back(ball->Position().y);
        // Removed before the next rate is tried, so each ball falls alone.
        DestroyNow(ball);
    }
    // Free fall over one second is 9.81 / 2, about 4.9, so the ball ends near 95.1.
    EXPECT_NEAR(heights[0], 100 - 9.81f / 2, 0.3f);
    EXPECT_NEAR(heights[0], heights[1], 0.05f);
    EXPECT_NEAR(heights[1], heights[2], 0.05f);
}

TEST_F(Physics2DTest, IsShownBetweenItsSteps) {
    SceneObject* ball = At("Ball", {0, 0});
    ball->Add<CircleShape2D>();
    auto* body = ball->Add<Body2D>();
    // Without gravity the speed stays at 10 along x, and each frame has one exact distance to
    // compare with.
    body->gravityScale = 0;
    body->SetVelocity({10, 0});
    Run(0.1f);
    for (int i = 0; i < 20; ++i) {  // even steps on the screen, though a step of the solver falls into some frames only
        const float before = ball->Position().x;
        FrameLoop::Step(1.f / 120);
        EXPECT_NEAR(ball->Position().x - before, 10.f / 120, 1e-3f);
    }
    // What code sets holds, also between two steps.
    ball->SetPosition({50, 0});
    // At speed 10 this frame is worth 0.01, far more than EXPECT_FLOAT_EQ lets pass, so any
    // blending with the old place would show.
    FrameLoop::Step(1.f / 1000);
    EXPECT_FLOAT_EQ(ball->Position().x, 50);
    Run(0.1f, 0.02f);
    // The speed outlives the jump: 0.1 seconds at 10 add 1 to the 50.
    EXPECT_NEAR(ball->Position().x, 51, 0.25f);
}

TEST_F(Physics2DTest, ShapesBelowABodyAreOnePiece) {
    Box(At("Floor", {0, -1}), {20, 2});
    SceneObject* dumbbell = At("Dumbbell", {0, 3});
    Box(At("Left", {-2, 0}, dumbbell), {1, 1});
    Box(At("Right", {2, 0}, dumbbell), {1, 3});
    auto* witness = dumbbell->Add<Witness>();
    dumbbell->Add<Body2D>();
    EXPECT_EQ(Physics2D::BodyCount(), 1);  // the floor's comes with the first step
    Run(3);
    EXPECT_EQ(Physics2D::BodyCount(), 2);
    EXPECT_EQ(witness->seen.substr(0, 11), "hit Floor; ");
    EXPECT_NEAR(dumbbell->Position().y, 1, 0.3f);  // the long one holds that side up
    // This is part of a quaternion, not an angle. Resting on the corners -2.5,-0.5 and 1.5,-1.5
    // tilts the piece by about 14 degrees, and the sine of half of that is 0.12.
    EXPECT_GT(dumbbell->Rotation().z, 0.1f);
    EXPECT_TRUE(dumbbell->Get<Body2D>()->Asleep());

    // Without its body, each of them stands for itself, and what lay on the floor stays.
    DestroyNow(dumbbell->Get<Body2D>());
    FrameLoop::Step(frame);
    // The floor and the two boxes, which shared one body until now.
    EXPECT_EQ(Physics2D::BodyCount(), 3);
}

TEST_F(Physics2DTest, ACollisionNamesTheBodyATriggerTheShape) {
    SceneObject* pond = At("Pond", {0, 0});
    SceneObject* water = At("Water", {0, 0}, pond);
    Box(water, {4, 1})->trigger = true;
    Box(At("Ground", {0, -3}), {10, 1});
    SceneObject* boat = At("Boat", {0, 3});
    SceneObject* keel = At("Keel", {0, 0}, boat);
    Box(keel, {1, 1});
    boat->Add<Body2D>();
    // Boat has the body and Keel the shape, while Water has a shape but neither it nor Pond has a
    // Body2D. The four witnesses show which of these objects is told.
    auto *boatSees = boat->Add<Witness>(), *keelSees = keel->Add<Witness>(), *waterSees = water->Add<Witness>(),
         *pondSees = pond->Add<Witness>();
    Run(3);
    EXPECT_EQ(boatSees->seen, "in Water; out Water; hit Ground; ");
    // The object with the body and the one with the shape both hear of each contact.
    EXPECT_EQ(keelSees->seen, boatSees->seen);
    // A trigger names the shape's object, Keel, and not Boat, which carries the body.
    EXPECT_EQ(waterSees->seen, "in Keel; out Keel; ");
    EXPECT_EQ(pondSees->seen, "");  // has no body, and the shape isn't its own
}

TEST_F(Physics2DTest, WhatContactsChangeWaitsForTheEndOfTheStep) {
    Box(At("Floor", {0, -1}), {20, 2});
    SceneObject* bomb = At("Bomb", {0, 1});
    Box(bomb, {1, 1}), Box(bomb, {0.5f, 0.9f}, {2, 0});  // both reach the floor in one step
    bomb->Add<Body2D>();
    auto* witness = bomb->Add<Witness>();
    auto* floor = Scenes::Find("Floor")->Add<Witness>();
    // Turns false once the object is destroyed, which a plain pointer couldn't show.
    Ref<SceneObject> known = bomb;
    witness->then = [&](const Contact2D& contact) {
        contact.own.Owner()->SetActive(false);
        Box(At("Smoke", {0, 5}), {1, 1});
    };
    Run(1);
    // One note, though two boxes land: the first contact switches the bomb off, and no second one
    // is told to it.
    EXPECT_EQ(witness->seen, "hit Floor; ");
    EXPECT_EQ(floor->seen, "hit Bomb; ");  // it is told although the bomb was switched off by then
    // Floor and Smoke. The bomb is switched off and has no body now.
    EXPECT_EQ(Physics2D::BodyCount(), 2);

    bomb->SetPosition({0, 1});
    bomb->SetActive(true);
    // Replaces the first action, so no more smoke is made, and this time the hook destroys the
    // object whose contact is being told.
    witness->then = [&](const Contact2D&) { DestroyNow(bomb); };
    Run(1);
    EXPECT_FALSE(known);
    EXPECT_EQ(Physics2D::BodyCount(), 2);
}

TEST_F(Physics2DTest, AMovingPieceIsMirrored) {
    Box(At("Floor", {0, -1}), {200, 2});
    SceneObject* car = At("Car", {0, 0.5f});
    // Mirrored along x: the cabin at local 0.8 stands at -0.8 in the world, and the wheel at local
    // -0.7 stands at 0.7.
    car->SetLocalScale({-1, 1, 1});
    Box(car, {2, 0.5f}, {0, 0.3f});
    Box(car, {0.5f, 0.5f}, {0.8f, 0.8f})->density = 0.05f;  // the cabin stands behind
    auto* body = car->Add<Body2D>();
    std::vector<WheelJoint2D*> joints;
    for (float x : {-0.7f, 0.7f}) {
        SceneObject* wheel = At("Wheel", {x, 0}, car);
        auto* round = wheel->Add<CircleShape2D>();
        round->radius = 0.4f, round->friction = 1;
        round->Changed();
        wheel->Add<Body2D>()->mass = 0.3f;
        auto* joint = car->Add<WheelJoint2D>();
        // The anchor is the wheel's own local place, so the joint starts without pulling.
        joint->wheel = wheel->Get<Body2D>(), joint->anchor = {x, 0}, joint->travel = 0.1f, joint->spring = 6;
        joint->motorOn = true, joint->motorSpeed = 600;
        joints.push_back(joint);
    }
    // Asks at the place to the left of the car's middle where the cabin stands while mirrored.
    // After the flip this place has to be empty.
    const auto cabin = [&] { return Physics2D::Touching(Vec2(car->Position()) + Vec2(-0.8f, 0.8f), 0.05f) != nullptr; };
    Run(2);
    EXPECT_GT(body->Velocity().x, 2);  // above 0, a motor rolls to the right
    EXPECT_NEAR(joints[0]->WheelSpeed(), 600, 30);
    EXPECT_TRUE(cabin());

    const float speed = body->Velocity().x, x = car->Position().x;
    // Turns the car round in full motion. The next frame has to keep speed and place, while the
    // cabin changes sides.
    car->SetLocalScale({1, 1, 1});
    FrameLoop::Step(frame);
    EXPECT_NEAR(body->Velocity().x, speed, 0.3f);
    EXPECT_NEAR(car->Position().x, x, 0.2f);
    EXPECT_FALSE(cabin());
    // Takes the torque over from the joint, so just the direction of the motor changes.
    for (WheelJoint2D* joint : joints) joint->SetMotor({-600, joint->GetMotor().torque});
    Run(3);
    EXPECT_LT(body->Velocity().x, -2);
    EXPECT_NEAR(car->Position().y, 0.4f, 0.1f);  // still on its wheels, each at its own end
    // The wheel keeps its local place through the flip, so in the world it has changed sides.
    EXPECT_NEAR(joints[0]->wheel->Owner()->LocalPosition().x, -0.7f, 0.05f);
}

TEST_F(Physics2DTest, RaysAndCirclesSeeEverythingAtOnce) {
    SceneObject* wall = At("Wall", {5, 0});
    Box(wall, {2, 2});
    SceneObject* area = At("Area", {2, 0});
    area->SetLayer(3);
    Box(area, {1, 1})->trigger = true;
    // The area covers x 1.5 to 2.5 and the wall 4 to 6. A ray also sees triggers, so it stops at
    // the nearer one.
    const Hit2D hit = Physics2D::Ray({0, 0}, {1, 0}, 10);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit.shape->Owner(), area);
    EXPECT_NEAR(hit.distance, 1.5f, 0.02f);
    // The last argument is a bit mask: 1 has just bit 0 set, so the area on layer 3 is passed
    // over.
    EXPECT_EQ(Physics2D::Ray({0, 0}, {1, 0}, 10, 1).shape->Owner(), wall);  // layer 0 only
    EXPECT_FALSE(Physics2D::Ray({0, 0}, {1, 0}, 1));
    EXPECT_FALSE(Physics2D::Ray({0, 0}, {0, 0}, 0));

    const Hit2D inside = Physics2D::Ray({4.5f, 0}, {1, 0}, 10);
    EXPECT_EQ(inside.shape->Owner(), wall);
    // A ray that starts inside a shape hits it at once, at distance 0.
    EXPECT_EQ(inside.distance, 0);

    // The wall's edge is at x 4. A point 0.005 outside misses it, while a circle of 0.02 around
    // 3.985 reaches 4.005 and touches.
    EXPECT_TRUE(Physics2D::Touching({4.001f, 0}, 0));
    EXPECT_FALSE(Physics2D::Touching({3.995f, 0}, 0));
    EXPECT_TRUE(Physics2D::Touching({3.985f, 0}, 0.02f));

    wall->SetPosition({0, 5});  // asked in the same call
    EXPECT_FALSE(Physics2D::Touching({5, 0}, 0.1f));
    EXPECT_EQ(Physics2D::Touching({0, 5}, 0.1f)->Owner(), wall);
    EXPECT_NEAR(wall->Get<BoxShape2D>()->Bounds().x, -1, 1e-3f);
    wall->SetEuler({0, 0, 45});
    // Half the diagonal of a square with sides of 2, about 1.414: the bounds grow as the box
    // turns.
    EXPECT_NEAR(wall->Get<BoxShape2D>()->Bounds().x, -std::sqrt(2.f), 1e-3f);
    wall->SetActive(false);
    EXPECT_FALSE(Physics2D::Touching({0, 5}, 0.1f));
}

TEST_F(Physics2DTest, OutlinesOfAllKinds) {
    // An L, listed either way round, holds nothing in its corner.
    const std::vector<Vec2> corner = {{0, 0}, {3, 0}, {3, 1}, {1, 1}, {1, 3}, {0, 3}};
    for (bool backwards : {false, true}) {
        SceneObject* object = At("L", {0, 0});
        auto* shape = object->Add<PolygonShape2D>();
        shape->points = corner;
        if (backwards) std::reverse(shape->points.begin(), shape->points.end());
        shape->Changed();
        EXPECT_TRUE(Physics2D::Touching({0.5f, 2.5f}, 0));
        EXPECT_TRUE(Physics2D::Touching({2.5f, 0.5f}, 0));
        // The point 2,2 lies on the straight line from 3,1 to 1,3, so a shape filled out to its
        // hull would be touched here.
        EXPECT_FALSE(Physics2D::Touching({2, 2}, 0.1f));
        DestroyNow(object);
    }
    // A chain holds what comes from its left, also when it is mirrored.
    for (float way : {1.f, -1.f}) {
        SceneObject* hill = At("Hill", {0, 0});
        auto* chain = hill->Add<ChainShape2D>();
        chain->points = {{-5, 0}, {0, 0}, {5, 0}};
        chain->Changed();
        // Mirrored, the points run from right to left, which would turn the holding side downwards
        // if the order were taken as it is. The ball has to rest on top both ways.
        hill->SetLocalScale({way, 1, 1});
        SceneObject* ball = At("Ball", {1, 2});
        ball->Add<CircleShape2D>();
        ball->Add<Body2D>();
        Run(2);
        EXPECT_NEAR(ball->Position().y, 0.5f, 0.05f) << way;
        DestroyNow(ball), DestroyNow(hill);
    }
}

TEST_F(Physics2DTest, WhatIsNoNumberIsLeftOutWithOneLine) {
    const float nan = std::nanf("");
    SceneObject* ball = At("Ball", {0, 5});
    ball->Add<CircleShape2D>();
    auto* body = ball->Add<Body2D>();
    body->gravityScale = 0;
    LogCapture log;
    for (int i = 0; i < 5; ++i) {
        body->AddForce({nan, 1});
        FrameLoop::Step(frame);
    }
    body->SetVelocity({std::numeric_limits<float>::infinity(), 0});
    Run(0.1f);
    EXPECT_EQ(Vec2(ball->Position()), Vec2(0, 5));
    // Five forces and one speed were refused, yet the body is named just once.
    EXPECT_EQ(log.Count("that isn't a number, left out: Ball"), 1);

    // No width, a width that is no number, and one that is far too large.
    for (Vec2 size : {Vec2(0, 1), Vec2(nan, 1), Vec2(1e9f, 1)}) Box(At("Flat", {0, 0}), size);
    At("Line", {0, 0})->Add<PolygonShape2D>()->points = {{0, 0}, {1, 0}, {2, 0}};
    At("Round", {0, 0})->Add<CircleShape2D>()->radius = -1;
    At("Dot", {0, 0})->Add<ChainShape2D>()->points = {{1, 1}, {1, 1}};
    Run(0.1f);
    // Several frames have passed, so three lines mean one for each shape and not one for each
    // frame.
    EXPECT_EQ(log.Count("left out: Flat"), 3);
    for (const char* name : {"Line", "Round", "Dot"}) EXPECT_EQ(log.Count(std::string("left out: ") + name), 1) << name;

    SceneObject* small = At("Small", {0, 0});
    Box(small, {1, 1});
    small->SetLocalScale(0);  // legal: there is just nothing there
    Run(0.1f);
    EXPECT_FALSE(log.Has("Small"));
}

TEST_F(Physics2DTest, ALiftCarriesWhatStandsOnIt) {
    SceneObject* lift = At("Lift", {0, 0});
    Box(lift, {4, 0.4f});
    auto* platform = lift->Add<Body2D>();
    platform->kind = Body2D::Kind::Moved;
    SceneObject* crate = At("Crate", {0, 0.8f});
    Box(crate, {1, 1});
    crate->Add<Body2D>();
    Run(1);
    // The crate lands on the lift, but its weight must not push a body of this kind down.
    EXPECT_NEAR(lift->Position().y, 0, 1e-4f);
    // Fifty steps of 0.04 lift the platform by 2 within one second.
    for (int i = 1; i <= 50; ++i) {
        platform->MoveTo({0, 2 * static_cast<float>(i) / 50});
        FrameLoop::Step(0.02f);
    }
    Run(0.5f);
    EXPECT_NEAR(lift->Position().y, 2, 1e-3f);
    // The lift at 2, plus half its height, 0.2, plus half the crate, 0.5.
    EXPECT_NEAR(crate->Position().y, 2.7f, 0.05f);
}

}  // namespace
}  // namespace engine
