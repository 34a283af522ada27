#pragma once
#include "framework/packages/PackageManifest.h"

namespace GameFramework {

/// What a package has fetched and keeps on the device: bundles, and the list of the version in use. All that no list
/// names any more goes with the next version.
class PackageCache {
public:
    explicit PackageCache(std::string package) : package(std::move(package)) {}
    std::string Path(const std::string& file) const;

    // The files that tell of a package, also beside the app and on the server: its version, and the list of that.
    std::string VersionFile() const { return package + ".version"; }
    std::string ManifestFile(const std::string& version) const { return package + "_" + version + ".json"; }

    /// The list that was saved last, where it is newer than the one that came with the app. An older one goes.
    std::optional<PackageManifest> NewerThan(const PackageManifest& builtIn) const;
    bool Save(const PackageManifest& manifest, const PackageManifest& builtIn) const;
    /// The app, or a page of the web, comes with a list of its own. Those before it have left what they fetched.
    void DropOlderThan(const PackageManifest& builtIn) const;

private:
    /// Bundles that are still open don't need their files.
    void KeepOnly(const PackageManifest& manifest, const PackageManifest& builtIn) const;

    const std::string package;
};

}  // namespace GameFramework
