#include "common/items/GlobalItemManager.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "debug/commands/GMRegistry.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/device/Files.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/UIModule.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/level/InsertControl.h"
#include "games/drawline/play/props/People.h"
#include "games/drawline/play/props/Surroundings.h"
#include "games/drawline/skin/SkinControl.h"
#include "tests/play/drawline/Road.h"
#include "tests/play/LateVideo.h"

namespace Proj_Quib {
namespace {

using namespace CommonGameModule;
using Skin::SkinControl;

/// What goes wrong on the way, or isn't meant for players.
class DrawLineMishaps : public OnTheRoad {
protected:
    ~DrawLineMishaps() override { GameFramework::appHooks.isDebugVersion = released; }
    static void TestersBuild() {
        GameFramework::appHooks.isDebugVersion = [] { return true; };
    }

private:
    const std::function<bool()> released = GameFramework::appHooks.isDebugVersion;
};

TEST_F(DrawLineMishaps, GoesOnWhateverTheFingersDo) {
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

TEST_F(DrawLineMishaps, ARestartWaitsOnlyForAnAdThatComes) {
    ASSERT_TRUE(player.OpenGame());
    ConfigMgr::Instance().ShowInsetONline = true;
    player.Play(4);
    for (const bool due : {false, true}) {
        if (due) GameStatisticsExpansion::SetEventCount(StatisticId::Level, 5);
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

TEST_F(DrawLineMishaps, AVideoThatEndsLateDoesNotTouchTheNextLevel) {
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

TEST_F(DrawLineMishaps, MissingLevelsPlayTheFirstOne) {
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
    ConfigMgr::Instance().dicSpecialLevel.Clear();
    player.Play(5);
    ASSERT_TRUE(Win() && GoOn() && player.TapWhenReady("btnPlay") && player.WaitToDraw());
    EXPECT_EQ(player.TextOf("levelID"), "6");
    EXPECT_TRUE(player.Find("DrawXing")) << "it has stars like the others";
    const std::string errors = player.Errors();
    const size_t first = errors.find("关卡场景不存在");
    ASSERT_NE(first, std::string::npos);
    EXPECT_EQ(errors.find("关卡场景不存在", first + 1), std::string::npos) << "asked for again:\n" << errors;
}

TEST_F(DrawLineMishaps, TestersOpenTheirWindowWithAKey) {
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

TEST_F(DrawLineMishaps, CommandsOfTesters) {
    TestersBuild();
    ASSERT_TRUE(player.OpenGame());
    const auto run = [](const char* command, const char* typed) {
        EXPECT_TRUE(Debugger::GMRegistry::Run(command, typed)) << command;
    };
    for (const char* typed : {"1000", "1000;x", ";3", "", "1000;3", "1000;2;9"})
        run("加道具格式{itemid};{数量}", typed);
    EXPECT_EQ(GlobalItemManager::Instance().GetItemCount(ItemConst::ItemId_Gold), 5);

    const char* jump = "点击跳转关卡(点击前请先在上方输入框输入数值)";
    for (const char* typed : {"1", "0", "-3", "x", ""}) run(jump, typed);
    player.Wait(1);
    EXPECT_FALSE(player.Find("btn_Continue"));

    player.Draw(Scenes::FindComponent<Solution>()->stroke);
    player.Wait(0.3f);
    run("跳过当前关卡", "");
    EXPECT_TRUE(player.WaitToDraw()) << "though a car was driving";
    EXPECT_EQ(player.TextOf("levelID"), "2");
    player.Wait(0.8f);
    player.Draw(Scenes::FindComponent<Solution>()->stroke);
    player.Wait(0.3f);
    run("胜利", "");
    player.Wait(6);
    EXPECT_EQ(player.Levels().CurLevelId(), 3) << "its car has arrived, too";
    run(jump, "25");
    EXPECT_TRUE(player.WaitFor("btn_Continue", 2));
    EXPECT_EQ(player.Levels().CurLevelId(), 25);
}

TEST_F(DrawLineMishaps, WindowsLeaveNothingBehind) {
    ASSERT_TRUE(player.OpenGame());
    auto& windows = GameFramework::UIModule::I();
    const auto held = [this]() -> std::string {
        Files::Finish();  // a save waits until the disk is free
        player.Step();
        return Format("{0} listeners, {1} of statistics, {2} tweens, {3} waits, {4} components",
                      GameFramework::MsgDispatcher::ListenerCount(), CommonMsgDispatcher::ListenerCount(),
                      Tween::RunningCount(), RoutineScheduler::WaitingCount(),
                      Scenes::FindComponents<Component>(true).size());
    };
    for (const char* name : {"GameUI", "PauseUI", "SelectLevelUI", "CarSkinUI", "SkinUI", "TipUI", "RaceOpenUI",
                             "RaceInfoUI", "RaceAwardUI", "RaceFailUI", "SpecialLevelUI", "GMUI", "NetOutageUI",
                             "InfoVictoryUI", "FailUI", "ReliveUI", "HomeUI"}) {
        std::string before;
        for (int i = 0; i < 4; ++i) {
            ASSERT_TRUE(windows.Open("Proj_Quib.UI.MainMenu", name));
            player.Wait(0.5f);
            windows.CloseForName(name);
            player.Wait(2);
            if (i == 0) before = held();
        }
        EXPECT_EQ(held(), before) << name;
    }
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineMishaps, AVideoIsPaidThoughItsWindowIsGone) {
    ASSERT_TRUE(player.OpenGame());
    const auto open = [](const char* name) {
        return [name] { GameFramework::UIModule::I().Open("Proj_Quib.UI.MainMenu", name); };
    };
    const auto coins = [] { return int64_t(Skin::SkinControl::I().CurMoney()); };
    const auto gold = [] { return CommonGameModule::GameStatisticsExpansion::GameValue(Stat::Coins); };
    ExpectPaidWithoutWindow(player, {"CarSkinUI", "btn_addmoney", open("CarSkinUI"), coins});
    ExpectPaidWithoutWindow(player, {"SkinUI", "btnWatchAD", open("SkinUI"), gold});
}

TEST_F(DrawLineMishaps, ABystanderWhoIsHitWakesUp) {
    ASSERT_TRUE(player.OpenGame());
    player.Play(22);
    ASSERT_TRUE(player.WaitToDraw());
    const auto* person = Scenes::FindComponent<PeopleAnimation>();
    ASSERT_TRUE(person);
    const auto* states = person->Owner()->Get<ClipStates>();
    ASSERT_TRUE(states);
    EXPECT_EQ(states->State(), "Sleep");
    player.Draw({{-1, 0}, {0, 0}});
    ASSERT_TRUE(player.WaitUntil([] { return Player::Levels().Restarting(); }, 10));
    player.Wait(0.2f);
    EXPECT_EQ(states->State(), "ToRight") << "the car came from the left";
    player.Shot("drawline-bystander");
}

TEST_F(DrawLineMishaps, MarksStepOutOfTheWayOfFlags) {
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
