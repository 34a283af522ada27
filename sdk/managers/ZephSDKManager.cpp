#include "sdk/managers/ZephSDKManager.h"

#include "engine/canvas/Button.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/lang/GameFrameWorkLang.h"
#include "framework/tools/CLog.h"
#include "framework/ui/VideoBtnManager.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/bridge/Util.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/AppUserManager.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;

namespace {

// --- the functions that the SDK can switch, in the order of their numbers ---

void AdsVideoFunction() {
    if (!ZephSDKManager::CloseAdsTips &&
        !ZephSDKManager::Instance().GetSDKOpenFunctionState(SDKOpenFunction::VideoIsReady))
        SDKToolManager::ShowToast(GameFrameWorkLang::Get("Sdk_NoAdsTips"));
}

struct OpenFunction {
    SDKOpenFunction function;
    bool (*isOpen)();
    void (*onClick)() = nullptr;
};

const OpenFunction openFunctions[] = {
    {SDKOpenFunction::InstallVersion, AppInfoManager::IsInstallVersion},
    {SDKOpenFunction::FirstStartVer, AppInfoManager::IsFirstStartVer},
    {SDKOpenFunction::IsWifi, AppInfoManager::IsWifi},
    {SDKOpenFunction::isRootSystem, AppInfoManager::IsRootSystem},
    {SDKOpenFunction::ShowMoreGameStatic, AppInfoManager::ShowMoreGameStatic},
    {SDKOpenFunction::AdsVideo, AdsManager::IsCanShowVideo, AdsVideoFunction},
    {SDKOpenFunction::DesignMode, [] { return AppInfoManager::GetDesignModeStatic() == 0; }},
    {SDKOpenFunction::ShowShare, AppUserManager::IsShowShare_Override, [] {}},
    {SDKOpenFunction::ShowLogin, AppUserManager::ShowLogin_Override, [] { AppUserManager::LoginComStatic(1); }},
    {SDKOpenFunction::ShowFeedback, AppUserManager::IsShowFeedback, AppUserManager::ShowFeedback},
    {SDKOpenFunction::GDPRUser, AppUserManager::IsRequestLocationInEeaOrUnknownStatic,
     AppUserManager::ShowGDPRDialogStatic},
    {SDKOpenFunction::ShowPolicy, SDKToolManager::IsShowPolicy, SDKToolManager::GotoPrivacyPolicyStatic},
    {SDKOpenFunction::ShowUserProtocol, SDKToolManager::IsShowPolicy, SDKToolManager::GotoTermsServiceStatic},
    {SDKOpenFunction::ShowRealName, SDKToolManager::IsShowRealNameRegistration},
    {SDKOpenFunction::ShowContactInfo, SDKToolManager::IsShowContactInformation},
    {SDKOpenFunction::VideoIsReady, AdsManager::isVideoReady},
    {SDKOpenFunction::ShowEvaluate, AppUserManager::IsShowEvaluate},
    {SDKOpenFunction::ShowGameBanHao,
     [] { return !AppSetting::IsIgnoreSDK && SDKToolManager::GetGameBanHaoType() == 0; },
     SDKToolManager::ShowGameBanHao},
    {SDKOpenFunction::ShowOppoGameCenter, SDKToolManager::CanShowOppoGameCenterStatic,
     SDKToolManager::OpenOppoGameCenterStatic},
    {SDKOpenFunction::DrawVideo, [] { return AdsManager::GetDrawVideoButtonStatusStatic() == 1; },
     AdsManager::ShowDrawVideoStatic},
    {SDKOpenFunction::PrivacyRecall, AppInfoManager::ShowPrivacyRecallStatic,
     AppInfoManager::OpenPrivacyRecallActStatic},
};

// --- uncaught exceptions ---

void OnTerminate() {
    const auto* sdk = ZephSDKManager::TryGet();
    const bool tellsSdk = sdk && sdk->TellsSdkOfExceptions();
    try {
        if (auto current = std::current_exception()) std::rethrow_exception(current);
    } catch (const std::exception& error) {
        Log::Error("uncaught exception: " + ClassNameOf(error) + ": " + error.what());
        if (tellsSdk)
            Guarded("crash report", [&] {
                SDKToolManager::ReportException(0, ClassNameOf(error), error.what(),
                                                CallStack::OfThrown(dynamic_cast<const void*>(&error)).Text(), true);
            });
    } catch (...) {
        Log::Error("uncaught exception of an unknown type");
    }
    std::abort();
}

// The hidden gesture: ten taps at the edges of the screen within three seconds.
constexpr int gestureTaps = 10;
constexpr float gestureBand = 100;  // pixels
constexpr double gestureWindow = 3;

}  // namespace

// --- the SDK object ---

ZephSDKManager& ZephSDKManager::Instance() {
    if (!instance) {
        SceneObject* object = Scenes::Find(adsObjName);
        if (!object) {
            object = SceneObject::Make(adsObjName);
            Scenes::KeepAlways(object);
        }
        instance = object->GetOrAdd<ZephSDKManager>();
    }
    return *instance;
}

void ZephSDKManager::OnCreated() { maxTouchPoint = Device::ScreenSize().y - (minTouchPoint = gestureBand); }

void ZephSDKManager::Shutdown() {
    if (instance) DestroyNow(instance->Owner());
    instance = nullptr;
}

void ZephSDKManager::InitSDK() {
    CLog::ReleaseLog(Format("初始化SDK: useCommonGameActHelper={0} 请确保{1}", useCommonGameActHelper,
                            useCommonGameActHelper ? "the Android build contains the common helper"
                                                   : "the Android build contains the helpers of each SDK part"));
    CloseAdsTips = false;
    VideoBtnManager::ClearState();
    ZephSDKManager& sdk = Instance();
    if (sdk.IsInstance) {
        ReportManager::Instance().InitReportManager();
        AdsManager::Instance().IsOpenAdsRepory = false;
        AppUserManager::Instance().SetDriveEvaluateProcedure(nullptr);
        AppUserManager::Instance().ListenToServer();
        return;
    }
    std::set_terminate(OnTerminate);
    sdk.InitZephSDK();
    sdk.IsInstance = true;
}

void ZephSDKManager::InitZephSDK() {
    AdsManager::Instance();
    ReportManager::Instance();
    AppInfoManager::Instance();
    AppUserManager::Instance();
    SDKToolManager::Instance();
    RECEIVE_BY_NAME(onBackPressedCallback);
    Receive("onBackPressedCallbackIOS", Bind<&ZephSDKManager::onBackPressedCallback>(this));
    RECEIVE_BY_NAME(showUnityGame);
    RECEIVE_BY_NAME(notifyScreenSizeChanged);
    RECEIVE_BY_NAME(applicationWillResignActive);
    RECEIVE_BY_NAME(isRequestLocationInEeaOrUnknownCallback);
    scope.Start(InitSDKOpenFunction());
}

Routine ZephSDKManager::InitSDKOpenFunction() {
    co_await EndOfFrame();
    for (const OpenFunction& each : openFunctions)
        if (each.onClick) dicFunctionAction[each.function] = each.onClick;
}

void ZephSDKManager::ListenAnew(std::string_view event, const Delegate<const Args&>& listener) {
    MsgDispatcher::RemoveEventListener(event, listener);
    MsgDispatcher::AddEventListener(event, listener);
}

void ZephSDKManager::SetOtherPlatformSdk(ISDK* sdk) {
    otherPlatformSdk = sdk;
    CLog::FrameworkLog("设置其他渠道SDK：" + (sdk ? ClassNameOf(*sdk) : std::string()));
}

ISDK* ZephSDKManager::OtherSdkInUse() {
    return instance && AppSetting::IsXYXNativeMode() ? instance->otherPlatformSdk : nullptr;
}

void ZephSDKManager::SendMessage(const std::string& method, const std::string& text) {
    const Receiver* receiver = Instance().receivers.Find(method);
    if (!receiver) return CLog::Warning("SDK: nobody receives \"" + method + "\"");
    Guarded("SDK answer " + method, [call = *receiver, &text] { call(text); });
}

// --- functions that the SDK can switch ---

bool ZephSDKManager::GetState(SDKOpenFunction function) {
    for (const OpenFunction& each : openFunctions)
        if (each.function == function) return each.isOpen();
    return false;
}

void ZephSDKManager::SetSDKFunctionState(SDKOpenFunction function, bool state) {
    const auto [entry, isNew] = dicFunctionState.insert_or_assign(function, state);
    CLog::SDKLog(EnumName(function) + (isNew ? "Add======" : "======") + ToText(state));
}

bool ZephSDKManager::GetSDKOpenFunctionState(SDKOpenFunction function, bool refresh) {
    const bool logs = CLog::GetIsShowLog();
    if (logs) CLog::SDKLog(EnumName(function) + "==IsRefresh==" + ToText(refresh));
    if (refresh || !dicFunctionState.contains(function)) SetSDKFunctionState(function, GetState(function));
    const bool state = dicFunctionState[function];
    if (logs) CLog::SDKLog(EnumName(function) + "==Get==" + ToText(state));
    return state;
}

std::vector<Ref<Component>>& ZephSDKManager::LivingButtons(SDKOpenFunction function) {
    auto& buttons = dicFunctionBtns[function];
    std::erase_if(buttons, [](const Ref<Component>& button) { return !button; });
    return buttons;
}

void ZephSDKManager::BindFunctionBtn(SDKOpenFunction function, const std::vector<Object*>& buttons,
                                     const Args& arguments) {
    for (Object* each : buttons) {
        auto* button = dynamic_cast<Component*>(each);
        if (!button) continue;
        if (auto* clickable = dynamic_cast<Button*>(each))
            if (const auto action = dicFunctionAction.find(function); action != dicFunctionAction.end())
                clickable->AddClick(action->second);
        dicFunctionBtns[function].push_back(button);
        button->Owner()->SetActive(GetSDKOpenFunctionState(function));
        if (otherPlatformSdk) otherPlatformSdk->OnBindFunctionBtn(function, button, arguments);
    }
    LivingButtons(function);
}

void ZephSDKManager::ReshsdkFunctionBtnState(SDKOpenFunction function) {
    for (const Ref<Component>& button : LivingButtons(function))
        button->Owner()->SetActive(GetSDKOpenFunctionState(function));
}

void ZephSDKManager::CheckVideoIsReady() {
    if (GetSDKOpenFunctionState(SDKOpenFunction::AdsVideo)) ChangeVideoBtnState(AdsManager::isVideoReady());
}

void ZephSDKManager::ChangeVideoBtnState(bool ready) {
    if (!GetSDKOpenFunctionState(SDKOpenFunction::AdsVideo)) return;
    SetSDKFunctionState(SDKOpenFunction::VideoIsReady, ready);
    const auto buttons = LivingButtons(SDKOpenFunction::AdsVideo);
    for (const Ref<Component>& button : buttons)
        if (auto* video = dynamic_cast<IZEPHVideoBtn*>(button.Get()))
            video->SetButtonState(ready ? BtnState::Active : BtnState::ActiveNotClick);
}

// --- answers from the phone's side ---

void ZephSDKManager::onBackPressedCallback(const std::string& data) {
    const std::string code = Util::DataParse(data).value_or(Payload()).Text(VideoCallBackCode);
    if (code.empty()) return Log::Info("callback data invalid");
    BackPressed(code);
}

void ZephSDKManager::showUnityGame(const std::string& data) {
    const std::string game = Util::DataParse(data).value_or(Payload()).Text("gameName");
    if (game.empty()) return CLog::Warning("showUnityGame: no game's name");
    StartGame(game);
}

void ZephSDKManager::notifyScreenSizeChanged(const std::string& data) {
    CLog::ReleaseLog("notifyScreenSizeChanged:" + data);
    AdsManager::Instance().NotifyScreenSizeChanged();
}

void ZephSDKManager::applicationWillResignActive() {
    MsgDispatcher::SendMessage(GlobalEventType::ApplicationWillResignActive);
}

void ZephSDKManager::isRequestLocationInEeaOrUnknownCallback(const std::string& data) {
    CLog::ReleaseLog("isRequestLocationInEeaOrUnknownCallback:" + data);
    const bool result = EqualNoCase(Util::DataParse(data).value_or(Payload()).Text("result"), "true");
    CLog::SDKLog("收到SDK发送的GDPR消息：" + ToText(result));
    SetSDKFunctionState(SDKOpenFunction::GDPRUser, result);
    ReshsdkFunctionBtnState(SDKOpenFunction::GDPRUser);
}

// --- every frame ---

void ZephSDKManager::OnUpdate() {
    if (!IsInstance) return;
    exceptions.Send(TellsSdkOfExceptions());
    if (!IsIgnoreBackKey && Input::Pressed(Key::Back)) AskToLeave();
    CheckTestMode();
}

void ZephSDKManager::AskToLeave() {
    MsgDispatcher::SendMessage(GlobalEventType::AndroidBackKey);
    SDKToolManager::ShowExitDialog();
}

void ZephSDKManager::CheckTestMode() {
    const auto& touches = Input::Touches();
    if (!touches.empty() && touches[0].phase == TouchPhase::Began) touchPointY = touches[0].position.y;
    const double now = Clock::I().unscaledTime;
    if (now > ClearTimer) {
        EffectiveClick = 0;
        ClearTimer = now + gestureWindow;
    }
    if (touchPointY <= 0) return;
    if (touchPointY > minTouchPoint && touchPointY < maxTouchPoint) {
        EffectiveClick = 0;
    } else {
        if (++EffectiveClick == 1) ClearTimer = now + gestureWindow;
        if (EffectiveClick >= gestureTaps) {
            CLog::ReleaseLog("触发测试模式：");
            MsgDispatcher::SendMessage(GlobalEventType::AppChangeTestMode, {1});
            EffectiveClick = 0;
        }
    }
    touchPointY = 0;
}

}  // namespace ZephSDK
