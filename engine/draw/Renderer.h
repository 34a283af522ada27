#pragma once
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Camera;

/// Draws everything, once a frame: into a window, or into a picture of its own where there is none.
class Renderer {
public:
    /// Off screen without a window. Answers false, with a log line, when there is no graphics context.
    static bool Start(int width, int height, void* window = nullptr);
    /// To be called before the window is made, so that it can hold the context.
    static void PrepareWindow();
    static void Stop();
    static bool Running();
    static void Resize(int width, int height);
    /// Without a window nobody sees a frame until it is asked for, so it is drawn then: a test that steps a thousand
    /// frames pays for the pictures it takes.
    /// A frame that would look like the last one isn't drawn at all; see `Shown`.
    static void DrawFrame();
    /// How many frames differed from the one before, and so were drawn, or would have been in a window.
    static int64_t FramesShown();
    /// Off screen all edges are smooth, as somebody looks at each picture. Who measures frames wants them as a window
    /// gets them: where the processor draws, without smooth edges while something moves.
    static inline bool asInWindow = false;
    static void DrawCamera(Camera& camera);  // into its target or the screen
    /// What was drawn last, RGBA from the top.
    static std::vector<uint8_t> ReadScreen();
    /// Writes the screen as PNG; false when it can't be written.
    static bool SavePicture(const std::string& path);

    struct Counts {
        int batches = 0, vertices = 0, meshesRebuilt = 0;   // on canvases
        int meshCalls = 0, shadowCalls = 0, triangles = 0;  // in the world
    };
    static Counts LastFrame();
    /// What the graphics card says of itself; empty without one.
    struct Card {
        std::string name, vendor, version;
        int mostTexture = 0, mostCube = 0, mostTargets = 0, mostSamples = 0;
    };
    static Card Facts();
    /// Draws what `DrawFrame` has put off.
    static void DrawDue();
};

/// Layers by name, drawn in the order of adding. "Default" comes first.
class SortingLayers {
public:
    static void Set(std::vector<std::string> names);
    static int Find(std::string_view name);  // the place; that of "Default" for an unknown one
    static const std::string& Name(int place);
};

}  // namespace engine
