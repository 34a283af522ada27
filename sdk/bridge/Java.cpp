#include "sdk/bridge/Java.h"

#include "sdk/bridge/SdkDefine.h"
#include "sdk/host/HostPhone.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

namespace {

constexpr const char* javaClasses[] = {
    "com.common.game.GameActHelper",
    "com.kalvoro.game.GameActHelper",
    SdkDefine::ReportClassName,
    "com.kalvoro.common.UserAppHelper",
    SdkDefine::AdsClassName,
    "com.kalvoro.game.feed.Cocos2dxAdsViewHelper",
    "com.kalvoro.game.feed.FeedAdsGameHelper",
    "com.kalvoro.ad.AdsManager",
    "com.kalvoro.game.helper.ShareHelper",
};
std::unique_ptr<JavaObject> objects[std::size(javaClasses)];
JavaBridge* installed = nullptr;

}  // namespace

void JavaBridge::Install(JavaBridge* bridge) {
    installed = bridge;
    AndroidClass::Forget();
}

JavaBridge& JavaBridge::I() { return installed ? *installed : HostPhone::I(); }

JavaObject& AndroidClass::Get(JavaHelper helper) {
    if (ZephSDKManager::useCommonGameActHelper) helper = JavaHelper::GameCommonActHelper;
    const auto place = static_cast<size_t>(helper);
    if (!objects[place]) objects[place] = JavaBridge::I().Create(javaClasses[place]);
    return *objects[place];
}

void AndroidClass::Forget() {
    for (auto& object : objects) object.reset();
}

}  // namespace ZephSDK
