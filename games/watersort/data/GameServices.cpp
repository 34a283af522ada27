#include "games/watersort/data/GameServices.h"

#include "engine/device/Device.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/AudioCtrl.h"

namespace DrombPuzzle {

using GameFramework::UIModule;

SceneObject* GameServices::UIRootRect() const {
    const auto* windows = GameFramework::GameFrameEntry::HaveModule<UIModule>();
    return windows ? windows->UIRoot.Get() : nullptr;
}

float GameServices::UIScreenWidth() const {
    return UIRootRect() ? UIRootRect()->Size().x : static_cast<float>(Device::ScreenSize().x);
}
float GameServices::UIScreenHeight() const {
    return UIRootRect() ? UIRootRect()->Size().y : static_cast<float>(Device::ScreenSize().y);
}

void GameServices::PlayBgAudio() {
    const SoundId tune = Tune();
    if (bgMusicAudioID != -1 && tune == bgMusic) return;
    CloseBgAudio();
    bgMusic = tune;
    if (const int playId = AudioCtrl::PlayAudio(tune)) bgMusicAudioID = playId;
}

void GameServices::CloseBgAudio() {
    if (bgMusicAudioID != -1) AudioCtrl::StopAudio(std::exchange(bgMusicAudioID, -1));
}

}  // namespace DrombPuzzle
