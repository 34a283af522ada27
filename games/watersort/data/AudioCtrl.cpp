#include "games/watersort/data/AudioCtrl.h"

#include "framework/data/audio/UIAudioManager.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"
#include "sdk/bridge/SDKToolManager.h"

namespace DrombPuzzle {

using GameFramework::UIAudioManager;

int AudioCtrl::PlayAudio(int soundId) {
    const int playId = UIAudioManager::PlaySound(soundId);
    constexpr SoundId goOn[] = {SoundId::Music, SoundId::RaceMusic, SoundId::Pour};
    if (playId && std::ranges::find(goOn, static_cast<SoundId>(soundId)) != std::end(goOn))
        GameServices::I().curPlayAudioID_Loop.push_back(playId);
    return playId;
}

void AudioCtrl::PlayAim() { UIAudioManager::PlayRising(static_cast<int>(SoundId::Lift), 2); }

void AudioCtrl::PlayCap(int tubesLeft) {
    constexpr int notes = 5;
    if (tubesLeft <= 0)
        PlayAudio(SoundId::LastCap);
    else
        UIAudioManager::PlayRising(static_cast<int>(SoundId::Cap), notes - tubesLeft);
}

void AudioCtrl::PlayOvertaken(int placesLeft) {
    constexpr int notes = 5;
    if (placesLeft <= notes) UIAudioManager::PlayRising(static_cast<int>(SoundId::Overtaken), notes - placesLeft);
}

void AudioCtrl::StopAudio(int playId) {
    if (GameServices* services = GameServices::TryGet()) std::erase(services->curPlayAudioID_Loop, playId);
    UIAudioManager::Instance().StopParallelAudioByGUID(playId);
}

void AudioCtrl::PlayVibrative() {
    ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(Settings().vibrativeT, Settings().vibrativeType);
}

}  // namespace DrombPuzzle
