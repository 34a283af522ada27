#include "games/parking/street/StreetSound.h"

#include "framework/data/audio/UIAudioManager.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Tavik {

int StreetSound::Play(Id sound) { return GameFramework::UIAudioManager::PlaySound(sound); }

void StreetSound::Vibrate(int strength) { ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(100, strength); }

}  // namespace Proj_Tavik
