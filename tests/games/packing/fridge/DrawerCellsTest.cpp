#include "games/packing/fridge/DrawerCells.h"
#include "tests/support/Work.h"

#include <chrono>
#include <random>

#include <gtest/gtest.h>

namespace Proj_Sarn {

static std::ostream& operator<<(std::ostream& out, Cell c) { return out << c.x << " " << c.y << " " << c.z; }

namespace {

/// The rule in its plainest form: every place in the drawer is looked at, and of those that take the thing the lowest
/// one wins, then the one whose middle is nearest to the column.
std::vector<Cell> PlacesOver(const DrawerCells& cells, int x, int z, Cell size) {
    std::vector<Cell> places;
    for (int cy = 0; cy < cells.SizeY; ++cy) {
        for (int cx = 0; cx < cells.SizeX; ++cx)
            for (int cz = 0; cz < cells.SizeZ; ++cz) {
                bool fits = x >= cx && x < cx + size.x && z >= cz && z < cz + size.z;
                for (int i = 0; i < size.x && fits; ++i)
                    for (int j = 0; j < size.y && fits; ++j)
                        for (int k = 0; k < size.z && fits; ++k) {
                            const LogicCell* cell = cells.GetCell({cx + i, cy + j, cz + k});
                            const LogicCell* below = cells.GetCell({cx + i, cy + j - 1, cz + k});
                            fits = cell && !cell->HaveFill() && (j > 0 || !below || below->HaveFill());
                        }
                if (fits) places.push_back({cx, cy, cz});
            }
        if (!places.empty()) return places;  // the lowest layer
    }
    return places;
}

TEST(DrawerCellsSpeed, RandomDropsAgreeWithASearchThroughAllCells) {
    std::mt19937 random(5);
    const auto pick = [&](int least, int most) { return std::uniform_int_distribution(least, most)(random); };
    const Cell sizes[] = {{1, 1, 1}, {1, 2, 1}, {2, 1, 1}, {3, 1, 1}, {1, 1, 2},
                          {2, 1, 2}, {2, 2, 2}, {5, 1, 1}, {1, 1, 3}, {2, 1, 3}};
    using Time = std::chrono::steady_clock;
    Time::duration searching{}, longest{};
    int drops = 0, landed = 0;
    while (drops < 100000) {
        DrawerCells cells(pick(1, 5), pick(1, 5), pick(1, 5));
        for (int i = 0; i < 60 && drops < 100000; ++i, ++drops) {
            const Cell size = sizes[static_cast<size_t>(pick(0, std::size(sizes) - 1))];
            const int x = pick(0, cells.SizeX - 1), z = pick(0, cells.SizeZ - 1);
            Cell corner{-1, -1, -1};
            const auto begin = Time::now();
            const bool found = cells.FindPlace(x, z, size, corner);
            const auto took = Time::now() - begin;
            searching += took, longest = std::max(longest, took);
            const std::vector<Cell> places = PlacesOver(cells, x, z, size);
            ASSERT_EQ(found, !places.empty()) << size << " over " << x << " " << z;
            if (!found) continue;
            ASSERT_NE(std::find(places.begin(), places.end(), corner), places.end()) << size << " at " << corner;
            const auto away = [&](Cell at) {
                return std::max(std::abs(2 * (x - at.x) - size.x + 1), std::abs(2 * (z - at.z) - size.z + 1));
            };
            for (Cell other : places) ASSERT_LE(away(corner), away(other) + 1) << "the middle comes first";
            ++landed;
            cells.Fill(corner, size, true);
            if (pick(0, 9) == 0) cells.Fill(corner, size, false);  // taken out again
        }
    }
    const double each = std::chrono::duration<double, std::micro>(searching).count() / drops;
    std::printf("a drop takes %.3f us, %d of %d landed\n", each, landed, drops);
    EXPECT_TRUE(Within(each, 20 * slower));
}

TEST(DrawerCells, TheMiddleOfAThingComesUnderTheFinger) {
    const struct {
        Cell size;
        std::vector<std::pair<int, int>> order;
    } cases[] = {
        {{2, 1, 2}, {{1, 0}, {0, 0}, {1, 1}, {0, 1}}},
        {{3, 1, 1}, {{1, 0}, {2, 0}, {0, 0}}},
        {{1, 1, 3}, {{0, 1}, {0, 0}, {0, 2}}},
        {{5, 1, 1}, {{2, 0}, {3, 0}, {1, 0}, {4, 0}, {0, 0}}},
    };
    for (const auto& [size, order] : cases) {
        const auto corner = [&](size_t place) { return Cell{5 - order[place].first, 0, 5 - order[place].second}; };
        // Room is left for two of its places; where they make room for an earlier one, too, that one counts.
        for (size_t i = 0; i < order.size(); ++i)
            for (size_t j = i; j < order.size(); ++j) {
                DrawerCells cells(11, 1, 11);
                cells.Fill({0, 0, 0}, {11, 1, 11}, true);
                cells.Fill(corner(j), size, false);
                cells.Fill(corner(i), size, false);
                size_t first = 0;
                while (!cells.TryFitAt(corner(first), size)) ++first;
                Cell found;
                ASSERT_TRUE(cells.FindPlace(5, 5, size, found));
                EXPECT_EQ(found, corner(first)) << size << ": " << i << " and " << j;
            }
    }
}

TEST(DrawerCells, NothingHangsInTheAir) {
    const Cell wide{2, 1, 1}, one{1, 1, 1};
    Cell corner;
    DrawerCells cells(3, 2, 1);
    cells.Fill({1, 0, 0}, one, true);
    EXPECT_FALSE(cells.FindPlace(1, 0, wide, corner)) << "one half would hang";
    cells.Fill({2, 0, 0}, one, true);
    ASSERT_TRUE(cells.FindPlace(1, 0, wide, corner));
    EXPECT_EQ(corner, (Cell{1, 1, 0}));
    cells.Fill({0, 0, 0}, one, true);
    ASSERT_TRUE(cells.FindPlace(1, 0, wide, corner));
    EXPECT_EQ(corner, (Cell{0, 1, 0})) << "the left neighbour first";
    EXPECT_FALSE(cells.FindPlace(0, 0, {1, 2, 1}, corner)) << "too high for what is left";
    EXPECT_FALSE(cells.FindPlace(0, 0, {4, 1, 1}, corner)) << "wider than the drawer";
    EXPECT_EQ(cells.GetCell({3, 0, 0}), nullptr);
}

}  // namespace
}  // namespace Proj_Sarn
