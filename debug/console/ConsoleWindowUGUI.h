#pragma once
#include "debug/console/ConsoleItemUGUI.h"
#include "debug/core/IDebuggerWindowUGUI.h"
#include "debug/core/ToggleBtn.h"
#include "engine/canvas/Layouts.h"

namespace CommonGameModule::Debugger {

/// The log of the app on the phone itself: filtered, searched, read line by line, copied and sent.
class ConsoleWindowUGUI : public DebuggerWindow, public IDebuggerWindowSkinSlot, public LogRecords {
public:
    static constexpr size_t MAX_LOG_CONDITION_LENGTH = 5000, MAX_LOG_STACKTRACE_LENGTH = 8000;

    /// From now on lines are gathered, whether a window stands or not.
    static void InitStaticMember();
    static ConsoleLogHandler* Handler() { return logHandler.get(); }
    static bool HasLogsError() { return logHandler && logHandler->HasErrors(); }

    Outlet<ScrollView> m_LogScroll{this, "m_LogScroll"};
    Outlet<ScrollView> m_DetailedInfoScroll{this, "m_DetailedInfoScroll"};
    Outlet<ConsoleItemUGUI> m_LogItemPrefab{this, "m_LogItemPrefab"};
    Outlet<SceneObject> m_DetailedInfoTf{this, "m_DetailedInfoTf"};
    Outlet<SceneObject> m_ToolsBar{this, "m_ToolsBar"}, m_SecondToolsBar{this, "m_SecondToolsBar"},
        Actions{this, "Actions"};
    Outlet<Button> btnClear{this, "btnClear"}, btnCollapse{this, "btnCollapse"},
        btnClearOnNewScene{this, "btnClearOnNewScene"}, btnTime{this, "btnTime"}, btnScene{this, "btnScene"},
        btnFps{this, "btnFps"};
    Outlet<Button> btnLog{this, "btnLog"}, btnWarning{this, "btnWarning"}, btnError{this, "btnError"},
        btnClogTime{this, "btnClogTime"}, btnCustomError{this, "btnCustomError"};
    Outlet<InputField> m_InputField{this, "m_InputField"};
    Outlet<Button> m_EnableSearchBtn{this, "m_EnableSearchBtn"};
    Outlet<Text> m_DetailedText{this, "m_DetailedText"};
    Outlet<Button> m_UploadAllBtn{this, "m_UploadAllBtn"};
    Outlet<Button> m_UploadLogBtn{this, "m_UploadLogBtn"};
    Outlet<Button> m_CopyLogBtn{this, "m_CopyLogBtn"};

    void Initialize(const Args& arguments) override;
    void Shutdown() override;
    void OnEnter() override;
    void OnLeave() override { logHandler->SaveSetting(); }
    void OnStep(float elapseSeconds, float realElapseSeconds) override;
    void RefreshSize(Vec2 size, bool isPortrait) override;
    void ApplySkin(const DebuggerSystemSkinUGUI& skin) override;
    void ShowLogDetail(LogPtr log);

    using LogList = DynamicScrollView<ConsoleItemUGUI, LogPtr, LogItemViewSetting>;
    const LogList& List() const { return *logScrollView; }

private:
    static void OnLogMessageReceived(const LogLine& line);
    static void OnLogsCleared() { logsClearedFlag = true; }

    std::unique_ptr<ToggleBtn> Switch(const Outlet<Button>& button, bool ConsoleLogHandler::*field, const char* format,
                                      bool refreshes = true);
    void BindSwitches();
    void RefreshLogList();
    void ShowCounts();
    void FitBars(float width) const;
    void MeasureFps();
    void OnClearClick();
    void OnSceneLoaded(const std::string& scene);
    void OnSearchToggle(bool on);
    void OnSearchTextChanged(const std::string& text);
    void OnCopyLogClick();
    void OnUploadLogClick();
    void OnUploadAllClick();
    static std::string WholeText(const Log& log);

    static inline std::unique_ptr<ConsoleLogHandler> logHandler;
    static inline std::atomic<bool> logsClearedFlag = false;  // by the limit, not by this window

    std::unique_ptr<LogList> logScrollView;
    LogItemViewSetting viewSetting;
    std::unique_ptr<ToggleBtn> collapse, clearOnNewScene, time, scene, fps, log, warning, error, clogTime, customError,
        search;
    Ref<RowLayout> verticalLayout;
    float detailHeight = 0;
    int frames = -1;  // since the last measurement; -1 before the first
    double measuredAt = 0;
};

}  // namespace CommonGameModule::Debugger
