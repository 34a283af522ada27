/*
 * Turns a line along the top of earth into one strip of grass. Even cuts the line into short
 * steps, Drops tells how far the grass hangs at each x, and MakeTurf lays a row of points for
 * every sample, from the back over the front edge to the hem. Shape::Rows joins neighbouring rows
 * at the end, so each sample has to add the same number of points in the same order.
 */
#include "common/landscape/Turf.h"

namespace {

constexpr float thick = 0.06f, edge = 0.07f, dropWidth = 0.46f;
constexpr float cornerLength = 0.45f;  // along a rounded corner: there it hangs from where the corner begins

struct Sample {
    OutlinePoint point;
    float along;  // from the left end
};

/// The same line in short, even steps.
std::vector<Sample> Even(const Outline& line) {
    constexpr float step = 0.035f;
    std::vector<Sample> samples;
    float length = 0;
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        const OutlinePoint &from = line[i], &to = line[i + 1];
        const float distance = Distance(from.at, to.at);
        // Rounded up, so no step is longer than 0.035: a piece of 0.1 gets 3. Only the last piece
        // adds its end point, as the others would double the start of the next.
        const int steps = std::max(1, int(std::ceil(distance / step)));
        const bool last = i + 2 == line.size();
        for (int k = 0; k < steps + last; ++k) {
            const float t = float(k) / float(steps);
            samples.push_back(
                {{Lerp(from.at, to.at, t), Lerp(from.out, to.out, t).Normalized()}, length + distance * t});
        }
        length += distance;
    }
    return samples;
}

/// How deep the grass hangs: each drop its own length, the same whenever it is made.
class Drops {
public:
    // The width is shared out among whole drops: 2 units give 4 drops of 0.5. It has to be above
    // zero, which MakeTurf checks before.
    Drops(const OutlinePoint& first, const OutlinePoint& last)
        : left(first.at.x),
          right(last.at.x),
          count(std::max(1.f, std::round((right - left) / dropWidth))),
          width((right - left) / count),
          overLeft(first.out.y < 0.5f),
          overRight(last.out.y < 0.5f) {}

    // The depth is 0.19 between two drops and 0.26 to 0.38 at the middle of one, with up to about
    // 0.09 more near an end that bends down. The chance changes only where `round` is 0, so the
    // hem has no jumps.
    float Depth(float x) const {
        const float place = std::clamp((x - left) / width, 0.f, count) + 0.5f;  // a whole drop hangs over each corner
        const float round = std::pow(std::abs(std::sin(Pi * (place - std::floor(place)))), 0.7f);
        const float toLeft = (x - left) / 0.22f, toRight = (right - x) / 0.22f;
        const float corner =
            (overLeft ? std::exp(-toLeft * toLeft) : 0) + (overRight ? std::exp(-toRight * toRight) : 0);
        return 0.19f + (0.07f + 0.12f * Chance(std::floor(place) + left * 3)) * round + 0.09f * corner;
    }

    // Initialised in this order, and `count` and `width` are computed from those before them.
    const float left, right, count, width;
    const bool overLeft, overRight;  // whether it bends down there

private:
    static float Chance(float of) { return std::fmod(std::abs(std::sin(of * 127.1f + 3.7f) * 43758.55f), 1.f); }
};

}  // namespace

Shape MakeTurf(const Outline& top, float front, float back, Color above, Color ahead) {
    Shape shape;
    const std::vector<Sample> samples = Even(top);
    if (samples.size() < 2 || top.back().at.x - top.front().at.x < 0.05f) return shape;
    const Drops drops(top.front(), top.back());
    const float length = samples.back().along;
    // The last sample isn't searched but is the answer when none reaches that far, as on a line
    // shorter than the corner.
    const auto heightAt = [&](float along) {
        const auto found = std::find_if(samples.begin(), samples.end() - 1,
                                        [&](const Sample& sample) { return sample.along >= along; });
        return found->point.at.y;
    };
    // The huge negative height lets the std::max below change nothing at an end that doesn't bend.
    const float leftHeight = drops.overLeft ? heightAt(cornerLength) : -1e9f,
                rightHeight = drops.overRight ? heightAt(length - cornerLength) : -1e9f;
    const auto add = [&](Vec3 at, Vec3 normal, Color colour) {
        shape.points[size_t(shape.Add(at, normal.Normalized()))].colour = colour;
    };

    constexpr int steps = 4;
    for (const auto& [point, along] : samples) {
        const Vec2 at = point.at, out = point.out;
        float from = at.y;
        if (along < cornerLength) from = std::max(from, leftHeight);
        if (length - along < cornerLength) from = std::max(from, rightHeight);
        // The hem lies at least 0.05 below the surface, even where a steep corner sinks faster
        // than the grass hangs.
        float low = std::min(from - drops.Depth(at.x), at.y - 0.05f);
        // The outermost drops end in a round.
        for (const auto& [over, way] :
             {std::pair(drops.overLeft, at.x - drops.left), std::pair(drops.overRight, drops.right - at.x)})
            if (const float t = Clamp01(way / 0.12f); over && t < 1)
                low = Lerp(at.y - 0.05f, low, std::sqrt(1 - (1 - t) * (1 - t)));
        const Vec2 hem(at.x + out.x * thick, low);
        // The slope of the hem, taken 0.02 to either side, tilts `down` square to it, so the light
        // follows the drops; the clamp stops the tilt at about 50 degrees.
        const float slope = (drops.Depth(at.x + 0.02f) - drops.Depth(at.x - 0.02f)) / 0.04f;
        const Vec2 down = Vec2(std::clamp(-slope, -1.2f, 1.2f), -1).Normalized();
        // At most 0.45 of the height for each of the two roundings, above and at the hem, so they
        // can't meet: a height of 0.1 gives 0.045.
        const float round = std::min(edge, (at.y + out.y * thick - low) * 0.45f);

        // From the back over the rounded front edge, then down to the hem and round it.
        add(Vec3(at + out * thick, back), Vec3(out), above);
        for (int i = 0; i <= steps; ++i) {
            const float turn = Pi / 2 * float(i) / steps;
            add(Vec3(at + out * (thick - round * (1 - std::cos(turn))), front + edge * (1 - std::sin(turn))),
                Vec3(out * std::cos(turn), -std::sin(turn)), Lerp(above, ahead, float(i) / steps));
        }
        // Runs backwards, from facing the viewer to facing down, to go on from where the upper
        // rounding ended.
        for (int i = steps; i >= 0; --i) {
            const float turn = Pi / 2 * float(i) / steps;
            add(Vec3(hem - down * (round * (1 - std::cos(turn))), front + edge * (1 - std::sin(turn))),
                Vec3(down * std::cos(turn), -std::sin(turn)), ahead);
        }
    }
    // 11 points a row: one at the back and five for each rounding.
    shape.Rows(0, int(samples.size()), 2 * (steps + 1) + 1, false);
    return shape;
}
