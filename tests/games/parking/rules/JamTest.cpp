#include "games/parking/rules/LevelPlan.h"

#include "engine/base/Json.h"
#include "framework/data/ConfigRead.h"

#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace Proj_Tavik {
namespace {

SceneModelConfig Model(int id, ModelKind kind, int carSize = 0) {
    SceneModelConfig model;
    model.model_id = id, model.model_tp = int(kind), model.car_size = carSize;
    return model;
}

/// Cars as they lie in cells: "x,y" of their far left one, an arrow for where they look, and their length.
Jam BoardOf(std::initializer_list<std::tuple<int, int, char, int>> cars,
            std::initializer_list<std::pair<int, int>> walls = {}) {
    LevelPlan::Models models;
    for (int size : {1, 2, 3}) models.Put(size, Model(size, ModelKind::Car, size));
    models.Put(5, Model(5, ModelKind::Obstacle));
    LevelPlan::Rows rows;
    for (const auto& [x, y, looks, length] : cars) {
        LevelGenerateRuleConfig row;
        row.model_id = length == 3 ? 1 : length == 4 ? 2 : 3;
        row.pos = {x, y};
        row.dir = looks == '>' || looks == '<' ? "right" : "up";
        row.inverse = looks == '<' || looks == 'v';
        rows.push_back(row);
    }
    for (const auto& [x, y] : walls) {
        LevelGenerateRuleConfig row;
        row.model_id = 5;
        row.pos = {x, y};
        rows.push_back(row);
    }
    return LevelPlan::Board(rows, models);
}

TEST(Jam, CarsDriveAsFarAsTheirLaneIsFree) {
    // Two across, one above the other's end: the left one has two cells of room, and none behind it.
    Jam jam = BoardOf({{4, 3, '>', 3}, {9, 2, '^', 4}}, {{3, 4}});
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Forward), 2);
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Back), 0) << "a stone behind one of its two cells";
    EXPECT_FALSE(jam.Drive(0, Jam::Forward));
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Forward), 0);
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Back), 2);
    EXPECT_TRUE(jam.Drive(1, Jam::Back));
    EXPECT_TRUE(jam.CanLeave(0, Jam::Forward)) << "the other one has left";
}

TEST(Jam, FindsWhoCanLeaveAndWhoMakesRoom) {
    struct Case {
        const char* what;
        Jam jam;
        int leaves;  // car, or -1
        Jam::Way way;
        int helps;
    };
    Case cases[] = {
        {"forward before back", BoardOf({{1, 1, 'v', 3}}), 0, Jam::Forward, -1},
        {"back, past a stone ahead", BoardOf({{1, 4, '^', 3}}, {{1, 1}}), 0, Jam::Back, -1},
        {"nobody", BoardOf({{2, 2, '^', 3}}, {{2, 1}, {3, 5}}), -1, Jam::Forward, -1},
        // The upright one between two stones has room to go down by two; then the other one's lane is free.
        {"one makes room", BoardOf({{4, 3, '<', 3}, {7, 2, '^', 3}}, {{3, 3}, {7, 1}, {8, 8}}), -1, Jam::Forward, 1},
        {"one in the same lane can't", BoardOf({{4, 3, '<', 3}, {8, 3, '>', 3}}, {{3, 3}, {13, 3}}), -1, Jam::Forward,
         -1},
    };
    for (Case& one : cases) {
        const Jam::Move leaves = one.jam.FindLeaving();
        EXPECT_EQ(leaves.car, one.leaves) << one.what;
        if (leaves) EXPECT_EQ(leaves.way, one.way) << one.what;
        const auto before = one.jam.Cars();
        EXPECT_EQ(one.jam.EmptiesWithoutBumps(), one.leaves >= 0) << one.what;
        const Jam::Move helps = one.leaves < 0 ? one.jam.FindHelpful() : Jam::Move();
        EXPECT_EQ(helps.car, one.helps) << one.what;
        for (size_t i = 0; i < before.size(); ++i)
            EXPECT_EQ(one.jam.Cars()[i].middle, before[i].middle) << one.what << ": all stand where they stood";
    }
}

TEST(LevelPlan, RoutesLeaveOutWhatIsNoCell) {
    const std::vector<Vec2> cells{{1, 14}, {6, 14}};
    EXPECT_EQ(LevelPlan::Route("1;14|6;14"), cells);
    EXPECT_EQ(LevelPlan::Route("1;14|x|3;4;5|a;b|6;14|"), cells);
    EXPECT_TRUE(LevelPlan::Route("").empty());
}

/// Every level that the game comes with can be won by its own rules.
TEST(Levels, AllBoardsEmpty) {
    const std::filesystem::path content = "content/parking";
    const auto read = [](const std::filesystem::path& path) {
        std::stringstream text;
        text << std::ifstream(path).rdbuf();
        return text.str();
    };
    const auto rowsOf = [&]<class Row>(const std::filesystem::path& path, Row) {
        const std::string text = read(path);
        GameFramework::UnSerialization<Row> table;
        EXPECT_TRUE(FromJson(std::string_view(text).substr(text.find('{')), table)) << path;
        return table.Datas;
    };
    LevelPlan::Models models;
    for (const auto& model : rowsOf(content / "data/config/SceneModelConfig.json", SceneModelConfig()))
        models.Put(model.model_id, model);
    int levels = 0;
    for (const auto& file : std::filesystem::directory_iterator(content / "LevelsAConfig/Config")) {
        Jam jam = LevelPlan::Board(rowsOf(file.path(), LevelGenerateRuleConfig()), models);
        size_t left = jam.Cars().size();
        for (size_t moves = 0; left > 0 && moves < 4 * jam.Cars().size(); ++moves) {
            Jam::Move move = jam.FindLeaving();
            if (!move) move = jam.FindHelpful();
            if (!move) break;
            left -= jam.Drive(move.car, move.way);
        }
        EXPECT_EQ(left, 0u) << file.path().filename();
        ++levels;
    }
    EXPECT_GT(levels, 10);
}

}  // namespace
}  // namespace Proj_Tavik
