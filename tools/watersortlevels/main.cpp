// Deals levels of the water-sort game anew: watersortlevels <file> [first] [last]
//
// The others stay as they stand in the file: the first three hundred were planned, in waves of ten.
// Each level is dealt at random many times over, solved, and played by a clumsy player; the deal whose share of lost
// games comes nearest to the plan is kept. The same program always writes the same levels.

#include <cstdio>
#include <fstream>
#include <map>

#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "games/watersort/board/SortSearch.h"

using namespace DrombPuzzle;

namespace {

constexpr int Capacity = 4;
constexpr int MostColours = 12;

struct LevelRow {
    int id = 0, unlockLvCon = 0, cpuLine = 0;
    std::vector<int> cups;
    int cupWaterNum = Capacity;
    std::vector<std::string> waters;
    int Difficult = 0, limitTime = 0, levelDiffId = 0, passCoinNum = 0, savePortCoin = 0, greatStepNum = 0,
        diffType = 0, comStepNum = 0;
    FIELDS(id, unlockLvCon, cpuLine, cups, cupWaterNum, waters, Difficult, limitTime, levelDiffId, passCoinNum,
           savePortCoin, greatStepNum, diffType, comStepNum)
};

/// What a level shall be like: its colours, its empty tubes, and how often a clumsy player gets stuck in it.
struct Plan {
    int colours, emptyTubes;
    float lost;
    int diffType;  // the label that the player sees: 0 none, 1 hard, 2 very hard, 3 covered
};
constexpr int Covered = 3;  // only the uppermost colours are seen

Plan PlanOf(int level) {
    struct Stage {
        int from, colours;
    };
    static constexpr Stage stages[] = {{1, 1},  {2, 2},  {3, 3},  {6, 4},    {11, 5},   {21, 6},
                                       {36, 7}, {56, 8}, {81, 9}, {111, 10}, {146, 11}, {186, 12}};
    const Stage* stage = stages;
    for (const Stage& each : stages)
        if (level >= each.from) stage = &each;
    Plan plan{stage->colours, level < 3 ? 1 : 2, 0.25f + 0.45f * std::min(1.f, static_cast<float>(level) / 200), 0};
    // A wave of ten levels: a hard one at its crest, a breather after it.
    const int inWave = level % 10;
    if (level > 10 && inWave == 0)
        plan = {std::min(MostColours, plan.colours + 1), 2, plan.lost + 0.25f, level % 50 == 0 ? 2 : 1};
    if (level > 10 && inWave == 1) plan.colours -= 1, plan.lost = 0.1f;
    if (level > 10 && inWave == 5) plan.lost += 0.12f, plan.diffType = level > 30 ? 1 : 0;
    if (level > 20 && inWave == 7) plan.colours -= 1, plan.lost = 0.15f, plan.diffType = Covered;
    return plan;
}

/// Colours that look alike to many players who see red and green poorly.
constexpr std::pair<int, int> alike[] = {{1, 4}, {1, 11}, {2, 4}, {6, 12}, {7, 9}, {10, 12}};

constexpr int bright[] = {1, 2, 3, 4, 6, 7, 9, 10, 12};

/// All colours in random order; of those that look alike, one comes late, so that only levels of many colours need
/// both. A new player meets the bright ones first.
std::vector<int> Palette(Random& random, int level) {
    std::vector<int> palette(MostColours);
    std::iota(palette.begin(), palette.end(), 1);
    for (size_t i = palette.size(); i > 1; --i)
        std::swap(palette[i - 1], palette[static_cast<size_t>(random.Range(0, static_cast<int>(i) - 1))]);
    const auto isBright = [](int colour) { return std::count(std::begin(bright), std::end(bright), colour) > 0; };
    if (level <= 20) std::stable_partition(palette.begin(), palette.end(), isBright);
    std::vector<int> clear, late;
    for (int colour : palette) {
        const bool clash = std::any_of(std::begin(alike), std::end(alike), [&](auto pair) {
            const int other = pair.first == colour ? pair.second : pair.second == colour ? pair.first : 0;
            return std::find(clear.begin(), clear.end(), other) != clear.end();
        });
        (clash ? late : clear).push_back(colour);
    }
    clear.insert(clear.end(), late.begin(), late.end());
    return clear;
}

Tubes Deal(Random& random, const Plan& plan, int level) {
    const std::vector<int> palette = Palette(random, level);
    std::vector<int> layers;
    for (int i = 0; i < plan.colours; ++i) layers.insert(layers.end(), Capacity, palette[static_cast<size_t>(i)]);
    for (size_t i = layers.size(); i > 1; --i)
        std::swap(layers[i - 1], layers[static_cast<size_t>(random.Range(0, static_cast<int>(i) - 1))]);
    Tubes tubes;
    for (auto at = layers.begin(); at != layers.end(); at += Capacity) tubes.emplace_back(at, at + Capacity);
    tubes.resize(tubes.size() + static_cast<size_t>(plan.emptyTubes));
    return tubes;
}

bool OneColour(const std::vector<int>& tube) {
    return std::count(tube.begin(), tube.end(), tube.front()) == static_cast<ptrdiff_t>(tube.size());
}

/// The share of games that somebody loses who pours at random whatever looks useful.
float LostGames(Random& random, const Tubes& start) {
    constexpr int games = 60;
    int lost = 0;
    for (int game = 0; game < games; ++game) {
        Tubes tubes = start;
        for (int pours = 0;; ++pours) {
            std::vector<IStep> steps;
            bool sorted = true;
            for (int s = 0; s < static_cast<int>(tubes.size()); ++s) {
                const auto& tube = tubes[static_cast<size_t>(s)];
                sorted = sorted && (tube.empty() || (tube.size() == Capacity && OneColour(tube)));
                for (int t = 0; t < static_cast<int>(tubes.size()); ++t)
                    if (UsefulPour(tubes, s, t, Capacity)) steps.push_back({s, t});
            }
            if (sorted) break;
            if (steps.empty() || pours > 300) {
                ++lost;
                break;
            }
            const IStep step = steps[static_cast<size_t>(random.Range(0, static_cast<int>(steps.size()) - 1))];
            auto& from = tubes[static_cast<size_t>(step.from)];
            const int moved = UsefulPour(tubes, step.from, step.to, Capacity);
            tubes[static_cast<size_t>(step.to)].insert(tubes[static_cast<size_t>(step.to)].end(),
                                                       static_cast<size_t>(moved), from.back());
            from.resize(from.size() - static_cast<size_t>(moved));
        }
    }
    return static_cast<float>(lost) / games;
}

Tubes BestDeal(int level, const Plan& plan) {
    if (level == 1) return {{2, 2, 2}, {2}};  // one pour: the first level explains itself
    if (level == 2) return {{7, 7, 10, 10}, {10, 10, 7, 7}, {}};
    if (level == 3) return {{3, 3, 1, 1}, {1, 7, 1, 7}, {7, 7, 3, 3}, {}, {}};
    Random random(static_cast<uint64_t>(level) * 7919);
    Tubes best;
    float bestMiss = 2;
    for (int tries = 0; tries < 40; ++tries) {
        Tubes tubes = Deal(random, plan, level);
        if (std::any_of(tubes.begin(), tubes.end(), [](const auto& tube) { return !tube.empty() && OneColour(tube); }))
            continue;
        const float miss = std::abs(LostGames(random, tubes) - plan.lost);
        if (miss >= bestMiss) continue;
        SortSearch search(tubes, Capacity);
        while (!search.Run(10000)) {}
        if (!search.Found()) continue;
        best = std::move(tubes), bestMiss = miss;
    }
    return best;
}

LevelRow RowOf(int level) {
    const Plan plan = PlanOf(level);
    const Tubes tubes = BestDeal(level, plan);
    const int count = static_cast<int>(tubes.size());
    LevelRow row;
    row.id = level;
    if (count <= 5)
        row.cups = {count};
    else
        row.cups = {(count + 1) / 2, count / 2};
    row.cpuLine = static_cast<int>(row.cups.size());
    for (const auto& tube : tubes) {
        std::vector<std::string> layers;
        for (int colour : tube) layers.push_back(std::to_string(colour));
        row.waters.push_back(tube.empty() ? "#" : Join(layers, "/"));
    }
    row.diffType = row.Difficult = plan.diffType;
    row.passCoinNum = 20 + 10 * std::min(plan.diffType, 2);
    row.savePortCoin = 5 + plan.colours;
    row.greatStepNum = static_cast<int>(FindShortWay(tubes, Capacity, 300).size());
    row.comStepNum = row.greatStepNum + std::max(2, row.greatStepNum / (plan.diffType == Covered ? 1 : 4));
    return row;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 2) return 2;
    const int first = argc > 2 ? ParseInt(argv[2]).value_or(0) : 301;
    const int last = argc > 3 ? ParseInt(argv[3]).value_or(0) : 400;
    std::map<int, std::string> rows;
    std::ifstream old(argv[1]);
    for (std::string line; std::getline(old, line);) {
        if (EndsWith(line, ",")) line.pop_back();
        if (LevelRow row; StartsWith(line, "{\"id\"") && FromJson(line, row)) rows[row.id] = line;
    }
    for (int level = first; level <= last; ++level) {
        const LevelRow row = RowOf(level);
        if (row.waters.empty() || row.greatStepNum == 0) {
            std::fprintf(stderr, "level %d: no deal fits its plan\n", level);
            return 1;
        }
        rows[level] = ToJson(row);
    }
    std::ofstream file(argv[1]);
    file << "{\"Datas\":[\n";
    for (const auto& [level, row] : rows) file << row << (level < rows.rbegin()->first ? ",\n" : "\n");
    file << "]}\n";
    return file.good() ? 0 : 1;
}
