#pragma once
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Maths.h"

namespace engine {

enum class TouchPhase : int { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position, movement;  // pixels, from the lower left corner
};

// clang-format off
enum class Key : int {
    None, Back, Enter, Space, Left, Right, Up, Down, Delete, Backspace, Tab, Home, End, F1, F2, F3, Character
};
// clang-format on

struct KeyEvent {
    Key key = Key::None;
    char32_t character = 0;  // for Key::Character: the letter in upper case, a digit, a sign
    bool down = true;
};

/// The device's input of this frame. The mouse arrives as touch 0. A touch stays in the list for the frame in which it
/// ends; one that begins and ends between two frames is seen to begin in the one and to end in the next.
class Input {
public:
    static const std::vector<Touch>& Touches();
    static const std::vector<KeyEvent>& Keys();  // in order, several in a frame
    static bool Pressed(Key key);                // went down in this frame
    static float Wheel();
    static Vec2 WheelPosition();
    static void SetMultiTouch(bool on);  // off: a second finger is nothing until the first has left

    /// What the platform or a test feeds in; it takes effect in the next frame, in order.
    static void Feed(Touch touch);
    static void Feed(KeyEvent key);
    static void FeedWheel(float steps, Vec2 position);
    static void FeedText(std::string_view utf8);
    static const std::string& TypedText();
    /// The frame loop takes over what was fed since the last frame.
    static void Step();

    /// Somebody is there: each touch and key says so by itself, a new screen by this.
    static void Wake();
    /// Seconds since then.
    static float Idle();
    /// How fast ornaments move: 1, and 0 once nobody has been there for so long. What stands still isn't drawn again.
    static float Pace(float patience = 12) { return Clamp01(patience + 1 - Idle()); }
    /// Forgets everything, for tests.
    static void Clear();
};

}  // namespace engine
