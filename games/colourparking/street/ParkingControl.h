#pragma once
#include "engine/canvas/Text.h"
#include "framework/components/UIVideoBtn.h"
#include "games/colourparking/data/LevelRows.h"

namespace Proj_Pelk {

class PlayerControl;

/// Opens a spot for a video. Only while the level runs: the spot would go with the board.
class SpotVideoBtn : public GameFramework::UIVideoBtn {
public:
    void Click() override;
};

/// A spot by the line, where a car waits for its people. Some open with a level, some for one level by a video, and the
/// VIP spot is filled by the UFO alone.
class ParkingMono : public Component {
public:
    int id = 0;  // the VIP spot's is 1
    const ParkingCarConfig* parkingConfig = nullptr;
    /// For each board. The marker stands in the scenery; null but for the VIP spot.
    void InitData(const ParkingCarConfig& row, SceneObject* vipMarker);
    /// Free, and closed again if a video has opened it.
    void ResetData();

    // --- its car ---
    bool hasCar = false;  // which may still be on its way
    bool CarIsArrive = false;
    Ref<PlayerControl> car;
    void GetParking(PlayerControl& reserving);
    void EnterParking();
    void LeaveParking();

    // --- locks ---
    /// A tapped car may drive there, if it is free.
    bool CheckCanWatchAndLevelUnlock() const;
    bool CheckToParking() const { return !hasCar && CheckCanWatchAndLevelUnlock(); }
    bool CheckCanWatchAdToUnlock() const { return Lock() == ParkingUnlockType::WatchAD && !unlockedByAd; }
    void UnlockWatchAdParking();
    bool IsVip() const { return Lock() == ParkingUnlockType::VipUnlock; }
    void ShowVipMarker(bool shown);
    void OnCreated() override;

private:
    ParkingUnlockType Lock() const;
    void RefreshLock();
    bool unlockedByAd = false;
    Ref<SpotVideoBtn> watchAdButton;
    Ref<Text> desText;
    Ref<SceneObject> vipMarker, lockedLook;
};

/// All spots; they are its children, in the order of the table.
class ParkingControl : public Component {
public:
    static ParkingControl* Instance() { return instance.Get(); }
    /// For each board.
    void InitParkings(SceneObject* vipMarker);
    const std::vector<Ref<ParkingMono>>& GetParkingMonos() const { return parkingMonos; }

    int GetFreeParkingCount() const;
    /// Reserves the first free one. Null, with an error line, for none.
    ParkingMono* GetParking(PlayerControl& car);
    ParkingMono* GetVipParking(PlayerControl& car);
    ParkingMono* VipParking() const { return vipParking.Get(); }

    /// Nobody can drive to a spot, and nobody is on his way to one.
    bool NoneFreeAndAllCarArriveParking() const;
    /// Spots that are free or still wait for their car.
    int GetFreeParkingAndCarIsArriveCount() const;
    /// A full car will leave, a car is on its way, or there is room for another.
    bool CanGoOn() const;

    bool HasWatchADParking() const { return FirstForVideo() != nullptr; }
    void UnlockWatchAdParking();

    void OnCreated() override { instance = this; }

private:
    ParkingMono* FirstForVideo() const;
    std::vector<Ref<ParkingMono>> parkingMonos;
    Ref<ParkingMono> vipParking;
    static inline Ref<ParkingControl> instance;
};

}  // namespace Proj_Pelk
