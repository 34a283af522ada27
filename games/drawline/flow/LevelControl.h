#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/drawline/level/LevelProgress.h"

namespace Proj_Quib {
class SpecialLevel;
}

namespace Proj_Quib::Level {

/// Loads a level's scene and its cars, and leads from one attempt to the next: start, loss, win, skip. Each change of
/// the game's state goes out as `Msg::ChangeGameState`.
class LevelControl : public GameFramework::ControlBase<LevelControl>, public LevelProgress {
public:
    LevelControl() { current = this; }

    // --- scene and cars: LevelLoading.cpp ---
    /// Whatever still comes of the last one is dropped. `done` is called when the level stands.
    void LoadLevel(Delegate<> done = {});
    void InitCar();
    void ClearLevelCars();
    void ShowGuideLine(bool show);

    // --- the way through the levels: LevelFlow.cpp ---
    /// The level that is current now.
    void Relax_Start();
    void Relax_ReStart();
    void CheckWin();
    void Win();
    /// The level that was won is still seen; the number is the next one's already.
    bool ResultIsNear() const { return winRoutine.Running(); }
    void Relax_LevelPass();
    void Relax_Fail();
    void Relax_Relive();
    void Relax_Skip();
    void SelectLevel_Skip(int level);
    void Skip_Level();
    void JumpLevel(int level);
    void Relax_BackToHome();
    void RestoreState();
    /// Shows the victory screen after a win, or hides it.
    void Display(bool show);
    /// Once the next level stands, if one is on its way.
    void HideResult();

    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnDispose() override;
    Event<> QuitAction;

private:
    void LoadLooks();
    /// The scene's name; empty where a special level has no row.
    std::string SceneName();
    void LevelLoaded(int load, const std::string& scene, const Delegate<>& done);
    void PlaceCar(SceneObject* made, int skin, const std::string& place, const std::string& scale, bool mustArrive,
                  bool yellow);
    void OnDrawLineEnd();

    Routine PassAfterWin();
    Routine AllowDrawing();
    Routine HideOnceLoaded();
    void CountWin();
    void PayWin();
    void LeaveSpecialLevel();
    void CheckSpecialLevel();
    void ListenToConditions(bool listen);
    void ClearConditions();

    int loads = 0, carLoads = 0;  // counted, as what an earlier one still brings is dropped
    Ref<SpecialLevel> specialLevel;
    Ref<SceneObject> guideLinePar;
    std::vector<int> specialConditions, specialConditionCounts;
    RoutineHandle winRoutine, drawing, hiding;
    float skinClickTimer = 0;
};

}  // namespace Proj_Quib::Level
