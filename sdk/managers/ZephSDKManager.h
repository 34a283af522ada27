#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/settings/SDKExtension.h"
#include "sdk/managers/ExceptionReports.h"

namespace ZephSDK {

class ISDK;
using GameFramework::SDKOpenFunction;

/// The root of the SDK layer. It sits on the one object "ZephSDKManager", which survives scene changes and carries all
/// SDK managers; the phone's side sends its answers to that object by method name.
class ZephSDKManager : public Component {
public:
    static constexpr const char* adsObjName = "ZephSDKManager";
    static constexpr const char* VideoCallBackCode = "code";
    /// All calls go to one common helper class on the phone's side.
    static inline bool useCommonGameActHelper = true;
    /// No toast when the player asks for a video and there is none.
    static inline bool CloseAdsTips = false;

    static ZephSDKManager& Instance();
    static ZephSDKManager* TryGet() { return instance.Get(); }
    /// Starts the SDK. Later calls, one for each game, only get the managers ready for the next game.
    static void InitSDK();
    /// Takes the whole SDK object away; the next use makes a new one.
    static void Shutdown();

    /// For the managers, which outlive the games: leaving a game clears all listeners, so that `InitSDK` lets them
    /// listen anew for the next one. However often it does, each listener hears an event once.
    static void ListenAnew(std::string_view event, const Delegate<const Args&>& listener);

    /// The SDK of a platform that the app runs in as a mini-game; not owned. Null takes it out.
    void SetOtherPlatformSdk(ISDK* sdk);
    ISDK* OtherPlatformSdk() const { return otherPlatformSdk; }
    /// The same, but only while calls go there.
    static ISDK* OtherSdkInUse();

    /// The manager of that class, added where it is missing.
    template <class T>
    T* AddSdkMonoComponent() {
        return Owner()->GetOrAdd<T>();
    }

    // --- answers from the phone's side ---
    using Receiver = Delegate<std::string>;
    /// Makes a method known under the name by which the phone's side calls it; case counts.
    void Receive(std::string_view method, Receiver receiver) {
        receivers.Put(std::string(method), std::move(receiver));
    }
    /// Called between frames, on the main thread. An unknown name is logged, and so is what a receiver throws.
    static void SendMessage(const std::string& method, const std::string& text = {});

    // --- functions that the SDK can switch on and off ---
    bool GetSDKOpenFunctionState(SDKOpenFunction function, bool refresh = false);
    /// While the store reviews the app, some offers stay hidden. ("DesignMode" is open while it does not.)
    static bool InReview() { return !Instance().GetSDKOpenFunctionState(SDKOpenFunction::DesignMode); }
    /// The buttons get the function's click action and are shown only while it is open.
    void BindFunctionBtn(SDKOpenFunction function, const std::vector<Object*>& buttons, const Args& arguments = {});
    void CheckVideoIsReady();
    void ChangeVideoBtnState(bool ready);

    // --- life of the app ---
    Event<std::string> BackPressed;
    void AdddStartGameAction(Delegate<std::string> action) { StartGame = std::move(action); }
    bool IsIgnoreBackKey = false;
    /// What the back key does where nobody else takes it: the phone asks whether to leave the app.
    static void AskToLeave();
    /// Where exceptions are reported: 0 to the crash agent and the SDK, 1 to the SDK, 3 to the agent.
    int useBugSystemType = 3;
    bool TellsSdkOfExceptions() const { return useBugSystemType == 0 || useBugSystemType == 1; }
    bool IsStarted() const { return IsInstance; }

    void OnCreated() override;
    void OnUpdate() override;

private:
    void InitZephSDK();
    Routine InitSDKOpenFunction();
    bool GetState(SDKOpenFunction function);
    void SetSDKFunctionState(SDKOpenFunction function, bool state);
    void ReshsdkFunctionBtnState(SDKOpenFunction function);
    std::vector<Ref<Component>>& LivingButtons(SDKOpenFunction function);
    void CheckTestMode();

    void onBackPressedCallback(const std::string& data);
    void showUnityGame(const std::string& data);
    void notifyScreenSizeChanged(const std::string& data);
    void applicationWillResignActive();
    void isRequestLocationInEeaOrUnknownCallback(const std::string& data);

    ISDK* otherPlatformSdk = nullptr;
    bool IsInstance = false;
    ExceptionReports exceptions;
    OrderedMap<std::string, Receiver> receivers;
    Delegate<std::string> StartGame;
    std::map<SDKOpenFunction, bool> dicFunctionState;
    std::map<SDKOpenFunction, std::vector<Ref<Component>>> dicFunctionBtns;
    std::map<SDKOpenFunction, Delegate<>> dicFunctionAction;

    // the hidden gesture: quick taps at the lower or upper edge of the screen
    float touchPointY = 0, minTouchPoint = 0, maxTouchPoint = 0;
    int EffectiveClick = 0;
    double ClearTimer = 0;

    static inline Ref<ZephSDKManager> instance;
};

/// In a manager: makes a method known to the phone's side under its own name.
#define RECEIVE_BY_NAME(method) \
    ZephSDKManager::Instance().Receive(#method, Bind<&std::remove_reference_t<decltype(*this)>::method>(this))

/// One of the managers on the SDK object. `Instance()` adds it where it is missing.
template <class T>
class SdkManager : public Component {
public:
    static T& Instance() {
        if (!instance) instance = ZephSDKManager::Instance().AddSdkMonoComponent<T>();
        return *instance;
    }

private:
    static inline Ref<T> instance;
};

}  // namespace ZephSDK
