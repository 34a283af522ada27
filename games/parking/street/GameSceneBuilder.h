#pragma once
#include "common/street/ScenePool.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/street/BoardCamera.h"

namespace Proj_Tavik {

class PlayerControl;
class RoadMeshGenerate;
class UpDownObstacle;

/// Builds the board from a level's rows. Things come out of a pool; where the same layout is played again they
/// are put back in their places, and nothing new is made.
class GameSceneBuilder : public Object {
public:
    using Rows = std::vector<LevelGenerateRuleConfig>;
    explicit GameSceneBuilder(RoadMeshGenerate& road);
    ~GameSceneBuilder() override;

    /// The rows are read until the next call. Without a camera row the board is shown as large as it fits.
    void InitGameSceneBuilder(const LevelCameraConfig* camera, const Rows& rows);
    /// With `reGenerateScene` everything is placed anew, roads and scenery, too. Afterwards `Cars` and
    /// `GetUpDownObstacles` hold what stands.
    Routine GenerateScene(bool reGenerateScene);
    const std::vector<PlayerControl*>& Cars() const { return cars; }
    const std::vector<UpDownObstacle*>& GetUpDownObstacles() const { return barriers; }
    int levelID() const { return builtLevel; }  // of the layout that stands; 0 for none
    const CommonGameModule::ScenePool& Things() const { return *things; }

    /// `Msg::EndChangeSkin` follows. Only the last choice counts.
    void ChangeSceneSkin(const ISkin& skin);

private:
    Routine Dress(const ISkin* skin);
    Routine PrepareResources();
    void PlaceRows(bool anew);
    void PlaceCar(const LevelGenerateRuleConfig& row, const SceneModelConfig& model, int index);
    void PlacePerson(const LevelGenerateRuleConfig& row, int index);
    void MarkWalk(const std::vector<Vec2>& route, int index);
    void PlaceObstacle(const SceneModelConfig& model, Vec2 cell, const std::string& key);
    void PlaceBarrier(const LevelGenerateRuleConfig& row, const SceneModelConfig& model, int index);
    void Decorate(const SceneModelConfig& model, SceneObject& obstacle, const std::string& key);
    SceneObject* Place(const SceneModelConfig& model, const std::string& key);

    Ref<RoadMeshGenerate> road;
    const LevelCameraConfig* camera = nullptr;
    BoardCamera view;
    const Rows* rows = nullptr;
    int builtLevel = 0;
    RoutineHandle dressing;
    Ref<CommonGameModule::ScenePool> things;
    std::vector<PlayerControl*> cars;
    std::vector<UpDownObstacle*> barriers;
};

}  // namespace Proj_Tavik
