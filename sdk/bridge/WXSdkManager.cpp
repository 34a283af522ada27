#include "sdk/bridge/WXSdkManager.h"

#include "framework/tools/CLog.h"
#include "sdk/bridge/CacheDataUtility.h"

namespace ZephSDK {

using CacheData::CacheDataUtility;

bool WXSdkManager::AdsIsReady() {
    if (!adsHandler) Log::Warning("微信广告实例未初始化");
    return Do(&WXSdkHandler::AdsIsReady);
}

void WXSdkManager::OnNewEventOnlyOnce(const std::string& eventId, const std::string& jsonProperties) {
    if (!CacheDataUtility::IsLoaded()) return CLog::Error("SDK未初始化完成");
    if (CacheDataUtility::WasReported(eventId) || !adsHandler) return;
    OnNewEvent(eventId, jsonProperties);
    CacheDataUtility::MarkReported(eventId);
}

}  // namespace ZephSDK
