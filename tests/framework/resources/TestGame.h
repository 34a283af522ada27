#pragma once
#include <filesystem>
#include <fstream>

#include "engine/app/FrameLoop.h"
#include "engine/assets/Assets.h"
#include "engine/assets/BundleFormat.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/AssetbundleModule.h"
#include "framework/resources/BundleSource.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/resources/VersionMondule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/XXTEAHelper.h"

namespace GameFramework {

/// A small game on disk, as the pack tool lays it out, and the modules that load it.
class TestGame {
public:
    explicit TestGame(const std::string& name = "Shop", const std::string& seed = {})
        : name(name),
          seed(seed),
          root(std::filesystem::temp_directory_path() / ("resources-" + Device::NewGuid()) / ""),
          folder(root + "content/Android/" + name + "/") {
        std::filesystem::remove_all(root);
        std::filesystem::create_directories(folder);
        Device::SetFolders(root + "data/", root + "content/");
        AppSetting::ResetStatics();
        AppSetting::SetMineGameName(name);
        VersionMondule::BundleServicesCache.Clear();
        FillResourceHooks();
    }
    ~TestGame() {
        GameFrameEntry::Shutdown();
        GameFrameEntry::ResetStatics();
        Scenes::Clear();
        FreeDestroyedObjects();
        std::filesystem::remove_all(root);
    }

    /// Text assets by path; the first is the main one. The content of each is its path.
    void Add(const std::string& bundle, const std::vector<std::string>& assets,
             const std::vector<std::string>& dependencies = {}) {
        std::vector<BundleInput> inputs;
        for (const std::string& asset : assets) inputs.push_back({asset, AssetKind::Text, asset});
        AddBytes(bundle, WriteBundle(bundle, inputs));
        if (!dependencies.empty()) manifest += bundle + "|" + Join(dependencies, "|") + "\n";
    }
    void AddBytes(const std::string& bundle, std::string bytes) {
        if (!seed.empty())
            bytes = bundle.starts_with("data/")     ? Tools::XXTEAHelper::Encrypt(bytes, seed)
                    : AppSetting::IsDYResMode_Web() ? bytes
                                                    : std::string(512, '\x5a') + bytes;
        const std::string file = "f" + std::to_string(++files) + ".bin";
        std::ofstream(folder + file, std::ios::binary) << bytes;
        list += bundle + "|" + file + "|md5|" + std::to_string(bytes.size()) + "\n";
    }
    std::string FileOf(const std::string& bundle) const {
        for (const std::string& line : Split(list, '\n'))
            if (line.starts_with(bundle + "|")) return folder + Split(line, '|')[1];
        return "";
    }

    /// Writes the lists and starts the modules in the boot scene's order. Answers whether all of them finished.
    bool Start() {
        AddBytes(name, WriteBundle(name, {{"AssetBundleManifest", AssetKind::Text, manifest}}));
        std::ofstream(folder + "ABFiles.txt", std::ios::binary)
            << "3|test|0" << (seed.empty() ? "" : "|" + seed) << "\n"
            << list;
        return Run<VersionMondule>() && Run<AssetbundleModule>() && Run<Resources::ResourcesModule>();
    }
    template <class Module>
    bool Run() {
        bool done = false;
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<Module>(), [&] { done = true; });
        return Until([&] { return done; });
    }

    static Resources::ResourcesModule& Module() { return *GameFrameEntry::GetModule<Resources::ResourcesModule>(); }
    static void Frame(float seconds = 1.f / 60) {
        Module().UpdateModule(seconds, seconds);
        FrameLoop::Step(seconds);
    }
    /// Frames until something holds; false after about two seconds.
    static bool Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 1000 && !holds(); ++i) {
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return holds();
    }
    /// Loads and waits for the record; null when nobody answers.
    static Resources::ResourcesInfo* Load(const std::string& path, Args args = {}) {
        std::optional<Resources::ResourcesInfo*> record;
        ResLoadHelper::LoadAsset(
            path, [&](Resources::ResourcesInfo* info) { record = info; }, std::move(args));
        Until([&] { return record.has_value(); });
        return record.value_or(nullptr);
    }
    static std::string MainText(Resources::ResourcesInfo* info) {
        const TextAsset* text = info ? info->mainObject<TextAsset>() : nullptr;
        return text ? text->text : "none";
    }
    static bool IsOpen(std::string_view bundle) {
        return std::ranges::any_of(Bundle::AllOpen(), [&](const Bundle* open) { return open->Name() == bundle; });
    }

    std::string name, seed, root, folder, list, manifest;

private:
    int files = 0;
};

}  // namespace GameFramework
