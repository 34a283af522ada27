#include "games/colourparking/toolkit/AudioMediator.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/UIAudioManager.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace Proj_Pelk {

int AudioMediator::Play(int sound) {
    const bool isNoise = sound == Sound::Tap || sound == Sound::Drive || sound == Sound::Bump || sound == Sound::Bend;
    return isNoise ? UIAudioManager::PlayVaried(sound) : UIAudioManager::PlaySound(sound);
}

void AudioMediator::PlayBoarding(int freeSeats, int seats) {
    UIAudioManager::PlayOfGroup(Sound::Board, freeSeats, seats);
}

void AudioMediator::Stop(int handle) {
    if (handle != 0) UIAudioManager::Instance().StopParallelAudioByGUID(handle);
}

void AudioMediator::Vibrate(Haptic kind) {
    if (GlobalData::Vibration == 0 || kind == Haptic::None) return;
    const bool light = kind == Haptic::Selection || kind == Haptic::LightImpact;
    const bool heavy = kind == Haptic::HeavyImpact || kind == Haptic::Failure;
    ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(light ? 12 : heavy ? 45 : 25, light ? 1 : heavy ? 3 : 2);
}

}  // namespace Proj_Pelk
