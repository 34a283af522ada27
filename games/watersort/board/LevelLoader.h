#pragma once
#include "engine/base/Object.h"
#include "engine/base/Routine.h"
#include "games/watersort/modes/LevelModelConst.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

/// Turns the current level of the current mode into tubes on the screen, one tube a frame.
class LevelLoader : public Object {
public:
    int curNeedComCups = 0;  // tubes that start with layers
    LevelModelConst::LevelModelType lastLevelModel = LevelModelConst::LevelModelType::None;

    /// `loaded` runs once the last tube stands; not at all when the area goes or another level is loaded meanwhile.
    void LoadLevelCups(SceneObject* area, std::function<void()> loaded);
    /// Spawns one object a frame at `CupCtrl::cupItem_ABPath`. The caller starts the routine.
    Routine LoadCupByDatas(Ref<SceneObject> area, std::vector<int> cupsPerRow, std::function<void(SceneObject*)> spawned);
    void StopLoadCupItemCor();

    /// Tubes per row of the current board.
    std::vector<int> Cups() const;
    /// Layers that a tube holds on the current level.
    int CurCupWaterNum() const;
    int GetCurCupLinesMaxCupNum() const;
    /// Sizes the tubes and lays out the row objects of the area.
    void PrepareRows(SceneObject* area, int rows);

private:
    std::vector<std::string> LevelStrings();
    void OnCupSpawned(SceneObject* object);
    void OnStickSpawned(SceneObject* object);
    void Loaded();

    std::function<void()> loadComAction;
    Ref<SceneObject> areaRect;
    RoutineHandle loadRoutine;
    int generation = 0;  // a tube that was asked for by an abandoned load goes back to the pool
    int totalCupNum = 0;
    std::vector<std::string> waters;
    std::vector<int> curCupLines;
    std::vector<std::vector<Vec2>> targetInitPos;  // by row and slot
};

}  // namespace DrombPuzzle
