#include "framework/packages/PackageSource.h"

#include "framework/core/AssetSource.h"
#include "framework/core/games/IGameStart.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/ConfigRead.h"
#include "framework/packages/NewResLoadHelper.h"
#include "framework/resources/VersionMondule.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

using Resources::ResourcesInfo;

namespace {

enum class PlayMode : int { None, EditorSimulate, Offline, Host, Web };

YOResourcesModule* RunningModule() { return GameFrameEntry::HaveModule<YOResourcesModule>(); }
ResourcePackage* RunningPackage() { return RunningModule() ? RunningModule()->Package() : nullptr; }

/// What is loaded out of the running game's package stays, with all that it needs, until it is let go.
class PackageSource : public AssetSource {
    std::vector<Loader> Loaders(IGameStart* game) override {
        auto team = TeamType::Team3;
        auto playMode = PlayMode::Host;
        if (game) {
            const bool miniGame = AppSetting::IsXYXEnvironment() && !AppSetting::IsXYXNativeMode();
            team = static_cast<TeamType>(game->GetNewResLoadCDNTeamType());
            playMode = miniGame ? PlayMode::Web : static_cast<PlayMode>(game->GetNewResLoadAppPlayMode());
            CLog::Log((miniGame ? "cdnTeamTypeXYX:" : "cdnTeamType:") + EnumName(team) +
                      " appPlayMode:" + EnumName(playMode));
        }
        return {{"GameFramework.YOResourcesModule", {static_cast<int>(playMode), team}}};
    }
    void LoadScene(const std::string& scene, const std::function<void()>& loaded) override {
        NewResLoadHelper::LoadScene(scene, [loaded](const AssetHandle&) { loaded(); });
    }
    void Patch(const std::function<void()>& ready) override { ready(); }  // games do it by themselves
    void LoadConfig(IGameStart& game, const Opened&) override {
        if (game.GetIsOverrideConfigInit()) return game.OverrideConfigInit();
        if (!RunningModule() || !RunningModule()->GetIsWebPlayMode()) return game.InitConfig_newRes();
        CLog::Log("WebPlayMode Laod ALL Config");
        RunningModule()->LoadAllAssets("all", [game = Ref(&game)](const AssetHandle& handle) {
            ConfigRead::SetDictForNewResWebgl(handle->AllAssetObjects, [handle] { handle->Release(); });
            if (game) game->InitConfig_newRes();
        });
    }

    void LoadAny(const std::string& location, const std::type_info& type, When when,
                 const Done<Object>& done) override {
        ResourcePackage* package = RunningPackage();
        if (!package) return done(nullptr, [] {});
        const auto answer = [done](const AssetHandle& handle) {
            done(handle->AssetObject.Get(), [handle] { handle->Release(); });
        };
        if (when != When::Later && package->IsOpen(location))
            answer(package->LoadAssetSync(Lower(location), type));
        else
            package->LoadAssetAsync(Lower(location), type, answer);
    }
    void Open(const std::string& location, const Opened& opened) override {
        LoadAny(location, typeid(Asset), When::Later, [opened](Object*, const Release&) { opened(nullptr); });
    }
    bool HasTables() const override { return true; }
    /// It stays until the game ends: whoever reads it looks into its text. He says himself what he misses.
    Asset* Table(const std::string& name) override {
        ResourcePackage* package = RunningPackage();
        if (!package || !package->Has(name)) return nullptr;
        return package->LoadAssetSync(Lower(name), typeid(TextAsset))->mainObject();
    }
    std::string SoundPath(const std::string& location) override {
        const auto* versions = GameFrameEntry::HaveModule<VersionMondule>();
        const bool cameBesideTheApp = versions && !versions->GoogleDeliveryRootPath().empty();
        const std::string path = (cameBesideTheApp ? "" : AppSetting::PlatformName() + "/") +
                                 AppSetting::MineGameName() + "/" +
                                 (RunningModule() ? RunningModule()->GetBundleName(Lower(location)) : "");
        CLog::Log("NewResAudioPath==" + path);
        return path;
    }
    void UnloadUnused() override {
        if (RunningModule()) RunningModule()->UnloadUnusedAssets();
    }

    void LoadTemplate(const std::string& path, const Done<SceneObject>& done) override {
        Load<Template>(path + ".prefab", [this, done](Template* model, const Release& release) {
            done(ResourcesInfo::Copy(model, false), [this, release] {
                release();
                UnloadUnused();
            });
        });
    }
    void OpenTemplate(const std::string& path, const MakerDone& opened) override {
        Load<Template>(path + ".prefab", [opened](Template* model, Release release) {
            if (!model) return opened({});
            // Let go of with the last copy of what makes copies.
            const std::shared_ptr<void> held(nullptr, [release = std::move(release)](void*) { release(); });
            opened([model = Ref(model), held] { return ResourcesInfo::Copy(model.Get(), false); });
        });
    }
    void CloseTemplates(const std::vector<std::string>&) override { UnloadUnused(); }
} packageSource;

}  // namespace

void FillPackageHooks() {
    AssetSource::packages = &packageSource;
    appHooks.makePackageDownloader = [](const PackageDownloadOptions& options) -> std::shared_ptr<IPackageDownloader> {
        const bool online = RunningPackage() && RunningPackage()->Remote();
        return online ? RunningPackage()->CreateResourceDownloader(options) : nullptr;
    };
}

}  // namespace GameFramework
