#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace GameFramework {

/// What the analytics hear of a login sync.
struct LoginSyncReport {
    static void ReportLoginStartSynData(int64_t uid, bool forceDownload, bool newPlayer);
    static void ReportLoginSynDataChangeUser(const std::string& previousUserId);
    static void ReportLoginFocusUpdate();
    static void ReportLoginFocusUpload();
    static void ReportLoginSynDataNeedUpdateData(const std::vector<std::string>& keys);
    static void ReportLoginSynDataNeedUploadData(const std::vector<std::string>& keys);
    static void ReportLoginSynDataActionSucess();

private:
    static inline std::string loginUid;  // stands in every report of the sync
};

}  // namespace GameFramework
