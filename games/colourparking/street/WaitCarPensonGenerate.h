#pragma once
#include <deque>

#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/pools/NormalPool.h"

namespace Proj_Pelk {

class ParkingMono;
class PlayerControl;
class WaitCarPerson;

/// Makes and manages those who wait: one person for each seat of the level, in the colour of its car. The first of them
/// stand in a line that is seen; the others come as it moves on. When the first one can never get in, the level is
/// lost.
class WaitCarPensonGenerate : public Component {
public:
    static WaitCarPensonGenerate* Instance() { return instance.Get(); }

    // set in the scene
    Ref<SceneObject> spwarnPoint;
    Ref<Text> txt_personCount;
    Ref<SceneObject> nextSign;  // shows the colour that the line waits for
    FIELDS(spwarnPoint, txt_personCount, nextSign)

    /// For each board; the order of the cars is that of the people, mixed by so many percent.
    void GenerateWaitPerson(const std::vector<PlayerControl*>& cars, int mixed);
    /// Those in the line, the first one first.
    const std::vector<Ref<WaitCarPerson>>& WaitingPersons() const { return waitingPersons; }
    int TotalCount() const { return totalPersonCount; }
    int RemainingCount() const { return static_cast<int>(pendingColors.size() + waitingPersons.size()) + onTheirWay; }

    /// Of all who have no seat yet, the first one first. There are as many of each colour as free seats.
    std::vector<int> ComingColours() const;

    /// 18 places to the right, then backwards round a corner. People stand in twos: every other one behind.
    static Vec3 GetPersonStandPos(int place);
    static Vec3 TurningPos();

    // --- boarding ---
    /// His turn has come to look for a car.
    bool CheckIsFirstPerson(const WaitCarPerson& person) const;
    /// Of those with a seat for him, the one that came first; null for none.
    PlayerControl* FindCar(const WaitCarPerson& person) const;
    /// The first one leaves the line, and everybody moves up.
    void AddCurrentLeaveCount(WaitCarPerson& person);
    /// A car has come: the first one looks again. With `showTip` the player is warned when spots run out.
    void StartCheck(bool showTip);
    /// The first one has found no car.
    void StopCheck() { boardingCheck = false; }
    /// The UFO has set a car down: all who fit run there at once, also those who aren't seen yet.
    void GoToVipParking(ParkingMono& spot);
    void RecycleLeavePerson(WaitCarPerson& person);

    // --- the "sort" prop ---
    /// Not twice in a row, nor where everybody would stay in his place.
    bool CheckUseSortCarColorProp() const;
    void SortCarColorProp(SceneObject* effectParent);
    void ResetSortState();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnUpdate() override;

private:
    void Spawn(Ref<PlayerControl> forCar = nullptr);
    void Refill();
    void RecyclePenson(WaitCarPerson& person);
    void Send(WaitCarPerson& person, int place);
    void MoveUp();
    void UpdateShowCount();
    void ShowNext();
    std::vector<int> LineColours() const;
    std::pair<std::vector<int>, std::vector<int>> Sorted() const;
    Routine PlaySortFlash();
    void WatchForLoss();
    bool IsStuck() const;
    Routine LoseLevel();

    std::vector<int> pendingColors;  // of those who aren't seen yet, the next one first
    std::vector<Ref<WaitCarPerson>> waitingPersons, leavingPersons;
    int totalPersonCount = 0;
    int onTheirWay = 0;  // their figures are still loading
    int level = 0;       // counts up with each board: what was begun for an older one comes too late
    float spawnTimer = 0, stuckFor = 0;
    double lastBoarding = 0;
    bool personsGenerated = false, initialFill = false, boardingCheck = false;
    bool sortActive = false, sortRuns = false;
    int shownNext = -1;
    RoutineHandle flash, ending;
    Ref<GameFramework::ObjectPool::NormalPool> personPool;
    static inline Ref<WaitCarPensonGenerate> instance;
};

}  // namespace Proj_Pelk
