#pragma once
#include "engine/base/Base.h"

namespace engine {
class Atlas;
class SceneObject;
class SoundClip;
class Sprite;
class Texture;
}

namespace GameFramework {

/// Lets go of something that was loaded; also of a load that is still under way.
using Release = std::function<void()>;

/// Loads for windows, effects and sounds, by whichever loader is switched on. Each answers once, in a later frame or
/// inside the call; with null when there is no such asset. Whoever keeps what came calls the release when it is done
/// with it.
struct AssetLoads {
    template <class T>
    using Done = std::function<void(T*, Release)>;

    /// A fresh copy, switched off and at the top of the scene, of the object template "UI/MainMenu/SettingsUI".
    static void Template(const std::string& path, Done<SceneObject> done);
    /// The same without waiting for the next frame, for the start-up.
    static void TemplateNow(const std::string& path, Done<SceneObject> done);
    /// The same of a template that stays open until the game ends: for what comes often and several at once.
    static void KeptTemplate(const std::string& path, const std::function<void(SceneObject*)>& done);
    /// "UIAtlas/<name>"; with `now`, inside the call where the loader can.
    static void Atlas(const std::string& name, bool now, Done<engine::Atlas> done);
    /// "Textures/<name>.png", as a picture for images or as it is. `Picture` also takes a whole path.
    static void Picture(const std::string& name, Done<Sprite> done);
    static void Texture(const std::string& name, Done<engine::Texture> done);
    static void Clip(const std::string& path, Done<SoundClip> done);
    /// Any asset by its whole location, with the package loader only.
    template <class T>
    static void Packaged(const std::string& location, Done<T> done) {
        Location(location, typeid(T),
                 [done](Object* found, Release release) { done(dynamic_cast<T*>(found), std::move(release)); });
    }

    /// What nobody holds any more goes.
    static void UnloadUnused();

    /// Asks this instead of the loaders: for tests, and for tools that have no bundles.
    using Source = std::function<void(const std::string& path, std::function<void(Object*)> answer)>;
    static inline Source source;

private:
    static void Location(const std::string& location, const std::type_info& type, Done<Object> done);
};

}  // namespace GameFramework
