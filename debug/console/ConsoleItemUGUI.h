#pragma once
#include "debug/console/ConsoleLogHandler.h"
#include "debug/console/DynamicScrollView.h"
#include "debug/core/DebuggerSystemSkinUGUI.h"
#include "engine/scene/Outlet.h"

namespace CommonGameModule::Debugger {

/// What every row reads.
struct LogItemViewSetting {
    ConsoleLogHandler* logHandler = nullptr;
    const ConsoleWindowSkin* consoleWindowSkin = nullptr;  // null before the first skin
    Delegate<LogRecords::LogPtr> select;

    /// One with nothing in it where there is none of that number.
    const LogRecords::Sample& GetSampleByID(int id) const;
    bool HasInfoLine() const { return logHandler->showTime || logHandler->showScene || logHandler->showFps; }
    float RowHeight() const { return HasInfoLine() ? 40 : 20; }
};

/// A log line in the list.
class ConsoleItemUGUI : public Component,
                        public OutletOwner,
                        public DynamicScrollItemBase<LogRecords::LogPtr, LogItemViewSetting>,
                        public ClickHandler {
public:
    Outlet<Image> m_TypeIcon{this, "m_TypeIcon"};
    Outlet<Image> m_Bg{this, "m_Bg"};
    Outlet<Text> m_Text{this, "m_Text"};
    Outlet<Text> m_TextShowTime{this, "m_TextShowTime"};
    Outlet<Text> m_TextShowScene{this, "m_TextShowScene"};
    Outlet<Text> m_TextShowFps{this, "m_TextShowFps"};
    Outlet<Text> m_TextCollapse{this, "TextCount"};
    Outlet<SceneObject> layoutGroup{this, "layoutGroup"};  // of the three texts below the line

    int Index() const override { return index; }
    void Init(SceneObject*) override { Owner()->SetLocalScale(1); }
    void Refresh(const LogRecords::LogPtr& log, int index, LogItemViewSetting& view) override;
    void SetActive(bool on) override { Owner()->SetActive(on); }
    void OnClick(PointerEvent& event) override;
    void OnCreated() override { BindOutlets(*Owner()); }

private:
    std::string_view ShownText() const;
    void ShowInfo();
    void ShowCount();

    int index = -1, layoutKey = -1;
    LogRecords::LogPtr log;
    LogItemViewSetting* viewSetting = nullptr;
};

}  // namespace CommonGameModule::Debugger
