#include <filesystem>
#include <fstream>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/GameFrameEntry.h"
#include "tests/play/watersort/Player.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

namespace fs = std::filesystem;

/// The packed content with one of the game's bundles cut in half.
class DamagedContent {
public:
    explicit DamagedContent(std::string_view asset)
        : whole(Device::ContentFolder()), folder(fs::temp_directory_path() / "damaged") {
        fs::remove_all(folder);
        fs::copy(whole, folder, fs::copy_options::recursive);
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (!file.is_regular_file() || Files::Read(file.path())->substr(0, 300).find(asset) == std::string::npos)
                continue;
            fs::resize_file(file.path(), file.file_size() / 2);
            ++damaged;
        }
        Device::SetFolders(Device::DataFolder(), folder);
    }
    ~DamagedContent() {
        Device::SetFolders(Device::DataFolder(), whole);
        fs::remove_all(folder);
    }
    int damaged = 0;

private:
    std::string whole;
    fs::path folder;
};

TEST(WaterSortDamage, APlayerWhoseProgressCantBeSavedIsTold) {
    Player app;
    ASSERT_TRUE(app.OpenGame()) << app.Errors();
    const std::string records = Device::DataFolder() + "LocalFile/DrombPuzzle";
    Files::Finish();
    fs::remove_all(records);
    std::ofstream(records) << "in the way";
    Player::Levels().AddCoin(5);
    ASSERT_TRUE(app.WaitFor("Toast", 2));
    EXPECT_NE(app.TextOf("Toast").find("Saving failed"), std::string::npos) << app.TextOf("Toast");
}

TEST(WaterSortDamage, WhatAControllerUsesAtTheEndDoesntServeTheNextGame) {
    Player app;
    ASSERT_TRUE(app.OpenGame() && app.StartLevel()) << app.Errors();
    GameFramework::GameFrameEntry::BackToGameGameMenu();
    ASSERT_TRUE(app.WaitUntil([&] { return app.Find("WaterSort") && app.PointOf(*app.Find("WaterSort")); }, 40));
    Player::Cups();  // as one does whose end comes late
    ASSERT_TRUE(app.OpenGame() && app.StartLevel()) << app.Errors();
    EXPECT_TRUE(app.Solve());
}

TEST(WaterSortDamage, WithoutAHomeScreenThePlayerIsBackInTheMenu) {
    DamagedContent content("ui/mainmenu/homemenuui.prefab");
    ASSERT_EQ(content.damaged, 1);
    Player app;
    ASSERT_TRUE(app.TapWhenReady("WaterSort"));
    ASSERT_TRUE(app.WaitUntil([&] { return !app.Find("WaterSort"); }));
    EXPECT_TRUE(app.WaitUntil([&] { return app.Find("WaterSort") && app.PointOf(*app.Find("WaterSort")); }, 40));
    EXPECT_NE(app.Errors().find("home screen can't be opened"), std::string::npos) << app.Errors();
    EXPECT_NE(app.Errors().find("homemenuui"), std::string::npos) << app.Errors();
}

TEST(WaterSortDamage, WithoutTubesOrAPathThePlayerIsBackInTheMenu) {
    for (const char* item : {"ui/mainmenu/items/homelevelitem.prefab", "ui/mainmenu/items/cupitem.prefab"}) {
        DamagedContent content(item);
        ASSERT_EQ(content.damaged, 1) << item;
        Player app;
        ASSERT_TRUE(app.TapWhenReady("WaterSort"));
        ASSERT_TRUE(app.WaitUntil([&] { return !app.Find("WaterSort"); }));
        EXPECT_TRUE(app.WaitUntil([&] { return app.Find("WaterSort") && app.PointOf(*app.Find("WaterSort")); }, 40));
        EXPECT_NE(app.Errors().find("back to the game menu"), std::string::npos) << app.Errors();
    }
}

TEST(WaterSortDamage, WithoutALevelScreenThePlayerIsHomeAgain) {
    DamagedContent content("ui/mainmenu/mainfunui.prefab");
    ASSERT_EQ(content.damaged, 1);
    Player app;
    ASSERT_TRUE(app.OpenGame() && app.TapUntil("btnStart", [&] { return !app.Find("btnStart"); })) << app.Errors();
    EXPECT_TRUE(app.WaitFor("btnStart")) << app.Errors();
    EXPECT_NE(app.Errors().find("level screen can't be opened"), std::string::npos) << app.Errors();
}

TEST(WaterSortDamage, WithoutAResultTheNextLevelFollows) {
    DamagedContent content("ui/mainmenu/gamesettleui.prefab");
    ASSERT_EQ(content.damaged, 1);
    Player app;
    ASSERT_TRUE(app.OpenGame() && app.StartLevel()) << app.Errors();
    EXPECT_FALSE(app.Solve());
    EXPECT_TRUE(app.StartLevel()) << app.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
}

}  // namespace
}  // namespace DrombPuzzle
