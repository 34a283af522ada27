#include "games/parking/street/NPCControl.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/street/LayConst.h"

using namespace GameFramework;

namespace Proj_Tavik {

void NPCControl::OnCreated() { Owner()->SetLayer(LayConst::npcLay()); }

void NPCControl::OnEnabled() {
    MsgDispatcher::AddEventListener(Msg::OnChangeNPCSkin, Bind<&NPCControl::ChangeModel>(this));
}
void NPCControl::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::OnChangeNPCSkin, Bind<&NPCControl::ChangeModel>(this));
}

std::vector<Vec2> NPCControl::Loop(const std::vector<Vec2>& aims) {
    std::vector<Vec2> loop = aims;
    for (size_t i = aims.size(); i-- > 2;) loop.push_back(aims[i - 1]);
    return loop;
}

void NPCControl::StartUp() {
    if (aims.empty()) return;
    isActive = true;
    pathPoints = Loop(aims);
    BeginAt(0);
    ChangeModel();
    if (animController) animController->SetFlag("hit_cat", false);
    isWalking = false;
    SetWalking(true);
}

void NPCControl::ComeBack() {
    StartUp();
    const auto isFree = [](Vec2 point) {
        std::array<BoxHit, 1> car;
        return BoxWorld::Sphere({point.x, 0.5f, point.y}, 1, car, LayConst::Cars()) == 0;
    };
    const auto free = std::find_if(pathPoints.begin(), pathPoints.end(), isFree);
    if (free != pathPoints.end()) BeginAt(static_cast<size_t>(free - pathPoints.begin()));
}

void NPCControl::BeginAt(size_t point) {
    pathIndex = point;
    Owner()->SetPosition({pathPoints[point].x, 0.2f, pathPoints[point].y});
    walkTarget = Owner()->Position();
}

void NPCControl::SetWalking(bool walks) {
    if (isWalking == walks) return;
    isWalking = walks;
    if (animController) animController->SetFlag("walk", walks);
}

// --- the figure ---

void NPCControl::ChangeModel() {
    const ISkin* skin = Tables().Skin(User().GetUseSkinIDWithSkinType(SkinTP::Npc));
    if (!skin) return;
    wanted = "Model/Role/" + skin->skin_attribute;
    if (const auto* known = modelCache.Find(wanted); known && *known) return Show(known->Get());
    ResLoadHelper::LoadPrefab(wanted, scope.Guard([this, path = wanted](Resources::ResourcesInfo* info) {
        CLog::LogByColor(1, 0, 0, 1, path);
        if (const auto* known = modelCache.Find(path); known && *known) return;
        SceneObject* model = info ? info->Instantiate(false) : nullptr;
        if (!model) return;
        model->SetParent(Owner(), Keep::Local);
        model->SetLocalPosition({});
        model->SetLocalRotation({});
        model->SetLocalScale(1.5f);
        modelCache.Put(path, model);
        if (path == wanted) Show(model);
    }));
}

/// The new figure goes on with what the old one did.
void NPCControl::Show(SceneObject* model) {
    if (currentModel == model) return;
    if (currentModel) currentModel->SetActive(false);
    model->SetActive(true);
    auto* states = model->GetBelow<ClipStates>(true);
    if (states && animController)
        states->TakeNumbers(*animController);
    else if (states)
        states->SetFlag("walk", isWalking);
    animController = states;
    currentModel = model;
}

// --- walking ---

void NPCControl::Aim() {
    const Vec2 point = pathPoints[pathIndex];
    walkTarget = {point.x, Owner()->Position().y, point.y};
    if ((walkTarget - Owner()->Position()).Length() > 1e-3f) Owner()->LookAt(walkTarget);
}

void NPCControl::OnUpdate() {
    if (!isActive || pathPoints.empty()) return;
    const Vec3 place = Owner()->Position();
    if (isWalking) {
        const Vec3 way = walkTarget - place;
        const float left = way.Length(), step = std::min(WalkSpeed * Clock::I().delta, Sight);
        Owner()->SetPosition(left <= step ? walkTarget : place + way * (step / left));
    }
    const Vec2 point = pathPoints[pathIndex];
    const Vec2 apart(point.x - Owner()->Position().x, point.y - Owner()->Position().z);
    if (Dot(apart, apart) < 0.2f * 0.2f && pathPoints.size() > 1) {
        pathIndex = (pathIndex + 1) % pathPoints.size();
        Aim();
    }
    SetWalking(!BoxWorld::Ray(Owner()->Position() + Vec3(0, 0.2f, 0), Owner()->Forward(), Sight, LayConst::Cars()));
}

void NPCControl::AngerAndStop(SceneObject* car) {
    isActive = false;
    if (car) TurnToFace(Owner(), car->Position(), 0.5f);
    if (!animController) return;
    animController->SetFlag("hit_cat", true);
    animController->SetFlag("walk", false);
}

void AnimatorWalk::OnEnabled() {
    if (auto* states = Owner()->Get<ClipStates>()) states->SetFlag("walk");
}

void AnimatorWalk::OnUpdate() {
    constexpr float yowlInterval = 5;
    auto* states = Owner()->Get<ClipStates>();
    if (!npcIsInBus || !states) return;
    states->SetFlag("yowl", false);
    yowlTimer += Clock::I().delta;
    if (yowlTimer < yowlInterval) return;
    yowlTimer = 0;
    states->SetFlag("yowl");
}

}  // namespace Proj_Tavik
