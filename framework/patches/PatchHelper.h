#pragma once
#include <cstdint>
#include <string>

namespace CommonGameModule::Patch {

/// How far the download of a patch has come. Megabytes.
struct DownPatchInfo {
    int TotalCount = 0, DownCount = 0;
    float TotalSize = 0, DownSize = 0;
};

/// Where patches come from, and what the analytics hear of them.
struct PatchHelper {
    static inline std::string WebServerBaseUrl;  // folder of the version file
    static inline std::string OssBaseUrl;        // root of the patches' folders
    static inline std::string ResWebUrl;         // folder of the current core patch

    static void InitPatchHelper(const std::string& cdnRoot);
    static std::string HttpBytesToString(const std::string& bytes) { return bytes; }  // UTF-8 as it is

    static void ReportCoverPatchSuccess(bool isCore);
    static void ReporDownPatchFsmSuccess(const std::string& step, const std::string& text);
    static void ReportDownPatchFsmFail(const std::string& step, const std::string& text);
    /// These send "PatchEvent_SendDownSumCount" and "PatchEvent_DownOverUpdate" [DownPatchInfo], too.
    static void ReportDownSumCount(const DownPatchInfo& info);
    static void ReportDownOver(const std::string& name, const DownPatchInfo& info);
    static void ReportDownStart(const std::string& name);
    static void ReportDownFail(const std::string& name);

    static constexpr const char* DownSumCountEvent = "PatchEvent_SendDownSumCount";
    static constexpr const char* DownOverEvent = "PatchEvent_DownOverUpdate";
};

}  // namespace CommonGameModule::Patch
