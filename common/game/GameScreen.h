#pragma once
#include "common/messages/CommonMsgDispatcher.h"
#include "framework/components/VideoReward.h"
#include "framework/ui/ButtonScale.h"
#include "framework/ui/OptionalParts.h"
#include "framework/ui/UI.h"
#include "shell/widgets/LetRest.h"

namespace CommonGameModule {

/// A window whose buttons sound and give way under the finger. Listening ends with it.
///
///     using Screen = GameScreen<&AudioMediator::PlayClickAudio>;
template <void (*ClickSound)()>
class GameScreen : public GameFramework::BaseUI {
public:
    /// Overrides call this first.
    void InitializeComponent() override {
        BaseUI::InitializeComponent();
        for (Button* button : gameObject->template GetAllBelow<Button>(true))
            button->Owner()->template GetOrAdd<GameFramework::ButtonScale>();
    }

protected:
    explicit GameScreen(EUINode node = EUINode::UIWindow, EUIAnim open = EUIAnim::None, EUIAnim close = EUIAnim::None)
        : BaseUI(node, open, close) {}

    void OnTap(Button* button, std::function<void()> action) {
        AddClick(button, [action = std::move(action)] {
            ClickSound();
            action();
        });
    }
    void OnTap(const Outlet<Button>& button, std::function<void()> action) { OnTap(button.Get(), std::move(action)); }
    /// `show` follows the reward while the window stands. Many windows come by themselves, under a finger that is still
    /// playing: whoever taps in their first moment hasn't asked for a video.
    void OnVideo(const Outlet<GameFramework::UIVideoBtn>& button, const VideoReward& reward,
                 std::function<void()> show = {}) {
        reward.Bind(button.Get(), this, std::move(show), ClickSound);
        LetRest(button.Object());
    }
    void Listen(const char* message, std::function<void(const Args&)> action) {
        GameFramework::MsgDispatcher::AddEventListener(message, WhileShown(std::move(action)));
    }
    /// To what the shared modules tell, such as a statistic.
    void ListenShared(const std::string& key, std::function<void(const Args&)> action) {
        CommonMsgDispatcher::AddEventListener(key, WhileShown(std::move(action)));
    }

private:
    Delegate<const Args&> WhileShown(std::function<void(const Args&)> action) {
        return {this, [this, action = std::move(action)](const Args& args) {
                    if (gameObject) action(args);  // closing takes some frames
                }};
    }
};

}  // namespace CommonGameModule
