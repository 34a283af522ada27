#include "games/parking/street/StreetSound.h"

#include "framework/data/audio/UIAudioManager.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Tavik {

int StreetSound::Play(Id sound) {
    using Player = GameFramework::UIAudioManager;
    const bool isNoise = sound == Tock || sound == Start || sound == Bump || sound == Road || sound == Landing;
    return isNoise ? Player::PlayVaried(sound) : Player::PlaySound(sound);
}

void StreetSound::Vibrate(int strength) { ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(100, strength); }

}  // namespace Proj_Tavik
