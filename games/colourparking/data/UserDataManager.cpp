#include "games/colourparking/data/UserDataManager.h"

#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk {

namespace {
constexpr int open = static_cast<int>(ParkingUnlockType::Unlock);
constexpr int waitsForLevel = static_cast<int>(ParkingUnlockType::LevelPassUnlock);
constexpr int waitsForVideo = static_cast<int>(ParkingUnlockType::WatchAD);
constexpr int vip = static_cast<int>(ParkingUnlockType::VipUnlock);
}  // namespace

void UserDataManager::InitParkingList(int levelId) {
    std::vector<int> states;
    for (const auto& [id, row] : ConfigMgr::Instance().dicParkingCar) {
        const size_t place = states.size();
        const bool reached = row.unlockType == waitsForLevel && levelId >= row.unlock_condition;
        const bool opened = reached || (place < data.parkings.size() && data.parkings[place] == open);
        states.push_back(opened && row.unlockType != waitsForVideo ? open : row.unlockType);
    }
    data.parkings = std::move(states);
}

int UserDataManager::ParkingUnlockState(int spotId) const {
    const auto place = static_cast<size_t>(spotId - 1);
    return place < data.parkings.size() ? data.parkings[place] : vip;
}

void UserDataManager::UpadateParkingState(int levelId) {
    InitParkingList(levelId);
    OnSave();
}

}  // namespace Proj_Pelk
