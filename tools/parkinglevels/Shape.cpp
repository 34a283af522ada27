/*
 * Fills boards with cars in two ways. ParkCars starts from a random crowd and keeps changing
 * single cars, while FillWithCars packs a mask with mirrored pairs several times over and keeps
 * the best attempt. Both judge a board by Measure::Of and Aim::Miss, where less is better, and
 * both check cars against the recipe's mask as well as against a Grid. All chance comes from the
 * Random passed in.
 */
#include "tools/parkinglevels/Shape.h"

#include <algorithm>
#include <cmath>

namespace ParkingLevels {

namespace {

constexpr int Steps = 9000;

bool Allowed(const Car& car, const Recipe& recipe) {
    // This also keeps the look into the mask below within its rows.
    if (car.x < 0 || car.y < 0 || car.x + car.Wide() > recipe.width || car.y + car.Deep() > recipe.height - recipe.pavement) return false;
    for (int y = car.y; y < car.y + car.Deep(); ++y)
        for (int x = car.x; x < car.x + car.Wide(); ++x)
            if (recipe.mask[size_t(y)][size_t(x)] != '#') return false;
    return true;
}

Car AnyCar(const Recipe& recipe, Random& random) {
    Car car;
    // The three numbers are weights: with 2, 2 and 1, draws 1 and 2 give length 3, draws 3 and 4
    // give length 4, and 5 gives length 6.
    const int draw = random.Range(1, recipe.small + recipe.middle + recipe.large);
    car.length = draw <= recipe.small ? 3 : draw <= recipe.small + recipe.middle ? 4 : 6;
    car.across = random.Chance(recipe.across), car.inverse = random.Chance(0.5f);
    // Wide and Deep depend on length and direction, so these have to be set first.
    car.x = random.Range(0, recipe.width - car.Wide()), car.y = random.Range(0, recipe.height - car.Deep());
    return car;
}

}  // namespace

// The weights set what a deviation costs: a stuck car too many weighs as much as four rounds.
// Slits and half covered lanes have no target and always add to it.
float Aim::Miss(const Measure& is) const {
    return std::abs(float(is.rounds) - rounds) + 0.6f * std::abs(float(is.free) - free) + 5 * std::abs(is.search - search) + std::abs(is.tightest - tightest) +
           0.7f * std::abs(float(is.backward) - backward) + 4 * float(std::abs(is.stuck - stuck)) + 0.12f * float(is.slits) + 0.4f * float(is.half);
}

// Simulated annealing. The layout brings its size, obstacles and any cars it already has; they
// stay as they are, and the best crowd found is appended. Together they must not exceed
// Grid::MostCars.
float ParkCars(Layout& layout, const Recipe& recipe, const Aim& aim, Random& random) {
    const Grid fixed(layout);
    std::vector<Car> cars;
    const auto board = [&](const std::vector<Car>& with) {
        Grid grid = fixed;
        for (const Car& car : with) grid.Add(car);
        return grid;
    };
    const auto missOf = [&](const std::vector<Car>& with) { return aim.Miss(Measure::Of(board(with))) + 3 * float(std::max(0, recipe.cars - int(with.size()))); };

    for (int tries = 0; tries < 20000 && int(cars.size()) < recipe.cars; ++tries)
        if (const Car car = AnyCar(recipe, random); Allowed(car, recipe) && board(cars).Fits(car)) cars.push_back(car);
    float miss = missOf(cars), least = miss;
    std::vector<Car> best = cars;
    for (int step = 0; step < Steps && least > 0.8f && !cars.empty(); ++step) {
        // Falls from 1.25 to about 0.05. A board that is worse by 1 is accepted in about 45 of 100
        // cases at first and practically never at the end.
        const float heat = 1.2f * (1 - float(step) / Steps) + 0.05f;
        std::vector<Car> next = cars;
        const auto at = next.begin() + random.Range(0, int(next.size()) - 1);
        Car car = *at;
        const int change = random.Range(0, 9);
        if (change < 2)
            car.inverse = !car.inverse;
        else if (change < 5)
            (random.Chance(0.5f) ? car.x : car.y) += random.Chance(0.5f) ? 1 : -1;
        else
            car = AnyCar(recipe, random);
        // While cars are missing, the old one stays half of the time and the new one comes on top.
        // Only a redrawn car can succeed then, as a turned or shifted copy overlaps its original.
        // The number of cars never falls.
        if (int(cars.size()) >= recipe.cars || random.Chance(0.5f)) next.erase(at);
        if (!Allowed(car, recipe) || !board(next).Fits(car)) continue;
        next.push_back(car);
        const float now = missOf(next);
        if (now > miss && !random.Chance(std::exp((miss - now) / heat))) continue;
        cars.swap(next), miss = now;
        if (miss < least) least = miss, best = cars;
    }
    layout.cars.insert(layout.cars.end(), best.begin(), best.end());
    return least;
}

// Goes through the left half of the mask and gives each car a twin on the right. The mask has to
// be the same on both sides, since the twin is tested against the grid only. Returns the share of
// '#' cells that the kept attempt covers.
float FillWithCars(Layout& layout, const Mask& mask, const Aim& aim, Random& random, int tries) {
    const int width = int(mask[0].size()), height = int(mask.size()), half = (width + 1) / 2;
    layout.width = width, layout.height = height;
    int cells = 0;
    for (const auto& row : mask) cells += int(std::count(row.begin(), row.end(), '#'));
    Recipe all{.width = width, .height = height, .mask = mask};
    const Layout bare = layout;
    float least = 1e9f, share = 0;
    for (int attempt = 0; attempt < tries; ++attempt) {
        Layout made = bare;
        Grid board(made);
        int covered = 0;
        const bool fromBelow = random.Chance(0.5f);
        for (int place = 0; place < height * half && board.Count() < Grid::MostCars - 2; ++place) {
            const int y = fromBelow ? height - 1 - place / half : place / half, x = place % half;
            if (mask[size_t(y)][size_t(x)] != '#' || !board.Empty(x, y)) continue;
            for (int draw = 0; draw < 9; ++draw) {
                constexpr int lengths[] = {3, 3, 4, 4, 6};
                Car car{x, y, lengths[random.Range(0, 4)], random.Chance(0.5f), random.Chance(0.5f)};
                // Makes x, y the car's near left cell, so that it reaches away from the rows
                // already filled.
                if (fromBelow) car.y -= car.Deep() - 1;
                if (!Allowed(car, all) || !board.Fits(car)) continue;
                Car twin = car;
                // On a board 14 wide, a car 2 wide at x 1 gets its twin at 11. One 4 wide at x 5
                // is its own mirror image and is added once.
                twin.x = width - car.x - car.Wide();
                // A mirror swaps left and right but not far and near.
                if (car.across) twin.inverse = !car.inverse;
                Grid next = board;
                next.Add(car);
                const bool inMiddle = twin.x == car.x;
                if (!inMiddle && !next.Fits(twin)) continue;
                if (!inMiddle) next.Add(twin), made.cars.push_back(twin);
                board = next;
                made.cars.push_back(car);
                covered += (inMiddle ? 2 : 4) * car.length;
                break;
            }
        }
        const float miss = 0.5f * float(cells - covered) + 0.3f * aim.Miss(Measure::Of(board));
        if (miss < least) least = miss, share = float(covered) / float(cells), layout = made;
    }
    return share;
}

}  // namespace ParkingLevels
