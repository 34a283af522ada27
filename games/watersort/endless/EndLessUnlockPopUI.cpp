#include "games/watersort/endless/EndLessUnlockPopUI.h"

#include "engine/draw/Renderer.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void EndLessUnlockPopUI::OpenLater() {
    AdControl::I().ShowBanner();
    EndlessLevelFactory::Instance().SetIsAlreadyUnlock(true);
    Home::I().RefreshEntries();
    AudioCtrl::PlayAudio(SoundId::Unlock);
    stars.PlayEffect(gameObject.Get(), SortingLayers::Find("UITip"), 15);
    UtilityPopUIBase::OpenLater();
}

void EndLessUnlockPopUI::RegisterClickEvents() {
    const auto close = [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        CloseSelf();
    };
    AddClick(btnExit, close);
    AddClick(btnOK, close);
    AddClick(imgMask, &EndLessUnlockPopUI::CloseSelf);
}

void EndLessUnlockPopUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    stars.CloseEffect();
    AdControl::I().HideBanner();
}

}  // namespace DrombPuzzle::UI::MainMenu
