#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A popup of this game: once the window stands, its body "obj" pops in, and only then its buttons work.
class UtilityPopUIBase : public BaseUI {
public:
    /// Overrides call this first.
    void InitializeComponent() override;
    void OpenLater() override;

    Outlet<SceneObject> obj{this, "obj"};

protected:
    explicit UtilityPopUIBase(EUINode node = EUINode::UIPopup) : BaseUI(node) {}
    /// The place to wire the buttons.
    virtual void RegisterClickEvents() {}
};

}  // namespace DrombPuzzle::UI::MainMenu
