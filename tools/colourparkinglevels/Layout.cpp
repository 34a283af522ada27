#include "tools/colourparkinglevels/Layout.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace ColourLevels {

namespace {

/// Where cars are set down, and what they take there.
struct Grid {
    int cells;   // along each side
    float cell;  // size of one
    int wide, lengths[4];
    int port[3];     // with the room before it, by the size of its cars
    float comesOut;  // a released car stands so many half lengths before its port
    int step;        // their middles lie so many cells apart, or any number
};
constexpr Grid Free{34, 1.25f, 2, {0, 3, 4, 6}, {0, 6, 8}, 2.3f, 1},
    WholeUnits{88, 0.5f, 6, {0, 8, 10, 16}, {0, 18, 22}, 1.7f, 2};
constexpr float PortSize = 2.4f;
constexpr float BeltZ = -31.67f, BeltHalf = 2.2f, BeltLane = 2.6f;

bool Inside(const Pattern& pattern, float x, float z) {
    const float a = x / pattern.width, b = z / pattern.depth, wide = std::abs(a), high = std::abs(b);
    if (wide > 1 || high > 1) return false;
    switch (pattern.outline) {
        case Outline::Block: return true;
        case Outline::Diamond: return wide + high < 1.15f;
        case Outline::Frame: return wide > 0.38f || high > 0.38f;
        case Outline::Cross: return wide < 0.42f || high < 0.36f;
        case Outline::TwoBlocks: return high > 0.12f;
        case Outline::Disc: return a * a + b * b < 1;
        case Outline::Tee: return b <= 0.1f || wide < 0.45f;
        case Outline::TwoColumns: return wide > 0.12f;
        case Outline::Heart: {
            const float v = b + 0.15f - 0.55f * std::sqrt(wide);
            return a * a + 1.1f * v * v < 0.72f;
        }
        case Outline::Stripes: return std::fmod(b + 5 + 0.4f * a, 0.66f) > 0.12f;
        case Outline::Hourglass: return wide > 0.7f - 0.55f * high || high < 0.2f;
    }
    return true;
}

/// Puts cars on a grid, then lets them drive out one by one: that fixes which way each one looks.
class Filling {
public:
    Filling(const Pattern& pattern, int most, Dice& dice)
        : pattern(pattern),
          grid(pattern.wholeUnits ? WholeUnits : Free),
          most(most),
          dice(dice),
          taken(static_cast<size_t>(grid.cells * grid.cells)),
          allowed(taken) {}

    bool Run(Layout& into) {
        MarkAllowed();
        for (size_t i = 0; i < pattern.ports.size(); ++i)
            if (!PlacePort(pattern.ports[i], i < pattern.portSizes.size() ? pattern.portSizes[i] : dice(1, 2)))
                return false;
        PlaceCars();
        const int all = cars + pattern.belt;
        return all <= MostCars && all >= most && LeaveOneByOne(into);
    }

private:
    struct Standing {
        Place place;
        int cars = 1;  // that come out of it one after another
    };

    std::pair<float, float> InWorld(float column, float line) const {
        const float turn = pattern.turn * 3.14159265f / 180, s = std::sin(turn), c = std::cos(turn);
        const float half = static_cast<float>(grid.cells) / 2, x = (column - half) * grid.cell,
                    z = (line - half) * grid.cell;
        return {x * c + z * s, -x * s + z * c};
    }
    size_t At(int column, int line) const { return static_cast<size_t>(column * grid.cells + line); }

    void MarkAllowed() {
        for (int column = 0; column < grid.cells; ++column)
            for (int line = 0; line < grid.cells; ++line) {
                const auto [x, z] = InWorld(static_cast<float>(column) + 0.5f, static_cast<float>(line) + 0.5f);
                const float worldZ = z + pattern.middleZ;
                const bool onBelt = pattern.belt && (std::abs(worldZ - BeltZ) < BeltHalf + 0.6f ||
                                                     (worldZ > BeltZ && std::abs(x) < BeltLane));
                allowed[At(column, line)] = Inside(pattern, x, z) && !onBelt;
            }
    }
    bool Fits(int column, int line, int wide, int high) const {
        if (column < 0 || line < 0 || column + wide > grid.cells || line + high > grid.cells) return false;
        if (grid.step > 1 && ((column + wide / 2) % grid.step || (line + high / 2) % grid.step)) return false;
        for (int x = column; x < column + wide; ++x)
            for (int z = line; z < line + high; ++z)
                if (taken[At(x, z)] || !allowed[At(x, z)]) return false;
        return true;
    }
    void Take(int column, int line, int wide, int high) {
        for (int x = column; x < column + wide; ++x)
            for (int z = line; z < line + high; ++z) taken[At(x, z)] = true;
    }

    /// With room before it for the car that has come out.
    bool PlacePort(int held, int size) {
        const int across = grid.wide, needed = grid.port[size], half = across / 2;
        for (int tries = 0; tries < 400 * grid.step * grid.step; ++tries) {
            const int direction = dice(0, 3), wide = direction & 1 ? needed : across,
                      high = direction & 1 ? across : needed;
            const int column = dice(0, grid.cells - wide), line = dice(0, grid.cells - high);
            if (!Fits(column, line, wide, high)) continue;
            const auto [x, z] = InWorld(static_cast<float>(direction == 3 ? column + wide - half : column + half),
                                        static_cast<float>(direction == 2 ? line + high - half : line + half));
            const float turn = std::fmod(pattern.turn + static_cast<float>(direction) * 90, 360.f),
                        radians = turn * 3.14159265f / 180;
            const float worldZ = z + pattern.middleZ, ahead = grid.comesOut * CarLength[size] / 2;
            Take(column, line, wide, high);
            ports.push_back({x, worldZ, turn, size});
            walls.push_back({x, worldZ, turn, PortSize, PortSize});
            standing.push_back({{x + std::sin(radians) * ahead, worldZ + std::cos(radians) * ahead, turn, size}, held});
            cars += held;
            return true;
        }
        return false;
    }

    /// From the middle outwards, so that few cars make a tight knot.
    void PlaceCars() {
        std::vector<std::pair<float, int>> cells;
        const float half = static_cast<float>(grid.cells) / 2, loose = 0.75f * static_cast<float>(grid.wide);
        for (int cell = 0; cell < grid.cells * grid.cells; ++cell) {
            const float x = static_cast<float>(cell / grid.cells) + 0.5f - half,
                        z = static_cast<float>(cell % grid.cells) + 0.5f - half;
            cells.emplace_back(std::max(std::abs(x), std::abs(z)) + dice.Part() * loose, cell);
        }
        std::sort(cells.begin(), cells.end());
        for (const auto& [far, cell] : cells) {
            if (cars + pattern.belt >= most) break;
            if (!taken[static_cast<size_t>(cell)] && allowed[static_cast<size_t>(cell)])
                PlaceCarAt(cell / grid.cells, cell % grid.cells);
        }
    }
    int DrawSize() {
        int pick = dice(1, pattern.share[1] + pattern.share[2] + pattern.share[3]), size = 1;
        while (pick > pattern.share[size]) pick -= pattern.share[size++];
        return size;
    }
    void PlaceCarAt(int column, int line) {
        int size = DrawSize();
        bool upright = dice.Part() < 0.5f;
        for (int tries = 0; tries < 6; ++tries, upright = !upright) {
            const int wide = upright ? grid.wide : grid.lengths[size], high = upright ? grid.lengths[size] : grid.wide;
            for (int corner = 0; corner < 4; ++corner) {
                const int x = corner & 1 ? column - wide + 1 : column, z = corner & 2 ? line - high + 1 : line,
                          twin = grid.cells - wide - x;
                if (!Fits(x, z, wide, high)) continue;
                const bool hasTwin = pattern.mirror && std::abs(twin - x) >= wide && Fits(twin, z, wide, high);
                if (pattern.mirror && !hasTwin && twin != x) continue;
                if (pattern.wholeUnits && ScrapesAnybody(PlaceOf(x, z, wide, high, upright, size))) continue;
                Stand(x, z, wide, high, upright, size);
                if (hasTwin) Stand(twin, z, wide, high, upright, size);
                return;
            }
            if (tries & 1) {
                do size = size > 1 ? size - 1 : 3;
                while (!pattern.share[size]);
            }
        }
    }
    Place PlaceOf(int column, int line, int wide, int high, bool upright, int size) const {
        const auto [x, z] = InWorld(static_cast<float>(column) + static_cast<float>(wide) / 2,
                                    static_cast<float>(line) + static_cast<float>(high) / 2);
        return {x, z + pattern.middleZ, pattern.turn + (upright ? 0.f : 90.f), size};
    }
    void Stand(int column, int line, int wide, int high, bool upright, int size) {
        Take(column, line, wide, high);
        standing.push_back({PlaceOf(column, line, wide, high, upright, size)});
        ++cars;
    }
    /// Whole units leave lanes in which cars would touch each other's sides.
    bool ScrapesAnybody(const Place& place) const {
        const auto scrape = [](Body one, Body other) {
            for (const float turn : {0.f, 180.f}) {
                const Body back{one.x, one.z, one.turn + turn, one.width, one.length},
                    otherBack{other.x, other.z, other.turn + turn, other.width, other.length};
                if (WayPast(back, other) == Way::Scrapes || WayPast(otherBack, one) == Way::Scrapes) return true;
            }
            return false;
        };
        return std::any_of(standing.begin(), standing.end(),
                           [&](const Standing& each) { return scrape(BodyOf(place), BodyOf(each.place)); });
    }

    static Body BodyOf(const Place& place) { return {place.x, place.z, place.turn, CarWidth, CarLength[place.size]}; }

    /// What stands in the way of a car that looks this way or the other.
    struct Ahead {
        CarSet cars = 0;
        bool never = false;  // it would run into what never leaves, or scratch along
    };
    Ahead LookAhead(size_t from, bool turned) const {
        Ahead ahead;
        ahead.never = turned && from < ports.size();  // out of a port there is one way only
        Body car = BodyOf(standing[from].place);
        car.turn += turned ? 180 : 0;
        for (size_t i = 0; i < standing.size(); ++i) {
            if (i == from) continue;
            const Way way = WayPast(car, BodyOf(standing[i].place));
            if (way == Way::Blocked) ahead.cars |= Only(static_cast<int>(i));
            ahead.never |= way == Way::Scrapes;
        }
        for (const Body& wall : walls) ahead.never |= WayPast(car, wall) != Way::Clear;
        return ahead;
    }

    /// Prefers the way on which most cars stood.
    bool LeaveOneByOne(Layout& into) {
        const int count = static_cast<int>(standing.size());
        const float beltWidth = pattern.wholeUnits ? 200 : 32;  // slanted cars would drive around its ends
        if (pattern.belt) walls.push_back({0, BeltZ, 0, beltWidth, 2 * BeltHalf});
        std::vector<std::array<Ahead, 2>> ahead;
        for (size_t i = 0; i < standing.size(); ++i) ahead.push_back({LookAhead(i, false), LookAhead(i, true)});
        CarSet left = count == MostCars ? ~CarSet(0) : Only(count) - 1;
        std::vector<CarSet> madeOf(standing.size());  // the cars of each place, as the layout numbers them
        into = {};
        into.middleZ = pattern.middleZ;
        while (left) {
            float best = -1;
            int next = -1;
            bool turned = false;
            for (CarSet each = left; each;) {
                const int i = TakeFirst(each);
                for (const bool way : {false, true}) {
                    const Ahead& seen = ahead[static_cast<size_t>(i)][way];
                    if (seen.never || (seen.cars & left)) continue;
                    const float value = dice.Part() * 3 + 21 + static_cast<float>(std::popcount(seen.cars)) * 0.42f;
                    if (value > best) best = value, next = i, turned = way;
                }
            }
            if (next < 0) return false;
            left &= ~Only(next);
            const auto from = static_cast<size_t>(next);
            CarSet before = 0;
            for (CarSet each = ahead[from][turned].cars; each;)
                for (CarSet cars = madeOf[static_cast<size_t>(TakeFirst(each))]; cars;) {
                    const int car = TakeFirst(cars);
                    before |= Only(car) | into.before[static_cast<size_t>(car)];
                }
            Place place = standing[from].place;
            place.turn = std::fmod(place.turn + (turned ? 540.f : 360.f), 360.f);
            Layout::Row row;
            if (from < ports.size()) row.port = ports[from], row.number = next;
            for (int k = 0; k < standing[from].cars; ++k) {
                const int car = static_cast<int>(into.cars.size());
                into.cars.push_back(place);
                into.before.push_back(before);
                madeOf[from] |= Only(car);
                before |= Only(car);
                row.cars.push_back(car);
            }
            into.rows.push_back(row);
        }
        for (int k = 0; k < pattern.belt; ++k) {
            into.beltCars.push_back(static_cast<int>(into.cars.size()));
            into.cars.push_back({0, BeltZ, 0, 1});
            into.before.push_back(0);
        }
        return true;
    }

    const Pattern& pattern;
    const Grid& grid;
    const int most;
    Dice& dice;
    std::vector<char> taken, allowed;
    std::vector<Standing> standing;  // those of ports first
    std::vector<Place> ports;
    std::vector<Body> walls;
    int cars = 0;
};

}  // namespace

void Layout::Add(Place car, CarSet earlier) {
    rows.push_back({{static_cast<int>(cars.size())}, {}});
    cars.push_back(car);
    before.push_back(earlier);
}

bool Layout::Fill(const Pattern& pattern, int cars, Dice& dice, Layout& into) {
    return Filling(pattern, cars, dice).Run(into);
}

}  // namespace ColourLevels
