#pragma once
#include <memory>

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"
#include "engine/draw/WorldGraphic.h"

namespace engine {

/// A band that a moving object draws behind it, and that fades from its end. Where nothing moves nothing is drawn.
class Ribbon : public WorldGraphic {
public:
    float seconds = 0.5f;                // how long a piece of it lasts
    std::vector<float> widths{0.4f, 0};  // from the object to the end, evenly
    std::vector<Color> colors;           // the same
    float step = 0.1f;                   // how far the object moves before the next piece
    bool flat = true;                    // lies on the ground; else it turns to the eye
    bool draws = true;                   // off: what is there fades, and nothing is added
    Ref<Texture> texture;
    Ref<Material> material;  // "Unlit" where none is given
    FIELDS_OF(WorldGraphic, seconds, widths, colors, step, flat, draws, texture, material)

    /// Forgets what was drawn, such as after a jump.
    void Clear();

    Ribbon();
    ~Ribbon() override;
    void OnEnabled() override;
    void OnLateUpdate() override;
    void Collect(WorldPieces& pieces) override;

private:
    void Build();
    struct Point {
        Vec3 at;
        float age = 0;
    };
    std::vector<Point> points;  // from the end to the object
    Vec3 last;                  // where the object was
    Ref<Mesh> mesh;
};

}  // namespace engine
