#include "engine/anim/Pose.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void Pose::Begin(float seconds) {
    blend = seconds, since = 0;
    for (Part& part : parts) part.before = part.now;
}

/// For each track the part that it moves; -1 for one that moves none.
const std::vector<int>& Pose::PlacesOf(SceneObject& figure, const AnimationClip& clip) {
    if (std::erase_if(parts, [](const Part& part) { return !part.object; }) > 0) places.clear();
    for (const auto& [id, known] : places)
        if (id == clip.Id()) return known;
    std::vector<int> found;
    for (const AnimationClip::Track& track : clip.tracks) {
        SceneObject* object = !track.OfFigure() ? nullptr : track.path.empty() ? &figure : figure.Find(track.path);
        size_t place = 0;
        while (place < parts.size() && parts[place].object != object) ++place;
        if (object && place == parts.size())
            parts.push_back(
                {object, object->LocalPosition(), object->LocalScale(), object->LocalRotation(), {}, {}, {}});
        found.push_back(object ? int(place) : -1);
    }
    return places.emplace_back(clip.Id(), std::move(found)).second;
}

void Pose::Show(SceneObject& figure, const AnimationClip& clip, float seconds, float delta) {
    const std::vector<int>& where = PlacesOf(figure, clip);
    if (parts.empty()) return;
    for (Part& part : parts) part.now = {};
    for (size_t i = 0; i < where.size(); ++i) {
        if (where[i] < 0) continue;
        const Vec4 value = clip.tracks[i].At(seconds);
        const Vec3 three(value.x, value.y, value.z);
        Stand& now = parts[size_t(where[i])].now;
        switch (clip.tracks[i].property) {
            case AnimationClip::Property::Move: now.move = three; break;
            case AnimationClip::Property::Turn: now.turn = three; break;
            default: now.grow = three;
        }
    }
    since += delta;
    const float part = since < blend ? EaseAt(Ease::InOutSine, since / blend) : 1;
    for (Part& each : parts) {
        SceneObject* object = each.object.Get();
        Stand& now = each.now;
        if (part < 1) {
            now.move = Lerp(each.before.move, now.move, part);
            now.turn = Lerp(each.before.turn, now.turn, part);
            now.grow = Lerp(each.before.grow, now.grow, part);
        }
        if (now == each.shown) continue;  // whoever sits still moves nothing
        each.shown = now;
        object->SetLocalPosition(each.position + now.move);
        object->SetLocalRotation(Quat::Euler(now.turn) * each.rotation);
        object->SetLocalScale(each.scale * now.grow);
    }
}

}  // namespace engine
