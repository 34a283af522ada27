#include "games/watersort/services/EventPopUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void EventPopUI::Awake() { AdControl::I().ShowBanner(); }

void EventPopUI::Leave(const Outlet<Button>& button, std::function<void()> action) {
    AddClick(button, [this, action = std::move(action)] {
        if (std::exchange(isLeaving, true)) return;
        AudioCtrl::PlayAudio(SoundId::Click);
        if (action) action();
        CloseSelf();
    });
}

void EventPopUI::CountCoins() {
    if (std::exchange(winsCoins, true)) return;
    Home::I().ExpectCoins(Purse::I().CurCoinNum());
    Home::I().coinStartPosInGS = obj->Position();
}

void EventPopUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    AdControl::I().HideBanner();
    if (winsCoins) GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow, Args::Of(false));
}

}  // namespace DrombPuzzle::UI::MainMenu
