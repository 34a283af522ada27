#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Object.h"
#include "engine/base/Routine.h"

namespace engine {

class SceneObject;

// clang-format off
enum class Ease : int {
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce
};
// clang-format on
float EaseAt(Ease ease, float part);

enum class Loop : int { Restart, Yoyo, Add };

/// A change of a value over time, running since the frame in which it was made. Copies name the same tween; letting go
/// of them doesn't stop it.
///
/// The start value is read when the tween begins, after its delay. A tween whose target is destroyed ends silently.
/// `Stop` leaves the value and calls nothing; `Complete` jumps to the end and runs the completion once, inside the call
/// (an endless tween only stops; the calls inside a sequence are left out). Both are safe from inside the tween's own
/// callbacks.
class Tween {
public:
    Tween() = default;

    /// Calls `set` with values from `get()`, read at the beginning, to `end`.
    static Tween To(std::function<float()> get, std::function<void(float)> set, float end, float seconds);
    static Tween To(std::function<Vec2()> get, std::function<void(Vec2)> set, Vec2 end, float seconds);
    static Tween To(std::function<Vec3()> get, std::function<void(Vec3)> set, Vec3 end, float seconds);
    static Tween To(std::function<Color()> get, std::function<void(Color)> set, Color end, float seconds);
    /// Steps with the eased part from 0 to 1.
    static Tween Run(std::function<void(float)> step, float seconds);
    /// Calls once, after a time.
    static Tween Call(std::function<void()> call, float seconds);

    // To be set in the frame of making. The default ease is OutQuad.
    Tween& SetEase(Ease ease);
    Tween& SetEase(std::function<float(float)> curve);
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, Loop loop = Loop::Restart);  // -1 is endless
    /// For hints and ornaments: an endless one waits between two rounds once nobody has touched anything for so long.
    Tween& SetRest(float patience = 30);
    Tween& SetUnscaled(bool unscaled = true);
    Tween& SetPaused(bool paused = true);
    /// Stays usable when it has finished: `Restart` runs it again.
    Tween& SetKept(bool kept = true);
    /// Runs from the given end value to the current one; the value jumps at once. After `SetRelative`, if both.
    Tween& SetFrom(bool from = true);
    /// The tween adds to the current value instead of going to the end value.
    Tween& SetRelative(bool relative = true);
    /// Ends silently with this object, besides its own target.
    Tween& Under(Object* owner);
    Tween& Under(Scope& scope);
    Tween& OnBegin(std::function<void()> call);
    Tween& OnStep(std::function<void()> call);
    Tween& OnLoop(std::function<void()> call);
    Tween& OnComplete(std::function<void()> call);

    void Stop();
    void Complete();
    void Pause();
    void Play();
    void Restart();
    /// Goes to another end value from where it stands, in the full time; for a kept tween, also before a restart.
    void ChangeEnd(Vec3 end);
    void ChangeEnd(float end) { ChangeEnd(Vec3(end, 0, 0)); }
    bool Playing() const;   // not paused, not finished
    bool Alive() const;     // neither stopped nor finished for good
    float Elapsed() const;  // seconds of the current loop

    /// `co_await tween` goes on when it has completed or was stopped.
    Wait operator co_await() const;

    /// Stops all tweens that were made for this object (as target or owner).
    static void StopAll(Object* target, bool complete = false);
    /// The frame loop steps all of them, in the order of making.
    static void StepAll();
    static size_t RunningCount();
    /// Stops everything, at the end and between tests.
    static void Clear();

    struct State;
    struct Motion;
    /// For new kinds of tweens: see TweenMotion.h.
    static Tween Make(Object* target, std::unique_ptr<Motion> motion, float seconds);

private:
    friend class Sequence;
    std::shared_ptr<State> state;
};

// The usual ones. The object is the target.
Tween MoveTo(SceneObject* object, Vec3 position, float seconds);
Tween MoveLocalTo(SceneObject* object, Vec3 position, float seconds);
Tween MoveAnchoredTo(SceneObject* object, Vec2 position, float seconds);
enum class Axis : int { X, Y, Z };
Tween MoveAxisTo(SceneObject* object, Axis axis, float value, float seconds);
Tween MoveLocalAxisTo(SceneObject* object, Axis axis, float value, float seconds);
Tween MoveAnchoredAxisTo(SceneObject* object, Axis axis, float value, float seconds);
Tween ScaleTo(SceneObject* object, Vec3 scale, float seconds);
inline Tween ScaleTo(SceneObject* object, float scale, float seconds) {
    return ScaleTo(object, Vec3(scale, scale, scale), seconds);
}
Tween SizeTo(SceneObject* object, Vec2 size, float seconds);
enum class Turn : int { Short, Full };  // Full turns by the angles as given, also beyond 360
Tween RotateTo(SceneObject* object, Vec3 degrees, float seconds, Turn turn = Turn::Short);
Tween RotateLocalTo(SceneObject* object, Vec3 degrees, float seconds, Turn turn = Turn::Short);
/// To look at a point of the world, as it lies when this is called.
Tween TurnToFace(SceneObject* object, Vec3 point, float seconds);
/// Of an alpha group, else of the image or text on the object.
Tween FadeTo(SceneObject* object, float alpha, float seconds);
Tween ColorTo(SceneObject* object, Color color, float seconds);
Tween FillTo(SceneObject* image, float amount, float seconds);
Tween TypeText(SceneObject* text, std::string shown, float seconds);
/// At an even pace. Bezier: each point is followed by its two control points, for the way out and the way in.
enum class Curve : int { Linear, Bezier, CatmullRom };
Tween MoveAlong(SceneObject* object, std::vector<Vec3> points, float seconds, Curve curve = Curve::CatmullRom,
                bool local = false);
Tween PunchScale(SceneObject* object, Vec3 by, float seconds, int swings = 10, float elasticity = 1);
Tween PunchPosition(SceneObject* object, Vec3 by, float seconds, int swings = 10, float elasticity = 1);
Tween PunchRotation(SceneObject* object, Vec3 by, float seconds, int swings = 10, float elasticity = 1);
Tween ShakePosition(SceneObject* object, float seconds, Vec3 strength, int swings = 10);
Tween ShakeRotation(SceneObject* object, float seconds, Vec3 strength, int swings = 10);

/// Tweens one after another and side by side; itself a tween that can be looped, stopped, kept and awaited.
/// An empty one still completes, in the next step.
class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(Tween tween);
    Sequence& Join(Tween tween);  // beside the one appended last
    Sequence& Insert(float at, Tween tween);
    Sequence& AppendWait(float seconds);
    Sequence& AppendCall(std::function<void()> call);
    Sequence& InsertCall(float at, std::function<void()> call);
};

}  // namespace engine
