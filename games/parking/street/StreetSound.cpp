#include "games/parking/street/StreetSound.h"

#include "framework/data/audio/UIAudioManager.h"
#include "games/parking/race/RaceControl.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Tavik {

int StreetSound::Play(Id sound) {
    using Player = GameFramework::UIAudioManager;
    const bool isNoise = sound == Tock || sound == Start || sound == Bump || sound == Road || sound == Landing;
    return isNoise ? Player::PlayVaried(sound) : Player::PlaySound(sound);
}

void StreetSound::PlayMusic() {
    constexpr int street = 2001, race = 2004;
    const bool races = RaceControl::I().RaceState() == RaceControl::State::Racing;
    GameFramework::UIAudioManager::Instance().Play(GameFramework::AudioCompositeType::Single, {races ? race : street});
}

void StreetSound::Vibrate(int strength) { ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(100, strength); }

}  // namespace Proj_Tavik
