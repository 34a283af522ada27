#pragma once
#include "framework/core/messages/MessageBus.h"

namespace GameFramework {

/// The event bus of the framework and of every game.
class MsgDispatcher {
public:
    using EventHandler = MessageBus::EventHandler;

    static void AddEventListener(std::string_view name, EventHandler handler);
    /// Takes out the last equal one.
    static void RemoveEventListener(std::string_view name, const EventHandler& handler);
    static void SendMessage(std::string_view name, const Args& args = {});
    /// The event's name comes as an additional last argument.
    static void SendMessageGetKey(std::string_view name, Args args);
    static bool HasEventListener(std::string_view name);
    static size_t ListenerCount();
    /// Done when a game is left: everybody listens anew in the next one.
    static void ClearEvent();
};

/// Names of the framework's own events.
struct GlobalEventType {
    static constexpr const char* VideoButtonStatus = "VideoButtonStatus";
    static constexpr const char* ApplicationWillResignActive = "GF_ApplicationWillResignActive";
    static constexpr const char* ShowAdsVideo = "GF_ShowAdsVideo";
    static constexpr const char* AdsPlayCallBack = "GF_AdsPlayCallBack";  // [earned]
    static constexpr const char* ShowInterst = "GF_ShowInterst";
    static constexpr const char* GlobalVolumeChange = "GlobalVolumeChange";  // [1 music, 2 sound; volume]
    static constexpr const char* GamePause = "GamePause";                    // [paused]
    static constexpr const char* NewGamePause = "GF_NewGamePause";           // [paused, GamePauseSource]
    static constexpr const char* GameFocus = "GF_GameFocus";                 // [has focus]
    static constexpr const char* PreLoadStart = "PreLoadStart";
    static constexpr const char* AudioPlayStart = "AudioPlayStart";  // [sound id]
    static constexpr const char* AudioPlayEnd = "AudioPlayEnd";      // [sound id]
    static constexpr const char* SceneLoadOver = "SceneLoadOver";
    static constexpr const char* EnterGame = "EnterGame";
    static constexpr const char* ReadyExitGame = "ReadyExitGame";
    static constexpr const char* MineGameExitLogic = "MineGameExitLogic";
    static constexpr const char* ExitGame = "ExitGame";
    static constexpr const char* BackGameCollection = "BackGameCollection";
    static constexpr const char* AndroidBackKey = "AndroidBackKey";
    static constexpr const char* AppChangeTestMode = "AppChangeTestMode";  // [1]
    static constexpr const char* OpenUI = "OpenUI";                        // [window]
    static constexpr const char* CloseUI = "CloseUI";                      // [window]
    static constexpr const char* GameEnterNewDay = "GameEnterNewDay";      // [new day, old day]
    static constexpr const char* CutoverLoginSuccess = "GF_CutoverLoginSuccess";
    static constexpr const char* GF_UIButtonClick = "GF_UIButtonClick";  // [button]
    static constexpr const char* GF_CloseBefore = "GF_CloseBefore";
    static constexpr const char* GF_LoadUIOver = "GF_LoadUIOver";      // [window]
    static constexpr const char* GF_VisibleUI = "GF_VisibleUI";        // [window, visible]
    static constexpr const char* GF_ResLoadError = "GF_ResLoadError";  // [bundle name]
    static constexpr const char* GF_InitFinish = "GF_InitFinish";
    static constexpr const char* GMWindowShow = "GF_GMWindowShow";
    static constexpr const char* GF_CertificationCallback = "GF_CertificationCallback";  // [result]
    static constexpr const char* HttpWebRequestError = "GF_HttpWebRequestError";  // [error, address, protocol, serial]
    static constexpr const char* HttpServerErrorCode = "GF_HttpServerErrorCode";  // [code, message, protocol, serial]
    static constexpr const char* HttpServerSuccess = "GF_HttpServerSuccess";      // [serial]
    static constexpr const char* ReceiveServerTime = "GF_ReceiveServerTime";      // [ms as int64, version]
    static constexpr const char* ReceiveLogin = "GF_ReceiveLogin";
    static constexpr const char* ReceiveLoginOut = "GF_ReceiveLoginOut";  // [state, -1 after an error]
    static constexpr const char* ReceiveGameDataVer = "GF_ReceiveGameDataVer";
    static constexpr const char* LoginSynDataOver = "GF_LoginSynDataOver";
    static constexpr const char* ReceiveDataUploaded = "GF_ReceiveDataUploaded";
    static constexpr const char* ReceiveGetOtherGameData = "GF_ReceiveGetOtherGameData";  // [user id as int64, data]
    static constexpr const char* ReceiveUserAttachment = "GF_ReceiveUserAttachment";
    static constexpr const char* ServerBindOver = "GF_ServerBindOver";
    static constexpr const char* LoginForcedbind = "GF_LoginForcedbind";
};

}  // namespace GameFramework
