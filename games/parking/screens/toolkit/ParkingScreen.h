#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/OptionalParts.h"
#include "framework/ui/UI.h"
#include "games/parking/data/Messages.h"

namespace Proj_Tavik {

/// A window of this game. Its buttons give way under the finger, and what it listens to ends with it.
class ParkingScreen : public BaseUI {
public:
    /// Overrides call this first.
    void InitializeComponent() override;
    void Dispose() override;

protected:
    explicit ParkingScreen(EUINode node = EUINode::UIWindow) : BaseUI(node) {}

    void Listen(const char* message, MsgDispatcher::EventHandler handler);
    /// A tap clicks and acts.
    void OnTap(const Outlet<Button>& button, std::function<void()> action);
    /// The button plays a video. `over` gets whether it was watched to its end. A tap clicks when a video is ready, or
    /// always.
    void OnVideo(const Outlet<UIVideoBtn>& button, std::function<void(bool watched)> over, bool alwaysClicks = false);

    /// Where a panel's lowest or highest part isn't shown.
    static void MakeLower(SceneObject* panel, float by) { panel->SetHeight(panel->Size().y - by); }

private:
    std::vector<std::pair<const char*, MsgDispatcher::EventHandler>> listeners;
};

}  // namespace Proj_Tavik
