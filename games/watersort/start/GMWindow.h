#pragma once
#include "debug/commands/GMPanel.h"

namespace DrombPuzzle {

/// A page for the testers of the game: coins, props, levels, skins and the clocks of events. The console's command
/// "打开全屏GM" opens it. Rows of features that the game doesn't have yet come with them.
class GMWindow : public Component {
public:
    ~GMWindow() override;
    /// To be called once the game has started.
    static void AddCommand();
    void SetShowGM(bool on);
    void CloseWindow();

private:
    using GMPanel = CommonGameModule::Debugger::GMPanel;
    void DrawWindow();
    void DrawGifts();
    void DrawServices();
    void DrawProps();
    void DrawChapters();
    void DrawScrolling();
    void DrawRace();

    Ref<GMPanel> panel;
    std::string coinText = "100", diamondText = "100", stageTimesText, onlineSecondsText = "0", finishTubeParamText,
                bannerMultipleText = "1", propCountText = "1";
    std::string preTimeText, startTimeText, endTimeText, puzzleIdsText;
};

}  // namespace DrombPuzzle
