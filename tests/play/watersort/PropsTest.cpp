// Props, lost levels, dead ends and a killed app, in the real game.
#include "engine/device/Files.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/DataManagerPool.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/props/MainFunPropItem.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/LateVideo.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

/// The game with that level on the screen.
class Level : public Player {
public:
    explicit Level(int level) {
        if (!OpenGame()) return;
        UseTestBoards();
        isOpen = EnterLevel(level);
    }
    bool isOpen = false;
};

constexpr auto Board = Player::Board;
constexpr auto AtRest = Player::AtRest;

/// A level that was dealt by hand, in one row.
class DealtLevel : public Level {
public:
    explicit DealtLevel(const std::vector<std::string>& tubes) : Level(9) {
        if (!std::exchange(isOpen, false)) return;
        row = *LevelControl::I().curLevelConfig;
        row.cups = {static_cast<int>(tubes.size())};
        row.cpuLine = 1;
        row.waters = tubes;
        LevelControl::I().curLevelConfig = &row;
        LevelScreen::Shown()->LoadLevelShow(false);
        isOpen =
            WaitUntil([&] { return Board().size() == tubes.size() && LevelControl::I().levelLoadCom && AtRest(); });
        Wait(1);
    }
    ~DealtLevel() {
        if (LevelControl::I().curLevelConfig == &row) LevelControl::I().curLevelConfig = nullptr;
    }

private:
    LevelConfig row;
};

/// The pour {0, 2} leads into a dead end; one layer of colour 4 can't be sorted.
struct HopelessLevel : DealtLevel {
    HopelessLevel() : DealtLevel({"1/2/1/3", "2/1/2/2", "#", "3/3/3/4"}) {}
};

/// A video would bring more; where there are none, the prop stays and says so.
TEST(WaterSortProps, WhatIsUsedUpKeepsItsPlaceWithoutVideos) {
    for (const bool videos : {true, false}) {
        SCOPED_TRACE(videos);
        Level game(9);
        ASSERT_TRUE(game.isOpen) << game.Errors();
        ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [=](const auto&) { return Value(videos); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
        auto* shuffle = MainFunUICtrl::Instance().rearrItemControl.Get();
        shuffle->SetCurHaveNum(1);
        shuffle->Use(1, true);
        ASSERT_TRUE(game.WaitUntil([&] { return shuffle->curItemState == ItemState::VideoBtn; }));
        game.Wait(0.5f);
        EXPECT_TRUE(game.Shot(videos ? "watersort-used-up" : "watersort-used-up-no-videos"));
        const SceneObject* button = shuffle->mainFunPropItem->gameObject.Get();
        EXPECT_EQ(button->FindDeep("btnItemAD")->Active(), videos);
        EXPECT_EQ(button->FindDeep("DirecUseItemGray")->Active(), !videos);
        if (!videos) {
            ASSERT_TRUE(game.Tap("DirecUseItemGray"));
            game.Wait(0.05f);
            EXPECT_NE(button->FindDeep("DirecUseItemGray")->LocalEuler().z, 0) << "it shakes its head";
        }
        EXPECT_EQ(game.Errors(), "");
    }
}

TEST(WaterSortProps, ALevelOpensWithItsProps) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    EXPECT_TRUE(game.Shot("watersort-level-9"));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, EachDoesItsWorkAndLosesNoLayer) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    MainFunUICtrl& props = MainFunUICtrl::Instance();
    const Tubes start = Board();
    const auto layers = Player::LayersByColour();
    const auto use = [&](const MainFunPropControl& prop) {
        game.Wait(0.1f);
        ASSERT_TRUE(game.UseProp(prop.propType)) << static_cast<int>(prop.propType);
        game.Wait(0.3f);
    };

    ASSERT_TRUE(game.Pour({0, 4}));
    ASSERT_TRUE(game.WaitUntil(AtRest));
    EXPECT_NE(Board(), start);
    use(*props.revoItemControl);
    EXPECT_EQ(Board(), start);
    EXPECT_EQ(props.revoItemControl->curHaveNum(), 4);

    use(*props.tipItemControl);
    ASSERT_TRUE(game.WaitUntil([&] { return Board() != start && AtRest(); }));
    EXPECT_EQ(props.tipItemControl->curHaveNum(), 2);

    use(*props.addCupItemControl);
    game.Wait(1);
    EXPECT_EQ(Board().size(), start.size() + 1);
    EXPECT_TRUE(game.Shot("watersort-extra-tube"));
    EXPECT_FALSE(props.addCupItemControl->curItemState == ItemState::NormalBtn) << "once a level";

    use(*props.rearrItemControl);
    EXPECT_TRUE(game.Shot("watersort-reshuffle"));
    game.Wait(3);
    EXPECT_TRUE(AtRest());
    EXPECT_EQ(Player::LayersByColour(), layers);

    ASSERT_TRUE(game.TapTube(0));
    game.Wait(0.3f);
    EXPECT_TRUE(game.Shot("watersort-lifted"));
    ASSERT_TRUE(game.Tap("btnRestart"));
    game.Wait(1.5f);
    EXPECT_EQ(Player::LayersByColour(), layers);
    EXPECT_EQ(Board().size(), start.size() + 1) << "the tube was paid for";
    EXPECT_EQ(LevelControl::I().curStep, LevelControl::I().curLvStep());
    EXPECT_TRUE(game.Shot("watersort-restarted"));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, TheExtraTubeStandsBesideTheOthersAfterABiggerLevel) {
    Level game(20);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelControl::I().SetCurLevelIndex(12);  // one tube less in the lower row
    NormalLevelControl::I().EnterModel();
    game.Step();
    ASSERT_TRUE(game.WaitForBoard());
    const auto upperRow = [] {
        std::vector<float> places;
        for (const auto& cup : Player::Cups().itemControl.cupItemCtrls)
            if (cup->cupItemData.lineIndex == 0) places.push_back(cup->cupItemData.initPos.x);
        return places;
    };
    const std::vector<float> before = upperRow();
    ASSERT_TRUE(game.UseProp(ItemType::AddCup));
    ASSERT_TRUE(game.WaitUntil([] { return Board().size() == 8; }));
    game.Wait(0.5f);
    EXPECT_TRUE(game.Shot("watersort-extra-tube-12"));
    EXPECT_EQ(upperRow(), before);
    EXPECT_EQ(game.Errors(), "");
}

/// Who sees a pour go wrong doesn't wait for its end.
TEST(WaterSortProps, AnUndoTappedWhileTheWaterFlowsComesOnceItRests) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    const Tubes start = Board();
    const MainFunPropControl& undo = *MainFunUICtrl::Instance().revoItemControl;
    const Vec2 button = *game.PointOf(*undo.mainFunPropItem->gameObject->Find("btnDirecUseItem"));
    const int held = undo.curHaveNum();
    ASSERT_TRUE(game.Pour({0, 4}));
    game.TapAt(button);
    game.TapAt(button);
    EXPECT_EQ(undo.curHaveNum(), held) << "the water flows";
    EXPECT_TRUE(game.WaitUntil([&] { return Board() == start; }, 3));
    game.Wait(1);
    EXPECT_EQ(undo.curHaveNum(), held - 1);

    const std::vector<IStep> way = Player::Way();
    for (const IStep& step : way) {
        ASSERT_TRUE(game.Pour(step));
        if (&step != &way.back()) ASSERT_TRUE(game.WaitUntil(AtRest));
    }
    game.TapAt(button);
    EXPECT_TRUE(game.WaitFor("btnNext")) << "a won level stays won";
    EXPECT_EQ(undo.curHaveNum(), held - 1);
    EXPECT_EQ(game.Errors(), "");
}

/// The finger may go down on a prop before a pour begins and up again after.
TEST(WaterSortProps, ATapThatEndsDuringAPourCostsNothing) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    const Tubes start = Board();
    ASSERT_TRUE(game.Pour({0, 4}));
    for (const ItemType type : {ItemType::TipItem, ItemType::Revoca, ItemType::RearrItem}) {
        const MainFunPropControl& prop = *MainFunUICtrl::Instance().GetMainFunPropControl(type);
        const int held = prop.curHaveNum();
        prop.mainFunPropItem->gameObject->Find("btnDirecUseItem")->Get<Button>()->Click();
        EXPECT_EQ(prop.curHaveNum(), held) << static_cast<int>(type);
        EXPECT_FALSE(prop.isStartUse) << static_cast<int>(type);
    }
    ASSERT_TRUE(game.WaitUntil(AtRest));
    ASSERT_TRUE(game.UseProp(ItemType::Revoca));
    EXPECT_EQ(Board(), start);
    ASSERT_TRUE(game.UseProp(ItemType::RearrItem));
    game.Step(2);
    EXPECT_TRUE(game.PointOf(*Player::ObjectOf(0))) << "the new board can be played at once";
    EXPECT_EQ(game.Errors(), "");
}

/// The phone rings within the half second that a shuffle takes. The board had taken no taps any more.
TEST(WaterSortProps, AShuffleEndsThoughTheAppWasLeft) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    const MainFunPropControl& shuffle = *MainFunUICtrl::Instance().rearrItemControl;
    game.TapAt(*game.PointOf(*shuffle.mainFunPropItem->gameObject->Find("btnDirecUseItem")));
    ASSERT_TRUE(shuffle.isStartUse);
    game.SetClock(Clock::I().UtcMs() + 10'000);
    game.Wait(1);
    EXPECT_FALSE(shuffle.isStartUse);
    EXPECT_TRUE(game.PointOf(*Player::ObjectOf(0)));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, AWatchedVideoBringsNewOnes) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    TipItemControl& hint = *MainFunUICtrl::Instance().tipItemControl;
    for (MainFunPropControl* prop :
         {static_cast<MainFunPropControl*>(&hint),
          static_cast<MainFunPropControl*>(MainFunUICtrl::Instance().addCupItemControl.Get())})
        prop->SetCurHaveNum(0);
    game.Wait(0.5f);
    EXPECT_TRUE(game.Shot("watersort-prop-video"));
    EXPECT_EQ(hint.curItemState, ItemState::VideoBtn);
    for (const auto& [end, count] : {std::pair{"closed", 0}, {"watched", hint.addNumByAD}}) {
        game.NextVideo(end);
        ASSERT_TRUE(game.Tap("btnItemAD")) << end;
        game.Wait(6);  // after one that was closed none is asked for so soon
        EXPECT_EQ(hint.curHaveNum(), count) << end;
    }
    EXPECT_EQ(hint.curItemState, ItemState::NormalBtn);
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, TheQuickPassPlaysTheLastPoursItself) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelControl& level = LevelControl::I();
    ProcessControl::I().curProcessData.openQuickPassLv = true;
    level.SetIsAlreadyUnlockPassLv(true);
    level.SetIsOpenQuickPassLv(true);
    const int hints = MainFunUICtrl::Instance().tipItemControl->curHaveNum();
    const std::vector<IStep> way = Player::Way();
    size_t poured = 0;
    for (; !level.startQuickPass && poured < way.size(); ++poured) {
        ASSERT_TRUE(game.Pour(way[poured]));
        ASSERT_TRUE(game.WaitUntil([&] { return AtRest() || level.startQuickPass; }));
    }
    EXPECT_LT(poured, way.size());
    EXPECT_TRUE(game.WaitFor("btnNext", 60)) << game.Errors();
    EXPECT_FALSE(level.startQuickPass);
    EXPECT_EQ(MainFunUICtrl::Instance().tipItemControl->curHaveNum(), hints) << "its hints are free";
    EXPECT_EQ(game.Errors(), "");
}

/// No tap reaches the tubes then: one that he had lifted stayed up, and the hints waited for it for ever.
TEST(WaterSortProps, TheQuickPassBeginsWithALiftedTube) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    ProcessControl::I().curProcessData.openQuickPassLv = true;
    for (const IStep& step : Player::Way()) {
        if (MixedTubes(Player::Board()) <= 1) break;
        ASSERT_TRUE(game.Pour(step) && game.WaitUntil(AtRest));
    }
    ASSERT_TRUE(game.TapTube(Player::Way().front().from));
    game.Wait(0.5f);
    ASSERT_TRUE(CupCtrl::Instance().levelDataRecoder.CheckCanPassLevelCom());  // by the switch in the settings
    EXPECT_TRUE(game.WaitFor("btnNext", 60)) << game.Errors();
}

/// On a slow phone the player may have left the level before the video ends: it is skipped when he plays it again.
TEST(WaterSortProps, AfterSomeRestartsALevelMayBeSkipped) {
    for (const char* ends : {"in the level", "at home", "in the level again", "in the menu"}) {
        SCOPED_TRACE(ends);
        Level game(9);
        ASSERT_TRUE(game.isOpen) << game.Errors();
        for (int restarts = 0; restarts < ConfigMgr::Instance().settingConfig.skipLvShowCon; ++restarts) {
            EXPECT_FALSE(game.Find("btnSkip")) << restarts;
            ASSERT_TRUE(game.Tap("btnRestart"));
            game.Wait(1.5f);
        }
        EXPECT_TRUE(game.Shot("watersort-skip"));
        game.NextVideo("silent");
        ASSERT_TRUE(game.Tap("btnSkip"));
        if (ends == std::string_view("in the level")) {
            EndVideo();
        } else if (ends == std::string_view("in the menu")) {
            LeaveGameAndEndVideo(game);
            ASSERT_TRUE(game.OpenGame());
        } else {
            game.Wait(1.5f);
            NormalLevelControl::I().ExitModel(true, false);
            ASSERT_TRUE(game.WaitFor("btnStart", 60));
            if (ends == std::string_view("in the level again")) ASSERT_TRUE(game.StartLevel());
            EndVideo();
        }
        ASSERT_TRUE(game.TapUntil("btnStart", [&] { return game.Find("btnNext") != nullptr; })) << game.Errors();
        game.Wait(1);
        EXPECT_TRUE(game.Shot("watersort-skipped"));
        ASSERT_TRUE(game.TapWhenReady("btnNext"));
        game.Wait(3);
        EXPECT_EQ(LevelControl::I().CurLevelIndex(), 10);
        EXPECT_EQ(game.Errors(), "");
    }
}

TEST(WaterSortProps, SkippingAnOldLevelLeavesTheWaterAtTheNewest) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelControl::I().SetCurMaxLevelIndex(20);
    LevelControl::I().SkipLevel();
    ASSERT_TRUE(game.TakeCoins()) << game.Errors();
    game.Wait(4);
    const HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    EXPECT_EQ(home.curShowIndex, 20);
    EXPECT_EQ(home.curSelectLevelIndex, 10);
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, ALostLevelGoesOnAfterBeingRevived) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelControl& level = LevelControl::I();
    level.AddCoin(1000);
    level.curStep = 1;
    ASSERT_TRUE(game.Pour({0, 4}));
    ASSERT_TRUE(game.WaitFor("btnRelive", 10)) << game.Errors();
    game.Wait(1);
    EXPECT_TRUE(game.Shot("watersort-lost"));
    const Tubes board = Board();
    ASSERT_TRUE(game.Tap("btnRelive"));
    game.Wait(1);
    EXPECT_GT(level.curStep, 0);
    ASSERT_TRUE(game.Pour({1, 5}));
    ASSERT_TRUE(game.WaitUntil(AtRest));
    EXPECT_NE(Board(), board);
    EXPECT_EQ(game.Errors(), "");
}

/// Every tube that comes to rest asks for a way out; the revive screen must be the only answer.
TEST(WaterSortProps, TheLastStepIntoADeadEndSaysOnlyThatTheLevelIsLost) {
    HopelessLevel game;
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelControl::I().curStep = 1;
    ASSERT_TRUE(game.Pour({0, 2}));
    ASSERT_TRUE(game.WaitFor("btnRelive", 10)) << game.Errors();
    game.Wait(2);
    EXPECT_FALSE(GameFramework::UIModule::I().GetUI("GameEndPopUI"));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, ABoardWithoutAWayOutSaysSo) {
    HopelessLevel game;
    ASSERT_TRUE(game.isOpen) << game.Errors();
    EXPECT_FALSE(game.Find("GameEndPopUI")) << "an empty tube gives hope";
    ASSERT_TRUE(game.Pour({0, 2}));
    ASSERT_TRUE(game.WaitFor("btnBack", 10)) << game.Errors();
    game.Wait(1);
    EXPECT_TRUE(game.Shot("watersort-no-way"));
    ASSERT_TRUE(game.Tap("btnBack"));
    game.Wait(1);
    EXPECT_TRUE(game.Shot("watersort-no-way-tip"));
    EXPECT_FALSE(game.Find("btnBack")) << "it is said once for each pour";
    EXPECT_TRUE(game.Find("objStateTip"));
    MainFunUICtrl::Instance().revoItemControl->Use(1, true);
    game.Wait(1);
    EXPECT_FALSE(game.Find("objStateTip")) << "an empty tube is there again";
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, ARunThatOnlyFitsInPartsIsNoDeadEnd) {
    DealtLevel game({"1/1/1", "2/1/1/3", "3/1/1", "1/3/3", "2/2/2"});
    ASSERT_TRUE(game.isOpen) << game.Errors();
    for (const IStep step : {IStep{1, 3}, {1, 0}, {1, 2}, {1, 4}, {3, 1}, {2, 3}, {2, 1}}) {
        ASSERT_TRUE(game.Pour(step) && game.WaitUntil(AtRest)) << step.from << " to " << step.to;
        game.Wait(1);
        EXPECT_FALSE(game.Find("GameEndPopUI")) << step.from << " to " << step.to;
    }
    EXPECT_TRUE(game.TakeCoins()) << game.Errors();
}

/// The notice of a dead end pauses the game, and it may come between the tap on "skip" and the end of the video.
TEST(WaterSortProps, ALevelSkippedAtADeadEndLeadsToAPlayableOne) {
    HopelessLevel game;
    ASSERT_TRUE(game.isOpen) << game.Errors();
    ASSERT_TRUE(game.Pour({0, 2}));
    ASSERT_TRUE(game.WaitFor("btnBack", 10)) << game.Errors();
    LevelControl::I().SkipLevel();
    ASSERT_TRUE(game.TakeCoins()) << game.Errors();
    EXPECT_TRUE(game.StartLevel());
    EXPECT_EQ(LevelControl::I().CurLevelIndex(), 10);
    EXPECT_EQ(game.Errors(), "");
}

/// The last pour may begin or end while the video is on its way.
TEST(WaterSortProps, ASkippedLevelIsNotLostBehindItsResult) {
    for (const bool isLostFirst : {false, true}) {
        Level game(9);
        ASSERT_TRUE(game.isOpen) << game.Errors();
        LevelControl::I().curStep = 1;
        ASSERT_TRUE(game.Pour({0, 4}));
        if (isLostFirst) ASSERT_TRUE(game.WaitFor("btnRelive", 10)) << game.Errors();
        LevelControl::I().SkipLevel();
        game.Wait(5);
        EXPECT_FALSE(GameFramework::UIModule::I().GetUI("GameReliveUI")) << isLostFirst;
        EXPECT_TRUE(game.TakeCoins()) << game.Errors();
        EXPECT_EQ(game.Errors(), "");
    }
}

TEST(WaterSortProps, ALevelThatIsWonDuringTheSkipVideoPays) {
    Level game(1);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    const int coins = LevelControl::I().CurCoinNum();
    for (const IStep& step : Player::Way()) ASSERT_TRUE(game.Pour(step));
    LevelControl::I().SkipLevel();
    ASSERT_TRUE(game.TakeCoins()) << game.Errors();
    EXPECT_GT(LevelControl::I().CurCoinNum(), coins);
    EXPECT_EQ(game.Errors(), "");
}

/// The phone may kill the app without a word, at any time.
TEST(WaterSortProps, ProgressIsOnTheDiskAtOnce) {
    Level game(12);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    const auto saved = [&] {
        game.Step(2);
        Files::Finish();  // on a busy machine the one before may have taken a while, and this one waited for it
        game.Step(2);
        Files::Finish();
        LevelData data;
        EXPECT_TRUE(FromJson(GameFramework::DataManagerPool::GetModel<LevelManager>()->ReadLocalData(), data));
        return data;
    };
    EXPECT_EQ(saved().curleveIndex, 12);
    LevelControl::I().AddCoin(77);
    game.Step(2);
    EXPECT_EQ(saved().coinNum, LevelControl::I().CurCoinNum());
    LevelControl::I().SetCurModelLevelIndex(13);
    game.Step(2);
    EXPECT_EQ(saved().curleveIndex, 13);
    EXPECT_EQ(saved().curMaxLevelIndex, 13);
}

}  // namespace

/// It stands in the shuffle's place where the process has it so.
TEST(WaterSortProps, ANewFaucetSaysWhatItDoes) {
    Player game;
    ASSERT_TRUE(game.OpenGame()) << game.Errors();
    ProcessControl::I().curProcessData.isUseReTap = false;
    ASSERT_TRUE(game.EnterLevel(5)) << game.Errors();
    const SceneObject& faucet = *MainFunUICtrl::Instance().tapItemControl->mainFunPropItem->gameObject;
    EXPECT_TRUE(faucet.FindDeep("objTipGuide")->Active());
    EXPECT_NE(faucet.FindDeep("texTipGuide")->Get<Text>()->text, "");
    EXPECT_TRUE(game.Shot("watersort-new-faucet"));
    EXPECT_EQ(game.Errors(), "");
}
