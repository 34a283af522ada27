#include "common/game/GameStartBase.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "sdk/managers/ReportManager.h"

namespace CommonGameModule {

void GameStartBase::MnieGameProjectSetting() {
    ZephSDK::ReportManager::useReportType = ZephSDK::UseReportType::ALL;
    Device::SetTargetFrameRate(60);
    Device::SetSleepAllowed(false);
    Input::SetMultiTouch(false);
}

}  // namespace CommonGameModule
