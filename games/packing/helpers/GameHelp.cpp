#include "games/packing/helpers/GameHelp.h"

#include "engine/device/Device.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AdsManager.h"

using namespace GameFramework;

namespace Proj_Sarn {

namespace {
constexpr float design = 1920.f / 1080.f;
float ScreenRatio() {
    const Vec2 size = Device::ScreenSize();
    return size.x > 0 ? size.y / size.x : design;
}
}  // namespace

bool AdapterUtils::IsAdaptToWidth() { return ScreenRatio() <= design; }

float AdapterUtils::GetRevertScaleValue() {
    const float scale = IsAdaptToWidth() ? 1 : ScreenRatio() / design;
    CLog::Log("adapterScale: " + ToText(scale));
    return scale;
}

bool GameHelp::isVideoReady() { return GlobalData::ActiveVideoBtn() && ZephSDK::AdsManager::isVideoReady(); }

int64_t GameHelp::GetCurTimeSpan(bool useServer) {
    const int64_t server = useServer ? ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone() : 0;
    return server >= 1 ? server : TimeHelper::ToTimestampLong(DateTime::Now());
}

DateTime GameHelp::GetCurDataTime(bool useServer) {
    const DateTime now = TimeHelper::ToDateTime(GetCurTimeSpan(useServer));
    CLog::Log("GetCurDataTime当前获取到的时间：" + TimeHelper::ToDateTimeString(TimeHelper::ToTimestampLong(now)));
    return now;
}

void GameHelp::KillTween(Tween& tween, bool complete) {
    if (!tween.Alive()) return;
    complete ? tween.Complete() : tween.Stop();
    tween = {};
}

}  // namespace Proj_Sarn
