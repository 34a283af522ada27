#pragma once
#include "framework/resources/PatchManifest.h"

namespace CommonGameModule::Patch {

using GameFramework::PatchElement;

/// A line of the log, for testers of patches.
void Note(const std::string& text);

/// The running game's patch folder. All texts in it are enciphered by the file manager.
struct PatchDefine {
    static std::string PrePatchMainfestPath();
    static std::string PrePatchAseetsPath();
    static std::string Path_CoreMainfestFile() { return PrePatchMainfestPath() + "Mainfest.fest"; }
    static std::string Path_CommonMainfestFile() { return PrePatchMainfestPath() + "Common.fest"; }
    static std::string Path_TempCoreMainfestFile() { return PrePatchMainfestPath() + "Temp/Mainfest.fest"; }
    static std::string Path_TempCommonMainfestFile() { return PrePatchMainfestPath() + "Temp/Common.fest"; }
    static std::string Path_PatchCashe() { return PrePatchMainfestPath() + "PatchCache.Cache"; }
    static std::string Path_TempPatchCashe() { return PrePatchMainfestPath() + "Temp/PatchCache.Cache"; }

    /// Where a downloaded bundle lies: under its digest. So a newer one never lies over the one in force before its
    /// whole patch is there, one file serves all names of a bundle, and no name from outside becomes a path.
    static std::string PathOf(const PatchElement& element) { return PrePatchAseetsPath() + element.MD5; }
    /// A list from outside. Throws where it is none, names a file outside its folder, or lacks a digest.
    static GameFramework::PatchManifest ReadManifest(const std::string& text);
};

/// The downloaded bundles that are whole, by their digests.
class PatchCache {
public:
    PatchCache() = default;
    explicit PatchCache(std::string path) : path(std::move(path)) {}
    /// A damaged file is deleted and counts as an empty one: what it named is downloaded again.
    static PatchCache LoadCache(const std::string& path);
    // These answer whether the file says what the cache holds.
    bool SaveCache() const;
    bool CacheDownloadPatchFile(const PatchElement& element) { return CacheDownloadPatchFiles({element}); }
    bool CacheDownloadPatchFiles(const std::vector<PatchElement>& elements);
    /// With their files.
    void RemoveCashPatchFiles(const std::vector<PatchElement>& elements);
    /// Removes what none of these lists needs, under whatever name: one file may serve several.
    void KeepOnly(std::initializer_list<const std::optional<GameFramework::PatchManifest>*> lists);
    void ClearCashFile() const;

    bool ContainsByMD5(const PatchElement& element) const { return elements.Has(element.MD5); }
    const OrderedMap<std::string, PatchElement>& DicPatchInfo() const { return elements; }
    std::vector<PatchElement> All() const;

private:
    OrderedMap<std::string, PatchElement> elements;
    std::string path;
};

}  // namespace CommonGameModule::Patch
