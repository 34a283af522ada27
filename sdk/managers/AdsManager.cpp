#include "sdk/managers/AdsManager.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/input/PointerEvents.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "framework/ui/OutletObjects.h"
#include "framework/ui/UIExtension.h"
#include "framework/ui/UIModule.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/bridge/Util.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;

void AdsManager::OnCreated() {
    RECEIVE_BY_NAME(showInterstitialResult);
    RECEIVE_BY_NAME(showInterstitialClose);
    RECEIVE_BY_NAME(afterVideo);
    RECEIVE_BY_NAME(setVideoButtonStatus);
    RECEIVE_BY_NAME(requestGameOverBigAdsCallback);
    RECEIVE_BY_NAME(setAdConfig);
}

// --- interstitials ---

bool AdsManager::MayShowInterst() {
    const int runTime = SDKToolManager::GetDurationTimeStatic();
    if (static_cast<float>(runTime) >= FirstInterstTimes) return true;
    CLog::AdsLog(Format("Ads:App运行时长为[{0}],设置的插屏第一次显示时间为[{1}] 是否显示插屏[{2}]", runTime,
                        FirstInterstTimes, false));
    return false;
}

bool AdsManager::IsCanShowInters(const std::string& mtype) {
    return MayShowInterst() && IsInterstitialReadyStatic(GameName, mtype);
}

void AdsManager::ShowInterst(bool pauseGame) {
    if (!MayShowInterst()) return;
    MsgDispatcher::SendMessage(GlobalEventType::ShowInterst);
    ShowInterstitialStatic(GameName);
    if (pauseGame) scope.Start(PauseForInterst());
}

void AdsManager::ShowInterst(const std::string& interName, const char* mtype, bool pauseGame) {
    if (!MayShowInterst()) return;
    MsgDispatcher::SendMessage(GlobalEventType::ShowInterst);
    ShowInterstitialResult(GameName, interName, mtype);
    if (pauseGame && IsInterstitialReadyStatic(GameName, mtype)) scope.Start(PauseForInterst());
}

Routine AdsManager::PauseForInterst() {
    // Two pauses may overlap: the last to end gives back what the first one found.
    if (interstPauses++ == 0) {
        inputBefore = Pointers::On();
        timeScaleBefore = std::exchange(Clock::I().timeScale, 0.f);
        Pointers::SetOn(false);
    }
    co_await RealSeconds(0.5);
    if (--interstPauses > 0) co_return;
    // Not over a game that somebody has let go on meanwhile: it might have been paused before.
    if (Clock::I().timeScale == 0) Clock::I().timeScale = timeScaleBefore;
    if (inputBefore) Pointers::SetOn(true);  // else somebody else has it off, or has let it on again
}

void AdsManager::showInterstitialResult(const std::string& data) {
    CLog::AdsLog("Ads:收到插屏打开结果回调：" + data);
    InterstPlayCallBack(Util::Expect(data).Text("result") == "1");
}

void AdsManager::showInterstitialClose() {
    CLog::AdsLog("Ads:收到插屏关闭回调");
    InterstCloseCallBack();
}

// --- rewarded videos ---

namespace {

/// A listener that throws must not cost the player the video, or its reward.
void Announce(const char* event, const Args& args = {}) {
    Guarded(event, [&] { MsgDispatcher::SendMessage(event, args); });
}

}  // namespace

bool AdsManager::ShowVide(VideFlag kind, VideoCallBack callback, int id) {
    const double now = Clock::I().unscaledTime;
    if (now < ShowVideoInterval) return false;
    ShowVideoInterval = now + 4;
    videoPlayAction = std::move(callback);
    scope.Start(PlayVideo(kind, id));
    return true;
}

Routine AdsManager::PlayVideo(VideFlag kind, int id) {
    co_await RealSeconds(0.2);
    Announce(GlobalEventType::ShowAdsVideo);
    const int flag = static_cast<int>(kind);
    if (AppSetting::IsVersionPackage || GlobalData::JumpVideo()) {
        VideoOver(ToText(flag), true);
    } else {
        GlobalData::IsLookVideo = true;
        ShowVideoStatic(flag, id);
    }
}

void AdsManager::VideoOver(const std::string& videoFlag, bool watched) {
    if (watched) ShowVideoInterval = 0;  // the app's clock may have stood still meanwhile
    // Taken before the call, so that a repeated answer pays nobody twice.
    const VideoCallBack callback = std::exchange(videoPlayAction, {});
    callback(videoFlag, watched);
}

bool AdsManager::IsCanShowVideo() { return AppSetting::IsVersionPackage || IsShowVideoStatic(); }

bool AdsManager::isVideoReady() {
    if (AppSetting::IsVersionPackage) return true;
    if (ZephSDKManager::Instance().GetSDKOpenFunctionState(SDKOpenFunction::DesignMode)) return IsVideoReadyStatic();
    if (!IsVideoDefaultShowStatic()) return false;
    CLog::Log("审核开，平台通知开启激励视频");
    return IsVideoReadyStatic();
}

void AdsManager::afterVideo(const std::string& data) {
    GlobalData::IsLookVideo = false;
    const Payload payload = Util::DataParse(data).value_or(Payload());
    const std::string &videoFlag = payload.Text("videoFlag"), &result = payload.Text("result");
    CLog::ReleaseLog("Ads:解析视频回调：videoFlag[" + videoFlag + "] result[" + result + "] ");
    const bool watched = result == "0";
    if (!videoPlayAction) CLog::AdsLog("Ads:没有等待中的视频，忽略回调");
    if (watched && IsOpenAdsRepory) Guarded("video report", [&] { ReportManager::Instance().ReportVideo(videoFlag); });
    Announce(GlobalEventType::AdsPlayCallBack, {watched});
    VideoOver(videoFlag, watched);
}

void AdsManager::setVideoButtonStatus(const std::string& data) {
    const std::string status = Util::DataParse(data).value_or(Payload()).Text("status");
    Log::Info("Ads:收到插件视频按钮状态：status[" + status + "]");
    ZephSDKManager& sdk = ZephSDKManager::Instance();
    if (!sdk.IsStarted() || AppSetting::IsVersionPackage) return;
    if (!sdk.GetSDKOpenFunctionState(SDKOpenFunction::DesignMode) && !IsVideoDefaultShowStatic()) return;
    CLog::ReleaseLog("发送按钮状态到业务层：status[" + status + "]");
    sdk.ChangeVideoBtnState(status == "2");
    MsgDispatcher::SendMessage(GlobalEventType::VideoButtonStatus, {status});
}

// --- feed ads ---

namespace {

/// How the placeholder shows an ad's status. In the first form the pictures are switched off, in the second the parts.
struct FeedLook {
    bool picture, mask, footer, afterAd;
};
constexpr FeedLook feedLooks[] = {
    {true, false, false, false}, {false, true, false, false}, {false, true, true, false}, {true, false, true, true}};

void Show(SceneObject* part, bool on) {
    if (part) part->SetActive(on);
}

void ShowPicture(SceneObject* part, bool on) {
    if (auto* image = part ? part->Get<Image>() : nullptr) image->SetEnabled(on);
}

void SetTextAlpha(SceneObject* picture, float alpha) {
    if (auto* text = picture ? picture->GetBelow<engine::Text>(true) : nullptr) text->SetAlpha(alpha);
}

}  // namespace

void AdsManager::SetInformationFlowUIColor(int titleR, int titleG, int titleB, int buttonBackgroundR,
                                           int buttonBackgroundG, int buttonBackgroundB, int buttonTextR,
                                           int buttonTextG, int buttonTextB) {
    TitleColor = {titleR, titleG, titleB};
    ActionBackgroundColor = {buttonBackgroundR, buttonBackgroundG, buttonBackgroundB};
    ActionColor = {buttonTextR, buttonTextG, buttonTextB};
}

Ints AdsManager::CalculationPlatformRect(const std::array<Vec2, 4>& corners) {
    const auto [topLeft, bottomLeft, topRight, bottomRight] = corners;
    return {ToInt(topLeft.x), ToInt(Device::ScreenSize().y - topLeft.y), ToInt(topRight.x - topLeft.x),
            ToInt(topLeft.y - bottomLeft.y)};
}

AdsManager::FeedParts AdsManager::PartsOf(SceneObject& root) const {
    if (isUseNewInfoFlow) {
        const OutletObjects outlets(&root);
        const auto find = [&](const char* name) { return outlets.GetSceneObject(name); };
        return {find("PictureRect"), find("PictureMask"), find("FooterRect"), find("afterAd"), find("SnowflakeImg")};
    }
    const auto find = [&](const char* name) { return root.Find(name); };
    FeedParts parts{find("PictureRect"), find("PictureMask"), find("FooterRect"), find("afterAd"),
                    find("SnowflakeImg")};
    if (parts.picture) parts.mask = parts.picture->Find("PictureMask");
    return parts;
}

void AdsManager::ClearFeedParts(FeedParts& parts) const {
    Show(parts.afterAd, false);
    Show(parts.snowflake, false);
    if (isUseNewInfoFlow) return;
    SetTextAlpha(parts.picture, 0);
    if (parts.mask) return;
    parts.mask = SceneObject::Make("PictureMask", parts.picture);
    parts.mask->Add<Image>();
    parts.mask->Stretch();
}

void AdsManager::ArrangeFeedParts(const FeedParts& parts, int status) const {
    if (status < 0 || status >= static_cast<int>(std::size(feedLooks))) return;
    const FeedLook& look = feedLooks[status];
    Show(parts.mask, look.mask);
    if (isUseNewInfoFlow) {
        Show(parts.picture, look.picture);
        Show(parts.footer, look.footer);
        Show(parts.afterAd, look.afterAd);
    } else {
        ShowPicture(parts.picture, look.picture);
        ShowPicture(parts.footer, look.footer);
        if (look.afterAd) SetTextAlpha(parts.picture, 1);
    }
}

int AdsManager::ShowFeedAd(SceneObject* root, int scene, bool newForm) {
    auto* ui = GameFrameEntry::HaveModule<UIModule>();
    const Camera* camera = ui ? ui->UICamera.Get() : nullptr;
    if (!root || !camera) return -1;
    isUseNewInfoFlow = newForm;
    lastFeedScene = scene;
    LstInformationFlowRoot = root;
    FeedParts parts = PartsOf(*root);
    if (!parts.picture || !parts.footer) {
        CLog::Warning("Ads:信息流缺少PictureRect或FooterRect[" + root->Name() + "]");
        return -1;
    }
    ClearFeedParts(parts);
    const int status = GetAdsStatusStatic(scene, InformationFlowID);
    CLog::AdsLog("Ads:信息流状态=====" + ToText(status));
    ArrangeFeedParts(parts, status);
    if (status == 0) return -1;

    const auto area = [&](SceneObject* part) {
        return CalculationPlatformRect(UIExtension::GetRect4ScreenPointPoint(part, camera));
    };
    const Ints rootArea = area(root);
    const auto within = [&](SceneObject* part) {
        Ints inner = area(part);
        inner[0] -= rootArea[0];
        inner[1] -= rootArea[1];
        return inner;
    };
    return currInformationFlowId = ShowAdsStatic(scene, InformationFlowID, rootArea, within(parts.picture),
                                                 within(parts.footer), TitleColor, ActionBackgroundColor, ActionColor);
}

void AdsManager::RemoveInformationFlow(int id) {
    if (id < 0) return;
    CLog::AdsLog(Format("Ads:InformationFlow====移除信息流[{0}]", currInformationFlowId));
    RemoveAdsWidgetStatic(currInformationFlowId);
    currInformationFlowId = -1;
}

void AdsManager::NotifyScreenSizeChanged() { scope.Start(ShowFeedAdAgain()); }

Routine AdsManager::ShowFeedAdAgain() {
    if (currInformationFlowId < 0 || !LstInformationFlowRoot) {
        CLog::AdsLog("Ads:InformationFlow====信息流还没有显示，不用处理分辨率变化导致信息流错位问题");
        co_return;
    }
    co_await Seconds(0.2);
    if (currInformationFlowId < 0 || !LstInformationFlowRoot) co_return;  // taken away meanwhile
    const Vec2 screen = Device::ScreenSize();
    CLog::AdsLog(Format(
        "Ads:InformationFlow====屏幕分辨率发生变化,关闭信息流。重新打开一次 Screen.height[{0}] Screen.width[{1}]",
        ToInt(screen.y), ToInt(screen.x)));
    RemoveInformationFlow(currInformationFlowId);
    ShowFeedAd(LstInformationFlowRoot.Get(), lastFeedScene, isUseNewInfoFlow);
}

void AdsManager::requestGameOverBigAdsCallback(const std::string& data) {
    CLog::AdsLog("Ads:requestGameOverBigAdsCallback" + data);
    const int result = Util::DataParse(data).value_or(Payload()).Int("result");
    if (currInformationFlowId < 0) return CLog::AdsLog("Ads:请求移除信息流失败，信息流ID为小于0");
    const FeedParts parts = LstInformationFlowRoot ? PartsOf(*LstInformationFlowRoot) : FeedParts();
    if (result != 3) return Show(parts.snowflake, false);
    ArrangeFeedParts(parts, 0);
    if (!isUseNewInfoFlow) SetTextAlpha(parts.picture, 0);
    RemoveAdsWidgetStatic(currInformationFlowId);
}

void AdsManager::setAdConfig(const std::string& data) {
    CLog::AdsLog("Ads:setAdConfig" + data);
    std::string error;
    const auto config = Util::ReadRecord<ImmersiveAdConfig>(data, &error);
    if (!config) return CLog::Warning("解析setAdConfig异常：" + error);
    CLog::AdsLog("收到配置");
    ImmersiveAdConfigCallBack(*config);
}

}  // namespace ZephSDK
