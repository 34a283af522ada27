#include "games/drawline/play/Line.h"

#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/play/Tags.h"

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
}

void Line::Fall() {
    mesh.SetTip({}, std::nullopt);
    ScaleTo(look.Get(), 1, 0.18f).SetEase(Ease::OutBack);
    for (BoxShape2D* box : Owner()->GetAllBelow<BoxShape2D>()) box->SetEnabled(true);
    auto* body = Owner()->Add<Body2D>();
    body->mass = 0.5f;
    body->gravityScale = 6;
    body->drag = 12;
    body->continuous = true;
}

}  // namespace Proj_Quib
