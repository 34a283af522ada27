#pragma once
#include <typeinfo>

#include "engine/base/Delegate.h"
#include "engine/base/Value.h"

namespace engine {
class Asset;
class SceneObject;
}

namespace GameFramework {

class IGameStart;
namespace Resources {
class ResourcesInfo;
}

/// Lets go of something that was loaded; also of a load that is still under way.
using Release = std::function<void()>;

/// Where a game's content comes from: bundles, or packages where an operator has switched them on. This class has none;
/// those that have stand in `BundleSource.cpp` and `PackageSource.cpp`.
///
/// Each load answers once, in a later frame or inside the call; with null when there is no such asset. Whoever keeps
/// what came calls the release when he is done with it.
class AssetSource {
public:
    /// The one that is switched on.
    static AssetSource& I();
    static AssetSource *bundles, *packages;  // set at start-up

    virtual ~AssetSource() = default;

    // --- a game's start, in this order ---

    struct Loader {
        std::string_view module;
        Args args;
    };
    /// The modules that load, each begun once the one before it is ready. The boot scene has no game yet.
    virtual std::vector<Loader> Loaders(IGameStart* game);
    virtual void LoadScene(const std::string& scene, const std::function<void()>& loaded);
    /// Looks for newer content; calls back once, at once if there is nothing to do.
    virtual void Patch(const std::function<void()>& ready);
    using Opened = Delegate<Resources::ResourcesInfo*>;  // with null: packages have no records
    /// Hands over the bundle with the game's tables, or has the game read them by itself.
    virtual void LoadConfig(IGameStart&, const Opened& loaded) { Open("data/config", loaded); }

    // --- assets ---

    template <class T>
    using Done = std::function<void(T*, Release)>;
    /// Soon: as it comes. Now: inside the call if the loader can. Later: never inside the call.
    enum class When : uint8_t { Soon, Now, Later };
    /// By its location: "UIAtlas/Shop.spriteatlas". An object template that nobody releases
    /// stays until the game ends: for what comes often and several at once.
    template <class T>
    void Load(const std::string& location, const Done<T>& done, When when = When::Soon) {
        LoadAny(location, typeid(T), when,
                [done](Object* found, Release release) { done(dynamic_cast<T*>(found), std::move(release)); });
    }
    /// What lies there stays open until the game ends.
    virtual void Open(const std::string&, const Opened& opened) { opened(nullptr); }
    /// Whether there are tables besides those of the bundle that a game was given.
    virtual bool HasTables() const { return false; }
    virtual Asset* Table(const std::string&) { return nullptr; }
    /// The file that the phone's own player opens.
    virtual std::string SoundPath(const std::string& location) { return location; }
    /// What nobody holds any more goes.
    virtual void UnloadUnused() {}

    // --- copies of object templates, switched off and at the top of the scene; paths without ".prefab" ---

    virtual void LoadTemplate(const std::string&, const Done<SceneObject>& done) {
        done(nullptr, [] {});
    }
    /// Gives what makes copies until the template is closed.
    using MakerDone = std::function<void(std::function<SceneObject*()>)>;
    virtual void OpenTemplate(const std::string&, const MakerDone& opened) { opened({}); }
    virtual void CloseTemplates(const std::vector<std::string>&) {}

protected:
    virtual void LoadAny(const std::string&, const std::type_info&, When, const Done<Object>& done) {
        done(nullptr, [] {});
    }
};

}  // namespace GameFramework
