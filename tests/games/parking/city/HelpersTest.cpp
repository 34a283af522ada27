#include "engine/anim/ClipPlayer.h"
#include "engine/scene/Scenes.h"
#include "games/parking/city/UtilitHelper.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

struct CityHelpers : testing::Test {
    ~CityHelpers() override { Scenes::Clear(); }
};

TEST_F(CityHelpers, ATraversalLeavesOutWhatIsOffButNotWhatLiesBelow) {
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

TEST_F(CityHelpers, CornersOfAViewLieInItsPlane) {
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
