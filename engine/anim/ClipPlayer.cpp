#include "engine/anim/ClipPlayer.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

/// Calls `visit` for all clips until it answers true.
template <class F>
void Search(const std::vector<Ref<AnimationClip>>& clips, F&& visit) {
    for (const Ref<AnimationClip>& clip : clips) {
        if (!clip) continue;
        if (visit(*clip)) return;
        for (const Ref<AnimationClip>& other : clip->others)
            if (other && visit(*other)) return;
    }
}

}  // namespace

AnimationClip* ClipPlayer::Find(std::string_view name) const {
    AnimationClip* found = nullptr;
    Search(clips, [&](AnimationClip& clip) {
        const bool fits = name.empty() || clip.Name() == name;
        if (fits) found = &clip;
        return fits;
    });
    return found;
}

AnimationClip* ClipPlayer::PickVariant() const {
    AnimationClip* picked = nullptr;
    int seen = 0;
    const std::string& name = playing->Name();
    Search(clips, [&](AnimationClip& clip) {
        const bool variant =
            clip.Name().size() > name.size() && StartsWith(clip.Name(), name) && clip.Name()[name.size()] == '.';
        if (variant && Random::I().Range(0, seen++) == 0) picked = &clip;
        return false;
    });
    return picked;
}

void ClipPlayer::Begin(AnimationClip* clip, float at) {
    playing = shown = clip;
    time = at;
    if (!clip) return;
    pose.Begin(blend);
    if (varied && clip->loops) time += Random::I().Range(0.f, clip->length);
    Show(time, 0);
}

void ClipPlayer::Show(float at, float delta) {
    shown->Apply(*Owner(), at);
    pose.Show(*Owner(), *shown, at, delta);
}

bool ClipPlayer::Play(std::string_view name) {
    AnimationClip* clip = Find(name);
    queued.clear();
    Begin(clip, 0);
    return clip != nullptr;
}

bool ClipPlayer::PlayQueued(std::string_view name) {
    if (!playing) return Play(name);
    AnimationClip* clip = Find(name);
    if (clip) queued.emplace_back(clip);
    return clip != nullptr;
}

void ClipPlayer::Stop() {
    playing = nullptr;
    queued.clear();
}

bool ClipPlayer::Playing(std::string_view name) const { return playing && (name.empty() || playing->Name() == name); }

float ClipPlayer::Length(std::string_view name) const {
    const AnimationClip* clip = Find(name);
    return clip ? clip->length : 0;
}

void ClipPlayer::Sample(std::string_view name, float seconds) {
    AnimationClip* clip = Find(name);
    if (!clip) return;
    clip->Apply(*Owner(), seconds);
    pose.Begin(0);
    pose.Show(*Owner(), *clip, seconds, 0);
}

void ClipPlayer::OnEnabled() {
    pace = varied ? Random::I().Range(0.92f, 1.08f) : 1;
    if (playsAtOnce) Play();
}

void ClipPlayer::OnUpdate() {
    if (!playing || !shown) return;
    const float alive = rest > 0 && playing->loops ? Input::Pace(rest) : 1;
    const float delta = (unscaled ? Clock::I().unscaledDelta : Clock::I().delta) * speed * pace * alive;
    if (delta == 0) return;
    time += delta;
    AnimationClip* clip = playing.Get();
    if (clip->loops && queued.empty() && clip->length > 0) {
        if (time >= shown->length) {
            time = shown->length > 0 ? std::fmod(time, shown->length) : 0;
            AnimationClip* variant = varied && shown == clip && Random::I().Chance(0.3f) ? PickVariant() : nullptr;
            AnimationClip* next = variant ? variant : clip;
            if (shown != next) pose.Begin(blend);
            shown = next;
        }
        return Show(time, delta);
    }
    Show(std::min(time, shown->length), delta);
    if (time < shown->length) return;
    // The rest of the frame belongs to the next clip. A listener may start another one itself.
    const float over = time - shown->length;
    while (!queued.empty() && !queued.front()) queued.pop_front();
    AnimationClip* next = queued.empty() ? nullptr : queued.front().Get();
    if (!queued.empty()) queued.pop_front();
    Begin(next, over);
    ended(clip->Name());
}

void ClipStates::Trigger(const std::string& name) {
    numbers[name] = 1;
    triggers.push_back(name);
}

float ClipStates::Number(const std::string& name) const {
    const float* found = numbers.Find(name);
    return found ? *found : 0;
}

void ClipStates::SetState(const std::string& name) {
    state = name;
    if (auto* player = Owner()->Get<ClipPlayer>()) player->Play(name);
}

void ClipStates::OnEnabled() {
    if (!states.empty()) SetState(states.front());
}

bool ClipStates::Holds(const Condition& condition) const {
    const float number = Number(condition.name);
    switch (condition.test) {
        case Condition::Test::IsOn: return number != 0;
        case Condition::Test::IsOff: return number == 0;
        case Condition::Test::Above: return number > condition.number;
        case Condition::Test::Below: return number < condition.number;
        case Condition::Test::Equals: return number == condition.number;
    }
    return false;
}

/// "Wait > Walk: walk, speed > 2"
bool ReadField(std::string_view text, ClipStates::Change& into) {
    using Test = ClipStates::Condition::Test;
    const std::string_view places = text.substr(0, text.find(':'));
    const size_t arrow = places.find('>');
    if (arrow == std::string_view::npos) return false;
    ClipStates::Change change;
    change.from = Trim(places.substr(0, arrow)), change.to = Trim(places.substr(arrow + 1));
    if (change.from.empty() || change.to.empty()) return false;
    if (change.from == "*") change.from.clear();
    if (places.size() < text.size())
        for (const std::string& each : Split(text.substr(places.size() + 1), ',')) {
            const std::string_view words = Trim(each);
            if (words == "end") {
                change.atEnd = true;
                continue;
            }
            ClipStates::Condition condition;
            const size_t sign = words.find_first_of("<>=");
            if (sign != std::string_view::npos) {
                condition.name = Trim(words.substr(0, sign));
                condition.test = words[sign] == '<' ? Test::Below : words[sign] == '>' ? Test::Above : Test::Equals;
                if (!ReadField(Trim(words.substr(sign + 1)), condition.number)) return false;
            } else {
                const bool off = words.starts_with('!');
                condition.name = words.substr(off);
                condition.test = off ? Test::IsOff : Test::IsOn;
            }
            if (condition.name.empty()) return false;
            change.conditions.push_back(std::move(condition));
        }
    into = std::move(change);
    return true;
}

void ClipStates::OnUpdate() {
    const auto plays = [this] {
        const auto* player = Owner()->Get<ClipPlayer>();
        return player && player->Playing(state);
    };
    for (const Change& change : changes) {
        const bool stays = change.to == state;
        if (!change.from.empty() && (change.from != state || stays)) continue;
        if (change.atEnd && plays()) continue;
        if (!std::all_of(change.conditions.begin(), change.conditions.end(),
                         [this](const Condition& each) { return Holds(each); }))
            continue;
        if (stays) return;
        for (const Condition& used : change.conditions)
            if (std::erase(triggers, used.name) > 0) numbers[used.name] = 0;
        return SetState(change.to);
    }
}

}  // namespace engine
