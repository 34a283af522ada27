#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/canvas/Graphic.h"

namespace engine {

struct Particle {
    Vec3 position, velocity;  // in the object's local units, or in the world where `inWorld` is set
    Color color;
    float size = 1, angle = 0, spin = 0;
    float age = 0, life = 1;
};

/// Small pictures that fly and fade. On a canvas they sort with images and texts by layer, order and tree order.
class Particles : public Graphic {
public:
    enum class Shape : int { Point, Circle, Ring, Cone, Box, Line };

    Ref<Sprite> sprite;
    int most = 200;      // alive at once
    float rate = 10;     // a second
    int burst = 0;       // at the start
    float duration = 1;  // of spawning; endless where it loops
    bool loops = false;  // pauses while nobody is there
    bool playsAtOnce = true;
    bool unscaled = false;                                     // goes on while the game's time stands still
    Vec2 life{1, 1}, speed{1, 1}, bitSize{1, 1}, angle, spin;  // least and most
    Shape shape = Shape::Point;
    Vec3 shapeSize{1, 1, 1};
    float direction = 90, spread = 360;  // degrees; 90 is up
    Vec2 gravity;
    float drag = 0;
    Color startColor;           // new particles only
    std::vector<Color> colors;  // over the life, evenly
    std::vector<float> sizes;   // factors over the life, evenly
    bool inWorld = false;       // particles stay behind when the object moves
    std::string sortingLayer;   // the canvas's where empty
    int order = 0;              // added to the canvas's
    FIELDS_OF(Graphic, sprite, most, rate, burst, duration, loops, playsAtOnce, unscaled, life, speed, bitSize, angle,
              spin, shape, shapeSize, direction, spread, gravity, drag, startColor, colors, sizes, inWorld,
              sortingLayer, order)

    void Play();
    void Stop(bool clear = false);  // stops spawning; with `clear`, what flies is gone, too
    void Emit(int count);
    bool Playing() const;
    std::vector<Particle>& Living() { return living; }
    /// Once, when spawning has ended and all have gone.
    Event<> ended;

    Particles() { touchable = false; }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void Build(CanvasMesh& mesh) override;
    std::shared_ptr<TextureData> Picture() const override { return shown; }
    void Sort(int& layer, int& order) const override;

private:
    void Spawn();
    std::vector<Particle> living;
    std::shared_ptr<TextureData> shown;  // stays seen when the sprite is destroyed
    Rect uv{0, 0, 1, 1};
    float ratio = 1;
    float clock = 0, owed = 0;
    bool playing = false, running = false;  // spawning; spawning or flying
};

}  // namespace engine
