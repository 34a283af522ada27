#include "games/parking/rules/LevelPlan.h"

namespace Proj_Tavik {

std::vector<Vec2> LevelPlan::Route(std::string_view text) {
    std::vector<Vec2> route;
    for (const auto& part : Split(text, '|')) {
        const auto numbers = Split(part, ';');
        if (numbers.size() != 2) continue;
        const auto x = ParseInt(numbers[0]), y = ParseInt(numbers[1]);
        if (x && y) route.push_back(Vec2(float(*x), float(*y)));
    }
    return route;
}

Jam LevelPlan::Board(const Rows& rows, const Models& models) {
    Jam jam;
    const auto block = [&](Vec2 cell) {
        const Vec3 middle = CellMiddle(cell);
        jam.AddWall({middle.x - 0.5f, middle.z - 0.5f}, {middle.x + 0.5f, middle.z + 0.5f});
    };
    for (const LevelGenerateRuleConfig& row : rows) {
        const SceneModelConfig* model = models.Find(row.model_id);
        if (!model) continue;
        const Vec2 cell = Cell(row);
        if (model->IsCar()) {
            const float length = CarLength(model->car_size), sign = row.inverse == 1 ? -1.f : 1.f;
            const bool across = Across(row);
            const Vec3 middle = across ? CarMiddle(cell, length, CarWidth) : CarMiddle(cell, CarWidth, length);
            jam.Add({.middle = {middle.x, middle.z},
                     .ahead = across ? Vec2(sign, 0) : Vec2(0, sign),
                     .half = length / 2,
                     .halfWidth = CarWidth / 2});
        } else if (model->Kind() == ModelKind::Obstacle || model->Kind() == ModelKind::Barrier) {
            block(cell);
        } else if (model->Kind() == ModelKind::WallAcross || model->Kind() == ModelKind::WallDown) {
            const Vec2 step = model->Kind() == ModelKind::WallAcross ? Vec2(1, 0) : Vec2(0, 1);
            for (int i = 0; i < row.wall_length; ++i) block(cell + step * float(i));
        }
    }
    return jam;
}

}  // namespace Proj_Tavik
