#pragma once
#include "debug/core/ToggleBtn.h"
#include "debug/info/BaseInformationWindowUGUI.h"

namespace CommonGameModule::Debugger {

class DebuggerWindowFull;

/// Makes them all, on two views; they go with the console.
void RegisterInformationWindows(DebuggerWindowFull& full);

struct InfoRow {
    const char* name;
    std::string (*value)();
};

/// A title over a table of names and what is asked for each.
class TableInformationWindow : public BaseInformationWindowUGUI {
public:
    TableInformationWindow(InformationWindowUGUI& view, const char* title, std::span<const InfoRow> rows)
        : BaseInformationWindowUGUI(view), title(title), rows(rows) {}
    void OnEnter() override {
        BaseInformationWindowUGUI::OnEnter();
        if (*title) windowUgui->SetTitle(title);
    }

protected:
    void FillRows() override { AppendRows(rows); }
    void AppendRows(std::span<const InfoRow> shown) {
        for (const InfoRow& row : shown) AppendRow(row.name, row.value());
    }

private:
    const char* title;
    std::span<const InfoRow> rows;
};

// InformationTables.cpp
struct SystemInfomationWindowUGUI : TableInformationWindow {
    explicit SystemInfomationWindowUGUI(InformationWindowUGUI& view);
    static std::string BatteryText(float level);  // 0 to 1; below 0 nobody knows
};
struct EnvironmentInformationWindowUGUI : TableInformationWindow {
    explicit EnvironmentInformationWindowUGUI(InformationWindowUGUI& view);
};
struct ScreenInformationWindowUGUI : TableInformationWindow {
    explicit ScreenInformationWindowUGUI(InformationWindowUGUI& view);
    static std::string SleepText(int timeout);
};
struct GraphicsInformationWindowUGUI : TableInformationWindow {
    explicit GraphicsInformationWindowUGUI(InformationWindowUGUI& view);
    static std::string ShaderText(int level) { return Format("Shader Model {0}.{1}", level / 10, level % 10); }
};
struct SceneInformationWindowUGUI : TableInformationWindow {
    explicit SceneInformationWindowUGUI(InformationWindowUGUI& view);
};
struct PathInformationWindowUGUI : TableInformationWindow {
    explicit PathInformationWindowUGUI(InformationWindowUGUI& view);
};
struct TimeInformationWindowUGUI : TableInformationWindow {
    explicit TimeInformationWindowUGUI(InformationWindowUGUI& view);
    static std::string ScaleText(float scale);
};
struct WebPlayerInformationWindowUGUI : TableInformationWindow {
    explicit WebPlayerInformationWindowUGUI(InformationWindowUGUI& view);
};

/// Also switches the quality; its view is its own, so that the buttons stay.
class QualityInformationWindowUGUI : public BaseInformationWindowUGUI {
public:
    explicit QualityInformationWindowUGUI(InformationWindowUGUI& view);

private:
    void FillRows() override;
    void SelectLevel(int level);
    bool applyExpensiveChanges = false;
    int shownLevel = -1;
    std::unique_ptr<ToggleBtn> applyToggle;
    std::vector<std::unique_ptr<ToggleBtn>> levelToggles;
};

// InputTables.cpp
struct InputSummaryInformationWindowUGUI : TableInformationWindow {
    explicit InputSummaryInformationWindowUGUI(InformationWindowUGUI& view);
};
struct InputTouchInformationWindowUGUI : TableInformationWindow {
    explicit InputTouchInformationWindowUGUI(InformationWindowUGUI& view);
};
struct InputAccelerationInformationWindowUGUI : TableInformationWindow {
    explicit InputAccelerationInformationWindowUGUI(InformationWindowUGUI& view);
};

/// With buttons that switch a sensor. The app's devices have none, so it stays off and says so.
class SensorInformationWindow : public TableInformationWindow {
public:
    using TableInformationWindow::TableInformationWindow;
    void OnEnter() override;
};
struct InputLocationInformationWindowUGUI : SensorInformationWindow {
    explicit InputLocationInformationWindowUGUI(InformationWindowUGUI& view);
};
struct InputGyroscopeInformationWindowUGUI : SensorInformationWindow {
    explicit InputGyroscopeInformationWindowUGUI(InformationWindowUGUI& view);
};
struct InputCompassInformationWindowUGUI : SensorInformationWindow {
    explicit InputCompassInformationWindowUGUI(InformationWindowUGUI& view);
};

}  // namespace CommonGameModule::Debugger
