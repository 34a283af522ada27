#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/tools/AppHooks.h"

/// Is heard when its window comes up, in games whose "AudioConfig" has that number.
class OpeningSound : public Component {
public:
    int sound = 0;
    FIELDS(sound)

    void OnFirstFrame() override { GameFramework::appHooks.playSound(sound); }
};
