#include "games/parking/street/GateControl.h"

#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/StreetSound.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {
constexpr float OpenSeconds = 2;
}

void GateControl::TurnArm(bool open) {
    armOpen = open;
    if (greenLamp) greenLamp->SetActive(open);
    if (!TransitionObject) return;
    turn.Stop();
    // A light arm: it springs up and drops back, and swings a little at either end.
    turn = RotateLocalTo(TransitionObject.Get(), {0, 0, open ? openAngle : 0}, open ? 0.35f : 0.8f)
               .SetEase(open ? Ease::OutBack : Ease::OutBounce);
}

void GateControl::ResetState() { TurnArm(false); }

void GateControl::OnBoxEnter(BoxCollider& other) {
    const GameManager* game = GameManager::Instance();
    if (!game || !game->CanInput() || other.Owner()->Tag() != LayConst::Player) return;
    closeCountdown = OpenSeconds;
    if (!armOpen) TurnArm(true);
    StartRoutine(PlayOpenFeedback());
    if (auto* car = other.Owner()->Get<PlayerControl>(); car && BoardOverlay::open)
        BoardOverlay::open->ShowEmojiFollow(*car);
}

Routine GateControl::PlayOpenFeedback() {
    co_await Seconds(0.2);
    StreetSound::Play(StreetSound::Gate);
    StreetSound::Vibrate(1);
}

void GateControl::OnUpdate() {
    if (!armOpen) return;
    closeCountdown -= Clock::I().delta;
    if (closeCountdown > 0) return;
    TurnArm(false);
    StreetSound::Play(StreetSound::GateShuts);
    closeCountdown = OpenSeconds;
}

void GateControl::OnChangeZhaMenSkin(const std::string& name) {
    if (name == currentSkinName) return;
    currentSkinName = name;
    if (name.empty()) return Wear(nullptr);
    ResLoadHelper::LoadMaterial("Scene/" + name, scope.Guard([this, name](Resources::ResourcesInfo* info) {
        auto* material = info ? info->mainObject<Material>() : nullptr;
        if (material && name == currentSkinName) Wear(material);
    }));
}

void GateControl::Wear(Material* material) {
    for (const auto& [part, own] : {std::pair(&Prop_Barrier01, &ownBarrier), {&Prop_Roadcone02, &ownRoadcone}}) {
        if (!*part) continue;
        if (!*own) *own = (*part)->materials;
        (*part)->materials = material ? std::vector{Ref(material)} : **own;
    }
}

void GateEndPoint::OnBoxEnter(BoxCollider& other) {
    GameManager* game = GameManager::Instance();
    auto* car = other.Owner()->Tag() == LayConst::Player ? other.Owner()->Get<PlayerControl>() : nullptr;
    if (car && game) game->OnPlayerLeaveGate(*car);
}

}  // namespace Proj_Tavik
