#pragma once
#include "engine/base/Base.h"
#include "framework/core/settings/Languages.h"

namespace GameFramework {

enum class EReleasePlatform : int { None, RPAndroid, RPGoogle, RPIOS, RPWebGL, RPWebGL_WX, RPWebGL_DY };
enum class MineGameModel : int { None, LevelModel, InterminableModel, PVPModel, Customize };

/// The project's language defaults, from "ProjectSetting.json".
struct ProjectSetting {
    int langLibrary = 0;
    int defaultLang = 0;
    FIELDS(langLibrary, defaultLang)

    /// Takes the two numbers over into the typed fields below if both are sound.
    bool VerifyLangValue();
    ELangType DefaultLang = ELangType::ZH_CN;
    LocalELangLibrary LangLibrary = 0;
};

/// Settings that the whole app reads. They outlive a game.
struct AppSetting {
    static constexpr int BundleOffset = 512;
    static constexpr int GameFrameRate = 60;
    static constexpr const char* ExtName = ".engine3d";
    static constexpr const char* FirstPackName = "firstpack.engine3d";
    static constexpr const char* UIAtlasDir = "UIAtlas/";
    static constexpr const char* ConfigBundleDir = "Data/Config/";
    static constexpr const char* FGUIBundleDir = "FGUI/";
    static constexpr const char* ABFiles = "ABFiles.txt";
    static constexpr const char* VersionFile = "Version.txt";
    static constexpr const char* BusinessModuleDir = "Script/UI/";
    static constexpr const char* CommonGameModule = "CommonGameModule";
    static constexpr const char* BundleResDir = "Assets/GameRes/BundleRes/";
    static constexpr const char* BundleArtResDir = "Assets/GameRes/ArtRes/";
    static constexpr std::array<const char*, 4> BundleArtResFolders = {"Textures", "Prefabs", "Materials", "Model"};

    // screen: written by the canvas and notch adapters
    static inline bool IsPortrait = false;
    static inline bool IsBangs = false;
    static inline float BangsPixel = 0;
    static inline bool isHeightCtrWidthFixedWidth = true;

    // build: fixed at launch
    static inline EReleasePlatform EPlatformType = EReleasePlatform::None;
    static inline bool IsReleaseAB = false;
    static inline bool IsGameColletion = false;
    static inline bool IsVelmora = false;
    static inline bool UseNewRes = false;  // true: the package loader; false: the bundle loader, which is the live one
    static inline bool IsVersionPackage = false;  // every rewarded video counts as earned
    static inline bool IsIgnoreSDK = false;       // SDK calls answer their defaults without calling out
    static inline bool UNT = false;               // server-time getters give the device's clock
    static inline std::string appBuildTestApkVer;
    static inline std::string Webgl_dy_RemoteURL;
    static inline std::string DynamicABFile;
    static inline OrderedMap<std::string, std::string> DynamicABFileList;
    static inline std::shared_ptr<ProjectSetting> PSetting;  // null until, or unless, the file was read

    // the running game
    static inline int GameId = 0;
    static inline std::string gameCode;
    static inline bool AutoSaveData = false;  // save when the app loses the focus
    static inline MineGameModel mineGameModel = MineGameModel::None;
    static inline std::string mineGameModelName = "None";
    /// The running game's name; before the first game, a segment of the app's own path.
    static const std::string& MineGameName();
    static void SetMineGameName(const std::string& name);

    // where things lie; folders end with "/"
    static std::string DataPath();
    static std::string PlatformName();
    static std::string StreamingAssetsPath();
    static std::string StreamingAssetsURL();
    static std::string ABStreamingAssetsPath() { return StreamingAssetsURL(); }
    static std::string PersistentDataPath();
    static std::string PersistentDataURL();
    static std::string ExportResBaseDir();

    static bool IsXYXNativeMode();
    static bool IsDYResMode_Web();
    static bool IsXYXEnvironment();

    /// Numbers and dates always print the same way here, whatever the device's language; kept as the one place to ask.
    static void SetCultureBasedOnSetting();
    /// Reads "ProjectSetting.json" once per process; a missing or broken file only warns.
    static Routine StartRoutine();

    /// As when the process starts. For tests.
    static void ResetStatics();
};

/// The build's table of replaced names, from the file "buildpackege".
struct KeywordEncryption {
    /// The replacement, or the name itself.
    static std::string GetValue(const std::string& name);
    static Routine LoadRoutine();
    /// Adds the lines "name|replacement" of the deciphered file; the first line of a name counts.
    static void AddLines(std::string_view text);
    static inline OrderedMap<std::string, std::string> table;
};

/// What runs at app launch, before the launcher's first frame.
struct APPInfo {
    static constexpr int releasePlatform = 2;
    static void InitializeApp();
    static void ScriptingDefineSymbols();
};

/// A place for start-up work that has to run before the SDK starts.
struct EventBridgeForInit {
    static inline std::function<void()> OnInitializeRequested;
    static void DisPatch() {
        if (OnInitializeRequested) OnInitializeRequested();
    }
};

}  // namespace GameFramework
