#include "engine/base/Random.h"
#include "games/watersort/board/SortArithmetic.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

Tubes Deal(Random& random, int colours, int capacity, int emptyTubes) {
    std::vector<int> layers;
    for (int colour = 1; colour <= colours; ++colour) layers.insert(layers.end(), static_cast<size_t>(capacity), colour);
    for (size_t i = layers.size(); i > 1; --i) std::swap(layers[i - 1], layers[static_cast<size_t>(random.Range(0, static_cast<int>(i) - 1))]);
    Tubes tubes;
    for (auto at = layers.begin(); at != layers.end(); at += capacity) tubes.emplace_back(at, at + capacity);
    tubes.resize(tubes.size() + static_cast<size_t>(emptyTubes));
    return tubes;
}

bool Sorted(const Tubes& tubes, int capacity) {
    return std::all_of(tubes.begin(), tubes.end(), [&](const auto& tube) {
        return tube.empty() || (static_cast<int>(tube.size()) == capacity && std::count(tube.begin(), tube.end(), tube[0]) == capacity);
    });
}

TEST(SortSearch, Boards) {
    struct Case {
        const char* shows;
        Tubes tubes;
        bool bottom, found;
        int depth;      // -1: any
        size_t path;
    };
    for (const Case& c : {
             Case{"sorted already", {{1, 1, 1, 1}, {}}, false, true, 0, 0},
             Case{"one pour is missing", {{1, 1, 1}, {1}}, false, true, 1, 1},
             Case{"no pour at all", {{1, 2, 1, 2}, {2, 1, 2, 1}}, false, false, -1, 0},
             Case{"a pour, but no way", {{1, 2, 1, 2}, {2, 1, 2, 1}, {4, 3}, {3}}, false, false, -1, 1},
             Case{"a run that doesn't fit whole stays", {{2, 1, 1, 1}, {2, 2, 1}}, false, false, -1, 0},
             Case{"only from the bottom", {{1, 2, 2, 2}, {1, 1, 1}, {2}}, true, true, -1, 2}}) {
        SortSearch search(c.tubes, 4, c.bottom);
        while (!search.Run(100)) {}
        EXPECT_EQ(search.Found(), c.found) << c.shows;
        EXPECT_EQ(search.Path().size(), c.path) << c.shows;
        if (c.depth >= 0) EXPECT_EQ(search.Depth(), c.depth) << c.shows;
    }
    EXPECT_THROW(SortSearch({{100}}, 4), std::out_of_range);
}

// Each way that is found must really sort the board, pour by pour, and the search must end on hopeless boards, too.
TEST(SortSearch, RandomDealsEndSoonAndAreReallySolved) {
    Random random(99);
    struct Kind { int colours, capacity, emptyTubes, most; };
    for (const Kind& kind : {Kind{12, 4, 2, 8000}, Kind{12, 4, 1, 8000}, Kind{11, 5, 2, 15000}}) {
        int worst = 0, solved = 0;
        for (int i = 0; i < 200; ++i) {
            Tubes tubes = Deal(random, kind.colours, kind.capacity, kind.emptyTubes);
            SortSearch search(tubes, kind.capacity);
            while (!search.Run(SortArithmetic::PoursAFrame)) {}
            worst = std::max(worst, search.Evaluated());
            if (!search.Found()) continue;
            ++solved;
            for (const IStep& step : search.Path()) {
                const int layers = UsefulPour(tubes, step.from, step.to, kind.capacity);
                ASSERT_GT(layers, 0);
                auto& from = tubes[static_cast<size_t>(step.from)];
                auto& to = tubes[static_cast<size_t>(step.to)];
                to.insert(to.end(), static_cast<size_t>(layers), from.back());
                from.resize(from.size() - static_cast<size_t>(layers));
            }
            EXPECT_TRUE(Sorted(tubes, kind.capacity));
        }
        std::printf("%d colours, %d layers, %d empty: %d of 200 solvable, at most %d pours evaluated\n", kind.colours, kind.capacity,
                    kind.emptyTubes, solved, worst);
        EXPECT_LE(worst, kind.most);
    }
}

TEST(SortArithmetic, ANewerQuestionReplacesTheOlder) {
    Random random(3);
    SortArithmetic solver;
    int first = 0, second = 0;
    // Twelve colours with one empty tube take more than one frame.
    Tubes hard = Deal(random, 12, 4, 2);
    solver.GetSolution(hard, 4, [&](const IStep*, bool, int) { ++first; }, false);
    const bool answeredAtOnce = first > 0;
    solver.GetSolution({{1, 1, 1}, {1}}, 4, [&](const IStep* step, bool found, int depth) {
        ++second;
        EXPECT_TRUE(found);
        EXPECT_EQ(depth, 1);
        EXPECT_EQ(step->from + step->to, 1);
    }, false);
    for (int i = 0; i < 100; ++i) RoutineScheduler::StepEndOfFrame();
    EXPECT_EQ(second, 1);
    EXPECT_EQ(first, answeredAtOnce ? 1 : 0);
}

}  // namespace
}  // namespace DrombPuzzle
