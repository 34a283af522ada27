// The water-sort game as a person plays it: by taps, from the launcher on. The solver chooses the pours.
#include "engine/scene/Scenes.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/SortSearch.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/modes/LevelControl.h"
#include "tests/play/PlayDriver.h"

using namespace DrombPuzzle;

namespace {

class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    bool OpenGame() { return WaitFor("WaterSort") && (Wait(1), Tap("WaterSort")) && WaitFor("btnStart", 30); }
    bool StartLevel() {
        return WaitUntil([&] { return Find("btnStart") && PointOf(*Find("btnStart")); }) && Tap("btnStart") && WaitForBoard();
    }
    bool WaitForBoard() {
        return WaitUntil([] { return LevelControl::I().levelLoadCom && CupCtrl::Instance().itemControl.CheckAllCupIsIdel(); }, 30);
    }

    const Tubes& Board() const { return CupCtrl::Instance().levelDataRecoder.curCupDatas; }
    bool TapTube(int index) {
        CupItemCtrl* tube = CupCtrl::Instance().itemControl.GetCupItemCtrlByIndex(index);
        const auto* view = tube ? dynamic_cast<const UI::MainMenu::CupItem*>(tube->m_cupItem.Get()) : nullptr;
        const auto point = view && view->gameObject ? PointOf(*view->gameObject) : std::nullopt;
        if (point) TapAt(*point);
        return point.has_value();
    }
    bool Pour(IStep step) {
        const Tubes before = Board();
        if (!TapTube(step.from)) return false;
        Wait(0.2f);
        return TapTube(step.to) && (Wait(0.1f), Board() != before);
    }

    /// Pours until the result shows.
    bool Solve(const std::function<void(int step)>& atStep = {}) {
        SortSearch search(Board(), CupCtrl::Instance().levelLoader.CurCupWaterNum());
        while (!search.Run(1'000'000)) {}
        if (!search.Found()) return false;
        int count = 0;
        for (const IStep& step : search.Path()) {
            if (!Pour(step)) return false;
            if (atStep) atStep(count++);
            if (!WaitUntil([] { return CupCtrl::Instance().itemControl.CheckWaterOperateIsOver(); })) return false;
        }
        return WaitFor("btnNext");
    }
};

TEST(WaterSort, FirstLevels) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Wait(2);
    player.Shot("watersort-home");
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    player.Wait(1);
    player.Shot("watersort-level1");
    const int coins = LevelControl::I().CurCoinNum();
    ASSERT_TRUE(player.Solve([&](int step) {
        player.Wait(0.5f);
        if (step < 2) player.Shot("watersort-pour" + std::to_string(step + 1));
    })) << player.Errors();
    player.Wait(1.5f);
    player.Shot("watersort-result");
    EXPECT_GT(LevelControl::I().CurCoinNum(), coins);
    ASSERT_TRUE(player.Tap("btnNext"));
    player.Wait(3);
    player.Shot("watersort-home2");
    EXPECT_EQ(LevelControl::I().CurLevelIndex(), 2);
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    player.Wait(1);
    player.Shot("watersort-level2");
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
