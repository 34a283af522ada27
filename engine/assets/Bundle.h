#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Routine.h"

namespace engine {

class SceneObject;
struct SharedBytes;

/// One file with assets, made by the pack tool. Names are lower-case full paths; lookups ignore case and accept the
/// short name, with or without its ending.
class Bundle : public Object {
public:
    /// Opens a file at an offset, or bytes in memory. Null, with a log line that names the file, when it is damaged.
    static Bundle* Open(const std::string& path, size_t offset = 0);
    static Bundle* Open(std::string name, std::string bytes);
    ~Bundle() override;

    const std::string& Name() const;
    /// All full paths; the first is the main asset.
    std::vector<std::string> AssetNames() const;
    bool Has(std::string_view name) const;

    /// The same object each time. Null when there is none of that name and type.
    template <class T>
    T* Load(std::string_view name) {
        return dynamic_cast<T*>(LoadAny(name, typeid(T)));
    }
    /// Begins to read what will be loaded soon, beside the main thread.
    void Expect(std::string_view name);
    Asset* LoadAny(std::string_view name, const std::type_info& type = typeid(Asset));
    /// Decodes beside the main thread where it can; answers in a later frame, once, with null for a missing one.
    Later<Ref<Asset>> LoadLater(std::string_view name, const std::type_info& type = typeid(Asset));
    /// Scenes lie in bundles, too: builds the scene's objects at the top of the active scene.
    bool BuildScene(std::string_view name);

    /// With `objects`, what was loaded from it is destroyed; without, it lives on by itself.
    void Close(bool objects);

    static std::vector<Bundle*> AllOpen();
    /// From whichever open bundle has it. Null where none does.
    template <class T>
    static T* FromAnyOpen(std::string_view name) {
        for (Bundle* bundle : AllOpen())
            if (bundle->Has(name))
                if (T* found = bundle->Load<T>(name)) return found;
        return nullptr;
    }

private:
    struct File;
    explicit Bundle(std::shared_ptr<File> file);
    Asset* Make(size_t place, SharedBytes bytes);
    Asset* Ready(size_t place, const std::type_info& type);

    std::shared_ptr<File> file;  // shared with loads that run beside the main thread
    std::vector<Ref<Asset>> loaded;
    std::vector<Ref<Asset>> sprites;  // made of a texture, where one was asked for as a sprite
};

}  // namespace engine
