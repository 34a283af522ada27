#include "engine/canvas/Groups.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/UIModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

using GameFramework::appHooks;
using GameFramework::LangModule;
using Switches = ChannelProcedureConfig;

/// An operator has turned switches of the shipped row: the table is changed as soon as the game has read it, which its
/// log tells.
class Turned {
public:
    explicit Turned(std::function<void(Switches&)> turn)
        : sink(Log::AddSink([turn = std::move(turn)](const LogLine& line) {
              if (line.text.find("开始初始化进游戏前的逻辑") == std::string::npos) return;
              if (Switches* row = ConfigMgr::Instance().dicChannelProcedure.Find(1)) turn(*row);
          })) {
        ZephSDK::HostPhone::I().Answer("isSupportLogStatic", [](const auto&) { return Value(true); });
    }
    Turned(const Turned&) = delete;
    ~Turned() { Log::RemoveSink(sink); }

private:
    int sink;
};

bool Win(Player& player) { return player.OpenDoor() && player.Pack() && player.Levels().isGameOver && player.GoOn(); }

/// Whoever plays a variant without cabinets, or with nothing else, always has the furniture of his room before him.
TEST(PackingVariants, TwelveLevelsOfEachRoom) {
    struct Case {
        const char* name;
        std::function<void(Switches&)> turn;
        bool cabinets;
    };
    const Case cases[] = {
        {"fridges", [](Switches& row) { row.IsAddHZP = 0; }, false},
        {"cabinets", [](Switches& row) { row = *ConfigMgr::Instance().dicChannelProcedure.Find(3); }, true},
    };
    for (const auto& [name, turn, cabinets] : cases) {
        SCOPED_TRACE(name);
        Player player({360, 780});
        const Turned switches(turn);
        ASSERT_TRUE(player.OpenGame()) << player.Errors();
        for (int level = 1; level <= 12; ++level) {
            SCOPED_TRACE(level);
            ASSERT_EQ(player.Levels().GetCurrentLevel(), level);
            EXPECT_EQ(player.Levels().CurFridgeConfig()->InCabinet(), cabinets);
            EXPECT_EQ(SceneObjFinder::Instance()->HZPScene->Active(), cabinets);
            if (level == 1 || level == 10) {
                player.Wait(1.5f);
                player.Shot(Format("packing-only-{0}-{1}", name, level));
            }
            ASSERT_TRUE(Win(player)) << player.trouble;
        }
        EXPECT_EQ(player.Errors(), "");
    }
}

/// All other switches, and each strategy for interstitials: two levels, one of them a cabinet's, and home again.
TEST(PackingVariants, EachSwitch) {
    struct Case {
        std::string name;
        std::function<void(Switches&)> turn;
        const char* strategy = "";
    };
    const Case cases[] = {
        {"older", [](Switches& row) { row.IsNewMoveRule = row.IsNewEntityPos = row.IsNewUI = row.IsUseRank = 0; }},
        {"plain", [](Switches& row) { row.InsertRule = row.IsAddAds = row.IsAddLimitChallenge = row.IsRestartUI = 0; }},
        {"strategy0", [](Switches&) {}, "0"},
        {"strategy1", [](Switches&) {}, "1"},
        {"strategy3", [](Switches&) {}, "3"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        Player player({360, 780});
        const Turned switches(each.turn);
        ZephSDK::HostPhone::I().settings.online["NET_chapingcelue"] = each.strategy;
        ASSERT_TRUE(player.OpenGame()) << player.Errors();
        player.Levels().GMSkipLevel(12);
        ASSERT_TRUE(player.GoOn() && player.OpenDoor() && player.Pack(13)) << player.trouble;
        player.Shot("packing-switch-" + each.name);
        ASSERT_TRUE(player.Pack()) << player.trouble;
        ASSERT_TRUE(player.WaitFor("btnCommonGold"));
        player.Wait(0.5f);
        player.Shot("packing-switch-" + each.name + "-result");
        ASSERT_TRUE(player.GoOn() && player.OpenDoor()) << player.trouble;
        player.Shot("packing-switch-" + each.name + "-cabinet");
        ASSERT_TRUE(Win(player)) << player.trouble;
        GameFramework::GameFrameEntry::BackToGameGameMenu();
        EXPECT_TRUE(player.WaitFor("Parking"));
        EXPECT_EQ(player.Errors(), "");
    }
}

/// Where the belt comes with the drawer, the hand of the first lesson is already where its group will be.
TEST(PackingVariants, TheHandWaitsForTheBelt) {
    Player player({360, 640});
    ZephSDK::HostPhone::I().settings.online["NET_chapingcelue"] = "3";
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor() && player.OpenDrawer(0) && player.Find("imgFinger"));
    const Vec2 hand = GameFramework::UIModule::I().UICamera->WorldToScreen(player.Find("imgFinger")->Position());
    EXPECT_LT(Distance(hand, player.OnScreen(player.groups[0]->Owner()->ToWorld({3, 1, 0}))), 3);
}

/// No level has such drawers yet.
TEST(PackingVariants, ADrawerThatPaysIsOpenUntilItHasPaid) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor());
    Player::Board().isRewardGrid = true;
    ASSERT_TRUE(player.OpenDrawer(0)) << player.trouble;
    ASSERT_TRUE(player.TapWhenReady("btnCloseGrid") && player.WaitFor("btnGetCoin"));
    EXPECT_TRUE(Player::Open());
    EXPECT_TRUE(player.TapWhenReady("btnGetCoin") && player.WaitUntil([] { return !Player::Open(); }, 4));
    EXPECT_EQ(player.Errors(), "");
}

/// One drawer is chained from the start: a video opens it, and two stars can be had without it.
TEST(PackingVariants, AChainedDrawer) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Levels().GMSkipLevel(22);
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    player.Wait(1.5f);
    player.Shot("packing-chained-door");
    const auto chained = std::find_if(player.drawers.begin(), player.drawers.end(),
                                      [](const auto& drawer) { return !drawer->isUnlockChain; });
    ASSERT_NE(chained, player.drawers.end());
    player.NextVideo("watched");
    for (int tap = 0; tap < 3; ++tap) player.TapAt(player.OnScreen((*chained)->Owner()->ToWorld({1, 0.3f, 0})));
    EXPECT_FALSE(player.Find("Toast")) << "the door still hides the lock";
    player.Wait(1.5f);
    EXPECT_EQ(ZephSDK::HostPhone::I().nextVideos.size(), 1);
    ZephSDK::HostPhone::I().nextVideos.clear();
    player.Shot("packing-chained-start");
    const auto rest = std::stable_partition(player.answer.begin(), player.answer.end(), [&](const auto& move) {
        return player.drawers[static_cast<size_t>(move[0])]->isUnlockChain;
    });
    const std::vector<std::vector<int>> locked(rest, player.answer.end());
    player.answer.erase(rest, player.answer.end());
    ASSERT_FALSE(locked.empty());
    ASSERT_TRUE(player.Pack()) << player.trouble;
    EXPECT_GE(static_cast<float>(player.Levels().InGridBlockCount), player.Levels().CurFridgeConfig()->TwoStarProgress);
    ASSERT_TRUE(player.CloseDrawer());
    const Vec3 front(1, 0.3f, 0), padlock(1, -0.25f, -0.7f);
    for (const auto& [end, opens, at] : {std::tuple("closed", false, front), {"watched", true, padlock}}) {
        player.NextVideo(end);
        ASSERT_TRUE(player.WaitUntil([&] {  // the stars pay first
            player.Clear();
            player.TapAt(player.OnScreen((*chained)->Owner()->ToWorld(at)));
            return ZephSDK::HostPhone::I().nextVideos.empty();
        }));
        player.Wait(6);
        EXPECT_EQ((*chained)->isUnlockChain, opens) << end;
    }
    player.answer = locked;
    EXPECT_TRUE(player.Pack()) << player.trouble;
    EXPECT_TRUE(player.Levels().isGameOver);
    EXPECT_EQ(player.Errors(), "");
}

TEST(PackingVariants, NothingIsLockedWhereThereAreNoVideos) {
    Player player({360, 640});
    ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [](const auto&) { return Value(false); });
    GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
    ASSERT_TRUE(player.OpenGame());
    player.Levels().GMSkipLevel(22);
    ASSERT_TRUE(player.GoOn() && player.OpenDoor());
    for (const auto& drawer : player.drawers) EXPECT_TRUE(drawer->isUnlockChain);

    player.Levels().GMSkipLevel(35);  // a group against the clock, which runs out
    ASSERT_TRUE(player.GoOn() && player.OpenDoor() && player.Choose(1)) << player.trouble;
    ASSERT_TRUE(player.WaitUntil([&] { return player.Levels().isReviving; }, 60));
    player.Wait(0.5f);
    player.Shot("packing-revive-free");
    ASSERT_TRUE(player.TapWhenReady("btnGoOn") && player.Clear());
    EXPECT_TRUE(Win(player)) << player.trouble;
}

TEST(PackingVariants, AChainGoesWithTheVideos) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Levels().GMSkipLevel(22);
    ASSERT_TRUE(player.GoOn() && player.OpenDoor());
    GameFramework::MsgDispatcher::SendMessage(GameFramework::GlobalEventType::VideoButtonStatus, {"0"});
    for (size_t i = 0; i < player.drawers.size(); ++i) EXPECT_TRUE(player.OpenDrawer(i)) << i;
}

/// Chinese phones show the advice to play in moderation while the fridge is closed.
TEST(PackingVariants, ChinesePhonesAdvise) {
    Player player({360, 640});
    appHooks.systemLanguage = appHooks.localeLanguageCode = [] { return 1; };
    LangModule::IsChinaPhone = true;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1.5f);
    player.Shot("packing-advice");
    ASSERT_TRUE(player.Find("MainUI/Advice"));
    ASSERT_TRUE(player.OpenDoor());
    EXPECT_EQ(player.Find("MainUI/Advice")->GetAbove<AlphaGroup>()->alpha, 0);
    LangModule::ResetStatics();
}

/// What nothing in the game calls.
TEST(PackingVariants, TheBeltIsCleared) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor() && player.Pack(2)) << player.trouble;
    player.Board().speed = 9;
    player.Board().Clear();
    player.Wait(1);
    EXPECT_EQ(player.Board().items->ChildCount(), 0);
    EXPECT_EQ(player.Board().items->LocalPosition(), Vec3());
    EXPECT_EQ(player.Board().speed, 0);
    SceneObjFinder& scene = *SceneObjFinder::Instance();
    scene.PlayPutAudio();
    scene.PlayRecallAudio();
    for (const auto& sound : {scene.PutSoundMixing, scene.RecallSoundMixing})
        EXPECT_TRUE(sound->audioSources.front()->Playing());
    ASSERT_TRUE(player.Restart() && Win(player)) << player.trouble;
    EXPECT_EQ(player.Errors(), "");

    const ConfigMgr& tables = ConfigMgr::Instance();
    for (const auto& [unit, power] : {std::pair("", -1), {"K", 3}, {"Qa", 15}, {"what", 30}})
        EXPECT_EQ(tables.GetMagByMagName(unit), power) << unit;
}

}  // namespace
}  // namespace Proj_Sarn
