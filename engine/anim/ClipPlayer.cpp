#include "engine/anim/ClipPlayer.h"

#include "engine/scene/SceneObject.h"

namespace engine {

AnimationClip* ClipPlayer::Find(std::string_view name) const {
    for (const Ref<AnimationClip>& clip : clips)
        if (clip && (name.empty() || clip->Name() == name)) return clip.Get();
    return nullptr;
}

bool ClipPlayer::Play(std::string_view name) {
    AnimationClip* clip = Find(name);
    queued.clear();
    playing = clip;
    time = 0;
    if (clip) clip->Apply(*Owner(), 0);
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
    if (const AnimationClip* clip = Find(name)) clip->Apply(*Owner(), seconds);
}

void ClipPlayer::OnEnabled() {
    if (playsAtOnce) Play();
}

void ClipPlayer::OnUpdate() {
    if (!playing) return;
    time += (unscaled ? Clock::I().unscaledDelta : Clock::I().delta) * speed;
    AnimationClip* clip = playing.Get();
    if (clip->loops && queued.empty() && clip->length > 0) {
        time = std::fmod(time, clip->length);
        return clip->Apply(*Owner(), time);
    }
    clip->Apply(*Owner(), std::min(time, clip->length));
    if (time < clip->length) return;
    // The rest of the frame belongs to the next clip. A listener may start another one itself.
    const float over = time - clip->length;
    while (!queued.empty() && !queued.front()) queued.pop_front();
    playing = queued.empty() ? nullptr : queued.front();
    if (!queued.empty()) queued.pop_front();
    time = over;
    if (playing) playing->Apply(*Owner(), time);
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
    const auto* player = Owner()->Get<ClipPlayer>();
    for (const Change& change : changes) {
        if ((!change.from.empty() && change.from != state) || change.to == state) continue;
        if (change.atEnd && player && player->Playing(state)) continue;
        if (!std::all_of(change.conditions.begin(), change.conditions.end(), [this](const Condition& each) { return Holds(each); })) continue;
        for (const Condition& used : change.conditions)
            if (std::erase(triggers, used.name) > 0) numbers[used.name] = 0;
        return SetState(change.to);
    }
}

}  // namespace engine
