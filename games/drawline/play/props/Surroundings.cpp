#include "games/drawline/play/props/Surroundings.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/play/props/Tags.h"

namespace Proj_Quib {

void BlackLine::OnCreated() {
    for (Shape2D* shape : Owner()->GetAll<Shape2D>()) shape->tellsStay = true;
}

void BlackLine::OnStay2D(const Contact2D& contact) {
    const SceneObject& other = contact.other;
    DovTool::LogDov("kaka:" + other.Name() + ";" + other.Tag());
    if (!Levels().IsCanOffset) return DovTool::LogDov("发生偏移 none");
    if (other.Tag() == Tags::Ban) StepAwayFrom(other);
    DovTool::LogDov("发生偏移:qq");
}

void BlackLine::StepAwayFrom(const SceneObject& other) {
    constexpr float step = 0.05f, margin = 1;
    const Vec2 away = Vec2(Owner()->Position()) - Vec2(other.Position());
    const Vec2 reach = Vec2(other.LocalScale()) / 2 + Vec2(margin, margin);
    const bool upright = std::abs(away.x) < reach.x;
    const float side = upright ? away.y : std::abs(away.y) < reach.y ? away.x : 0;
    if (side == 0) return;
    const float by = side > 0 ? step : -step;
    Owner()->SetLocalPosition(Owner()->LocalPosition() + (upright ? Vec3(0, by, 0) : Vec3(by, 0, 0)));
    DovTool::LogDov(std::string("发生偏移:") + (upright ? side > 0 ? "up" : "down" : side > 0 ? "right" : "left"));
}

void NoLineMaterial::OnFirstFrame() {
    const SceneObject *measure = Owner()->Child(0), *plane = Owner()->Find("Plane");
    auto* seen = plane ? plane->Get<MeshRenderer>() : nullptr;
    if (!seen) return;
    const Vec3 size = measure->LocalScale() * 10;
    SetStandMatTextureValue(*seen, {size.x, size.z});
}

void NoLineMaterial::SetStandMatTextureValue(MeshRenderer& plane, Vec2 tiling) {
    plane.window = {tiling.x, tiling.y, plane.window.z, plane.window.w};
}

}  // namespace Proj_Quib
