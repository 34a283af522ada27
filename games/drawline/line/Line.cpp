#include "games/drawline/line/Line.h"

#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/play/cars/Car.h"
#include "games/drawline/play/props/Tags.h"

using namespace GameFramework;

namespace Proj_Quib {

namespace {

/// Thinner than it looks: cars then roll onto it.
constexpr float thickness = 0.075f;
/// Of its depth, while it is drawn: it only becomes a road when it falls.
constexpr float thin = 0.2f;

}  // namespace

Line::Line()
    : mesh(static_cast<float>(ConfigMgr::Instance().settingConfig.LineY),
           static_cast<float>(ConfigMgr::Instance().settingConfig.LineZ)) {}

Line* Line::Make(Material* material) {
    SceneObject* object = SceneObject::Make("DrawLine");
    object->SetLayer(Tags::LineLayer);
    auto* line = object->Add<Line>();
    line->look = SceneObject::Make("Look", object);
    line->look->SetLocalScale({1, 1, thin});
    auto* seen = line->look->Add<MeshRenderer>();
    seen->mesh = line->mesh.Get();
    if (material) seen->materials = {material};
    return line;
}

void Line::AddPiece(Vec2 from, Vec2 to) {
    mesh.Add(from, to);
    const Vec2 way = to - from;
    const float length = way.Length();
    if (length < 0.02f) return;  // too short to carry anything
    SceneObject* piece = SceneObject::Make("LineCollider", Owner());
    piece->SetTag(Tags::Line);
    piece->SetLayer(Tags::LineLayer);
    piece->SetLocalPosition((from + to) / 2);
    piece->SetLocalEuler({0, 0, ToDegrees(std::atan2(way.y, way.x))});
    auto* box = piece->Add<BoxShape2D>();
    box->size = {0.8f * length, thickness};
    box->friction = 1.2f;
    box->SetEnabled(false);
    // Can be felt while the piece isn't solid yet.
    SceneObject* bridge = SceneObject::Make("Bridge", piece);
    bridge->SetLayer(Tags::LineLayer);
    auto* area = bridge->Add<BoxShape2D>();
    area->trigger = true;
    area->size = box->size;
}

void Line::Fall() {
    mesh.SetTip({}, std::nullopt);
    ScaleTo(look.Get(), 1, 0.18f).SetEase(Ease::OutBack);
    auto* seen = look->Get<MeshRenderer>();
    Tween::Run([seen](float part) { seen->flash = 0.5f * (1 - part); }, 0.2f).Under(seen);  // gleams
    MsgDispatcher::AddEventListener(Msg::GameVictory, Bind<&Line::OnCarArrived>(this));
    for (BoxShape2D* box : Owner()->GetAllBelow<BoxShape2D>()) box->SetEnabled(!box->trigger);
    auto* body = Owner()->Add<Body2D>();
    body->mass = 0.5f;
    body->gravityScale = 6;
    body->drag = 12;
    body->continuous = true;
}

void Line::OnDestroyed() { MsgDispatcher::RemoveEventListener(Msg::GameVictory, Bind<&Line::OnCarArrived>(this)); }

/// It lies: its middle quivers, dust flies up at its ends.
void Line::OnCollision2D(const Contact2D&) {
    if (std::exchange(landed, true)) return;
    UIAudioManager::PlayVaried(Sounds::LineLands);
    const auto quiver = [look = look.Get()](float part) {
        look->SetLocalPosition({0, 0.07f * (1 - part) * std::sin(part * 4 * Pi), 0});
    };
    Tween::Run(quiver, 0.2f).SetEase(Ease::Linear).Under(look.Get());
    for (SceneObject* end : {Owner()->Child(1), Owner()->Child(Owner()->ChildCount() - 1)})
        if (end) EffectModule::I().Show(Effects::Dust, end->Position(), nullptr);
    GameContext::Shake(0.05f);
}

/// The line takes the colour of the car that it has led home.
void Line::OnCarArrived(const Args& args) {
    const Color colour = Color::Hex(args[0].As<FalgColor>() == FalgColor::Yellow ? 0xfbb80c : 0x3dbcff);
    Material* own = look->Get<MeshRenderer>()->OwnMaterial();
    const Color before = own->ColorOf("_Color");
    Tween::Run([=](float part) { own->Set("_Color", Lerp(before, colour, part)); }, 0.3f).Under(look.Get());
}

}  // namespace Proj_Quib
