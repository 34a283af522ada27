#pragma once
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

/// Fetches the record that `send` takes, has it filled, and sends it. What goes wrong there keeps nobody from going on.
///
///     SendReport(&ReportManager::NewReport_game_click, [](auto& record) { record.click_name = "start"; });
template <class Record, class Fill>
void SendReport(void (ReportManager::*send)(EventRef<Record>), const Fill& fill) {
    Guarded("report", [&] {
        auto& reports = ReportManager::Instance();
        const auto record = reports.GetNewReportJsonData<Record>(true, false);
        fill(*record);
        (reports.*send)(record);
    });
}

}  // namespace ZephSDK
