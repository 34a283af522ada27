#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

struct PackageBundle {
    std::string BundleName, FileName, FileHash;  // the hash is the MD5 of the stored file
    int64_t FileSize = 0;
    int loadMethod = 0;
    std::vector<std::string> Tags;
    std::vector<std::string> Needs{};  // other bundles, by name
    bool IsRawFile = false;            // a sound as the phone's own player takes it, named like its location
    FIELDS(BundleName, FileName, FileHash, FileSize, loadMethod, Tags, Needs, IsRawFile)
};

/// All bundles of a package, and which of them holds what. Case doesn't count in locations.
struct PackageManifest {
    std::string PackageVersion;
    std::vector<PackageBundle> Bundles;
    OrderedMap<std::string, std::string> Assets;  // lower-case location -> bundle name
    FIELDS(PackageVersion, Bundles, Assets)

    /// None for a text that is no manifest, or names files outside the package's folder.
    static std::optional<PackageManifest> Read(const std::string& text);
    std::optional<int64_t> Number() const { return ParseInt64(PackageVersion); }
    const PackageBundle* Find(std::string_view bundleName) const {
        const auto found = std::find_if(Bundles.begin(), Bundles.end(),
                                        [&](const PackageBundle& bundle) { return bundle.BundleName == bundleName; });
        return found == Bundles.end() ? nullptr : &*found;
    }
    const PackageBundle* BundleOf(std::string_view location) const {
        const std::string* name = Assets.Find(Lower(location));
        return name ? Find(*name) : nullptr;
    }
};

}  // namespace GameFramework
