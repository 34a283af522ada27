#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// Pictures of the street at one size of screen: boards small and large, and what cars do.
class Look : public Player {
public:
    Look(Vec2 size, std::string name) : Player(size), name(std::move(name)) {}
    void Picture(const std::string& what) { Shot("street-" + what + "-" + name); }
    void Film(const std::string& what, int pictures, float apart) {
        for (int i = 0; i < pictures; ++i) Wait(apart), Picture(what + std::to_string(i));
    }
    PlayerControl& Car(size_t place) { return *Game().Cars()[place]; }

private:
    const std::string name;
};

struct Screen {
    Vec2 size;
    const char* name;
};
class ParkingStreet : public testing::TestWithParam<Screen> {};

TEST_P(ParkingStreet, BoardsAndWhatCarsDo) {
    Look look(GetParam().size, GetParam().name);
    ASSERT_TRUE(look.OpenGame());
    for (int level : {1, 16, 49, 100}) {
        ASSERT_TRUE(look.Board(level)) << level;
        look.Wait(1);
        look.Picture("level" + std::to_string(level));
    }
    ASSERT_TRUE(look.Board(2));
    const Vec3 before = look.Car(0).Owner()->Position();
    look.Drag(look.Car(0), 1);
    look.Film("bump", 8, 0.05f);
    EXPECT_FALSE(look.Car(0).IsSwipe) << "it stands before the car that is in its way";
    EXPECT_LT((look.Car(0).Owner()->Position() - before).Length(), 1);
    for (size_t car : {1, 2}) look.Drag(look.Car(car), 1);
    look.Film("ring", 10, 0.15f);
    EXPECT_TRUE(look.PlayLevel());
    look.Film("won", 10, 0.1f);
    ASSERT_TRUE(look.GoOn());
    ASSERT_TRUE(look.WaitToPlay());
    look.Game().Fail(ChallengeFialReason::OutStep);
    look.Film("lost", 6, 0.2f);
    EXPECT_EQ(look.Errors().find("null"), std::string::npos) << look.Errors();
}

TEST_P(ParkingStreet, ARestartIsNeverDull) {
    Look look(GetParam().size, GetParam().name);
    ASSERT_TRUE(look.OpenGame());
    ASSERT_TRUE(look.Board(16));
    look.Wait(1);
    ASSERT_TRUE(look.TapWhenReady("restart"));
    look.Film("restart", 14, 0.2f);
    EXPECT_TRUE(look.WaitToPlay());
}

/// Nobody pays for a picture that stays the same.
TEST(ParkingSkins, ABoardAtRestIsNotDrawnAgain) {
    Look look({360, 640}, "360");
    ASSERT_TRUE(look.OpenGame());
    look.Wait(40);
    const int64_t shown = Renderer::FramesShown();
    look.Wait(3);
    EXPECT_EQ(Renderer::FramesShown(), shown) << "the finger of the first level rests, too, while nobody is there";
    for (int level : {13, 46}) {  // 46: a car that may be hit twice glows
        ASSERT_TRUE(look.Board(level));
        look.Wait(6);
        const int64_t before = Renderer::FramesShown();
        look.Wait(3);
        EXPECT_EQ(Renderer::FramesShown(), before) << level;
        printf("a board of %d cars: %d draw calls\n", look.Game().TotalCars(), Renderer::LastFrame().batches);
    }
}

/// Each look that can be earned has all that it names.
TEST(ParkingSkins, Worn) {
    Look look({720, 1280}, "720");
    ASSERT_TRUE(look.OpenGame());
    ASSERT_TRUE(look.Board(69));
    ASSERT_TRUE(look.Find("Hedge/Stand/Block")) << "another level has hedges";
    std::set<const Mesh*> hedges;
    for (const auto& [id, skin] : ConfigMgr::Instance().dicSkinMallAfterProcessCheck) {
        look.Levels().userDataManager->SetUseSkinIDWithSkinType(SkinTP(skin.skin_tp), id);
        look.Wait(0.6f);
        look.Picture("skin" + std::to_string(id));
        hedges.insert(look.Find("Hedge/Stand/Block")->Get<MeshRenderer>()->mesh.Get());
        if (skin.skin_tp != int(SkinTP::Trail)) continue;
        if (const auto next = ExitSearch().Find(look.Game())) look.Drag(*next.car, next.direction);
        look.Wait(0.4f);
        look.Picture("skin" + std::to_string(id));
    }
    EXPECT_EQ(hedges.size(), 3) << "of leaves, under snow and of stones";
    EXPECT_EQ(look.Errors().find("Prefabs"), std::string::npos) << look.Errors();
    EXPECT_EQ(look.Errors().find("网格加载出错"), std::string::npos) << look.Errors();
}

/// Winter had yet to load when the player thought better of it.
TEST(ParkingSkins, TheLastChoiceIsShown) {
    Look look({360, 640}, "360");
    ASSERT_TRUE(look.OpenGame());
    for (int scenery : {3001, 3000}) look.Levels().userDataManager->SetUseSkinIDWithSkinType(SkinTP::Env, scenery);
    look.Wait(1);
    EXPECT_TRUE(look.Find("Town"));
    EXPECT_FALSE(look.Find("Winter"));
}

/// Nobody waits for a picture or material that there isn't.
TEST(ParkingSkins, OneWithoutItsPicturesIsPutOn) {
    Look look({360, 640}, "360");
    ASSERT_TRUE(look.OpenGame());
    ISkin skin = *ConfigMgr::Instance().Skin(3000);
    skin.roadTextureID = skin.roadMaterialID = "77";
    bool ended = false;
    const Delegate<const Args&> end([&ended] { ended = true; });
    GameFramework::MsgDispatcher::AddEventListener(Msg::EndChangeSkin, end);
    look.Levels().ChangeSceneSkin(skin);
    EXPECT_TRUE(look.WaitUntil([&] { return ended; }, 3));
    GameFramework::MsgDispatcher::RemoveEventListener(Msg::EndChangeSkin, end);
    for (const char* missing : {"材质不存在,，材质id:77", "road_img_5_77"})
        EXPECT_NE(look.Errors().find(missing), std::string::npos) << missing;
}

/// The cars of bosses form pictures.
TEST(ParkingBosses, Pictures) {
    Look look({720, 1280}, "720");
    ASSERT_TRUE(look.OpenGame());
    for (int boss = 1; boss <= 12; ++boss) {
        GameFramework::MsgDispatcher::SendMessage(Msg::ResetLevelState);
        look.Levels().GM_SetBossID(boss);
        look.Wait(3);
        ASSERT_TRUE(look.WaitToPlay()) << look.Errors();
        look.Wait(1);
        EXPECT_GE(look.Game().TotalCars(), 15);
        look.Picture("boss" + std::to_string(boss));
    }
}

INSTANTIATE_TEST_SUITE_P(Screens, ParkingStreet,
                         testing::Values(Screen{{720, 1280}, "720"}, Screen{{360, 640}, "360"},
                                         Screen{{1080, 2400}, "tall"}),
                         [](const auto& tested) { return std::string(tested.param.name); });

}  // namespace
}  // namespace Proj_Tavik
