#pragma once
#include "engine/scene/SceneObject.h"

/// Plays the real app off screen, as a person would: it sees what is drawn and taps what can be tapped. The clocks are
/// its own, so that a game of minutes takes seconds and ends the same each time.
class PlayDriver {
public:
    /// Starts the app as on a new phone, with an empty data folder. Tall ones have a notch and a bar for gestures.
    explicit PlayDriver(Vec2 screen = {720, 1280});
    ~PlayDriver();
    PlayDriver(const PlayDriver&) = delete;
    bool Started() const { return started; }
    /// Ends the app as the system ends one in the background, which saves nothing, and starts it again after that time.
    bool KillAndRestart(double awaySeconds = 0);
    /// Begins again as the constructor does: nothing is left of what was played before.
    bool StartAnew();
    /// Leaves the app and starts it on another phone; one that was used before has kept its data.
    bool TakeUp(const std::string& phone);

    float frameSeconds = 1.f / 60;  // other rates must play alike
    float patience = 5;             // seconds, for what runs beside the frames
    std::function<void()> onFrame;  // after each one; may throw to leave the middle of play
    void Step(int frames = 1);
    void Wait(float seconds);
    /// Steps until it holds; false after that many seconds of the app's time, and `patience` of the day's.
    bool WaitUntil(const std::function<bool()>& condition, float seconds = 20);
    /// The same with a server that answers in the day's time: the app's clock runs ahead of it here, and would take a
    /// quick server for a slow one.
    bool WaitForServer(const std::function<bool()>& condition, float seconds = 120);
    /// Until an object of that name can be seen.
    bool WaitFor(std::string_view name, float seconds = 20);

    /// The first active object of that name, or path "GameUI/btnPause"; one that can be tapped comes before others.
    SceneObject* Find(std::string_view name) const;
    /// A point of the screen where a tap reaches the object, or nothing where it is covered or outside.
    std::optional<Vec2> PointOf(const SceneObject& object) const;
    /// False, with a log line that names what is in the way, where it can't be tapped.
    bool Tap(std::string_view name);
    /// As soon as a tap reaches it and it has come to rest: windows spring up.
    bool TapWhenReady(std::string_view name, float seconds = 20);
    /// Only if a tap reaches it now.
    bool TapIfSeen(std::string_view name);
    void TapAt(Vec2 screen);
    /// A finger that goes from one point to another within that time.
    void Drag(Vec2 from, Vec2 to, float seconds = 0.3f);
    void PressBack();
    void Type(std::string_view text);
    /// The text of that object or below it.
    std::string TextOf(std::string_view name) const;
    /// The texts and buttons that notch or gesture bar cover, by their paths.
    std::string UnderTheNotch() const;

    /// The wall clock, in milliseconds since 1970; it goes on with the frames.
    void SetClock(int64_t utcMs);
    /// How the next rewarded videos end: "watched", "closed", "failed" or "silent".
    void NextVideo(const std::string& end, float seconds = 0.5f);
    /// Writes what is seen to build/shots/<name>.png.
    bool Shot(const std::string& name);
    /// Everything logged as an error since the start.
    std::string Errors() const;

private:
    bool Start();

    const Vec2 screen;
    const std::string home;  // of all phones
    std::string folder;
    LogCapture log;
    bool started = false;
};
