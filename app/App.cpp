#include "app/App.h"

#include <malloc.h>

#include "common/messages/DebugCostomControl.h"
#include "common/start/SharedModules.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/app/Window.h"
#include "engine/assets/AppKeys.h"
#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Font.h"
#include "framework/components/RegisterComponents.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/KnownGames.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/core/machines/ProcedureManager.h"
#include "framework/core/pools/ObjectPoolManager.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/time/TimeModule.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/net/NetHooks.h"
#include "framework/packages/PackageSource.h"
#include "framework/packages/YOResourcesModule.h"
#include "framework/patches/PatchHooks.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/AssetbundleModule.h"
#include "framework/resources/BundleSource.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/resources/VersionMondule.h"
#include "framework/tools/RedDotModule.h"
#include "framework/ui/RegisterUI.h"
#include "framework/ui/UIModule.h"
#include "games/colourparking/start/RegisterGame.h"
#include "games/drawline/start/RegisterGame.h"
#include "games/packing/start/RegisterGame.h"
#include "games/parking/start/RegisterGame.h"
#include "games/watersort/start/RegisterGame.h"
#include "sdk/host/HostPhone.h"
#include "sdk/host/HostScreen.h"
#include "sdk/managers/SdkHooks.h"
#include "shell/RegisterShell.h"
#include "shell/widgets/RegisterWidgets.h"

using namespace GameFramework;

namespace {

constexpr const char* FirstScene = "Main";

// clang-format off
constexpr struct {
    const char* name;  // of its folder of bundles, and in the menu
    void (*registerClasses)(ClassRegistry&);
} games[] = {
    {"DrombPuzzle", DrombPuzzle::RegisterClasses},
    {"Proj_Quib", Proj_Quib::RegisterClasses},
    {"Proj_Pelk", Proj_Pelk::RegisterClasses},
    {"Proj_Tavik", Proj_Tavik::RegisterClasses},
    {"Proj_Sarn", Proj_Sarn::RegisterClasses},
};
// clang-format on

void RegisterClasses(ClassRegistry& registry) {
    RegisterEngineClasses(registry);
    RegisterComponents(registry);
    RegisterUIClasses(registry);
    RegisterWidgetClasses(registry);
    RegisterShellClasses(registry);
    ZephSDK::RegisterSdkClasses(registry);
    CommonGameModule::RegisterCommonClasses(registry);
    knownGames.clear();
    for (const auto& game : games) {
        game.registerClasses(registry);
        knownGames.push_back(game.name);
    }
}

/// Lower layers call upward through hooks; each layer fills its own.
void JoinLayers() {
    FillDataHooks();
    FillResourceHooks();
    FillNetHooks();
    FillPatchHooks();
    FillPackageHooks();
    LangModule::FillHooks();
    AudioManager::FillHooks();
    UIModule::FillHooks();
    ZephSDK::FillAppHooks();
    ZephSDK::HostScreen::on = true;
    CommonGameModule::Debugger::DebuggerSystemUGUI::StandInEachScene();
    GameFrameEntry::AddModuleType<VersionMondule, AssetbundleModule, Resources::ResourcesModule, YOResourcesModule,
                                  UIModule, LangModule, Fsm::FsmManager, MineGameLogicModule, TimeModule, EffectModule,
                                  ObjectPool::ObjectPoolManager, Procedure::ProcedureManager, RedDot::RedDotModule>();
}

/// All that is there before any game. What the first screens show and play is read while the window opens.
Bundle* OpenBuiltIn(const EngineOptions& options) {
    Bundle* bundle = Bundle::Open((options.contentFolder.empty() ? Device::ContentFolder() : options.contentFolder) +
                                  "builtin.bundle");
    if (bundle)
        for (const char* asset : {"UIAtlas/kit.spriteatlas", "UIAtlas/Menu.spriteatlas", "Sound/menu-music"})
            bundle->Expect(asset);
    return bundle;
}

/// For players who have no terminal to read in. The system draws the box, and some have no Chinese letters for it:
/// English stands below.
void Tell(const EngineOptions& options, const std::string& english, const std::string& chinese) {
    const bool inChinese = Device::SystemLanguage().starts_with("zh");
    if (options.window) Window::Tell(options.title, inChinese ? chinese + "\n" + english : english);
}

}  // namespace

bool StartApp(const EngineOptions& options) {
#ifdef __GLIBC__
    // What a picture needed on its way goes back to the system at once. By itself the C library begins to keep such
    // blocks, and what lives on between them holds them for good.
    mallopt(M_MMAP_THRESHOLD, 256 << 10);
    // Small ones stay: with the line above the library would hand back and fetch the heap's end within each frame.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
#endif
    if (!Files::Claim(options.dataFolder.empty() ? Device::DataFolder() : options.dataFolder)) {
        Log::Error("The app is running already");
        Tell(options, "The game is open already.", "游戏已经打开了。");
        return false;
    }
    Bundle* builtIn = OpenBuiltIn(options);
    if (!builtIn)
        Tell(options, "The game's files are damaged. Please install it again.", "游戏文件已损坏，请重新安装。");
    if (!builtIn || !StartEngine(options)) {
        if (builtIn) builtIn->Close(true);
        Files::LetGo();
        return false;
    }
    RegisterClasses(ClassRegistry::I());
    BuiltIn::SetBundle(builtIn);
    if (Font* font = BuiltIn::Load<Font>("Font/Default")) Font::SetDefault(font);
    Scenes::SetSource([bundle = Ref(builtIn)](std::string_view name) {
        // A game's scene may bear the name of one that the app itself has.
        return AssetBundleManager::BuildScene(name) || PackageManager::BuildScene(name) ||
               (bundle && bundle->BuildScene(name));
    });
    JoinLayers();
    APPInfo::InitializeApp();
    CommonGameModule::AppBuildVersion::ShowAppBuildVersion();
    Scenes::Load(FirstScene);
    return true;
}

void UseServer(const std::string& address) {
    AppKeys::Put("gameServerAddress", address);
    for (const char* store : {"cdn-hz", "cdn-xjp"}) ZephSDK::HostPhone::I().settings.domains.Put(store, address);
}

void StopApp() {
    GameFrameEntry::Shutdown();
    StopEngine();
    while (!Bundle::AllOpen().empty()) Bundle::AllOpen().back()->Close(true);
    FreeDestroyedObjects();
    Files::LetGo();
}
