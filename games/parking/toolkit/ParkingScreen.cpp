#include "games/parking/toolkit/ParkingScreen.h"

#include "common/messages/CommonMsgDispatcher.h"
#include "framework/ui/ButtonScale.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"

using CommonGameModule::CommonMsgDispatcher;

namespace Proj_Tavik {

void BindVideoReward(UIVideoBtn* button, UIObject* view, const VideoReward& reward, std::function<void()> show) {
    if (!button) return;
    button->AddVideoPlayCallBack({&Levels(), [] { Levels().ClickAd(); }});
    reward.Bind(button, view, std::move(show));
}

template <class View>
void ParkingView<View>::InitializeComponent() {
    View::InitializeComponent();
    for (Button* button : this->gameObject->template GetAllBelow<Button>(true)) {
        button->Owner()->GetOrAdd<ButtonScale>();
        if constexpr (std::is_same_v<View, BaseItem>) {
            button->ClearClicks();
            if (auto* video = dynamic_cast<UIVideoBtn*>(button)) video->RemoveVideoBtnListeners();
        }
    }
}

template <class View>
void ParkingView<View>::Dispose() {
    StopListening();
    View::Dispose();
}

template <class View>
void ParkingView<View>::Listen(const char* message, MsgDispatcher::EventHandler handler) {
    MsgDispatcher::AddEventListener(message, handler);
    listeners.emplace_back(message, std::move(handler));
}

template <class View>
void ParkingView<View>::ListenShared(const std::string& message, MsgDispatcher::EventHandler handler) {
    CommonMsgDispatcher::AddEventListener(message, handler);
    sharedListeners.emplace_back(message, std::move(handler));
}

template <class View>
void ParkingView<View>::StopListening() {
    for (const auto& [message, handler] : std::exchange(listeners, {}))
        MsgDispatcher::RemoveEventListener(message, handler);
    for (const auto& [message, handler] : std::exchange(sharedListeners, {}))
        CommonMsgDispatcher::RemoveEventListener(message, handler);
}

template <class View>
void ParkingView<View>::OnTap(const Outlet<Button>& button, std::function<void()> action) {
    this->AddClick(button, [action = std::move(action)] {
        AudioMediator::PlayClickAudio();
        action();
    });
}

template <class View>
void ParkingView<View>::OnVideo(const Outlet<UIVideoBtn>& button, const VideoReward& reward, std::function<void()> show,
                                bool alwaysClicks) {
    if (!button) return;
    button->AddVideoBtnEvent({this, [alwaysClicks](bool starts) {
                                  if (starts || alwaysClicks) AudioMediator::PlayClickAudio();
                              }});
    BindVideoReward(button.Get(), this, reward, std::move(show));
}

template class ParkingView<BaseUI>;
template class ParkingView<BaseItem>;

void ParkingItem::LetGo() {
    StopListening();
    gameObject = nullptr;
    m_isDispose = true;
    Destroy(this);
}

}  // namespace Proj_Tavik
