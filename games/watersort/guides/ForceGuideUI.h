#pragma once
#include "engine/input/PointerEvents.h"
#include "framework/ui/UI.h"
#include "games/watersort/guides/ForceGuideCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

/// Hands the taps that it gets on to another object, where that lies under the finger.
class EventPermeate : public Component, public ClickHandler, public PressHandler, public ReleaseHandler {
public:
    Ref<SceneObject> target;
    void OnClick(PointerEvent& event) override { Pass(&ClickHandler::OnClick, event); }
    void OnPress(PointerEvent& event) override { Pass(&PressHandler::OnPress, event); }
    /// Wherever the finger is by now: else the target would stay pressed.
    void OnRelease(PointerEvent& event) override { Pointers::SendTo(target.Get(), &ReleaseHandler::OnRelease, event); }

private:
    template <class H>
    void Pass(void (H::*handler)(PointerEvent&), PointerEvent& event);
};

/// A dark cover with a hole over one object, a hand that points at it, and a text. See `ForceGuideCtrl`.
class ForceGuideUI : public BaseUI {
public:
    ForceGuideUI() : BaseUI(EUINode::UITip) {}
    void InitializeComponent() override;
    void UpdateForceGuideData(ForceGuideData& data);
    /// From the middle of the target. Both may be called before the window stands.
    void RefreshHandPos(Vec2 position);
    /// In degrees: turned over by 180 it points from the other side.
    void RefreshHandRot(float x, float y);
    void RefreshTexGuideContent(const std::string& text, Vec2 position);
    void CloseBefore() override;

    Outlet<Image> guide_mask{this, "guide_mask"};  // the hole
    Outlet<Image> imgDark{this, "imgDark"};
    Outlet<Button> Finger{this, "Finger"};
    Outlet<SceneObject> imgHand{this, "imgHand"};
    Outlet<Text> texContent{this, "texContent"};

private:
    void Apply();
    std::function<void()> onTap;
    Vec2 handPosition, handTurn, textPosition;
    std::string text;
    Tween pulse;
};

}  // namespace DrombPuzzle::UI::MainMenu
