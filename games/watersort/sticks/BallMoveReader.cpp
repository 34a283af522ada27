#include "games/watersort/sticks/BallMoveReader.h"

#include "engine/base/Clock.h"

namespace DrombPuzzle {

void BallMoveReader::AddMoveDatas(Vec2 target, bool isInWorld) { places.push_back({target, isInWorld}); }

void BallMoveReader::StartReadMove(float unitsASecond, std::function<void()> then) {
    if (isMoving) return;
    if (places.empty()) {
        if (then) then();
        return;
    }
    speed = unitsASecond;
    done = std::move(then);
    isMoving = true;
}

Vec2 BallMoveReader::Target() const {
    const MoveData& next = places.front();
    const SceneObject* parent = Owner()->Parent();
    return next.isInWorld && parent ? Vec2(parent->ToLocal(next.tarPos)) : next.tarPos;
}

void BallMoveReader::OnUpdate() {
    if (!isMoving) return;
    float left = speed * Clock::I().delta;
    while (!places.empty()) {
        const Vec2 place = Owner()->LocalPosition(), way = Target() - place;
        const float length = std::hypot(way.x, way.y);
        if (length > left) return Owner()->SetLocalPosition(place + way * (left / length));
        Owner()->SetLocalPosition(Target());
        left -= length;
        places.pop_front();
    }
    isMoving = false;
    if (const auto then = std::exchange(done, {})) then();
}

void BallMoveReader::ClearAllMoveDatas() {
    if (isMoving && !places.empty()) Owner()->SetLocalPosition(Target());
    Stop();
}

void BallMoveReader::OnDisabled() { Stop(); }

void BallMoveReader::Stop() {
    places.clear();
    isMoving = false;
    done = nullptr;
}

}  // namespace DrombPuzzle
