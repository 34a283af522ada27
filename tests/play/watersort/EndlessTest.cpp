// The endless mode: a full tube goes, a new one comes. A run may be left and gone on with.
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/endless/EndlessLevelControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/home/HomeMenuUICtrl.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

EndlessLevelControl& Mode() { return EndlessLevelControl::I(); }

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
    bool Enter() {
        return TapWhenReady("btnEndLessModel") && WaitUntil([] { return Mode().isInModelState; }) && WaitForBoard();
    }
    static bool Rests() { return AtRest() && Cups().curInComingCups.empty(); }
    /// Pours whatever fits, full runs first, until that many tubes are done. Deals anew where nothing goes.
    bool Complete(int tubes) {
        const int goal = Mode().curComCupNum() + tubes;
        for (int pours = 0; pours < 60 * tubes; ++pours) {
            if (!WaitUntil(Rests)) return ADD_FAILURE() << "the tubes never come to rest", false;
            if (Mode().curComCupNum() >= goal) return true;
            const auto step = BestPour();
            if (!step) return ADD_FAILURE() << "stuck after " << Mode().curComCupNum(), false;
            if (!Pour(*step)) return ADD_FAILURE() << "pour " << step->from << " to " << step->to, false;
        }
        return false;
    }
    /// Looks a few pours ahead for a full tube.
    static std::optional<IStep> BestPour() {
        struct Way { Tubes board; IStep first; };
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
    player.Wait(0.2f);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << player.Errors();
    ASSERT_TRUE(player.Enter()) << player.Errors();
    EXPECT_EQ(Player::Board(), board) << "as it was when last nothing moved";
    EXPECT_EQ(Mode().curComCupNum(), 3);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
