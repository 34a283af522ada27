#pragma once
#include <deque>

#include "engine/anim/AnimationClip.h"
#include "engine/anim/Pose.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays clips on its object, one at a time. A clip that goes on and on may have variants, "Wait.Yawn" for "Wait":
/// `varied` players show one now and then instead.
class ClipPlayer : public Component {
public:
    std::vector<Ref<AnimationClip>> clips;  // by name; the first is the default one
    bool playsAtOnce = true;                // the default clip, whenever it is switched on
    bool unscaled = false;
    float speed = 1;
    float blend = 0;      // seconds in which the parts of a figure pass from one clip to the next
    float rest = 0;       // seconds after the last touch until an endless clip stands still; 0: never
    bool varied = false;  // for one of many: begins anywhere in its clip, a little faster or slower than the others
    FIELDS(clips, playsAtOnce, unscaled, speed, blend, rest, varied)

    /// From the beginning; what is queued is dropped. False when there is no such clip.
    bool Play(std::string_view name = {});
    /// After what plays now; at once when nothing does.
    bool PlayQueued(std::string_view name);
    /// Leaves everything as it stands.
    void Stop();
    bool Playing(std::string_view name = {}) const;
    /// Seconds; 0 for a clip that isn't there.
    float Length(std::string_view name = {}) const;
    /// Shows the clip as it is at that second, without playing it.
    void Sample(std::string_view name, float seconds);
    /// A clip has run to its end; with its name.
    Event<std::string> ended;

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }
    void OnUpdate() override;

private:
    AnimationClip* Find(std::string_view name) const;
    AnimationClip* PickVariant() const;
    void Begin(AnimationClip* clip, float at);
    void Show(float at, float delta);
    Ref<AnimationClip> playing, shown;  // shown: that one or a variant of it
    std::deque<Ref<AnimationClip>> queued;
    Pose pose;
    float time = 0, pace = 1;
};

/// Chooses the clip to play by flags and numbers that the game sets.
class ClipStates : public Component {
public:
    struct Condition {
        std::string name;
        enum class Test : int { IsOn, IsOff, Above, Below, Equals } test = Test::IsOn;
        float number = 0;
    };
    struct Change {
        std::string from, to;               // "" from: any state
        std::vector<Condition> conditions;  // all must hold
        bool atEnd = false;                 // only once the clip has run to its end
    };
    std::vector<std::string> states;  // each named like its clip; the first is where it begins
    std::vector<Change> changes;      // the first that fits is taken; one from any state to this one keeps it here
    /// In a template: changes="Wait > Walk: walk | Walk > Wait: !walk | * > Angry: hit, force > 2 | Wave > Wait: end"
    FIELDS(states, changes)

    void SetFlag(const std::string& name, bool on = true) { numbers[name] = on; }
    bool Flag(const std::string& name) const { return Number(name) != 0; }
    /// On until a change has used it.
    void Trigger(const std::string& name);
    void SetNumber(const std::string& name, float number) { numbers[name] = number; }
    float Number(const std::string& name) const;
    const std::string& State() const { return state; }
    /// At once, whatever the changes say.
    void SetState(const std::string& name);
    /// Flags and numbers of another one, for a figure that takes its place.
    void TakeNumbers(const ClipStates& from) { numbers = from.numbers; }

    void OnEnabled() override;
    void OnUpdate() override;

private:
    bool Holds(const Condition& condition) const;
    OrderedMap<std::string, float> numbers;
    std::vector<std::string> triggers;
    std::string state;
};
bool ReadField(std::string_view text, ClipStates::Change& into);

}  // namespace engine
