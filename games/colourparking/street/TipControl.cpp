#include "games/colourparking/street/TipControl.h"

#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/TipUI.h"
#include "games/colourparking/toolkit/AudioMediator.h"

using Proj_Pelk::UI::MainMenu::TipUI;

namespace Proj_Pelk {

void TipControl::ShowTip(const std::string& text, bool force, TipAnima, TipAnima) {
    const GameManager* level = GameManager::Instance();
    if (!force && level && level->IsPause()) return;
    if (TipUI* window = isDisposed ? nullptr : UIModule::I().GetUI<TipUI>())
        window->PushTip(text);
    else if (!isDisposed)
        UIModule::I().Show<TipUI>(TipAnima::TipAnima_Alpha, TipAnima::TipAnima_Alpha, text);
    AudioMediator::Play(Sound::Tip);
}

void TipControl::HideTip() {
    if (TipUI* window = isDisposed ? nullptr : UIModule::I().GetUI<TipUI>()) window->HideAllTip();
}

void TipControl::OnDispose() {
    isDisposed = true;
    ControlBase::OnDispose();
}

}  // namespace Proj_Pelk
