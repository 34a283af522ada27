#include "games/parking/toolkit/ParkingScreen.h"

#include "common/messages/CommonMsgDispatcher.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/ui/ButtonScale.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/StreetSound.h"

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
    listeners.Add(message, {this, std::move(handler)});
}

template <class View>
void ParkingView<View>::ListenShared(const std::string& message, MsgDispatcher::EventHandler handler) {
    sharedListeners.emplace_back(message, MsgDispatcher::EventHandler(this, std::move(handler)));
    CommonMsgDispatcher::AddEventListener(message, sharedListeners.back().second);
}

template <class View>
void ParkingView<View>::StopListening() {
    listeners.Clear();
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

void ParkingScreen::Celebrate() {
    constexpr int Confetti = 5;
    confetti = EffectModule::I().Show(Confetti, {}, gameObject.Get(), int(EUINode::UIWindow) + 1, 10);
}

void ParkingScreen::CelebrateWin() {
    for (int star = 0; star < 3; ++star)
        Tween::Call([star] { StreetSound::Play(StreetSound::Id(StreetSound::Star + star)); },
                    0.2f + 0.12f * float(star))
            .SetUnscaled()
            .Under(this);
    Celebrate();
}

void ParkingScreen::CloseBefore() {
    if (confetti) EffectModule::I().Close(std::exchange(confetti, 0));
    ParkingView::CloseBefore();
}

void ParkingItem::LetGo() {
    StopListening();
    gameObject = nullptr;
    m_isDispose = true;
    Destroy(this);
}

}  // namespace Proj_Tavik
