#include "tools/packinglevels/Curve.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Maths.h"

namespace Proj_Sarn::Levels {

namespace {

/// What a level is for. `Idea` shows something new; `Small` is one drawer; `Feast` is large and without any catch.
enum class Mood : int { Idea, Calm, Some, Hard, Small, Feast };

struct Step {
    Mood mood;
    std::vector<const char*> shelves;  // these take turns
    std::vector<int> sized;            // kinds of more than one cell; the first must occur
    int units = 4, least = 2, most = 6;
    Belt belt = Belt::Mixed;
    bool inCabinet = false;
    Challenge challenge = Challenge::None;
};

/// "5h/32": shelves from the bottom up; a digit is a drawer's width, h two high, d four deep, s two deep, else 1 and 3.
std::vector<std::vector<Cell>> Shelves(const char* text) {
    std::vector<std::vector<Cell>> shelves(1);
    for (; *text; ++text) {
        if (*text == '/')
            shelves.emplace_back();
        else if (*text == 'h')
            shelves.back().back().y = 2;
        else if (*text == 'd')
            shelves.back().back().z = 4;
        else if (*text == 's')
            shelves.back().back().z = 2;
        else
            shelves.back().push_back({*text - '0', 1, 3});
    }
    return shelves;
}

/// The first ten teach; after that every ten levels have the same moods, with one new idea each.
Step StepOf(int number) {
    using enum Mood;
    switch (number) {
        case 1: return {Calm, {"5s"}, {}, 2, 5, 5};
        case 2: return {Calm, {"5"}, {}, 5, 3, 3};
        case 3: return {Calm, {"5s/32"}, {}, 5, 3, 6};
        case 4: return {Idea, {"4/4s"}, {butter}, 3, 2, 6, Belt::BulkyFirst};
        case 5: return {Some, {"5/32"}, {butter}, 5};
        case 6: return {Feast, {"5/23/32"}, {}, 6, 5, 9};
        case 7: return {Idea, {"5h"}, {milk}, 5, 2, 6, Belt::BulkyFirst};
        case 8: return {Some, {"5h/32"}, {juice, butter}, 5, 3, 6, Belt::Mixed, false, Challenge::Group};
        case 9: return {Small, {"5h"}, {butter, milk}, 4, 2, 6, Belt::SmallFirst};
        case 10: return {Feast, {"32/5/23"}, {}, 6, 5, 9, Belt::Mixed, true};
    }
    static const int fresh[] = {0, cucumber, juice, fish, cake, melon, fish, cucumber, cake, melon};
    static const char* shown[] = {"", "3/32", "2h1h2h", "32/5s", "4s/5", "4h", "5s/32/5s", "5d/32", "4hd", "5hd"};
    const int decade = (number - 1) / 10 % 10, place = number % 10;
    const size_t idea = static_cast<size_t>(std::max(decade, 1));
    std::vector<int> known = {butter, milk, juice};
    for (size_t d = 1; d < idea; ++d)
        if (std::find(known.begin(), known.end(), fresh[d]) == known.end()) known.push_back(fresh[d]);
    std::vector<int> now = known;
    now.insert(now.begin(), fresh[idea]);
    const bool inCabinet = place == 3 || place == 8 || (place == 0 && decade % 2 == 0), late = decade > 1;
    const Challenge drawer = decade == 1 ? Challenge::Drawer : Challenge::Chain;
    switch (place) {
        case 1: return {Idea, {shown[idea]}, {fresh[idea]}, 5, 2, 6, Belt::BulkyFirst};
        case 2: return {Some, {"5h/32", "3h2/5", "5/3h2", "32h/23"}, now, 5, 2, 6, Belt::Mixed, false, drawer};
        case 3:
            return {Some,     {"5h/23", "3h2h/5", "5/5h", late ? "2h1h2h/5" : "3h2/32"}, known, 5, 2, 6, Belt::Mixed,
                    inCabinet};
        case 4: return {Hard, {"5h/32/23", "3h2/2h3", "5h/5/32", "3h2h/32"}, now, 5, 2, 6, Belt::SmallFirst};
        case 5:
            return {Calm,  {"5/32", "23/32", "2d3d/5", "5/5s/23", "212/5"},  {}, 6, 3, 6, Belt::Mixed,
                    false, decade % 2 ? Challenge::Group : Challenge::Drawer};
        case 6: return {Some, {"2h3/5s/5", "5h/32", late ? "2h1h2/32" : "3h2/32", "5s/5h"}, known, 5};
        case 7: return {Hard, {"5h/3h2", "5h/32/5s", late ? "21h2/5h" : "5h/23", "3h2/5/2h3"}, now, 5};
        case 8:
            return {Some, {"5/32/23", "5d/32", "32/5/5s"}, {butter, cucumber}, 6, 2, 6, Belt::BulkyFirst, inCabinet};
        case 9: return {Small, {"4hd", "5h", "5hd", "4h"}, known, 4, 2, 6, Belt::SmallFirst};
        default:
            return {Feast,    {"5/5/5", "5d/23/32", "32/5/23", "32/32/32", "212/5/32"}, {}, 7, 5, 9, Belt::Mixed,
                    inCabinet};
    }
}

/// How much two levels feel alike: the same drawers, the same sizes, the same things.
float Alike(const Made& a, const Made& b) {
    const auto has = [](const Made& made, auto same) {
        return std::any_of(made.level.groups.begin(), made.level.groups.end(), same);
    };
    float things = 0, sizes = 0, either = 0;
    for (const Box& group : a.level.groups)
        things += has(b, [&](const Box& other) { return other.kind == group.kind; }) ? 1 : 0;
    for (int size = units - 1; size < cabinet; ++size) {  // all units are one size
        const auto same = [&](const Box& group) { return std::max(group.kind % cabinet, units - 1) == size; };
        const bool inA = has(a, same), inB = has(b, same);
        sizes += inA && inB, either += inA || inB;
    }
    return (a.shelves == b.shelves ? 0.4f : 0) + 0.3f * things / static_cast<float>(a.level.groups.size()) +
           0.3f * sizes / std::max(either, 1.f);
}

float Outside(float value, float least, float most) {
    return value < least ? least - value : value > most ? value - most : 0;
}

float Cost(const Made& made, const Step& step, const std::vector<Made>& before) {
    const Score& score = made.score;
    const float far = std::min(static_cast<float>(made.level.number) / 100, 1.f);
    // By mood: how far somebody gets who takes the belt as it comes, and what it costs to put that right.
    const Vec2 jams[] = {{0.97f, 1},
                         {1, 1},
                         {0.93f - 0.03f * far, 0.97f},
                         {0.87f - 0.08f * far, 0.94f - 0.06f * far},
                         {0.88f - 0.08f * far, 0.95f - 0.04f * far},
                         {1, 1}};
    const Vec2 recalls[] = {{0, 1}, {0, 0}, {1, 4}, {2 + 2 * far, 5 + 4 * far}, {1, 4 + 2 * far}, {0, 0}};
    const auto mood = static_cast<size_t>(step.mood);
    float cost = 60 * Outside(score.greedy, jams[mood].x, jams[mood].y) +
                 0.5f * Outside(score.greedyRecalls, recalls[mood].x, recalls[mood].y);
    cost += 100 * (1 - score.tidy);  // who thinks first is never stuck
    cost += 0.3f * Outside(score.carelessRecalls, 0, 10) + 30 * score.lost + 10 * Outside(score.luck, 0.6f, 1) +
            20 * Outside(score.worst, 0.7f, 1);
    const float groups = static_cast<float>(made.level.groups.size());
    cost += 8 * groups / static_cast<float>(made.level.Things());  // few and long strokes
    std::vector<int> seen(kinds.size(), 0);
    float sized = 0;
    for (const Box& group : made.level.groups) {
        cost += seen[static_cast<size_t>(group.kind)]++ ? 1.5f : 0;
        sized += kinds[static_cast<size_t>(group.kind)].Volume() > 1;
    }
    const auto different = std::count_if(seen.begin(), seen.end(), [](int count) { return count > 0; });
    if (made.level.number > 2 && different < 3) cost += 100;  // the shop offers skins for three of them
    cost += 2 * Outside(groups, 0, 8);
    if (!step.sized.empty()) {
        if (!seen[static_cast<size_t>(step.sized[0] + (step.inCabinet ? cabinet : 0))]) cost += 6;
        cost += 6 * Outside(sized / groups, 0.2f, 0.6f);
    }
    for (size_t i = 0; i < 5 && i < before.size(); ++i)
        cost += 4 / static_cast<float>(i + 1) * Alike(made, before[before.size() - 1 - i]);
    return cost;
}

std::vector<int> DrawKinds(const Step& step, Rng& rng) {
    std::vector<int> plain(units);
    std::iota(plain.begin(), plain.end(), 0);
    std::shuffle(plain.begin(), plain.end(), rng);
    std::vector<int> drawn(plain.begin(), plain.begin() + step.units);
    for (size_t i = 0; i < step.sized.size(); ++i)
        if (!i || Pick(rng, 2)) drawn.push_back(step.sized[i]);
    std::sort(drawn.begin(), drawn.end());
    drawn.erase(std::unique(drawn.begin(), drawn.end()), drawn.end());
    if (step.inCabinet)
        for (int& kind : drawn) kind += cabinet;
    return drawn;
}

}  // namespace

Made Best(int number, const std::vector<Made>& before, int candidates, Rng& rng) {
    const Step step = StepOf(number);
    const auto cheaper = [](const Made& a, const Made& b) { return a.cost < b.cost; };
    std::vector<Made> best;  // judged again with more runs
    for (int made = 0, tries = 0; made < candidates && tries < candidates * 40; ++tries) {
        Made next;
        next.challenge = step.challenge;
        next.shelves = step.shelves[static_cast<size_t>((number - 1) / 10 + tries % 2) % step.shelves.size()];
        if (!Make(
                rng,
                {Shelves(next.shelves.c_str()), DrawKinds(step, rng), step.least, step.most, step.belt, step.inCabinet},
                next.level))
            continue;
        ++made;
        next.level.number = number;
        next.score = Judge(next.level, static_cast<unsigned>(number), 8);
        next.cost = Cost(next, step, before);
        best.insert(std::upper_bound(best.begin(), best.end(), next, cheaper), next);
        if (best.size() > 5) best.pop_back();
    }
    for (Made& each : best) {
        each.score = Judge(each.level, static_cast<unsigned>(number) + 1000, 60);
        each.cost = Cost(each, step, before);
    }
    return *std::min_element(best.begin(), best.end(), cheaper);
}

}  // namespace Proj_Sarn::Levels
