#include "engine/base/Random.h"
#include "games/watersort/board/SortSearch.h"
#include "games/watersort/data/ProcessControl.h"
#include "tests/games/watersort/board/BoardFixture.h"

namespace DrombPuzzle {
namespace {

using PourTest = BoardFixture;

Tubes Deal(Random& random, int colours, int capacity) {
    std::vector<int> layers;
    for (int colour = 1; colour <= colours; ++colour)
        layers.insert(layers.end(), static_cast<size_t>(capacity), colour);
    std::shuffle(layers.begin(), layers.end(), std::mt19937_64(random.Next()));
    Tubes board;
    for (auto at = layers.begin(); at != layers.end(); at += capacity) board.emplace_back(at, at + capacity);
    board.resize(board.size() + 2);
    return board;
}

struct TimedTap {
    float at;
    int tube;
};

/// Taps for a whole way: pours overlap wherever their tubes are free.
std::vector<TimedTap> Schedule(Tubes board, const std::vector<IStep>& way, int capacity, Tubes& end) {
    std::vector<float> freeAt(board.size(), 0);
    std::vector<TimedTap> taps;
    float next = 0;
    for (const IStep& step : way) {
        Tube &from = board[static_cast<size_t>(step.from)], &to = board[static_cast<size_t>(step.to)];
        const int count = std::min(RunLength(from), capacity - static_cast<int>(to.size()));
        next = std::max({next, freeAt[static_cast<size_t>(step.from)], freeAt[static_cast<size_t>(step.to)]});
        taps.push_back({next, step.from});
        taps.push_back({next + 0.05f, step.to});
        const float over = next + 2.5f + 0.5f * static_cast<float>(count);
        freeAt[static_cast<size_t>(step.from)] = freeAt[static_cast<size_t>(step.to)] = over;
        next += 0.6f;
        EXPECT_TRUE(Apply(board, {step.from, step.to, count, from.back()}));
    }
    end = board;
    return taps;
}

TEST_F(PourTest, TheSameTapsGiveTheSameBoardAtAnyFrameRate) {
    Random random(11);
    for (int round = 0; round < 4; ++round) {
        const Tubes start = Deal(random, 8, 4);
        SortSearch search(start, 4);
        while (!search.Run(10000)) {}
        ASSERT_TRUE(search.Found());
        Tubes end;
        const std::vector<TimedTap> taps = Schedule(start, search.Path(), 4, end);
        for (float framesASecond : {15.f, 30.f, 60.f, 120.f}) {
            SCOPED_TRACE(framesASecond);
            Load(start);
            ASSERT_EQ(Record(), start);
            float now = 0;
            size_t next = 0;
            bool paused = false;
            while (next < taps.size() || now < taps.back().at + 6) {
                while (next < taps.size() && taps[next].at <= now) Tap(taps[next++].tube);
                if (!paused && next > taps.size() / 2) {  // a pause in the middle of a pour changes nothing
                    paused = true;
                    Clock::I().timeScale = 0;
                    Run(2, framesASecond);
                    Clock::I().timeScale = 1;
                }
                Frame(1 / framesASecond);
                now += 1 / framesASecond;
                ASSERT_EQ(LayersByColour(Record()), LayersByColour(start)) << "at " << now;
            }
            EXPECT_EQ(Record(), end);
            EXPECT_TRUE(LevelControl::I().levelCom);
            ExpectViewsMatch();
            for (const auto& cup : Board().itemControl.cupItemCtrls) {
                const auto* view = dynamic_cast<const FakeCup*>(cup->m_cupItem.Get());
                EXPECT_EQ(view->capShown, !cup->IsEmptyCup());
                EXPECT_EQ(view->completions, cup->IsEmptyCup() ? 0 : 1) << cup->cupItemData.index;
            }
        }
    }
}

TEST_F(PourTest, WildTapsNeverLoseALayerOrATube) {
    Random random(3);
    for (int round = 0; round < 30; ++round) {
        const Tubes start = Deal(random, 5, 4);
        Load(start);
        for (int tap = 0; tap < 300; ++tap) {
            Tap(random.Range(0, static_cast<int>(start.size()) - 1));
            Ref<CupItemCtrl>& selected = Board().itemControl.CurSelectCupItem;
            if (selected && random.Chance(0.1f)) {  // as props do that want all tubes in their places
                selected->isResetCup = true;
                selected = nullptr;
            }
            for (int frames = random.Range(0, 12); frames > 0; --frames) Frame(1 / 30.f);
            ASSERT_EQ(LayersByColour(Record()), LayersByColour(start));
            if (tap % 100 == 99) {
                Board().ResetAllCups();  // in the middle of whatever goes on
                if (!LevelControl::I().levelCom) ASSERT_EQ(Record(), start);
            }
        }
        if (CupItemCtrl* lifted = Board().itemControl.CurSelectCupItem.Get()) lifted->isResetCup = true;
        Run(8, 30);
        ExpectViewsMatch();
    }
}

TEST_F(PourTest, Taps) {
    struct Case {
        const char* shows;
        Tubes before;
        std::vector<int> taps;
        Tubes after;
    };
    for (const Case& c : {
             Case{"the whole run into an empty tube", {{1, 2, 2}, {}}, {0, 1}, {{1}, {2, 2}}},
             Case{"only what fits", {{1, 2, 2, 2}, {1, 1, 2}}, {0, 1}, {{1, 2, 2}, {1, 1, 2, 2}}},
             Case{"another colour is refused, and the tube goes down", {{1}, {2}}, {0, 1}, {{1}, {2}}},
             Case{"a second tap puts the tube down", {{1}, {1}}, {0, 0}, {{1}, {1}}},
             Case{"an empty tube isn't lifted", {{}, {1}}, {0, 1}, {{}, {1}}},
             Case{"a complete tube takes no part", {{1, 1, 1, 1}, {}}, {0, 1}, {{1, 1, 1, 1}, {}}},
         }) {
        SCOPED_TRACE(c.shows);
        Load(c.before);
        for (int tube : c.taps) {
            Tap(tube);
            Run(0.3f);
        }
        Run(4);
        EXPECT_EQ(Record(), c.after);
        if (CupItemCtrl* lifted = Board().itemControl.CurSelectCupItem.Get()) lifted->isResetCup = true;
        Run(0.5f);
        ExpectViewsMatch();
    }
}

TEST_F(PourTest, Drags) {
    ProcessControl::I().curProcessData.isOpenDragPush = true;
    const auto run = [](const std::function<void()>& action) {
        if (const auto bound = action) bound();
    };
    struct Case {
        const char* shows;
        int releasedOver;
        Tubes after;
        bool staysLifted;
    };
    for (const Case& c : {Case{"a tap, however long, lifts the tube", 0, {{1, 2}, {}}, true},
                          Case{"a drag pours", 1, {{1}, {2}}, false}}) {
        SCOPED_TRACE(c.shows);
        Load({{1, 2}, {}});
        run(Cup(0).m_cupItem->onClickDown);
        Run(0.5f);
        if (c.releasedOver != 0) Board().itemControl.CurEnterCupItem = &Cup(c.releasedOver);
        run(Cup(0).m_cupItem->onClickUp);
        if (c.releasedOver == 0) run(Cup(0).m_cupItem->onClick);  // in the same frame
        Run(4);
        EXPECT_EQ(Record(), c.after);
        EXPECT_EQ(Board().itemControl.CurSelectCupItem == &Cup(0), c.staysLifted);
        if (!c.staysLifted) continue;
        run(Cup(0).m_cupItem->onClickDown);
        run(Cup(0).m_cupItem->onClickUp);
        run(Cup(0).m_cupItem->onClick);
        Run(0.5f);
        EXPECT_FALSE(Board().itemControl.CurSelectCupItem) << "the next tap puts it down";
    }
    ProcessControl::Drop();
}

TEST_F(PourTest, TwoSourcesFillOneTarget) {
    Load({{1, 2}, {3, 2}, {2}, {4}});
    Tap(0);
    Run(0.2f);
    Tap(2);
    Run(0.2f);
    Tap(1);
    Run(0.2f);
    Tap(2);
    Run(0.3f);
    EXPECT_EQ(Record(), (Tubes{{1}, {3}, {2, 2, 2}, {4}}));
    Run(4);
    ExpectViewsMatch();
}

TEST_F(PourTest, QuickTapsAtAnyMomentOfAPourLeaveNoTubeWaiting) {
    for (int frames = 0; frames < 90; ++frames) {
        SCOPED_TRACE(frames);
        Load({{1, 2}, {2}, {3, 2}, {}});
        Tap(0);
        Run(0.2f);
        Tap(1);
        for (int i = 0; i < frames; ++i) Frame(1 / 60.f);
        for (int tube : {2, 1, 3}) {  // while the second source still rises
            Tap(tube);
            Frame(1 / 60.f);
        }
        Run(5);
        if (CupItemCtrl* lifted = Board().itemControl.CurSelectCupItem.Get()) lifted->isResetCup = true;
        Run(0.1f);
        ExpectViewsMatch();
    }
}

TEST_F(PourTest, TheResultComesAlsoWhenTheLastSourceIsStillOnItsWayHome) {
    Load({{1, 1}, {1, 1}});
    Tap(0);
    Run(0.3f);
    Tap(1);
    while (Cup(0).cupStateCtrl->curCupState() != CupState::PushOver) Frame(1 / 60.f);
    Board().StartCheckLvComAfterComCup(1);  // an ad has covered the game while the cap's time ran out
    Run(0.1f);
    EXPECT_FALSE(Board().itemControl.CheckWaterOperateIsOver());
    EXPECT_TRUE(Board().isHaveComing);
}

TEST_F(PourTest, TheFaucetDrainsTheBottomOnce) {
    TapItemControl& faucet = *MainFunUICtrl::Instance().tapItemControl;
    Load({{2, 2, 1}, {3, 2}, {4, 3}});
    faucet.isUsing = true;
    faucet.haveTapOpera = false;
    Tap(0);
    Run(0.3f);
    Tap(1);
    Run(5);
    EXPECT_EQ(Record(), (Tubes{{1}, {3, 2, 2, 2}, {4, 3}}));
    EXPECT_FALSE(faucet.isUsing);
    EXPECT_EQ(Cup(0).pushWaterStrategy->CurPushWaterType(), PushWaterType::NormalPush);
    ExpectViewsMatch();
}

}  // namespace
}  // namespace DrombPuzzle
