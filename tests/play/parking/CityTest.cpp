#include "engine/canvas/Button.h"
#include "engine/input/Input.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/data/UIShowHelper.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/Kills.h"
#include "tests/play/parking/CityVisitor.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

EGuideState Step(int id) { return GuideSystem::I().GetGuideState(id); }

/// Who reaches level 8 sees the button, goes there through the clouds, and has a house, coins and a tree after a
/// minute.
TEST(ParkingCity, AFirstVisit) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(7));
    EXPECT_FALSE(player.Find("btn_city"));
    ASSERT_TRUE(player.PlayLevel());
    ASSERT_TRUE(player.WaitFor("btnEnterWeskel"));
    player.Wait(2);
    player.Shot("parking-city-announced");
    const int gold = player.Gold();
    const double begun = Clock::I().time;
    ASSERT_TRUE(player.TapWhenReady("btnEnterWeskel"));
    ASSERT_TRUE(player.WaitUntil([] { return CityVisitor::IsInCity() && CityVisitor::CloudsRest(); }, 10));
    for (int id = 1; id <= 5; ++id) {
        ASSERT_TRUE(player.WaitUntil([&] { return Step(id) == EGuideState::Runing; }, 10)) << id << player.Errors();
        player.Wait(3);  // he reads
        player.Shot(Format("parking-city-guide-{0}", id));
        EXPECT_FALSE(player.Sign(101, "DecorateBtn")->Active()) << "he would tap it, and nothing would happen";
        const auto present = id == 5 ? player.PointOf(*player.Find("btnGoldBuy")) : std::nullopt;
        player.FollowGuide();
        if (present) player.Step(5), player.TapAt(*present);  // buys nothing more
        ASSERT_TRUE(player.WaitUntil([&] { return Step(id) == EGuideState::Over; }, 2)) << id;
    }
    player.Wait(1);
    EXPECT_LT(Clock::I().time - begun, 60);
    EXPECT_EQ(player.Areas().Area(101)->DecorateId, (std::vector{10100, 10103}));
    EXPECT_EQ(player.Gold(), gold + 10);
    ASSERT_TRUE(player.TapWhenReady("btnClose"));
    player.Wait(1.5f);
    player.Shot("parking-city-taught");
    EXPECT_TRUE(player.Sign(101, "DecorateBtn")->Active());
    ASSERT_TRUE(player.GoBack());
    EXPECT_EQ(player.Levels().GetlevelID(), 8);
    player.Wait(1);
    player.Shot("parking-city-back");
    EXPECT_FALSE(player.Find("Table")) << "what the city offers next would stand beside the road";

    // The next day coins wait, once.
    ASSERT_TRUE(player.KillAndRestart(86400) && player.OpenGame() && player.GoToCity());
    EXPECT_EQ(player.Areas().GetAddupMoneyNumber(101), 11);
    player.Shot("parking-city-next-day");
    player.TapSign(101, "goldImg");
    ASSERT_TRUE(player.WaitUntil([&] { return player.TextOf("textGoldCount") == ToText(gold + 21); }, 5));
    // So they do where the phone has kept the app alive overnight.
    const int64_t now = 1'750'040'000'000;
    player.SetClock(now);
    GameFramework::MsgDispatcher::SendMessage("GamePause", {true});
    player.SetClock(now + 86'400'000);
    GameFramework::MsgDispatcher::SendMessage("GamePause", {false});
    player.Wait(0.1f);
    EXPECT_EQ(player.Areas().GetAddupMoneyNumber(101), 11);
    EXPECT_EQ(player.Errors(), "");
}

/// The car that he may lift away is still his when he comes back, and the first touch means it: he is told again.
TEST(ParkingCity, AnItemWaitsForThePlayer) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(41));
    ASSERT_TRUE(player.TapWhenReady("btn_RemoveCar") && player.WaitFor("objTipNormal"));
    const auto mayAsk = [&] { return player.Find("btn_RemoveCar")->Get<Button>()->CanInteract(); };
    EXPECT_FALSE(mayAsk()) << "a second video would bring nothing";
    ASSERT_TRUE(player.GoToCity() && player.LeaveCity() && player.WaitToPlay());
    player.Wait(2);  // the clouds part
    EXPECT_TRUE(player.Find("objTipNormal"));
    EXPECT_FALSE(mayAsk());
    const int cars = player.Game().TotalCars();
    player.TapAt(Player::OnScreen(player.Game().Cars().back()->Owner()->Position() + Vec3(0, 0.5f, 0)));
    EXPECT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() == cars - 1; }, 3));
    EXPECT_FALSE(player.Find("objTipNormal"));
    EXPECT_TRUE(mayAsk());
}

/// Who knows what to do touches a car before the words have loaded. They had come then, and stayed on all boards.
TEST(ParkingCity, AnItemThatIsUsedAtOnceNeedsNoWords) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(41));
    ASSERT_TRUE(player.TapWhenReady("btn_RemoveCar"));
    ASSERT_TRUE(player.WaitUntil([&] { return player.Game().IsUsingItem; }));
    player.TapAt(Player::OnScreen(player.Game().Cars().back()->Owner()->Position() + Vec3(0, 0.5f, 0)));
    ASSERT_FALSE(player.Game().IsUsingItem);
    player.Wait(1);
    EXPECT_FALSE(player.Find("objTipNormal"));
}

/// On a slow phone the clouds may still load when somebody wants to see his city. He had stayed on the street, where no
/// level was won any more.
TEST(ParkingCity, AQuickPlayerWaitsForTheClouds) {
    CityVisitor player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Board(60));
    GameFramework::UIModule::I().CloseForName("ChangeGameUI");
    player.Wait(0.2f);
    ASSERT_TRUE(player.Tap("btn_city"));
    player.Wait(0.5f);
    UIModuleHelp::Open("ChangeGameUI");
    EXPECT_TRUE(player.WaitUntil([] { return CityVisitor::IsInCity() && CityVisitor::CloudsRest(); }, 10));
    EXPECT_TRUE(player.LeaveCity() && player.WaitToPlay());
}

/// Nobody is left before a dark screen: not by a kill, nor by an hour in the background, nor where the guide's record
/// is lost.
TEST(ParkingCity, TheGuideGoesOn) {
    CityVisitor player;
    constexpr int64_t Now = 1'750'040'000'000;
    player.SetClock(Now);
    ASSERT_TRUE(player.OpenGame() && player.Board(8) && player.GoToCity());
    const auto begins = [&](int id) { return player.WaitUntil([&] { return Step(id) == EGuideState::Runing; }, 10); };
    const auto isDone = [&](int id) {
        return player.WaitUntil([&] { return player.FollowGuide(), Step(id) == EGuideState::Over; }, 10);
    };
    ASSERT_TRUE(isDone(3));
    player.Wait(0.2f);  // the coins fly
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    ASSERT_TRUE(begins(4)) << "not only with the next harvest";
    ASSERT_TRUE(isDone(4) && begins(5));
    player.Wait(1);
    GameFramework::MsgDispatcher::SendMessage("GamePause", {true});
    player.SetClock(Now + 7'200'000);
    GameFramework::MsgDispatcher::SendMessage("GamePause", {false});  // other things are offered now
    player.Wait(1);
    player.Shot("parking-city-guide-again");
    EXPECT_EQ(Step(5), EGuideState::Runing) << "the shop is still open";
    ASSERT_TRUE(isDone(5));
    EXPECT_EQ(player.Areas().Area(101)->DecorateId, (std::vector{10100, 10103}));

    for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas)
        step.state = EGuideState::Lock;
    GameFramework::DataManagerPool::SaveSoon();
    player.Wait(0.1f);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    player.Wait(1);
    EXPECT_TRUE(GuideSystem::I().IsAllOver && !player.Sees("GuideUI")) << "he has built and bought";
    player.TapAt(player.InCity(player.Place(101)->Position() + Vec3(0, 8, 0)));
    EXPECT_TRUE(player.WaitFor("DecorateUI", 3));
    EXPECT_EQ(player.Errors(), "");
}

/// Whoever goes home while his first coins fly is taught the rest on his next visit. In the street the guide would
/// point at a house that isn't there, and take all taps.
TEST(ParkingCity, TheGuideStaysInTheCity) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(8) && player.GoToCity());
    ASSERT_TRUE(player.WaitUntil([&] { return player.FollowGuide(), Step(3) == EGuideState::Over; }, 30));
    GameFramework::MsgDispatcher::SendMessage(Msg::Complete);  // as "home" does, before the mask over it has come
    ASSERT_TRUE(player.WaitUntil([&] { return !player.IsInCity() && player.CloudsRest(); }, 10) && player.WaitToPlay());
    player.Wait(3);
    EXPECT_FALSE(player.Sees("GuideUI"));
    ASSERT_TRUE(player.GoToCity());
    EXPECT_TRUE(player.WaitUntil([] { return Step(4) == EGuideState::Runing; }, 5));
    EXPECT_TRUE(player.LeaveCity());
    EXPECT_EQ(Step(5), EGuideState::Over);
}

/// Whoever closes the shop before the guide's dialog has come over it is led there again. He had stood before a dark
/// city for good.
TEST(ParkingCity, TheGuideLeadsBackToAClosedShop) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(8) && player.GoToCity());
    for (const auto& [step, window] : {std::pair(2, "BuildUI"), std::pair(5, "DecorateUI")}) {
        ASSERT_TRUE(player.WaitUntil(
            [&] {
                if (Step(step) != EGuideState::Runing) player.FollowGuide();
                return Step(step) == EGuideState::Runing;
            },
            60));
        GameFramework::UIModule::I().CloseForName(window);
        ASSERT_TRUE(player.WaitUntil([&] { return Step(step - 1) == EGuideState::Runing; }, 5));
    }
    EXPECT_TRUE(player.WaitUntil([&] { return player.FollowGuide(), Step(5) == EGuideState::Over; }, 20));
    EXPECT_TRUE(player.LeaveCity());
    EXPECT_EQ(player.Errors(), "");
}

/// The signs over the houses may load late. Who has dragged his house away until then sees it again: he had stood
/// before a dark sea that no finger moved.
TEST(ParkingCity, TheGuideBringsTheHouseBackIntoSight) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(8));
    player.onFrame = [] { GuideSystem::I().StopGuideSystem(); };  // as if it still waited for them
    ASSERT_TRUE(player.GoToCity());
    const auto seen = [&] {
        const Vec2 at = player.InCity(player.Sign(101, "toUnLockBtn")->Position());
        return at.x > 0 && at.x < 720 && at.y > 0 && at.y < 1280;
    };
    for (int drags = 0; drags < 12 && seen(); ++drags)
        player.PlayDriver::Drag({400, 1000}, {400, 200}, 0.3f), player.Wait(0.5f);
    ASSERT_FALSE(seen());
    player.onFrame = nullptr;
    GuideSystem::I().StartGuideSystem(CityVisitor::Areas().NextStep());
    ASSERT_TRUE(player.WaitUntil([&] { return Step(1) == EGuideState::Runing && seen(); }, 5));
    player.Wait(1);
    player.Shot("parking-city-guide-back-in-sight");
    player.FollowGuide();
    EXPECT_TRUE(player.WaitUntil([] { return Step(1) == EGuideState::Over; }, 2));
    EXPECT_TRUE(player.LeaveCity());
    EXPECT_EQ(player.Errors(), "");
}

TEST(ParkingCity, AnEventEndsAStepOfTheGuide) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(8) && player.GoToCity());
    ASSERT_TRUE(player.WaitUntil([] { return Step(1) == EGuideState::Runing; }, 5));
    GuideSystem::I().SendStarEvnet("another");
    EXPECT_EQ(Step(1), EGuideState::Runing);
    GuideSystem::I().SendStarEvnet("GuideNullFramAction");
    EXPECT_EQ(Step(1), EGuideState::Over);
}

/// Wherever the guide was broken off, and whatever its record says: it asks only for what can be done, and leads to the
/// end. A login may join the guide of one phone to the island of another; on each visit he was asked for the coins of a
/// house that he hadn't built, and had no way on and none back.
TEST(ParkingCity, TheGuideFitsTheIsland) {
    using enum EGuideState;
    using Way = std::function<bool(CityVisitor&)>;
    // On his other phone he had also bought the tree: it wasn't offered any more.
    const auto knows = [](std::array<EGuideState, 5> steps, std::vector<int> house = {}) -> Way {
        return [steps, house](CityVisitor& player) {
            player.Areas().Area(101)->DecorateId = house;
            GameFramework::DataManagerPool::GetModel<DecorateManager>()->UpdateDataCallBack(
                R"({"lastTime":900,"area_decroteDataList":[{"areaId":101,"decorateSingDatas":[{"decorateId":10101}]}]})");
            for (int id = 1; id <= 5; ++id)
                GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas.Find(id)->state =
                    steps[size_t(id - 1)];
            GameFramework::DataManagerPool::SaveSoon();
            player.Wait(0.1f);
            return player.KillAndRestart() && player.OpenGame() && player.GoToCity();
        };
    };
    const auto follow = [](CityVisitor& player, int last) {
        return player.GoToCity() &&
               player.WaitUntil([&] { return player.FollowGuide(), Step(last) == EGuideState::Over; }, 30);
    };
    const auto goesHome = [follow](int last) -> Way {
        return [follow, last](CityVisitor& player) {
            if (!follow(player, last)) return false;
            GameFramework::MsgDispatcher::SendMessage(Msg::Complete);
            return player.WaitUntil([] { return !CityVisitor::IsInCity() && CityVisitor::CloudsRest(); }, 10) &&
                   player.WaitToPlay() && player.GoToCity();
        };
    };
    const std::pair<const char*, Way> ways[] = {
        {"coins of no house", knows({Over, Over, Active, Lock, Lock})},
        {"the shop of no house", knows({Over, Over, Over, Lock, Lock})},
        {"coins of a house that has earned none", knows({Over, Over, Active, Lock, Lock}, {10100})},
        {"home before he has built", goesHome(1)},
        {"home before he has bought", goesHome(4)},
        {"closes the window before the guide is there",
         [follow](CityVisitor& player) {
             if (!follow(player, 1)) return false;
             GameFramework::UIModule::I().CloseForName("BuildUI");
             return true;
         }},
        {"buys before the guide is there",
         [follow](CityVisitor& player) {
             if (!follow(player, 4)) return false;
             GameFramework::UIModule::I().CloseForName("GuideUI");  // a slow phone still loads it
             return player.WaitUntil([&] { return player.TapIfSeen("btnGoldBuy"), Step(5) != Active; }, 2);
         }},
        {"taps another hammer before the guide is there",
         [](CityVisitor& player) {
             if (!player.GoToCity() || !player.WaitUntil([] { return Step(1) == Runing; }, 5)) return false;
             GameFramework::UIModule::I().CloseForName("GuideUI");
             player.Wait(2.5f);  // until the clouds over that hammer have parted
             player.TapSign(102, "toUnLockBtn");
             return true;
         }},
        {"taps another hammer while his first coins fly",
         [follow](CityVisitor& player) {
             if (!follow(player, 3)) return false;
             GameFramework::UIModule::I().CloseForName("MaskUI");  // a slow phone still loads it
             player.Wait(0.1f);                                    // until the guide's dialog has gone
             player.TapSign(102, "toUnLockBtn");
             return true;
         }},
        {"opens the tasks before the guide is there", [follow](CityVisitor& player) {
             const auto loads = [] {
                 const auto* guide = GameFramework::UIModule::I().GetUI("GuideUI");
                 return Step(4) == Runing && guide && !guide->isInstance;
             };
             if (!follow(player, 3) || !player.WaitUntil(loads, 10)) return false;
             player.Find("btnTask")->Get<Button>()->Click();
             // Under the guide nothing in there could be tapped, and it would hide what the guide points at.
             return player.Sees("TaskUI") && player.WaitUntil([&] { return !player.Sees("TaskUI"); }, 2);
         }}};
    for (const auto& [name, way] : ways) {
        SCOPED_TRACE(name);
        CityVisitor player({360, 640});
        ASSERT_TRUE(player.OpenGame() && player.Board(60));
        player.Levels().userDataManager->userData.gold = 0;
        ASSERT_TRUE(way(player));
        EXPECT_TRUE(player.WaitUntil([&] { return player.FollowGuide(), Step(5) == Over; }, 40));
        EXPECT_EQ(player.Areas().Area(101)->DecorateId, (std::vector{10100, 10103}));
        player.Wait(1);
        EXPECT_FALSE(player.Sees("GuideUI"));
        EXPECT_TRUE(player.LeaveCity());
        EXPECT_EQ(player.Errors(), "");
    }
}

int PriceOf(const std::vector<int>& things) {
    int sum = 0;
    for (const int id : things) sum += ConfigMgr::Instance().dicDecorate.At(id).price;
    return sum;
}

/// Everything on the island is built by taps, and the app is killed again and again meanwhile: what was bought is there
/// once, what was paid is gone once.
TEST(ParkingCity, TheWholeIsland) {
    CityVisitor player;
    player.SetClock(1'750'040'000'000);  // a new day would bring presents
    ASSERT_TRUE(player.OpenGame() && player.Board(150) && player.GoToCity());
    player.Levels().userDataManager->AddGold(200'000);
    ASSERT_TRUE(player.WaitUntil([&] { return player.FollowGuide(), Step(5) == EGuideState::Over; }, 60));
    ASSERT_TRUE(player.TapWhenReady("btnClose"));
    const auto owned = [&] {
        std::vector<int> all;
        for (const auto& [id, area] : player.Areas().Areas())
            all.insert(all.end(), area.DecorateId.begin(), area.DecorateId.end());
        return all;
    };
    const int before = player.Gold() + PriceOf(owned());
    for (int visit = 0; visit < 8 && owned().size() < ConfigMgr::Instance().dicDecorate.Count(); ++visit) {
        for (const auto& [id, area] : player.Areas().Areas()) {
            SCOPED_TRACE(Format("visit {0}, area {1}", visit, id));
            ASSERT_TRUE(player.BringIntoView(id));
            if (!area.IsBuilt()) {
                player.TapSign(id, "toUnLockBtn");
                ASSERT_TRUE(player.TapWhenReady("btnBuild"));
                player.Wait(2);
                ASSERT_TRUE(area.IsBuilt());
            }
            if (player.Areas().WholeDecorate(id)) continue;
            player.TapSign(id, "DecorateBtn");
            ASSERT_TRUE(player.WaitFor("DecorateUI", 3));
            player.Wait(0.5f);
            for (int tap = 0; tap < 4 && player.Find("DecorateUI"); ++tap) {
                player.NextVideo("watched");
                if (!player.TapIfSeen("btnGoldBuy")) player.TapIfSeen("btnAdBuy");
                player.Wait(1);
            }
            if (player.Find("DecorateUI")) ASSERT_TRUE(player.TapWhenReady("btnClose"));
            player.Wait(1);
        }
        const auto things = owned();
        const int gold = player.Gold(), signedDays = player.Levels().userDataManager->userData.SignInDay;
        player.Wait(0.05f);
        ASSERT_TRUE(player.KillAndRestart(1000) && player.OpenGame());
        EXPECT_EQ(owned(), things);
        const bool newDay = player.Levels().userDataManager->userData.SignInDay != signedDays;
        EXPECT_EQ(player.Gold(), gold + (newDay ? ConfigMgr::Instance().dicSignIn.Find(signedDays + 1)->rewardNum : 0));
        ASSERT_TRUE(player.GoToCity());
    }
    player.Shot("parking-city-whole");
    const auto things = owned();
    EXPECT_EQ(things.size(), ConfigMgr::Instance().dicDecorate.Count());
    EXPECT_EQ(std::set<int>(things.begin(), things.end()).size(), things.size());
    printf("all %zu things cost %d; %d of %d coins are left, and nobody harvested\n", things.size(), PriceOf(things),
           player.Gold(), before);
    EXPECT_EQ(player.Errors(), "");
}

/// Killed in any frame of the guide, a purchase or a harvest: coins and things always fit each other.
TEST(ParkingCity, NothingIsLostByAKill) {
    CityVisitor player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Board(60));
    player.Levels().userDataManager->AddGold(5000);
    player.Wait(0.1f);
    ASSERT_TRUE(player.KillAndRestart());
    Kills{player,
          [] {
              std::string all = Format("{0} gold", CityVisitor::Gold());
              for (const auto& [id, area] : CityVisitor::Areas().Areas()) {
                  if (!area.IsBuilt()) continue;
                  all += Format("; {0}: {1} coins,", id, area.addupMoney);
                  for (const int thing : area.DecorateId) all += " " + ToText(thing);
              }
              return all;
          },
          [&] { return player.OpenGame() && player.GoToCity(); },
          [&] {
              if (!player.IsInCity() && !player.GoToCity()) return;
              for (int i = 0; i < 6; ++i) {
                  player.FollowGuide();
                  if (!GuideSystem::I().IsAllOver) {
                      player.Wait(0.7f);
                      continue;
                  }
                  for (const char* button : {"btnGoldBuy", "btnBuild", "btnClose"})
                      player.TapIfSeen(button), player.Wait(0.3f);
                  const int id = 101 + i % 3;
                  for (const char* sign : {"goldImg", "toUnLockBtn", "DecorateBtn"})
                      if (player.Sign(id, sign)->Active()) player.TapSign(id, sign), player.Wait(0.2f);
              }
          }}
        .Run();
    EXPECT_GT(player.Areas().WholeUnlockCount(), 1);
}

/// Who left a challenge for the city takes it up again.
TEST(ParkingCity, BackToAChallenge) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(9));
    for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas)
        step.state = EGuideState::Over;
    for (const auto& [mode, rules] :
         {std::pair(Tavik_MineGameModel::ChallengeLevelModel, GameMode::ChallengeNormal),
          std::pair(Tavik_MineGameModel::ChallengeHardLevelModel, GameMode::ChallengeHard)}) {
        player.Levels().CurrentID = 2;
        GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {mode});
        player.Levels().StartLevel();
        player.Wait(2);
        ASSERT_TRUE(player.WaitToPlay());
        GameColletionHelp::SwitchToCityGame(2, rules, GameNameEnum::weskal);
        ASSERT_TRUE(player.WaitUntil([] { return CityVisitor::IsInCity() && CityVisitor::CloudsRest(); }, 10));
        player.Wait(2);
        player.PressBack();  // as good as the button
        ASSERT_TRUE(player.WaitUntil([] { return !CityVisitor::IsInCity(); }, 10) && player.WaitToPlay());
        EXPECT_EQ(player.Levels().GetCurrentGameMode(), mode);
        EXPECT_EQ(player.Levels().CurrentID, 2);
        EXPECT_EQ(player.Game().gameMode(), rules);
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Each watched video gives its boost once; what it pays is in the purse at once.
TEST(ParkingCity, OffersForAVideo) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(34));
    for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas)
        step.state = EGuideState::Over;
    for (const auto& [id, rows] : ConfigMgr::Instance().area_DecorateDic) {
        if (id > 104) continue;
        BuildAreaItemData& area = *player.Areas().Area(id);
        area.UnlockState = AreaState::AreUnlocked;
        for (int i = 0; i < (id == 104 ? 2 : 10); ++i) area.DecorateId.push_back(rows.Nth(size_t(i)).first);
        area.addupMoney = 30;
    }
    GameFramework::DataManagerPool::SaveSoon();
    player.Wait(0.1f);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    const auto waiting = [&] { return player.Sign(101, "moneyNumTxt")->Get<Text>()->text; };
    const int before = player.Gold();
    player.NextVideo("closed");
    ASSERT_TRUE(player.TapWhenReady("btnStimulateVideo1"));
    player.Wait(7);
    EXPECT_FALSE(player.Find("buff1"));
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btnStimulateVideo1"));
    ASSERT_TRUE(player.WaitFor("buff1", 8));
    player.Wait(1);
    EXPECT_FALSE(player.Find("btnStimulateVideo1")) << "once a day";
    EXPECT_EQ(waiting(), "+30") << "what waits already stays as it was";
    for (const int id : {101, 102, 103}) player.TapSign(id, "goldImg"), player.Wait(0.3f);
    EXPECT_EQ(player.Gold(), before + 90);
    EXPECT_EQ(waiting(), "+42") << "28 and a half more";
    for (int taps = 0; taps < 3; ++taps) player.TapSign(101, "goldImg"), player.Wait(0.2f);
    const auto& tips = player.Find("TipTextUI")->Children();
    const auto isTip = [](const SceneObject* part) { return part->ActiveSelf() && part->Name() == "objTip"; };
    EXPECT_EQ(std::count_if(tips.begin(), tips.end(), isTip), 1) << "when the next coins come is told once";
    player.Wait(5);
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btnStimulateVideo2"));
    ASSERT_TRUE(player.WaitFor("buff2", 8));
    player.Wait(5);

    player.TapSign(104, "DecorateBtn");  // all is too dear there
    ASSERT_TRUE(player.TapWhenReady("btnGoldBuy"));
    player.Wait(1.2f);
    EXPECT_TRUE(player.Find("TipTextUI"));
    player.Shot("parking-city-too-dear");
    EXPECT_EQ(player.Gold(), before + 90);
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btnStimulateVideo3"));
    ASSERT_TRUE(player.WaitUntil([&] { return player.Gold() > before + 90; }, 8));
    const int gold = player.Gold();
    EXPECT_LE(gold, before + 90 + 60 + 17);
    player.Wait(0.6f);
    player.Shot("parking-city-offers");
    player.Wait(6);
    EXPECT_EQ(player.Gold(), gold);
    EXPECT_EQ(player.TextOf("textGoldCount"), ToText(gold));
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    EXPECT_EQ(player.Gold(), gold) << "not paid again while the boost runs";
    EXPECT_TRUE(player.Find("buff1") && player.Find("buff2"));
    EXPECT_EQ(player.Errors(), "");
}

/// Where no video can be had, what stands in the buttons' places says so.
TEST(ParkingCity, WithoutVideos) {
    CityVisitor player;
    ASSERT_TRUE(player.Started());
    ZephSDK::HostPhone::I().settings.answers["isShowVideoStatic"] = "false";
    ASSERT_TRUE(player.OpenGame() && player.Board(8) && player.GoToCity());
    ASSERT_TRUE(player.WaitUntil([&] { return player.FollowGuide(), Step(5) == EGuideState::Over; }, 60));
    ConfigMgr::Instance().dicArea.Find(101)->adPoss = 100;
    GameFramework::DataManagerPool::GetModel<DecorateManager>()->RefreshShowItem();
    player.TapWhenReady("btnClose");
    player.Wait(1);
    player.TapSign(101, "DecorateBtn");
    ASSERT_TRUE(player.WaitFor("btnCantAdBuy", 3));
    player.Wait(1);
    EXPECT_FALSE(player.Find("btnAdBuy"));
    ASSERT_TRUE(player.TapWhenReady("btnCantAdBuy"));
    player.Wait(0.5f);
    player.Shot("parking-city-no-videos");
    ASSERT_TRUE(player.TapWhenReady("btnClose") && player.TapWhenReady("btnTask"));
    EXPECT_TRUE(player.WaitFor("btn_noFinish_task", 3));
    player.Wait(1);
    EXPECT_FALSE(player.Find("btn_ad_finish_task"));
    player.Shot("parking-city-tasks-no-videos");
    EXPECT_EQ(player.Errors(), "");
}

/// The ground stays under the finger, on each phone and however near it is; two fingers bring it closer, as far as it
/// goes.
TEST(ParkingCity, Fingers) {
    for (const Vec2 size : {Vec2(360, 640), Vec2(1080, 2400)}) {
        CityVisitor player(size);
        ASSERT_TRUE(player.OpenGame() && player.Board(8));
        for (auto& [id, step] : GameFramework::DataManagerPool::GetModel<GuideManager>()->guideDatas)
            step.state = EGuideState::Over;
        ASSERT_TRUE(player.GoToCity());
        player.Wait(2);
        Camera& eye = *player.Areas().sceneCamera;
        for (const float near : {108.7f, 70.f}) {
            eye.orthographicSize = near;
            player.Step();
            const Vec2 from = size * 0.5f, way(size.x * 0.05f, -size.y * 0.15f);
            const Vec3 held = eye.ScreenToWorld({from.x, from.y, 300});
            Input::Feed({0, TouchPhase::Began, from, {}});
            player.Step();
            for (int i = 1; i <= 30; ++i)
                Input::Feed({0, TouchPhase::Moved, from + way * (float(i) / 30), {}}), player.Step();
            const Vec2 now = eye.WorldToScreen(held);
            EXPECT_LT(Distance(now, from + way), size.y * 0.02f) << near;
            player.Wait(0.1f);
            Input::Feed({0, TouchPhase::Ended, from + way, {}});
            player.Wait(1);
        }
        const auto pinch = [&](float first, float last) {
            for (int i = 0; i <= 150; ++i) {
                const Vec2 apart(0, Lerp(first, last, float(i) / 150) * size.y / 2);
                const TouchPhase phase = i == 0 ? TouchPhase::Began : i == 150 ? TouchPhase::Ended : TouchPhase::Moved;
                Input::Feed({0, phase, size * 0.5f + apart, {}}), Input::Feed({1, phase, size * 0.5f - apart, {}});
                player.Step();
            }
            player.Wait(0.5f);
        };
        pinch(0.9f, 0.1f);
        EXPECT_FLOAT_EQ(eye.orthographicSize, 210);
        pinch(0.1f, 0.9f);
        EXPECT_FLOAT_EQ(eye.orthographicSize, 60);
        // Flung far beyond the edge, it comes back.
        for (int i = 0; i < 6; ++i)
            player.PlayDriver::Drag({size.x / 2, size.y * 0.85f}, {size.x / 2, size.y * 0.2f}, 0.15f),
                player.Wait(0.5f);
        player.Wait(6);
        EXPECT_GT(eye.Owner()->Position().z, -402 - 8);
        EXPECT_LT(eye.Owner()->Position().z, -182 + 8);
        player.Shot(Format("parking-city-edge-{0}", int(size.x)));
    }
}

}  // namespace
}  // namespace Proj_Tavik
