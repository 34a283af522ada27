#pragma once
#include "engine/canvas/Text.h"
#include "engine/tween/Tween.h"

namespace Proj_Tavik {

/// A counter of moves or seconds calls for attention while it runs low.
struct LowCounter {
    static constexpr int FewSteps = 3, LittleTime = 10;

    static void Warn(Text* text, bool low) {
        if (!text) return;
        text->SetColor(low ? Color::Hex(0xff8a7a) : Color::White());
        if (!low) return;
        Tween::StopAll(text->Owner(), true);
        PunchScale(text->Owner(), {0.25f, 0.25f, 0}, 0.3f, 4);
    }
};

}  // namespace Proj_Tavik
