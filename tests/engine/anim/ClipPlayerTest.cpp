#include "engine/anim/ClipPlayer.h"
#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/Kept.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

Ref<AnimationClip> Clip(const char* name, std::string_view json) {
    AnimationClip* clip = Kept(AnimationClip::FromJson(json));
    clip->SetName(name);
    return clip;
}

class ClipPlayerTest : public testing::Test {
protected:
    ClipPlayerTest() {
        player->playsAtOnce = false;
        player->clips = {
            Clip(
                "open",
                R"({"tracks":[{"property":"Position","keys":[[0,0,0],[1,100,0]]},{"path":"Lid","property":"Active","keys":[[0,0],[0.5,1]]}]})"),
            Clip("turn", R"({"loops":true,"length":2,"tracks":[{"property":"Rotation","keys":[[0,0],[2,180]]}]})"),
            Clip("back", R"({"tracks":[{"property":"Position","keys":[[0,100,0],[1,0,0]]}]})")};
        player->ended.Add([this](const std::string& name) { ended += name + " "; });
    }
    ~ClipPlayerTest() override { Scenes::Clear(); }

    SceneObject* box = SceneObject::Make("Box");
    SceneObject* lid = SceneObject::Make("Lid", box);
    ClipPlayer* player = box->Add<ClipPlayer>();
    std::string ended;
};

TEST_F(ClipPlayerTest, PlaysQueuesAndStops) {
    EXPECT_FALSE(player->Play("none"));
    EXPECT_TRUE(player->Play("open"));
    EXPECT_FALSE(lid->ActiveSelf());
    FrameLoop::Step(0.5f);
    EXPECT_FLOAT_EQ(box->AnchoredPosition().x, 50);
    EXPECT_TRUE(lid->ActiveSelf());
    player->PlayQueued("back");
    FrameLoop::Step(0.75f);  // a quarter of a second into the queued clip
    EXPECT_TRUE(player->Playing("back"));
    EXPECT_FLOAT_EQ(box->AnchoredPosition().x, 75);
    FrameLoop::Step(5);
    EXPECT_EQ(ended, "open back ");
    EXPECT_FALSE(player->Playing());
    EXPECT_FLOAT_EQ(box->AnchoredPosition().x, 0);

    player->Play("turn");
    FrameLoop::Step(3);
    EXPECT_TRUE(player->Playing("turn"));
    EXPECT_NEAR(box->LocalEuler().z, 90, 1e-3);
    player->Stop();
    FrameLoop::Step(0.5f);
    EXPECT_NEAR(box->LocalEuler().z, 90, 1e-3);
    player->Sample("open", 0.25f);
    EXPECT_FLOAT_EQ(box->AnchoredPosition().x, 25);
    EXPECT_FLOAT_EQ(player->Length("turn"), 2);
    EXPECT_FLOAT_EQ(player->Length("none"), 0);
}

TEST_F(ClipPlayerTest, StatesFollowFlagsAndNumbers) {
    auto* states = box->Add<ClipStates>();
    states->states = {"turn", "open", "back"};
    using Test = ClipStates::Condition::Test;
    states->changes = {
        {"turn", "open", {{"tapped"}}}, {"open", "back", {}, true}, {"", "turn", {{"keys", Test::Above, 2}}}};
    states->SetState("turn");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(states->State(), "turn");
    states->Trigger("tapped");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(states->State(), "open");
    EXPECT_EQ(states->Number("tapped"), 0);
    FrameLoop::Step(0.5f);
    EXPECT_EQ(states->State(), "open");  // its clip still plays
    FrameLoop::Step(1);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(states->State(), "back");
    states->SetNumber("keys", 3);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(states->State(), "turn");
}

class FigureTest : public testing::Test {
protected:
    FigureTest() {
        figure->SetPosition({5, 0, 0});
        arm->SetLocalPosition({0, 2, 0});
        arm->SetLocalEuler({0, 0, 30});
        arm->SetLocalScale(2);
        player->playsAtOnce = false;
        player->clips = {Clip("Wait", R"({"clips":{
            "Wait":{"length":1,"loops":true,"tracks":[{"path":"Arm","property":"Turn","keys":[[0,0,0,0],[1,0,0,0]]}]},
            "Wait.Yawn":{"length":2,"tracks":[{"path":"Arm","property":"Grow","keys":[[0,3]]}]},
            "Lift":{"length":1,"tracks":[{"path":"Arm","property":"Turn","keys":[[0,0,0,60]]},{"path":"Arm","property":"Move","keys":[[0,0,1,0]]},
                                         {"path":"","property":"Move","keys":[[0,0,0,3]]}]}}})")};
    }
    ~FigureTest() override { Scenes::Clear(); }
    SceneObject* figure = SceneObject::Make("Figure");
    SceneObject* arm = SceneObject::Make("Arm", figure);
    ClipPlayer* player = figure->Add<ClipPlayer>();
};

TEST_F(FigureTest, PartsMoveFromHowTheyStandAndBlend) {
    ASSERT_TRUE(player->Play("Lift"));
    EXPECT_EQ(arm->LocalPosition(), Vec3(0, 3, 0));
    EXPECT_NEAR(arm->LocalEuler().z, 90, 0.01f);
    EXPECT_EQ(arm->LocalScale(), Vec3(2, 2, 2));
    EXPECT_EQ(figure->Position(), Vec3(5, 0, 3));
    player->blend = 0.2f;
    player->Play("Wait");
    EXPECT_NEAR(arm->LocalEuler().z, 90, 0.01f) << "no jump";
    FrameLoop::Step(0.1f);
    EXPECT_NEAR(arm->LocalEuler().z, 60, 0.1f);
    EXPECT_NEAR(figure->Position().z, 1.5f, 0.01f) << "what the new clip doesn't move goes back, too";
    FrameLoop::Step(0.1f);
    EXPECT_EQ(arm->LocalPosition(), Vec3(0, 2, 0));
    EXPECT_NEAR(arm->LocalEuler().z, 30, 0.01f);

    DestroyNow(arm);
    SceneObject* other = SceneObject::Make("Arm", figure);
    player->blend = 0;
    player->Play("Lift");
    EXPECT_EQ(other->LocalPosition(), Vec3(0, 1, 0)) << "a new arm stands as it came";
}

TEST_F(FigureTest, VariedOnesShowVariantsNowAndThen) {
    int yawning = 0, waiting = 0;
    player->ended.Add([&] { ADD_FAILURE() << "it goes on and on"; });
    const auto watch = [&] {
        player->Play("Wait");
        for (int i = 0; i < 400; ++i) {
            FrameLoop::Step(0.25f);
            ++(arm->LocalScale().x > 5 ? yawning : waiting);
            EXPECT_TRUE(player->Playing("Wait"));
        }
    };
    watch();
    EXPECT_EQ(yawning, 0);
    player->varied = true;
    watch();
    EXPECT_GT(yawning, 40);
    EXPECT_GT(waiting - 400, yawning / 2);
}

TEST(ClipStates, ChangesAreReadFromTemplates) {
    std::vector<ClipStates::Change> changes;
    ASSERT_TRUE(ReadField(
        "* > Angry: hit | Wait > Walk: walk, !tired, speed > 0.5 | Walk > Wait | Wave > Wait: end, kind = 2", changes));
    SceneObject* object = SceneObject::Make("Figure");
    auto* states = object->Add<ClipStates>();
    states->changes = changes;
    states->SetState("Wait");
    const auto after = [&](const char* name, float number) {
        states->SetNumber(name, number);
        FrameLoop::Step(0.1f);
        return states->State();
    };
    EXPECT_EQ(after("walk", 1), "Wait");
    EXPECT_EQ(after("speed", 0.6f), "Walk");
    EXPECT_EQ(after("tired", 1), "Wait");
    EXPECT_EQ(after("hit", 1), "Angry");
    EXPECT_EQ(after("tired", 0), "Angry");
    states->SetState("Wave");
    EXPECT_EQ(after("hit", 0), "Wave");
    EXPECT_EQ(after("kind", 2), "Wait");
    for (const char* wrong : {"Wait", "> Walk", "Wait >", "Wait > Walk: speed > fast", "Wait > Walk: !"})
        EXPECT_FALSE(ReadField(wrong, changes)) << wrong;
    Scenes::Clear();
}

TEST(AnimationClip, BrokenFilesAreRefused) {
    for (const char* text :
         {"", "{}", R"({"tracks":[{"property":"Colour","keys":[[0,1]]}]})", R"({"tracks":[{"keys":[]}]})",
          R"({"tracks":[{"keys":[[1,0],[0,1]]}]})", R"({"tracks":[{"keys":[[0]]}]})", R"({"clips":{}})",
          R"({"clips":{"good":{"tracks":[{"keys":[[0,1]]}]},"bad":{}}})"})
        EXPECT_THROW(AnimationClip::FromJson(text), std::runtime_error) << text;
}

}  // namespace
}  // namespace engine
