#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Routine.h"
#include "engine/base/Value.h"

namespace GameFramework {

class IPackageDownloader;
struct PackageDownloadOptions;

/// How a game's files come with the app: inside it, or as a pack of the store, which is there from the start, soon, or
/// once it is asked for.
enum class GPAssetPackType : int { Disable, InstallTime, FastFollow, Ondemand };

/// What the framework's core, tools and data tell, or ask, the layers that stand above or beside them. Whoever can
/// answer fills its hooks at start-up, in one function beside the classes that do the work. An unset `Delegate` does
/// nothing; an unset question gives the answer written here.
struct AppHooks {
    // --- filled by the SDK layer ---
    Delegate<int, std::string> reportClientError;                // error id, message
    Delegate<std::string> reportSaveUserData;                    // the user id, or why there is none
    Delegate<std::string, std::string> reportLoginUserIdChange;  // old and new id
    Delegate<> reportGameStart;
    Delegate<> reportLogOpened;  // a released app runs with its log on
    Delegate<std::string> showToast;
    /// "version", "package", "zephId" or "deviceId".
    std::function<std::string(const std::string&)> appFact = [](const std::string&) { return std::string(); };
    std::function<bool()> isDebugVersion = [] { return false; };
    std::function<int()> daysSinceFirstLaunch = [] { return 0; };
    std::function<bool(int)> isSdkFunctionOpen = [](int) { return false; };   // SDKOpenFunction number, cached answer
    std::function<bool(int)> askSdkFunctionOpen = [](int) { return false; };  // the same, asked anew
    Delegate<int, std::vector<Object*>, Args> bindFunctionButtons;
    std::function<bool()> isLogSupported = [] { return true; };
    std::function<std::string(const std::string&)> onlineParameter = [](const std::string&) { return std::string(); };
    std::function<std::string()> gameNetGroup = [] { return std::string(); };  // name of a DomainGroup
    std::function<int()> appInfoPageVersion = [] { return 0; };
    std::function<int()> underAgeLimitLevel = [] { return 0; };

    std::function<int()> localeLanguageCode = [] { return 0; };  // the phone's, by its operation getLocaleLanguageCode
    std::function<int()> systemLanguage = [] { return 0; };      // 1 is simplified Chinese

    // the phone's own player, for short sounds
    Delegate<std::string> preloadSounds;                             // paths, each followed by ","
    std::function<int(const std::string&, float)> playNativeSound =  // path, volume; 0: the engine shall play it itself
        [](const std::string&, float) { return 0; };
    Delegate<int> stopNativeSound;
    Delegate<float> setNativeSoundVolume;
    Delegate<> endNativeSounds;

    Delegate<> loadDomainConfig;  // the domain-isolation manager's, once at launch
    Delegate<> logDomainConfig;
    Delegate<> initSdk;
    Delegate<> tellGameStart;
    Delegate<> hideBanner;
    Delegate<std::string> setAdsGameName;
    Delegate<int, float> homeUIEntered;  // how often, game seconds since the start: permissions are asked here
    Delegate<> showUpdateDialog;
    Delegate<> resetPermissions;
    Delegate<std::string, std::string> webGlSetString;  // the key-value store of a mini-game platform
    std::function<std::string(const std::string&)> webGlGetString = [](const std::string&) { return std::string(); };

    // games that the SDK shows outside this engine
    std::function<bool()> isHomePageInEngine = [] { return false; };
    Delegate<> goUnionGameHome;
    Delegate<int, std::string> showUnionGame;                       // engine type, game name
    Delegate<std::function<void(std::string)>> setStartGameAction;  // called with the game that the player picks there

    // how a game's files are delivered
    std::function<Routine()> awaitGameInfo;  // ends when the SDK's table of games is there, or isn't coming
    std::function<GPAssetPackType(const std::string&)> assetPackType = [](const std::string&) {
        return GPAssetPackType::Disable;
    };
    std::function<std::string(const std::string&)> assetPackFolder = [](const std::string&) { return std::string(); };

    // --- filled by the download service ---
    std::function<int(const std::string&)> findDownload = [](const std::string&) { return -1; };  // by address, or -1
    std::function<int(const std::string&, const std::string&)> addDownload =  // into a path, from an address
        [](const std::string&, const std::string&) { return -1; };
    Delegate<int, int> setDownloadPriority;

    // --- filled by the data layer ---
    Delegate<> openUserData;  // UserDataPrefs
    Delegate<> saveUserData;
    std::function<int(const std::string&, int)> getUserInt = [](const std::string&, int otherwise) {
        return otherwise;
    };
    std::function<float(const std::string&, float)> getUserFloat = [](const std::string&, float otherwise) {
        return otherwise;
    };
    std::function<std::string(const std::string&, const std::string&)> getUserString =
        [](const std::string&, const std::string& otherwise) { return otherwise; };
    Delegate<std::string, int> setUserInt;
    Delegate<std::string, float> setUserFloat;
    Delegate<std::string, std::string> setUserString;

    Delegate<bool> startRecords;  // DataManagerPool::OnInit; whether it registers the game's managers by itself
    Delegate<> saveRecords;
    Delegate<> endRecords;         // saves, then releases them
    Delegate<> forgetCleared;      // the device's data were deleted: nothing in memory may be written back
    Delegate<> resetConfigReader;  // ConfigRead::IsUserJsonUtility off

    // --- filled by the resource layer ---
    /// Looks for a patch before a game opens any of its content; calls back once, at once if there is nothing to do.
    std::function<void(std::function<void()>)> updateContent = [](const std::function<void()>& ready) { ready(); };
    // null offline
    std::function<std::shared_ptr<IPackageDownloader>(const PackageDownloadOptions&)> makePackageDownloader =
        [](const PackageDownloadOptions&) { return std::shared_ptr<IPackageDownloader>(); };

    // --- filled by the networking layer ---
    Delegate<std::string> initHttp;  // address of the game server
    Delegate<> requestServerTime;    // the answer comes as "GF_ReceiveServerTime"
    /// Between the records' start and that of whoever reads them: calls back once player and server agree about them,
    /// at once where there is no server.
    std::function<void(std::function<void()>)> joinServer = [](const std::function<void()>& ready) { ready(); };
    // the road of the records to the game server
    Delegate<> startUpload;                           // a fresh queue for the game that begins
    Delegate<std::string, std::string> uploadRecord;  // data key, text
    Delegate<> uploadNow;
    Delegate<bool> setAutoUpload;
    Delegate<std::string> addGameVersion;               // the record of the key has changed
    Delegate<std::vector<std::string>> requestRecords;  // answers come through DataManagerPool::ReceiveServerData

    // --- filled by languages and sound ---
    std::function<std::string(const std::string&)> frameworkText = [](const std::string& key) { return key; };
    std::function<bool()> isChinaPhone = [] { return false; };
    Delegate<int, int> setLanguages;  // LocalELangLibrary mask, default ELangType
    Delegate<> initAudio;
    Delegate<> destroyAudio;
    Delegate<int> playSound;

    // --- filled by the UI layer ---
    /// Fades to black, then calls; at once when it is black already.
    std::function<void(std::function<void()>)> coverScreen = [](const std::function<void()>& covered) { covered(); };
    Delegate<> closeAllWindows;
};

inline AppHooks appHooks;

}  // namespace GameFramework
