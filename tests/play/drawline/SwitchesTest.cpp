#include "common/items/GlobalItemManager.h"
#include "framework/core/settings/AppSetting.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/start/MineGameMain.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/drawline/Road.h"

namespace Proj_Quib {
namespace {

using CommonGameModule::GlobalItemManager;
using CommonGameModule::ItemConst;
using GameFramework::AppSetting;

struct Switch {
    const char* name;
    void (*app)();   // before the game starts
    void (*game)();  // once its tables are read
};
void PrintTo(const Switch& thrown, std::ostream* out) { *out << thrown.name; }

SettingConfig& Setting() { return ConfigMgr::Instance().settingConfig; }
std::string& Online(const char* name) { return ZephSDK::HostPhone::I().settings.online[name]; }

/// Whatever is switched on or off: levels are won, and the way home is open.
class DrawLineSwitches : public OnTheRoad, public testing::WithParamInterface<Switch> {
protected:
    ~DrawLineSwitches() override { Level::LevelControl::isOpenNetOutage = false; }
};

TEST_P(DrawLineSwitches, LeaveTheGameWhole) {
    ASSERT_TRUE(player.Started());
    if (GetParam().app) GetParam().app();
    ASSERT_TRUE(player.OpenGame());
    if (GetParam().game) GetParam().game();
    player.Play(4);
    ASSERT_TRUE(Win() && GoOn());
    ASSERT_TRUE(Win() && GoOn());
    ASSERT_TRUE(player.TapWhenReady("btnNoPlay"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Levels().Relax_BackToHome();
    ASSERT_TRUE(player.TapWhenReady("btnStart"));
    EXPECT_TRUE(player.WaitToDraw());
    EXPECT_EQ(player.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(
    All, DrawLineSwitches,
    testing::Values(Switch{"NoLimitOfTheLine", nullptr, [] { Setting().OpenLineLengthLimit = false; }},
                    Switch{"NoListOfLevels", nullptr, [] { Setting().OpenSelectLevel = false; }},
                    Switch{"NoRace", nullptr, [] { Setting().OpenRace = false; }},
                    Switch{"NoRaceOnline", [] { Online("IsOpenRace") = "0"; }, nullptr},
                    Switch{"AdsOnReplay", [] { Online("ShowReplayInsert") = "1"; }, nullptr},
                    Switch{"BagA", nullptr, [] { ConfigMgr::Instance().IsBagA = true; }},
                    Switch{"AppOfItsOwn", [] { AppSetting::IsGameColletion = false; }, nullptr},
                    Switch{"NetWatched", [] { Level::LevelControl::isOpenNetOutage = true; }, nullptr}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(DrawLineSwitch, WithoutANetTheGameWaits) {
    Player player({360, 640});
    Level::LevelControl::isOpenNetOutage = true;
    ASSERT_TRUE(player.OpenGame());
    Level::LevelControl::isOpenNetOutage = false;
    player.Play(4);
    ASSERT_TRUE(player.WaitToDraw());
    std::string& net = ZephSDK::HostPhone::I().settings.answers["getNetworkingStateStatic"];
    const std::string before = std::exchange(net, "0");
    ASSERT_TRUE(player.WaitFor("btnTryAgain"));
    ASSERT_TRUE(player.TapWhenReady("btnTryAgain"));
    player.Wait(0.5f);
    EXPECT_TRUE(player.Find("btnTryAgain"));
    net = before;
    ASSERT_TRUE(player.TapWhenReady("btnTryAgain"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Draw({{-1, -3}, {0.5f, -3}});
    EXPECT_FALSE(player.Levels().IsCanDraw);
    EXPECT_EQ(player.Errors(), "");
}

/// Without a limit of the line no level leaves stars, and the list ended at 100.
TEST(DrawLineSwitch, TheListReachesThePlayersLevelWithoutStars) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    Setting().OpenLineLengthLimit = false;
    player.Play(150);
    ASSERT_TRUE(player.WaitToDraw() && player.TapWhenReady("btnSelectLv"));
    EXPECT_TRUE(player.WaitFor("149", 3)) << "its cell";
}

/// It keeps to its own loader, and leaves the app's switches as it found them.
TEST(DrawLineSwitch, ItsLoaderIsTheBundlesOne) {
    Player player({180, 320});
    ASSERT_TRUE(player.Started());
    AppSetting::UseNewRes = true;
    SceneObject* entry = SceneObject::Make("Entry");
    entry->Add<MineGameMain>();
    EXPECT_FALSE(AppSetting::UseNewRes);
    DestroyNow(entry);
    EXPECT_TRUE(AppSetting::UseNewRes);
    AppSetting::UseNewRes = false;
}

TEST(DrawLineSwitch, PackagesHoldCoinsAndDiamonds) {
    Player player({180, 320});
    ASSERT_TRUE(player.OpenGame());
    constexpr int surprise = 1201, chest = 1202;
    const auto owned = [](int item) { return GlobalItemManager::Instance().GetItemCount(item); };
    ItemControl::I().AddItem(surprise, 2);
    const int64_t coins = owned(ItemConst::ItemId_Gold);
    EXPECT_GE(coins, 60) << "opened as it came";
    ItemControl::I().AddItem(chest, 1);
    EXPECT_EQ(owned(chest), 1);
    EXPECT_EQ(owned(ItemConst::ItemId_Gold), coins) << "kept until he opens it";
    ItemControl::I().UseItem(chest, 1);
    EXPECT_EQ(owned(chest), 0);
    EXPECT_GE(owned(ItemConst::ItemId_Gold), coins + 60);
    EXPECT_GE(owned(ItemConst::ItemId_Diamond), 1);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Quib
