#pragma once
#include "framework/core/GameFrameModule.h"

namespace GameFramework {

/// The way into the framework: the registry of modules, and the switches between games.
class GameFrameEntry {
public:
    // --- modules ---

    /// The module of exactly this class; created where it is missing, but then neither initialised nor started.
    template <class T>
    static T* GetModule() {
        return static_cast<T*>(Get(TypeOf<T>()));
    }
    /// The same by full name ("GameFramework.UIModule"), for classes made known by `AddModuleType`.
    static GameFrameModule* GetModule(std::string_view fullName);
    /// The registered module, or null; never creates one.
    template <class T>
    static T* HaveModule() {
        return static_cast<T*>(Find(TypeOf<T>()));
    }
    static GameFrameModule* HaveModule(std::string_view fullName);
    template <class T>
    static void ShutdownModule() {
        ShutdownOne(TypeOf<T>());
    }
    /// A snapshot, the highest priority first.
    static std::deque<GameFrameModule*> GetAllModule();

    /// Lets the start-up create modules of the folders above by name.
    template <class... T>
    static void AddModuleType() {
        (AddType(ClassName<T>(), TypeOf<T>()), ...);
    }
    /// T stands in for the module of that name.
    template <class T>
    static void AddModuleTypeAs(const std::string& fullName) {
        AddType(fullName, TypeOf<T>());
    }

    /// `onInitOver` is called when the module has finished, inside the call or later. Checks nothing.
    static void Initialize(GameFrameModule* module, std::function<void()> onInitOver, const Args& args = {});
    static void Start();
    static void Update(float elapseSeconds, float realElapseSeconds);
    static void LateUpdate();
    /// Steps only the old resource module: while a game's configuration still loads.
    static void ResourcesModuleUpdate(float elapseSeconds, float realElapseSeconds);
    /// Ends every module, the lowest priority first, and empties the registry. A module that throws doesn't keep the
    /// others from ending.
    static void Shutdown();

    // --- switching between games; each leads through the boot scene ---

    /// An empty menu scene keeps the one remembered. While a switch is under way, the last one asked for wins.
    static void StartGame(const std::string& appName, const std::string& gameMenuScene);
    static void BackToGameGameMenu();
    /// For games that the SDK shows outside this engine.
    static void StartOtherEngineGame(int engineType, const std::string& gameName);
    /// Called by a game's home screen each time it opens.
    static void EnterHomeUI();
    static void PauseGame(bool pause, bool setTimeScale);
    static bool IsPauseGame();
    /// What every game starts with: SDK, frame rate, screen, reports.
    static void CommonSettings();

    /// Called at the end of every `Shutdown`; stays registered.
    static inline Event<> disposableActions;
    static inline std::string GameMenuSceneName;
    static inline bool IsGoGameMenu = false;
    static inline int m_EnterHomeUICount = 0;
    static inline float Dpi = 96;
    static constexpr float DefaultDpi = 96;

    /// As when the process starts, registry included. For tests.
    static void ResetStatics();

private:
    struct ModuleType {
        const std::string* fullName;
        const std::type_info* type;
        GameFrameModule* (*create)();
    };
    template <class T>
    static const ModuleType& TypeOf() {
        static_assert(std::is_base_of_v<GameFrameModule, T>);
        static const ModuleType type{&ClassName<T>(), &typeid(T), []() -> GameFrameModule* {
                                         if constexpr (std::is_default_constructible_v<T>) return New<T>();
                                         return nullptr;
                                     }};
        return type;
    }
    static OrderedMap<std::string, const ModuleType*>& Types();
    static void AddType(const std::string& fullName, const ModuleType& type) { Types().Put(fullName, &type); }
    static GameFrameModule* Get(const ModuleType& type);
    static GameFrameModule* Find(const ModuleType& type);
    static void ShutdownOne(const ModuleType& type);
    static void GoToBootScene(std::function<void()> target, bool withOverlay);

    static inline bool m_IsStarted = false;
};

}  // namespace GameFramework
