#include "framework/data/ILoginProcedure.h"

#include "framework/data/DataManagerPool.h"

namespace GameFramework::Login {

void ILoginProcedure::SetIsLogining(bool on) {
    isLogining = on;
    DataManagerPool::SetStorageDisabled(on);
}

}  // namespace GameFramework::Login
