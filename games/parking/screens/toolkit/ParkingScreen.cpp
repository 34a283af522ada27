#include "games/parking/screens/toolkit/ParkingScreen.h"

#include "framework/ui/ButtonScale.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"

namespace Proj_Tavik {

void ParkingScreen::InitializeComponent() {
    BaseUI::InitializeComponent();
    for (Button* button : gameObject->GetAllBelow<Button>(true)) button->Owner()->GetOrAdd<ButtonScale>();
}

void ParkingScreen::Dispose() {
    for (const auto& [message, handler] : std::exchange(listeners, {})) MsgDispatcher::RemoveEventListener(message, handler);
    BaseUI::Dispose();
}

void ParkingScreen::Listen(const char* message, MsgDispatcher::EventHandler handler) {
    MsgDispatcher::AddEventListener(message, handler);
    listeners.emplace_back(message, std::move(handler));
}

void ParkingScreen::OnTap(const Outlet<Button>& button, std::function<void()> action) {
    AddClick(button, [action = std::move(action)] {
        AudioMediator::PlayClickAudio();
        action();
    });
}

void ParkingScreen::OnVideo(const Outlet<UIVideoBtn>& button, std::function<void(bool)> over, bool alwaysClicks) {
    if (!button) return;
    button->AddVideoBtnEvent({this, [alwaysClicks](bool starts) {
                                  if (starts || alwaysClicks) AudioMediator::PlayClickAudio();
                              }});
    button->AddVideoPlayCallBack(Delegate<bool>(this, [over = std::move(over)](bool watched) {
        LevelControl::I().ClickAd();
        over(watched);
    }));
}

}  // namespace Proj_Tavik
