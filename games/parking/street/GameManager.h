#pragma once
#include "common/game/BoardHold.h"
#include "engine/draw/Camera.h"
#include "framework/core/messages/Listeners.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/rules/LevelLimits.h"

namespace Proj_Tavik {

class BoardInput;
class BoardMode;
class GuideFinger;
class NPCControl;
class PlayerControl;
class RoadMeshGenerate;
class UpDownObstacle;

/// The rules of the level on the board: who is on it, when it is won and when lost. The level's states react to its
/// messages. It sits in the scene "Game", beside `BoardInput`, which turns drags into drives, and `GuideFinger`.
class GameManager : public Component {
public:
    static GameManager* Instance();

    // set in the scene
    Ref<SceneObject> CamGo, TravelCameraGo, CarTravelTransform, LevelTransform;
    Ref<RoadMeshGenerate> roadMeshGenerate;
    GameMode runningGameMode = GameMode::Normal;  // whose tables a level that plays itself uses
    FIELDS(CamGo, TravelCameraGo, CarTravelTransform, LevelTransform, roadMeshGenerate, runningGameMode)
    Camera* mainCamera() const;
    Camera* travelCamera() const;
    void ChangeCamera(bool travel);
    void SetCameraPos(Vec3 position);

    // --- before play: what is left to the player. The steps and seconds are read and bought through `limits` ---
    LevelLimits limits;
    /// `id` is the level's in its own mode.
    void SetLevel(BoardMode& mode, int id, int steps, float seconds);
    /// For levels whose limits begin with the finished board: how that looks depends on the mode.
    void SetGameMode(BoardMode& mode);
    GameMode gameMode() const;
    /// That of the board, which stands on while the player is in the city. There is one from the first level on.
    BoardMode& Mode() const { return *mode; }
    int levelID = 0;

    // --- the board ---
    /// The cars go: another board comes.
    void Dispose();
    /// The player goes elsewhere: a car that still drives or flies on this board neither wins nor loses it any more.
    void LeaveBoard();
    void OnLevelLoadFinish(const std::vector<PlayerControl*>& cars, const std::vector<UpDownObstacle*>& barriers);
    const std::vector<Ref<PlayerControl>>& Cars() const { return carList; }
    int TotalCars() const { return int(carList.size()); }
    bool isTween = false;                               // barriers are moving
    bool isNotHitToFinishLevel = true;                  // nothing was hit on this board
    static inline Ref<NPCControl> npcControl;           // the person that the first guide points at
    bool isPushBus = false, busIsArriveTarget = false;  // a late bus has reached the road; it is out

    // --- flow ---
    /// A level that hasn't begun, is over or was left stands still; so does any while a `BoardHold` lies over it.
    bool IsPause() const { return isPause || !levelLoaded || CommonGameModule::BoardHold::Any(); }
    /// Fingers count. Not while it is decided whether the last step has lost the level.
    bool CanInput() const { return !IsPause() && !lastStepCheckOn; }
    void PauseGame() { isPause = true; }
    /// Once nobody holds the board. With `checkEnd` a board that has emptied meanwhile is won at once.
    void ContinueGame(bool checkEnd);
    /// Halts a running level altogether, cars that drive and its clock, until nobody holds it. Not between levels, and
    /// not in the city.
    static void StopTime();
    void PauseGameShowPauseUI();
    void GameEnd();
    /// After a loss, when the player got another chance. Steps and time are bought before, through `limits`.
    void Revive();

    // --- what cars tell ---
    void OnPlayerMove();
    void AddImpactPlayer();
    void AddImpactObs();
    void OnPlayerLeaveGate(PlayerControl& car);
    void OnCarEnterRoadWithAstar(PlayerControl& car);
    /// It is off the board.
    void UnRegisterPlayer(PlayerControl& car);
    /// And gone from the street.
    static void UnRegisterCar(PlayerControl& car);
    /// It has hit a person and flies off; a revive puts it back to where it stands now.
    void HitNPC(PlayerControl& car, NPCControl& person);
    void HitNPCFail();
    /// Until he is given another chance, or another board comes.
    bool HasHitNPC() const { return bool(hitNpcCar); }

    // --- results, for the screens ---
    void Fail(ChallengeFialReason reason);
    int RewardMoney = 0;
    std::optional<GameSkinData> EarningSkin;  // the scenery that levels were earning when this one was won
    ChallengeFialReason ChallengeFailReason = ChallengeFialReason::OutStep;
    bool isRePlayedChallenge = true;

    // --- items and looks ---
    bool IsUsingItem = false;
    ItemType curUseItem = ItemType::None;
    void SetUsingItem(bool usingItem, ItemType item) { IsUsingItem = usingItem, curUseItem = item; }
    std::string curTWEffName;  // of the trail in use

    // --- cars for special purposes ---
    /// Any that has no limit of hits; null when there is none.
    SceneObject* GetRandomCar() const;
    /// The bus, and whether it stands across.
    std::pair<SceneObject*, bool> GetBus() const;
    /// Draws anew the cars that stand only a few hits.
    const std::vector<Ref<SceneObject>>& GetNewCollisionLimitCar(const SceneObject* butThat);
    const std::vector<Ref<SceneObject>>& GetCollisionLimitCar() const { return collisionLimitCars; }
    void RemoveCollisionLimitCar(const SceneObject& car);

    BoardInput& Input() const;
    GuideFinger& Guide() const;

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    bool AnyCarInMotion() const;
    void OnUncovered();
    void CheckEnd();
    Routine LastStepCheck();
    void StepBarriers();
    void OnSwicthTWEff(const Args& args) { curTWEffName = args[0].As<std::string>(); }
    static bool ResultIsShown();

    Ref<BoardMode> mode;
    std::vector<Ref<PlayerControl>> carList, frozenCars;
    std::vector<Ref<UpDownObstacle>> upDownObstacles;
    std::vector<Ref<SceneObject>> collisionLimitCars;
    float upDownInterval = 3, upDownElapsed = 0;
    bool obstaclesUp = true;
    bool isPause = true;       // by the level itself
    bool levelLoaded = false;  // a board stands that isn't won yet: it is won only once
    bool lastStepCheckOn = false;
    Ref<PlayerControl> hitNpcCar;
    Ref<NPCControl> hitNpc;
    Vec3 hitNpcPlayerPos;
    GameFramework::Listeners listeners;

    static inline Ref<GameManager> instance;
};

}  // namespace Proj_Tavik
