#include "framework/resources/BundleServices.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

const PatchElement* ListedBundleServices::Find(std::string_view name) const {
    const PatchElement* element = manifest ? manifest->Find(name) : nullptr;
    if (!element) CLog::Warning("Not found element in patch manifest : " + std::string(name));
    return element;
}

std::string ListedBundleServices::PathOf(const PatchElement& element) const {
    if (!element.ObfuscatorName.starts_with(PatchElement::Common)) return Root() + element.ObfuscatorName;
    // In the app, also where this game comes as a pack of the store: others use them.
    const std::string own = AppSetting::ABStreamingAssetsPath();
    return own.substr(0, own.rfind('/', own.size() - 2) + 1) + element.ObfuscatorName;
}

BundleAssetInfo ListedBundleServices::GetAssetBundleInfo(std::string_view bundleName) {
    BundleAssetInfo info{.BundleName = std::string(bundleName)};
    const PatchElement* element = Find(bundleName);
    if (!element) return info;
    info.LocalPath = PathOf(*element);
    info.Version = element->Version;
    info.IsEncrypAB = manifest->IsEncrypAB;
    info.ObfuscatorName = element->ObfuscatorName;
    info.RandomSeed = manifest->RandomSeed();
    info.IsInAPP = bundlesInApp;
    CLog::Log(LogTAG::AssetBundlesDetailed,
              Format("CreateBundleAssetInfo:BundleName=[{0}] LocalPath=[{1}] RemoteURL=[{2}] Version=[{3}] "
                     "IsEncrypAB=[{4}] ObfuscatorName=[{5}] "
                     "IsInAPP=[{6}]",
                     info.BundleName, info.LocalPath, info.RemoteURL, info.Version, info.IsEncrypAB,
                     info.ObfuscatorName, info.IsInAPP));
    return info;
}

RawAssetInfo ListedBundleServices::GetRawAssetInfo(std::string_view assetName) {
    RawAssetInfo info{.AssetName = std::string(assetName)};
    if (const PatchElement* element = Find(assetName)) {
        info.LocalPath = PathOf(*element);
        info.Version = element->Version;
        info.IsInAPP = filesInApp;
    }
    CLog::AssetBundleLog(Format("CreateRawAssetInfo:AssetName=[{0}] LocalPath=[{1}] RemoteURL=[{2}] Version=[{3}]",
                                info.AssetName, info.LocalPath, info.RemoteURL, info.Version));
    return info;
}

std::string StreamingBundleServices::Root() const { return AppSetting::ABStreamingAssetsPath(); }

AssetPackBundleServices::AssetPackBundleServices(std::string_view manifestText, const std::string& packRoot,
                                                 GPAssetPackType packType)
    : packRoot(packRoot + "/") {
    manifest.emplace(manifestText);
    bundlesInApp = packType == GPAssetPackType::InstallTime;
    filesInApp = false;
}

}  // namespace GameFramework
