#include "engine/base/Random.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/draw/Sun.h"
#include "engine/scene/Scenes.h"
#include "engine/world/BoxWorld.h"
#include "framework/components/UIVideoBtn.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/ui/UIModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/luckybag/TimerControl.h"
#include "games/colourparking/rules/LineRules.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/street/CarPortMono.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/LayConst.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/UIShowHelper.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/colourparking/Player.h"
#include "tests/play/LateVideo.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

TEST(ColourParking, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Shot("colour-level1");
    for (int taps = 0; taps < 4; ++taps) {
        const int next = player.Line().WaitingPersons().front()->colorId;
        for (const auto& car : player.Game().Cars())
            if (car->carColorId == next && car->where == PlayerControl::Where::Standing) {
                EXPECT_TRUE(player.Tap(*car)) << "nothing stands in the way of the car that is wanted next";
                break;
            }
        player.Wait(0.6f);
        player.Shot(Format("colour-drive{0}", taps));
        player.Wait(1.5f);
        player.Shot(Format("colour-board{0}", taps));
        player.Wait(2);
    }
    EXPECT_TRUE(player.WaitFor("btnNext", 10));
    player.Wait(1);
    player.Shot("colour-won");
    EXPECT_TRUE(player.GoOn());
    EXPECT_EQ(player.Level(), 2);
    player.Shot("colour-level2");
    EXPECT_EQ(player.Errors(), "");
}

/// It leads through the first board. On the second one the player begins, and on the third he is on his own.
TEST(ColourParking, TheFingerHelpsBeginners) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const auto finger = [&player] { return player.Find("guideFingerRect") != nullptr; };
    for (const int level : {1, 2, 3}) {
        EXPECT_EQ(finger(), level == 1) << level;
        ASSERT_TRUE(player.Solve(1));
        EXPECT_EQ(finger(), level <= 2) << level << ", after the first car";
        ASSERT_TRUE(player.Solve() && player.GoOn());
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Its picture stays until there is a board to be seen.
TEST(ColourParking, OpensWithoutABlankScreen) {
    Player player({360, 640});
    ASSERT_TRUE(player.Started() && player.WaitFor("ColourParking", 30));
    player.Wait(1);
    ASSERT_TRUE(player.Tap("ColourParking") && player.WaitFor("LoadingUI", 10));
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("LoadingUI"); }, 10));
    EXPECT_GT(player.Game().TotalCars(), 0);
}

/// Who taps "Next" wants to play: the coins are quick, and the app's question about its rating waits until then.
TEST(ColourParking, NothingStandsBetweenAWinAndTheNextBoard) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(12) && player.Solve() && player.WaitFor("btnNext", 15));
    player.Wait(1);
    EXPECT_TRUE(player.Tap("btnNext"));
    EXPECT_TRUE(player.WaitUntil([&] { return !player.Find("btnNext"); }, 1.3f));
    EXPECT_TRUE(player.WaitToPlay() && player.Find("NewBtnNext"));
}

/// Where there are no videos, a win doesn't show by how much one would multiply it.
TEST(ColourParking, NothingIsMultipliedWithoutVideos) {
    for (const bool videos : {true, false}) {
        Player player({360, 640});
        ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [=](const auto&) { return Value(videos); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
        ASSERT_TRUE(player.OpenGame() && player.Solve() && player.WaitFor("btnNext"));
        player.Wait(1);
        player.Shot(videos ? "colour-result" : "colour-result-no-videos");
        EXPECT_EQ(player.Find("Go_Multiply") != nullptr, videos);
        EXPECT_TRUE(player.GoOn());
    }
}

/// On any screen all cars and all who wait are seen.
class ColourParkingScreens : public testing::TestWithParam<Vec2> {};

TEST_P(ColourParkingScreens, ShowTheWholeBoard) {
    const Vec2 screen = GetParam();
    Player player(screen);
    ASSERT_TRUE(player.OpenGame());
    for (const int level : {10, 16, 20, 26}) {
        ASSERT_TRUE(player.GoToLevel(level));
        EXPECT_TRUE(player.Solve(6)) << player.Errors();
        const auto seen = [&](const SceneObject& object) {
            const Vec3 place = player.Game().mainCamera()->WorldToScreen(object.Position());
            return place.x > 0 && place.x < screen.x && place.y > 0 && place.y < screen.y;
        };
        for (const auto& car : player.Game().Cars())
            EXPECT_TRUE(!car->Owner()->Active() || seen(*car->Owner())) << car->carId;
        for (const auto& person : player.Line().WaitingPersons()) EXPECT_TRUE(seen(*person->Owner()));
        player.Shot(Format("colour-{0}x{1}-level{2}", screen.x, screen.y, level));
    }
}

INSTANTIATE_TEST_SUITE_P(Sizes, ColourParkingScreens,
                         testing::Values(Vec2(360, 640), Vec2(720, 1280), Vec2(1080, 2400)));

/// All cars change at once; who sits in one keeps his seat, and the level goes on.
TEST(ColourParking, NewLooksWhilePeopleSit) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(15));
    const auto halfFull = [&]() -> PlayerControl* {
        for (const auto& car : player.Game().Cars())
            if (car->where == PlayerControl::Where::Parked && car->FreeSeats() < car->modelConfig->seatCount)
                return car.Get();
        return nullptr;
    };
    for (int taps = 0; taps < 12 && !halfFull(); ++taps) ASSERT_TRUE(player.Solve(1)) << player.Errors();
    const PlayerControl* car = halfFull();
    ASSERT_TRUE(car);
    for (const int skin : {1004, 1003}) {
        SkinControl::I().UseSkin(SkinControl::I().GetSkinConfig(skin));
        player.Wait(0.5f);
        for (int seat = 0; seat < car->modelConfig->seatCount - car->FreeSeats(); ++seat)
            EXPECT_EQ(car->Seat(seat)->ChildCount(), 1) << seat;
        player.Shot(Format("colour-skin{0}", skin));
    }
    EXPECT_TRUE(player.Solve()) << player.Errors();
    EXPECT_TRUE(player.GoOn());
}

/// Who looks at another game in between has played all the same.
TEST(ColourParking, TheLuckyBagComesNearerFromVisitToVisit) {
    Player player({180, 320});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(20);
    const int before = TimerControl::I().LuckyBagLeftSeconds();
    const auto leftAfter = [&](int days) {
        GameFramework::GameFrameEntry::BackToGameGameMenu();
        EXPECT_TRUE(player.WaitFor("Parking"));
        player.SetClock(Clock::I().UtcMs() + days * 86'400'000);
        EXPECT_TRUE(player.TapWhenReady("ColourParking") && player.WaitToPlay());
        return TimerControl::I().LuckyBagLeftSeconds();
    };
    EXPECT_LE(leftAfter(0), before);
    EXPECT_GT(leftAfter(1), before) << "that was yesterday";
}

/// What the screen of a level leads to, and back.
TEST(ColourParking, WindowsOverABoard) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(6));
    ItemControl& items = ItemControl::I();
    const auto open = [&](const std::string& button, const std::string& seen) {
        const bool opened = player.Tap(button) && player.WaitFor(seen, 5);
        player.Wait(0.6f);
        player.Shot("colour-over-" + button);
        return opened;
    };
    ASSERT_TRUE(open("btnSetting", "btn_music"));
    const float music = GameFramework::GlobalData::MusicGameVolume;
    EXPECT_TRUE(player.Tap("btn_music"));
    EXPECT_NE(GameFramework::GlobalData::MusicGameVolume, music);
    player.Wait(0.5f);
    EXPECT_TRUE(player.Tap("btn_music") && player.Tap("btn_cancel"));
    player.Wait(0.5f);

    ASSERT_TRUE(open("Btn_Shop", "Btn_FreeBuyDailyCoin"));
    const Vec2 free = *player.PointOf(*player.Find("Btn_FreeBuyDailyCoin"));
    for (int taps = 0; taps < 2; ++taps) player.TapAt(free);
    player.Wait(2);
    EXPECT_EQ(items.GoldCount(), 60) << "nobody who taps twice asks for a video";
    EXPECT_TRUE(player.Find("Btn_ADBuyDailyCoin"));
    EXPECT_TRUE(player.Tap("MainShopUI/btnClose"));
    player.Wait(0.5f);

    items.AddItem(1000, 200);
    ASSERT_TRUE(open("Btn_Sort", "Btn_ItemBuy"));
    const Vec2 buy = *player.PointOf(*player.Find("Btn_ItemBuy"));
    for (int taps = 0; taps < 2; ++taps) player.TapAt(buy);  // means one
    EXPECT_EQ(items.GoldCount(), 120);
    EXPECT_EQ(items.GetItemCount(1006), 1);
    EXPECT_EQ(player.TextOf("txt_Coin"), "120");
    EXPECT_TRUE(player.Tap("Btn_Close"));
    player.Wait(0.5f);

    TimerControl::I().todayOnlineTime = 301;
    player.Wait(1.2f);
    ASSERT_TRUE(open("Btn_LuckyBag", "Btn_Claim"));
    EXPECT_TRUE(player.Tap("Btn_Claim"));
    EXPECT_FALSE(TimerControl::I().CheckCanClaimLuckyBagToday());
    ASSERT_TRUE(player.WaitFor("Btn_Use", 5));
    player.Wait(0.6f);
    player.Shot("colour-new-skin");
    EXPECT_TRUE(player.Tap("Btn_Use"));
    EXPECT_EQ(SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car), 1007);
    player.Wait(0.5f);

    ASSERT_TRUE(open("Btn_SkinMall", "btn_cancel"));
    EXPECT_TRUE(player.Tap("btn_cancel"));
    player.Wait(0.5f);

    ASSERT_TRUE(player.Solve(1));
    ASSERT_TRUE(open("btnPause", "btnReplay"));
    EXPECT_TRUE(player.Tap("btnReplay"));
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_TRUE(player.Solve());
    EXPECT_TRUE(player.GoOn());
    EXPECT_EQ(player.Errors(), "");
}

/// A car that was in another's way is tapped again while it rolls back, and now all spots are taken.
TEST(ColourParking, ARefusedCarStillRollsHome) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(12));
    const auto fromHome = [](const PlayerControl& car) {
        return Distance(car.Owner()->LocalPosition(), car.originPos);
    };
    PlayerControl* rolling = nullptr;
    for (const auto& car : player.Game().Cars()) {
        if (car->where != PlayerControl::Where::Standing || car->CheckWhetherMoveToRoad()) continue;
        if (!player.Tap(*car)) continue;
        for (int i = 0; i < 200 && car->where == PlayerControl::Where::Driving; ++i) player.Step();
        if (car->where == PlayerControl::Where::Standing && fromHome(*car) > 0.3f) rolling = car.Get();
        if (rolling) break;
        player.Wait(0.6f);
    }
    ASSERT_TRUE(rolling) << "no blocked car has room to drive";
    for (const auto& spot : ParkingControl::Instance()->GetParkingMonos()) spot->hasCar = true;
    rolling->On_SwipeStart();
    rolling->On_Swipe();
    player.Wait(1);
    EXPECT_LT(fromHome(*rolling), 0.01f);
}

/// The phone hangs now and then. Cars that drove out had passed the road unseen, and kept their spots for ever.
TEST(ColourParking, NobodyIsLostInLongFrames) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.onFrame = [&, frame = 0]() mutable {
        ++frame;
        player.frameSeconds = frame % 50 == 0 ? 2 : frame % 20 == 0 ? 0.5f : 1 / 60.f;
    };
    for (const int level : {1, 12, 23, 77, 93})  // the third and the last have ports
        EXPECT_TRUE(player.GoToLevel(level) && player.Solve() && player.GoOn()) << level << player.Errors();
}

/// The same while a car is tapped that rolls out of its port. It had "parked" before the port, which kept the rest.
TEST(ColourParking, ACarFromAPortParksInALongFrame) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(88));
    const auto next = [&](int id) {
        const auto& cars = player.Game().Cars();
        const Ref<PlayerControl> car =
            *std::find_if(cars.begin(), cars.end(), [&](const auto& each) { return each->carId == id; });
        return player.WaitUntil([&] { return car->Owner()->Active(); }) ? car : nullptr;
    };
    ASSERT_TRUE(next(1000) && player.Tap(*next(1000)));
    const Ref<PlayerControl> car = next(1001);
    ASSERT_TRUE(car && car->CheckWhetherMoveToRoad());
    car->On_SwipeStart();
    car->On_Swipe();
    player.frameSeconds = 4;  // at its end it is there
    player.Step();
    player.frameSeconds = 1 / 60.f;
    ASSERT_EQ(car->where, PlayerControl::Where::Parked);
    const auto& spots = ParkingControl::Instance()->GetParkingMonos();
    EXPECT_TRUE(std::any_of(spots.begin(), spots.end(), [&](const auto& spot) {
        return spot->car == car && Distance(spot->Owner()->Position(), car->Owner()->Position()) < 0.1f;
    }));
    EXPECT_TRUE(next(1002));
}

/// A car from a port bumps while others come onto the road. The next one had taken its place meanwhile, and they stood
/// in each other.
TEST(ColourParking, APortWaitsForACarThatMayComeHome) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(48));
    player.Wait(2);
    const auto outside = [] {
        std::vector<Ref<PlayerControl>> found;
        for (const auto& car : Player::Game().Cars())
            if (car->carId >= 1000 && car->Owner()->Active()) found.push_back(car);
        return found;
    };
    const auto before = outside();
    const auto blocked =
        std::find_if(before.begin(), before.end(), [](const auto& car) { return !car->CheckWhetherMoveToRoad(); });
    ASSERT_TRUE(blocked != before.end() && player.Tap(**blocked));
    for (int frame = 0; frame < 60; ++frame, player.Step())
        GameFramework::MsgDispatcher::SendMessage(Msg::CheckCarPortHasCar);
    EXPECT_EQ((*blocked)->where, PlayerControl::Where::Standing);
    EXPECT_EQ(outside().size(), before.size());
    EXPECT_TRUE(player.Solve()) << player.Errors();
}

/// Whoever taps "Continue" twice doesn't send off the car behind it.
TEST(ColourParking, ASecondTapOnAButtonMeansNoCar) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(12) && player.Solve(1) && player.Tap("btnPause"));
    player.Wait(0.6f);
    const auto& cars = player.Game().Cars();
    const auto free = std::find_if(cars.begin(), cars.end(), [](const auto& car) {
        return car->where == PlayerControl::Where::Standing && car->CheckWhetherMoveToRoad();
    });
    ASSERT_NE(free, cars.end());
    const Ref<PlayerControl> car = *free;
    const Vec2 seen = Player::OnScreen(*car);
    player.TapAt(seen);
    GameFramework::UIModule::I().CloseForName("PauseUI");
    player.Wait(0.2f);
    player.TapAt(seen);
    player.Wait(0.5f);
    EXPECT_EQ(car->where, PlayerControl::Where::Standing);
    player.TapAt(seen);
    player.Wait(0.5f);
    EXPECT_NE(car->where, PlayerControl::Where::Standing);
}

/// The level is begun anew while a prop works: taps count again.
TEST(ColourParking, ReplayEndsAProp) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(12));
    Player::DisorderLine();
    ItemControl::I().AddItem(static_cast<int>(ConsumableItemType::SortCar), 1);
    player.Step();
    ASSERT_TRUE(player.Tap("Btn_Sort"));
    ASSERT_TRUE(player.Game().IsUsingItem);
    LevelControl::I().ReplayLevel();
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_FALSE(player.Game().IsUsingItem);
    EXPECT_TRUE(player.Solve(1)) << player.Errors();
}

/// The level is begun anew while a full car leaps out of its spot. It had gone on leaping on the new board, and stood
/// beside its place.
TEST(ColourParking, ReplayPutsAllCarsInTheirPlaces) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(12));
    const auto leaps = [] {
        const auto& cars = Player::Game().Cars();
        return std::any_of(cars.begin(), cars.end(),
                           [](const auto& car) { return car->IsLeaving() && car->Owner()->Position().y > 0.5f; });
    };
    struct Found {};
    player.onFrame = [&] {
        if (leaps()) throw Found();
    };
    EXPECT_THROW(player.Solve(), Found);
    player.onFrame = nullptr;
    LevelControl::I().ReplayLevel();
    ASSERT_TRUE(player.WaitToPlay());
    for (const auto& car : Player::Game().Cars())
        EXPECT_LT(Distance(car->Owner()->LocalPosition(), car->originPos), 0.01f) << car->carId;
}

/// Whoever taps one while the next board is on its way keeps it. On the board that went it had worked for ever.
TEST(ColourParking, APropIsNotSpentOnABoardThatGoes) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(2));
    const int sort = static_cast<int>(ConsumableItemType::SortCar);
    ItemControl::I().AddItem(sort, 1);
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {3});
    player.Wait(0.2f);
    ASSERT_TRUE(player.Tap("Btn_Sort"));
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_FALSE(player.Game().IsUsingItem);
    EXPECT_EQ(ItemControl::I().GetItemCount(sort), 1);
}

/// A prop had been spent on a line that stood in order already, and nobody moved.
TEST(ColourParking, ALineInOrderNeedsNoSorting) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(12));
    const int sort = static_cast<int>(ConsumableItemType::SortCar);
    ItemControl::I().AddItem(sort, 2);
    Player::DisorderLine();
    for (int taps = 0; taps < 2; ++taps) {
        player.Step();
        ASSERT_TRUE(player.Tap("Btn_Sort"));
        EXPECT_EQ(ItemControl::I().GetItemCount(sort), 1);
        player.Wait(1.5f);
        Player::Line().ResetSortState();  // as with the next one who comes
    }
}

/// All spots are taken, and the UFO is the last hope. The level had been lost before its car was chosen, and the UFO
/// with it.
TEST(ColourParking, ALevelIsNotLostWhileTheUfoWaits) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(9));
    const int ufo = static_cast<int>(ConsumableItemType::RemoveCar);
    ItemControl::I().AddItem(ufo, 1);
    while (ParkingControl::Instance()->GetFreeParkingCount() > 0) ASSERT_TRUE(player.TapUnwanted());
    ASSERT_TRUE(player.Tap("Btn_Remove"));
    EXPECT_EQ(ItemControl::I().GetItemCount(ufo), 0);
    player.Wait(4);
    EXPECT_EQ(player.TextOf("Request"), "Tap a car for the UFO") << "whoever looked away still sees what it waits for";
    const int next = Player::Line().WaitingPersons().front()->colorId;
    const auto& cars = Player::Game().Cars();
    const auto car = std::find_if(cars.begin(), cars.end(), [&](const auto& each) {
        return each->carColorId == next && each->where == PlayerControl::Where::Standing;
    });
    ASSERT_NE(car, cars.end());
    const Ref<PlayerControl> helps = *car;
    player.Tap(*helps);
    player.Step();
    EXPECT_EQ(player.TextOf("Request"), "");
    EXPECT_TRUE(player.WaitUntil([&] { return !helps || helps->IsLeaving(); }, 15)) << "it takes those who wait";
    EXPECT_EQ(Player::CompareSeats(), "");
}

/// The old board is wanted after all, while the cover falls for another one.
TEST(ColourParking, ABoardWantedAgainIsSeen) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(5));
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {6});
    player.Wait(0.3f);
    ASSERT_TRUE(player.GoToLevel(5));
    player.Wait(1);
    EXPECT_EQ(player.Find("switchBg")->Get<Image>()->color.a, 0);
    EXPECT_TRUE(player.Solve(1)) << player.Errors();
}

/// On a slow phone the first board is built before the window that covers it has come.
TEST(ColourParking, ABoardWaitsForItsCover) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    GameFramework::UIModule::I().CloseForName("SceneSwitchUI");
    player.Wait(0.2f);
    UIShowHelper::Show("SceneSwitchUI");
    ASSERT_TRUE(player.GoToLevel(2)) << player.Errors();
    player.Wait(1);
    EXPECT_EQ(player.Find("switchBg")->Get<Image>()->color.a, 0);
}

/// The same for its buttons: two boards may be asked for before they have come.
TEST(ColourParking, ABoardDoesNotNeedItsButtons) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(2));
    GameFramework::UIModule::I().CloseForName("GameUI");
    player.Wait(0.2f);
    UIShowHelper::Show("GameUI");
    ASSERT_TRUE(player.GoToLevel(2)) << player.Errors();
    EXPECT_TRUE(player.WaitFor("btnSetting", 3));
    EXPECT_EQ(player.Errors(), "");
}

/// A slow phone still loads what the first one opens.
TEST(ColourParking, OfTwoQuickTapsTheFirstCounts) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const std::pair<const char*, const char*> entries[] = {
        {"btnSetting", "SettingUI"}, {"Btn_SkinMall", "SkinMallUI"}, {"Btn_Sort", "ItemBuyUI"}};
    auto& windows = GameFramework::UIModule::I();
    for (const auto& [first, opens] : entries) {
        for (const auto& [second, other] : entries) {
            for (const char* button : {first, second}) player.Find(button)->Get<Button>()->Click();
            EXPECT_TRUE(windows.GetUI(opens));
            EXPECT_TRUE(first == second || !windows.GetUI(other)) << second << " after " << first;
            player.Wait(0.3f);
            windows.CloseForName(opens);
            player.Wait(0.2f);
        }
    }
}

/// The skins are opened as a board comes that has news to tell. Those wait for them, and the board for both.
TEST(ColourParking, ABoardWaitsForAllThatLieOverIt) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {Setting().LevelOf(UnlockNewType::UnlockCarport)});
    ASSERT_TRUE(player.WaitUntil([] { return !Player::Game().IsPause(); }));
    UIShowHelper::Show("SkinMallUI");
    EXPECT_TRUE(Player::Game().IsPause()) << "also while they load";
    player.Wait(2);
    EXPECT_FALSE(player.Find("btnContinue"));
    ASSERT_TRUE(player.Tap("SkinMallUI/btn_cancel") && player.WaitFor("btnContinue", 5));
    EXPECT_TRUE(Player::Game().IsPause());
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("btnContinue"));
    player.Wait(0.2f);
    EXPECT_FALSE(Player::Game().IsPause());
    EXPECT_EQ(player.Errors(), "");
}

/// A window may close while it still loads, and two may lie there at once.
TEST(ColourParking, APauseIsReportedOnceAndSoIsItsEnd) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(6));
    auto& phone = ZephSDK::HostPhone::I();
    phone.keepsCalls = true;
    for (const float open : {0.f, 1.f}) {
        for (const char* window : {"SettingUI", "SkinMallUI"}) UIShowHelper::Show(window);
        player.Wait(open);
        for (const char* window : {"SettingUI", "SkinMallUI"}) GameFramework::UIModule::I().CloseForName(window);
        player.Wait(0.5f);
    }
    std::string told;
    for (const std::string& line : Split(phone.EventLines(), '\n'))
        for (const char* event : {"game_pause", "game_continue", "login_nethttperror"})
            if (line.find(event) != std::string::npos) told += event + std::string(" ");
    EXPECT_EQ(told, "game_pause game_continue ") << "the last one is what a report becomes that doesn't fit";
}

/// The board carries out one tap after another; none waits for long, however slow the phone is.
TEST(ColourParking, QuickTapsAreCarriedOut) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    for (const float frame : {1 / 60.f, 0.2f}) {
        player.frameSeconds = 1 / 60.f;
        ASSERT_TRUE(player.GoToLevel(3) && player.WaitForQuiet());
        std::vector<Ref<PlayerControl>> free;
        for (const auto& car : Player::Game().Cars())
            if (free.size() < 2 && car->CheckWhetherMoveToRoad()) free.emplace_back(car.Get());
        ASSERT_EQ(free.size(), 2u);
        player.frameSeconds = frame;
        for (const auto& car : free) player.TapAt(Player::OnScreen(*car));
        player.Wait(0.4f);
        for (const auto& car : free) EXPECT_TRUE(!car || car->IsSwipe() || !car->StayInParkingArea()) << frame;
    }
}

/// How far a point lies from what is seen of a car, between whose corners all its edges run.
float Away(const PlayerControl& car, Vec2 point) {
    const auto* box = car.Owner()->Get<BoxCollider>();
    std::vector<Vec2> corners;
    for (int i = 0; i < 8; ++i) {
        const Vec3 side(i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f), size = box->Size();
        const Vec3 corner = box->Center() + Vec3(side.x * size.x, side.y * size.y, side.z * size.z);
        const Vec3 seen = Player::Game().mainCamera()->WorldToScreen(car.Owner()->ToWorld().Point(corner));
        corners.emplace_back(seen.x, seen.y);
    }
    float least = 1e9f;
    for (const Vec2 from : corners)
        for (const Vec2 to : corners) {
            const Vec2 way = to - from, there = point - from;
            const float part = std::clamp(Dot(there, way) / std::max(Dot(way, way), 1e-6f), 0.f, 1.f);
            least = std::min(least, (there - way * part).Length());
        }
    return least;
}

/// The last boards are full of cars narrower than a fingertip. A tap beside them means the nearest; elsewhere, none.
TEST(ColourParking, ATapBesideASmallCarMeansIt) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(77));
    const auto& game = Player::Game();
    int beside = 0, free = 0;
    for (int i = 0; i < 90 * 105; ++i) {
        const Vec2 finger = Vec2(40, 100) + Vec2(float(i % 90), float(i / 90)) * 7;
        const auto ray = game.mainCamera()->ScreenToRay(finger);
        if (BoxWorld::Ray(ray.origin, ray.direction, BoxWorld::Endless, LayConst::Solid())) continue;
        float nearest = 1e9f;
        for (const auto& car : game.Cars())
            if (car->Owner()->Active()) nearest = std::min(nearest, Away(*car, finger));
        const auto* meant = game.CarAt(finger);
        const std::string place = Format("{0}, {1}, {2} from a car", finger.x, finger.y, nearest);
        constexpr float unsharp = 4, reach = 16;  // pixels, 1.5 mm
        if (meant) EXPECT_LT(Away(*meant, finger), std::min(nearest, reach) + unsharp) << place;
        if (nearest < reach - unsharp) EXPECT_TRUE(meant) << place;
        (meant ? beside : free)++;
    }
    EXPECT_GT(beside, 100);
    EXPECT_GT(free, 100);
}

TEST(ColourParking, OnlyAWatchedVideoOpensASpot) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(6));
    const auto spots = Scenes::FindComponents<ParkingMono>();
    const auto locked =
        std::find_if(spots.begin(), spots.end(), [](auto* spot) { return spot->CheckCanWatchAdToUnlock(); });
    ASSERT_NE(locked, spots.end());
    const auto opens = [&](const char* video) {
        player.NextVideo(video);
        (*locked)->Owner()->GetBelow<GameFramework::UIVideoBtn>(true)->Click();
        player.Wait(10);
        return (*locked)->CheckCanWatchAndLevelUnlock();
    };
    EXPECT_FALSE(opens("closed"));
    Player::Game().GameEnd(false);
    EXPECT_FALSE(opens("watched")) << "it would go with the level";
    ASSERT_TRUE(player.GoToLevel(6));
    EXPECT_TRUE(opens("watched"));
}

/// Who has too few coins for a revive keeps the offer; the level is skipped only for a watched video, without coins.
TEST(ColourParking, ALostLevelGoesOnForCoinsOrIsSkippedForAVideo) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(9) && player.Lose());
    ItemControl& items = ItemControl::I();
    items.AddItem(1000, 199);
    ASSERT_TRUE(player.WaitFor("Btn_ItemBuyRelive", 10));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("Btn_ItemBuyRelive"));
    ASSERT_TRUE(player.TapWhenReady("MainShopUI/btnClose", 5));
    player.Wait(0.5f);
    items.AddItem(1000, 1);
    ASSERT_TRUE(player.TapWhenReady("Btn_ItemBuyRelive", 5));
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_EQ(items.GoldCount(), 0);
    EXPECT_EQ(Player::CompareSeats(), "");

    ASSERT_TRUE(player.GoToLevel(9) && player.Lose() && player.WaitFor("ReliveUI/btnClose", 10));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("ReliveUI/btnClose") && player.WaitFor("btnSkip", 5));
    player.Wait(0.5f);
    for (const bool watched : {false, true}) {
        player.NextVideo(watched ? "watched" : "closed");
        ASSERT_TRUE(player.TapWhenReady("btnSkip", 5));
        player.Wait(6);
        EXPECT_EQ(Player::Level(), watched ? 10 : 9);
    }
    EXPECT_EQ(items.GoldCount(), 0);
    EXPECT_TRUE(player.WaitToPlay() && player.Solve());
    EXPECT_EQ(player.Errors(), "");
}

/// The video ends only when its window has gone: a level that he began anew is skipped all the same, and the offer to
/// go on holds until he does so.
TEST(ColourParking, ALateVideoIsNotLostWithTheLevel) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    for (const auto& [button, meanwhile, later, lostAgain, next] :
         {std::tuple("btnSkip", "btnRestart", 0.f, false, 10),
          {"btnSkip", "btnRestart", 3.f, false, 10},
          {"btnSkip", "btnRestart", 3.f, true, 10},
          {"Btn_ADBuyRelive", "ReliveUI/btnClose", 1.f, false, 9}}) {
        SCOPED_TRACE(Format("{0}, {1} seconds later", button, later));
        ASSERT_TRUE(player.GoToLevel(9) && player.Lose() && player.WaitFor("ReliveUI/btnClose", 10));
        player.Wait(0.6f);
        if (next == 10) ASSERT_TRUE(player.Tap("ReliveUI/btnClose") && player.WaitFor("btnSkip", 5));
        player.Wait(0.6f);
        player.NextVideo("silent");
        ASSERT_TRUE(player.TapWhenReady(button) && player.TapWhenReady(meanwhile));
        player.Wait(later);
        if (lostAgain) ASSERT_TRUE(player.WaitToPlay() && player.Lose() && player.WaitFor("ReliveUI/btnClose", 10));
        ASSERT_TRUE(ZephSDK::AdsManager::Instance().AwaitsVideo());
        EndVideo();
        player.Wait(1);
        ASSERT_TRUE(player.WaitToPlay());
        EXPECT_EQ(Player::Level(), next);
        EXPECT_FALSE(player.Find("ReliveUI") || player.Find("FailUI"));
        const bool goesOn = std::ranges::any_of(
            Player::Game().Cars(), [](const auto& car) { return car->where == PlayerControl::Where::Parked; });
        EXPECT_EQ(goesOn, next == 9);
    }
    EXPECT_TRUE(player.Solve());
    EXPECT_EQ(player.Errors(), "");
}

/// Both are the player's before he is told of them.
TEST(ColourParking, ALevelBringsAFoundThingAndASkin) {
    constexpr int FromLevelSix = 1005;
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(5) && player.Solve(1));
    const auto found = [&] { return ParseInt(Split(player.TextOf("collectionProgress"), '%')[0]).value_or(-1); };
    const int64_t atFirst = found();
    ASSERT_TRUE(player.Solve(3));
    EXPECT_GT(found(), atFirst) << "with each one who gets in";
    EXPECT_LT(found(), 100);
    const auto owned = [] { return SkinControl::I().GetGameSkinDataWithID(FromLevelSix).get_status; };
    EXPECT_EQ(owned(), 0);
    ASSERT_TRUE(player.Solve());
    EXPECT_EQ(owned(), 1);
    EXPECT_EQ(LevelControl::I().mlevelDatamanager->CollectionDatas()[0].getStatus, 1);
    ASSERT_TRUE(player.WaitFor("VictoryUI/btnNext", 15));
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("VictoryUI/btnNext"));
    ASSERT_TRUE(player.TapWhenReady("NewCollectionUnlockUI/btnNext", 10));
    ASSERT_TRUE(player.WaitFor("NewSkinUI/Btn_Use", 10));
    player.Wait(0.6f);
    ASSERT_TRUE(player.Tap("NewSkinUI/Btn_Use") && player.WaitToPlay());
    EXPECT_EQ(SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car), FromLevelSix);
    EXPECT_EQ(player.Errors(), "");
}

/// However quick the player is: over an empty board the warning would only puzzle him, and beside "No free spot". The
/// first level tells him one thing at a time.
TEST(ColourParking, TheLastSpotMattersOnlyWhileCarsAreLeft) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const auto tapAll = [&] {
        for (const auto& car : std::vector(Player::Game().Cars()))
            if (car->NeedsSpot() && car->CheckWhetherMoveToRoad()) player.TapAt(Player::OnScreen(*car));
        player.Step();
    };
    while (Player::Game().TotalCars() > 0) {
        tapAll();
        const auto texts = Scenes::FindComponents<Text>();
        EXPECT_LE(std::count_if(
                      texts.begin(), texts.end(),
                      [](const auto* text) { return text->Owner()->Name() == "textTip" && text->Owner()->Active(); }),
                  1);
    }
    ASSERT_TRUE(player.WaitFor("btnNext"));
    EXPECT_FALSE(Player::Game().HasTipOnlyOne);
    ASSERT_TRUE(player.GoOn());
    const ParkingControl& spots = *ParkingControl::Instance();
    while (spots.GetFreeParkingCount() > 0) tapAll();
    ASSERT_TRUE(player.WaitUntil([&] { return spots.GetFreeParkingAndCarIsArriveCount() == 0; }));
    EXPECT_FALSE(Player::Game().HasTipOnlyOne);
    ASSERT_TRUE(player.GoToLevel(9) && player.Lose());
    EXPECT_TRUE(Player::Game().HasTipOnlyOne);
}

/// The system may end the app at any time, here before the coins of a level are taken.
TEST(ColourParking, RestartKeepsEverything) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(7));
    ItemControl::I().AddItem(1000, 50);
    ItemControl::I().AddItem(1004, 2);
    ItemControl::I().AddItem(1002, 1003);
    SkinControl::I().UseSkin(SkinControl::I().GetSkinConfig(1003));
    ASSERT_TRUE(player.Solve());
    EXPECT_FALSE(player.Find("btnNext"));
    const int reward = GameFramework::UserDataPrefs::GetInt(LevelControl::WaitingCoins, 0);
    constexpr int opened = 6;                                          // the spot that comes with level 8
    LevelControl::I().userDataManager->data.parkings[opened - 1] = 1;  // killed between the level's save and this one
    LevelControl::I().userDataManager->OnSave();
    for (int kill = 0; kill < 2; ++kill) {
        ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
        EXPECT_EQ(player.Level(), 8);
        EXPECT_EQ(LevelControl::I().userDataManager->ParkingUnlockState(opened), 0);
        EXPECT_EQ(ItemControl::I().GoldCount(), 50 + reward) << "paid once";
    }
    EXPECT_EQ(ItemControl::I().GetItemCount(1004), 2);
    EXPECT_EQ(SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car), 1003);
    EXPECT_TRUE(player.Solve());
}

/// The board that plays itself is only looked at: no level is won by it, nor any car taken from the player.
TEST(ColourParking, ALevelPlaysItself) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(7));
    const auto start = [](Tavik_MineGameModel mode) {
        GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {mode});
        LevelControl::I().StartLevel();
    };
    start(Tavik_MineGameModel::RunningLevelModel);
    ASSERT_TRUE(player.WaitUntil([] { return Player::Game().isRunning; }));
    start(Tavik_MineGameModel::LevelModel);
    ASSERT_TRUE(player.WaitToPlay());
    const int cars = Player::Game().TotalCars();
    player.Wait(5);
    EXPECT_EQ(Player::Game().TotalCars(), cars) << "it is the player's turn";

    start(Tavik_MineGameModel::RunningLevelModel);
    ASSERT_TRUE(player.WaitUntil([] { return Player::Game().isRunning; }));
    EXPECT_TRUE(player.WaitUntil([] { return Player::Game().TotalCars() == 0; }, 60)) << Player::Game().TotalCars();
    player.Wait(10);
    EXPECT_EQ(player.Level(), 7);
    EXPECT_FALSE(player.Find("btnNext"));

    start(Tavik_MineGameModel::LevelModel);
    LevelControl::I().levelType = 0;
    ASSERT_TRUE(player.GoToLevel(53));  // its last cars ride on a belt, which carries them to where they can leave
    start(Tavik_MineGameModel::RunningLevelModel);
    ASSERT_TRUE(player.WaitUntil([] { return Player::Game().isRunning; }));
    EXPECT_TRUE(player.WaitUntil([] { return Player::Game().TotalCars() == 0; }, 90)) << Player::Game().TotalCars();
    EXPECT_EQ(player.Errors(), "");
}

/// By the way in which their boards are laid out.
class ColourParkingLevels : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(InCellsAndFreely, ColourParkingLevels, testing::Values(0, 1));

/// As its board stands there, by the rules that cars and people follow, and however the line is mixed.
TEST_P(ColourParkingLevels, EachCanBeWon) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    LevelControl::I().levelType = GetParam();
    Random dice(11);
    for (int level = 1; level <= 100; ++level) {
        ASSERT_TRUE(player.GoToLevel(level)) << level;
        EXPECT_EQ(Player::CompareSeats(), "") << level;
        EXPECT_EQ(Scenes::FindComponents<CarPortMono>().size(),
                  LevelControl::I().GetCurrentLevelConfig()->carCount.size())
            << level;
        std::vector<PlayerControl*> cars;
        const Rules::Puzzle puzzle = Player::Look(cars);
        Rules::Position start;
        start.standing = puzzle.All();
        Rules::Line sorted;
        for (const Rules::PuzzleCar& car : puzzle.cars)
            sorted.insert(sorted.end(), static_cast<size_t>(car.seats), static_cast<uint8_t>(car.colour));
        for (int game = 0; game < 200; ++game) {
            Rules::Line line = sorted;
            Rules::ShuffleWithClumps(line, LevelControl::I().GetCurrentLevelConfig()->RandomValue,
                                     [&](int least, int most) { return dice.Range(least, most); });
            ASSERT_TRUE(Rules::Solver(puzzle, line).Win(start)) << level << ", line " << game;
        }
    }
}

/// What testers choose by "SetChannel": the board of the same level gives way, too.
TEST(ColourParking, LevelsInCells) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(28));
    const size_t cars = Player::Game().Cars().size();
    LevelControl::I().levelType = 0;
    ASSERT_TRUE(player.GoToLevel(28));
    EXPECT_NE(Player::Game().Cars().size(), cars);
    for (const int level : {17, 29}) {  // with a port, with a belt
        ASSERT_TRUE(player.GoToLevel(level));
        player.Shot(Format("colour-cells{0}", level));
        ASSERT_TRUE(player.Solve()) << level << player.Errors();
        ASSERT_TRUE(player.GoOn()) << level << player.Errors();
    }
    EXPECT_EQ(player.Errors(), "");
}

/// The hard ones, with all that stands on the boards.
TEST(ColourParking, LaterLevels) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    for (const int level : {36, 48, 61, 77, 90, 100, 101}) {
        ASSERT_TRUE(player.GoToLevel(level));
        player.Shot(Format("colour-later{0}", level));
        ASSERT_TRUE(player.Solve()) << level << player.Errors();
        ASSERT_TRUE(player.GoOn()) << level << player.Errors();
    }
}

/// Thirty levels in a row, each won by taps; on the way a lost one is revived, one is begun anew, and each prop helps
/// once.
TEST(ColourParking, ThirtyLevels) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    for (int level = 1; level <= 30; ++level) {
        ASSERT_EQ(player.Level(), level);
        ASSERT_EQ(Player::CompareSeats(), "");
        if (level == 9) {
            const float bright = Sun::Current()->saturation;
            ASSERT_TRUE(player.Lose());
            player.Shot("colour-lost");
            ASSERT_TRUE(player.WaitFor("Btn_ADBuyRelive", 10));
            EXPECT_LT(Sun::Current()->saturation, 0.8f * bright) << "a lost street looks sad";
            player.NextVideo("watched");
            player.Wait(0.5f);
            player.Shot("colour-revive");
            ASSERT_TRUE(player.Tap("Btn_ADBuyRelive"));
            ASSERT_TRUE(player.WaitToPlay());
            EXPECT_EQ(Sun::Current()->saturation, bright);
            ASSERT_EQ(Player::CompareSeats(), "");
        }
        if (level == 11) {
            ASSERT_TRUE(player.Solve(5)) << player.Errors();
            ASSERT_TRUE(player.Lose());
            ASSERT_TRUE(player.WaitFor("Btn_ADBuyRelive", 10));
            player.Wait(0.5f);
            ASSERT_TRUE(player.Tap("ReliveUI/btnClose"));
            ASSERT_TRUE(player.WaitFor("btnRestart", 10));
            player.Wait(0.5f);
            ASSERT_TRUE(player.Tap("btnRestart"));
            ASSERT_TRUE(player.WaitToPlay());
            ASSERT_EQ(player.Level(), level) << "it is the same level again";
        }
        if (level == 13) ASSERT_TRUE(player.UseProp("Btn_Refresh")) << player.Errors();
        if (level == 14) ASSERT_TRUE(player.Solve(4) && player.UseProp("Btn_Sort")) << player.Errors();
        if (level == 15) ASSERT_TRUE(player.UseUfo()) << player.Errors();
        ASSERT_TRUE(player.Solve()) << player.Errors();
        ASSERT_TRUE(player.GoOn()) << "after level " << level << player.Errors();
    }
}

}  // namespace
}  // namespace Proj_Pelk
