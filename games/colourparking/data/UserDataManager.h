#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/colourparking/data/GameTypes.h"

namespace Proj_Pelk {

struct UserData {
    std::vector<int> parkings;  // state of each parking spot, a ParkingUnlockType
    int isUnlockCarPort = 0, isUnlockConveyor = 0, isUnlockSpecialCar = 0;  // 1 once the player was told of it
    FIELDS(parkings, isUnlockCarPort, isUnlockConveyor, isUnlockSpecialCar)
    int& Told(UnlockNewType news) {
        return news == UnlockNewType::UnlockCarport    ? isUnlockCarPort
               : news == UnlockNewType::UnlockConveyor ? isUnlockConveyor
                                                       : isUnlockSpecialCar;
    }
};

/// What the player has opened outside the levels.
class UserDataManager : public GameFramework::RecordManager<UserData> {
public:
    /// Brings the list in line with the table: what is open stays open, but a spot opened by a video closes again. What
    /// this level has opened is open, whatever was saved.
    void InitParkingList(int levelId);
    /// A ParkingUnlockType; a spot that the list lacks counts as closed for good.
    int ParkingUnlockState(int spotId) const;
    /// Opens the spots that wait for this level or an earlier one, and saves.
    void UpadateParkingState(int levelId);
};

}  // namespace Proj_Pelk
