#pragma once
#include "engine/canvas/Text.h"
#include "engine/tween/Tween.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik {

/// A counter of moves or seconds calls for attention while it runs low.
struct LowCounter {
    static void WarnOfSteps(Text* text, int left) { Warn(text, left <= 3); }
    /// The last seconds are heard, too.
    static void WarnOfTime(Text* text, int seconds) {
        const bool low = seconds <= 10;
        Warn(text, low);
        if (low && seconds > 0) StreetSound::Play(StreetSound::Countdown);
    }

private:
    static void Warn(Text* text, bool low) {
        if (!text) return;
        text->SetColor(low ? Color::Hex(0xff8a7a) : Color::White());
        if (!low) return;
        Tween::StopAll(text->Owner(), true);
        PunchScale(text->Owner(), {0.25f, 0.25f, 0}, 0.3f, 4);
    }
};

}  // namespace Proj_Tavik
