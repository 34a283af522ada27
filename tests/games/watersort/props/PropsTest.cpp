#include <random>

#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "tests/games/watersort/board/BoardFixture.h"

namespace DrombPuzzle {
namespace {

class PropsTest : public BoardFixture {
protected:
    MainFunUICtrl& Screen() { return MainFunUICtrl::Instance(); }
    RevoItemControl& Undo() { return *Screen().revoItemControl; }
    TipItemControl& Hint() { return *Screen().tipItemControl; }
};

TEST_F(PropsTest, UndoTakesBackWhatWasPoured) {
    Load({{1, 2, 2}, {2}, {}});
    level.greatStepNum = 9;
    LevelControl::I().InitStepData();
    const Tubes start = Record();
    Tap(0), Tap(1);
    Run(4);
    ASSERT_EQ(Record(), (Tubes{{1}, {2, 2, 2}, {}}));
    EXPECT_EQ(LevelControl::I().curStep, 8);

    Undo().SetCurHaveNum(2);
    Undo().Use(1, true);
    Run(0.5f);
    EXPECT_EQ(Record(), start);
    EXPECT_EQ(Undo().curHaveNum(), 1);
    EXPECT_EQ(LevelControl::I().curStep, 9);
    EXPECT_FALSE(Undo().isStartUse);
    ExpectViewsMatch();
}

// Its steps are counted from 0 down: back at 0 they haven't run out.
TEST_F(PropsTest, AnUndoDoesNotLoseALevelWithoutALimit) {
    Load({{1, 2, 2}, {2}, {}});
    LevelControl::I().InitStepData();
    Tap(0), Tap(1);
    Run(4);
    ASSERT_EQ(LevelControl::I().curStep, -1);
    Undo().SetCurHaveNum(1);
    Undo().Use(1, true);
    Clock::I().SetSource(nullptr, []() -> int64_t { return 4'000'000'000'000; });  // long afterwards
    GameFramework::GameFrameEntry::GetModule<GameFramework::TimeModule>()->UpdateModule(5, 5);
    Clock::I().SetSource(nullptr, nullptr);
    EXPECT_EQ(LevelControl::I().curStep, 0);
}

// Steps come out of saved boards, too.
TEST_F(PropsTest, AStepThatDoesNotFitChangesNothingAndCostsNothing) {
    const Tubes start{{1, 2}, {2, 2}, {}};
    for (const char* text : {"", "1_2", "9_1_1_2_0_4_0", "0_-1_1_2_0_4_0", "0_0_1_2_0_4_0", "0_1_3_2_0_4_0",
                             "0_1_1_7_0_4_0", "0_1_x_2_0_4_0", "0_1_1_2_0_4_1"}) {
        Load(start);
        Undo().SetCurHaveNum(3);
        Board().levelDataRecoder.cupStepRecoder = {text};
        Undo().Use(1, true);
        EXPECT_EQ(Record(), start) << text;
        EXPECT_EQ(Undo().curHaveNum(), 3) << text;
        EXPECT_TRUE(Undo().IsCanClickItem()) << text;
        ExpectViewsMatch();
    }
}

TEST_F(PropsTest, StepsFollowATubeThatWasPutInBeforeThem) {
    Board().levelDataRecoder.cupStepRecoder = {"0_2_1_1_0_4_0", "2_0_1_1_0_4_0", "3_1_1_1_0_4"};
    Board().levelDataRecoder.StepCorrect(1, 1);
    EXPECT_EQ(Board().levelDataRecoder.cupStepRecoder,
              (std::vector<std::string>{"0_2_1_1_0_4_0", "3_0_1_1_0_4_0", "4_1_1_1_0_4"}));
}

TEST_F(PropsTest, TheHintPoursByItselfAndIsPaidOnce) {
    Load({{1, 2, 1, 2}, {2, 1, 2, 1}, {}, {}});
    Hint().SetCurHaveNum(2);
    Hint().Use(1, true);
    EXPECT_FALSE(Hint().IsCanClickItem());
    Run(5);
    EXPECT_EQ(Hint().curHaveNum(), 1);
    EXPECT_EQ(Board().levelDataRecoder.cupStepRecoder.size(), 1u);
    EXPECT_TRUE(Hint().IsCanClickItem());
    ExpectViewsMatch();
}

TEST_F(PropsTest, AHintForABoardThatIsGoneIsForgotten) {
    Load({{1, 2, 1, 2}, {2, 1, 2, 1}, {}, {}});
    Hint().SetCurHaveNum(2);
    Hint().Use(1, true);
    Screen().ItemUseOver();  // as a restart or the next level does
    Load({{3, 3}, {3, 3}, {}});
    Run(3);
    EXPECT_EQ(Record(), (Tubes{{3, 3}, {3, 3}, {}}));
    EXPECT_TRUE(Board().levelDataRecoder.cupStepRecoder.empty());
    EXPECT_TRUE(Hint().IsCanClickItem());
}

TEST_F(PropsTest, ASortedBoardNeedsNoHint) {
    const Tubes sorted{{1, 1, 1, 1}, {}};
    Load(sorted);
    Board().levelDataRecoder.cupStepRecoder = {"1_0_1_1_0_4_0"};
    Hint().SetCurHaveNum(2);
    Hint().Use(1, true);
    Run(1);
    EXPECT_EQ(Record(), sorted);
    EXPECT_EQ(Hint().curHaveNum(), 2);
    EXPECT_TRUE(Hint().IsCanClickItem());
}

TEST_F(PropsTest, WithoutAWayOutTheHintTakesAPourBack) {
    const Tubes hopeless{{1, 2, 1}, {2, 1, 2, 2}, {3}, {3, 3, 3, 4}};  // one 4 alone: it can never be sorted
    Load(hopeless);
    Board().levelDataRecoder.cupStepRecoder = {"0_2_1_3_0_4_0"};
    Hint().SetCurHaveNum(2);
    bool& onlySaysSo = ProcessControl::I().curProcessData.tipItemUsePop;
    onlySaysSo = true;
    Hint().Use(1, true);
    Run(1);
    onlySaysSo = false;
    EXPECT_EQ(Record(), hopeless);
    EXPECT_EQ(Hint().curHaveNum(), 2) << "advice is free";

    Hint().Use(1, true);
    Run(1);
    EXPECT_EQ(Record()[0], (Tube{1, 2, 1, 3}));
    EXPECT_TRUE(Record()[2].empty());
    EXPECT_EQ(Hint().curHaveNum(), 1);
    EXPECT_TRUE(Board().levelDataRecoder.cupStepRecoder.empty());
}

TEST_F(PropsTest, TheFaucetPoursOnceFromTheBottom) {
    const Tubes start{{1, 2}, {3, 1}, {3, 2}};
    Load(start);
    TapItemControl& faucet = *Screen().tapItemControl;
    faucet.SetCurHaveNum(1);
    Tap(0), Tap(1);
    Run(4);
    EXPECT_EQ(Record(), start) << "not without it";
    faucet.Use(1, true);
    Tap(0), Tap(1);
    Run(4);
    EXPECT_EQ(Record(), (Tubes{{2}, {3, 1, 1}, {3, 2}}));
    EXPECT_FALSE(faucet.isUsing);
    ExpectViewsMatch();

    Undo().SetCurHaveNum(1);
    Undo().Use(1, true);
    EXPECT_EQ(Record(), start) << "the layer is at the bottom again";
    EXPECT_TRUE(faucet.isUsing) << "and the pour can be made again, for nothing";
    EXPECT_EQ(faucet.curHaveNum(), 0);
}

TEST_F(PropsTest, AReshuffleLosesNoLayer) {
    const Tubes start{{1, 2, 3, 1}, {2, 3, 1, 2}, {3, 1, 2, 3}, {}};
    Load(start);
    Screen().rearrItemControl->SetCurHaveNum(1);
    Screen().rearrItemControl->Use(1, true);
    Run(3);
    std::map<int, int> layers;
    for (const Tube& tube : Record())
        for (const int colour : tube) ++layers[colour];
    EXPECT_EQ(layers, (std::map<int, int>{{1, 4}, {2, 4}, {3, 4}}));
    EXPECT_TRUE(Screen().rearrItemControl->IsCanClickItem());
    ExpectViewsMatch();
}

// Taps and props in any order and at any moment, as far as the screen lets them through.
TEST_F(PropsTest, WildUseLosesNoLayer) {
    std::minstd_rand dice(1);
    const auto roll = [&](unsigned sides) { return static_cast<int>(dice() % sides); };
    const auto layersOf = [](const Tubes& board) {
        std::map<int, int> layers;
        for (const Tube& tube : board)
            for (const int colour : tube) ++layers[colour];
        return layers;
    };
    MainFunPropControl* const props[] = {&Undo(), &Hint(), Screen().tapItemControl.Get(),
                                         Screen().rearrItemControl.Get()};
    for (MainFunPropControl* prop : props) prop->SetCurHaveNum(100'000);
    for (int game = 0; game < 200; ++game) {
        Tube all{1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3};
        std::shuffle(all.begin(), all.end(), dice);
        const Tubes start{
            {all.begin(), all.begin() + 4}, {all.begin() + 4, all.begin() + 8}, {all.begin() + 8, all.end()}, {}, {}};
        Screen().ItemUseOver();
        Board().levelDataRecoder.cupStepRecoder.clear();
        LevelControl::I().levelCom = false;
        Load(start);
        for (int moves = 0; moves < 60 && !LevelControl::I().levelCom; ++moves) {
            Screen().CheckFullMask();
            const bool isCovered = Screen().isItemStartUsing;
            MainFunPropControl& prop = *props[std::min(roll(12) / 3, 3)];
            if (!isCovered && roll(4) != 0)
                Tap(roll(5));
            else if (!isCovered && !prop.isStartUse && prop.IsCanClickItem() &&
                     !Board().levelDataRecoder.cupStepRecoder.empty())
                prop.Use(1, false);
            Run(static_cast<float>(roll(50)) / 60);
            for (const int tube : std::vector(Board().curInComingCups)) Board().StartCheckLvComAfterComCup(tube);
            ASSERT_EQ(layersOf(Record()), layersOf(start)) << "game " << game;
        }
        Run(6);
        if (CupItemCtrl* lifted = Board().itemControl.CurSelectCupItem.Get()) lifted->isResetCup = true;
        Run(1);
        ExpectViewsMatch();
        ASSERT_FALSE(HasFailure()) << "game " << game;
    }
}

TEST_F(PropsTest, UnlockingBringsAFewAlongOnce) {
    ItemConfig row;
    row.ItemID = 1;
    row.ItemType = static_cast<int>(ItemType::Revoca);
    row.InitItemNum = 5;
    row.UnlockLv = 3;
    ConfigMgr::Instance().dicItem.Put(1, row);
    MainFunUICtrl::Drop();
    LevelControl& levels = LevelControl::I();
    levels.SetCurLevelIndex(2);
    EXPECT_FALSE(Undo().IsUnlock());
    Undo().AddItemNum(2, false);  // a gift
    levels.SetCurLevelIndex(3);
    Undo().CheckUnlockItem();
    EXPECT_TRUE(Undo().IsUnlock());
    EXPECT_EQ(Undo().curHaveNum(), 7);
    Undo().SetCurHaveNum(1);
    Undo().CheckUnlockItem();
    EXPECT_EQ(Undo().curHaveNum(), 1);
    ConfigMgr::Instance().dicItem.Clear();
}

}  // namespace
}  // namespace DrombPuzzle
