#pragma once
#include "games/parking/data/LevelRows.h"
#include "games/parking/rules/Jam.h"

namespace Proj_Tavik {

/// Cells of the board and how things lie on them; x, y count from 1, y toward the player. In units of the board, whose
/// far left corner is the origin: x to the right, z away from the player.
struct LevelPlan {
    using Rows = std::vector<LevelGenerateRuleConfig>;
    using Models = OrderedMap<int, SceneModelConfig>;

    /// Two cells wide and so many long, by `car_size`.
    static float CarLength(int carSize) { return carSize == 1 ? 3.f : carSize == 2 ? 4.f : 6.f; }
    static constexpr float CarWidth = 2;

    static Vec2 Cell(const LevelGenerateRuleConfig& row) {
        return row.pos.size() == 2 ? Vec2(float(row.pos[0]), float(row.pos[1])) : Vec2();
    }
    static Vec3 CellMiddle(Vec2 cell) { return {cell.x - 0.5f, 0, 0.5f - cell.y}; }
    /// Of a car with that footprint whose far left cell is given.
    static Vec3 CarMiddle(Vec2 cell, float alongX, float alongZ) {
        return {cell.x - 1 + alongX / 2, 0, 1 - cell.y - alongZ / 2};
    }
    static bool Across(const LevelGenerateRuleConfig& car) { return car.dir == "right"; }
    /// "x;y|x;y": parts that are no pair of numbers are left out.
    static std::vector<Vec2> Route(std::string_view text);

    /// The board as it stands at the beginning, barriers up; people aren't on it. Its cars are those of the file in
    /// their order.
    static Jam Board(const Rows& rows, const Models& models);
};

}  // namespace Proj_Tavik
