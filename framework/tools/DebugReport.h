#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

/// A bundle that another needs.
struct DependBundle {
    std::string BundleName;
    int RefCount = 0;
    int Status = 0;  // 5: not loaded
    FIELDS(BundleName, RefCount, Status)
};

/// A loaded bundle.
struct DebugProviderInfo {
    std::string BundleName;
    int DependCount = 0;
    std::string SpawnTime;  // game seconds at its loading
    int RefCount = 0;
    int Status = 0;
    std::vector<DependBundle> DependBundleInfos;
    FIELDS(BundleName, DependCount, SpawnTime, RefCount, Status, DependBundleInfos)

    friend bool operator<(const DebugProviderInfo& a, const DebugProviderInfo& b) {
        return a.BundleName < b.BundleName;
    }
};

/// Which bundles are loaded, and why.
struct DebugReport {
    std::vector<DebugProviderInfo> ProviderInfos;
    int FrameCount = 0, BundleCount = 0, AssetCount = 0;
    FIELDS(ProviderInfos, FrameCount, BundleCount, AssetCount)

    static std::string Serialize(const DebugReport& report) { return ToJson(report); }
    static DebugReport Deserialize(std::string_view bytes) {
        DebugReport report;
        std::string error;
        if (!FromJson(bytes, report, &error)) throw std::invalid_argument(error);
        return report;
    }
};
