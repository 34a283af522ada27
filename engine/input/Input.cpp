#include "engine/input/Input.h"

#include "engine/base/Texts.h"
#include "engine/input/MultiTouch.h"

namespace engine {

namespace {

struct State {
    std::vector<Touch> touches, fedTouches;
    std::vector<KeyEvent> keys, fedKeys;
    std::string text, fedText;
    float wheel = 0, fedWheel = 0;
    Vec2 wheelPosition;
    bool multiTouch = true;
    double woken = 0;  // by the unscaled clock
};

State& All() {
    static auto& state = *new State;
    return state;
}

bool Over(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; }

/// Puts a fed touch into this frame; false where it must wait for the next.
bool Take(std::vector<Touch>& touches, const Touch& fed) {
    const auto known =
        std::find_if(touches.begin(), touches.end(), [&](const Touch& touch) { return touch.id == fed.id; });
    if (known == touches.end()) {
        if (fed.phase == TouchPhase::Began && (All().multiTouch || touches.empty())) {
            touches.push_back(fed);
            touches.back().movement = {};
        }
        return true;  // anything else belongs to a touch that was never seen to begin
    }
    if (known->phase == TouchPhase::Began || Over(*known)) return false;
    if (fed.phase == TouchPhase::Began) {  // its end was lost, as happens where the app loses the focus
        known->phase = TouchPhase::Canceled;
        return false;
    }
    known->phase = fed.phase;
    known->movement += fed.position - known->position;
    known->position = fed.position;
    return true;
}

}  // namespace

void Input::Step() {
    State& state = All();
    std::erase_if(state.touches, Over);
    for (Touch& touch : state.touches) touch.phase = TouchPhase::Stationary, touch.movement = {};
    size_t kept = 0;
    for (size_t i = 0; i < state.fedTouches.size(); ++i) {
        const Touch& fed = state.fedTouches[i];
        const auto waiting = state.fedTouches.begin() + static_cast<ptrdiff_t>(kept);
        const bool behindAnother =
            std::any_of(state.fedTouches.begin(), waiting, [&](const Touch& other) { return other.id == fed.id; });
        if (behindAnother || !Take(state.touches, fed)) state.fedTouches[kept++] = fed;
    }
    state.fedTouches.resize(kept);

    state.keys.swap(state.fedKeys);
    state.fedKeys.clear();
    state.text.swap(state.fedText);
    state.fedText.clear();
    state.wheel = std::exchange(state.fedWheel, 0.f);
    if (!state.touches.empty() || !state.keys.empty() || state.wheel != 0) Wake();
}

void Input::Wake() { All().woken = Clock::I().unscaledTime; }
float Input::Idle() { return static_cast<float>(Clock::I().unscaledTime - All().woken); }

void Input::Clear() { All() = {}; }

const std::vector<Touch>& Input::Touches() { return All().touches; }
const std::vector<KeyEvent>& Input::Keys() { return All().keys; }
bool Input::Pressed(Key key) {
    return std::any_of(All().keys.begin(), All().keys.end(),
                       [key](const KeyEvent& event) { return event.down && event.key == key; });
}
float Input::Wheel() { return All().wheel; }
Vec2 Input::WheelPosition() { return All().wheelPosition; }
const std::string& Input::TypedText() { return All().text; }
void Input::SetMultiTouch(bool on) { All().multiTouch = on; }
bool IsMultiTouch() { return All().multiTouch; }

void Input::Feed(Touch touch) { All().fedTouches.push_back(touch); }
void Input::Feed(KeyEvent key) { All().fedKeys.push_back(key); }
void Input::FeedWheel(float steps, Vec2 position) {
    All().fedWheel += steps;
    All().wheelPosition = position;
}
void Input::FeedText(std::string_view utf8) { All().fedText += utf8; }

}  // namespace engine
