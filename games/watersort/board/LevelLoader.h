#pragma once
#include "engine/base/Maths.h"
#include "engine/base/Object.h"
#include "framework/core/pools/PooledRows.h"
#include "games/watersort/modes/LevelModelConst.h"

namespace DrombPuzzle {

/// Turns the current level of the current mode into tubes on the screen, one tube a frame.
class LevelLoader : public Object {
public:
    LevelModelConst::LevelModelType lastLevelModel = LevelModelConst::LevelModelType::None;

    /// `loaded` runs once the last tube stands; not at all when the area goes or another level is loaded meanwhile.
    void LoadLevelCups(SceneObject* area, std::function<void()> loaded);
    /// Lays out the rows and spawns an object a frame at `CupCtrl::cupItem_ABPath`.
    void LoadCupByDatas(SceneObject* area, std::vector<int> cupsPerRow,
                        GameFramework::ObjectPool::PooledRows::ShowRow spawned);
    void StopLoadCupItemCor() { tubes.Stop(); }

    /// Tubes per row of the current board.
    std::vector<int> Cups() const;
    /// Layers that a tube holds on the current level.
    int CurCupWaterNum() const;
    int GetCurCupLinesMaxCupNum() const;

private:
    void PrepareRows(SceneObject* area, int rows);
    void OnCupSpawned(SceneObject* object);
    void Loaded();

    std::function<void()> loadComAction;
    Ref<SceneObject> areaRect;
    GameFramework::ObjectPool::PooledRows tubes;
    int totalCupNum = 0;
    std::vector<std::string> waters;
    std::vector<int> curCupLines;
    std::vector<std::vector<Vec2>> targetInitPos;
};

}  // namespace DrombPuzzle
