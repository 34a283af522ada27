#pragma once
#include "framework/data/audio/UIAudioManager.h"

namespace Proj_Sarn {

/// The game's sounds, by their numbers in "AudioConfig".
struct AudioHelp {
    static void PlayMusic() { Play(2000); }         // goes on under everything
    static void PlayKaimenAudio() { Play(2001); }   // the fridge opens
    static void PlayGuanmenAudio() { Play(2002); }  // and closes
    static void PlayNachuAudio() { Play(2003); }    // a drawer comes out
    static void PlayFangruAudio() { Play(2004); }   // and goes back
    // a thing lands
    static void PlayFangzhiAudio() { GameFramework::UIAudioManager::PlayVaried(2005); }
    static void PlayNaqiAudio() { Play(2006); }        // and is taken out again
    static void PlayTongguanAudio() { Play(2007); }    // the level is won
    static void PlayHuobiAudio() { Play(2008); }       // coins
    static void PlayClickAudio() { Play(2009); }       // buttons
    static void PlayHZPGuanmenAudio() { Play(2010); }  // the cabinet closes
    static void PlayHZPKaimenAudio() { Play(2011); }   // and opens
    static void PlayDaojishiAudio() { Play(2012); }    // the last seconds of a challenge
    static void PlayShibaiAudio() { Play(2013); }      // it is lost

    // What the hands feel, beside what the moments above tell.
    static void PlayChooseAudio() { Play(2020); }
    static void PlayRefuseAudio() { Play(2021); }
    static void PlayDrawerFullAudio() { Play(2022); }
    static void PlayLockBreakAudio() { Play(2023); }
    static void PlayLaughAudio() { Play(2024); }
    static void PlayLastThingAudio() { Play(2025); }
    static void PlayBeltAudio() { Play(2026); }
    static void PlayHopAudio(int left, int ofAll) { GameFramework::UIAudioManager::PlayOfGroup(2031, left, ofAll); }

    static void Play(int id) { GameFramework::UIAudioManager::PlaySound(id); }
};

}  // namespace Proj_Sarn
