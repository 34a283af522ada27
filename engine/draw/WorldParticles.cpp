#include "engine/draw/WorldParticles.h"

#include "engine/base/Random.h"
#include "engine/base/Steps.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/WorldPieces.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void WorldParticles::Play() {
    playing = running = true;
    clock = owed = 0;
    Emit(burst);
}

void WorldParticles::Stop(bool clear) {
    playing = false;
    if (clear) living.clear();
}

void WorldParticles::Emit(int count) {
    running = running || count > 0;
    for (int i = 0; i < count && int(living.size()) < most; ++i) Spawn();
}

void WorldParticles::Spawn() {
    Random& random = Random::I();
    const auto between = [&](Vec2 ends) { return random.Range(std::min(ends.x, ends.y), std::max(ends.x, ends.y)); };
    const auto any = [&] { return random.Range(-1.f, 1.f); };
    const SceneObject& owner = *Owner();
    Bit& bit = living.emplace_back();
    bit.position = owner.ToWorld(box * Vec3(any(), any(), any()) * 0.5f);
    const Vec3 way =
        Quat::Euler(0, random.Range(0.f, 360.f), 0) * (Quat::Euler(spread * std::abs(any()), 0, 0) * Vec3::Up());
    bit.velocity = owner.Rotation() * way * between(speed);
    bit.axis = Vec3(any(), any(), any()).Normalized();
    bit.dye = dyes.empty() ? Color::White() : dyes[size_t(random.Range(0, int(dyes.size()) - 1))];
    bit.size = between(bitSize);
    bit.angle = random.Range(0.f, 360.f);
    bit.spin = between(spin);
    bit.life = std::max(between(life), 0.01f);
}

void WorldParticles::OnEnabled() {
    WorldGraphic::OnEnabled();
    if (playsAtOnce) Play();
}

void WorldParticles::OnDisabled() {
    WorldGraphic::OnDisabled();
    living.clear();
    playing = running = false;
}

void WorldParticles::OnUpdate() {
    if (!running) return;
    const float delta = Clock::I().delta, slower = std::exp(-drag * delta);
    std::erase_if(living, [&](Bit& bit) {
        bit.age += delta;
        bit.velocity = (bit.velocity + gravity * delta) * slower;
        bit.position += bit.velocity * delta;
        bit.angle += bit.spin * delta;
        return bit.age >= bit.life;
    });
    if (playing) {
        clock += delta;
        owed = std::min(owed + rate * delta, float(most));
        const int due = int(owed);
        owed -= float(due);
        Emit(due);
        if (!loops && clock >= duration) playing = false;
    }
    if (playing || !living.empty()) return;
    running = false;
    ended();
}

void WorldParticles::Collect(WorldPieces& pieces) {
    static const ShaderLook* unlit = Shaders::Find("Unlit");
    if (living.empty()) return;
    const Sprite* picture = sprite && sprite->texture ? sprite.Get() : nullptr;
    const Mesh* shape = mesh ? mesh.Get() : Mesh::Named(picture ? "Quad" : "Sphere");
    for (const Bit& bit : living) {
        const float part = bit.age / bit.life, wide = bit.size * Between(sizes, part, 1.f);
        if (wide <= 0) continue;
        WorldPiece& piece = pieces.Add(*Owner(), *shape, 0, material.Get());
        piece.Take(*this);
        piece.place.Set(Matrix::Place(bit.position, Quat::AngleAxis(bit.angle, bit.axis), Vec3::One() * wide));
        piece.place.Set(color * bit.dye * Between(colors, part, Color::White()));
        piece.castsShadow = castsShadow;
        if (!picture) continue;
        if (!material) piece.look = unlit;
        piece.queue = std::max(piece.queue, 3000);
        piece.Show(*picture);
        piece.turnsToEye = !mesh;
    }
}

}  // namespace engine
