#include "engine/device/Files.h"
#include "framework/data/ConfigRead.h"
#include "games/packing/data/ConfigRows.h"
#include "games/packing/data/ExtesionMethod.h"
#include "games/packing/fridge/DrawerCells.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

template <class Row>
OrderedMap<int, Row> Table() {
    GameFramework::UnSerialization<Row> read;
    EXPECT_TRUE(
        FromJson(Files::Read("content/packing/data/config/" + ShortClassName<Row>() + ".json").value_or(""), read));
    OrderedMap<int, Row> rows;
    for (Row& row : read.Datas) rows.Put(static_cast<int>(row.id), std::move(row));
    return rows;
}

/// Sizes as the group's template has them: <Thing x="2" y="1" z="1" ...
Cell SizeOf(int group) {
    const std::string xml = Files::Read("content/packing/Model/ItemGroup_" + ToText(group) + ".xml").value_or("");
    const auto number = [&](std::string_view name) {
        const size_t at = xml.find(std::string(" ") + std::string(name) + "=\"");
        return at == std::string::npos ? 0 : xml[at + name.size() + 3] - '0';
    };
    return {number("x"), number("y"), number("z")};
}

TEST(Levels, EachIsPackedByItsAnswer) {
    const auto levels = Table<LevelConfig>();
    const auto fridges = Table<FridgeConfig>();
    const auto drawerTypes = Table<FridgeGridConfig>();
    OrderedMap<std::string, std::vector<std::vector<int>>> answers;
    ASSERT_TRUE(FromJson(Files::Read("tests/play/packing/answers.json").value_or(""), answers));
    ASSERT_GE(levels.Count(), 60u);
    std::set<std::string> layouts;
    int withChain = 0;
    for (const auto& [number, level] : levels) {
        SCOPED_TRACE(number);
        const FridgeConfig* row = fridges.Find(level.FridgeID);
        ASSERT_TRUE(row);
        std::vector<DrawerCells> drawers;
        std::set<int> chained;
        std::string layout;
        for (const std::string& entry : row->Grids) {
            const auto numbers = ExtesionMethod::Numbers(entry, 4);
            ASSERT_TRUE(numbers);
            const FridgeGridConfig* type = drawerTypes.Find(static_cast<int>(numbers->front()));
            ASSERT_TRUE(type);
            if ((*numbers)[3] != 0) {
                chained.insert(static_cast<int>(drawers.size()));
                EXPECT_EQ(row->Chain, std::vector{Format("{0},{1},{2}", type->GridSizeX, (*numbers)[1], (*numbers)[2])})
                    << "it hangs before its drawer";
            }
            drawers.emplace_back(type->GridSizeX, type->GridSizeY, type->GridSizeZ);
            layout += entry + ";";
        }
        layouts.insert(layout);
        std::vector<std::pair<Cell, int>> groups;
        std::set<int> kinds;
        int things = 0;
        for (const std::string& entry : row->ItemGroups) {
            const auto numbers = ExtesionMethod::WholeNumbers(entry, 3);
            ASSERT_TRUE(numbers);
            groups.emplace_back(SizeOf((*numbers)[0]), (*numbers)[2]);
            kinds.insert((*numbers)[0]);
            things += (*numbers)[2];
        }
        int free = 0;
        for (const auto& move : answers.At(ToText(row->id))) {
            free += !chained.contains(move[0]);
            auto& [size, left] = groups.at(static_cast<size_t>(move[1]));
            DrawerCells& drawer = drawers.at(static_cast<size_t>(move[0]));
            Cell corner;
            ASSERT_GT(left--, 0);
            ASSERT_TRUE(drawer.FindPlace(move[2], move[3], size, corner));
            drawer.Fill(corner, size, true);
        }
        for (const auto& [size, left] : groups) EXPECT_EQ(left, 0);
        EXPECT_GT(row->OneStarProgress, 0);
        EXPECT_LT(row->OneStarProgress, row->TwoStarProgress);
        EXPECT_LT(row->TwoStarProgress, static_cast<float>(things));
        EXPECT_LE(row->TwoStarProgress, static_cast<float>(free)) << "two stars need no video";
        withChain += !chained.empty();
        if (number > 2) EXPECT_GE(kinds.size(), 3u) << "the shop offers something for three groups";
        EXPECT_TRUE(row->LimitChallenges.empty() || row->LimitChallenges.back()[0] == '1' || !row->LimitChain.empty())
            << "a drawer that was given up has no chain";
    }
    EXPECT_GE(layouts.size(), 15u) << "drawers of different shapes";
    EXPECT_GE(withChain, 5);
}

}  // namespace
}  // namespace Proj_Sarn
