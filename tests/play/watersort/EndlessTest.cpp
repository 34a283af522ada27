// The endless mode: a full tube goes, a new one comes. A run may be left and gone on with.
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/data/DataManagerPool.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endless/EndlessLevelControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/endless/EndLessTLevelControl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

EndlessLevelControl& EndlessMode() { return EndlessLevelControl::I(); }

struct Runner : Player {
    explicit Runner(Vec2 screen = {720, 1280}) : Player(screen) {}
    /// Home with the progress that opens the mode.
    bool UnlockMode() {
        if (!OpenGame() || !StartLevel()) return false;
        const int level = ConfigMgr::Instance().settingConfig.endlessLevelShowCon + 1;
        Levels().SetCurLevelIndex(level);
        Levels().SetCurMaxLevelIndex(level);
        EndlessLevelFactory::Instance().OnNewLevel();
        NormalLevelControl::I().ExitModel(true, false);
        return WaitFor("btnOK", 60);
    }
    bool ReadNews() {
        return TapUntil("btnOK", [&] { return !Find("btnOK"); });
    }
    bool Enter() {
        return TapWhenReady("btnEndLessModel") && WaitUntil([] { return EndlessMode().isInModelState; }) &&
               WaitForBoard();
    }
    static bool Rests() { return AtRest() && Cups().curInComingCups.empty(); }
    /// Pours whatever fits, full runs first, until that many tubes are done. Deals anew where nothing goes.
    bool Complete(int tubes) {
        const int goal = EndlessMode().curComCupNum() + tubes;
        for (int pours = 0; pours < 60 * tubes; ++pours) {
            if (!WaitUntil(Rests)) return ADD_FAILURE() << "the tubes never come to rest", false;
            if (EndlessMode().curComCupNum() >= goal) return true;
            const auto step = BestPour();
            if (!step) {
                if (!DealAnew())
                    return ADD_FAILURE() << "stuck after " << EndlessMode().curComCupNum() << " with "
                                         << EndlessMode().CurRestartTimes(),
                           false;
                continue;
            }
            if (!Pour(*step)) return ADD_FAILURE() << "pour " << step->from << " to " << step->to, false;
        }
        return false;
    }
    bool AskForReshuffle() {
        return TapUntil("btnRestart", [&] { return Find("EndlessRestartPopUI"); }) &&
               TapWhenReady("EndlessRestartPopUI/btnRestart");
    }
    bool Reshuffle() {
        const Tubes before = Board();
        return AskForReshuffle() && WaitUntil([&] { return Board() != before; }, 5);
    }
    bool DealAnew() {
        return Reshuffle() && WaitUntil([] { return !CupCtrl::Instance().isReRanking && Rests(); });
    }
    /// Looks a few pours ahead for a full tube.
    static std::optional<IStep> BestPour() {
        struct Way {
            Tubes board;
            IStep first;
        };
        std::vector<Way> ways{{Board(), {}}};
        std::set<Tubes> seen{Board()};
        std::optional<IStep> any;
        for (size_t next = 0; next < ways.size() && ways.size() < 20000; ++next) {
            const int count = static_cast<int>(ways[next].board.size());
            for (int from = 0; from < count; ++from)
                for (int to = 0; to < count; ++to) {
                    Way way = ways[next];
                    const int layers = UsefulPour(way.board, from, to, Capacity());
                    if (layers < 1) continue;
                    if (next == 0) way.first = {from, to};
                    if (!any) any = way.first;
                    Tube &source = way.board[static_cast<size_t>(from)], &target = way.board[static_cast<size_t>(to)];
                    for (int i = 0; i < layers; ++i) target.push_back(source.back()), source.pop_back();
                    if (IsFullOneColour(target, Capacity())) return way.first;
                    if (seen.insert(way.board).second) ways.push_back(std::move(way));
                }
        }
        return any;
    }
};

/// However hastily they are asked for, and though the phone hangs.
TEST(WaterSortEndless, EachReshuffleThatCountsIsDealt) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    constexpr int many = 20;
    EndlessMode().SetCurRestartTimes(many);
    const MainFunPropControl& prop = *MainFunUICtrl::Instance().rearrItemControl;
    const int held = prop.curHaveNum();
    int dealt = 0;
    player.onFrame = [&, last = Player::Board()]() mutable {
        if (Player::Board() != last) ++dealt, last = Player::Board();
    };
    EXPECT_TRUE(player.Reshuffle() && player.Reshuffle()) << "before the show of the first has ended";
    player.Wait(2);
    const auto button = player.PointOf(*prop.mainFunPropItem->gameObject->Find("btnDirecUseItem"));
    ASSERT_TRUE(button);
    ProcessControl::I().isVideoStickModel = true;  // no ad keeps the fingers off
    ASSERT_TRUE(player.AskForReshuffle());
    player.Wait(0.1f);
    player.TapAt(*button);
    for (const float seconds : {0.36f, 0.38f, 0.4f, 0.42f}) {
        player.Wait(3);
        ASSERT_TRUE(player.AskForReshuffle());
        player.Wait(seconds);
        player.TapIfSeen("btnRestart");
        player.Wait(0.3f);
        player.TapIfSeen("EndlessRestartPopUI/btnRestart");
        player.Wait(1);
        EXPECT_EQ(Clock::I().timeScale, 1) << "a window that came too late had left the game paused";
    }
    for (const float seconds : {0.5f, 2.f}) {
        player.frameSeconds = seconds;
        ASSERT_TRUE(player.AskForReshuffle());
        player.Wait(4);
        EXPECT_TRUE(player.PointOf(*Player::ObjectOf(0))) << "the board takes taps";
    }
    EXPECT_GT(dealt, 8);
    EXPECT_EQ(many - EndlessMode().CurRestartTimes() + held - prop.curHaveNum(), dealt);

    player.frameSeconds = 1 / 60.f;
    player.onFrame = {};
    const int left = EndlessMode().CurRestartTimes();
    ASSERT_TRUE(player.AskForReshuffle());
    player.Wait(0.2f);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.Enter()) << player.Errors();
    EXPECT_EQ(EndlessMode().CurRestartTimes(), left) << "the app ended while an ad was on";
    EXPECT_EQ(player.Errors(), "");
}

/// By luck. It had stood there for good, without taking taps, and a hint that chose it covered the whole screen.
TEST(WaterSortEndless, ATubeThatAReshuffleCompletesMakesRoom) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    ProcessControl::I().isVideoStickModel = true;  // no ads
    for (int deals = 0; deals < 60 && EndlessMode().curComCupNum() == 0; ++deals) {
        Tubes board(Player::Board().size());
        board[0] = {1, 1, 1, 2}, board[1] = {3, 1, 1, 1};
        Player::Cups().levelDataRecoder.UpdateLevelDatas(board);
        EndlessMode().SetCurRestartTimes(1);
        ASSERT_TRUE(player.AskForReshuffle());
        player.Wait(4);
    }
    EXPECT_EQ(EndlessMode().curComCupNum(), 1);
    EXPECT_TRUE(player.WaitUntil(Runner::Rests));
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortEndless, AKeptBoardWithoutADropBeginsAnew) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    EndlessMode().ExitModel(true, false);
    ASSERT_TRUE(player.WaitFor("btnEndLessModel"));
    auto& kept = GameFramework::DataManagerPool::GetModel<EndlessLevelManager>()->data;
    ASSERT_FALSE(kept.levelDataStr.empty());
    for (std::string& tube : kept.levelDataStr) tube = "#";
    ASSERT_TRUE(player.Enter()) << player.Errors();
    EXPECT_FALSE(Player::LayersByColour().empty());
}

/// Records are written at any moment. While its screen opens, and once that has closed, there is no board to be kept.
TEST(WaterSortEndless, ARunOutlivesSavesWithoutABoard) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    const Tubes board = Player::Board();
    EndlessMode().ExitModel(true, false);
    ASSERT_TRUE(player.WaitFor("btnEndLessModel"));
    player.onFrame = &GameFramework::DataManagerPool::SaveData;
    ASSERT_TRUE(player.Enter()) << player.Errors();
    EXPECT_EQ(Player::Board(), board);

    GameFramework::GameFrameEntry::BackToGameGameMenu();
    player.Wait(1);
    player.onFrame = {};
    ASSERT_TRUE(player.OpenGame() && player.Enter()) << player.Errors();
    EXPECT_EQ(Player::Board(), board) << "left for another game";
}

TEST(WaterSortEndless, TubesGoAndComeAndTheRunWaits) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("endless-unlock"));
    ASSERT_TRUE(player.TapWhenReady("btnOK"));
    ASSERT_TRUE(player.WaitFor("btnEndLessModel"));
    player.Wait(0.5f);
    EXPECT_TRUE(player.Shot("endless-entry"));
    ASSERT_TRUE(player.Enter()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("endless-board"));

    ASSERT_TRUE(player.Complete(3)) << player.Errors();
    EXPECT_TRUE(player.Shot("endless-three"));
    EXPECT_EQ(player.TextOf("texComCupNumAfter"), "3");
    const Tubes board = Player::Board();
    EndlessMode().run.data.curVirtualLevelIndex = ConfigMgr::Instance().settingConfig.endlessStartMaskR;
    EndlessMode().SaveCurLevelCups();
    Player::Levels().SaveSoon();
    player.Wait(0.2f);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << player.Errors();
    ASSERT_TRUE(player.Enter()) << player.Errors();
    EXPECT_EQ(Player::Board(), board) << "as it was when last nothing moved";
    EXPECT_TRUE(EndlessMode().IsMaskLevel()) << "the rest of that level comes covered, as it had begun";
    EXPECT_EQ(EndlessMode().curComCupNum(), 3);
    EXPECT_EQ(player.Errors(), "");
}

/// Pours badly, empty tubes first, until nothing goes any more. Now and then it takes a pour back.
bool GetStuck(Runner& player) {
    std::minstd_rand dice(11);
    CupItemControl& tubes = Player::Cups().itemControl;
    const auto& steps = MainFunUICtrl::Instance().revoItemControl;
    for (int pours = 0; pours < 600; ++pours) {
        const Tubes& board = Player::Board();
        if (pours > 60) {  // enough of good luck; with four colours alone he might go on for ever
            std::vector<std::string> next = {"1/5/9/2", "3/6/10/4", "7/11/8/12"};
            std::rotate(next.begin(), next.begin() + pours % 3, next.end());
            EndlessMode().run.data.nextLevelDatas = next;
        }
        std::vector<IStep> moves;
        for (int to = 0; to < static_cast<int>(board.size()); ++to)
            for (int from = 0; from < static_cast<int>(board.size()); ++from)
                if (UsefulPour(board, from, to, Player::Capacity()) > 0) {
                    if (board[static_cast<size_t>(to)].empty()) moves.assign(3, {from, to});
                    moves.push_back({from, to});
                }
        if (const auto step = tubes.GetNextStep(); !step)
            return true;
        else if (moves.empty())
            moves.push_back(*step);
        const IStep move = moves[dice() % moves.size()];
        if (!player.Pour(move)) return ADD_FAILURE() << "pour " << move.from << " to " << move.to, false;
        if (!player.WaitUntil(Runner::Rests)) return ADD_FAILURE() << "the tubes never come to rest", false;
        Tubes seen;
        tubes.GetCurCupDatas(seen);
        EXPECT_EQ(seen, board);
        const std::vector<int> rows = tubes.CupsPerRow();
        EXPECT_LE(std::abs(rows[0] - rows[1]), 1);
        if (pours % 7 != 3 || Player::Cups().levelDataRecoder.cupStepRecoder.empty() || !tubes.GetNextStep()) continue;
        steps->SetCurHaveNum(9);
        EXPECT_TRUE(player.UseProp(ItemType::Revoca)) << player.Errors();
    }
    return false;
}

/// Each is followed by two, and neither waits for the other.
TEST(WaterSortEndless, TwoTubesAreCompletedAtOnce) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews()) << player.Errors();
    SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    settings.endlessDoubR = 100;
    settings.endlessStartDoubR = 0;
    auto& kept = GameFramework::DataManagerPool::GetModel<EndlessLevelManager>()->data;
    const std::string three = "{0}_0/{0}_0/{0}_0/0_0", one = "{0}_0/0_0/0_0/0_0";
    kept.levelDataStr = {Format(three, 1), Format(one, 1), Format(three, 2), Format(one, 2)};
    kept.cups = {2, 2};
    ASSERT_TRUE(player.Enter()) << player.Errors();
    const Tubes start = Player::Board();
    ASSERT_TRUE(player.Pour({1, 0}) && player.Pour({3, 2})) << player.Errors();
    player.Wait(1);
    ASSERT_TRUE(player.WaitUntil(Runner::Rests, 10));
    EXPECT_EQ(EndlessMode().curComCupNum(), 2);
    EXPECT_EQ(Player::Board().size(), 6u);
    for (int pours = 0; pours < 2; ++pours) ASSERT_TRUE(player.UseProp(ItemType::Revoca)) << player.Errors();
    EXPECT_EQ(Player::Board(), start);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortEndless, TheBoardIsDealtAnew) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    const int left = EndlessMode().CurRestartTimes();
    ASSERT_TRUE(player.TapUntil("btnRestart", [&] { return player.Find("EndlessRestartPopUI"); }));
    player.Wait(0.5f);
    EXPECT_TRUE(player.Shot("endless-deal"));
    ASSERT_TRUE(player.TapWhenReady("btnBackGame"));
    EXPECT_EQ(EndlessMode().CurRestartTimes(), left);
    ASSERT_TRUE(player.DealAnew()) << player.Errors();
    EXPECT_EQ(EndlessMode().CurRestartTimes(), left - 1);
    ASSERT_TRUE(player.Complete(1)) << player.Errors();
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortEndless, CoinsComeAfterSomeTubes) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    auto& offer = AdControl::I().jyvEndlessInsertControlData;
    offer.isOpen = true;
    offer.firstInsertCon = 1;
    offer.perInsertCon = 2;
    ASSERT_TRUE(player.Complete(1) && player.UseProp(ItemType::Revoca)) << player.Errors();
    player.Wait(1);
    EXPECT_FALSE(player.Find("ComCupRewardUI")) << "a pour that is taken back completes nothing";
    ASSERT_TRUE(player.Complete(1) && player.WaitFor("ComCupRewardUI")) << player.Errors();
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.TapWhenReady("ComCupRewardUI/imgMask")) << "wherever it is tapped";
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("ComCupRewardUI"); }));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins) << "they were paid when they were shown";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortEndless, ARunEndsAndPaysOnce) {
    Runner player;
    ASSERT_TRUE(player.UnlockMode() && player.ReadNews() && player.Enter()) << player.Errors();
    EndlessMode().SetCurRestartTimes(0);
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(GetStuck(player)) << player.Errors();
    ASSERT_TRUE(player.WaitFor("EndLessEndUI", 20)) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("endless-over"));
    EXPECT_TRUE(player.PointOf(*player.Find("EndLessEndUI/btnNext"))) << "no advice for a run that is over";
    const int tubes = EndlessMode().curComCupNum();
    const int paid = tubes * ConfigMgr::Instance().settingConfig.endlessLevelLimTCoinP;
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + paid) << tubes;
    player.Wait(5);  // while it is read, records are saved
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << player.Errors();
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + paid) << "once";
    EXPECT_EQ(EndlessMode().MaxComCupNum(), tubes);
    ASSERT_TRUE(player.Enter()) << player.Errors();
    EXPECT_EQ(EndlessMode().curComCupNum(), 0) << "a new run";
    EXPECT_EQ(player.Errors(), "");
}

/// The other kind, which our table keeps for later: a few minutes against the clock, paid at their end.
TEST(WaterSortEndless, ARunAgainstTheClock) {
    Runner player;
    ASSERT_TRUE(player.OpenGame() && player.StartLevel()) << player.Errors();
    ProcessControl::I().curDyProcessConfig.endlessModelType = 1;
    EndLessTLevelControl& mode = EndLessTLevelControl::I();
    GameFramework::GameFrameEntry::GetModule<GameFramework::MineGameLogicModule>()->RegisterLogicCtr(mode, true);
    const int level = ConfigMgr::Instance().settingConfig.endlessLevelShowCon + 1;
    Player::Levels().SetCurLevelIndex(level);
    Player::Levels().SetCurMaxLevelIndex(level);
    EndlessLevelFactory::Instance().OnNewLevel();
    NormalLevelControl::I().ExitModel(true, false);
    ASSERT_TRUE(player.WaitFor("btnOK", 60) && player.ReadNews()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("btnEndLessLevelModel") && player.WaitUntil([&] { return mode.isInModelState; }) &&
                player.WaitForBoard())
        << player.Errors();
    player.Wait(2);
    EXPECT_TRUE(player.Shot("endless-clock"));
    for (int pours = 0; pours < 60 && mode.curComCupNum() == 0; ++pours) {
        ASSERT_TRUE(player.WaitUntil(Runner::Rests));
        const auto step = Runner::BestPour();
        ASSERT_TRUE(step && player.Pour(*step));
    }
    ASSERT_TRUE(player.WaitUntil(Runner::Rests)) << "a pour may fill two tubes, one after the other";
    const int tubes = mode.curComCupNum(), coins = Player::Levels().CurCoinNum();
    EXPECT_GT(tubes, 0);
    EXPECT_EQ(mode.MaxComCupNum(), tubes) << "also for whoever leaves now";
    ASSERT_TRUE(player.WaitUntil([&] { return mode.curLevelTimeCount() == 1; }, 600));
    Player::Cups().isReRanking = true;
    player.Wait(2);
    EXPECT_TRUE(mode.isInModelState) << "the clock stands while the board is dealt anew";
    Player::Cups().isReRanking = false;
    ASSERT_TRUE(player.WaitUntil([&] { return player.Find("GameSettle_EndLessUI"); })) << "time runs out";
    player.Wait(1.5f);
    EXPECT_TRUE(player.Shot("endless-clock-over"));
    EXPECT_EQ(mode.MaxComCupNum(), tubes);
    EXPECT_GT(Player::Levels().CurCoinNum(), coins);
    ASSERT_TRUE(player.TapWhenReady("GameSettle_EndLessUI/btnNext") ||
                player.TapWhenReady("GameSettle_EndLessUI/btnClose"));
    EXPECT_TRUE(player.WaitFor("btnStart", 30)) << player.Errors();

    EndLessTLevelData& open = GameFramework::DataManagerPool::GetModel<EndLessTLevelManager>()->data;
    open.curTimeCount = 1;
    ASSERT_TRUE(player.TapWhenReady("EndLessEndUI/btnNext")) << "all runs are paid once more";
    player.Wait(2);
    EXPECT_FALSE(player.Find("btnEndLessLevelModel")) << "closed for some hours";
    open.lastEndTimeStamp += int64_t{30} * 24 * 3600 * 1000;
    EXPECT_TRUE(player.WaitFor("btnEndLessLevelModel")) << "the clock had been a month ahead when it closed";
}

}  // namespace
