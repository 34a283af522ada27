#pragma once
#include <string>

namespace engine {

/// The app's window, and the messages that come through it: touches, keys, focus, size, end.
class Window {
public:
    /// False, with a log line, where there is no display.
    static bool Open(const std::string& title, int width, int height);
    static void Close();
    /// For `Renderer::Start`; null without a window.
    static void* Handle();
    static void TakeMessages();
};

}  // namespace engine
