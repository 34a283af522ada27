#include "debug/info/BaseInformationWindowUGUI.h"

namespace CommonGameModule::Debugger {

void BaseInformationWindowUGUI::OnEnter() {
    ClearColumns();
    RefreshSoon();
    if (autoResetOnEnter) windowUgui->Reset();
}

void BaseInformationWindowUGUI::OnStep(float, float) {
    const double now = Clock::I().time;
    if (now <= lastRefreshTime + static_cast<double>(refreshInterval)) return;
    lastRefreshTime = now;
    ClearColumns();
    FillRows();
    PushText();
}

void BaseInformationWindowUGUI::ClearColumns() {
    for (std::string& column : columns) column.clear();
}

void BaseInformationWindowUGUI::AppendRow(std::string_view name, std::optional<std::string_view> value,
                                          std::optional<std::string_view> extra) {
    columns[0].append(name).append("\n");
    if (value) columns[1].append(*value).append("\n");
    if (extra) columns[2].append(*extra).append("\n");
}

void BaseInformationWindowUGUI::AppendSectionBreak() {
    for (std::string& column : columns)
        if (!column.empty()) column += '\n';
}

std::string BaseInformationWindowUGUI::GetByteLengthString(int64_t bytes) {
    if (bytes < 1024) return Format("{0} Bytes", bytes);
    float size = static_cast<float>(bytes) / 1024;
    for (const char* unit : {"KB", "MB", "GB", "TB", "PB"}) {
        if (size < 1024) return Format("{0:F2} {1}", size, unit);
        size /= 1024;
    }
    return Format("{0:F2} EB", size);
}

}  // namespace CommonGameModule::Debugger
