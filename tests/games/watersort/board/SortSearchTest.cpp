#include "engine/base/Random.h"
#include "games/watersort/board/SortArithmetic.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

Tubes Deal(Random& random, int colours, int capacity, int emptyTubes) {
    std::vector<int> layers;
    for (int colour = 1; colour <= colours; ++colour)
        layers.insert(layers.end(), static_cast<size_t>(capacity), colour);
    for (size_t i = layers.size(); i > 1; --i)
        std::swap(layers[i - 1], layers[static_cast<size_t>(random.Range(0, static_cast<int>(i) - 1))]);
    Tubes tubes;
    for (auto at = layers.begin(); at != layers.end(); at += capacity) tubes.emplace_back(at, at + capacity);
    tubes.resize(tubes.size() + static_cast<size_t>(emptyTubes));
    return tubes;
}

bool Sorted(const Tubes& tubes, int capacity) {
    return std::all_of(tubes.begin(), tubes.end(), [&](const auto& tube) {
        return tube.empty() ||
               (static_cast<int>(tube.size()) == capacity && std::count(tube.begin(), tube.end(), tube[0]) == capacity);
    });
}

TEST(SortSearch, Boards) {
    struct Case {
        const char* shows;
        Tubes tubes;
        bool bottom, found;
        int depth;  // -1: any
        size_t path;
    };
    for (const Case& c : {Case{"sorted already", {{1, 1, 1, 1}, {}}, false, true, 0, 0},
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

/// The search as simple as it can be: it remembers nothing and leaves nothing out.
class PlainSearch {
public:
    PlainSearch(Tubes tubes, int capacity) : tubes(std::move(tubes)), capacity(capacity) {}
    std::vector<IStep> path;
    int tries = 0;

    /// False where there is no way, and after too many tries.
    bool Run(int most) {
        if (Sorted(tubes, capacity)) return true;
        std::vector<int> sources, targets;
        Order(sources, targets);
        for (int source : sources)
            for (int target : targets) {
                const int layers = UsefulPour(tubes, source, target, capacity);
                if (layers == 0 || ++tries > most) continue;
                const Tubes before = tubes;
                auto& from = tubes[size_t(source)];
                tubes[size_t(target)].insert(tubes[size_t(target)].end(), size_t(layers), from.back());
                from.resize(from.size() - size_t(layers));
                path.push_back({source, target});
                if (Run(most)) return true;
                path.pop_back();
                tubes = before;
            }
        return false;
    }

private:
    void Order(std::vector<int>& sources, std::vector<int>& targets) const {
        std::map<int, int> score;
        for (const auto& tube : tubes) {
            if (Sorted({tube}, capacity)) continue;
            int worth = capacity;
            for (size_t i = tube.size(); i-- > 0;) {
                score[tube[i]] += worth;
                if (i + 1 == tube.size() || tube[i] != tube[i + 1]) --worth;
            }
        }
        std::vector<std::pair<int, int>> asSource, asTarget;  // less weight first, so negative; then the place
        for (int place = 0; place < int(tubes.size()); ++place) {
            const auto& tube = tubes[size_t(place)];
            const int size = int(tube.size());
            const bool pure = std::count(tube.begin(), tube.end(), size ? tube[0] : 0) == size;
            int source = 500, target = 0, sum = 0;
            for (size_t i = tube.size(); i-- > 0;) sum += score[tube[i]], target = sum, source += sum;
            if (pure) source = 1000 * size, target = 9999 * size;
            if (size >= capacity) source = pure ? -65535 : sum, target = -65535;
            if (size == 0) source = -65535, target = 5000;
            asSource.emplace_back(-source, place);
            asTarget.emplace_back(-target, place);
        }
        std::sort(asSource.begin(), asSource.end());
        std::sort(asTarget.begin(), asTarget.end());
        for (const auto& [weight, place] : asSource) sources.push_back(place);
        for (const auto& [weight, place] : asTarget) targets.push_back(place);
    }
    Tubes tubes;
    int capacity;
};

// What the search leaves out must never change its answer.
TEST(SortSearch, FindsTheWayOfThePlainSearch) {
    Random random(4242);
    int solvable = 0, hopeless = 0;
    for (int i = 0; i < 3000; ++i) {
        const int capacity = random.Range(3, 5);
        Tubes tubes = Deal(random, random.Range(2, 9), capacity, random.Range(1, 2));
        if (i % 4 == 0)  // one colour for two tubes
            for (Tube& tube : tubes) std::replace(tube.begin(), tube.end(), 2, 1);
        PlainSearch plain(tubes, capacity);
        const bool found = plain.Run(50000);
        if (plain.tries > 50000) continue;
        SortSearch search(tubes, capacity);
        while (!search.Run(1000)) {}
        ASSERT_EQ(search.Found(), found) << "board " << i;
        ++(found ? solvable : hopeless);
        if (!found) continue;
        ASSERT_EQ(search.Path().size(), plain.path.size()) << "board " << i;
        for (size_t step = 0; step < plain.path.size(); ++step) {
            ASSERT_EQ(search.Path()[step].from, plain.path[step].from) << "board " << i;
            ASSERT_EQ(search.Path()[step].to, plain.path[step].to) << "board " << i;
        }
    }
    EXPECT_GT(solvable, 1000);
    EXPECT_GT(hopeless, 500);
}

// Each way that is found must really sort the board, pour by pour, and hopeless boards must be given up soon, too.
TEST(SortSearch, RandomDealsEndSoonAndAreReallySolved) {
    struct Kind {
        int colours, capacity, emptyTubes, most;
    };
    for (const Kind& kind : {Kind{12, 4, 2, 8000}, Kind{12, 4, 1, 8000}, Kind{11, 5, 2, 15000}}) {
        int worst = 0, solved = 0, deals = 0;
        for (uint64_t seed = 1; seed <= 7; ++seed) {
            Random random(seed);
            for (int i = 0; i < 200; ++i, ++deals) {
                Tubes tubes = Deal(random, kind.colours, kind.capacity, kind.emptyTubes);
                SortSearch search(tubes, kind.capacity);
                while (!search.Run(SortArithmetic::PoursAFrame)) {}
                worst = std::max(worst, search.Evaluated());
                if (!search.Found()) continue;
                ++solved;
                for (const IStep& step : search.Path()) {
                    const int layers = UsefulPour(tubes, step.from, step.to, kind.capacity);
                    ASSERT_GT(layers, 0);
                    auto& from = tubes[size_t(step.from)];
                    auto& to = tubes[size_t(step.to)];
                    to.insert(to.end(), size_t(layers), from.back());
                    from.resize(from.size() - size_t(layers));
                }
                EXPECT_TRUE(Sorted(tubes, kind.capacity));
            }
        }
        std::printf("%d colours, %d layers, %d empty: %d of %d solvable, at most %d pours evaluated\n", kind.colours,
                    kind.capacity, kind.emptyTubes, solved, deals, worst);
        EXPECT_LE(worst, kind.most);
    }
}

TEST(SortArithmetic, ANewerQuestionReplacesTheOlder) {
    Random random(3);
    SortArithmetic solver;
    int first = 0, second = 0;
    // Twelve colours with one empty tube take more than one frame.
    Tubes hard = Deal(random, 12, 4, 2);
    solver.GetSolution(
        hard, 4, [&](const IStep*, bool, int) { ++first; }, false);
    const bool answeredAtOnce = first > 0;
    solver.GetSolution(
        {{1, 1, 1}, {1}}, 4,
        [&](const IStep* step, bool found, int depth) {
            ++second;
            EXPECT_TRUE(found);
            EXPECT_EQ(depth, 1);
            EXPECT_EQ(step->from + step->to, 1);
        },
        false);
    for (int i = 0; i < 100; ++i) RoutineScheduler::StepEndOfFrame();
    EXPECT_EQ(second, 1);
    EXPECT_EQ(first, answeredAtOnce ? 1 : 0);
}

}  // namespace
}  // namespace DrombPuzzle
