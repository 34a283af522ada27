#include "engine/app/FrameLoop.h"
#include "framework/components/VideoBtnBase.h"
#include "framework/tools/AppHooks.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "games/drawline/play/props/Surroundings.h"
#include "games/drawline/data/ReportControl.h"
#include "games/drawline/play/Solution.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/skin/SkinControl.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

using Skin::SkinControl;

/// SCREEN=720x1600 plays on another phone.
Vec2 ScreenOfPhone() {
    const char* wanted = std::getenv("SCREEN");
    const std::vector<std::string> sides = Split(wanted ? wanted : "720x1280", 'x');
    return {static_cast<float>(ParseInt(sides.front()).value_or(720)),
            static_cast<float>(ParseInt(sides.back()).value_or(1280))};
}

class DrawLineRoad : public testing::Test {
protected:
    /// By the stroke that is stored with the level; whether the victory screen comes.
    bool Win() {
        if (!player.WaitToDraw()) return false;
        player.Wait(0.8f);
        if (const auto* solution = Scenes::FindComponent<Solution>()) player.Draw(solution->stroke);
        return player.WaitUntil([] { return Player::Levels().IsWin; }, 12) && player.WaitFor("Coins", 5);
    }
    /// Takes the coins as they are, until the next screen.
    bool GoOn(std::string_view button = "btn_Continue") { return player.TapWhenReady(button, 5); }
    Player player{ScreenOfPhone()};
};

TEST_F(DrawLineRoad, FromTheFirstLossToTheRaceAndBack) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.WaitFor("GuideTxt"));
    player.Shot("drawline-ui-first");

    // lost, and at once there again
    player.Draw({{-1.5f, -3}, {-0.1f, -2.6f}});
    ASSERT_TRUE(player.WaitUntil([] { return Player::Levels().Restarting(); }, 10));
    player.Wait(0.3f);
    player.Shot("drawline-ui-crash");
    player.TapAt({360, 700});  // who has seen it needn't wait
    EXPECT_FALSE(player.Levels().Restarting());
    ASSERT_TRUE(player.WaitToDraw());
    player.Wait(0.2f);
    player.Shot("drawline-ui-again");
    ASSERT_TRUE(Win());
    player.Wait(1.5f);
    player.Shot("drawline-ui-victory");
    EXPECT_EQ(player.Levels().CurLevelId(), 2);

    // the wheel pays what it shows
    player.NextVideo("watched");
    const int before = SkinControl::I().CurMoney();
    ASSERT_TRUE(GoOn("btn_money"));
    player.Wait(0.1f);
    const auto shown = ParseInt(player.TextOf("txt_money"));
    player.Shot("drawline-ui-wheel");
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(SkinControl::I().CurMoney(), before + shown.value_or(-1));

    // a skin
    SkinControl::I().SetCurMoney(300);
    player.Wait(0.5f);
    player.Shot("drawline-ui-level2");
    ASSERT_TRUE(player.TapWhenReady("btn_skin"));
    ASSERT_TRUE(player.WaitFor("btn_buy"));
    player.Wait(1.2f);
    player.Shot("drawline-ui-skins");
    ASSERT_TRUE(player.Tap("btn_buy"));
    ASSERT_TRUE(player.WaitUntil([] { return SkinControl::I().CurMoney() == 0; }));
    player.Wait(0.5f);
    player.Shot("drawline-ui-skins-bought");
    const int skin = SkinControl::I().CurSkinId();
    EXPECT_NE(skin, 1001);
    ASSERT_TRUE(player.Tap("tog_weiqi"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-trails");
    ASSERT_TRUE(player.Tap("btn_back"));
    ASSERT_TRUE(player.WaitToDraw());

    // pause and back
    ASSERT_TRUE(player.TapWhenReady("btnSetting"));
    ASSERT_TRUE(player.WaitFor("musicSwitch"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-pause");
    ASSERT_TRUE(player.Tap("Exit"));
    ASSERT_TRUE(player.WaitToDraw());

    // a special level after the fifth
    player.Play(5);
    ASSERT_TRUE(Win());
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitFor("btnNoPlay"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-special-offer");
    ASSERT_TRUE(player.Tap("btnPlay"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Wait(0.5f);
    player.Shot("drawline-ui-special");
    EXPECT_EQ(Scenes::ActiveName(), "Special1");
    ASSERT_TRUE(Win());
    player.Wait(0.5f);
    player.Shot("drawline-ui-special-won");
    ASSERT_TRUE(GoOn("btn_specialContinue"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(Scenes::ActiveName(), "level6");

    // the race
    auto& race = Race::RaceControl::I();
    player.Play(11);
    race.SetTodayCompleteLevelCount(3);
    ASSERT_TRUE(Win());
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitFor("btnGo"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-race-offer");
    ASSERT_TRUE(player.Tap("btnGo"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Wait(0.5f);
    player.Shot("drawline-ui-race");
    EXPECT_TRUE(race.Racedata().raceOpen);
    ASSERT_TRUE(player.TapWhenReady("raceProcess"));
    ASSERT_TRUE(player.WaitFor("infos"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-race-info");
    ASSERT_TRUE(player.Tap("btnOK"));

    // an earlier level again
    ASSERT_TRUE(player.TapWhenReady("btnSelectLv"));
    ASSERT_TRUE(player.WaitFor("scrollRect"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-levels");
    ASSERT_TRUE(player.Tap("SelectLevelUI/btnClose"));
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, WinsARaceAndPlaysALevelAgain) {
    ASSERT_TRUE(player.OpenGame());
    auto& race = Race::RaceControl::I();
    player.Play(11);
    race.SetTodayCompleteLevelCount(3);
    ASSERT_TRUE(Win());
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.TapWhenReady("btnGo"));
    ASSERT_TRUE(player.WaitToDraw());
    player.Play(race.Racedata().raceTargetLevel - 1);
    ASSERT_TRUE(Win());
    const int coins = SkinControl::I().CurMoney();
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitFor("btnGet"));
    EXPECT_GE(SkinControl::I().CurMoney(), coins + 200);  // booked before they fly
    player.Wait(0.5f);
    player.Shot("drawline-ui-race-won");
    ASSERT_TRUE(player.Tap("btnGet"));
    ASSERT_TRUE(player.WaitToDraw());

    const int highest = player.Levels().CurLevelId();
    ASSERT_TRUE(player.TapWhenReady("btnSelectLv"));
    ASSERT_TRUE(player.TapWhenReady("13"));  // the list's cell of level 14
    ASSERT_TRUE(player.WaitUntil([] { return Scenes::ActiveName() == "level14"; }));
    ASSERT_TRUE(Win());
    player.Wait(1.5f);
    player.Shot("drawline-ui-repeated");
    ASSERT_TRUE(GoOn("btn_RepeatContinue"));
    ASSERT_TRUE(player.TapWhenReady("SelectLevelUI/btnClose"));
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(player.Levels().CurLevelId(), highest);
    EXPECT_EQ(player.Errors(), "");
}

TEST_F(DrawLineRoad, LosesNothingWhenTheAppIsEnded) {
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(Win());
    ASSERT_TRUE(GoOn());
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_GT(SkinControl::I().CurMoney(), 0);
    SkinControl::I().SetCurMoney(342);
    SkinControl::I().BuySkin(1003);
    Race::RaceControl::I().Start();
    const int target = Race::RaceControl::I().Racedata().raceTargetLevel;
    FrameLoop::SetFocus(false);
    player.Step(3);
    EXPECT_FALSE(ReportControl::Instance().IsCanReport) << "in the background";
    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame());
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

/// Where testers send a player who has lost for good: an offer to go on, then home, and from there back.
TEST_F(DrawLineRoad, LostForGoodLeadsHomeAndBack) {
    ASSERT_TRUE(player.OpenGame());
    player.Levels().Relax_Fail();
    ASSERT_TRUE(player.WaitFor("btnRelive"));
    player.Wait(0.3f);
    player.Shot("drawline-ui-relive");
    player.NextVideo("watched");
    ASSERT_TRUE(player.Tap("btnRelive"));
    ASSERT_TRUE(player.WaitFor("btnSetting"));
    EXPECT_FALSE(player.Find("btnRelive"));
    ASSERT_TRUE(player.WaitToDraw());

    player.Levels().Relax_Fail();
    ASSERT_TRUE(player.WaitFor("FailUI/btnHome", 7));  // nobody took the offer
    player.Wait(0.3f);
    player.Shot("drawline-ui-lost");
    ASSERT_TRUE(player.Tap("FailUI/btnHome"));
    ASSERT_TRUE(player.WaitFor("btnStart"));
    player.Wait(1);
    player.Shot("drawline-ui-home");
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
    player.Shot("drawline-ui-pages");
    ASSERT_TRUE(player.Tap("btnLock"));
    player.Wait(0.3f);
    EXPECT_EQ(owned(), before + 1);
    player.Shot("drawline-ui-pages-bought");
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
    EXPECT_FALSE(player.WaitFor("btn_AddMoney", 1)) << "in a released app";
    const auto before = std::exchange(GameFramework::appHooks.isDebugVersion, [] { return true; });
    press();
    EXPECT_TRUE(player.WaitFor("btn_AddMoney"));
    GameFramework::appHooks.isDebugVersion = before;
    const int coins = SkinControl::I().CurMoney();
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(player.Tap("btn_AddMoney"));
    player.Step(2);
    EXPECT_EQ(SkinControl::I().CurMoney(), coins + 363);
    ASSERT_TRUE(player.Tap("btn_clsoe"));
    EXPECT_TRUE(player.WaitToDraw());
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
