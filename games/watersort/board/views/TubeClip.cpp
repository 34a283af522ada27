#include "games/watersort/board/views/TubeClip.h"

#include "engine/base/Clock.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"

namespace DrombPuzzle {

namespace {

constexpr float stiffness = 150, damping = 4.2f;  // of the swing
constexpr float steepest = 0.22f;
constexpr float highestRipple = 3.5f;
constexpr float uncut = 1000;  // distance from an edge that isn't one

/// From the units of one object to those of another one above it. Scales are 1 inside a tube.
struct Frame {
    Vec2 at;
    float cos = 1, sin = 0;

    Vec2 Out(Vec2 p) const { return {at.x + cos * p.x - sin * p.y, at.y + sin * p.x + cos * p.y}; }
    Vec2 In(Vec2 p) const {
        p = p - at;
        return {cos * p.x + sin * p.y, cos * p.y - sin * p.x};
    }
    /// The same, seen from the parent of the object that it was seen from.
    void Lift(const SceneObject& object) {
        const Quat turn = object.LocalRotation();
        const float s = 2 * turn.w * turn.z, c = 1 - 2 * turn.z * turn.z;  // only ever turned about z
        const Vec2 place = object.LocalPosition();
        at = {place.x + c * at.x - s * at.y, place.y + s * at.x + c * at.y};
        const float oldCos = cos;
        cos = c * cos - s * sin, sin = s * oldCos + c * sin;
    }
};

constexpr int bottomSteps = 12;
using Outline = std::array<Vec2, bottomSteps + 3>;

Outline Around(const TubeShape& shape) {
    Outline outline;
    const float radius = shape.halfWidth, middle = shape.bottom + radius;
    outline[0] = {-radius, shape.top};
    for (int i = 0; i <= bottomSteps; ++i) {
        const float angle = Pi * (1 + float(i) / bottomSteps);
        outline[size_t(i) + 1] = {radius * std::cos(angle), middle + radius * std::sin(angle)};
    }
    outline[bottomSteps + 2] = {radius, shape.top};
    return outline;
}

/// Least and most x of the outline at a height.
std::pair<float, float> ChordAt(const Outline& outline, float y) {
    float low = 1e9f, high = -1e9f;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        if ((a.y < y) == (b.y < y)) continue;
        const float x = a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y);
        low = std::min(low, x), high = std::max(high, x);
    }
    return low <= high ? std::pair(low, high) : std::pair(-1.f, 1.f);
}

/// What lies on one side of a height: above it for `keep` 1, below for -1.
void Cut(std::vector<Vec2>& outline, float y, float keep) {
    static auto& result = *new std::vector<Vec2>;  // kept for its memory
    result.clear();
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        const float from = (a.y - y) * keep, to = (b.y - y) * keep;
        if (from >= 0) result.push_back(a);
        if ((from >= 0) != (to >= 0)) result.push_back(Lerp(a, b, from / (from - to)));
    }
    std::swap(outline, result);
}

/// Comes out of the liquid where that is as deep as the film is thick, and gets thinner towards the lip.
void PutFilm(CanvasMesh& mesh, CanvasVertex corner, const Frame& frame, const TubeShape& shape) {
    const float side = frame.sin < 0 ? -1.f : 1.f;  // the picture is level: it is turned against the tube
    const float wall = side * shape.halfWidth, thick = shape.halfWidth * 0.16f,
                steep = std::max(std::abs(frame.cos), 0.05f);
    const float surface = frame.at.y + (wall - frame.at.x) * frame.sin / steep;
    const float wallFrom = shape.bottom + shape.halfWidth;  // below, the wall curves away from the film
    if (surface >= shape.top) return;
    struct Step {
        float y, thick;
    };
    const Step steps[] = {
        {surface - 2 * thick * std::abs(frame.sin) / steep, thick}, {surface, thick}, {shape.top, thick * 0.8f}};
    corner.uv = {};
    const auto put = [&](const Step& step, bool onWall) {
        const float depth = onWall ? step.thick : -1;  // a little beyond the edge, which the shader smooths
        const float x = wall - side * (step.thick - depth);
        corner.position = frame.In({x, std::clamp(step.y, wallFrom, shape.top)});
        corner.uv1 = {x / (2 * shape.halfWidth) + 0.5f, 0};
        corner.uv2 = {uncut, depth};
        mesh.push_back(corner);
    };
    for (size_t i = 1; i < std::size(steps); ++i) {
        put(steps[i - 1], true), put(steps[i - 1], false), put(steps[i], false);
        put(steps[i], false), put(steps[i], true), put(steps[i - 1], true);
    }
}

}  // namespace

void TubeClip::Modify(CanvasMesh& mesh) {
    if (mesh.empty()) return;
    Frame frame;
    const TubeBody* body = nullptr;
    for (const SceneObject* object = Owner(); object && !(body = object->Get<TubeBody>()); object = object->Parent())
        frame.Lift(*object);
    if (!body) return;
    still = body->Ripple() == 0;

    Vec2 low = mesh[0].position, high = low;
    for (const CanvasVertex& vertex : mesh) {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    CanvasVertex corner = mesh[0];
    const CanvasVertex lowCorner = mesh[0], highCorner = mesh[2];
    mesh.clear();
    if (high.y <= low.y || high.x <= low.x) return;

    const TubeShape& shape = body->Shape();
    if (kind == Kind::Film) return PutFilm(mesh, corner, frame, shape);
    const bool liquid = kind == Kind::Liquid;
    Outline tube = Around(shape);
    for (Vec2& point : tube) point = frame.In(point);
    const auto [left, right] = ChordAt(tube, high.y);
    const float middle = (left + right) / 2, half = std::max(1.f, (right - left) / 2);
    const auto [lowLeft, lowRight] = ChordAt(tube, low.y);
    const float lowMiddle = (lowLeft + lowRight) / 2;
    const float slope = body->Slope() * std::abs(frame.cos);
    const float ellipse = liquid && !covered ? shape.halfWidth * 0.11f : 0;
    const float margin = liquid ? 1.5f + body->Ripple() + std::abs(slope) * half : 0;

    static auto& outline = *new std::vector<Vec2>;  // kept for its memory
    outline.assign(tube.begin(), tube.end());
    Cut(outline, high.y + margin + ellipse, -1);
    if (!lowest) Cut(outline, low.y - margin, 1);
    if (outline.size() < 3) return;

    const auto put = [&](Vec2 point) {
        corner.position = point;
        if (liquid) {
            const float across = frame.Out(point).x / (2 * shape.halfWidth) + 0.5f;
            corner.uv = {ellipse, body->Ripple()};
            corner.uv1 = {across, (point.x - middle) / half};
            corner.uv2 = {lowest ? uncut : point.y - low.y - slope * (point.x - lowMiddle),
                          covered ? uncut : high.y + slope * (point.x - middle) - point.y};
        } else {
            const Vec2 part((point.x - low.x) / (high.x - low.x), (point.y - low.y) / (high.y - low.y));
            const auto between = [&](Vec2 a, Vec2 b) { return Vec2(Lerp(a.x, b.x, part.x), Lerp(a.y, b.y, part.y)); };
            corner.uv = between(lowCorner.uv, highCorner.uv);
            corner.uv1 = between(lowCorner.uv1, highCorner.uv1);
        }
        mesh.push_back(corner);
    };
    for (size_t i = 2; i < outline.size(); ++i) put(outline[0]), put(outline[i - 1]), put(outline[i]);
}

// --- the swing ---

void TubeBody::SetShape(const TubeShape& to) {
    if (shape == to) return;
    shape = to;
    RefreshLayers();
}

void TubeBody::SetLayer(int slot, TubeClip* liquid, TubeClip* cover, float fill) {
    if (slot < 0) return;
    if (layers.size() <= size_t(slot)) layers.resize(size_t(slot) + 1);
    layers[size_t(slot)] = {liquid, cover, fill};
    for (size_t i = 0; i < layers.size(); ++i) {
        const bool covered = i + 1 < layers.size() && layers[i + 1].liquid && layers[i + 1].fill > 0;
        const auto put = [i](TubeClip* clip, bool isCovered) {
            if (!clip || (clip->covered == isCovered && clip->lowest == (i == 0))) return;
            clip->covered = isCovered, clip->lowest = i == 0;
            clip->Refresh();
        };
        put(layers[i].liquid.Get(), covered);
        put(layers[i].cover.Get(), false);  // hidden layers look alike: a rim tells them apart
    }
}

void TubeBody::RefreshLayers() {
    for (const Layer& layer : layers) {
        if (layer.liquid && layer.fill > 0) layer.liquid->Refresh();
        if (layer.cover && layer.cover->Enabled()) layer.cover->Refresh();
    }
}

void TubeBody::Calm() {
    known = stirred = false;
    if (slope == 0 && ripple == 0) return;
    slope = slopeSpeed = ripple = 0;
    RefreshLayers();
}

void TubeBody::OnUpdate() {
    const float step = std::min(Clock::I().delta, 0.05f);
    if (step <= 0) return;
    const Matrix& world = Owner()->ToWorld();
    const float unit = std::hypot(world.m[0][0], world.m[0][1]);  // of the world, for one of the canvas
    if (unit <= 0) return;
    const Vec2 newPlace = Vec2(world.m[3][0], world.m[3][1]) / unit;
    const float newTilt = std::atan2(world.m[0][1], world.m[0][0]);
    if (!known) place = newPlace, tilt = newTilt, speed = {}, turn = 0, known = true;

    const Vec2 newSpeed = (newPlace - place) / step;
    const float newTurn = std::remainder(newTilt - tilt, 2 * Pi) / step;
    const Vec2 jolt = newSpeed - speed;
    const float twist = newTurn - turn;
    place = newPlace, speed = newSpeed, tilt = newTilt, turn = newTurn;

    // Frame times wobble a little, and so do speeds: that is no jolt.
    const bool joined = std::abs(jolt.x) > 60 || std::abs(jolt.y) > 60 || std::abs(twist) > 0.5f;
    if (joined) {
        slopeSpeed -= std::clamp(jolt.x, -1200.f, 1200.f) * 0.0016f + std::clamp(twist, -6.f, 6.f) * 0.1f;
        ripple = std::min(highestRipple, ripple + (std::abs(jolt.x) + std::abs(jolt.y)) * 0.0015f);
    } else if (slope == 0 && slopeSpeed == 0 && ripple == 0 && !stirred) {
        return;
    }
    slopeSpeed += (-stiffness * slope - damping * slopeSpeed) * step;
    slope = std::clamp(slope + slopeSpeed * step, -steepest, steepest);
    ripple = stirred ? std::max(ripple, highestRipple * 0.7f) : ripple * std::exp(-3 * step);
    if (std::abs(slope) < 0.003f && std::abs(slopeSpeed) < 0.03f && ripple < 0.08f) slope = slopeSpeed = ripple = 0;
    RefreshLayers();
}

// --- the looks ---

void AddLiquidShaders() {
    Shaders::Add({"Liquid", {}, R"(
        float wave = uv.y * (sin(uv1.y * 7.0 + time * 9.0) * 0.6 + sin(uv1.y * 12.0 - time * 13.0) * 0.4);
        float depth = uv2.y + wave, height = uv2.x - wave;
        float pixel = max(max(fwidth(uv2.x), fwidth(uv2.y)), 0.0001);
        float arc = uv.x * sqrt(max(0.0, 1.0 - uv1.y * uv1.y));
        float seen = clamp((depth + arc) / pixel + 0.5, 0.0, 1.0) * clamp(height / pixel + 0.5, 0.0, 1.0);
        float top = uv.x > 0.0 ? clamp((arc - depth) / pixel + 0.5, 0.0, 1.0) : 0.0;
        float side = uv1.x * 2.0 - 1.0;
        vec3 body = color.rgb * (1.02 - 0.26 * side * side * side * side - 0.07 * side);
        body += 0.10 * exp(-pow((uv1.x - 0.27) * 7.0, 2.0));
        vec3 surface = mix(color.rgb, vec3(1.0), 0.42 - 0.12 * side);
        return vec4(mix(body, surface, top), color.a) * seen;)"});
    // A column of falling liquid with a round head: thinner as it falls, with light running down.
    Shaders::Add({"Stream", {}, R"(
        float fall = 1.0 - uv1.y;
        float wobble = sin(fall * 26.0 - time * 22.0) * 0.05 * smoothstep(0.05, 0.3, fall);
        float side = (uv1.x - 0.5 + wobble) * 2.0;
        float head = 1.0 - min(fall * 50.0, 1.0);
        float wide = mix(1.0, 0.72, smoothstep(0.0, 0.35, fall)) * sqrt(1.0 - head * head);
        float pixel = max(fwidth(side), 0.0001);
        float seen = clamp((wide - abs(side)) / pixel, 0.0, 1.0);
        float light = exp(-pow((side + 0.3) * 3.0, 2.0)) * (0.5 + 0.25 * sin(fall * 40.0 - time * 30.0));
        vec3 body = color.rgb * (1.0 - 0.18 * side * side + light * 0.5) + light * 0.07 * color.a;
        return vec4(min(body, vec3(color.a)), color.a) * seen;)"});
    // Rings that spread on the surface where something falls in.
    Shaders::Add({"Splash", {}, R"(
        vec2 at = uv1 * 2.0 - 1.0;
        float from = length(at);
        float ring = fract(time * 1.6), late = fract(time * 1.6 + 0.5);
        float light = exp(-pow((from - ring) * 9.0, 2.0)) * (1.0 - ring) +
                      exp(-pow((from - late) * 9.0, 2.0)) * (1.0 - late);
        light = (light * 0.7 + exp(-from * from * 14.0) * 0.6) * step(from, 1.0);
        vec3 foam = mix(color.rgb, vec3(1.0), 0.75);
        return vec4(foam, 1.0) * clamp(light, 0.0, 1.0) * color.a;)"});
}

}  // namespace DrombPuzzle
