#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

// Modes and events that the game doesn't have yet. Their entries are hidden by their unlock levels; what asks for them
// finds them quiet.

/// Races against other players.
class RaceControl : public GameFramework::ControlBase<RaceControl> {
public:
    enum class State : int { Wait, Racing, Success, Fail };
    State RaceState = State::Wait;
    bool HasPopRaceUIToday = false;
    int TodayPassLevel = 0;
    bool RefreshLevelCounter() { return false; }
    bool CheckPopRaceUI() { return false; }
    void GMSetRaceFailure() {}
};

class RankControl : public GameFramework::ControlBase<RankControl> {
public:
    void SetDailyPassNum(int /*level*/) {}
    void AddChallengePassNum(int /*count*/) {}
    void AddDailyPassNum(int /*count*/) {}
};

class LuckyDrawControl : public GameFramework::ControlBase<LuckyDrawControl> {
public:
    bool CheckLuckyDrawUI() { return false; }
};

/// Seasonal activities.
class ActControl : public GameFramework::ControlBase<ActControl> {
public:
    bool isNotHitToFinishLevel = true;  // nothing was hit in this level
    bool CheckPopWarmUI(int /*activity*/) { return false; }
    const struct BLLActivityConfig* GetActConfig(int /*activity*/) const { return nullptr; }
    void SetVChallengeState(int /*activity*/, int /*challenge*/) {}
    int AddCollectItem(int /*activity*/, int /*count*/) { return 0; }
    bool GetRoadTripIsStart() const { return false; }
    bool IsArriveTarget() const { return false; }
    int GetRoadTripID() const { return 10; }  // the last road is done
    int GetRoadTripScore() const { return 0; }
    const struct RoadTripActConfig* GetRoadCollectActConfig(int /*road*/) const { return nullptr; }
    void AddRoadTripScore(int /*score*/) {}
    void GM_UnLockAllChristmasItem() {}
};

class TravelControl : public GameFramework::ControlBase<TravelControl> {
public:
    /// Null, with an error line, for an unknown one.
    const struct TravelLevelConfig* GetTravelConfig(int id) const;
    bool IsShowRP() const { return false; }
    void GM_SetTravelLevelId(int /*id*/) {}
    void UnLockAllPostcard() {}
};

/// The city, which waits behind its unlock level.
struct GlobalRegisterControl {
    static inline Ref<SceneObject> tavikCamera, tavikLight, weskelCamera, weskelLight, weskelUIScene;
    static inline int curGame = 0;  // a GameNameEnum
};

}  // namespace Proj_Tavik
