#include "games/parking/screens/overlays/GameEmoji.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/PlayerControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Tavik {

void GameEmoji::OnEnabled() {
    MsgDispatcher::AddEventListener(Msg::OnLevelLoadFinish, Bind<&GameEmoji::OnLevelLoadFinish>(this));
}
void GameEmoji::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::OnLevelLoadFinish, Bind<&GameEmoji::OnLevelLoadFinish>(this));
}

void GameEmoji::OnLevelLoadFinish() {
    followed = nullptr;
    Owner()->SetActive(false);
}

Vec2 GameEmoji::PlaceOf(const PlayerControl& car, const SceneObject& overlay) {
    const SceneObject& body = *car.Owner();
    return Levels().WorldToLocalPos(overlay,
                                    body.Position() + body.Forward() * (car.CarHalfLenth() * 0.5f) + Vec3(0, 1, 0));
}

void GameEmoji::Follow(PlayerControl& car, SceneObject& on, std::function<void()> whenOver) {
    followed = &car;
    overlay = &on;
    onEnd = std::move(whenOver);
    shrinking.Stop();
    timer.Stop();
    timer = Tween::Call([this] { EndFollow(); }, 1).Under(this);
}

void GameEmoji::EndFollow() {
    followed = nullptr;
    if (const auto call = std::exchange(onEnd, {})) call();
}

void GameEmoji::OnUpdate() {
    if (!followed || !overlay) return;
    const Vec2 place = PlaceOf(*followed, *overlay);
    Owner()->SetLocalPosition({place.x, place.y, 0});
}

void GameEmoji::DoScale(std::function<void()> whenOver) {
    followed = nullptr;
    timer.Stop();
    shrinking.Stop();
    Owner()->SetLocalScale(1);
    shrinking = ScaleTo(Owner(), 0, 1).SetEase(Ease::InCubic).OnComplete(std::move(whenOver));
}

}  // namespace Proj_Tavik
