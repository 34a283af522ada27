#pragma once
#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk {

/// What stands on a board, whichever way its file lays it out.
struct LevelPlan {
    struct Thing {
        const SceneModelConfig* model = nullptr;
        int id = 0, colour = 0;
        bool showColour = true;
        Vec3 position;  // against the level's root
        float turn = 0;
    };
    struct Car {
        const SceneModelConfig* model = nullptr;
        int colour = 0;
    };
    int level = 0;
    bool inCells = false;
    std::vector<Thing> things;            // cars and ports, in the order of the file
    std::vector<std::vector<Car>> ports;  // what each port holds
    std::vector<std::vector<Car>> belts;
    int mixed = 0;  // percent: how much the line of those who come for the cars
    /// Half lengths: a port's car waits so far before it, and rolls on by so much when it is let out.
    static constexpr float WaitsAhead = 0.8f;
    float RollsOut() const { return inCells ? 0.9f : 1.5f; }

    /// Small boards are shown larger, so that they fill their place. Nothing changes for their rules.
    void FillPlace();
    float scale = 1;

    /// Empty when the level can be played, else what is wrong with it.
    std::string problem;

    static LevelPlan FromFreeRows(int level, std::string_view text);
    static LevelPlan FromCells(int level, std::string_view text);

private:
    void AddThing(int id, int modelId, int colour, bool showColour, Vec3 position, float turn);
    void AddHeldCars();
    std::vector<std::vector<Car>> Held(const std::vector<int>& counts,
                                       const std::vector<BaseConfig::ListArrayInt>& colours,
                                       const std::vector<BaseConfig::ListArrayInt>& sizes, const char* what);
};

}  // namespace Proj_Pelk
