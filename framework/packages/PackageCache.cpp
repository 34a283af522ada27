#include "framework/packages/PackageCache.h"

#include <filesystem>

#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace GameFramework {

std::optional<PackageManifest> PackageManifest::Read(const std::string& text) {
    PackageManifest manifest;
    if (!FromJson(text, manifest)) return std::nullopt;
    const bool sound = std::ranges::all_of(
        manifest.Bundles, [](const PackageBundle& bundle) { return Files::SafeName(bundle.FileName); });
    return sound && Files::SafeName(manifest.PackageVersion) ? std::optional(std::move(manifest)) : std::nullopt;
}

std::string PackageCache::Path(const std::string& file) const {
    return Device::DataFolder() + "Packages/" + package + "/" + file;
}

std::optional<PackageManifest> PackageCache::NewerThan(const PackageManifest& builtIn) const {
    DropOlderThan(builtIn);  // the app was updated since
    const auto version = Files::Read(Path(VersionFile()));
    const auto list = version ? Files::Read(Path(ManifestFile(*version))) : std::nullopt;
    auto saved = list ? PackageManifest::Read(*list) : std::nullopt;
    return saved && saved->Number() > builtIn.Number() ? std::move(saved) : std::nullopt;
}

bool PackageCache::Save(const PackageManifest& manifest, const PackageManifest& builtIn) const {
    // The version comes last: it names a manifest that is there.
    if (!Files::Write(Path(ManifestFile(manifest.PackageVersion)), ToJson(manifest)) ||
        !Files::Write(Path(VersionFile()), manifest.PackageVersion))
        return false;
    KeepOnly(manifest, builtIn);
    return true;
}

void PackageCache::DropOlderThan(const PackageManifest& builtIn) const {
    const std::string newest = Files::Read(Path(VersionFile())).value_or("");
    if (ParseInt64(newest) >= builtIn.Number()) return;
    KeepOnly(builtIn, builtIn);
    // Comes last: whoever is killed before it tidies up again.
    Files::Write(Path(VersionFile()), builtIn.PackageVersion);
}

void PackageCache::KeepOnly(const PackageManifest& manifest, const PackageManifest& builtIn) const {
    std::unordered_set<std::string> named{VersionFile(), ManifestFile(manifest.PackageVersion)};
    for (const PackageManifest* list : {&manifest, &builtIn})
        for (const PackageBundle& bundle : list->Bundles) named.insert(bundle.FileName);
    std::error_code problem;
    for (const auto& file : std::filesystem::directory_iterator(Path(""), problem)) {
        const std::string name = file.path().filename().string();
        if (!named.contains(name.substr(0, name.find(".new")))) std::filesystem::remove(file.path(), problem);
    }
}

}  // namespace GameFramework
