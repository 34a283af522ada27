// Looks that a table can choose: each of its columns is seen in the picture.
#include "engine/draw/Renderer.h"
#include "games/parking/data/ProcessControl.h"
#include "games/parking/street/SceneEffLoader.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

class ParkingLooks : public testing::Test, public Player {
protected:
    ParkingLooks() : Player({720, 1280}) {}
    void SetUp() override {
        ASSERT_TRUE(OpenGame());
        ASSERT_TRUE(Board(11));  // it has a hedge
    }
    struct Picture {
        std::vector<uint8_t> now, soon;
    };
    Picture Look() {
        Wait(1.6f);
        Picture picture{Renderer::ReadScreen(), {}};
        Wait(0.4f);
        picture.soon = Renderer::ReadScreen();
        return picture;
    }
    /// Pixels of the street that are others now, but for those that move by themselves. Around them stand buttons.
    static int Apart(const Picture& one, const Picture& other) {
        constexpr int clearly = 24;
        int changed = 0;
        for (size_t i = 0; i < one.now.size() && i < other.now.size(); i += 4) {
            const size_t x = i / 4 % 720, y = i / 4 / 720;
            if (x < 130 || x > 590 || y < 160 || y > 1080) continue;
            int apart = 0, moves = 0;
            for (size_t part = i; part < i + 3; ++part) {
                apart += std::abs(one.now[part] - other.now[part]);
                moves += std::abs(one.now[part] - one.soon[part]) + std::abs(other.now[part] - other.soon[part]);
            }
            changed += apart > clearly && moves <= clearly;
        }
        return changed;
    }
    /// Since the last call.
    int Change() {
        const Picture before = std::exchange(last, Look());
        return Apart(before, last);
    }
    static const ISkin& Add(const ISkin& skin) {
        ConfigMgr::Instance().dicSkinMallAfterProcessCheck.Put(skin.skin_id, skin);
        return *Tables().Skin(skin.skin_id);
    }
    static void Use(SkinTP type, const ISkin& skin) { User().SetUseSkinIDWithSkinType(type, Add(skin).skin_id); }

private:
    Picture last;
};

TEST_F(ParkingLooks, ARainySceneryUsesAllColumns) {
    ISkin rain = *Tables().Skin(3000);
    rain.skin_id = 3990, rain.skin_attribute = "Rain", rain.roadTextureID = "-1";
    const auto change = [&](const auto& set) {
        set();
        ++rain.skin_id;
        Use(SkinTP::Env, rain);
        return Change();
    };
    const Picture town = Look();
    Change();
    EXPECT_GT(change([] {}), 20000) << "the scenery";
    EXPECT_GT(change([&] { rain.roadMaterialID = "5"; }), 5000) << "puddles";
    EXPECT_GT(change([&] { rain.roadTextureID = "5"; }), 5000) << "asphalt";
    EXPECT_GT(change([&] { rain.zhaMenMaterialID = "zhamen_5"; }), 100) << "the gate";
    EXPECT_GT(change([&] { rain.wallMaterialID = 5; }), 500) << "hedges";
    EXPECT_GT(change([&] { rain.meshID = 2; }), 500) << "their shape";
    Shot("parking-looks-rain");

    // Cars throw up water, but only while they drive.
    const auto next = ExitSearch().Find(Game());
    ASSERT_TRUE(next);
    const auto splashes = [&] { return next.car->sceneEffLoader->Owner()->Find("shuihua"); };
    ASSERT_TRUE(splashes());
    EXPECT_FALSE(splashes()->Active());
    Drag(*next.car, next.direction);
    Wait(0.25f);
    EXPECT_TRUE(splashes()->Active());
    Shot("parking-looks-rain-splash");

    // Back in town nothing of it is left.
    User().SetUseSkinIDWithSkinType(SkinTP::Env, 3000);
    ASSERT_TRUE(Board(11));
    EXPECT_LT(Apart(town, Look()), 300);
    Shot("parking-looks-town-again");
    EXPECT_EQ(Errors(), "");
}

TEST_F(ParkingLooks, ACarSkinHasItsOwnPaint) {
    Change();
    ISkin flowers = *Tables().Skin(1012);  // its models are those of the first cars
    flowers.skin_id = 1015, flowers.materialID = 7;
    Use(SkinTP::Car, flowers);
    EXPECT_GT(Change(), 1000);
    Shot("parking-looks-flowers");
    EXPECT_EQ(Errors(), "");
}

/// Another test group.
TEST_F(ParkingLooks, RoadsMayHaveRounderCorners) {
    Change();
    ProcessControl::I().curProcrssConfig = Tables().dicProcess.Find(2);
    ASSERT_TRUE(ProcessControl::I().RoundCorners());
    ASSERT_TRUE(Board(12) && Board(11));
    EXPECT_GT(Change(), 500);
    Shot("parking-looks-round");
    EXPECT_EQ(Errors(), "");
}

/// From wherever a row has a board seen, nothing of it is cut off; the next board is seen as usual.
TEST_F(ParkingLooks, ARowChoosesTheCamera) {
    const Camera& camera = *Game().mainCamera();
    const float view = camera.fieldOfView;
    const Vec3 usual = camera.Owner()->Position();
    for (const auto& [away, angle] : {std::pair(0.5f, 40), {2.5f, 8}}) {
        const Vec3 middle = usual + camera.Owner()->Forward() * 50, eye = middle + (usual - middle) * away;
        LevelCameraConfig row;
        row.levelID = 12, row.camera_pos = {int(eye.x), int(eye.y), int(eye.z)}, row.camera_field_view = angle;
        ConfigMgr::Instance().dicLevelCamera.Put(12, row);
        ASSERT_TRUE(Board(12));
        EXPECT_EQ(camera.fieldOfView, float(angle));
        for (const auto& car : Game().Cars()) {
            const float depth = camera.WorldToScreen(car->Owner()->Position()).z;
            EXPECT_GT(depth, camera.nearPlane + 1);
            EXPECT_LT(depth, camera.farPlane - 1);
        }
        Shot(Format("parking-looks-camera-{0}", angle));
        ASSERT_TRUE(Board(11));
        EXPECT_EQ(camera.fieldOfView, view);
        EXPECT_LT((camera.Owner()->Position() - usual).Length(), 0.1f);
    }
    EXPECT_EQ(Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
