#include "games/parking/street/UpDownObstacle.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"

namespace Proj_Tavik {

namespace {
constexpr float Depth = 1.2f;
}

void UpDownObstacle::OnCreated() {
    Owner()->SetLayer(LayConst::wallLay());
    Init();
}

void UpDownObstacle::Init() {
    move.Stop();
    raised = true;
    foot = Owner()->Position() - Vec3(0, 5, 0);
    raisedHeight = Owner()->LocalPosition().y;
}

void UpDownObstacle::OnLateUpdate() {
    const float sunk = raisedHeight - Owner()->LocalPosition().y;
    if (ring && sunk != ringFor) ring->SetLocalPosition({0, ringFor = sunk, 0});
}

bool UpDownObstacle::CarIsAbove() const { return bool(BoxWorld::Ray(foot, Vec3::Up(), 20, LayConst::Cars())); }

void UpDownObstacle::UpDownTween(bool down) {
    if (down) {
        if (raised) MoveTo(raisedHeight - Depth);
        return;
    }
    raised = !CarIsAbove();
    if (!raised) return;
    MoveTo(raisedHeight);
    // Stopped half-way it still ends its turn, or all barriers would stand still for good.
    move.OnStep([this] {
        if (!CarIsAbove()) return;
        move.Stop();
        if (GameManager* game = GameManager::Instance()) game->isTween = false;
    });
}

void UpDownObstacle::MoveTo(float height) {
    if (GameManager* game = GameManager::Instance()) game->isTween = true;
    move.Stop();
    move = MoveLocalAxisTo(Owner(), Axis::Y, height, 1).OnComplete([] {
        if (GameManager* game = GameManager::Instance()) game->isTween = false;
    });
}

}  // namespace Proj_Tavik
