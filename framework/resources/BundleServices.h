#pragma once
#include "framework/resources/PatchManifest.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

/// Where a bundle lies and how it must be read. An empty `LocalPath`: the list has no such bundle.
struct BundleAssetInfo {
    std::string BundleName;
    std::string LocalPath;
    std::string RemoteURL;
    int Version = 0;
    bool IsEncrypAB = false;
    std::string ObfuscatorName;
    std::string RandomSeed;  // never log it
    bool IsInAPP = true;     // inside the installed app, not in its data
};

/// The same for a plain file, such as a sound that the device plays from disk.
struct RawAssetInfo {
    std::string AssetName;
    std::string LocalPath;
    std::string RemoteURL;
    int Version = 0;
    bool IsInAPP = true;
};

/// Knows the running game's files.
class IBundleServices {
public:
    virtual ~IBundleServices() = default;
    /// Whether the game has it. For what only some games have: the other questions log what is missing.
    virtual bool Lists(std::string_view bundleName) const = 0;
    virtual bool CheckContentIntegrity(std::string_view bundleName) = 0;
    virtual BundleAssetInfo GetAssetBundleInfo(std::string_view bundleName) = 0;
    virtual RawAssetInfo GetRawAssetInfo(std::string_view assetName) = 0;
    /// Whether it is on the device, so that nothing has to be downloaded.
    virtual bool CheckHaveLocalAsset(std::string_view bundleName) = 0;
};

/// Answers from one bundle list whose files lie below one folder.
class ListedBundleServices : public IBundleServices {
public:
    bool Lists(std::string_view bundleName) const override {
        return manifest && manifest->ContainsByBundleName(bundleName);
    }
    bool CheckContentIntegrity(std::string_view) override { return true; }
    BundleAssetInfo GetAssetBundleInfo(std::string_view bundleName) override;
    RawAssetInfo GetRawAssetInfo(std::string_view assetName) override;

protected:
    virtual std::string Root() const = 0;
    const PatchElement* Find(std::string_view name) const;
    std::string PathOf(const PatchElement& element) const;

    std::optional<PatchManifest> manifest;
    bool bundlesInApp = true, filesInApp = true;
};

/// Files that came inside the app.
class StreamingBundleServices : public ListedBundleServices {
public:
    /// Throws on a broken list.
    void ReadStreamingPatchManifest(std::string_view text) { manifest.emplace(text); }
    bool CheckHaveLocalAsset(std::string_view bundleName) override { return Lists(bundleName); }

protected:
    std::string Root() const override;
};

/// Files of a game that is delivered as a pack beside the app.
class AssetPackBundleServices : public ListedBundleServices {
public:
    AssetPackBundleServices(std::string_view manifestText, const std::string& packRoot, GPAssetPackType packType);
    bool CheckHaveLocalAsset(std::string_view) override { return true; }

protected:
    std::string Root() const override { return packRoot; }

private:
    std::string packRoot;
};

}  // namespace GameFramework
