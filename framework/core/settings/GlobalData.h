#pragma once
#include "framework/core/settings/AppSetting.h"

namespace GameFramework {

/// One value in the user data; reads and writes like a variable: `GlobalData::Day = 3`.
template <class T>
class Stored {
public:
    Stored(const char* key, T otherwise) : key(key), otherwise(std::move(otherwise)) {}
    T Get() const;
    operator T() const { return Get(); }
    const Stored& operator=(const T& value) const;

private:
    const char* key;
    T otherwise;
};

/// App-wide values. The stored ones live in the user data and are kept by its next save; before it is open they read
/// as their defaults and can't be set.
struct GlobalData {
    /// The game to run: "-1" means none of this engine, "0" the engine's own game home.
    static inline std::string MineAppName = "-1";
    static inline ELangType appDefaultLangType = ELangType::ZH_CN;
    static inline LocalELangLibrary localELangLibrary = LangBit(ELangType::ZH_CN);
    static inline int EngineType = 0;        // of the game that the SDK shall show
    static inline std::string GameName;      // the same
    static inline bool IsLookVideo = false;  // a rewarded video is being watched
    static inline bool UseGameCollectionNetVersion = false;

    static inline const Stored<float> MusicGameVolume{"MusicGameVolume", 1.f};
    static inline const Stored<float> SoundGameVolume{"SoundGameVolume", 1.f};
    static inline const Stored<int> Vibration{"GF_Vibration", 0};
    static inline const Stored<std::string> MineGameMainGame{"GF_MineGameMainGame", ""};
    static inline const Stored<int> IsFirstStart{"GF_FirstStart", 0};
    static inline const Stored<int> Day{"Day", 0};
    static inline const Stored<int> CommonGold{"GF_CommonGold", 0};
    static inline const Stored<int> IsShowEvaluate{"GF_IsShowEvaluate", 0};
    static inline const Stored<int> LastShowEvaluateUIDay{"GF_LastShowEvaluateUIDay", -1};
    static inline const Stored<int> ShowEvaluateUICount{"GF_ShowEvaluateUICount", 0};
    static inline const Stored<int> ClickUserProtocol{"GF_ClickUserProtocol", 0};
    static inline const Stored<std::string> IDFATouchtime{"GF_IDFATouchtime", ""};
    static inline const Stored<std::string> NoticeTouchtime{"GF_NoticeTouchtime", ""};
    static inline const Stored<int> NoticeCount{"GF_NoticeCount", 0};
    static inline const Stored<int> IDFAIsOpen{"GF_IDFAIsOpen", 0};
    static inline const Stored<int> IDFAReceiveAward{"GF_ReceiveAward", 0};
    static inline const Stored<int> NetReportUserRatio{"GF_NetReport_UserRatio", -1};
    static inline const Stored<int> IsSynLocalData{"GF_LoginUserID", 0};  // the number beside the id of the same key

    static std::string LoginUserID();
    /// Also reports the change.
    static void SetLoginUserID(const std::string& id);

    static bool IsReleaseVersion();
    /// Never true in a released app, whatever was set.
    static bool JumpVideo() { return jumpVideo && !IsReleaseVersion(); }
    static void SetJumpVideo(bool on) { jumpVideo = on; }
    static bool HideVideo() { return hideVideo && !IsReleaseVersion(); }
    static void SetHideVideo(bool on) { hideVideo = on; }
    static bool ActiveVideoBtn();
    static int InstallDay();
    static bool IsGamePause();
    static void PauseGame(bool pause);
    /// Sends "GameEnterNewDay" [new day, old day] once a day.
    static void CheckNewDay();

    /// As when the process starts. For tests.
    static void ResetStatics();

private:
    static inline bool jumpVideo = false, hideVideo = false;
};

}  // namespace GameFramework
