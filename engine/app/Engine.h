#pragma once
#include <string>

#include "engine/base/ClassRegistry.h"
#include "engine/base/Maths.h"

namespace engine {

struct EngineOptions {
    std::string title = "Game Collection";
    int width = 720, height = 1280;
    Rect safeArea;       // whole screen where empty
    bool window = true;  // false: off screen; also where there is no display
    bool sound = true;
    std::string dataFolder, contentFolder;  // beside the program where empty
};

/// Registers every component of the engine under the names that templates use.
void RegisterEngineClasses(ClassRegistry& registry);

/// Opens window or off-screen surface, sound and folders. False, with a log line, when nothing can be drawn.
bool StartEngine(const EngineOptions& options);
/// Destroys all scenes, saves the store and lets go of the device.
void StopEngine();

}  // namespace engine
