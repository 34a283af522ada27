#include "framework/resources/DevelopmentServer.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "framework/core/settings/AppSetting.h"

namespace GameFramework {

void DevelopmentServer::SetSourceAssetBundleURL(const std::string& address) {
    BaseDownloadingURL = address + AppSetting::PlatformName() + "/";
}

void DevelopmentServer::SetSourceAssetBundleDirectory(const std::string& relativePath) {
    BaseDownloadingURL = Device::ContentFolder() + relativePath;
}

void DevelopmentServer::SetDevelopmentAssetBundleServer() {
    const TextAsset* text = BuiltIn::Load<TextAsset>("AssetBundleServerURL");
    const std::string address(Trim(text ? std::string_view(text->text) : ""));
    if (address.empty())
        Log::Error("Development Server URL could not be found.");
    else
        SetSourceAssetBundleURL(address);
}

}  // namespace GameFramework
