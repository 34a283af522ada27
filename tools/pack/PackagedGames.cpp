#include <filesystem>

#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "framework/packages/PackageManifest.h"
#include "tools/pack/GameWriters.h"
#include "tools/pack/WholeFiles.h"

using namespace GameFramework;

namespace {

/// Everything by its full path; pictures also without their ending, tables also by their names, and all tables as
/// "all".
void AddLocations(const BundleJob& job, const std::string& bundle, PackageManifest& manifest) {
    for (const PackAsset& asset : job.assets) {
        manifest.Assets.Add(Lower(asset.path), bundle);
        const std::filesystem::path path = Lower(asset.path);
        if (asset.kind == AssetKind::Texture) manifest.Assets.Add((path.parent_path() / path.stem()).string(), bundle);
        if (!StartsWith(asset.path, "data/config/")) continue;
        manifest.Assets.Add(path.stem().string(), bundle);
        manifest.Assets.Add("all", bundle);
    }
}

}  // namespace

void PackagedGames::Write(std::vector<PackedGame> games, const std::string& root, BundleWriter& writer) {
    for (PackedGame& game : games) Write(game, root + game.name, writer);
}

void PackagedGames::Write(PackedGame& game, const std::string& folder, BundleWriter& writer) const {
    // A sound that lies there as the phone takes it serves the engine, too.
    std::set<std::string> raw;
    for (const BundleJob& job : game.jobs)
        if (job.isRaw) raw.insert(Lower(job.name));
    std::erase_if(game.jobs, [&](const BundleJob& job) { return !job.isRaw && raw.contains(job.assets.front().path); });

    const auto packed = writer.Write(game.jobs, folder, form);
    PackageManifest manifest;
    for (const BundleJob& job : game.jobs) {
        const PackedBundle* bundle = packed.Find(job.name);
        if (!bundle) continue;
        const std::string name = job.isRaw ? Lower(job.name) : PackageForm::NameOf(job.name);
        PackageBundle& entry = manifest.Bundles.emplace_back();
        entry = {.BundleName = name,
                 .FileName = bundle->file,
                 .FileHash = bundle->md5,
                 .FileSize = bundle->size,
                 .loadMethod = bundle->loadMethod,
                 .Tags = {},
                 .Needs = {},
                 .IsRawFile = job.isRaw};
        for (const std::string& need : job.needs) entry.Needs.push_back(PackageForm::NameOf(need));
        AddLocations(job, name, manifest);
    }

    const std::string versionFile = folder + "/" + game.name + ".version";
    const auto manifestFile = [&](const std::string& version) {
        return folder + "/" + game.name + "_" + version + ".json";
    };
    const std::string before = Files::Read(versionFile).value_or("0");
    manifest.PackageVersion = before;
    if (Files::Read(manifestFile(before)) == ToJson(manifest)) return;
    manifest.PackageVersion = ToText(ParseInt64(before).value_or(0) + 1);
    Save(manifestFile(manifest.PackageVersion), ToJson(manifest));
    Save(versionFile, manifest.PackageVersion);
    if (before != "0") Files::Remove(manifestFile(before));
}
