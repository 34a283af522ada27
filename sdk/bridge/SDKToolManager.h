#pragma once
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "sdk/bridge/FpsCounter.h"
#include "sdk/bridge/ToolRecords.h"
#include "sdk/managers/Dispatch.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

using GameFramework::DType;
using GameFramework::TeamType;
enum class CdnType : int { Old, New };

/// The phone's tools: toasts, vibration, server time, domains, sounds played by the phone, notifications, and services
/// that answer later. What isn't declared here is a plain call of the phone's side: see Operations.def.
class SDKToolManager : public SdkManager<SDKToolManager>, public ToolOperations {
public:
    static constexpr int64_t ServerTimeDifference = 28800000;  // 8 hours in milliseconds
    bool IsDebugVer = false;                                   // a test build
    bool IsActiveD = false;  // test domains are looked up in the downloaded domain table

    // --- the app ---
    bool IsGameHomeEnginePage() { return GetGameHomePageEngineStatic() == 1; }
    void AppQuit();
    /// Only while the player wants vibration.
    void VibrateStatic_Override(int64_t milliseconds, int shakeLevel);
    void U3DGameStart_Override() { U3DGameStart(); }
    void StartSettingStatic_M(const std::string& pageTitle);
    static std::string GetSensitiveConfig();
    void ReportGameInteractive(const std::string& info);
    void CleanAllFileCache();

    // --- notifications ---
    void CheckAllowedUserNotification();
    void CreateUserNotificationInfoStatic_Override(const std::string& title, const std::string& content,
                                                   const std::string& dateStr, int type);
    void CreateBadgeNumberNotificationInfoStatic_Override(const std::string& dateStr);
    void CreateNotify(const NotifyData& notifyData);
    void ClearNotify(const std::string& notifyId) { GameClearLocalNotify(notifyId); }
    NotifyParams GetNotifyParams();

    // --- server time, in milliseconds; 0 while there is none ---
    int64_t GetServerTimeByServerTimeZone();
    int64_t GetServerTimestamp() { return GetServerTimeByServerTimeZoneStatic(); }
    int64_t GetServerTimeStaticZeroZone();

    // --- addresses ---
    std::string GetGameBizDomainStatic_Override(const std::string& gamename, DType dType,
                                                const std::string& businessName);
    std::string GetGameCDNDomainStatic_Override(CdnType cdnType, bool useCdnCache);
    std::string GetGameNewCDNDomainByTeam(TeamType teamType, bool useCdnCache);
    std::pair<std::string, std::string> GetCDNGroupURLByTeam(TeamType teamType, bool isRelease);

    // --- asset packs of the store ---
    static Routine AwaitLoadGameInfo();
    GPAssetPackType GetGameAssetType(const std::string& gameName);
    /// 0 not there, 1 ready, 2 on its way.
    int GetGameAssetState(const std::string& gameName);
    void DownGameAsset(const std::string& gameName);
    Event<std::string, int> DownloadGoogleAssetResultCallBack;              // pack, 0 or an error code
    Event<std::string, int64_t, int64_t> DownloadGoogleAssetProgressEvent;  // pack, bytes there, bytes in all

    // --- services that answer later ---
    void createQRcodeAsyncStatic_Override(const std::string& content, int widthPix, int heightPix, int padding,
                                          Delegate<std::string> callback);
    /// Each check answers its own callback, in the order of asking; a broken answer counts as refused.
    void CheckThirdSensitiveInfo_M(const std::string& checkInfo, Delegate<CheckSensitiveReult> callBack, int etype,
                                   const std::string& scenestr);
    void ShowPhotoCameraAuthorizationStatic_Override(int type, Delegate<int, int> result);
    void FileSelector(const std::string& fileFormat, Delegate<std::string> callBack);
    // The list, or the code's details, come with code 1 only.
    Event<int, std::optional<std::vector<CDKActivity>>> CDKActivityInfo;
    Event<int, std::optional<CDKInfo>> VerifyCdk;
    Event<int, std::string> GenerateCdk, OffCodeCdk;
    Event<UpLoadCloudArchiveResult> UploadCloudArchiveCallBack;
    Event<PullCloudArchiveResult> PullCloudArchiveCallBack;
    /// For a mini-game platform, which answers a content check directly.
    void checkThirdSensitiveInfoCallback_XYX(const std::string& code, const std::string& msg, bool levelFlag);

    // --- debug tools ---
    /// Whether the debug console may open here: test builds, the intranet, or an online parameter.
    Task<bool> IsCanShowGM();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnUpdate() override;
    /// The game table is read once a run. For tests.
    static void ResetStatics() { m_gameInfoReadOver = false; }

private:
    void InitConfig();
    Routine LoadGameInfo();
    void ReadGameInfo(const std::string& json);
    void DebugGameProInfo();
    void OpenGMModules();
    Routine WebGLIsIntranet();
    void AnswerSensitiveCheck(const CheckSensitiveReult& result);

    void createQRcodeCallback(const std::string& path);
    void checkThirdSensitiveInfoCallback(const std::string& data);
    void MiniGameSensitiveInfoCallback(const std::string& data);
    void showPhotoCameraAuthorizationCallback(const std::string& data);
    void redeemGetAllInfoCallback(const std::string& data);
    void redeemGetCodeCallback(const std::string& data);
    void redeemVerifyCodeCallback(const std::string& data);
    void redeemOffCodeCallback(const std::string& data);
    void uploadCloudArchiveCallback(const std::string& data);
    void pullCloudArchiveCallback(const std::string& data);
    void serverFileSelectorCallBack(const std::string& data);
    void certificationCallback(const std::string& data);
    void downloadGoogleAssetSuccessCallBack(const std::string& data);
    void downloadGoogleAssetFailCallBack(const std::string& data);
    void downloadGoogleAssetScheduleCallBack(const std::string& data);
    void checkTestModeCallback(const std::string& data);

    Delegate<std::string> QRcodeCallback, fileSelectorCallBack;
    struct SensitiveCheck {
        double askedAt;
        Delegate<CheckSensitiveReult> callBack;
    };
    std::deque<SensitiveCheck> sensitiveChecks;  // unanswered, in the order of asking
    Delegate<int, int> ShowPhotoCameraAuthorizationCallback;

    std::optional<OrderedMap<std::string, GameInfo>> dicGameInfo;  // none until the table was read
    std::set<std::string> downingGameAssets;
    static inline bool m_gameInfoReadOver = false;

    FpsCounter m_fpsCounter;
    float debugInterval = 120;
    double debugWeekTime = 0;
    bool IntranetResult = false, IsIntranetCheckOver = false;
};

}  // namespace ZephSDK
