#pragma once
#include "engine/sound/Sound.h"

/// Hears what a test plays: with PLAY_SOUND=1 each test writes build/shots/<test>.wav and, beside it, a list of when a
/// finger touched and which sounds began, in milliseconds of the recording.
class SoundRecorder {
public:
    /// Null where nobody asked for it.
    static std::unique_ptr<SoundRecorder> IfWanted();
    ~SoundRecorder();
    /// After each frame.
    void LookAround();

private:
    void Note(const std::string& what);

    std::vector<float> heard;  // pairs of left and right
    std::string list;
    struct Sound {
        Ref<SoundSource> source;
        std::string name;
        float time;
        bool loop;
    };
    std::vector<Sound> playing;  // in the last frame
};
