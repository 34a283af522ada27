#pragma once
#include "framework/data/BaseConfig.h"

namespace GameFramework {

// The numbers stand in tables and events.
enum class VoiceType : int { All = 0, Music = 1, Sound = 2 };  // `All` only names every kind where sounds are stopped
enum class AudioMode : int { A2D = 1, A3D = 2 };
enum class AudioActionType : int { Once = 1, Loop = 2, Fade = 3, LoopFade = 4 };
enum class AudioCompositeType : int { Parallel = 1, Sequence = 2, Single = 3 };

/// A row of "AudioConfig".
struct AudioData : BaseConfig {
    int id = 0;
    int VoiceType = 2;    // a VoiceType: whose volume setting counts
    int Atype = 0;        // an AudioMode: flat, or in space; 0: in space, and its pitch follows its movement
    int Ptype = 0;        // an AudioActionType
    int StartTime = 0;    // seconds
    int EndTime = 0;      // 0: the clip's end. Loops without fades ignore it
    float Vol = 0;        // 0 counts as 1
    std::string ResPath;  // "audio/once/..." may be played by the phone's own player
    FIELDS(id, VoiceType, Atype, Ptype, StartTime, EndTime, Vol, ResPath)

    float Volume() const { return Vol > 0 ? Vol : 1; }
};

}  // namespace GameFramework
