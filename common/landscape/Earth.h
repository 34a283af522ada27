#pragma once
#include <memory>

#include "engine/scene/Component.h"

/// Solid ground, seen from the side.
struct Land {
    std::vector<Vec2> surface;  // from left to right; a wall is two points above each other
    float foot = -15;           // filled down to there; up to it where that lies higher: a ceiling
    float corner = 0.3f;        // how round its corners are
    float front = -1.1f, back = 1.5f;
    bool grassy = true;
    float layersFrom = 0;  // the height that its layers are counted from; 0: the highest surface
    // Colours of the grass above and ahead, and of three layers of earth
    Color grass = Color::Hex(0x8acb42), grassFront = Color::Hex(0x63c33c);
    Color upper = Color::Hex(0xf6c083), middle = Color::Hex(0xe39c68), lower = Color::Hex(0xcf8061);
    bool operator==(const Land&) const = default;
};
/// Shows it below the object: earth in wavy layers, and grass on all that faces upward. A picture from before goes.
void ShowLand(SceneObject& owner, const Land& land);

/// Water between two banks, seen from the side.
struct Pool {
    float from = -1, to = 1, level = 0, floor = -3;
    float front = -0.9f, back = 1.4f;
    Color light = Color::Hex(0x7fe4fb), deep = Color::Hex(0x2d9fe8);
    bool operator==(const Pool&) const = default;
};
void ShowPool(SceneObject& owner, const Pool& pool);

/// On an object that outlives the scenes: a place that was shown lately, as in a level that begins again, is then shown
/// without being made anew.
class KnownPlaces : public Component {
public:
    struct Picture;
    using Pictures = std::vector<std::shared_ptr<const Picture>>;
    void OnCreated() override { current = this; }
    void OnDestroyed() override {
        if (current == this) current = nullptr;
    }
    /// What shows the place: made by `make` where it isn't known.
    template <class Place, class Make>
    static Pictures Of(const Place& place, const Make& make);

private:
    template <class Place>
    using List = std::vector<std::pair<Place, Pictures>>;  // the latest last
    std::tuple<List<Land>, List<Pool>> known;
    static inline KnownPlaces* current = nullptr;
};

// The same for templates.
class Earth : public Component, public Land {
public:
    FIELDS(surface, foot, corner, front, back, grassy, layersFrom, grass, grassFront, upper, middle, lower)
    void OnCreated() override { ShowLand(*Owner(), *this); }
};
class Water : public Component, public Pool {
public:
    FIELDS(from, to, level, floor, front, back, light, deep)
    void OnCreated() override { ShowPool(*Owner(), *this); }
};
