// What a level's file says stands where.
#include "games/colourparking/rules/LevelPlan.h"

#include "engine/base/Log.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

struct LevelPlanTest : testing::Test {
    LevelPlanTest() {
        ConfigMgr& tables = ConfigMgr::Instance();
        const auto addModel = [&](int id, SceneModelType type, int size) {
            SceneModelConfig model;
            model.model_id = id, model.model_tp = static_cast<int>(type), model.car_size = size;
            tables.dicSceneModel.Put(id, model);
        };
        addModel(1, SceneModelType::Car, 1);
        addModel(4, SceneModelType::CarPort, 0);
        tables.CarSizeDic.Put(1, tables.dicSceneModel.Find(1));
        for (const int colour : {1, 2}) {
            tables.dicCarColor.Put(colour, {});
            ConfigMgr::CarColorDic.Put(colour, {0, 20 * colour - 20, 20 * colour - 1});
        }
        LevelConfig level;
        level.id = 7, level.carCount = {2}, level.carColors = {{{1, 2}}}, level.carSizes = {{{1, 1}}};
        tables.dicLevel.Put(7, level);
    }
    ~LevelPlanTest() override {
        ConfigMgr::Init();
        ConfigMgr::CarColorDic.Clear();
    }
    static std::string File(const std::string& rows) { return "\xEF\xBB\xBF{\"Datas\": [" + rows + "]}"; }
    static constexpr const char* Board = R"("scene_excel_width": 20, "scene_excel_height": 20})";
};

/// The board is turned by 45 degrees about its middle, 23 before the spots.
TEST_F(LevelPlanTest, CellsBecomePlaces) {
    const struct {
        const char* row;
        Vec3 place;  // before the turn
        float turn;
        int colour;
    } cases[] = {
        {R"({"id": 1, "model_id": 1, "pos": [8, 8], "dir": "up", "bgr_color": "5_0_0", "inverse": 0, )",
         {0, 0, 0},
         45,
         1},
        {R"({"id": 2, "model_id": 1, "pos": [12, 8], "dir": "right", "bgr_color": "25_0_0", "inverse": 0, )",
         {4, 0, 0},
         135,
         2},
        {R"({"id": 3, "model_id": 1, "pos": [8, 4], "dir": "up", "bgr_color": "5_0_0", "inverse": 1, )",
         {0, 0, 4},
         225,
         1},
        {R"({"id": 4, "model_id": 4, "pos": [3, 7], "dir": "right", "inverse": 1, )", {-4, 0, 0}, -45, 0},
    };
    std::string rows;
    for (const auto& each : cases) rows += (rows.empty() ? "" : ",") + std::string(each.row) + Board;
    const LevelPlan plan = LevelPlan::FromCells(7, File(rows));
    EXPECT_EQ(plan.problem, "");
    ASSERT_EQ(plan.things.size(), std::size(cases));
    for (size_t i = 0; i < std::size(cases); ++i) {
        const Vec3 place = Quat::Euler({0, 45, 0}) * cases[i].place + Vec3(0, 0, -23);
        EXPECT_LT(Distance(plan.things[i].position, place), 0.001f) << i;
        EXPECT_EQ(plan.things[i].turn, cases[i].turn) << i;
        EXPECT_EQ(plan.things[i].colour, cases[i].colour) << i;
    }
    ASSERT_EQ(plan.ports.size(), 1u);
    EXPECT_EQ(plan.ports[0].size(), 2u);
    EXPECT_LT(plan.RollsOut(), LevelPlan().RollsOut()) << "there is less room before a port";
}

TEST_F(LevelPlanTest, ABoardThatCannotBePlayedSaysWhy) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "nothing stands"},
        {R"({"id": 1, "model_id": 9, "pos": [8, 8], "bgr_color": "5_0_0", )", "model 9"},
        {R"({"id": 1, "model_id": 1, "pos": [8, 8], "bgr_color": "250_0_0", )", "colour -1"},
        {R"({"id": 1, "model_id": 1, "pos": [8, 8], "bgr_color": "blue", )", "colour -1"},
    };
    LogCapture log;
    for (const auto& [row, problem] : cases) {
        const LevelPlan plan = LevelPlan::FromCells(7, File(*row ? row + std::string(Board) : ""));
        EXPECT_THAT(plan.problem, testing::HasSubstr(problem)) << row;
    }
    EXPECT_NE(LevelPlan::FromCells(7, "torn {").problem, "");
    EXPECT_NE(LevelPlan::FromCells(8, File("")).problem, "") << "without a row in the table of levels";
}

}  // namespace
}  // namespace Proj_Pelk
