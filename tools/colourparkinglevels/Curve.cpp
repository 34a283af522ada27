#include "tools/colourparkinglevels/Curve.h"

#include <algorithm>
#include <numeric>

namespace ColourLevels {

namespace {

/// The first levels have their own sizes; until the eighth there is a spot less.
void PlanFirstLevels(int level, Plan& plan) {
    static constexpr int cars[] = {0, 2, 4, 4, 7, 9, 10, 12, 16, 18, 20};
    static constexpr float ordinary[] = {0, 1, 1, 1, 1, .97f, .97f, .93f, .97f, .9f, .75f};
    plan.cars = cars[level];
    plan.spots = level < 8 ? 4 : 5;
    plan.colours = level < 3 ? level + 1 : level < 6 ? 3 : 4;
    plan.mixing = level < 4 ? 0 : level < 7 ? 10 : 25;
    plan.pattern.outline = level % 2 ? Outline::Block : Outline::Disc;
    plan.pattern.mirror = false;
    plan.aims.ordinary = ordinary[level];
    plan.aims.plain = level < 4 ? .8f : .88f;
    plan.aims.close = level < 7 ? 0 : .4f;
    if (level < 6) plan.aims.dig = 1, plan.pattern.share[3] = 0;
    if (level == 6) plan.pattern.share[3] = 5;  // long cars are its news
}

/// They come at a calm level, then twice more soon, then now and then.
void PlanNews(int level, Plan& plan) {
    auto& ports = plan.pattern.ports;
    if (level == 16 || level == 17) ports = {3};
    if (level == 19 || (level > 20 && level % 5 == 3)) ports = {4};
    if (level > 45 && level % 10 == 8) ports.insert(ports.end(), {3, 3});
    if (level == 26 || level == 27) plan.pattern.belt = 3;
    if (level == 29 || (level > 30 && level % 7 == 4)) plan.pattern.belt = 5;
    if (level == 36 || level == 37) plan.grey = 15;
    if (level == 39 || (level > 40 && level % 4 == 2)) plan.grey = 20;
    if (plan.pattern.belt) plan.pattern.outline = Outline::Block, plan.cars = std::min(plan.cars, 36);
    if (!ports.empty() || plan.pattern.belt) plan.pattern.turn = 0, plan.pattern.mirror = false;
}

int64_t LongCars(const Layout& layout) {
    return std::count_if(layout.cars.begin(), layout.cars.end(), [](const Place& car) { return car.size == 3; });
}

/// A pattern just large enough for its cars, so that its outline shows.
bool FitLayout(const Plan& plan, Dice& dice, Layout& into) {
    constexpr float beltTop = -28.77f;
    for (float part = 0.2f; part < 1.01f; part += 0.04f)
        for (int tries = 0; tries < 6; ++tries) {
            Pattern pattern = plan.pattern;
            pattern.width = 14 * std::min(1.f, part * 1.1f);
            pattern.depth = 16.5f * part;
            if (pattern.belt) pattern.depth = std::min(pattern.depth, 11.4f);
            pattern.middleZ = pattern.belt ? beltTop + pattern.depth : std::max(-22.f, -7 - pattern.depth);
            if (Layout::Fill(pattern, plan.cars, dice, into) && LongCars(into) >= plan.longCars) return true;
        }
    return false;
}

/// The first three teach by themselves, and whatever is tapped, they are won.
Draft ByHand(int level) {
    Draft draft;
    Layout& layout = draft.layout;
    if (level == 1) {  // the third stands before the last
        layout.Add({-2.6f, -9.2f, 0, 2}, 0), layout.Add({2.9f, -9.2f, 0, 2}, 0), layout.Add({2.9f, -14.8f, 180, 2}, 0),
            layout.Add({-1.3f, -14.8f, 90, 2}, Only(2));
        draft.colours = {4, 1, 4, 1};
    } else if (level == 2) {  // two stand before all others
        layout.Add({-2.6f, -8, 270, 2}, 0), layout.Add({2.6f, -8, 90, 2}, 0);
        for (const float x : {-3.9f, -1.3f, 1.3f, 3.9f}) layout.Add({x, -12.1f, 0, 2}, Only(x > 0));
        draft.colours = {3, 3, 5, 5, 3, 5};
    } else {  // four around one
        layout.Add({-1.35f, -8.75f, 270, 2}, 0), layout.Add({3.25f, -10.65f, 0, 2}, 0),
            layout.Add({1.35f, -15.25f, 90, 2}, 0), layout.Add({-3.25f, -13.35f, 180, 2}, 0),
            layout.Add({0, -12, 0, 1}, Only(0));
        draft.colours = {2, 4, 2, 4, 1};
    }
    draft.order.resize(draft.colours.size());
    std::iota(draft.order.begin(), draft.order.end(), 0);
    if (level == 2) draft.order = {2, 0, 3, 1, 5, 4};
    return draft;
}

void HideSome(const Plan& plan, Draft& draft, Dice& dice) {
    const int count = static_cast<int>(draft.colours.size());
    draft.hidden.assign(draft.colours.size(), 0);
    if (plan.grey == 0) return;
    constexpr int noticed = 3;
    int hidden = 0;
    for (int i = 0; i < count; ++i)
        hidden += draft.hidden[static_cast<size_t>(i)] =
            draft.layout.before[static_cast<size_t>(i)] && dice(1, 100) <= plan.grey;
    for (int tries = 0; tries < 200 && hidden < noticed; ++tries) {
        const auto car = static_cast<size_t>(dice(0, count - 1));
        if (draft.layout.before[car] && !std::exchange(draft.hidden[car], 1)) ++hidden;
    }
    for (const Layout::Row& row : draft.layout.rows)
        if (row.port.size)
            for (const int car : row.cars) draft.hidden[static_cast<size_t>(car)] = 0;
}

/// What the table has fixed.
void GiveColours(const Plan& plan, Draft& draft) {
    draft.given.assign(draft.colours.size(), 0);
    const auto give = [&](const std::vector<int>& cars, const std::vector<int>& colours) {
        for (size_t i = 0; i < cars.size(); ++i) {
            const auto car = static_cast<size_t>(cars[i]);
            draft.colours[car] = colours[i], draft.given[car] = 1;
        }
    };
    for (const Layout::Row& row : draft.layout.rows)
        if (row.port.size) give(row.cars, plan.portColours[static_cast<size_t>(row.number)]);
    give(draft.layout.beltCars, plan.beltColours);
    draft.SortPorts();
}

std::optional<Draft> MakeDraft(int level, const Plan& plan, Dice& dice) {
    Draft draft;
    if (!FitLayout(plan, dice, draft.layout)) return std::nullopt;
    if (level == 6 && LongCars(draft.layout) < 2) return std::nullopt;  // its news
    std::vector<int> palette{1, 2, 3, 4, 5, 6, 7};
    dice.Shuffle(palette);
    for (size_t i = 0; i < draft.layout.cars.size(); ++i)
        draft.colours.push_back(palette[i % static_cast<size_t>(plan.colours)]);
    dice.Shuffle(draft.colours);
    draft.DealOrder(dice);
    if (plan.pattern.wholeUnits) GiveColours(plan, draft);
    HideSome(plan, draft, dice);
    draft.mixing = plan.mixing, draft.spots = plan.spots;
    draft.Improve(plan.aims, 300, 12, 5, dice);
    draft.Improve(plan.aims, 300, 60, 6, dice);
    draft.Improve(plan.aims, 100, 240, 7, dice);  // few steps, many lines: takes the luck out
    return draft;
}

}  // namespace

Plan Plan::Of(int level) {
    //                                            1     2     3     4     5     6     7     8     9    10 of each ten
    static constexpr float ordinary[] = {.97f, .93f, .88f, .80f, .65f, .96f, .88f, .82f, .75f, .50f};
    static constexpr float plain[] = {.93f, .90f, .87f, .84f, .80f, .93f, .88f, .86f, .83f, .78f};
    static constexpr float dig[] = {1.f, 1.2f, 1.5f, 2.f, 2.5f, 1.f, 1.5f, 2.f, 2.f, 3.f};
    static constexpr float close[] = {.2f, .4f, .6f, .8f, 1.2f, .2f, .6f, .8f, 1.f, 1.5f};
    static constexpr int size[] = {-6, -3, 0, 2, 4, -8, -2, 1, 3, 6};
    static constexpr Outline outlines[] = {
        Outline::Block,   Outline::Disc,       Outline::TwoBlocks, Outline::Diamond,   Outline::Cross,
        Outline::Heart,   Outline::TwoColumns, Outline::Frame,     Outline::Tee,       Outline::Hourglass,
        Outline::Block,   Outline::Cross,      Outline::Disc,      Outline::TwoBlocks, Outline::Heart,
        Outline::Diamond, Outline::TwoColumns};
    const int wave = (level - 1) % 10, ten = (level - 1) / 10;
    const auto at = static_cast<size_t>(wave);
    Plan plan;
    plan.aims = {ordinary[at], plain[at], dig[at], close[at], 3.5f};
    plan.cars = std::min(48, 22 + ten * 3 + size[at]);
    plan.colours = level < 13 ? 4 : level < 21 ? 5 : level < 41 ? 6 : 7;
    if (wave == 0 || wave == 5) plan.colours = std::max(4, plan.colours - 1);
    plan.mixing = wave == 9 ? 25 : wave == 4 ? 30 : 40;
    plan.pattern.outline = outlines[level % std::size(outlines)];
    plan.pattern.turn = level >= 11 && level % 3 == 2 ? (level % 2 ? 45.f : 30.f) : 0;
    plan.pattern.mirror = level % 4 == 1 && plan.pattern.turn == 0;
    if (level < 11) PlanFirstLevels(level, plan);
    PlanNews(level, plan);
    return plan;
}

Plan Plan::InCells(const Proj_Pelk::LevelConfig& row) {
    Plan plan = Of(row.id);
    Pattern& pattern = plan.pattern;
    pattern.wholeUnits = true, pattern.turn = 45, pattern.mirror = false;
    pattern.ports = row.carCount, pattern.portSizes.clear();
    for (const auto& sizes : row.carSizes) pattern.portSizes.push_back(sizes.datas.at(0));
    for (const auto& colours : row.carColors) plan.portColours.push_back(colours.datas);
    if (!row.ConveyorBelt_carColors.empty()) plan.beltColours = row.ConveyorBelt_carColors[0].datas;
    pattern.belt = static_cast<int>(plan.beltColours.size());
    if (row.id <= 3) plan.cars = 3 + row.id;
    if (row.id == 6) plan.longCars = 2;
    constexpr int most = 36;  // they stand wider apart
    plan.cars = std::min(plan.cars, most);
    plan.mixing = row.RandomValue;
    plan.grey = 0;
    return plan;
}

std::optional<Made> MakeLevel(int level, Plan plan) {
    constexpr int judges = 1000;
    const bool inCells = plan.pattern.wholeUnits;
    if (level <= 3 && !inCells) {
        Draft draft = ByHand(level);
        draft.spots = 4, draft.mixing = 0;
        return Made{draft, Measure::Of(draft.Make(), 1, 1)};
    }
    constexpr int drafts = 6, rounds = 5;
    std::optional<Made> best;
    float least = 0;
    for (int round = 0; round < rounds; ++round) {
        for (int k = 0; k < drafts; ++k) {
            Dice dice(static_cast<uint64_t>(level * 1000 + round * drafts + k + 500 * inCells));
            const std::optional<Draft> draft = MakeDraft(level, plan, dice);
            if (!draft) continue;
            const Measure measure = Measure::Of(draft->Make(), judges, 4711);
            if (measure.solvable < 1) continue;  // somebody would have no chance
            // Fairness comes first; rather too easy than too hard.
            const float misses = plan.aims.Miss(measure) + 1000 * std::max(0.f, 0.98f - measure.careful) +
                                 60 * std::max(0.f, plan.aims.ordinary - 0.06f - measure.ordinary);
            if (best && misses >= least) continue;
            // Of many drafts some get through a thousand lines by luck.
            if (AlwaysWon(draft->Make(), 20 * judges)) least = misses, best = Made{*draft, measure};
        }
        if (best && best->measure.careful >= 0.97f) break;
        // Fair ones are rare here: ask for a little less.
        if (!inCells) plan.mixing = std::max(10, plan.mixing - 10);
        if (best || !inCells) plan.aims.ordinary = std::min(0.97f, plan.aims.ordinary + 0.05f);
        if (inCells || (!best && round > 0)) plan.cars = std::max(8, plan.cars - 3);
    }
    return best;
}

}  // namespace ColourLevels
