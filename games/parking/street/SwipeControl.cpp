#include "games/parking/street/SwipeControl.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "framework/tools/CLog.h"

namespace Proj_Tavik {

void SwipeControl::OnFirstFrame() { minSwipeDistance = LeastSwipe(Device::ScreenSize().y); }

void SwipeControl::OnUpdate() {
    if (Input::Touches().size() != 1) return;
    const Touch& touch = Input::Touches().front();
    if (touch.phase == TouchPhase::Began) swipeStart = touch.position;
    if (touch.phase == TouchPhase::Moved || touch.phase == TouchPhase::Ended) swipeEnd = touch.position;
    if (touch.phase == TouchPhase::Ended) CLog::Log(Name(swipeStart, swipeEnd, minSwipeDistance));
}

const char* SwipeControl::Name(Vec2 start, Vec2 end, float least) {
    const float across = std::abs(end.x - start.x), along = std::abs(end.y - start.y);
    if (across <= least && along <= least) return "Tap";
    if (across > along) return end.x > start.x ? "Right Swipe" : "Left Swipe";
    return end.y > start.y ? "Up Swipe" : "Down Swipe";
}

}  // namespace Proj_Tavik
