#pragma once
#include <string>

#include "engine/base/Maths.h"

namespace engine {

/// The app's window, and the messages that come through it: touches, keys, focus, size, end.
class Window {
public:
    /// As large as asked for, or as the display has room for, in the same shape. False, with a log line, where there is
    /// no display.
    static bool Open(const std::string& title, int width, int height);
    static Vec2 Within(Vec2 wanted, Vec2 room);
    static void Close();
    /// For `Renderer::Start`; null without a window.
    static void* Handle();
    static void TakeMessages();
    /// A box of the system's own that waits for the player, for when there is no window to say it in.
    static void Tell(const std::string& title, const std::string& text);
};

}  // namespace engine
