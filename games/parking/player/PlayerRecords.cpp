/*
 * Fetches the record managers from the pool into the static references, which `User()` and its
 * siblings dereference, so this has to run before them.
 */
#include "games/parking/player/PlayerRecords.h"

#include "framework/data/DataManagerPool.h"

namespace Proj_Tavik {

namespace {
template <class T>
void Take(Ref<T>& record) {
    record = GameFramework::DataManagerPool::GetModel<T>();
}
}  // namespace

void PlayerRecords::TakeRecords() {
    Take(userDataManager), Take(skinDataManager), Take(mlevelDatamanager), Take(m_challengeLevelDataManager),
        Take(taskDataManager);
    Take(m_bossChallengeDataManager), Take(busLevelManager);
    CurrentID = 1;
}

}  // namespace Proj_Tavik
