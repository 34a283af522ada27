#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "games/parking/helpers/RealTimeAnimation.h"
#include "games/parking/helpers/UtilitHelper.h"
#include "tests/engine/Kept.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

struct ParkingHelpers : testing::Test {
    ~ParkingHelpers() override {
        Clock::I().timeScale = 1;
        Scenes::Clear();
    }
};

TEST_F(ParkingHelpers, AnAnimationInRealTimeRunsWhileTheGameStandsStill) {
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
}

TEST_F(ParkingHelpers, ATraversalLeavesOutWhatIsOffButNotWhatLiesBelow) {
    SceneObject* root = SceneObject::Make("Root");
    SceneObject* off = SceneObject::Make("Off", root);
    SceneObject* below = SceneObject::Make("Below", off);
    SceneObject* last = SceneObject::Make("Last", root);
    for (SceneObject* object : {root, off, below, last}) object->Add<ClipPlayer>();
    off->SetActive(false);
    std::string names;
    for (const auto* player : UtilitHelper::GetComponentsByTraversal<ClipPlayer>(*root))
        names += player->Owner()->Name() + " ";
    EXPECT_EQ(names, "Root Below Last ");
}

TEST_F(ParkingHelpers, CornersOfAViewLieInItsPlane) {
    auto* camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->orthographic = false;
    camera->fieldOfView = 90;
    camera->Owner()->SetPosition({1, 2, 3});
    camera->Owner()->SetEuler({0, 90, 0});  // looks along x, its right is -z
    const Vec2 screen = camera->PixelSize();
    const float wide = 10 * screen.x / screen.y;
    const auto corners = UtilitHelper::GetCamCornersView(*camera, 10);
    const Vec3 expected[] = {{11, 12, 3 + wide}, {11, 12, 3 - wide}, {11, -8, 3 + wide}, {11, -8, 3 - wide}};
    for (size_t i = 0; i < 4; ++i) EXPECT_LT((corners[i] - expected[i]).Length(), 0.01f) << i;
}

}  // namespace
}  // namespace Proj_Tavik
