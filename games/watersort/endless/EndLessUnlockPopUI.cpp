#include "games/watersort/endless/EndLessUnlockPopUI.h"

#include "engine/draw/Renderer.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/home/Home.h"

namespace DrombPuzzle::UI::MainMenu {

void EndLessUnlockPopUI::OpenLater() {
    Endless().SetIsAlreadyUnlock(true);
    Home::I().RefreshEntries();
    AudioCtrl::PlayAudio(SoundId::Unlock);
    stars.PlayEffect(gameObject.Get(), SortingLayers::Find("UITip"), 15);
    EventPopUI::OpenLater();
}

void EndLessUnlockPopUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnOK);
    AddClick(imgMask, &EndLessUnlockPopUI::CloseSelf);
}

void EndLessUnlockPopUI::CloseBefore() {
    EventPopUI::CloseBefore();
    stars.CloseEffect();
}

}  // namespace DrombPuzzle::UI::MainMenu
