#include "common/statistics/GameStatistics.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/resources/AssetBundleManager.h"
#include "games/drawline/play/cars/Car.h"
#include "games/drawline/play/props/Solution.h"
#include "games/drawline/play/props/Traps.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/screens/VictoryUI.h"
#include "games/drawline/skin/SkinControl.h"
#include "sdk/host/HostPhone.h"
#include "sdk/managers/ZephSDKManager.h"
#include "tests/play/drawline/Player.h"
#include "tests/play/LateVideo.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

using CommonGameModule::GameStatisticsExpansion;
using GameFramework::MsgDispatcher;

class DrawLineFlow : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(player.OpenGame()); }
    /// Draws the stroke that solves the level.
    void DrawSolution() {
        ASSERT_TRUE(player.WaitToDraw());
        player.Wait(0.8f);
        player.Draw(Scenes::FindComponent<Solution>()->stroke);
    }
    std::vector<std::string> shown;  // by the count-down
    Player player{{180, 320}};
    Level::LevelControl& levels = Player::Levels();
};

/// The clock of a timed level goes on behind the victory screen.
TEST_F(DrawLineFlow, WonInTimeStaysWon) {
    player.PlaySpecial(9);
    DrawSolution();
    ASSERT_TRUE(player.WaitUntil([&] { return levels.IsWin; }, 4));
    player.Wait(6);
    EXPECT_EQ(levels.DeadTime, 0);
    EXPECT_TRUE(player.Find("btn_specialContinue"));
}

TEST_F(DrawLineFlow, ATimedLevelIsLostWhenItsTimeIsOver) {
    player.PlaySpecial(9);
    const auto left = std::make_shared<float>(-1);  // it counts until the game ends, which is after the test
    MsgDispatcher::AddEventListener("CountDown", [left](const Args& args) { *left = args[0].As<float>(); });
    ASSERT_TRUE(player.WaitToDraw());
    player.Wait(0.8f);
    player.Draw({{-2, 6}, {-1.5f, 6}});  // which helps nobody
    EXPECT_TRUE(player.WaitUntil([&] { return levels.Restarting(); }, 20));
    EXPECT_EQ(*left, 0);
}

/// Its clock runs on until the next attempt has been loaded; running out then, it had ended that one, too.
TEST_F(DrawLineFlow, ALostLevelIsLostOnce) {
    player.PlaySpecial(9);
    ASSERT_TRUE(player.WaitToDraw());
    levels.Relax_ReStart();
    levels.Restart();
    EXPECT_FALSE(levels.Restarting());
    ASSERT_TRUE(player.WaitToDraw());
    levels.Restart();
    EXPECT_TRUE(levels.Restarting());
}

/// The black car doesn't get over it, and no clock ends the level.
TEST_F(DrawLineFlow, WhereNothingComesAnyMoreAHandPointsAtTheRestart) {
    player.PlaySpecial(18);
    ASSERT_TRUE(player.WaitToDraw());
    player.Wait(8);
    EXPECT_FALSE(player.Find("RestartHand")) << "he may think";
    player.Draw({{-1.6f, -4.9f}, {0, -3}, {1.6f, -4.9f}});
    EXPECT_TRUE(player.WaitFor("RestartHand", 8));
}

TEST_F(DrawLineFlow, TheBackKeyLeadsBackAndAsksOnlyOverTheLevel) {
    player.Play(4);
    const auto back = [this] {
        player.Wait(1.2f);
        player.PressBack();
        player.Wait(0.5f);
        return player.Find("Toast") != nullptr;  // "Press again to leave"
    };
    for (const auto& [button, inside] : {std::pair("btnSelectLv", "SelectLevelUI"), {"btnSetting", "PauseUI"}}) {
        ASSERT_TRUE(player.WaitToDraw() && player.TapWhenReady(button) && player.WaitFor(inside, 5)) << inside;
        EXPECT_FALSE(back()) << inside;
        EXPECT_FALSE(player.Find(inside));
    }
    ASSERT_TRUE(player.TapWhenReady("btn_skin") && player.WaitFor("btn_buy", 5));
    EXPECT_FALSE(back()) << "the garage";
    ASSERT_TRUE(player.WaitFor("btn_skin", 5));
    EXPECT_TRUE(back());
    player.Draw(Scenes::FindComponent<Solution>()->stroke);
    ASSERT_TRUE(player.WaitFor("btn_Continue", 12));
    EXPECT_FALSE(back()) << "the result";
    EXPECT_TRUE(player.WaitToDraw());
}

/// The tenth one, after which the way on the map begins anew.
TEST_F(DrawLineFlow, OnlyAWatchedVideoSkipsALevel) {
    player.Play(10);
    ASSERT_TRUE(player.WaitToDraw());
    auto* skip = GameFramework::UIModule::I().GetUI<UI::MainMenu::GameUI>()->gameObject->FindDeep("videoBtn");
    ASSERT_TRUE(skip);
    for (const bool watched : {false, true}) {
        skip->SetActive(true);
        player.Wait(1);  // until it knows that there is a video
        player.NextVideo(watched ? "watched" : "closed");
        skip->Get<GameFramework::UIVideoBtn>()->Click();
        player.Wait(10);
        EXPECT_EQ(levels.CurLevelId(), watched ? 11 : 10);
    }
    const SceneObject* steps = player.Find("imgMapProPar");
    EXPECT_EQ(steps->Child(1)->Get<Image>()->sprite, steps->Child(9)->Get<Image>()->sprite) << "both are still to come";
}

/// Its car may arrive while the video is still on its way.
TEST_F(DrawLineFlow, AVideoTakesNoWinAway) {
    player.Play(5);
    ASSERT_TRUE(player.WaitToDraw());
    auto* skip = GameFramework::UIModule::I().GetUI<UI::MainMenu::GameUI>()->gameObject->FindDeep("videoBtn");
    skip->SetActive(true);
    player.Wait(1);
    player.NextVideo("silent");
    skip->Get<GameFramework::UIVideoBtn>()->Click();
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("VideoComes"); }, 3));
    DrawSolution();
    ASSERT_TRUE(player.WaitUntil([&] { return levels.IsWin; }, 10));
    ZephSDK::ZephSDKManager::SendMessage("afterVideo", R"({"videoFlag":"0","result":"1"})");
    EXPECT_TRUE(player.WaitFor("btn_Continue", 5));
    EXPECT_EQ(levels.CurLevelId(), 6);
}

/// The level waits as it is while the player is in the garage or in the menu, and is skipped when he is back.
TEST_F(DrawLineFlow, AVideoSkipsALevelThoughItEndsElsewhere) {
    for (const std::string_view ends : {"in the garage", "after the garage", "in the menu"}) {
        SCOPED_TRACE(ends);
        ASSERT_TRUE(player.WaitFor("btn_skin", 5));
        player.Play(5);
        ASSERT_TRUE(player.WaitToDraw());
        auto* skip = GameFramework::UIModule::I().GetUI<UI::MainMenu::GameUI>()->gameObject->FindDeep("videoBtn");
        skip->SetActive(true);
        player.Wait(3);  // until the garage opens again
        player.NextVideo("silent");
        skip->Get<GameFramework::UIVideoBtn>()->Click();
        player.Wait(1.5f);
        if (ends == "in the menu") {
            LeaveGameAndEndVideo(player);
            ASSERT_TRUE(player.OpenGame());
        } else {
            ASSERT_TRUE(player.TapWhenReady("btn_skin") && player.WaitFor("btn_buy", 5));
            if (ends == "in the garage") EndVideo();
            player.Wait(1);
            EXPECT_EQ(Player::Levels().CurLevelId(), 5);
            ASSERT_TRUE(player.TapWhenReady("btn_back") && player.WaitFor("btn_skin", 5));
            if (ends == "after the garage") EndVideo();
        }
        for (int visits = 0; visits < 2; ++visits) {  // once
            ASSERT_TRUE(player.WaitFor("btn_skin", 5) && player.WaitToDraw());
            EXPECT_EQ(Player::Levels().CurLevelId(), 6);
            player.Wait(3);
            ASSERT_TRUE(player.TapWhenReady("btn_skin") && player.TapWhenReady("btn_back"));
        }
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Many leave the game as soon as their car is there.
TEST_F(DrawLineFlow, AWinCountsBeforeItsResultIsShown) {
    player.Play(4);
    ASSERT_TRUE(player.WaitToDraw() && player.Tap("Restart"));
    player.Wait(0.2f);
    levels.Win();  // its last car was nearly there
    ASSERT_TRUE(player.TapWhenReady("btn_Continue", 5));
    ASSERT_TRUE(player.WaitUntil([&] { return Scenes::ActiveName() == "level5"; }, 5));
    DrawSolution();
    ASSERT_TRUE(player.WaitUntil([&] { return levels.IsWin; }, 10));
    player.Step();
    const int coins = Skin::SkinControl::I().CurMoney();
    EXPECT_GE(coins, 20);
    EXPECT_EQ(player.TextOf("levelID"), "5") << "which is still seen";
    EXPECT_FALSE(player.Find("Restart"));
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    EXPECT_EQ(Player::Levels().CurLevelId(), 6);
    EXPECT_EQ(Skin::SkinControl::I().CurMoney(), coins);
}

/// On a slow phone a line may lie before the level's own screen has loaded.
TEST_F(DrawLineFlow, AShortLineEarnsItsStarsWithoutTheScreenThatShowsThem) {
    ASSERT_TRUE(player.WaitFor("Restart"));
    GameFramework::UIModule::I().Close<UI::MainMenu::GameUI>();
    DrawSolution();
    EXPECT_EQ(levels.CurlevelXingCount, 3);
    ASSERT_TRUE(player.WaitUntil([&] { return levels.IsWin; }, 10));
    EXPECT_EQ(levels.GetXingNumberById(1), 3);
}

/// While a special level's offer loads, the buttons stand over the level that was won. One tap there had left the
/// restart button dead in the next level.
TEST_F(DrawLineFlow, TheRestartButtonOutlivesATapOnAWonLevel) {
    ASSERT_TRUE(player.WaitToDraw());
    levels.IsWin = true;
    ASSERT_TRUE(player.TapWhenReady("Restart"));
    player.Wait(2);
    levels.Relax_Start();
    ASSERT_TRUE(player.WaitToDraw() && player.Tap("Restart"));
    EXPECT_TRUE(player.WaitUntil([&] { return levels.DeadTime == 1; }, 2));
}

/// On a slow phone the button is still there for a second tap.
TEST_F(DrawLineFlow, AResultIsLeftOnce) {
    for (int i = 0; i < 2; ++i) levels.SetLevelId(9);  // it isn't the newest any more
    player.Play(4);
    ASSERT_TRUE(player.WaitToDraw());
    levels.Win();
    player.Wait(3);
    auto& phone = ZephSDK::HostPhone::I();
    phone.keepsCalls = true;
    GameFramework::AssetBundleManager::TryGet()->SetEnabled(false);
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(player.Tap("btn_RepeatContinue"));
    GameFramework::AssetBundleManager::TryGet()->SetEnabled(true);
    ASSERT_TRUE(player.WaitUntil([&] { return levels.Stands(); }));
    const std::string events = phone.EventLines();
    EXPECT_EQ(events.find("game_start"), events.rfind("game_start")) << events;
}

/// Where there are no videos, nothing shows by how much one would multiply the coins.
TEST_F(DrawLineFlow, TheWheelTurnsWhereThereAreVideos) {
    for (const bool videos : {true, false}) {
        ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [=](const auto&) { return Value(videos); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
        DrawSolution();
        ASSERT_TRUE(player.WaitUntil([&] { return player.Find("VictoryUI/btn_Continue"); }));
        EXPECT_EQ(player.Find("imgZhuanPan") != nullptr, videos);
        ASSERT_TRUE(player.TapWhenReady("btn_Continue"));
    }
}

/// A tap while the coins fly is enough, and the level that was won isn't seen again.
TEST_F(DrawLineFlow, WhoTapsOnGoesOnAtOnce) {
    const auto resultIsSeen = [] { return GameFramework::UIModule::I().GetUI<UI::MainMenu::VictoryUI>()->IsVisible(); };
    for (const int level : {1, 2}) {
        DrawSolution();
        ASSERT_TRUE(player.TapWhenReady("btn_Continue", 10));
        const int coins = Skin::SkinControl::I().CurMoney();
        player.Wait(0.2f);
        player.onFrame = [&] { EXPECT_TRUE(resultIsSeen() || !levels.IsLoading()); };
        player.TapAt({90, 100});
        EXPECT_TRUE(player.WaitUntil([&] { return !resultIsSeen(); }, 0.5f));
        player.onFrame = nullptr;
        EXPECT_EQ(levels.CurLevelId(), level + 1);
        EXPECT_EQ(Skin::SkinControl::I().CurMoney(), coins);
    }
    // Now the app asks for its rating: nobody draws behind that.
    ASSERT_TRUE(player.WaitFor("NewBtnNext"));
    DrawSolution();
    EXPECT_TRUE(levels.IsCanDraw);
    ASSERT_TRUE(player.TapWhenReady("NewBtnNext"));
    DrawSolution();
    EXPECT_FALSE(levels.IsCanDraw);
}

/// The press on a button is no stroke, and takes none away.
TEST_F(DrawLineFlow, WhoHasReadOfTheRaceDrawsAtOnce) {
    player.Play(8);
    ASSERT_TRUE(player.WaitToDraw());
    Race::RaceControl::I().Offer();
    Race::RaceControl::I().Start();
    ASSERT_TRUE(player.TapWhenReady("raceProcess"));
    ASSERT_TRUE(player.TapWhenReady("btnOK"));
    DrawSolution();
    EXPECT_FALSE(levels.IsCanDraw);
}

/// A car on the road may win the level while its player looks at others, and he goes on before the garage has closed.
TEST_F(DrawLineFlow, TheGarageClosesWhateverBecomesOfTheLevel) {
    ASSERT_TRUE(player.TapWhenReady("btn_skin") && player.TapWhenReady("CarSkinUI/Top/btn_back"));
    player.Wait(0.2f);
    player.Levels().SelectLevel_Skip(3);
    EXPECT_TRUE(player.WaitToDraw());
    player.Wait(1);
    EXPECT_FALSE(player.Find("CarSkinUI"));
    EXPECT_TRUE(player.Find("GameUI"));
}

/// The pause had stood amid the garage, and then below the buttons of the level.
TEST_F(DrawLineFlow, OfTwoQuickTapsTheFirstOpensItsWindow) {
    player.Play(8);
    Race::RaceControl::I().Offer();
    Race::RaceControl::I().Start();
    ASSERT_TRUE(player.WaitToDraw());
    for (const auto& [second, window] :
         {std::pair("btn_skin", "CarSkinUI"), {"btnSelectLv", "SelectLevelUI"}, {"raceProcess", "RaceInfoUI"}}) {
        ASSERT_TRUE(player.WaitUntil([&] { return player.Find(second) && player.PointOf(*player.Find(second)); }));
        player.Wait(0.5f);
        for (const char* button : {"GameUI/Top/btnSetting", second}) {  // before the first window has loaded
            const Vec2 at = *player.PointOf(*player.Find(button));
            Input::Feed({0, TouchPhase::Began, at, {}});
            player.Step();
            Input::Feed({0, TouchPhase::Ended, at, {}});
            player.Step();
        }
        player.Wait(1);
        EXPECT_FALSE(player.Find(window));
        ASSERT_TRUE(player.TapWhenReady("PauseUI/obj/Exit", 5) && player.TapWhenReady(second, 5));
        EXPECT_TRUE(player.WaitFor(window, 5));
        player.Wait(0.5f);
        player.PressBack();
    }
}

/// Whoever chose another level while the cars of the last one still loaded had kept that one, without its cars.
TEST_F(DrawLineFlow, WhileCarsLoadNobodyDrawsAndALevelCanBeLeft) {
    player.Play(5);
    ASSERT_TRUE(player.WaitToDraw());
    auto* loads = GameFramework::AssetBundleManager::TryGet();
    loads->SetEnabled(false);
    Skin::SkinControl::I().BuySkin(1005);
    player.Draw({{-2, 6}, {-1, 6}});
    EXPECT_TRUE(levels.IsCanDraw) << "no car would hear that the line lies";
    levels.SelectLevel_Skip(6);
    loads->SetEnabled(true);
    EXPECT_TRUE(player.WaitUntil([&] { return Scenes::ActiveName() == "level6" && levels.Stands(); }, 2));
    EXPECT_EQ(levels.WinCar.size(), 2u);
}

/// Where the level's screen came after the line, the garage could be opened while the car drove. Its way back led to
/// the buttons of the level, above the result, and the pause opened there.
TEST_F(DrawLineFlow, AScreenThatComesLateOffersNothingWhileTheCarDrives) {
    ASSERT_TRUE(player.WaitFor("Restart"));
    GameFramework::UIModule::I().Close<UI::MainMenu::GameUI>();
    DrawSolution();
    GameFramework::UIModule::I().Show<UI::MainMenu::GameUI>();
    ASSERT_TRUE(player.WaitFor("Restart"));
    for (const char* offer : {"btn_skin", "btnSelectLv", "BgmapSlid"}) EXPECT_FALSE(player.Find(offer)) << offer;
}

/// What plays videos lies there where the finger has just been.
TEST_F(DrawLineFlow, WhoTapsTheGarageTwiceIsShownNoVideo) {
    ASSERT_TRUE(player.TapWhenReady("btn_skin"));
    player.Wait(0.15f);
    player.TapAt(*player.PointOf(*player.Find("btn_addmoney")));
    player.Wait(2);
    EXPECT_EQ(Skin::SkinControl::I().CurMoney(), 0);
    EXPECT_TRUE(player.TapWhenReady("btn_addmoney"));
    EXPECT_TRUE(player.WaitUntil([] { return Skin::SkinControl::I().CurMoney() == 100; }, 3));
}

TEST_F(DrawLineFlow, AStrokeWithinOneFrameIsDrawn) {
    player.Play(5);
    ASSERT_TRUE(player.WaitToDraw());
    Input::Feed({0, TouchPhase::Began, Player::OnScreen({-2, 6}), {}});
    player.Step();
    Input::Feed({0, TouchPhase::Moved, Player::OnScreen({-1, 6}), {}});
    player.Lift({-1, 6});
    EXPECT_FALSE(levels.IsCanDraw);
}

/// Five seconds are to be survived; a car that bursts in the last one hasn't.
TEST_F(DrawLineFlow, ABurstCarDoesntWinWhileTheLevelComesAgain) {
    player.PlaySpecial(3);
    MsgDispatcher::AddEventListener("CountDown", [this](const Args& args) {
        shown.push_back(ToText(args[0].As<float>()) + (args[1].As<bool>() ? "" : " gone"));
    });
    DrawSolution();
    ASSERT_TRUE(player.WaitUntil([&] { return shown.size() == 4; }, 6));
    player.Wait(0.5f);
    ASSERT_FALSE(levels.CurLevelCar.empty());
    levels.CurLevelCar.front()->Boom(true);
    player.Wait(0.9f);
    EXPECT_FALSE(levels.IsWin);
    ASSERT_TRUE(player.WaitToDraw());
    EXPECT_EQ(levels.DeadTime, 1);
    EXPECT_EQ(Join(shown, ", "), "4, 3, 2, 1, 0, 0 gone, 0 gone");
}

/// Who takes the offer to go on in its last second goes on, however long the video lasts.
TEST_F(DrawLineFlow, TheOfferToGoOnWaitsForItsVideo) {
    levels.Relax_Fail();
    ASSERT_TRUE(player.WaitFor("btnRelive"));
    player.Wait(4.75f);
    player.NextVideo("watched", 2);
    ASSERT_TRUE(player.Tap("btnRelive"));
    player.Wait(3);
    EXPECT_FALSE(player.Find("FailUI"));
    EXPECT_TRUE(player.WaitToDraw());
}

/// A shell flies once a button allows it, until it touches something; then it falls.
TEST_F(DrawLineFlow, ShellsFlyUntilTheyTouch) {
    const auto make = [](const char* name, Vec2 at) {
        SceneObject* object = SceneObject::Make(name);
        object->SetPosition(at);
        object->Add<BoxShape2D>()->size = {0.4f, 0.4f};
        return object;
    };
    SceneObject* object = make("Shell", {-3, 2});
    object->SetLocalEuler({0, 0, -90});  // its top looks to the right
    object->Add<Body2D>();
    auto* cannon = SceneObject::Make("Cannon")->Add<Cannon>();
    cannon->shell = object->Add<Shell>();
    make("Wall", {0, 2})->Get<BoxShape2D>()->size = {0.4f, 6};
    player.Step(2);
    cannon->Trigger();
    player.Wait(0.1f);
    EXPECT_NEAR(object->Position().x, -3, 0.01f) << "nobody has pressed a button";
    levels.CanShot = true;
    cannon->Trigger();
    player.Wait(0.3f);
    EXPECT_NEAR(object->Position().x, -1.5f, 0.2f);
    player.Wait(0.7f);
    EXPECT_NEAR(object->Position().x, -0.4f, 0.1f);
    EXPECT_LT(object->Position().y, 1);
}

/// The server's clock shows other hours than the phone's. A race that was offered by the one doesn't end, nor last
/// longer, because the phone has lost its net.
TEST_F(DrawLineFlow, ARaceKeepsItsClockWithoutNet) {
    auto& race = Race::RaceControl::I();
    const auto serverShows = [](int hoursAhead) {
        ZephSDK::HostPhone::I().Answer("getServerTimeByServerTimeZoneStatic", [=](const auto&) {
            return hoursAhead ? Clock::I().UtcMs() + hoursAhead * int64_t{3600'000} : int64_t{0};
        });
    };
    const auto passed = [&] {
        return static_cast<double>(Race::SerTime::Ticks() - race.Racedata().raceStartTime) / Race::TicksAnHour;
    };
    for (const int ahead : {13, -9}) {
        serverShows(ahead);
        race.Offer();
        race.Start();
        serverShows(0);
        EXPECT_NEAR(passed(), 0, 0.01) << ahead;
        race.RefreshRaceRank();
        EXPECT_TRUE(race.Racedata().raceOpen) << ahead;
    }
    race.Offer();  // with the phone's own
    serverShows(13);
    EXPECT_NEAR(passed(), 0, 0.01);
}

TEST_F(DrawLineFlow, ARaceIsWonOnlyWithinItsTime) {
    auto& race = Race::RaceControl::I();
    const int hours = ConfigMgr::Instance().settingConfig.RaceDuration;
    for (const int late : {-1, 1}) {
        race.Offer();
        race.Start();
        race.Racedata().raceTargetLevel = levels.MaxLevel();
        race.Racedata().raceStartTime -= (hours + late) * Race::TicksAnHour;
        EXPECT_EQ(race.IsRaceComplete(false), late < 0) << late;
        EXPECT_EQ(race.IsRaceFail(false), late > 0) << late;
    }
    const int coins = Skin::SkinControl::I().CurMoney();
    race.CheckRaceVictoryFail();
    EXPECT_TRUE(player.WaitFor("RaceFailUI", 5));
    EXPECT_EQ(Skin::SkinControl::I().CurMoney(), coins);
}

TEST_F(DrawLineFlow, TheGarageShowsWhatWasBought) {
    auto& skins = Skin::SkinControl::I();
    for (int skin = 1002; skin < 1009; ++skin) skins.BuySkin(skin);
    skins.SetCurMoney(299);
    ASSERT_TRUE(player.TapWhenReady("btn_skin"));
    ASSERT_TRUE(player.WaitFor("btn_buy"));
    const auto* price = player.Find("txt_money")->Get<Text>();
    EXPECT_LT(price->color.r, 0.9f) << "too dear";
    skins.SetCurMoney(300);
    EXPECT_EQ(price->color.r, 1);

    SceneObject* list = player.Find("Scroll_Car");
    list->SetSize({list->Size().x, 210});  // one of its two lines
    const SceneObject* content = player.Find("Content_Car");
    EXPECT_EQ(content->AnchoredPosition().y, 0);
    ASSERT_TRUE(player.TapWhenReady("btn_buy"));
    player.Wait(1);
    EXPECT_TRUE(skins.GetAreUnlocked(1009));
    EXPECT_NEAR(content->AnchoredPosition().y, content->Size().y - 210, 1);
}

}  // namespace
}  // namespace Proj_Quib
