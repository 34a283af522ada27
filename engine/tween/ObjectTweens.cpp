#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenMotion.h"

namespace engine {

namespace {

/// A missing object is left alone, but the tween takes its time, so that what follows it comes.
Tween MakeFor(SceneObject* object, std::unique_ptr<Tween::Motion> motion, float seconds) {
    if (!object) Log::Warning("Nothing to tween: the object is missing");
    return Tween::Make(object, object ? std::move(motion) : nullptr, seconds);
}

template <class T, class Get, class Set>
Tween ValueTween(SceneObject* object, Get get, Set set, T end, float seconds) {
    return MakeFor(object, std::make_unique<ValueMotion<T, Get, Set>>(std::move(get), std::move(set), end), seconds);
}

/// One axis of a position, scale or the like, by its getter and setter.
template <class Get, class Set>
Tween AxisTween(SceneObject* object, Axis axis, float value, float seconds, Get get, Set set) {
    const auto part = [axis](auto& position) -> float& { return axis == Axis::X ? position.x : position.y; };
    return ValueTween<float>(
        object,
        [=] {
            auto position = get();
            return part(position);
        },
        [=](float now) {
            auto position = get();
            part(position) = now;
            set(position);
        },
        value, seconds);
}

template <class Get, class Set>
Tween SpaceAxisTween(SceneObject* object, Axis axis, float value, float seconds, Get get, Set set) {
    if (axis != Axis::Z) return AxisTween(object, axis, value, seconds, get, set);
    return ValueTween<float>(
        object, [=] { return get().z; },
        [=](float now) {
            Vec3 position = get();
            position.z = now;
            set(position);
        },
        value, seconds);
}

/// The short way from one rotation to another.
struct TurnMotion final : Tween::Motion {
    TurnMotion(SceneObject* object, Vec3 degrees, bool local)
        : object(object), end(Quat::Euler(degrees)), local(local) {}
    Quat Get() const { return local ? object->LocalRotation() : object->Rotation(); }
    void Set(Quat turn) const { local ? object->SetLocalRotation(turn) : object->SetRotation(turn); }
    void Begin() override {
        if (!turned) from = Get(), to = relative ? from * end : end;
    }
    void Apply(float part, int laps) override { Set(Slerp(from, to, part + static_cast<float>(laps))); }
    void TurnRound() override {
        to = Get();
        from = relative ? to * end : end;
        turned = true;
        Set(from);
    }
    void ChangeEnd(Vec3 degrees) override { end = Quat::Euler(degrees), turned = false; }
    SceneObject* object;
    Quat end, from, to;
    bool local, turned = false;
};

enum class Part : uint8_t { Position, Rotation, Scale };

/// Swings round the value that it finds at the beginning, and comes back to it.
struct SwingMotion final : Tween::Motion {
    SwingMotion(SceneObject* object, Part part, std::vector<Vec3> offsets)
        : object(object), part(part), offsets(std::move(offsets)) {}
    void Begin() override {
        origin = part == Part::Position   ? object->LocalPosition()
                 : part == Part::Rotation ? object->LocalEuler()
                                          : object->LocalScale();
    }
    void Apply(float at, int) override {
        const float place = std::clamp(at, 0.f, 1.f) * static_cast<float>(offsets.size() - 1);
        const size_t left = std::min(static_cast<size_t>(place), offsets.size() - 2);
        const float t = place - static_cast<float>(left), smooth = t * t * (3 - 2 * t);
        const Vec3 now = origin + Lerp(offsets[left], offsets[left + 1], smooth);
        if (part == Part::Position)
            object->SetLocalPosition(now);
        else if (part == Part::Rotation)
            object->SetLocalEuler(now);
        else
            object->SetLocalScale(now);
    }
    SceneObject* object;
    Part part;
    std::vector<Vec3> offsets;  // 0 first and last
    Vec3 origin;
};

Tween Punch(SceneObject* object, Part part, Vec3 by, float seconds, int swings, float elasticity) {
    std::vector<Vec3> offsets{{}};
    const int count = std::clamp(swings, 1, 100);
    for (int i = 0; i < count; ++i) {
        const float strength = 1 - static_cast<float>(i) / static_cast<float>(count);
        offsets.push_back(by * (i % 2 ? -strength * elasticity : strength));
    }
    offsets.push_back({});
    return MakeFor(object, std::make_unique<SwingMotion>(object, part, std::move(offsets)), seconds);
}

Tween Shake(SceneObject* object, Part part, float seconds, Vec3 strength, int swings) {
    std::vector<Vec3> offsets{{}};
    const int count = std::clamp(static_cast<int>(static_cast<float>(swings) * seconds), 2, 1000);
    Random& random = Random::I();
    for (int i = 0; i < count; ++i) {
        const Vec3 direction =
            Vec3(random.Range(-1.f, 1.f), random.Range(-1.f, 1.f), random.Range(-1.f, 1.f)).Normalized();
        offsets.push_back(direction * strength * (1 - static_cast<float>(i) / static_cast<float>(count)));
    }
    offsets.push_back({});
    return MakeFor(object, std::make_unique<SwingMotion>(object, part, std::move(offsets)), seconds);
}

Vec3 CurveAt(Curve curve, const std::vector<Vec3>& points, size_t segment, float t) {
    if (curve == Curve::Linear) return Lerp(points[segment], points[segment + 1], t);
    const float s = 1 - t;
    if (curve == Curve::Bezier) {
        const Vec3* p = &points[segment * 3];
        return p[0] * (s * s * s) + p[1] * (3 * s * s * t) + p[2] * (3 * s * t * t) + p[3] * (t * t * t);
    }
    const Vec3 b = points[segment], c = points[segment + 1];
    const Vec3 a = segment > 0 ? points[segment - 1] : b + (b - c),
               d = segment + 2 < points.size() ? points[segment + 2] : c + (c - b);
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

/// Along points at an even pace.
struct PathMotion final : Tween::Motion {
    void Begin() override {
        const Vec3 from = local ? object->LocalPosition() : object->Position();
        std::vector<Vec3> through{from};
        if (curve == Curve::Bezier) {  // the target stands first among its three, but comes last on the way
            for (size_t i = 0; i + 2 < points.size(); i += 3)
                through.insert(through.end(), {points[i + 1], points[i + 2], points[i]});
        } else {
            through.insert(through.end(), points.begin(), points.end());
        }
        if (relative)
            for (size_t i = 1; i < through.size(); ++i) through[i] += from;
        samples = {from};
        lengths = {0};
        const size_t segments = (through.size() - 1) / (curve == Curve::Bezier ? 3 : 1);
        const int steps = curve == Curve::Linear ? 1 : 24;
        for (size_t segment = 0; segment < segments; ++segment)
            for (int i = 1; i <= steps; ++i) {
                const Vec3 next = CurveAt(curve, through, segment, static_cast<float>(i) / static_cast<float>(steps));
                lengths.push_back(lengths.back() + Distance(samples.back(), next));
                samples.push_back(next);
            }
    }
    void Apply(float part, int) override {
        if (samples.size() < 2) return;
        const float along = Clamp01(part) * lengths.back();
        const auto next =
            std::clamp<ptrdiff_t>(std::upper_bound(lengths.begin(), lengths.end(), along) - lengths.begin(), 1,
                                  static_cast<ptrdiff_t>(lengths.size()) - 1);
        const size_t right = static_cast<size_t>(next), left = right - 1;
        const float gap = lengths[right] - lengths[left];
        const Vec3 now = Lerp(samples[left], samples[right], gap > 0 ? (along - lengths[left]) / gap : 1);
        local ? object->SetLocalPosition(now) : object->SetPosition(now);
    }
    SceneObject* object = nullptr;
    std::vector<Vec3> points, samples;
    std::vector<float> lengths;
    Curve curve = Curve::Linear;
    bool local = false;
};

}  // namespace

Tween MoveTo(SceneObject* object, Vec3 position, float seconds) {
    return ValueTween<Vec3>(
        object, [object] { return object->Position(); }, [object](Vec3 now) { object->SetPosition(now); }, position,
        seconds);
}
Tween MoveLocalTo(SceneObject* object, Vec3 position, float seconds) {
    return ValueTween<Vec3>(
        object, [object] { return object->LocalPosition(); }, [object](Vec3 now) { object->SetLocalPosition(now); },
        position, seconds);
}
Tween MoveAnchoredTo(SceneObject* object, Vec2 position, float seconds) {
    return ValueTween<Vec2>(
        object, [object] { return object->AnchoredPosition(); },
        [object](Vec2 now) { object->SetAnchoredPosition(now); }, position, seconds);
}
Tween MoveAxisTo(SceneObject* object, Axis axis, float value, float seconds) {
    return SpaceAxisTween(
        object, axis, value, seconds, [object] { return object->Position(); },
        [object](Vec3 now) { object->SetPosition(now); });
}
Tween MoveLocalAxisTo(SceneObject* object, Axis axis, float value, float seconds) {
    return SpaceAxisTween(
        object, axis, value, seconds, [object] { return object->LocalPosition(); },
        [object](Vec3 now) { object->SetLocalPosition(now); });
}
Tween MoveAnchoredAxisTo(SceneObject* object, Axis axis, float value, float seconds) {
    return AxisTween(
        object, axis, value, seconds, [object] { return object->AnchoredPosition(); },
        [object](Vec2 now) { object->SetAnchoredPosition(now); });
}
Tween ScaleTo(SceneObject* object, Vec3 scale, float seconds) {
    return ValueTween<Vec3>(
        object, [object] { return object->LocalScale(); }, [object](Vec3 now) { object->SetLocalScale(now); }, scale,
        seconds);
}
Tween SizeTo(SceneObject* object, Vec2 size, float seconds) {
    return ValueTween<Vec2>(
        object, [object] { return object->Size(); }, [object](Vec2 now) { object->SetSize(now); }, size, seconds);
}

Tween RotateTo(SceneObject* object, Vec3 degrees, float seconds, Turn turn) {
    if (turn == Turn::Short) return MakeFor(object, std::make_unique<TurnMotion>(object, degrees, false), seconds);
    return ValueTween<Vec3>(
        object, [object] { return object->Euler(); }, [object](Vec3 now) { object->SetEuler(now); }, degrees, seconds);
}
Tween RotateLocalTo(SceneObject* object, Vec3 degrees, float seconds, Turn turn) {
    if (turn == Turn::Short) return MakeFor(object, std::make_unique<TurnMotion>(object, degrees, true), seconds);
    return ValueTween<Vec3>(
        object, [object] { return object->LocalEuler(); }, [object](Vec3 now) { object->SetLocalEuler(now); }, degrees,
        seconds);
}
Tween TurnToFace(SceneObject* object, Vec3 point, float seconds) {
    return RotateTo(object, object ? Quat::LookRotation(point - object->Position()).EulerAngles() : Vec3(), seconds);
}

Tween MoveAlong(SceneObject* object, std::vector<Vec3> points, float seconds, Curve curve, bool local) {
    auto path = std::make_unique<PathMotion>();
    path->object = object;
    path->points = std::move(points);
    path->curve = curve;
    path->local = local;
    return MakeFor(object, std::move(path), seconds);
}

Tween PunchScale(SceneObject* object, Vec3 by, float seconds, int swings, float elasticity) {
    return Punch(object, Part::Scale, by, seconds, swings, elasticity);
}
Tween PunchPosition(SceneObject* object, Vec3 by, float seconds, int swings, float elasticity) {
    return Punch(object, Part::Position, by, seconds, swings, elasticity);
}
Tween PunchRotation(SceneObject* object, Vec3 by, float seconds, int swings, float elasticity) {
    return Punch(object, Part::Rotation, by, seconds, swings, elasticity);
}
Tween ShakePosition(SceneObject* object, float seconds, Vec3 strength, int swings) {
    return Shake(object, Part::Position, seconds, strength, swings);
}
Tween ShakeRotation(SceneObject* object, float seconds, Vec3 strength, int swings) {
    return Shake(object, Part::Rotation, seconds, strength, swings);
}

}  // namespace engine
