#include <random>

#include "games/watersort/board/StepRecord.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "tests/games/watersort/board/BoardFixture.h"

namespace DrombPuzzle {
namespace {

TEST(StepRecord, ReadsWhatItWritesAndRefusesTheRest) {
    const Tubes board{{1}, {2, 2, 2}, {}};
    const StepRecord step{{0, 1, 2, 2, PushWaterType::TapPush}, 4, StepRecord::Refill::Doubled};
    EXPECT_EQ(step.ToText(), "0_1_2_2_1_4_2");
    const auto read = StepRecord::Read(step.ToText(), board);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->ToText(), step.ToText());
    EXPECT_TRUE(StepRecord::Read("0_1_3_2_0_4", board)) << "the older form";

    struct Case {
        const char *text, *error;
    };
    for (const Case& c : {Case{"0_1_2", "步骤解析出错"}, Case{"x_1_2_2_0_4_0", "倒水管子索引解析出错"},
                          Case{"3_1_2_2_0_4_0", "倒水管子索引解析出错"}, Case{"-1_1_2_2_0_4_0", "倒水管子索引解析出错"},
                          Case{"0_9_2_2_0_4_0", "收水管子索引解析出错"}, Case{"1_1_2_2_0_4_0", "收水管子索引解析出错"},
                          Case{"0_1_4_2_0_4_0", "操作水量解析出错"}, Case{"0_2_1_2_0_4_0", "操作水量解析出错"},
                          Case{"0_1_0_2_0_4_0", "操作水量解析出错"}, Case{"0_1_2_0_0_4_0", "颜色ID解析出错"},
                          Case{"0_1_2_2_7_4_0", "颜色ID解析出错"}}) {
        LogCapture log;
        EXPECT_FALSE(StepRecord::Read(c.text, board)) << c.text;
        EXPECT_TRUE(log.Has(std::string("ReadOneCupStep Error：") + c.error)) << c.text << log.Text();
    }
}

using RecordTest = BoardFixture;

TEST_F(RecordTest, AResumedBoardRestartsFarBack) {
    struct Case {
        const char* shows;
        std::vector<std::string> steps;
        Tubes restarted;
    };
    const Tubes resumed{{1}, {3}, {2, 2, 2}};
    for (const Case& c :
         {Case{"all pours are taken back", {"0_2_1_2_0_4_0", "1_2_1_2_0_4_0"}, {{1, 2}, {3, 2}, {2}}},
          Case{"a pour that doesn't fit keeps the board as it came", {"0_2_1_2_0_4_0", "1_2_1_3_0_4_0"}, resumed},
          Case{"a damaged step, too", {"0_2_x_2_0_4_0", "1_2_1_2_0_4_0"}, resumed}}) {
        SCOPED_TRACE(c.shows);
        Load(resumed);
        NormalLevelControl::I().haveRecord = true;
        CupCtrl::Instance().levelDataRecoder.cupStepRecoder = c.steps;
        Board().ResetAllCups();
        EXPECT_EQ(Record(), c.restarted);
        EXPECT_TRUE(CupCtrl::Instance().levelDataRecoder.cupStepRecoder.empty());
        NormalLevelControl::I().haveRecord = false;
        Run(0.5f);
        ExpectViewsMatch();
    }
}

TEST_F(RecordTest, TheLastPourCompletesTheLevelAlsoWhenItStartsTheQuickPass) {
    LevelControl& level = LevelControl::I();
    ProcessControl::I().curProcessData.openQuickPassLv = true;
    for (bool quickPass : {false, true}) {
        level.SetIsAlreadyUnlockPassLv(quickPass);
        level.SetIsOpenQuickPassLv(quickPass);
        level.startQuickPass = false;
        Load({{1, 1, 1}, {1}, {2, 2, 2, 2}});
        Board().levelDataRecoder.PushWater(1, 0, 1, 1, 0);
        EXPECT_TRUE(LevelControl::I().levelCom);
        EXPECT_EQ(level.startQuickPass, quickPass);
        Board().ResetAllCups();
        EXPECT_EQ(Record()[0].size(), 4u) << "a won board isn't restarted";
    }
    level.SetIsAlreadyUnlockPassLv(false);
    level.startQuickPass = false;
    ProcessControl::Drop();
}

TEST_F(RecordTest, ReshuffleKeepsLayersAndShowsThem) {
    Load({{1, 2, 1, 2}, {2, 1, 2, 1}, {3, 3, 3}, {3}});
    CupCtrl::Instance().levelDataRecoder.cupStepRecoder = {"0_1_1_1_0_4_0"};
    Board().itemControl.ResetAllCups_Endless();
    EXPECT_EQ(Record()[2], (Tube{3, 3, 3}));
    EXPECT_TRUE(Board().itemControl.GetNextStep());
    EXPECT_TRUE(CupCtrl::Instance().levelDataRecoder.cupStepRecoder.empty());
    Run(0.5f);
    ExpectViewsMatch();
}

/// What a tap can do, also where it leads nowhere: as many layers as fit.
std::vector<Tubes> BoardsAfterAPour(const Tubes& board, int capacity) {
    std::vector<Tubes> boards;
    for (size_t from = 0; from < board.size(); ++from)
        for (size_t to = 0; to < board.size(); ++to) {
            const int room = capacity - static_cast<int>(board[to].size());
            if (from == to || room < 1 || board[from].empty() || IsFullOneColour(board[from], capacity) ||
                (!board[to].empty() && RunColour(board[to]) != RunColour(board[from])))
                continue;
            Apply(boards.emplace_back(board), {static_cast<int>(from), static_cast<int>(to),
                                               std::min(room, RunLength(board[from])), RunColour(board[from])});
        }
    return boards;
}

bool CanBeWon(const Tubes& board, int capacity, std::set<Tubes>& seen) {
    if (IsSorted(board, capacity)) return true;
    if (!seen.insert(board).second) return false;
    const auto next = BoardsAfterAPour(board, capacity);
    return std::any_of(next.begin(), next.end(), [&](const Tubes& after) { return CanBeWon(after, capacity, seen); });
}

/// "No way on" is said where no next step is found and no tube is empty.
TEST_F(RecordTest, WhereNoStepIsLeftNothingCouldBeWon) {
    const int capacity = level.cupWaterNum;
    std::minstd_rand dice(1);
    int ends = 0;
    Load(Tubes(8));
    for (int deal = 0; deal < 600; ++deal) {
        Tube layers;
        for (int colour : {1, 1, 1, 1, 2, 3, 4}) layers.insert(layers.end(), static_cast<size_t>(capacity), colour);
        std::shuffle(layers.begin(), layers.end(), dice);
        Tubes board(8);
        for (size_t i = 0; i < layers.size(); ++i) board[i / static_cast<size_t>(capacity)].push_back(layers[i]);
        for (int pours = 0; pours < 200 && !IsSorted(board, capacity); ++pours) {
            Board().levelDataRecoder.UpdateLevelDatas(board);
            const bool hasEmpty =
                std::any_of(board.begin(), board.end(), [](const Tube& tube) { return tube.empty(); });
            if (!hasEmpty && !Board().itemControl.GetNextStep()) {
                std::set<Tubes> seen;
                ASSERT_FALSE(CanBeWon(board, capacity, seen)) << "deal " << deal;
                ++ends;
                break;
            }
            const auto next = BoardsAfterAPour(board, capacity);
            ASSERT_FALSE(next.empty()) << "it says so, too";
            board = next[dice() % next.size()];
        }
    }
    EXPECT_GT(ends, 300);
}

TEST_F(RecordTest, TheFaucetOpensAWay) {
    Load({{1, 3, 3, 2}, {2, 3, 1}, {2, 1, 2, 3}});
    EXPECT_FALSE(Board().itemControl.GetNextStep());
    TapItemControl& faucet = *MainFunUICtrl::Instance().tapItemControl;
    faucet.isUsing = true;
    const auto step = Board().itemControl.GetNextStep();
    ASSERT_TRUE(step);
    EXPECT_EQ(std::pair(step->from, step->to), std::pair(0, 1)) << "the bottom finds its colour";
    faucet.haveTapOpera = true;
    EXPECT_FALSE(Board().itemControl.GetNextStep()) << "it serves once";

    Load({{1, 3, 3, 2}, {2, 3, 1}, {2, 1, 2, 3}, {1, 3}});
    faucet.isUsing = true, faucet.haveTapOpera = false;
    EXPECT_EQ(Board().itemControl.GetNextStep()->from, 2) << "spent only where no plain pour leads on";
}

TEST_F(RecordTest, ATubeThatAReshuffleCompletesGetsItsCap) {
    Load({{1, 1, 1, 2}, {1}, {2, 2, 2}, {}});
    Tap(0);
    Run(0.3f);
    for (int deal = 0; deal < 300 && !IsFullOneColour(Record()[0], 4); ++deal)
        Board().itemControl.ResetAllCups_Endless();
    ASSERT_EQ(Record()[0], (Tube{1, 1, 1, 1}));
    EXPECT_TRUE(Cup(0).cupItemData.isFillCom);
    EXPECT_EQ(Board().itemControl.GetCurComFillCup(), 1);
    EXPECT_EQ(LevelControl::I().CurLevelcomCupNum(), 1);
    Tap(3);
    Run(5);
    EXPECT_EQ(Record()[0], (Tube{1, 1, 1, 1})) << "it was lifted, and nothing can be poured out of it any more";
    ExpectViewsMatch();
}

TEST_F(RecordTest, KeptBoardsSayHowMuchAnEmptyTubeHolds) {
    Load({{3, 5}, {}});
    EXPECT_EQ(Board().itemControl.GetCurCupStrA(), (std::vector<std::string>{"3_0/5_0/0_0/0_0", "0_0/0_0/0_0/0_0"}));
    EXPECT_EQ(Cup(0).waterItemCtrl.GetWaterInfoStr(false), "3/5/0/0");
    EXPECT_EQ(Cup(1).waterItemCtrl.GetWaterInfoStr(false), "");
}

TEST(SpeedAdjustor, ATargetFillsAtTheSumOfItsSources) {
    SpeedAdjustor target, first, second;
    first.SetMainDrive(&target);
    second.SetMainDrive(&target);
    EXPECT_EQ(target.CurSpeed(), 2);
    target.AddSpeedDriveSpeed(1);
    EXPECT_EQ(first.CurSpeed(), 2);
    EXPECT_EQ(target.CurSpeed(), 4);
    second.SetMainDrive(nullptr);
    EXPECT_EQ(second.CurSpeed(), 1);
    EXPECT_EQ(target.CurSpeed(), 2);
    first.SetMainDrive(nullptr);
    EXPECT_EQ(target.CurSpeed(), 1);
    EXPECT_FALSE(target.IsDriven());
}

TEST_F(RecordTest, TubesFitTheirRows) {
    CupSizeVConfig skin;
    skin.id = NewSkinUIControl::I().cupSkinControl.CurUseSkinId();
    skin.horMinGap = 10;
    skin.capW = 120, skin.capH = 60;
    skin.cupOffsetSp = {{{4, 1}}, {{2, 1}}};
    skin.fourWaterAngle = {90, 84, 78, 71};
    skin.fifWaterAngle = {90, 85, 80, 76, 69};
    ConfigMgr::Instance().dicCupSizeV.Put(skin.id, skin);
    CupSizeAdpatSystem& sizes = Board().cupSizeAdpatSystem;
    sizes.RefreshCupSkin();
    EXPECT_EQ(sizes.GetCupRankGap(1), 0.25f);
    EXPECT_EQ(sizes.GetCupRankGap(9), 0.5f);
    EXPECT_EQ(sizes.GetCurCupRot(4, 1), 84);
    EXPECT_EQ(sizes.GetCurCupRot(5, 1), 85);

    struct Case {
        const char* shows;
        std::vector<int> rows;
        float rowHeight, width;
        int cupsPerRow;
        float cupWidth;
    };
    for (const Case& c :
         {Case{"as wide as the row allows", {5, 5}, 800, 900, 5, 900 / (0.5f * 4 + 5) / (1 - 20 / 168.f)},
          Case{"at most 640 high", {2, 2}, 800, 900, 2, 168}, Case{"a low row", {2, 2}, 320, 900, 2, 84},
          Case{"three rows", {4, 4, 4}, 400, 900, 4, 105}, Case{"three narrow rows", {4, 4, 4}, 400, 200, 4, 50}}) {
        level.cups = c.rows;
        sizes.SetCurCupSizeV(c.rowHeight, c.width, c.cupsPerRow);
        EXPECT_NEAR(sizes.cupHcupW_value.CurValue02(), c.cupWidth, 0.01f) << c.shows;
        EXPECT_NEAR(sizes.cupHcupW_value.CurValue01(), c.cupWidth * 640 / 168, 0.01f) << c.shows;
        EXPECT_NEAR(sizes.cupCapWH_value.CurValue01() / sizes.cupCapWH_value.CurValue02(), 2, 0.001f) << c.shows;
    }
    ConfigMgr::Instance().dicCupSizeV.Remove(skin.id);
}

}  // namespace
}  // namespace DrombPuzzle
