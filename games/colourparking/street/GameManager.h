#pragma once
#include "common/game/BoardHold.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "games/colourparking/data/GameTypes.h"

namespace Proj_Pelk {

class PlayerControl;
class RoadMeshGenerate;

/// The live state of a level: its cars, what may be tapped, which prop is in use, and how it ends. The level's states
/// react to its messages. It sits in the scene "GameScene", beside `HintGuide`, which points at the next car, and
/// `AutoRun`.
class GameManager : public Component {
public:
    static GameManager* Instance() { return instance.Get(); }

    // set in the scene
    Ref<SceneObject> CamGo, exitPoint;
    Ref<RoadMeshGenerate> roadMeshGenerate;
    bool isRunning = false;  // cars drive straight to the exit
    GameMode runningGameMode = GameMode::Normal;
    FIELDS(CamGo, exitPoint, roadMeshGenerate, isRunning, runningGameMode)
    Camera* mainCamera() const { return CamGo ? CamGo->Get<Camera>() : nullptr; }
    /// A point of the board, in units of a rectangle on the canvas.
    Vec2 WorldToLocalPos(const SceneObject& rectangle, Vec3 point) const;
    Vec3 ExitPosition() const { return exitPoint ? exitPoint->Position() : Vec3(46, 0, -2.5f); }

    // --- the board ---
    /// Its cars go: another board comes.
    void Dispose();
    void OnLevelLoadFinish(const std::vector<PlayerControl*>& cars);
    const std::vector<Ref<PlayerControl>>& Cars() const { return players; }
    int TotalCars() const { return static_cast<int>(players.size()); }
    GameMode gameMode = GameMode::Normal;

    // --- flow ---
    /// Which car a tap there means: the one under the finger, or the nearest that a fingertip would touch. May be null.
    PlayerControl* CarAt(Vec2 screen) const;
    /// A level that hasn't begun or is over stands still; so does any while a `BoardHold` lies over it.
    bool IsPause() const { return isPause || CommonGameModule::BoardHold::Any(); }
    void PauseGame() { isPause = true; }
    /// Once nobody holds the board. With `checkEnd` one that has emptied meanwhile is won at once.
    void ContinueGame(bool checkEnd);
    void ResetGameState();
    void GameEnd(bool win);

    // --- what cars tell ---
    int GetArriveParkingOrder() { return ++arriveOrderCounter; }
    /// A way may have become free: grey cars that can leave now get their colours.
    void OnPlayerMove();
    /// It is off the board; the last one wins the level.
    void UnRegisterPlayer(PlayerControl& car);
    // full cars, which leave one after another
    void AddWaitPlayers(PlayerControl& car);
    void RemoveWaitPlayers(PlayerControl& car);
    void ResetWaitPlayers() { waitPlayers.clear(); }
    bool NeedWait(const PlayerControl& car) const;
    bool HasTipOnlyOne = false;  // the player was warned of the last free spot

    // --- props ---
    bool IsUsingItem = false;
    ConsumableItemType curUseItem = ConsumableItemType::None;
    void SetUsingItem(bool usingItem, ConsumableItemType item);
    bool CheckUseRefreshCarProp() const { return !ColourSwaps().empty(); }
    /// The UFO takes only what can be seen and stands: for a car in a tunnel it would wait for ever.
    bool CheckUseRemoveCarProp() const;
    void RefreshCarColorProp();

    void ShowFirstGuide();
    void TipsGuide() { ShowFirstGuide(); }

    void OnCreated() override { instance = this; }
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnAppQuit() override { isPause = true; }

private:
    bool MeansAButton(const Touch& touch);
    void OnTouchBegin(const Touch& touch);
    void CarryOutTaps();
    void Tap(PlayerControl& car);
    Routine RevealFreeCars();
    void CheckEnd();
    std::vector<std::pair<PlayerControl*, PlayerControl*>> ColourSwaps() const;

    std::vector<Ref<PlayerControl>> players, waitPlayers, hiddenColorPlayers;
    bool isPause = true;  // by the level itself
    float sinceTap = 0;   // seconds
    Vec2 lastOnCanvas;
    double lastOnCanvasAt = -1;
    std::vector<Ref<PlayerControl>> tapped;  // and not yet told
    int arriveOrderCounter = 0;
    static inline Ref<GameManager> instance;
};

}  // namespace Proj_Pelk
