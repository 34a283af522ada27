#include "engine/canvas/Particles.h"

#include "engine/base/Random.h"
#include "engine/base/Steps.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

Vec2 Towards(float degrees) { return {std::cos(ToRadians(degrees)), std::sin(ToRadians(degrees))}; }

}  // namespace

void Particles::Play() {
    playing = running = true;
    clock = owed = 0;
    Emit(burst);
}

void Particles::Stop(bool clear) {
    playing = false;
    if (!clear) return;
    living.clear();
    Refresh();
}

bool Particles::Playing() const { return running; }

void Particles::Emit(int count) {
    running = running || count > 0;
    for (int i = 0; i < count && int(living.size()) < most; ++i) Spawn();
    Refresh();
}

void Particles::Spawn() {
    Random& random = Random::I();
    const auto between = [&](Vec2 ends) { return random.Range(std::min(ends.x, ends.y), std::max(ends.x, ends.y)); };
    Particle particle;
    float way = direction + random.Range(-0.5f, 0.5f) * spread;
    switch (shape) {
        case Shape::Point:
        case Shape::Cone: break;
        case Shape::Circle:
        case Shape::Ring: {
            const float around = random.Range(0.f, 360.f),
                        out = shape == Shape::Ring ? 1 : std::sqrt(random.Range(0.f, 1.f));
            particle.position = Towards(around) * out * Vec2(shapeSize);
            if (spread >= 360) way = around;  // outwards
            break;
        }
        case Shape::Box:
            particle.position = Vec2(random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f)) * Vec2(shapeSize);
            break;
        case Shape::Line: particle.position = Vec2(random.Range(-0.5f, 0.5f) * shapeSize.x, 0); break;
    }
    particle.velocity = Towards(way) * between(speed);
    particle.color = startColor;
    particle.size = between(bitSize);
    particle.angle = between(angle);
    particle.spin = between(spin);
    particle.life = std::max(between(life), 0.01f);
    if (inWorld) {
        const Matrix& toWorld = Owner()->ToWorld();
        particle.position = toWorld.Point(particle.position);
        particle.velocity = toWorld.Direction(particle.velocity);
    }
    living.push_back(particle);
}

void Particles::OnEnabled() {
    Graphic::OnEnabled();
    if (playsAtOnce) Play();
}

void Particles::OnDisabled() {
    Graphic::OnDisabled();
    living.clear();
    playing = running = false;
}

void Particles::OnUpdate() {
    if (!running) return;
    const float delta = unscaled ? Clock::I().unscaledDelta : Clock::I().delta;
    const bool seen = !living.empty();
    // A length in canvas units, seen in the world, where those particles live.
    const float scale = inWorld ? Owner()->WorldScale().y : 1;
    const float slower = std::exp(-drag * delta);
    std::erase_if(living, [&](Particle& particle) {
        particle.age += delta;
        particle.velocity = (particle.velocity + Vec3(gravity) * (scale * delta)) * slower;
        particle.position += particle.velocity * delta;
        particle.angle += particle.spin * delta;
        return particle.age >= particle.life;
    });
    if (playing) {
        clock += delta;
        owed = std::min(owed + rate * delta * (loops ? Input::Pace() : 1), float(most));
        const int due = int(owed);
        owed -= float(due);
        for (int i = 0; i < due && int(living.size()) < most; ++i) Spawn();
        if (!loops && clock >= duration) playing = false;
    }
    if (seen || !living.empty()) Refresh();
    if (playing || !living.empty()) return;
    running = false;
    ended();
}

void Particles::Build(CanvasMesh& mesh) {
    if (const Sprite* now = sprite.Get(); now && now->texture) {
        shown = now->texture;
        const float width = float(shown->width), height = float(shown->height);
        uv = {now->area.x / width, now->area.y / height, now->area.width / width, now->area.height / height};
        ratio = now->area.height > 0 ? now->area.width / now->area.height : 1;
    }
    const SceneObject& object = *Owner();
    for (const Particle& particle : living) {
        const float part = particle.age / particle.life;
        const Vec2 middle = inWorld ? object.ToLocal(particle.position) : particle.position;
        const float half = particle.size * Between(sizes, part, 1.f) / 2;
        const Vec2 right = Towards(particle.angle) * half * ratio, up = Towards(particle.angle + 90) * half;
        const Color tint = color * particle.color * Between(colors, part, Color::White());
        static constexpr Vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 1}, {1, 0}, {0, 0}};
        for (const Vec2 corner : corners)
            mesh.push_back({.position = middle + right * (corner.x * 2 - 1) + up * (corner.y * 2 - 1),
                            .color = tint,
                            .uv = {uv.x + corner.x * uv.width, uv.y + corner.y * uv.height},
                            .uv1 = corner,
                            .uv2 = {},
                            .glyph = {}});
    }
}

void Particles::Sort(int& layer, int& place) const {
    if (!sortingLayer.empty()) layer = SortingLayers::Find(sortingLayer);
    place += order;
}

}  // namespace engine
