#pragma once
#include "games/drawline/line/OverLevelUI.h"
#include "games/drawline/race/RaceRules.h"

namespace Proj_Quib::UI::MainMenu {

/// The race as it stands: who is how far, and how long it still takes.
class RaceInfoUI : public OverLevelUI {
public:
    void Awake() override;
    void OpenLater() override;
    void Refresh() override;
    void Dispose() override;
    void RefreshRaceProcess(const Race::Ranking& ranking);
    static constexpr std::array chests{"Quib_jsxq_bx01", "Quib_jsxq_bx05", "Quib_jsxq_bx03"};  // of the first three

    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<SceneObject> infos{this, "infos"};  // five rows: the player's, then the others'
    Outlet<Text> txtCountTime{this, "txtCountTime"};

private:
    OrderedMap<std::string, Ref<SceneObject>> rows;
    int timerId = -1;
};

}  // namespace Proj_Quib::UI::MainMenu
