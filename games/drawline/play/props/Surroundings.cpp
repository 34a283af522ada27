#include "games/drawline/play/props/Surroundings.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/level/LevelControl.h"
#include "games/drawline/play/Tags.h"

namespace Proj_Quib {

void BlackLine::OnCreated() {
    for (Shape2D* shape : Owner()->GetAll<Shape2D>()) shape->tellsStay = true;
}

void BlackLine::OnStay2D(const Contact2D& contact) {
    const SceneObject& other = contact.other;
    if (!Level::LevelControl::I().IsCanOffset || other.Tag() != Tags::Ban) return;
    constexpr float step = 0.05f, margin = 1;
    const Vec2 away = Vec2(Owner()->Position()) - Vec2(other.Position());
    const Vec2 reach = Vec2(other.LocalScale()) / 2 + Vec2(margin, margin);
    const auto towards = [](float side) { return side > 0 ? step : side < 0 ? -step : 0; };
    Vec3 move;
    const char* way = "qq";
    if (std::abs(away.x) < reach.x) {
        move.y = towards(away.y);
        if (move.y != 0) way = move.y > 0 ? "up" : "down";
    } else if (std::abs(away.y) < reach.y) {
        move.x = towards(away.x);
        if (move.x != 0) way = move.x > 0 ? "right" : "left";
    }
    Owner()->SetLocalPosition(Owner()->LocalPosition() + move);
    DovTool::LogDov(std::string("发生偏移:") + way);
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
