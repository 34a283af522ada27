#pragma once
#include <string>

#include "engine/base/ClassRegistry.h"
#include "engine/base/Maths.h"

namespace engine {

struct EngineOptions {
    std::string title = "Game Collection";
    int width = 720, height = 1280;
    Rect safeArea;            // whole screen where empty
    bool window = true;       // false: off screen
    bool sound = true;
    std::string dataFolder, contentFolder;
};

/// Registers every component of the engine under the names that templates use.
void RegisterEngineClasses(ClassRegistry& registry);

/// Opens window or off-screen surface, sound and folders. False, with a log line, when nothing can be drawn.
bool StartEngine(const EngineOptions& options);
void StopEngine();

}  // namespace engine
