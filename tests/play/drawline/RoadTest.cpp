#include "common/items/GlobalItemManager.h"
#include "common/statistics/GameStatistics.h"
#include "engine/app/FrameLoop.h"
#include "framework/components/VideoBtnBase.h"
#include "framework/core/settings/GlobalData.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/skin/SkinControl.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/drawline/Road.h"

namespace Proj_Quib {
namespace {

using namespace CommonGameModule;
using Skin::SkinControl;

class DrawLineRoad : public OnTheRoad {
protected:
    /// Who wins often enough is asked to race.
    bool WinUntilInvited() {
        player.Play(11);
        Race::RaceControl::I().Racedata().todayCompleteLevelCount = 3;
        return Win() && GoOn() && player.WaitFor("btnGo");
    }
    /// Takes a picture after so many seconds.
    void Look(const std::string& picture, float seconds = 0.3f) {
        player.Wait(seconds);
        player.Shot("drawline-ui-" + picture);
    }
};

TEST_F(DrawLineRoad, ALineBegunBeforeTheLostLevelIsBackCounts) {
    ASSERT_TRUE(player.OpenGame());
    const Player::Stroke road = Scenes::FindComponent<Solution>()->stroke;
    const auto lose = [this] {
        player.Draw({{-1.5f, -3}, {-0.1f, -2.6f}});
        return player.WaitUntil([] { return Player::Levels().Restarting(); }, 10);
    };
    ASSERT_TRUE(lose());
    player.Draw({{0, 0}}, false);
    player.Wait(0.4f);
    player.Lift({0, 0});
    EXPECT_TRUE(Scenes::Find("LastStroke")) << "who only pressed still sees where his last line was";

    ASSERT_TRUE(lose());
    player.Draw(road, true, 60);
    ASSERT_TRUE(Player::Levels().Restarting()) << "a flick, done before the level was back";
    EXPECT_TRUE(player.WaitUntil([] { return Player::Levels().IsWin; }, 5));
}

TEST_F(DrawLineRoad, FromTheFirstLossToTheRaceAndBack) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.WaitFor("GuideTxt"));
    Look("first", 0);
    EXPECT_TRUE(player.Find("Hint"));

    // lost, and at once there again
    player.Draw({{-1.5f, -3}, {-0.1f, -2.6f}});
    EXPECT_FALSE(player.Find("Hint"));
    ASSERT_TRUE(player.WaitUntil([] { return Player::Levels().Restarting(); }, 10));
    Look("crash");
    player.TapAt({360, 700});  // who has seen it needn't wait
    EXPECT_FALSE(player.Levels().Restarting());
    ASSERT_TRUE(player.WaitToDraw());
    Look("again", 0.2f);
    ASSERT_TRUE(Win());
    Look("victory", 1.5f);
    EXPECT_EQ(player.Levels().CurLevelId(), 2);

    // the wheel pays what it shows
    player.NextVideo("watched");
    const int before = SkinControl::I().CurMoney() - player.Levels().wonCoins;
    ASSERT_TRUE(GoOn("btn_money"));
    Look("wheel", 0.1f);
    const auto shown = ParseInt(player.TextOf("txt_money"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(SkinControl::I().CurMoney(), before + shown.value_or(-1));

    // a skin
    SkinControl::I().SetCurMoney(300);
    Look("level2", 0.5f);
    ASSERT_TRUE(player.TapWhenReady("btn_skin"));
    ASSERT_TRUE(player.WaitFor("btn_buy"));
    Look("skins", 1.2f);
    ASSERT_TRUE(player.Tap("btn_buy"));
    ASSERT_TRUE(player.WaitUntil([] { return SkinControl::I().CurMoney() == 0; }));
    Look("skins-bought", 0.5f);
    const int skin = SkinControl::I().CurSkinId();
    EXPECT_NE(skin, 1001);
    ASSERT_TRUE(player.Tap("tog_weiqi"));
    Look("trails");
    ASSERT_TRUE(player.Tap("btn_back"));
    ASSERT_TRUE(player.WaitToDraw());

    // pause and back
    ASSERT_TRUE(player.TapWhenReady("btnSetting"));
    ASSERT_TRUE(player.WaitFor("musicSwitch"));
    Look("pause");
    ASSERT_TRUE(player.Tap("Exit"));
    ASSERT_TRUE(player.WaitToDraw());

    // a special level after the fifth
    player.Play(5);
    ASSERT_TRUE(Win() && GoOn());
    ASSERT_TRUE(player.WaitFor("btnNoPlay"));
    Look("special-offer");
    ASSERT_TRUE(player.Tap("btnPlay"));
    ASSERT_TRUE(player.WaitToDraw());
    Look("special", 0.5f);
    EXPECT_EQ(Scenes::ActiveName(), "Special1");
    ASSERT_TRUE(Win());
    Look("special-won", 0.5f);
    ASSERT_TRUE(GoOn("btn_specialContinue"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(Scenes::ActiveName(), "level6");

    // the race
    ASSERT_TRUE(WinUntilInvited());
    Look("race-offer");
    ASSERT_TRUE(player.Tap("btnGo"));
    ASSERT_TRUE(player.WaitToDraw());
    Look("race", 0.5f);
    EXPECT_TRUE(Race::RaceControl::I().Racedata().raceOpen);
    ASSERT_TRUE(player.TapWhenReady("raceProcess"));
    ASSERT_TRUE(player.WaitFor("infos"));
    Look("race-info");
    ASSERT_TRUE(player.Tap("btnOK"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Drag(*player.PointOf(*player.Find("raceProcess")), Player::OnScreen({0.4f, 0}));
    EXPECT_FALSE(player.Levels().IsCanDraw) << "a line may begin behind the race's bar";

    // an earlier level again
    ASSERT_TRUE(player.TapWhenReady("btnSelectLv"));
    ASSERT_TRUE(player.WaitFor("scrollRect"));
    Look("levels");
    ASSERT_TRUE(player.Tap("SelectLevelUI/btnClose"));
    player.Play(20);
    EXPECT_TRUE(Win()) << "its line begins on the race's bar";
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, WinsARaceAndPlaysALevelAgain) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(WinUntilInvited());
    ASSERT_TRUE(player.TapWhenReady("btnGo"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Play(Race::RaceControl::I().Racedata().raceTargetLevel - 1);
    ASSERT_TRUE(Win());
    const int coins = SkinControl::I().CurMoney();
    ASSERT_TRUE(player.WaitFor("btn_Continue"));
    player.SetClock(GameFramework::DateTime::Now().AddDays(1).Ms());  // the phone lies there until the race is over
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitFor("btnGet"));
    EXPECT_GE(SkinControl::I().CurMoney(), coins + 200);  // booked before they fly
    Look("race-won", 0.5f);
    ASSERT_TRUE(player.Tap("btnGet"));
    player.Wait(0.2f);
    ASSERT_TRUE(player.Tap("btnGet"));  // needn't see them all fly
    EXPECT_TRUE(player.WaitUntil([&] { return !player.Find("btnGet"); }, 0.5f));
    ASSERT_TRUE(player.WaitToDraw());

    const int highest = player.Levels().CurLevelId();
    ASSERT_TRUE(player.TapWhenReady("btnSelectLv"));
    ASSERT_TRUE(player.TapWhenReady(ToText(highest)));  // the one behind it is locked: the list shakes its head
    player.Wait(0.1f);
    EXPECT_NE(player.Find("SelectLevelUI/obj")->LocalEuler().z, 0);
    ASSERT_TRUE(player.TapWhenReady("13"));  // the list's cell of level 14
    ASSERT_TRUE(player.WaitUntil([] { return Scenes::ActiveName() == "level14"; }));
    auto& phone = ZephSDK::HostPhone::I();
    phone.keepsCalls = true;
    phone.settings.feedStatus = 2;
    ASSERT_TRUE(Win());
    ASSERT_TRUE(player.WaitFor("InfoVictoryUI", 5));
    EXPECT_TRUE(player.WaitFor("FeedAd1", 1)) << "the phone's advertisement has its place there";
    EXPECT_NE(phone.EventLines().find(R"("game_complete","properties":{"mode_level":14,)"), std::string::npos);
    Look("repeated", 1.5f);
    ASSERT_TRUE(GoOn("btn_RepeatContinue"));
    ASSERT_TRUE(player.TapWhenReady("SelectLevelUI/btnClose"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_FALSE(player.Find("FeedAd1"));
    EXPECT_EQ(player.Levels().CurLevelId(), highest);
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, ARaceIsPaidBeforeASpecialLevelIsOffered) {
    ASSERT_TRUE(player.OpenGame());
    player.Play(20);
    Race::RaceControl::I().Offer();
    Race::RaceControl::I().Start();
    Race::RaceControl::I().Racedata().raceTargetLevel = 21;
    ASSERT_TRUE(Win() && GoOn());
    ASSERT_TRUE(player.TapWhenReady("btnGet"));
    ASSERT_TRUE(player.TapWhenReady("btnNoPlay"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(Scenes::ActiveName(), "level21");
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, LosesNothingWhenTheAppIsEnded) {
    ASSERT_TRUE(player.OpenGame() && Win() && player.WaitUntil([] { return Player::Levels().CurLevelId() == 2; }, 2));
    const int coins = SkinControl::I().CurMoney();
    EXPECT_GE(coins, 10) << "they are his before they fly";
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    EXPECT_EQ(player.Levels().CurLevelId(), 2);
    EXPECT_EQ(SkinControl::I().CurMoney(), coins);

    SkinControl::I().SetCurMoney(342);
    SkinControl::I().BuySkin(1003);
    GameFramework::GlobalData::MusicGameVolume = 0;
    Race::RaceControl::I().Start();
    const int target = Race::RaceControl::I().Racedata().raceTargetLevel;
    ItemControl::I().AddItem(ItemConst::ItemId_Gold, 50);
    player.Step();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    EXPECT_EQ(GameStatisticsExpansion::GameValue(Stat::Coins),
              GlobalItemManager::Instance().GetItemCount(ItemConst::ItemId_Gold));
    EXPECT_EQ(GameFramework::GlobalData::MusicGameVolume, 0) << "a setting of all games";
    EXPECT_EQ(player.Levels().CurLevelId(), 2);
    EXPECT_EQ(player.Levels().GetXingNumberById(1), 3);
    EXPECT_EQ(SkinControl::I().CurMoney(), 42);
    EXPECT_EQ(SkinControl::I().CurSkinId(), 1003);
    EXPECT_TRUE(SkinControl::I().GetAreUnlocked(1003));
    EXPECT_TRUE(Race::RaceControl::I().Racedata().raceOpen);
    EXPECT_EQ(Race::RaceControl::I().Racedata().raceTargetLevel, target);
    FrameLoop::SetFocus(false);
    EXPECT_FALSE(ReportControl::Instance().IsCanReport) << "in the background";
}

/// Where testers send a player who has lost for good: an offer to go on, then home, and from there back.
TEST_F(DrawLineRoad, LostForGoodLeadsHomeAndBack) {
    ASSERT_TRUE(player.OpenGame());
    player.Levels().Relax_Fail();
    ASSERT_TRUE(player.WaitFor("btnRelive"));
    Look("relive");
    player.NextVideo("watched");
    ASSERT_TRUE(player.Tap("btnRelive"));
    ASSERT_TRUE(player.WaitFor("btnSetting"));
    EXPECT_FALSE(player.Find("btnRelive"));
    ASSERT_TRUE(player.WaitToDraw());

    player.Levels().Relax_Fail();
    ASSERT_TRUE(player.WaitFor("FailUI/btnHome", 7));  // nobody took the offer
    Look("lost");
    ASSERT_TRUE(player.Tap("FailUI/btnHome"));
    ASSERT_TRUE(player.WaitFor("btnStart"));
    Look("home", 1);
    EXPECT_FALSE(player.Find("Restart")) << "the level waits behind the start screen";

    // the pages of all skins, with a purse of their own
    ASSERT_TRUE(player.Tap("HomeUI/btnSkin"));
    ASSERT_TRUE(player.WaitFor("skinContent"));
    for (const char* coins : {"100", "200", "300"}) {
        player.NextVideo("watched");
        ASSERT_TRUE(player.TapWhenReady("btnWatchAD"));
        ASSERT_TRUE(player.WaitUntil([&] { return player.TextOf("texCoinNum") == coins; }, 5)) << coins;
        player.Wait(1);
    }
    const auto owned = [] {
        const auto& ids = ConfigMgr::Instance().dicSkin.Keys();
        return std::count_if(ids.begin(), ids.end(), [](int id) { return SkinControl::I().GetAreUnlocked(id); });
    };
    const auto before = owned();
    Look("pages", 0);
    ASSERT_TRUE(player.Tap("btnLock"));
    Look("pages-bought");
    EXPECT_EQ(owned(), before + 1);
    ASSERT_TRUE(player.Tap("SkinUI/btnBack"));

    player.Wait(0.3f);
    ASSERT_TRUE(player.TapWhenReady("btnStart"));
    ASSERT_TRUE(player.WaitToDraw());
    ASSERT_TRUE(Win());
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Quib
