#pragma once
#include "engine/base/Clock.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "framework/core/games/ControlBase.h"
#include "games/drawline/data/SavedRecords.h"

namespace Proj_Quib {
class Car;
class SpecialLevel;
}

namespace Proj_Quib::Level {

/// What an attempt leaves behind. The next one begins with `{}`.
struct Attempt {
    bool IsWin = false, IsFail = false;
    bool firstLevelRepeat = false;            // the very first level has been won
    bool CanShot = false, OpenClose = false;  // of traps
    bool hideBgmapSlid = true;                // the map strip goes with the next stroke
    float lineLength = 0;                     // drawn so far
    int CurlevelXingCount = 0;                // stars for a short line
};

/// Knows which level is played, loads its scene and its cars, and leads from one attempt to the next: start, loss, win,
/// skip. Each change of the game's state goes out as `Msg::ChangeGameState`.
class LevelControl : public GameFramework::ControlBase<LevelControl>, public Attempt {
public:
    // --- progress: LevelProgress.cpp ---
    int CurLevelId() const { return Saved().levelId; }
    /// Also raises the highest level reached.
    void SetCurLevelId(int level);
    void SetLevelId(int level);  // ignores 0 and less
    /// The higher of the two; `MaxLevelId` also raises the stored one to it.
    int MaxLevel() const { return std::max(Saved().levelId, Saved().maxLevelId); }
    int MaxLevelId();
    int MapLevelId() const;
    int CurLevelIdTrue() const { return CurLevelId() < 101 ? CurLevelId() : MapLevelId(); }
    /// -1, with a warning, for a level that the table lacks.
    int GetSceneIdByLevelID(int level) const;
    const LevelConfig* GetLevelConfig(int level) const;
    /// What the current level plays; a level without a row, or whose scene is missing, plays the first one's.
    int CurSceneId() const;
    const LevelConfig* curLevelConfig() const { return ConfigMgr::Instance().dicLevel.Find(CurSceneId()); }
    /// What a special level demands; none in an ordinary one.
    const SpecialLevelConfig* SpecialRow() const {
        return curlevelisSpecial ? ConfigMgr::Instance().dicSpecialLevel.Find(curSpecialLevelId) : nullptr;
    }
    /// Where its cars begin.
    const CarPlaces* Places() const {
        return curlevelisSpecial ? static_cast<const CarPlaces*>(SpecialRow()) : curLevelConfig();
    }
    /// An earlier level is played again; with a number: whether having passed that one was a repeat.
    bool CurLevelisRepeat() const { return Saved().levelId < Saved().maxLevelId; }
    bool CurLevelisRepeat(int level);
    /// The level just won had been won before.
    bool WonAgain();
    bool OpenLengthLimit() const;
    bool OpenSelectLevel() const;
    /// Whether the game waits while the phone has no net. To be set before it starts.
    static inline bool isOpenNetOutage = false;
    bool IsOpenNetOutage() const { return isOpenNetOutage; }
    const LevelSceneBgConfig* GetMapBgConfig();
    const LevelSceneBgConfig* GetNextMapBgConfig(int index) const;
    int CurMapBgid() const { return Saved().curMagBgid; }
    const std::vector<XingData>& LevelXingCount() const { return Saved().levelXingCount; }
    int GetXingNumberById(int level) const;
    bool LevelXingDataContainid(int level) const;
    void SetXingNumByid(int level, int count);
    void SaveLevelXingNumber();

    // --- scene and cars: flow/LevelLoading.cpp ---
    /// Does nothing while the cars of the last one are being made. `done` is called when the level stands.
    void LoadLevel(Delegate<> done = {});
    void InitCar();
    void ClearLevelCars();
    void ShowGuideLine(bool show);

    // --- the way through the levels: flow/LevelFlow.cpp ---
    /// The level that is current now.
    void Relax_Start();
    void Relax_ReStart();
    /// Starts the level again a little later; only the first call of an attempt counts, and none once it is won.
    void RestartIn(float seconds);
    void Restart() { RestartIn(1); }
    void PeopleDieRestart() { RestartIn(0.5f); }
    /// Whether the attempt is lost and the level is about to come again.
    bool Restarting() const { return restarting.Running(); }
    bool IsLoading() const { return !comingScene.empty(); }
    /// Long enough for a touch to begin anew at once.
    bool LossWasSeen() const { return Restarting() && Clock::I().time > lostAt + 0.25; }
    /// How far the player has come towards the next special level: 0 to 4, and 5 in it.
    int StepToSpecial() const { return curlevelisSpecial ? 5 : std::max(0, CurLevelId() - 1) % 5; }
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

    // --- the level in play ---
    std::vector<Ref<Car>> CurLevelCar;  // all its cars
    std::vector<Ref<Car>> WinCar;       // those that must arrive
    /// All cars are there, or won't come.
    bool isCanLoadScene() const { return carsToCome == 0; }
    bool IsStartGame = false;       // the start screen is gone
    bool IsCanDraw = true;          // until the stroke falls
    bool IsCanOffset = true;        // until the finger lifts
    int DeadTime = 0, TipTime = 0;  // restarts of this level, and tips given
    int restartTime = 0;            // since the last win
    int wonCoins = 0;               // which the last win has paid
    bool curlevelisSpecial = false, lastLevelisSpecial = false;
    bool curSpecialLevelAlreadyShowTip = false;

    // --- what screens ask for ---
    bool restartCarBoom = false;           // the restart button was tapped: the yellow car bursts, quietly
    bool shieldHit = false;                // the stroke that a button's press began ends
    bool netOutAge = false;                // no strokes without a net
    bool canShowSpecialLevelUI = true;     // the end of a race has been seen
    bool gameUI_btn_Skin_CanClick = true;  // comes back by itself after a while
    Event<> QuitAction;

    // --- looks ---
    Ref<Material> XianMaterial, blockMaterial;
    OrderedMap<std::string, Ref<Material>> dicMapBgMat;
    OrderedMap<std::string, Ref<Texture>> dicMapBlockMat_Tex;
    /// A sky is as large as the screen, so it is loaded only when its levels come. At once where it is there already.
    void WithSky(const std::string& material, Delegate<Material*> use);

private:
    LevelData& Saved() const { return levelManager ? levelManager->data : noRecord; }
    void LoadLooks();
    /// The scene's name; empty where a special level has no row.
    std::string SceneName();
    void LevelLoaded(int load, const std::string& scene, const Delegate<>& done);
    void PlaceCar(SceneObject* made, int skin, const std::string& place, const std::string& scale, bool mustArrive,
                  bool yellow);
    void OnDrawLineEnd();

    Routine RestartAfter(float seconds);
    Routine PassAfterWin();
    Routine AllowDrawing();
    Routine HideOnceLoaded();
    void CountWin();
    void PayWin();
    void LeaveSpecialLevel();
    void CheckSpecialLevel();
    void ListenToConditions(bool listen);
    void ClearConditions();

    static constexpr int levelLoopCount = 70;
    Ref<LevelManager> levelManager;
    mutable LevelData noRecord;  // until the records are there
    mutable int sceneId = 0;     // of the current level; 0 until somebody asks
    int lastMaxLevelID = 0;
    std::set<std::string> missingScenes;
    std::string comingScene;
    int loads = 0, carLoads = 0;  // counted, as what an earlier one still brings is dropped
    int carsToCome = 0;
    int curSpecialLevelId = 0;
    Ref<SpecialLevel> specialLevel;
    Ref<SceneObject> guideLinePar;
    std::vector<int> specialConditions, specialConditionCounts;
    double lostAt = 0;
    RoutineHandle restarting, winRoutine, drawing, hiding;
    float skinClickTimer = 0;
};

}  // namespace Proj_Quib::Level

namespace Proj_Quib {

inline Level::LevelControl& Levels() { return Level::LevelControl::I(); }

}  // namespace Proj_Quib
