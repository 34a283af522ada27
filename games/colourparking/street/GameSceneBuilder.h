#pragma once
#include "common/street/ScenePool.h"
#include "games/colourparking/rules/LevelPlan.h"

namespace Proj_Pelk {

class ConveyorBeltMono;
class PlayerControl;
class RoadMeshGenerate;

/// Builds the board of a level. The same level again gets its things back as they stood, and nothing new is made.
class GameSceneBuilder : public Object {
public:
    explicit GameSceneBuilder(RoadMeshGenerate& road);

    /// Of the level that stands; 0 after a build that failed.
    int levelID() const { return builtLevel; }
    /// Whether it is this board: a level may have another one in cells.
    bool Stands(const LevelPlan& plan) const { return builtLevel == plan.level && builtInCells == plan.inCells; }
    /// The board gives way to another one, even where that is given up half-way.
    void GiveUpBoard() { builtLevel = 0; }
    /// Afterwards `Cars` holds all of the level, also those in ports and on belts; in this order people come for them.
    Routine GenerateScene(LevelPlan plan);
    const std::vector<PlayerControl*>& Cars() const { return builtCars; }
    /// How many things were ever made.
    int MadeCount() const { return pool.MadeCount(); }

private:
    Routine LoadEnvironment();
    void PlaceThings(const LevelPlan& plan);
    void PlaceBelts(const LevelPlan& plan);
    PlayerControl* PlaceCar(const LevelPlan::Car& car, const std::string& key, int number, bool showColour = true,
                            ConveyorBeltMono* belt = nullptr);
    void PlacePort(const LevelPlan::Thing& thing, const std::string& key, const std::vector<LevelPlan::Car>& cars,
                   int ordinal, float rollsOut);
    void FitCamera() const;

    Ref<RoadMeshGenerate> road;
    CommonGameModule::ScenePool pool;
    std::vector<PlayerControl*> builtCars;
    Ref<SceneObject> environment, ufo;
    OrderedMap<std::string, Ref<SceneObject>> environments;  // all that were shown, by name
    int builtLevel = 0;
    bool builtInCells = false;
    float boardScale = 1;
};

}  // namespace Proj_Pelk
