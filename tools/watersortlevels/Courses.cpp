#include "tools/watersortlevels/Courses.h"

#include <cmath>
#include <numeric>
#include <set>

#include "engine/base/Texts.h"
#include "tools/watersortlevels/Deals.h"

namespace SortLevels {

using DrombPuzzle::DiffType;
using DrombPuzzle::LevelConfig;

namespace {

using enum Kind;

// --- courses ---

/// Ten levels that come again and again, each time a little longer. A letter is what a level is for: R a rainbow that
/// can't be lost, C a counter with two empty tubes, V covered, S small, H hard, K half of it corked, U without an empty
/// tube, M many tubes, F five layers, W two halves with their colours exchanged, X very hard.
struct Course {
    const char *file, *wave;
    int levels;
    double lost;    // more, or fewer, lost games than usual
    int fullGrown;  // the level from which on they get no longer
};
constexpr Course courses[] = {
    {"LevelAConfig", "RCKSWRUKMH", 200, -0.15, 200},  // calm, never very hard
    {"LevelBConfig", "SHRUHVWHKX", 200, 0, 60},       // in a hurry
    {"LevelCConfig", "SKFSHRUSKH", 200, 0, 400},      // short ones
    {"LevelDConfig", "RCVSHKUMWX", 400, 0, 160},
    {"LevelEConfig", "RMCMHKMWMX", 200, 0, 160},  // many tubes
    {"LevelFConfig", "RVSVHKVWVX", 200, 0, 160},  // mostly covered
    {"LevelGConfig", "RFSFHKFWFX", 200, 0, 160},  // mostly five layers
    {"LevelHConfig", "CWUHRSWXHX", 200, 0.1, 80},
    // what the server can choose: the usual course, easier, with other boards, and harder
    {"LevelD1Config", "RCVSHKUMWX", 300, -0.12, 220},
    {"LevelD2Config", "RCVSHKUMWX", 300, 0, 160},
    {"LevelD3Config", "RCVSHKUMWX", 300, 0.12, 110},
};
constexpr const char *fewMoves = "LevelDStepNumConfig", *withSkewers = "LevelDSConfig",
                     *allSkewers = "StickModelLevelDConfig";
constexpr int lessons = 10;  // how to play, the same in each course

struct Idea {
    Plan plan = {};
    DiffType type = DiffType::None;
    std::vector<int> colours = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12};
    bool isFood = false;
};

std::string Pick(std::initializer_list<const char*> words, int turn) {
    return words.begin()[static_cast<size_t>(turn) % words.size()];
}

Idea IdeaOf(const Course& course, int level) {
    const int turn = (level - 1) / 10;
    const double grown = std::min(1.0, static_cast<double>(level) / course.fullGrown);
    const auto grow = [&](int from, int to) {
        return from + static_cast<int>(std::lround(grown * (to - from))) - (grown == 1 ? turn % 2 : 0);
    };
    const auto lost = [&](Plan plan, double least, double most, double careful) {
        plan.least = std::clamp(least + course.lost, 0.0, 0.75), plan.most = std::clamp(most + course.lost, 0.1, 0.9);
        plan.careful = careful;
        return plan;
    };
    const double hard = 0.1 * grown;
    switch (course.wave[(level - 1) % 10]) {
        case 'R':
            return {.plan = {.word = Pick({"AABB", "ABBA", "AAAB", "AABC", "ABBC"}, turn),
                             .colours = grow(6, 10) - turn % 3}};
        case 'C':
            if (turn % 2)
                return {.plan = lost({.kind = Swapped, .colours = grow(5, 9) / 2 * 2, .empty = 2}, 0, 0.3, 0.1)};
            return {.plan =
                        lost({.word = Pick({"ABCD", "ABCB"}, turn / 2), .colours = grow(6, 10), .empty = 2, .swaps = 4},
                             0, 0.3, 0.1)};
        case 'V':
            return {
                .plan = {.word = Pick({"AABC", "ABCD", "ABBA", "ABCB"}, turn), .colours = grow(4, 6), .covered = true},
                .type = DiffType::Mask};
        case 'S':
            if (turn % 3 == 2)
                return {.plan = lost({.kind = Shuffled, .colours = grow(4, 5), .doubles = 1}, 0.3, 0.5, 0.1)};
            return {.plan = lost({.word = Pick({"ABBC", "ABAC", "ABCA"}, turn), .colours = grow(5, 7), .swaps = 2},
                                 0.2 + hard, 0.4 + hard, 0.1)};
        case 'H':
            return {
                .plan = lost({.word = Pick({"ABCD", "ABAC", "AABC", "ABCB"}, turn), .colours = grow(4, 7), .swaps = 2},
                             0.45 + hard, 0.6 + hard, 0.15),
                .type = DiffType::Diff};
        case 'K':
            return {.plan = lost({.word = Pick({"AABC", "ABCB", "ABBC"}, turn),
                                  .colours = grow(3, 5),
                                  .swaps = 1,
                                  .corked = grow(3, 6)},
                                 0, 0.3, 0.05)};
        case 'U': {
            Plan plan = lost({.kind = Shuffled, .colours = grow(5, 8), .empty = 0}, 0.25, 0.45, 0.15);
            plan.heights.assign(static_cast<size_t>(plan.colours) + 1, 4);  // the room of one tube, spread over several
            for (size_t i = 0; i < 4; ++i)
                --plan.heights[(i * static_cast<size_t>(2 + turn % 2) + 1) % plan.heights.size()];
            return {.plan = plan};
        }
        case 'M':
            if (turn % 2)
                return {.plan = {.word = Pick({"AAAB", "AABB"}, turn / 2), .colours = grow(9, 12)},
                        .type = DiffType::MutliCups};
            return {.plan = {.word = Pick({"ABCA", "ABBC", "ABCB"}, turn / 2),
                             .colours = grow(8, 11),
                             .empty = 3,
                             .swaps = 8,
                             .most = 0.2},
                    .type = DiffType::MutliCups};
        case 'F':
            return {.plan = lost({.word = Pick({"ABCBA", "AABBC", "ABCBD", "AABCB"}, turn),
                                  .colours = grow(4, 6),
                                  .swaps = turn % 3,
                                  .capacity = 5},
                                 turn % 3 * 0.2, turn % 3 * 0.2 + 0.2, 0.1),
                    .type = DiffType::FifWater};
        case 'W':
            return {.plan = lost({.kind = Swapped, .colours = grow(5, 9) / 2 * 2}, 0.2 + hard, 0.45 + hard, 0.15)};
        default:
            return {.plan = lost({.word = Pick({"ABCD", "ABCB"}, turn), .colours = grow(5, 8), .swaps = 2 + turn % 2},
                                 0.6 + hard, 0.75 + hard, 0.3),
                    .type = DiffType::SuperDiff};
    }
}

/// Skewers that one would eat: never the same piece three times in a row, all of a board after one or two recipes, and
/// either from the grill (odd kinds) or sweet.
Idea Skewers(int number) {
    static const std::vector<int> grill = {1, 3, 5, 7, 9, 11, 13, 15}, sweet = {2, 4, 6, 8, 10, 12, 14};
    const int place = (number - 1) % 10, turn = (number - 1) / 10, kinds = std::min(6, 4 + turn / 2);
    const std::string one = Pick({"ABAB", "ABBA", "AABB", "ABCB", "ABCA"}, number * 7 + turn);
    const std::string two = Pick({"ABAB ABCB", "ABBA ABAB", "ABCA ABBA", "ABCB ABBA", "AABB ABAB"}, number * 7 + turn);
    Idea idea{.colours = place % 2 ? sweet : grill, .isFood = true};
    const auto plates = [&](int colours, double least, double most, double careful) {
        return Plan{.kind = Plates, .word = two, .colours = colours, .least = least, .most = most, .careful = careful};
    };
    switch (place) {
        case 0: idea.plan = {.word = one, .colours = std::min(6, kinds + 1)}; break;
        case 2: idea.plan = {.word = one, .colours = 4, .corked = 2}; break;
        case 3: idea.plan = plates(std::min(6, kinds + 1), 0.2, 0.45, 0.05); break;
        case 4: idea.plan = plates(std::min(6, kinds + 1), 0.4, 0.65, 0.1), idea.type = DiffType::Diff; break;
        case 5: idea.plan = {.word = Pick({"ABCBA", "ABABA"}, turn), .colours = kinds, .capacity = 5}; break;
        case 8: idea.plan = plates(6, 0, 0.1, 0.05), idea.plan.empty = 2; break;
        case 9: idea.plan = plates(6, 0.5, 0.75, 0.15), idea.type = DiffType::SuperDiff; break;
        default: idea.plan = plates(kinds, 0.05, 0.3, 0.05);
    }
    return idea;
}

// --- rows ---

constexpr std::pair<int, int> alike[] = {{1, 4}, {1, 11}, {2, 4}, {6, 12}, {7, 9}, {10, 12}};  // to many eyes
constexpr int rainbow[] = {11, 1, 2, 3, 4, 6, 5, 7, 8, 9, 10, 12};

/// As many of the allowed colours, told apart as well as can be, others than last time.
std::vector<int> Palette(int count, const Idea& idea, const std::set<int>& before, Random& random) {
    std::vector<int> allowed = idea.colours, best;
    double most = -1e9;
    for (int tries = 0; tries < 300; ++tries) {
        std::shuffle(allowed.begin(), allowed.end(), random);
        std::set<int> seen;  // in tubes, the thirteenth food has the first colour again
        double worth = 0;
        for (int i = 0; i < count; ++i) {
            const int colour = allowed[static_cast<size_t>(i)];
            worth -= static_cast<double>(before.count(colour)) +
                     (!idea.isFood && (colour == 5 || colour == 8 || colour == 11));
            if (!seen.insert((colour - 1) % static_cast<int>(std::size(rainbow)) + 1).second) worth -= 100;
        }
        for (const auto& [one, other] : alike) worth -= seen.count(one) && seen.count(other) ? 10 : 0;
        if (worth > most) most = worth, best.assign(allowed.begin(), allowed.begin() + count);
    }
    const auto place = [](int colour) { return std::find(std::begin(rainbow), std::end(rainbow), colour); };
    if (!idea.isFood && idea.plan.kind != Shuffled) {
        std::sort(best.begin(), best.end(), [&](int a, int b) { return place(a) < place(b); });
        std::rotate(best.begin(), best.begin() + Below(random, count), best.end());  // a pattern may come again
    }
    return best;
}

std::vector<std::string> Texts(const Deal& deal, const std::vector<int>& palette) {
    std::vector<std::string> texts;
    for (const auto& tube : deal) {
        std::vector<std::string> layers;
        for (int kind : tube) layers.push_back(std::to_string(palette[static_cast<size_t>(kind - 1)]));
        texts.push_back(tube.empty() ? "#" : Join(layers, "/"));
    }
    return texts;
}

Deal ReadDeal(const LevelConfig& row) {
    Deal deal;
    for (const std::string& text : row.waters) {
        deal.emplace_back();
        for (const std::string& layer : Split(text, '/'))
            if (const auto colour = ParseInt(layer)) deal.back().push_back(*colour);
    }
    return deal;
}

std::set<int> KindsOf(const Deal& deal) {
    std::set<int> kinds;
    for (const auto& tube : deal) kinds.insert(tube.begin(), tube.end());
    return kinds;
}

MadeLevel LevelOf(int id, const Idea& idea, const LevelConfig* before, Random& random) {
    Judged judged;
    const Deal deal = BestDeal(idea.plan, random, judged);
    if (deal.empty()) return {};
    const int count = static_cast<int>(deal.size()), kinds = static_cast<int>(KindsOf(deal).size());
    LevelConfig row;
    row.id = id;
    row.cups = count <= 5 ? std::vector{count} : std::vector{(count + 1) / 2, count / 2};
    row.cpuLine = static_cast<int>(row.cups.size());
    row.cupWaterNum = idea.plan.capacity;
    row.waters = Texts(deal, Palette(kinds, idea, before ? KindsOf(ReadDeal(*before)) : std::set<int>(), random));
    row.Difficult = static_cast<int>(idea.type);
    row.diffType = idea.type <= DiffType::Mask ? row.Difficult : 0;
    row.passCoinNum = idea.type == DiffType::Diff        ? 40
                      : idea.type == DiffType::SuperDiff ? 60
                      : idea.type == DiffType::None      ? 20
                                                         : 30;
    row.savePortCoin = 5 + kinds;
    row.greatStepNum = judged.Pours();
    row.comStepNum = std::max(6, judged.usual - judged.Pours());  // nine of ten winners have enough
    if (idea.type == DiffType::TimeLimt) row.limitTime = (judged.usual * 5 / 2 + 19) / 10 * 10;
    return {row, judged.way};
}

/// A lesson with food in place of colours: from the grill, then sweet.
LevelConfig Cooked(LevelConfig row) {
    Deal deal = ReadDeal(row);
    std::map<int, int> kinds;
    for (const int colour : KindsOf(deal)) kinds.emplace(colour, 2 * static_cast<int>(kinds.size()) + 2 - row.id % 2);
    std::vector<int> palette(13);
    for (const auto& [colour, kind] : kinds) palette[static_cast<size_t>(colour) - 1] = kind;
    row.waters = Texts(deal, palette);
    return row;
}

/// A planned board; a tight one lets only eight of ten casual winners through.
MadeLevel Planned(const LevelConfig& row, bool isTight, Random& random) {
    const Judged judged = Judge(ToBoard(ReadDeal(row), row.cupWaterNum), random);
    MadeLevel level{row, judged.way};
    if (isTight && row.id > lessons)
        level.row.comStepNum = std::clamp(judged.most - row.greatStepNum, 2, std::max(2, row.comStepNum - 1));
    return level;
}

const Course* Find(const std::string& file) {
    const auto course =
        std::find_if(std::begin(courses), std::end(courses), [&](const auto& each) { return file == each.file; });
    return course == std::end(courses) ? nullptr : course;
}

}  // namespace

std::vector<std::string> CourseNames() {
    std::vector<std::string> names = {fewMoves, withSkewers, allSkewers};
    for (const Course& course : courses)
        if (std::string_view(course.file) != "LevelDConfig") names.emplace_back(course.file);
    return names;
}

int CourseLength(const std::string& file) {
    if (const Course* course = Find(file)) return course->levels;
    return file == fewMoves || file == withSkewers ? 300 : file == allSkewers ? 200 : 0;
}

MadeLevel MakeLevel(const std::string& file, int level, const LevelRows& planned, const LevelConfig* before) {
    uint64_t seed = static_cast<uint64_t>(level);
    for (const char letter : file) seed = seed * 31 + static_cast<uint64_t>(letter);
    Random random(seed);
    const auto known = planned.find(level);
    const bool isLesson = level <= lessons;
    const bool isSkewer = file == withSkewers && !isLesson && level % 5 == 4;  // the plain ones of the usual course
    if (known != planned.end() && (isLesson || file == fewMoves || (file == withSkewers && !isSkewer)))
        return Planned(file == allSkewers ? Cooked(known->second) : known->second, file == fewMoves, random);
    if (const Course* course = Find(file)) return LevelOf(level, IdeaOf(*course, level), before, random);

    Idea idea = Skewers(isSkewer ? level / 5 : level);
    if (isSkewer || level % 10 == 9) idea.type = DiffType::Stick;
    if (file == allSkewers && level % 10 == 7) idea.type = DiffType::TimeLimt;
    return LevelOf(level, idea, before, random);
}

}  // namespace SortLevels
