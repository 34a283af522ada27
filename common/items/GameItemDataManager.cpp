#include "common/items/GameItemDataManager.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule {

GameFramework::DateTime GameItemDataManager::GetNowDateTime() {
    using namespace GameFramework;
    const int64_t serverTime =
        GlobalData::IsReleaseVersion() ? ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone() : 0;
    return serverTime > 0 ? TimeHelper::ToDateTime(serverTime) : DateTime::Now();
}

}  // namespace CommonGameModule
