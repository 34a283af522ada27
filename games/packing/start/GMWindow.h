#pragma once
#include "debug/commands/GMPanel.h"

namespace Proj_Sarn {

/// For testers: package, level, gold and place in the ranking. Its switch is there wherever the debug console is on.
class GMWindow : public Component {
public:
    void OpenWindow();
    void CloseWindow();
    bool isShowGM() const { return static_cast<bool>(panel); }

    void OnUpdate() override;
    void OnDestroyed() override { CloseWindow(); }

private:
    void DrawWindow();
    void Jump(std::function<void()> jump);

    Ref<Toggle> corner;
    Ref<CommonGameModule::Debugger::GMPanel> panel;
    std::string levelText = "1", goldText = "10000", rankText = "1";
};

}  // namespace Proj_Sarn
