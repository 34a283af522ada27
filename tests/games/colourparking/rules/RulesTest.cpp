// Rules that need no scene.
#include "games/colourparking/rules/Jam.h"
#include "games/colourparking/rules/LineRules.h"
#include "games/colourparking/rules/Puzzle.h"

#include <gtest/gtest.h>

#include <random>

namespace Proj_Pelk {
namespace {

TEST(ColourParkingRules, MixingKeepsEverybody) {
    std::mt19937 dice(7);
    for (const int count : {0, 1, 2, 7, 400}) {
        std::vector<int> line;
        for (int i = 0; i < count; ++i) line.push_back(i / 6);
        const std::vector<int> before = line;
        Rules::ShuffleWithClumps(line, 60,
                                 [&](int low, int high) { return std::uniform_int_distribution(low, high)(dice); });
        EXPECT_TRUE(std::is_permutation(line.begin(), line.end(), before.begin(), before.end())) << count;
        if (count == 400) EXPECT_NE(line, before);
    }
}

TEST(ColourParkingRules, SortingBringsThoseForTheParkedCarsAndLosesNobody) {
    std::vector<int> line = {3, 1, 3, 2, 1}, toCome = {2, 2, 4, 1};
    std::vector<int> before = line;
    before.insert(before.end(), toCome.begin(), toCome.end());
    const Rules::ParkedCar parked[] = {{2, 2, 1}, {1, 1, 2}};
    Rules::SortLine(line, toCome, parked);
    EXPECT_EQ(line, (std::vector<int>{2, 2, 1, 3, 3}));
    std::vector<int> after = line;
    after.insert(after.end(), toCome.begin(), toCome.end());
    EXPECT_TRUE(std::is_permutation(after.begin(), after.end(), before.begin(), before.end()));
}

TEST(ColourParkingRules, PeopleBoardTheCarThatCameFirst) {
    const Rules::ParkedCar cars[] = {{1, 2, 5}, {2, 4, 1}, {1, 3, 2}, {1, 0, 0}};
    EXPECT_EQ(Rules::ChooseCar(cars, 1), 2);
    EXPECT_EQ(Rules::ChooseCar(cars, 2), 1);
    EXPECT_EQ(Rules::ChooseCar(cars, 3), -1);
}

TEST(ColourParkingRules, WhoStandsInTheWay) {
    const Rules::Body car{0, 0, 0, Rules::CarWidth, Rules::CarLength[1]};  // looks along z
    const auto other = [](float x, float z) { return Rules::Body{x, z, 90, Rules::CarWidth, Rules::CarLength[1]}; };
    EXPECT_EQ(Rules::WayPast(car, other(0, 10)), Rules::Way::Blocked);
    EXPECT_EQ(Rules::WayPast(car, other(0, -10)), Rules::Way::Clear) << "behind it";
    EXPECT_EQ(Rules::WayPast(car, other(8, 10)), Rules::Way::Clear);
    EXPECT_EQ(Rules::WayPast(car, other(2.8f, 10)), Rules::Way::Scrapes);
}

TEST(ColourParkingRules, FindsTheWinOrSaysThatThereIsNone) {
    // Each car of four seats stands behind the one before it; with one spot they must come in this order.
    Rules::Puzzle puzzle{{{0, 4}, {1, 4, false, Rules::Only(0)}}, 1};
    Rules::Position start;
    start.standing = puzzle.All();
    const Rules::Line fair = {0, 0, 0, 0, 1, 1, 1, 1}, lost = {1, 1, 1, 1, 0, 0, 0, 0};
    Rules::Solver first(puzzle, fair);
    EXPECT_TRUE(first.Win(start));
    EXPECT_EQ(first.taps, (std::vector<int>{0, 1}));
    EXPECT_FALSE(Rules::Solver(puzzle, lost).Win(start));
    puzzle.spots = 2;
    EXPECT_TRUE(Rules::Solver(puzzle, lost).Win(start));
}

}  // namespace
}  // namespace Proj_Pelk
