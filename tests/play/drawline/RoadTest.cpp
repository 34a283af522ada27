#include "common/items/GlobalItemManager.h"
#include "common/statistics/GameStatistics.h"
#include "debug/commands/GMRegistry.h"
#include "engine/app/FrameLoop.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "framework/components/VideoBtnBase.h"
#include "framework/core/GlobalData.h"
#include "framework/tools/AppHooks.h"
#include "games/drawline/data/InsertControl.h"
#include "games/drawline/data/ReportControl.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/play/props/Surroundings.h"
#include "games/drawline/play/Solution.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/skin/SkinControl.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

using CommonGameModule::GameStatisticsExpansion;
using Skin::SkinControl;

constexpr int coinItem = 1000;

/// SCREEN=720x1600 plays on another phone.
Vec2 ScreenOfPhone() {
    const char* wanted = std::getenv("SCREEN");
    const std::vector<std::string> sides = Split(wanted ? wanted : "720x1280", 'x');
    return {static_cast<float>(ParseInt(sides.front()).value_or(720)),
            static_cast<float>(ParseInt(sides.back()).value_or(1280))};
}

class DrawLineRoad : public testing::Test {
protected:
    ~DrawLineRoad() override { GameFramework::appHooks.isDebugVersion = released; }
    static void TestersBuild() { GameFramework::appHooks.isDebugVersion = [] { return true; }; }
    /// By the stroke that is stored with the level; whether the victory screen comes.
    bool Win() {
        if (!player.WaitToDraw()) return false;
        player.Wait(0.8f);
        if (const auto* solution = Scenes::FindComponent<Solution>()) player.Draw(solution->stroke);
        return player.WaitUntil([] { return Player::Levels().IsWin; }, 12) && player.WaitFor("Coins", 5);
    }
    /// Takes the coins as they are, until the next screen.
    bool GoOn(std::string_view button = "btn_Continue") { return player.TapWhenReady(button, 5); }
    /// Who wins often enough is asked to race.
    bool WinUntilInvited() {
        player.Play(11);
        Race::RaceControl::I().SetTodayCompleteLevelCount(3);
        return Win() && GoOn() && player.WaitFor("btnGo");
    }
    /// Takes a picture after so many seconds.
    void Look(const std::string& picture, float seconds = 0.3f) {
        player.Wait(seconds);
        player.Shot("drawline-ui-" + picture);
    }
    Player player{ScreenOfPhone()};

private:
    const std::function<bool()> released = GameFramework::appHooks.isDebugVersion;
};

TEST_F(DrawLineRoad, FromTheFirstLossToTheRaceAndBack) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.WaitFor("GuideTxt"));
    Look("first", 0);

    // lost, and at once there again
    player.Draw({{-1.5f, -3}, {-0.1f, -2.6f}});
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
    const int before = SkinControl::I().CurMoney();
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

    // an earlier level again
    ASSERT_TRUE(player.TapWhenReady("btnSelectLv"));
    ASSERT_TRUE(player.WaitFor("scrollRect"));
    Look("levels");
    ASSERT_TRUE(player.Tap("SelectLevelUI/btnClose"));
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
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitFor("btnGet"));
    EXPECT_GE(SkinControl::I().CurMoney(), coins + 200);  // booked before they fly
    Look("race-won", 0.5f);
    ASSERT_TRUE(player.Tap("btnGet"));
    ASSERT_TRUE(player.WaitToDraw());

    const int highest = player.Levels().CurLevelId();
    ASSERT_TRUE(player.TapWhenReady("btnSelectLv"));
    ASSERT_TRUE(player.TapWhenReady(ToText(highest)));  // the one behind it is locked: the list shakes its head
    player.Wait(0.1f);
    EXPECT_NE(player.Find("SelectLevelUI/obj")->LocalEuler().z, 0);
    ASSERT_TRUE(player.TapWhenReady("13"));  // the list's cell of level 14
    ASSERT_TRUE(player.WaitUntil([] { return Scenes::ActiveName() == "level14"; }));
    ASSERT_TRUE(Win());
    Look("repeated", 1.5f);
    ASSERT_TRUE(GoOn("btn_RepeatContinue"));
    ASSERT_TRUE(player.TapWhenReady("SelectLevelUI/btnClose"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(player.Levels().CurLevelId(), highest);
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, LosesNothingWhenTheAppIsEnded) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(Win() && GoOn());
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_GT(SkinControl::I().CurMoney(), 0);
    SkinControl::I().SetCurMoney(342);
    SkinControl::I().BuySkin(1003);
    GameFramework::GlobalData::MusicGameVolume = 0;
    Race::RaceControl::I().Start();
    const int target = Race::RaceControl::I().Racedata().raceTargetLevel;
    FrameLoop::SetFocus(false);
    player.Step(3);
    EXPECT_FALSE(ReportControl::Instance().IsCanReport) << "in the background";
    ItemControl::I().AddItem(coinItem, 50);
    player.Wait(11);  // their statistic is saved meanwhile, they aren't
    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame());
    EXPECT_EQ(GameStatisticsExpansion::GameValue(100000),
              CommonGameModule::GlobalItemManager::Instance().GetItemCount(coinItem));
    EXPECT_EQ(GameFramework::GlobalData::MusicGameVolume, 0) << "a setting of all games";
    EXPECT_EQ(player.Levels().CurLevelId(), 2);
    EXPECT_EQ(player.Levels().GetXingNumberById(1), 3);
    EXPECT_EQ(SkinControl::I().CurMoney(), 42);
    EXPECT_EQ(SkinControl::I().CurSkinId(), 1003);
    EXPECT_TRUE(SkinControl::I().GetAreUnlocked(1003));
    EXPECT_TRUE(Race::RaceControl::I().Racedata().raceOpen);
    EXPECT_EQ(Race::RaceControl::I().Racedata().raceTargetLevel, target);
}

TEST_F(DrawLineRoad, GoesOnWhateverTheFingersDo) {
    ASSERT_TRUE(player.OpenGame());
    // a touch draws nothing; with one point the car drives, and falls
    player.Draw({{0, -3}, {0, -3}});
    player.Wait(1);
    EXPECT_TRUE(player.Levels().IsCanDraw);
    player.Draw({{0, -3}, {0.2f, -3}});
    ASSERT_TRUE(player.WaitUntil([] { return Player::Levels().Restarting(); }, 10));
    ASSERT_TRUE(player.WaitToDraw());
    // the restart button, and touches while the level comes again
    ASSERT_TRUE(player.TapWhenReady("Restart"));
    for (int i = 0; i < 10; ++i) {
        player.TapAt({360, 500 + 20.f * static_cast<float>(i)});
        player.Wait(0.1f);
    }
    player.Wait(1);
    ASSERT_TRUE(player.WaitToDraw());
    // off the screen, with a second finger
    player.Draw({{-1, -3}, {20, -3}}, false);
    Input::Feed({1, TouchPhase::Began, {300, 600}, {}});
    player.Step(2);
    Input::Feed({1, TouchPhase::Ended, {300, 600}, {}});
    player.Lift({20, -3});
    ASSERT_TRUE(player.WaitUntil([] { return Player::Levels().Restarting() || Player::Levels().IsWin; }, 12));
    player.Wait(3);
    // levels that don't exist
    player.Levels().SelectLevel_Skip(-4);
    player.Levels().SetLevelId(-1);
    EXPECT_GE(player.Levels().CurLevelId(), 1);
}

TEST_F(DrawLineRoad, ARestartWaitsOnlyForAnAdThatComes) {
    ASSERT_TRUE(player.OpenGame());
    player.Play(4);
    for (const bool due : {false, true}) {
        if (due) GameStatisticsExpansion::SetEventCount(CommonGameModule::StatisticId::Level, 5);
        for (int i = 0; due && i < 3; ++i) Insert::InsertControl::I().AddTmpLevelComplete();
        ASSERT_TRUE(player.WaitToDraw());
        ASSERT_TRUE(player.TapWhenReady("Restart"));
        player.Wait(2);
        EXPECT_EQ(player.Find("imgTransition") != nullptr, due);
    }
    ASSERT_TRUE(player.TapWhenReady("imgTransition"));
    player.Step(2);
    EXPECT_FALSE(player.Find("imgTransition"));

    // a look for another car while this one bursts doesn't keep the level from coming again
    ASSERT_TRUE(player.TapWhenReady("Restart"));
    player.Wait(0.2f);
    player.Tap("btn_skin");
    ASSERT_TRUE(player.TapWhenReady("imgTransition", 3));
    EXPECT_TRUE(Win());
}

TEST_F(DrawLineRoad, AVideoThatEndsLateDoesNotTouchTheNextLevel) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(Win());
    player.NextVideo("watched", 8);
    ASSERT_TRUE(GoOn("btn_money"));
    player.Wait(0.5f);
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitToDraw());
    const int coins = SkinControl::I().CurMoney();
    const Ref<SceneObject> level = Scenes::Find("Main Camera");
    player.Wait(10);
    EXPECT_TRUE(level);
    EXPECT_EQ(SkinControl::I().CurMoney(), coins);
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
        player.Wait(GameFramework::VideoBtnBase::PLAYVIDEOCD);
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
    player.TapAt({360, 600});
    ASSERT_TRUE(player.WaitToDraw());
    ASSERT_TRUE(Win());
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, MissingLevelsPlayTheFirstOne) {
    ASSERT_TRUE(player.OpenGame());
    auto& order = ConfigMgr::Instance().dicLevelOrder;
    order.Find(7)->sceneid = 777;  // no such scene, and no row of it
    order.Find(8)->sceneid = -1;
    for (int level : {7, 8}) {
        player.Play(level);
        ASSERT_TRUE(Win()) << level;
        EXPECT_EQ(Scenes::ActiveName(), "level1");
        ASSERT_TRUE(GoOn());
        ASSERT_TRUE(player.WaitToDraw());
    }
    const std::string errors = player.Errors();
    const size_t first = errors.find("关卡场景不存在");
    ASSERT_NE(first, std::string::npos);
    EXPECT_EQ(errors.find("关卡场景不存在", first + 1), std::string::npos) << "asked for again:\n" << errors;
}

TEST_F(DrawLineRoad, TestersOpenTheirWindowWithAKey) {
    ASSERT_TRUE(player.OpenGame());
    const auto press = [] { Input::Feed(KeyEvent{Key::Character, U'G'}); };
    press();
    player.Wait(1);
    EXPECT_FALSE(player.Find("btn_AddMoney")) << "in a released app";
    TestersBuild();
    press();
    EXPECT_TRUE(player.WaitFor("btn_AddMoney"));
    const int coins = SkinControl::I().CurMoney();
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(player.Tap("btn_AddMoney"));
    player.Step(2);
    EXPECT_EQ(SkinControl::I().CurMoney(), coins + 363);
    ASSERT_TRUE(player.Tap("btn_clsoe"));
    EXPECT_TRUE(player.WaitToDraw());
}

TEST_F(DrawLineRoad, CommandsOfTestersIgnoreWhatMakesNoSense) {
    TestersBuild();
    ASSERT_TRUE(player.OpenGame());
    const auto run = [](const char* command, const char* typed) {
        EXPECT_TRUE(CommonGameModule::Debugger::GMRegistry::Run(command, typed)) << command;
    };
    for (const char* typed : {"1000", "1000;x", ";3", "", "1000;3", "1000;2;9"}) run("加道具格式{itemid};{数量}", typed);
    EXPECT_EQ(CommonGameModule::GlobalItemManager::Instance().GetItemCount(coinItem), 5);

    const char* jump = "点击跳转关卡(点击前请先在上方输入框输入数值)";
    for (const char* typed : {"1", "0", "-3", "x", ""}) run(jump, typed);
    player.Wait(1);
    EXPECT_FALSE(player.Find("btn_Continue"));
    run(jump, "25");
    EXPECT_TRUE(player.WaitFor("btn_Continue", 2));
    EXPECT_EQ(player.Levels().CurLevelId(), 25);
}

TEST_F(DrawLineRoad, MarksStepOutOfTheWayOfFlags) {
    ASSERT_TRUE(player.OpenGame());
    const auto put = [](const char* name, Vec2 at, bool steps) {
        SceneObject* object = SceneObject::Make(name);
        object->SetPosition(at);
        auto* area = object->Add<BoxShape2D>();
        area->trigger = true;
        if (steps) object->Add<Body2D>()->gravityScale = 0, object->Add<BlackLine>();
        return object;
    };
    put("Flag", {0, 2}, false)->SetTag("Tag6");
    const SceneObject* above = put("Above", {0, 2.3f}, true);
    const SceneObject* other = put("Far", {3, 2}, true);
    player.Wait(0.5f);
    EXPECT_GT(above->Position().y, 2.9f);
    EXPECT_NEAR(other->Position().x, 3, 1e-3);
}

}  // namespace
}  // namespace Proj_Quib
