#include "tools/parkinglevels/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"

namespace ParkingLevels {

namespace {

using engine::Lerp;

float Between(float easy, float hard, float difficulty) { return Lerp(easy, hard, std::clamp(difficulty, 0.f, 1.f)); }

/// The smallest board that can hold its cars, as deep as phones leave room for: so cars are seen largest. A feast has
/// more of them than its recipe says.
void FitBoard(LevelIdea& idea) {
    Recipe& recipe = idea.recipe;
    const float fullest = idea.feast ? 0.7f : 0.92f;
    const float length = float(recipe.small * 3 + recipe.middle * 4 + recipe.large * 6) /
                         float(recipe.small + recipe.middle + recipe.large);
    // Who waits until people are far away finds a moment for a bus in the middle, too.
    const int least = idea.knot ? 11 : idea.beforeBus && idea.people ? 8 + 3 * idea.people : 6;
    for (recipe.width = least; recipe.width < 17; ++recipe.width) {
        recipe.height = std::min(Grid::MostDeep - 2, int(std::lround(float(recipe.width) * 1.5f)) + 2);
        int room = (idea.knot ? -80 : 0) - recipe.width * recipe.pavement;
        for (const auto& row : GroundPlan(idea.plan, recipe.width, recipe.height))
            room += int(std::count(row.begin(), row.end(), '#'));
        if (idea.hedges & (LevelIdea::Left | LevelIdea::Right)) room -= recipe.height;
        if (idea.hedges & (LevelIdea::Far | LevelIdea::Near)) room -= recipe.width;
        if (float(recipe.cars) * 2 * length <= fullest * float(room)) break;
    }
    recipe.mask = GroundPlan(idea.plan, recipe.width, recipe.height);
}

void AimFor(LevelIdea& idea, float difficulty) {
    const int sides = std::popcount(unsigned(idea.hedges));
    const float cars = float(idea.recipe.cars);
    Aim& aim = idea.aim;
    aim.search = sides == 0   ? Between(1.15f, 2, difficulty)
                 : sides == 1 ? Between(1.5f, 2.8f, difficulty)
                              : Between(2.1f, 2.8f, difficulty);
    aim.tightest = std::min(6.f, aim.search * 1.9f);
    aim.rounds = std::round(sides == 0   ? Between(2, 5, difficulty)
                            : sides == 1 ? Between(3, 7, difficulty)
                                         : Between(5, 8, difficulty));
    aim.free = std::max(2.f, std::round(cars * (sides == 0   ? Between(0.5f, 0.28f, difficulty)
                                                : sides == 1 ? Between(0.35f, 0.16f, difficulty)
                                                             : 0.13f)));
    aim.backward = std::round(cars * 0.18f);
}

void Hedges(Layout& layout, int sides) {
    const int from = sides & LevelIdea::Left ? 1 : 0, to = layout.width - (sides & LevelIdea::Right ? 1 : 0);
    if (sides & LevelIdea::Left) layout.hedges.push_back({{0, 0}, layout.height, false});
    if (sides & LevelIdea::Right) layout.hedges.push_back({{layout.width - 1, 0}, layout.height, false});
    if (sides & LevelIdea::Far) layout.hedges.push_back({{from, 0}, to - from, true});
    if (sides & LevelIdea::Near) layout.hedges.push_back({{from, layout.height - 1}, to - from, true});
}

/// To and fro along the near edge. Two walk together, two steps apart so that a finger can choose one: toward each
/// other, or each on half of the way, they would hardly ever leave a gap for who gives people room.
void AddWalks(Layout& layout, const LevelIdea& idea) {
    const int left = idea.hedges & LevelIdea::Left ? 1 : 0,
              right = layout.width - (idea.hedges & LevelIdea::Right ? 2 : 1);
    for (int i = 0; i < idea.people; ++i) {
        const int y = layout.height - 1 - i;
        layout.walks.push_back({{left + 2 * i, y}, {right - 2 * (idea.people - 1 - i), y}});
    }
}

/// Takes away empty rows and columns along open sides: no lane changes, and all is seen larger. A board narrower than
/// its two roads would look lost.
void Crop(Layout& layout) {
    if (!layout.walks.empty()) return;
    int left = 0, right = 0, top = 0, bottom = 0;  // rows and columns of hedges
    for (const Hedge& hedge : layout.hedges)
        (hedge.across ? (hedge.at.y == 0 ? top : bottom) : (hedge.at.x == 0 ? left : right)) = 1;
    const auto empty = [&](int x0, int y0, int x1, int y1) {
        const Grid grid(layout);
        for (int y = y0; y < y1; ++y)
            for (int x = x0; x < x1; ++x)
                if (!grid.Empty(x, y)) return false;
        return true;
    };
    const auto shorten = [&](bool across) {
        for (Hedge& hedge : layout.hedges)
            if (hedge.across == across) --hedge.length;
        --(across ? layout.width : layout.height);
    };
    const auto shift = [&](int dx, int dy) {
        for (Car& car : layout.cars) car.x -= dx, car.y -= dy;
        for (Cell& cone : layout.cones) cone.x -= dx, cone.y -= dy;
        for (Hedge& hedge : layout.hedges) (hedge.across ? hedge.at.y : hedge.at.x) -= hedge.across ? dy : dx;
        shorten(dx != 0);
    };
    constexpr int roads = 6;
    while (!left && layout.width > roads && empty(0, top, 1, layout.height - bottom)) shift(1, 0);
    while (!top && empty(left, 0, layout.width - right, 1)) shift(0, 1);
    while (!right && layout.width > roads && empty(layout.width - 1, top, layout.width, layout.height - bottom))
        shorten(true);
    while (!bottom && empty(left, layout.height - 1, layout.width - right, layout.height)) shorten(false);
}

/// Openings in a hedge as wide as a lane, each closed by two barriers, where most cars gain a way out. The board can be
/// emptied without them: a short cut, never a trap.
void AddGate(Layout& layout) {
    const auto freeCars = [](const Layout& board) {
        const Grid grid(board);
        int count = 0;
        for (int car = 0; car < grid.Count(); ++car) count += grid.CanLeave(car);
        return count;
    };
    int most = 0;
    Layout best;
    for (size_t i = 0; i < layout.hedges.size(); ++i)
        for (int at = 1; at + 3 <= layout.hedges[i].length; ++at) {
            const Hedge hedge = layout.hedges[i];
            const auto cell = [&](int along) {
                return Cell{hedge.at.x + (hedge.across ? along : 0), hedge.at.y + (hedge.across ? 0 : along)};
            };
            Layout open = layout;
            open.hedges[i].length = at;
            open.hedges.push_back({cell(at + 2), hedge.length - at - 2, hedge.across});
            int gain = 4 * freeCars(open);
            for (const Car& car : layout.cars)
                gain += car.across != hedge.across && (hedge.across ? car.x == cell(at).x : car.y == cell(at).y);
            open.barriers.push_back(cell(at)), open.barriers.push_back(cell(at + 1));
            if (gain > most) most = gain, best = open;
        }
    if (most > 0) layout = best;
}

}  // namespace

LevelIdea LevelIdea::Of(int level) {
    static constexpr float wave[] = {-0.22f, -0.08f, 0, 0.12f, -0.3f, 0, 0.05f, 0.08f, 0.22f, -0.2f};
    static constexpr int fewHedges[] = {1, 1, 0, 1, 0, 1, 0, 1, 1, 0}, moreHedges[] = {1, 0, 1, 2, 0, 1, 0, 1, 2, 0};
    static constexpr int oneSide[] = {Right, Far, Right, Far, Left},
                         twoSides[] = {Far | Right, Far | Left, Near | Right};
    static constexpr const char* plans[] = {"full",   "alley",  "yard", "full",   "cross",
                                            "street", "blocks", "full", "diamond"};
    static constexpr int firstCars[] = {0, 0, 0, 0, 5, 6, 7, 9, 10, 11, 10};

    LevelIdea idea;
    const int place = (level - 1) % 10, block = (level - 1) / 10;
    const float difficulty = 0.1f + 0.8f * std::pow(float(level) / 100, 0.6f) + wave[place] * (level > 10 ? 1 : 0.4f);
    /// An idea has its own ten levels, afterwards it comes now and then.
    const auto has = [&](int from, std::initializer_list<int> places) {
        return level >= from &&
               (level - from < 10 ? std::count(places.begin(), places.end(), place) > 0 : (level * 7 + from) % 10 < 3);
    };

    const int sides = level <= 10 ? 0 : level <= 30 ? fewHedges[place] : moreHedges[place];
    idea.hedges = sides == 2 ? twoSides[level % 3] : sides == 1 ? oneSide[level % 5] : 0;
    idea.plan = level < 6 ? "full" : plans[level % 9];
    Recipe& recipe = idea.recipe;
    recipe.cars = level <= 10 ? firstCars[level] : int(std::lround(Between(7, 30, difficulty)));
    recipe.across = std::array{0.5f, 0.3f, 0.7f}[size_t(level % 3)];
    if (level % 4 == 0 && level > 7)
        recipe.small = 0, recipe.middle = 2, recipe.large = 3, recipe.cars = recipe.cars * 3 / 4,
        idea.words = "coaches";
    else if (level % 7 == 3 && level > 10)
        recipe.middle = recipe.large = 0, recipe.cars = recipe.cars * 6 / 5, idea.words = "short ones";
    else if (level < 8)
        recipe.large = 0;

    const auto say = [&](const char* word) { idea.words += (idea.words.empty() ? "" : ", ") + std::string(word); };
    if (has(21, {0, 1, 3, 6, 8}))
        idea.people = 1, say("people");
    else if (has(41, {0, 1, 3, 6, 8}))
        idea.gates = std::min(2, 1 + block / 5), idea.hedges = idea.hedges ? idea.hedges : int(Right), say("gate");
    else if (level > 50 && (level == 51 || level == 54 || level == 59 || (level > 60 && place == 3)))
        idea.knot = true, say("knot");
    if (has(16, {5, 7})) idea.cones = std::min(5, 2 + block / 3), say("cones");
    idea.limitsTime = level >= 46 && (place == 5 || place == 7);
    // Else who swipes at random wins as well as who looks.
    idea.limitsSteps = !idea.limitsTime && (place == 3 || place == 8 ? level >= 8 : place == 5 && level >= 26);
    if (place == 9 && level > 10) {
        idea.feast = true, idea.knot = false;
        idea.hedges = idea.people = idea.gates = idea.cones = 0;
        idea.words = "feast";
    }
    if (idea.people) {  // all upright cars have to cross the pavement
        recipe.pavement = 2;
        if (idea.hedges) idea.hedges = Far, recipe.across = 0.4f;
        if (idea.plan == "alley") idea.plan = "full";
    }
    if (idea.knot) {
        idea.plan = "full", idea.cones = idea.hedges = 0;
        recipe.cars = std::clamp(recipe.cars - 10, 7, 12), recipe.small = 3, recipe.middle = 2, recipe.large = 0;
    }
    // More of them would be work, not play.
    if (idea.hedges) recipe.cars = std::min(recipe.cars, std::popcount(unsigned(idea.hedges)) == 2 ? 23 : 26);
    FitBoard(idea);
    AimFor(idea, difficulty);
    if (idea.knot) {
        idea.aim.stuck = 4;
        idea.aim.free = idea.aim.rounds = idea.aim.tightest = 3, idea.aim.search = 1.8f;
    }
    return idea;
}

LevelIdea LevelIdea::OfBoss() {
    LevelIdea idea;
    idea.aim = {.free = 5, .rounds = 5, .search = 2, .tightest = 4, .backward = 4};
    idea.limitsSteps = true;
    return idea;
}

LevelIdea LevelIdea::OfChallenge(int number) {
    static constexpr int hedges[] = {Right, Far | Left, Far, 0, Far | Right, Left};
    static constexpr const char* plans[] = {"diamond", "full", "yard", "cross", "street"};
    LevelIdea idea;
    idea.words = "challenge";
    idea.hedges = hedges[number % 6], idea.plan = plans[number % 5];
    idea.recipe.cars = 14 + number * 2 / 3;
    idea.recipe.across = number % 2 ? 0.6f : 0.4f;
    if (number % 4 == 3) idea.recipe.small = 0;
    idea.limitsSteps = idea.limitsTime = true;
    FitBoard(idea);
    AimFor(idea, 0.5f + float(number) * 0.02f);
    return idea;
}

LevelIdea LevelIdea::OfBus(int number) {
    struct Plan {
        const char* words;
        const char* plan;
        int cars, small, middle, large;
        int beforeBus, people, cones;
        float difficulty;
    };
    static constexpr Plan plans[] = {
        {"bus", "full", 8, 3, 2, 2, 2, 0, 0, 0.2f},
        {"bus, people", "full", 10, 3, 2, 2, 3, 1, 0, 0.3f},
        {"bus, yard", "yard", 13, 3, 2, 1, 4, 1, 0, 0.4f},
        {"bus, cones", "full", 15, 3, 2, 1, 5, 1, 3, 0.55f},
        {"bus, feast", "full", 18, 3, 2, 1, 3, 1, 0, 0.2f},
        {"bus, two people", "cross", 15, 3, 2, 1, 4, 2, 0, 0.4f},
        {"bus, coaches", "full", 12, 0, 2, 3, 5, 1, 0, 0.5f},
        {"bus, short ones", "street", 19, 9, 0, 1, 6, 1, 0, 0.55f},
        {"bus, all together", "full", 19, 3, 2, 1, 7, 2, 2, 0.65f},
        {"bus, feast", "full", 26, 3, 2, 1, 4, 2, 0, 0.3f},
    };
    const Plan& plan = plans[size_t(number) % std::size(plans)];
    LevelIdea idea;
    idea.words = plan.words, idea.plan = plan.plan;
    idea.recipe.cars = plan.cars;
    idea.recipe.small = plan.small, idea.recipe.middle = plan.middle, idea.recipe.large = plan.large;
    idea.recipe.across = 0.45f;
    idea.beforeBus = plan.beforeBus, idea.people = plan.people, idea.cones = plan.cones;
    idea.feast = idea.words.ends_with("feast");
    if (idea.people) idea.recipe.pavement = 2;
    if (idea.people && !idea.feast) idea.hedges = Far;
    idea.limitsTime = true;
    FitBoard(idea);
    AimFor(idea, plan.difficulty);
    if (idea.feast) idea.recipe.width += idea.recipe.width % 2;  // the bus stands in the middle
    return idea;
}

std::optional<Layout> MakeBoard(const LevelIdea& idea, Random& random, float& miss) {
    Layout layout;
    layout.width = idea.recipe.width, layout.height = idea.recipe.height;
    if (idea.feast) {
        Mask mask = GroundPlan(layout.width > 11 ? "cross" : "full", layout.width, layout.height);
        for (int i = 1; i <= idea.recipe.pavement; ++i) mask[mask.size() - size_t(i)].assign(size_t(layout.width), '.');
        if (idea.beforeBus > 0) {  // around it all others are mirrored
            layout.bus = 0;
            layout.cars.push_back({layout.width / 2 - 1, random.Range(3, layout.height - 12), 6, false, true});
        }
        miss = 10 * (1 - FillWithCars(layout, mask, idea.aim, random, 120));
        AddWalks(layout, idea);
        Crop(layout);
    } else {
        Hedges(layout, idea.hedges);
        if (idea.knot) AddKnot(layout, (layout.width - 8) / 2, (layout.height - 8) / 2);
        for (int i = 0; i < idea.cones; ++i)
            layout.cones.push_back(
                {random.Range(3, layout.width - 4), random.Range(3, layout.height - 4 - idea.recipe.pavement)});
        miss = ParkCars(layout, idea.recipe, idea.aim, random);
        AddWalks(layout, idea);
        Crop(layout);
        for (int i = 0; i < idea.gates; ++i) AddGate(layout);
    }
    if (PushesNeeded(Grid(layout)) != (idea.knot ? 1 : 0)) return std::nullopt;
    return layout;
}

std::optional<Layout> TaughtBoard(int level) {
    Layout layout;
    layout.width = 6, layout.height = 9;
    switch (level) {
        case 1:
            layout.cars = {{2, 2, 3, false, false}, {0, 6, 3, true, true}, {3, 6, 3, true, false}};
            return layout;  // drag
        case 2:
            layout.cars = {{2, 3, 3, false, false}, {1, 1, 4, true, false}, {1, 6, 4, true, true}};
            return layout;  // one stands between two
        case 3:             // sometimes only backward goes
            layout.width = 7;
            layout.cars = {{1, 1, 4, true, false}, {5, 4, 3, false, false}, {0, 6, 4, true, true}};
            layout.cones = {{5, 1}, {5, 2}};
            return layout;
        default: return std::nullopt;
    }
}

float Apart(const Layout& one, const Layout& other) {
    const auto features = [](const Layout& layout) {
        std::array<float, 13> parts{};
        for (const Car& car : layout.cars) {
            parts[0] += float(car.length) / 3 / float(layout.cars.size());
            parts[1] += float(car.across) / float(layout.cars.size());
            for (int y = car.y; y < car.y + car.Deep(); ++y)
                for (int x = car.x; x < car.x + car.Wide(); ++x)
                    parts[size_t(4 + y * 3 / layout.height * 3 + x * 3 / layout.width)] +=
                        3.f / float(layout.width * layout.height);
        }
        parts[2] = float(std::min(2, layout.HedgedSides())) / 2;
        parts[3] = float(layout.width * layout.height) / 200;
        return parts;
    };
    const auto a = features(one), b = features(other);
    float apart = 0;
    for (size_t i = 0; i < a.size(); ++i) apart += std::abs(a[i] - b[i]);
    return apart + 0.3f * float(one.walks.size() != other.walks.size()) +
           0.3f * float(one.barriers.size() != other.barriers.size()) +
           0.2f * float(one.cones.size() != other.cones.size());
}

}  // namespace ParkingLevels
