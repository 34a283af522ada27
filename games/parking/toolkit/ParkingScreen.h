#pragma once
#include "framework/components/VideoReward.h"
#include "framework/core/messages/Listeners.h"
#include "framework/ui/OptionalParts.h"
#include "framework/ui/UI.h"
#include "games/parking/data/Messages.h"

namespace Proj_Tavik {

/// A video keeps interstitials away for a while. `show` follows the reward while the view stands.
void BindVideoReward(UIVideoBtn* button, UIObject* view, const VideoReward& reward, std::function<void()> show = {});

/// What windows and list entries of this game share: buttons give way under the finger, and what they listen to ends
/// with them.
template <class View>
class ParkingView : public View {
public:
    /// Overrides call this first.
    void InitializeComponent() override;
    void Dispose() override;

protected:
    using View::View;

    /// With `Bind<&View::Method>(this)` or a lambda.
    void Listen(const char* message, MsgDispatcher::EventHandler handler);
    /// The same for what the shared modules tell.
    void ListenShared(const std::string& message, MsgDispatcher::EventHandler handler);
    void StopListening();
    /// A tap clicks and acts.
    void OnTap(const Outlet<Button>& button, std::function<void()> action);
    /// `show` follows the reward while the view stands. A tap clicks when a video is ready, or always.
    void OnVideo(const Outlet<UIVideoBtn>& button, const VideoReward& reward, std::function<void()> show = {},
                 bool alwaysClicks = false);

private:
    GameFramework::Listeners listeners;
    std::vector<std::pair<std::string, MsgDispatcher::EventHandler>> sharedListeners;
};

/// A window of this game.
class ParkingScreen : public ParkingView<BaseUI> {
public:
    void CloseBefore() override;

protected:
    explicit ParkingScreen(EUINode node = EUINode::UIWindow) : ParkingView(node) {}

    /// Confetti before the window, until it closes.
    void Celebrate();
    /// The same with the sound of three stars, for a won level.
    void CelebrateWin();
    /// Where a panel's lowest or highest part isn't shown.
    static void MakeLower(SceneObject* panel, float by) { panel->SetHeight(panel->Size().y - by); }

private:
    int confetti = 0;  // effect
};

/// An entry of a list. Its object may come from a pool and go back there; what an earlier entry did with its buttons is
/// forgotten.
class ParkingItem : public ParkingView<BaseItem> {
public:
    /// Ends the entry and leaves its object to the pool.
    virtual void LetGo();
};

}  // namespace Proj_Tavik
