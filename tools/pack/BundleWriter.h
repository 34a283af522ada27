#pragma once
#include "engine/assets/BundleFormat.h"
#include "tools/pack/BundleForms.h"

/// One asset, and how to make its bytes when they are needed.
struct PackAsset {
    std::string path;
    AssetKind kind;
    std::string key;  // changes with everything that the bytes depend on
    std::function<std::string()> make;
    std::set<std::string> needs;     // bundles
    std::vector<std::string> wants;  // assets by short name or path, whose bundles it needs, too
};

struct BundleJob {
    std::string name;
    std::vector<std::string> otherNames;
    std::vector<PackAsset> assets;
    std::string file{};  // where the app looks for it under a name that doesn't change; else it is named by a digest
    std::set<std::string> needs{};  // other bundles
    bool isRaw = false;             // the asset's bytes alone, for others than the engine

    /// Changes with everything that its bytes depend on.
    std::string Key() const;
};

struct PackedBundle {
    std::string key, file, md5;
    int64_t size = 0;
    int loadMethod = 0;
    FIELDS(key, file, md5, size, loadMethod)
};

/// Writes bundles, several at a time, and only those whose input has changed since the last run.
class BundleWriter {
public:
    /// `toolKey` changes when all have to be written anew.
    explicit BundleWriter(std::string toolKey) : toolKey(std::move(toolKey)) {}

    /// Answers all that the folder then holds; files of bundles that are gone are removed.
    OrderedMap<std::string, PackedBundle> Write(const std::vector<BundleJob>& jobs, const std::string& folder,
                                                const BundleForm& form = {});

    int written = 0, unchanged = 0;
    std::vector<std::string> faults;

private:
    const std::string toolKey;
};
