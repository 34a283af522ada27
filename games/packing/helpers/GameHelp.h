#pragma once
#include "engine/tween/Tween.h"
#include "framework/core/time/DateTime.h"

namespace Proj_Sarn {

/// How much taller than 9:16 the screen is.
struct AdapterUtils {
    static bool IsAdaptToWidth();  // 9:16 or wider
    /// 1 for screens up to 9:16, more for taller ones: cameras widen by it, so that the width stays in view.
    static float GetRevertScaleValue();
};

struct GameHelp {
    /// Whether one can be offered: some phones show no buttons for videos.
    static bool isVideoReady();
    /// Milliseconds. The server's clock where it is wanted and known.
    static int64_t GetCurTimeSpan(bool useServer);
    static GameFramework::DateTime GetCurDataTime(bool useServer);
    static void KillTween(Tween& tween, bool complete);
};

}  // namespace Proj_Sarn
