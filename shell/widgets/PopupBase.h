#pragma once
#include "framework/ui/UI.h"

/// Lets an object pop in from half its size, switching it on. What else moves the object is cut short.
void PopOpen(SceneObject* target, std::function<void()> onComplete, bool useScaledTime = false);

/// A popup: once the window stands, its body "obj" pops in, and only then its buttons work.
class PopupBase : public BaseUI {
public:
    /// Overrides call this first.
    void InitializeComponent() override;
    void OpenLater() override;

    Outlet<SceneObject> obj{this, "obj"};

protected:
    explicit PopupBase(EUINode node = EUINode::UIPopup) : BaseUI(node) {}
    /// The place to wire the buttons.
    virtual void RegisterClickEvents() {}
};
