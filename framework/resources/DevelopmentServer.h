#pragma once
#include <string>

namespace GameFramework {

/// Where a developer's own server has the bundles, and how much is logged of them. Kept for his tools: the app loads
/// its bundles from where its list says.
struct DevelopmentServer {
    enum class LogMode : int { All, JustErrors };
    static inline LogMode logMode = LogMode::All;

    /// Ends with the platform's folder and "/".
    static inline std::string BaseDownloadingURL;
    static void SetSourceAssetBundleURL(const std::string& address);
    /// A folder of the app's own files.
    static void SetSourceAssetBundleDirectory(const std::string& relativePath);
    /// The address in the built-in text "AssetBundleServerURL".
    static void SetDevelopmentAssetBundleServer();
};

}  // namespace GameFramework
