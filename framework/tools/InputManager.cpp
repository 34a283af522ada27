#include "framework/tools/InputManager.h"

#include "framework/tools/Utils.h"

namespace {

Ref<InputManager> instance;

bool SameKey(const KeyEvent& a, const KeyEvent& b) { return a.key == b.key && a.character == b.character; }

float PinchOf(const std::vector<MulTouchData>& touches) {
    return Distance(Vec2(touches[0].x, touches[0].y), Vec2(touches[1].x, touches[1].y));
}

}  // namespace

InputManager& InputManager::Instance() {
    if (!instance) instance = GameFramework::Helper::FindOrCreate<InputManager>();
    return *instance;
}

void InputManager::Shutdown() {
    if (!instance) return;
    for (auto* event : {&instance->onTouchBegin, &instance->onTouchMove, &instance->onTouchHold, &instance->onTouchEnd,
                        &instance->onClick})
        event->Clear();
    for (auto* event : {&instance->onMulTouchBegin, &instance->onMulTouchMove, &instance->onMulTouchHold})
        event->Clear();
    for (auto* event : {&instance->onKeyDown, &instance->onKeyUp}) event->Clear();
    instance->onMulTouchEnd.Clear();
    instance->onScale.Clear();
    instance->onKeyHold.Clear();
    instance->onTouchDebug.Clear();
}

void InputManager::Step(const std::vector<Touch>& touches, float wheel, const std::vector<KeyEvent>& keys) {
    if (touches.size() < 2) lastTouches.clear();
    if (touches.size() == 1) StepOne(touches[0]);
    if (touches.size() > 1) StepSeveral(touches);
    if (touches.empty()) {
        touchCount = 0;
        if (std::exchange(touched, false)) onMulTouchEnd();
    } else {
        touched = true;
    }
    if (wheel != 0) onScale(wheel);
    for (const KeyEvent& key : keys) StepKey(key);
}

void InputManager::StepOne(const Touch& touch) {
    touchCount = 1;
    position = touch.position;
    switch (touch.phase) {
        case TouchPhase::Began: pressed = position; return onTouchBegin(position.x, position.y);
        case TouchPhase::Moved: return onTouchMove(position.x, position.y);
        case TouchPhase::Stationary: return onTouchHold(position.x, position.y);
        case TouchPhase::Ended:
        case TouchPhase::Canceled: {
            const Vec2 released = position;
            // On a slow phone a flick ends in the frame in which it moved.
            const bool moved = Dot(touch.movement, touch.movement) > 0;
            if (moved && touch.phase == TouchPhase::Ended) onTouchMove(released.x, released.y);
            onTouchEnd(released.x, released.y);
            if (Distance(pressed, released) < static_cast<float>(MoveStep)) onClick(released.x, released.y);
        }
    }
}

void InputManager::StepSeveral(const std::vector<Touch>& touches) {
    std::vector<MulTouchData> live;
    bool moved = false;
    for (size_t i = 0; i < touches.size(); ++i) {
        const Touch& touch = touches[i];
        if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) continue;
        live.push_back({static_cast<int>(i), touch.position.x, touch.position.y});
        moved |= touch.phase == TouchPhase::Moved;
    }
    touchCount = static_cast<int>(live.size());
    const auto last = std::exchange(lastTouches, live.size() > 1 ? live : std::vector<MulTouchData>());
    if (live.size() < 2) return;
    (moved ? onMulTouchMove : onMulTouchHold)(touchCount, live);
    if (!moved || last.size() < 2) return;
    const float scale = (PinchOf(live) - PinchOf(last)) / 50;
    if (scale != 0) onScale(scale);
}

void InputManager::StepKey(const KeyEvent& event) {
    if (event.key == Key::None) return;
    const auto found =
        std::find_if(held.begin(), held.end(), [&](const KeyEvent& each) { return SameKey(each, event); });
    if (event.down && found == held.end()) {
        held.push_back(event);
        onKeyDown(event);
    } else if (!event.down) {
        if (found != held.end()) held.erase(found);
        onKeyUp(event);
    }
    if (!held.empty()) onKeyHold(std::vector<KeyEvent>(held));
}
