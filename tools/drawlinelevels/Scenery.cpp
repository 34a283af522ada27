#include "tools/drawlinelevels/Scenery.h"

#include <random>

namespace {

constexpr float seen = 3.9f;  // to each side
/// The buttons at the lower edge of the screen.
bool UnderButton(Vec2 at) { return std::abs(at.x) > 2.4f && at.y > -9.7f && at.y < -7.4f; }

class Scenery {
public:
    explicit Scenery(const LevelPlan& plan) : plan(plan), dice(static_cast<unsigned>(Seed(plan.name))) {}

    std::string Text() {
        for (const LevelPlan::Land& land : plan.land) {
            if (land.foot > land.surface.front().y) continue;  // a ceiling
            for (size_t i = 1; i < land.surface.size(); ++i) Plant(land.surface[i - 1], land.surface[i]);
            if (land.foot == -15) Bury(land);
        }
        return text;
    }

private:
    static uint32_t Seed(const std::string& name) {
        uint32_t seed = 7;
        for (char c : name) seed = seed * 31 + static_cast<unsigned char>(c);
        return seed;
    }
    /// The same on every machine.
    float Between(float low, float high) { return low + (high - low) * static_cast<float>(dice() % 1000) / 1000; }
    void Add(const char* model, Vec2 at, float depth, float scale, float turned = 0) {
        const auto number = [](float value) { return ToText(std::round(value * 100) / 100); };
        text += Format("<Model style=\"{0}\" position=\"{1} {2} {3}\" scale=\"{4}\"", model, number(at.x), number(at.y),
                       number(depth), number(scale));
        if (turned != 0) text += " rotation=\"0 0 " + number(std::round(turned)) + "\"";
        text += "/>";
    }

    bool Free(float x, float height) const {
        const auto beside = [x, height](Vec2 at, float half) {
            return std::abs(at.x - x) > half || std::abs(at.y - height) > 2;
        };
        return std::all_of(plan.flags.begin(), plan.flags.end(),
                           [&](const auto& flag) { return beside(flag.at, 0.3f); }) &&
               std::all_of(plan.things.begin(), plan.things.end(),
                           [&](const auto& thing) { return beside(thing.at, thing.size.x / 2 + 0.3f); });
    }
    /// Behind the road, where nothing of the level stands.
    void Plant(Vec2 from, Vec2 to) {
        from.x = std::max(from.x, -seen) + 0.35f, to.x = std::min(to.x, seen) - 0.35f;
        if (from.y != to.y) return;
        for (float x = from.x + Between(0, 0.5f); x < to.x; x += Between(0.45f, 1.5f)) {
            const bool flower = dice() % 5 < 2;
            const float size = Between(0.9f, 1.3f);
            if (Free(x, from.y)) Add(flower ? "Hills/Flower" : "Hills/Tuft", {x, from.y}, 1.05f, size);
        }
    }
    /// Stones, and a bone now and then.
    void Bury(const LevelPlan::Land& land) {
        std::vector<Vec2> taken;
        for (int tries = 0; tries < 40 && taken.size() < 6; ++tries) {
            const Vec2 at{Between(-seen, seen), Between(-10.6f, -5)};
            const bool crowded =
                std::any_of(taken.begin(), taken.end(), [at](Vec2 other) { return Distance(at, other) < 1.7f; });
            if (crowded || UnderButton(at) || at.y > Lowest(land, at.x - 0.6f, at.x + 0.6f) - 0.9f) continue;
            taken.push_back(at);
            Add(taken.size() == 3 ? "Hills/Bone" : "Pebble", at, -1.1f, Between(0.7f, 1.1f), Between(-25, 25));
        }
    }
    static float Lowest(const LevelPlan::Land& land, float from, float to) {
        float low = 100;
        for (size_t i = 1; i < land.surface.size(); ++i) {
            const Vec2 a = land.surface[i - 1], b = land.surface[i];
            if (b.x >= from && a.x <= to) low = std::min({low, a.y, b.y});
        }
        return low;
    }

    const LevelPlan& plan;
    std::mt19937 dice;
    std::string text;
};

}  // namespace

std::string SceneryText(const LevelPlan& plan) { return Scenery(plan).Text(); }
