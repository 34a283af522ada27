#pragma once
#include "games/drawline/line/OverLevelUI.h"
#include "shell/widgets/UICircularScrollView.h"

namespace Proj_Quib {

/// The list of levels; opens where the player is.
class CirculateViewQUIB : public CircularScrollView::UICircularScrollView {
public:
    void ShowList(int count) override;
};

namespace UI::MainMenu {

/// A level in the list.
class SelLvItem : public BaseItem {
public:
    void Awake() override;
    void SetData(int index);  // from 0

    Outlet<Text> txtlevel{this, "txtlevel"};
    Outlet<SceneObject> Xingxing{this, "Xingxing"};    // places with a star each
    Outlet<SceneObject> imgPurple{this, "imgPurple"};  // reached
    Outlet<SceneObject> imgGreen{this, "imgGreen"};    // played now
    Outlet<SceneObject> imgLock{this, "imgLock"};

private:
    void OnItemClick();
    int index = 0;
};

/// All levels; those that were reached can be played again.
class SelectLevelUI : public OverLevelUI {
public:
    SelectLevelUI() : OverLevelUI(EUINode::UIPopup) {}
    void Awake() override;

    Outlet<CirculateViewQUIB> scrollRect{this, "scrollRect"};
    Outlet<Button> btnClose{this, "btnClose"};

private:
    void OnLevelCell(SceneObject* cell, int place);
    void OnClose();
    OrderedMap<uint64_t, Ref<SelLvItem>> cells;  // by the cell's object, which serves many levels
};

}  // namespace UI::MainMenu
}  // namespace Proj_Quib
