#pragma once
#include "engine/assets/Assets.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/AssetSource.h"
#include "framework/resources/BundleSource.h"

/// Asks a function of the test for all that windows, effects and sounds load.
struct AnySource : GameFramework::AssetSource {
    std::function<void(const std::string& path, std::function<void(engine::Object*)> answer)> ask;

    AnySource() {
        GameFramework::FillResourceHooks();
        real = std::exchange(bundles, this);
    }
    ~AnySource() override { bundles = real; }
    std::string SoundPath(const std::string& location) override { return real->SoundPath(location); }
    void LoadTemplate(const std::string& path, const Done<engine::SceneObject>& done) override {
        ask(path, [done](engine::Object* found) { done(dynamic_cast<engine::SceneObject*>(found), [] {}); });
    }
    void LoadAny(const std::string& location, const std::type_info& type, When,
                 const Done<engine::Object>& done) override {
        if (type != typeid(engine::Template))
            return ask(location, [done](engine::Object* found) { done(found, [] {}); });
        ask(engine::Replace(location, ".prefab", ""), [done](engine::Object* found) {
            auto* model = engine::New<engine::Template>();
            model->root = dynamic_cast<engine::SceneObject*>(found);
            done(found ? model : nullptr, [] {});
            DestroyNow(model);
        });
    }
    AssetSource* real;
};
