#include "tools/colourparkinglevels/Draft.h"

#include <algorithm>
#include <numeric>

namespace ColourLevels {

float Aims::Miss(const Measure& m) const {
    const auto square = [](float x) { return x * x; };
    return 60 * (1 - m.solvable) + 400 * square(1 - m.careful) + 8 * square(m.ordinary - ordinary) +
           4 * square(std::max(0.f, ordinary - m.gotAway)) + 14 * square(m.plain - plain) +
           0.25f * square(m.dig - dig) + 0.5f * square(std::min(0.f, m.close - close)) +
           0.06f * square(std::max(0.f, m.lull - lull)) + 3 * square(std::max(0.f, m.idle - 0.25f));
}

Level Draft::Make() const {
    std::vector<int> built;
    for (const int row : order) {
        const auto& cars = layout.rows[static_cast<size_t>(row)].cars;
        built.insert(built.end(), cars.begin(), cars.end());
    }
    built.insert(built.end(), layout.beltCars.begin(), layout.beltCars.end());
    std::vector<int> place(built.size());
    for (size_t i = 0; i < built.size(); ++i) place[static_cast<size_t>(built[i])] = static_cast<int>(i);
    Level level;
    level.mixing = mixing, level.spots = spots;
    for (const int car : built) {
        const auto from = static_cast<size_t>(car);
        PuzzleCar made{colours[from], Seats[layout.cars[from].size], !hidden.empty() && hidden[from], 0};
        for (CarSet each = layout.before[from]; each;) made.before |= Only(place[static_cast<size_t>(TakeFirst(each))]);
        level.cars.push_back(made);
    }
    for (const Layout::Row& row : layout.rows)  // nobody sees what a port still holds
        for (size_t k = 1; k < row.cars.size(); ++k)
            level.cars[static_cast<size_t>(place[static_cast<size_t>(row.cars[k])])].hidden = true;
    return level;
}

void Draft::DealOrder(Dice& dice) {
    constexpr size_t imaginarySpots = 3;
    std::vector<int> left(layout.rows.size()), held;
    std::iota(left.begin(), left.end(), 0);
    CarSet here = 0;
    for (const Layout::Row& row : layout.rows)
        for (const int car : row.cars) here |= Only(car);
    order.clear();
    while (!left.empty() || !held.empty()) {
        std::vector<size_t> open;
        for (size_t i = 0; i < left.size(); ++i)
            if (!(layout.before[static_cast<size_t>(layout.rows[static_cast<size_t>(left[i])].cars[0])] & here))
                open.push_back(i);
        if (held.size() < imaginarySpots && !open.empty()) {
            const size_t next = open[static_cast<size_t>(dice(0, static_cast<int>(open.size()) - 1))];
            held.push_back(left[next]);
            for (const int car : layout.rows[static_cast<size_t>(left[next])].cars) here &= ~Only(car);
            left.erase(left.begin() + static_cast<ptrdiff_t>(next));
        } else {
            const int served = dice(0, static_cast<int>(held.size()) - 1);
            order.push_back(held[static_cast<size_t>(served)]);
            held.erase(held.begin() + served);
        }
    }
}

void Draft::SortPorts() {
    std::vector<int> ports;
    const auto isPort = [&](int row) { return layout.rows[static_cast<size_t>(row)].port.size > 0; };
    std::copy_if(order.begin(), order.end(), std::back_inserter(ports), isPort);
    std::sort(ports.begin(), ports.end(), [&](int one, int other) {
        return layout.rows[static_cast<size_t>(one)].number < layout.rows[static_cast<size_t>(other)].number;
    });
    auto next = ports.begin();
    for (int& row : order)
        if (isPort(row)) row = *next++;
}

void Draft::Improve(const Aims& aims, int steps, int tries, uint64_t seed, Dice& dice) {
    const int rows = static_cast<int>(order.size()), cars = static_cast<int>(colours.size());
    constexpr float goodEnough = 0.02f;
    float have = aims.Miss(Measure::Of(Make(), tries, seed));
    for (int step = 0; step < steps && have > goodEnough && rows > 2; ++step) {
        Draft other = *this;
        const int one = dice(0, rows - 1), two = dice(0, rows - 1);
        switch (dice(0, 2)) {
            case 0: {
                const auto car = static_cast<size_t>(dice(0, cars - 1)), with = static_cast<size_t>(dice(0, cars - 1));
                if (given.empty() || !(given[car] || given[with])) std::swap(other.colours[car], other.colours[with]);
                break;
            }
            case 1: std::swap(other.order[static_cast<size_t>(one)], other.order[static_cast<size_t>(two)]); break;
            default: {
                const int row = other.order[static_cast<size_t>(one)];
                other.order.erase(other.order.begin() + one);
                other.order.insert(other.order.begin() + two, row);
            }
        }
        if (!given.empty()) other.SortPorts();
        const float misses = aims.Miss(Measure::Of(other.Make(), tries, seed));
        if (misses <= have) have = misses, *this = std::move(other);
    }
}

}  // namespace ColourLevels
