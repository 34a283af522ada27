#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "games/parking/toolkit/widgets/RealTimeAnimation.h"
#include "tests/engine/Kept.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

TEST(RealTimeAnimation, RunsWhileTheGameStandsStill) {
    for (bool loops : {false, true}) {
        SceneObject* sign = SceneObject::Make("Sign");
        auto* player = sign->Add<ClipPlayer>();
        player->clips = {
            Kept(AnimationClip::FromJson(R"({"tracks":[{"property":"Position","keys":[[0,0,0],[1,100,0]]}]})"))};
        auto* animation = sign->Add<RealTimeAnimation>();
        animation->isLoop = loops;
        animation->Play();
        Clock::I().timeScale = 0;
        FrameLoop::Step(0.5f);
        EXPECT_FLOAT_EQ(sign->AnchoredPosition().x, 50);
        FrameLoop::Step(0.75f);
        EXPECT_EQ(animation->IsPlaying(), loops);
        EXPECT_FLOAT_EQ(sign->AnchoredPosition().x, loops ? 0 : 100);
    }
    Clock::I().timeScale = 1;
    Scenes::Clear();
}

}  // namespace
}  // namespace Proj_Tavik
