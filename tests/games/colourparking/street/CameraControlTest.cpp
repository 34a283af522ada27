#include "games/colourparking/street/CameraControl.h"

#include "engine/scene/Scenes.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

class CameraControlTest : public testing::Test {
protected:
    ~CameraControlTest() override {
        CameraControl::Drop();
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    static void Add(const std::string& name, int sort, bool isBase = false) {
        CameraControl::I().AddCamera(SceneObject::Make(name)->Add<Camera>(), sort, isBase);
    }
    static std::string Drawn() {
        FreeDestroyedObjects();
        std::string names;
        for (const Camera* camera : Camera::InOrder()) names += camera->Owner()->Name() + " ";
        return names;
    }
};

TEST_F(CameraControlTest, TheyDrawByTheirNumbersWheneverTheyCome) {
    Add("town", 0);
    Add("stars", 10);
    Add("cars", 5);
    EXPECT_EQ(Drawn(), "town cars stars ");
    Add("sky", -1, true);
    Add("smoke", 7);
    EXPECT_EQ(Drawn(), "sky town cars smoke stars ");
}

TEST_F(CameraControlTest, NothingLiesBelowTheBase) {
    Add("lost", 0);
    Add("town", 5, true);
    Add("cars", 10);
    EXPECT_EQ(Drawn(), "town cars ");
}

}  // namespace
}  // namespace Proj_Pelk
