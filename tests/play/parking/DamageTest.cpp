#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/GameSceneBuilder.h"
#include "games/parking/street/LevelLoader.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::MsgDispatcher;

/// A trail for a scenery has no street to load; the app had crashed at each start.
TEST(ParkingDamage, LooksOfAnotherKindAreNotWorn) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Levels().userDataManager->userData.env_Skin = 2003;
    player.Levels().userDataManager->OnSave();
    player.Step();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    UserDataManager& user = *player.Levels().userDataManager;
    EXPECT_EQ(user.userData.env_Skin, UserData().env_Skin);
    user.UpdateDataCallBack(R"({"env_Skin": 2003})");
    EXPECT_EQ(user.userData.env_Skin, UserData().env_Skin) << "nor where a login has read them";
    EXPECT_EQ(player.Errors(), "");
}

/// Whatever is wrong with a level or a look, there is a board to play on, the log says why, and progress stays.
TEST(ParkingDamage, AnotherBoardIsPlayed) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ConfigMgr& tables = ConfigMgr::Instance();

    // a row whose file there isn't
    const LevelConfig second = tables.dicLevel.At(2);
    tables.dicLevel.Find(2)->id = 5000;
    MsgDispatcher::SendMessage(Msg::Selectlevel, {2});
    EXPECT_TRUE(player.WaitToPlay());
    EXPECT_EQ(player.Levels().GetlevelID(), 2);
    EXPECT_NE(player.Errors().find("5000"), std::string::npos);
    tables.dicLevel.Put(2, second);

    // no row at all
    const int rows = int(tables.dicLevel.Count());
    tables.dicLevel.Remove(3);
    MsgDispatcher::SendMessage(Msg::Selectlevel, {3});
    EXPECT_TRUE(player.WaitToPlay());
    EXPECT_EQ(player.Levels().GetlevelID(), 3);
    EXPECT_NE(player.Errors().find("Level 3 has no row"), std::string::npos);
    EXPECT_EQ(int(tables.dicLevel.Count()), rows - 1);

    // looks that there aren't
    UserData& user = player.Levels().userDataManager->userData;
    user.carSkin = 1999, user.env_Skin = 3999, user.npc_Skin = 4999;
    MsgDispatcher::SendMessage(Msg::Selectlevel, {4});
    EXPECT_TRUE(player.WaitToPlay());
    player.Wait(1);
    player.Shot("parking-no-skins");
    EXPECT_TRUE(player.PlayLevel());
}

TEST(ParkingDamage, DamagedFilesGiveNoBoard) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const std::string car =
        R"({"id":1,"level_id":1,"model_id":1,"pos":[4,4],"scene_excel_width":8,"scene_excel_height":9})";
    const std::string second = R"({"id":2,"model_id":77,"pos":[1,1]})";
    const struct {
        const char* what;
        std::string text;
        size_t rows;
        const char* said;
    } cases[] = {
        {"whole, with a solution before it", "solution: 0+\n{\"Datas\":[" + car + "]}", 1, ""},
        {"empty", "", 0, "it is empty"},
        {"cut", "{\"Datas\":[" + car.substr(0, 40), 0, "level"},
        {"an unknown model", "{\"Datas\":[" + car + "," + second + "]}", 2, "model 77"},
        {"the same row twice", "{\"Datas\":[" + car + "," + car + "]}", 1, "相同键"},
        {"nothing but unknown models", "{\"Datas\":[" + second + "]}", 0, "can't be played"},
        {"a board without a size", R"({"Datas":[{"id":1,"model_id":1,"pos":[1,1]}]})", 0, "no size"},
    };
    for (const auto& one : cases) {
        LogCapture log;
        EXPECT_EQ(LevelLoader::ReadRows(one.text, "level").size(), one.rows) << one.what;
        EXPECT_TRUE(!*one.said || log.Has(one.said)) << one.what << ": " << log.Text();
    }
}

}  // namespace
}  // namespace Proj_Tavik
