/*
 * Reads animation clips from JSON and sets their values on scene objects. ReadClip checks that
 * each track has keys in rising order, and Track::At relies on that when it looks for the two keys
 * around a moment. Apply then evaluates the tracks and passes each value to Set, which picks the
 * numbers that the property uses. Of several clips in one document the first owns the others, and
 * destroying it destroys them.
 */
#include "engine/anim/AnimationClip.h"

#include "engine/assets/Bundle.h"
#include "engine/base/Json.h"
#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// Values have up to four numbers, and each property reads just its own: a rotation takes x as the
// angle around z, and Active is on for anything but 0. Fill, Color and Alpha do nothing on an
// object without a fitting component.
void Set(SceneObject& object, AnimationClip::Property property, Vec4 value) {
    using Property = AnimationClip::Property;
    switch (property) {
        case Property::Position: return object.SetAnchoredPosition({value.x, value.y});
        case Property::Size: return object.SetSize({value.x, value.y});
        case Property::Scale: return object.SetLocalScale(Vec3(value.x, value.y, 1));
        case Property::Rotation: return object.SetLocalEuler({0, 0, value.x});
        case Property::Active: return object.SetActive(value.x != 0);
        case Property::Fill:
            if (auto* image = object.Get<Image>()) image->SetAmount(value.x);
            return;
        case Property::Color:
            if (auto* graphic = object.Get<Graphic>()) graphic->SetColor({value.x, value.y, value.z, value.w});
            return;
        // A group goes first, as its alpha covers more than the object's own graphic.
        case Property::Alpha:
            if (auto* group = object.Get<AlphaGroup>())
                group->SetAlpha(value.x);
            else if (auto* graphic = object.Get<Graphic>())
                graphic->SetAlpha(value.x);
            return;
        // These have no effect here; they are listed so that the switch names them.
        case Property::Move:
        case Property::Turn:
        case Property::Grow: return;
    }
}

}  // namespace

Vec4 AnimationClip::Track::At(float seconds) const {
    // Finds the first key later than the moment, so a moment exactly on a key belongs to that key.
    const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.at > seconds; });
    // Before the first key its value holds. There must be at least one key, or this would read
    // past the end.
    if (next == keys.begin()) return next->value;
    const Key& before = *std::prev(next);
    // After the last key its value stays. Active can't be half on, so it keeps the earlier value
    // until the next key.
    if (next == keys.end() || property == Property::Active) return before.value;
    // With keys 10 at second 1 and 20 at second 3, second 1.5 is a part of 0.25, which gives 12.5
    // with linear easing. Strictly rising times keep the divisor above zero.
    const float part = EaseAt(ease, (seconds - before.at) / (next->at - before.at));
    const Vec4 &a = before.value, &b = next->value;
    return {Lerp(a.x, b.x, part), Lerp(a.y, b.y, part), Lerp(a.z, b.z, part), Lerp(a.w, b.w, part)};
}

AnimationClip::~AnimationClip() {
    for (const Ref<AnimationClip>& other : others) DestroyNow(other);
}

void AnimationClip::Apply(SceneObject& root, float seconds) const {
    for (const Track& track : tracks)
        if (!track.OfFigure())
            if (SceneObject* object = track.path.empty() ? &root : root.Find(track.path))
                Set(*object, track.property, track.At(seconds));
}

namespace {

AnimationClip* ReadClip(JsonNode root) {
    using Property = AnimationClip::Property;
    const auto need = [](bool holds, const char* what) {
        if (!holds) throw std::runtime_error(std::string("is no animation clip: ") + what);
    };
    std::vector<AnimationClip::Track> tracks;
    float length = 0;
    root["tracks"].EachItem([&](JsonNode from) {
        AnimationClip::Track track{std::string(from["path"].Text()), {}, {}, {}};
        need(ReadField(from["property"].Text("Position"), track.property), "unknown property");
        need(ReadField(from["ease"].Text("Linear"), track.ease), "unknown ease");
        from["keys"].EachItem([&](JsonNode numbers) {
            const std::vector<JsonNode> list = numbers.Items();
            need(list.size() >= 2 && list.size() <= 5, "a key is a second and one to four numbers");
            float read[5];
            // Numbers that are left out become 0, before the defaults below fill in those that
            // need something else.
            for (size_t i = 0; i < 5; ++i) read[i] = i < list.size() ? float(list[i].Double()) : 0;
            // A single number scales both ways: [0, 2] gives x = 2 and y = 2.
            if (track.property == Property::Scale && list.size() == 2) read[2] = read[1];
            // A colour of three numbers is opaque.
            if (track.property == Property::Color && list.size() == 4) read[4] = 1;
            if (track.property == Property::Grow && list.size() == 2) read[2] = read[3] = read[1];
            // Two keys at the same second are refused as well.
            need(track.keys.empty() || read[0] > track.keys.back().at, "keys out of order");
            track.keys.push_back({read[0], {read[1], read[2], read[3], read[4]}});
        });
        need(!track.keys.empty(), "a track without keys");
        // Ends as the time of the latest key over all tracks, and serves as the length if the
        // document names none.
        length = std::max(length, track.keys.back().at);
        tracks.push_back(std::move(track));
    });
    need(!tracks.empty(), "no tracks");
    // Made only after all checks, so a bad document leaves no half-filled clip behind.
    auto* clip = New<AnimationClip>();
    clip->tracks = std::move(tracks);
    clip->length = float(root["length"].Double(length));
    clip->loops = root["loops"].Bool();
    return clip;
}

}  // namespace

AnimationClip* AnimationClip::FromJson(std::string_view json) {
    JsonDocument document;
    if (std::string error; !document.Parse(json, &error)) throw std::runtime_error(error);
    const JsonNode clips = document.Root()["clips"];
    // Without a map of clips, the document itself is read as a single one.
    if (clips.Type() != JsonNode::Kind::Map) return ReadClip(document.Root());
    AnimationClip* first = nullptr;
    try {
        clips.EachMember([&](std::string_view name, JsonNode each) {
            AnimationClip* clip = ReadClip(each);
            clip->SetName(name);
            // The first clip becomes the owner, and the later ones are attached to it in document
            // order.
            if (first)
                first->others.emplace_back(clip);
            else
                first = clip;
        });
    } catch (...) {
        // Destroying the first also takes along the clips attached so far.
        DestroyNow(first);
        throw;
    }
    if (!first) throw std::runtime_error("has no clips");
    return first;
}

bool ReadField(std::string_view text, Ref<AnimationClip>& into) {
    // The first open bundle that has the name and can load it as a clip wins. If none does, the
    // target keeps its old value.
    for (Bundle* bundle : Bundle::AllOpen())
        if (bundle->Has(text))
            if (auto* clip = bundle->Load<AnimationClip>(text)) return into = clip, true;
    return false;
}

}  // namespace engine
