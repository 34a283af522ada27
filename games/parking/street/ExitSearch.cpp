#include "games/parking/street/ExitSearch.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/BoxRows.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/PlayerControl.h"

namespace Proj_Tavik {

Vec3 ExitSearch::Found::Way() const { return car->Owner()->Forward() * float(direction); }

void ExitSearch::Look(const GameManager& game) {
    jam.Clear();
    cars.clear();
    float height = 0;
    for (const Ref<PlayerControl>& car : game.Cars()) {
        if (!car || car->InMotion() || !car->Owner()->Active()) continue;
        const Vec3 middle = car->Owner()->Position(), ahead = car->Owner()->Forward();
        height = middle.y;
        cars.push_back(car.Get());
        jam.Add({.middle = {middle.x, middle.z},
                 .ahead = {std::round(ahead.x), std::round(ahead.z)},
                 .half = car->CarHalfLenth(),
                 .halfWidth = car->CarHalfWidth()});
    }
    // A barrier that is down lies below the cars.
    const BoxRows& rows = BoxRows::Fresh();
    const int walls = LayConst::wallLay();
    for (size_t i = 0; i < rows.boxes.size(); ++i) {
        if (rows.boxes[i]->Trigger() || rows.boxes[i]->Owner()->Layer() != walls) continue;
        if (rows.bounds[BoxRows::HighY][i] <= height || rows.bounds[BoxRows::LowY][i] > height + 1) continue;
        jam.AddWall({rows.bounds[BoxRows::LowX][i], rows.bounds[BoxRows::LowZ][i]},
                    {rows.bounds[BoxRows::HighX][i], rows.bounds[BoxRows::HighZ][i]});
    }
}

ExitSearch::Found ExitSearch::Find(const GameManager& game) {
    Look(game);
    Jam::Move move = jam.FindLeaving();
    if (!move) move = jam.FindHelpful();
    return move ? Found{cars[size_t(move.car)], int(move.way)} : Found{};
}

}  // namespace Proj_Tavik
