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
        player->clips = {Clip("open", R"({"tracks":[{"property":"Position","keys":[[0,0,0],[1,100,0]]},{"path":"Lid","property":"Active","keys":[[0,0],[0.5,1]]}]})"),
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
    states->changes = {{"turn", "open", {{"tapped"}}}, {"open", "back", {}, true}, {"", "turn", {{"keys", Test::Above, 2}}}};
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

TEST(AnimationClip, BrokenFilesAreRefused) {
    for (const char* text : {"", "{}", R"({"tracks":[{"property":"Colour","keys":[[0,1]]}]})", R"({"tracks":[{"keys":[]}]})",
                             R"({"tracks":[{"keys":[[1,0],[0,1]]}]})", R"({"tracks":[{"keys":[[0]]}]})"})
        EXPECT_THROW(AnimationClip::FromJson(text), std::runtime_error) << text;
}

}  // namespace
}  // namespace engine
