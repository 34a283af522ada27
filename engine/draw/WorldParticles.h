#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"
#include "engine/draw/WorldGraphic.h"

namespace engine {

/// Many small things that fly through the world: puffs of dust, sparks, confetti. Each is a little mesh, lit like all
/// others, or a sprite that turns to the eye. They stay behind when their object moves on.
class WorldParticles : public WorldGraphic {
public:
    Ref<Mesh> mesh;  // a ball where neither is given
    Ref<Sprite> sprite;
    Ref<Material> material;
    int most = 100;      // alive at once
    float rate = 10;     // a second
    int burst = 0;       // at the start
    float duration = 1;  // of spawning; endless where it loops
    bool loops = false, playsAtOnce = true;
    Vec2 life{1, 1}, speed{1, 1}, bitSize{0.2f, 0.2f}, spin;  // least and most
    Vec3 box;                                                 // where they begin, around the object
    float spread = 30;                                        // degrees around the object's up axis
    Vec3 gravity;                                             // in the world
    float drag = 0;
    std::vector<Color> colors;  // over the life, evenly
    std::vector<Color> dyes;    // each takes one of them at random
    std::vector<float> sizes;   // factors over the life, evenly
    bool castsShadow = false;
    FIELDS_OF(WorldGraphic, mesh, sprite, material, most, rate, burst, duration, loops, playsAtOnce, life, speed,
              bitSize, spin, box, spread, gravity, drag, colors, dyes, sizes, castsShadow)

    void Play();
    void Stop(bool clear = false);  // stops spawning; with `clear`, what flies is gone, too
    void Emit(int count);
    bool Playing() const { return running; }
    struct Bit {
        Vec3 position, velocity, axis;
        Color dye;
        float size = 1, angle = 0, spin = 0, age = 0, life = 1;
    };
    std::vector<Bit>& Living() { return living; }
    /// Once, when spawning has ended and all have gone.
    Event<> ended;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void Collect(WorldPieces& pieces) override;

private:
    void Spawn();
    std::vector<Bit> living;
    float clock = 0, owed = 0;
    bool playing = false, running = false;  // spawning; spawning or flying
};

}  // namespace engine
