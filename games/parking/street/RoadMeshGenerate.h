#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Component.h"
#include "games/parking/data/SkinRows.h"

namespace Proj_Tavik {

/// The roads around the board, three units wide, and the way out at its far left corner; the park, where cars go; the
/// scenery. On the scene's root object, which names the pieces.
class RoadMeshGenerate : public Component {
public:
    Ref<SceneObject> levelTransform;  // parent of what stands on the board
    Ref<SceneObject> ExplodeEffObj, parkGo, zhamenGo, AStar, ScenePoolGo;
    Ref<SceneObject> straightCorner, roundCorner;  // two sets of corners; one is shown
    Ref<SceneObject> roadItem_1, roadItem_2, roadItem_3, roadItem_4;
    Ref<SceneObject> roadItem_1_round, roadItem_2_round, roadItem_3_round, roadItem_4_round;
    Ref<SceneObject> roadItem_mid_0, roadItem_mid_1, roadItem_mid_2, roadItem_mid_3,
        roadItem_mid_5;   // left, near, right, far, way out
    float ScaleRate = 4;  // units that a road's picture covers
    FIELDS(levelTransform, ExplodeEffObj, parkGo, zhamenGo, AStar, ScenePoolGo, straightCorner, roundCorner, roadItem_1,
           roadItem_2, roadItem_3, roadItem_4, roadItem_1_round, roadItem_2_round, roadItem_3_round, roadItem_4_round,
           roadItem_mid_0, roadItem_mid_1, roadItem_mid_2, roadItem_mid_3, roadItem_mid_5, ScaleRate)

    SceneObject* GetLevelTransform() const { return levelTransform.Get(); }
    /// At the board; null where the scene has none.
    SceneObject* GetExplodeEffObj() const;

    /// All that depends on the size of the board, in cells.
    void Lay(int boardWidth, int boardHeight);
    /// In the looks of the scenery that the player uses.
    Routine LoadScenery();
    /// Never waits for a picture that doesn't come.
    Routine ApplyRoadSkin(const ISkin* skin);
    /// After `Lay`: where cars can drive.
    void RescanPathGraph();

protected:
    void OnDestroyed() override { Destroy(strip); }

private:
    void GenerateSceneRoads();
    void BuildNavStrip();
    void PlacePark();
    void PlaceGate();
    void PlaceScenery();
    SceneObject* Scenery(const std::string& name) const;  // null until it has loaded
    struct Corner {
        int x = 0, y = 0;
    };
    std::array<Corner, 4> godpoints;  // far left, near left, near right, far right
    std::vector<Ref<MeshRenderer>> meshRenderers;
    Ref<Mesh> strip;
    Ref<SceneObject> scenery;
    OrderedMap<std::string, Ref<SceneObject>> sceneries;  // by name; kept when another is shown
};

}  // namespace Proj_Tavik
