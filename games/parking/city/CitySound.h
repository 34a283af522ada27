#pragma once
#include "framework/data/audio/UIAudioManager.h"

namespace Proj_Tavik {

/// The noises of the city, by their numbers in "AudioConfig".
struct CitySound {
    enum Id : int {
        CityMusic = 2002,
        Opens = 3002,
        Bought = 3003,
        Closes = 3004,
        CoinsOut = 3005,
        CoinsIn = 3007,
        Built = 3008,
        Placed = 3009,
        CloudsClose = 3010,
        CloudsOpen = 3011,
        LockOpens = 3012,
        Thud = 4008
    };
    static void Play(Id sound) {
        using namespace GameFramework;
        UIAudioManager::Instance().Play(sound < Opens ? AudioCompositeType::Single : AudioCompositeType::Parallel,
                                        {sound});
    }
};

}  // namespace Proj_Tavik
