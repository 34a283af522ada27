#include "engine/tween/Tween.h"

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"

namespace {

struct TweenTest : testing::Test {
    TweenTest() { Clock::I().timeScale = 1; }
    ~TweenTest() override {
        Clock::I().timeScale = 1;
        Tween::Clear();
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    static void Frames(int count, float seconds = 0.1f) {
        for (int i = 0; i < count; ++i) {
            Clock::I().Advance(seconds);
            Tween::StepAll();
            FreeDestroyedObjects();
        }
    }
    float value = 0;
    int calls = 0;
    Tween ToValue(float end, float seconds) {
        return Tween::To([this] { return value; }, [this](float now) { value = now; }, end, seconds)
            .SetEase(Ease::Linear);
    }
};

TEST_F(TweenTest, EasesBeginAndEndAtTheirEnds) {
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
        const auto ease = static_cast<Ease>(i);
        EXPECT_NEAR(EaseAt(ease, 0), 0, 1e-3) << EnumName(ease);
        EXPECT_NEAR(EaseAt(ease, 1), 1, 1e-3) << EnumName(ease);
        if (EnumName(ease).starts_with("InOut")) EXPECT_NEAR(EaseAt(ease, 0.5f), 0.5f, 1e-3) << EnumName(ease);
    }
    struct Case {
        Ease ease;
        float at, value;
    };
    for (const Case& c :
         {Case{Ease::OutQuad, 0.5f, 0.75f}, Case{Ease::InQuad, 0.5f, 0.25f}, Case{Ease::InCubic, 0.5f, 0.125f},
          Case{Ease::OutBack, 0.5f, 1.0877f}, Case{Ease::InBack, 0.5f, -0.0877f}, Case{Ease::OutBounce, 0.5f, 0.7656f}})
        EXPECT_NEAR(EaseAt(c.ease, c.at), c.value, 1e-3) << EnumName(c.ease);
}

TEST_F(TweenTest, RunsOverItsTime) {
    value = 1;
    Tween tween = ToValue(11, 1).OnComplete([this] { ++calls; });
    Frames(5);
    EXPECT_NEAR(value, 6, 1e-4);
    EXPECT_TRUE(tween.Playing());
    Frames(5);
    EXPECT_EQ(value, 11);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(tween.Alive());
    Frames(3);
    EXPECT_EQ(calls, 1);

    Tween::To([this] { return value; }, [this](float now) { value = now; }, 21, 1);
    Frames(5);
    EXPECT_NEAR(value, 18.5f, 1e-4) << "out-quad where no ease is set";
}

TEST_F(TweenTest, HintsRestWhileNobodyIsThere) {
    Input::Wake();
    ToValue(10, 1).SetLoops(-1, Loop::Yoyo).SetRest(5);
    Frames(45);
    EXPECT_NEAR(value, 5, 1e-3);
    Frames(30);
    EXPECT_EQ(value, 0) << "between two rounds";
    Input::Wake();
    Frames(5);
    EXPECT_NEAR(value, 5, 1e-3);
}

TEST_F(TweenTest, ReadsItsStartWhenItBegins) {
    Tween tween = ToValue(10, 1).SetDelay(0.5f).OnBegin([this] { value = 4; });
    Frames(4);
    EXPECT_EQ(value, 0);
    value = 2;
    Frames(6);
    EXPECT_NEAR(value, 7, 1e-4);
    tween.Stop();

    value = 0;
    ToValue(5, 1).SetRelative();
    value = 3;
    Frames(10);
    EXPECT_EQ(value, 8);

    value = 6;
    ToValue(0, 1).SetFrom();
    EXPECT_EQ(value, 0) << "jumps at once";
    Frames(5);
    EXPECT_NEAR(value, 3, 1e-4);
    Frames(5);
    EXPECT_EQ(value, 6);
}

TEST_F(TweenTest, Loops) {
    struct Case {
        const char* shows;
        int count;
        Loop loop;
        std::vector<float> after;  // each half second
    };
    for (const Case& c : {Case{"again", 2, Loop::Restart, {5, 0, 5, 10, 10}},
                          Case{"back and forth", 3, Loop::Yoyo, {5, 10, 5, 0, 5, 10}},
                          Case{"adding up", 2, Loop::Add, {5, 10, 15, 20, 20}},
                          Case{"endless", -1, Loop::Add, {5, 10, 15, 20, 25, 30, 35}}}) {
        value = 0;
        calls = 0;
        Tween tween = ToValue(10, 1).SetLoops(c.count, c.loop).OnLoop([this] { ++calls; });
        for (const float expected : c.after) {
            Frames(2, 0.25f);
            EXPECT_NEAR(value, expected, 1e-4) << c.shows;
        }
        EXPECT_EQ(calls, c.count < 0 ? 3 : c.count - 1) << c.shows;
        EXPECT_EQ(tween.Alive(), c.count < 0) << c.shows;
        tween.Stop();
    }
}

TEST_F(TweenTest, CompletesOnceWhenItsOwnSetterAsksForIt) {
    int ends = 0;
    Tween tween;
    float value = 0;
    tween = Tween::To([&] { return value; }, [&](float now) { value = now, tween.Complete(); }, 5, 1).OnComplete([&] {
        ++ends;
    });
    Clock::I().Advance(0.1f);
    Clock::I().Advance(0.1f);
    Tween::StepAll();
    EXPECT_EQ(value, 5);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, StopAndComplete) {
    struct Case {
        const char* shows;
        int loops;
        bool complete;
        float value;
        int calls;
    };
    for (const Case& c :
         {Case{"stop leaves the value", 1, false, 3, 0}, Case{"complete jumps to the end", 1, true, 10, 1},
          Case{"to the end of all rounds", 2, true, 20, 1}, Case{"an endless one only stops", -1, true, 3, 0}}) {
        value = 0;
        calls = 0;
        Tween tween = ToValue(10, 1).SetLoops(c.loops, Loop::Add).OnComplete([this] { ++calls; });
        Frames(3);
        c.complete ? tween.Complete() : tween.Stop();
        EXPECT_NEAR(value, c.value, 1e-4) << c.shows;
        EXPECT_EQ(calls, c.calls) << c.shows;
        tween.Complete();
        Frames(3);
        EXPECT_NEAR(value, c.value, 1e-4) << c.shows;
        EXPECT_EQ(calls, c.calls) << c.shows;
    }
}

TEST_F(TweenTest, CallbacksMayEndTheirOwnTween) {
    Tween tween;
    const auto completed = [&] { ++calls, tween.Complete(), tween.Stop(); };
    struct Case {
        const char* shows;
        std::function<void()> act;
        int completions;
        float value;
    };
    for (const Case& c : {Case{"stop", [&] { tween.Stop(); }, 0, 1}, Case{"complete", [&] { tween.Complete(); }, 1, 10},
                          Case{"let go", [&] { tween = {}; }, 1, 10}, Case{"throw", [] { throw 1; }, 1, 10}}) {
        value = 0;
        calls = 0;
        bool acted = false;
        tween = ToValue(10, 1).OnComplete(completed).OnStep([&, act = c.act] {
            if (value > 0 && !std::exchange(acted, true)) act();
        });
        Frames(12);
        EXPECT_EQ(calls, c.completions) << c.shows;
        EXPECT_NEAR(value, c.value, 1e-4) << c.shows;
    }
    EXPECT_EQ(Tween::RunningCount(), 0u);
}

TEST_F(TweenTest, EndsSilentlyWithTargetOrOwner) {
    SceneObject* target = SceneObject::Make("target");
    SceneObject* owner = SceneObject::Make("owner");
    Scope scope;
    MoveTo(target, {1, 0, 0}, 1).OnComplete([this] { ++calls; });
    ToValue(10, 1).Under(owner).OnComplete([this] { ++calls; });
    ToValue(10, 1).Under(scope).OnComplete([this] { ++calls; });
    Frames(2);
    Destroy(target);
    DestroyNow(owner);
    scope.End();
    const float left = value;
    Frames(12);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(value, left);
    EXPECT_EQ(Tween::RunningCount(), 0u);

    SceneObject* other = SceneObject::Make("other");
    MoveTo(other, {1, 0, 0}, 1).OnComplete([this] { ++calls; });
    ToValue(10, 1).Under(other).SetLoops(-1).OnComplete([this] { ++calls; });
    Tween stays = ScaleTo(target = SceneObject::Make("stays"), 2, 1);
    Tween::StopAll(other, true);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(other->Position(), Vec3(1, 0, 0));
    EXPECT_EQ(Tween::RunningCount(), 1u);
    EXPECT_TRUE(stays.Playing());
}

TEST_F(TweenTest, OverlappingOnesRunInTheOrderOfMaking) {
    ToValue(10, 1);
    ToValue(-10, 0.5f);
    Frames(5);
    EXPECT_NEAR(value, -10, 1e-4);
    Frames(5);
    EXPECT_NEAR(value, 10, 1e-4);

    // One made by another's callback begins in the next frame.
    value = 0;
    Tween::Call([this] { ToValue(10, 1); }, 0.1f);
    Frames(1);
    EXPECT_EQ(value, 0);
    Frames(1);
    EXPECT_NEAR(value, 1, 1e-4);
}

TEST_F(TweenTest, TimeScale) {
    float other = 0;
    ToValue(10, 1);
    Tween::Run([&](float part) { other = part; }, 1).SetEase(Ease::Linear).SetUnscaled();
    Clock::I().timeScale = 0;
    Frames(5);
    EXPECT_EQ(value, 0);
    EXPECT_NEAR(other, 0.5f, 1e-4);
    Clock::I().timeScale = 2;
    Frames(2);
    EXPECT_NEAR(value, 4, 1e-4);
}

TEST_F(TweenTest, KeptOnesRunAgain) {
    Tween tween = ToValue(10, 1).SetKept().OnComplete([this] { ++calls; });
    Frames(10);
    EXPECT_TRUE(tween.Alive() && !tween.Playing());
    Frames(3);
    tween.Restart();
    EXPECT_EQ(value, 0);
    Frames(5);
    EXPECT_NEAR(value, 5, 1e-4);
    tween.ChangeEnd(25);
    Frames(5);
    EXPECT_NEAR(value, 15, 1e-4);
    tween.Pause();
    Frames(5);
    tween.Play();
    Frames(5);
    EXPECT_NEAR(value, 25, 1e-4);
    EXPECT_EQ(calls, 2);
    tween.ChangeEnd(0);
    tween.Restart();
    Frames(5);
    EXPECT_NEAR(value, 12.5f, 1e-4);
}

Routine AwaitTween(Tween tween, int& calls) {
    co_await tween;
    ++calls;
}

TEST_F(TweenTest, CanBeAwaited) {
    Scope scope;
    Tween stopped = ToValue(1, 10);
    scope.Start(AwaitTween(ToValue(1, 0.2f), calls));
    scope.Start(AwaitTween(stopped, calls));
    scope.Start(AwaitTween({}, calls));
    const auto frame = [] { Frames(1), RoutineScheduler::StepFrame(); };
    frame();
    EXPECT_EQ(calls, 1);
    frame(), frame();
    EXPECT_EQ(calls, 2);
    stopped.Stop();
    frame();
    EXPECT_EQ(calls, 3);
}

TEST_F(TweenTest, Sequences) {
    std::string told;
    const auto tell = [&](const char* word) { return [&told, word] { told += word; }; };
    float other = 0;
    const auto build = [&] {
        value = other = 0;
        told.clear();
        Sequence sequence;
        sequence.AppendCall(tell("a"))
            .Append(ToValue(10, 1).OnComplete(tell("b")))
            .Join(Tween::Run([&](float part) { other = part; }, 0.5f).SetEase(Ease::Linear))
            .AppendWait(0.5f)
            .Append(ToValue(0, 0.5f))
            .InsertCall(0.5f, tell("c"))
            .AppendCall(tell("d"));
        sequence.OnComplete(tell("."));
        return sequence;
    };
    Sequence once = build();
    Frames(1, 0.25f);
    EXPECT_NEAR(value, 2.5f, 1e-4);
    EXPECT_NEAR(other, 0.5f, 1e-4);
    Frames(4, 0.25f);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(told, "acb");
    Frames(2, 0.25f);
    EXPECT_NEAR(value, 5, 1e-4) << "a later one reads its start when its turn comes";
    Frames(2, 0.25f);
    EXPECT_EQ(told, "acbd.");

    Sequence jumped = build();
    Frames(1, 5);
    EXPECT_EQ(told, "abcd.") << "in one long frame by their beginnings";
    EXPECT_EQ(value, 0);

    Sequence completed = build();
    Frames(1, 0.25f);
    completed.Complete();
    EXPECT_EQ(told, "a.") << "the calls inside are left out";
    EXPECT_EQ(value, 0);

    Sequence twice = build();
    twice.SetLoops(2);
    Frames(10, 0.25f);
    EXPECT_EQ(told, "acbdac") << "from the beginning again";
    EXPECT_NEAR(value, 5, 1e-4);
    Frames(6, 0.25f);
    EXPECT_EQ(told, "acbdacbd.");

    Sequence swinging = build();
    swinging.SetLoops(2, Loop::Yoyo);
    Frames(14, 0.25f);
    EXPECT_NEAR(value, 5, 1e-4);
    Frames(2, 0.25f);
    EXPECT_EQ(value, 0);

    told.clear();
    Sequence empty;
    empty.OnComplete(tell("empty"));
    Frames(1);
    EXPECT_EQ(told, "empty");
    EXPECT_EQ(Tween::RunningCount(), 0u);
}

TEST_F(TweenTest, AStoppedSequenceCallsNothingMore) {
    std::string told;
    const auto tell = [&](const char* word) { return [&told, word] { told += word; }; };
    SceneObject* owner = nullptr;
    Sequence outer;
    struct Case {
        const char* shows;
        std::function<void()> act;
    };
    for (const Case& c :
         {Case{"stopped", [&] { outer.Stop(); }}, Case{"its owner destroyed", [&] { DestroyNow(owner); }}})
        for (const bool inside : {false, true}) {
            told.clear();
            owner = SceneObject::Make("owner");
            Sequence steps;
            steps.AppendCall(tell("a")).AppendCall(c.act).AppendCall(tell("b")).Append(ToValue(1, 0.1f));
            outer = steps;
            if (inside) outer = Sequence(), outer.Append(steps).AppendCall(tell("c"));
            outer.OnComplete(tell("."));
            outer.Under(owner);
            value = 0;
            Frames(2, 1);  // all of it is due in one frame
            EXPECT_EQ(told, "a") << c.shows << (inside ? " from a sequence inside" : "");
            EXPECT_EQ(value, 0) << c.shows;
        }
}

TEST_F(TweenTest, ATargetMayGoInTheLastStepOrBeforeTheTweenIsMade) {
    SceneObject* target = SceneObject::Make("target");
    MoveTo(target, {1, 0, 0}, 0.1f)
        .OnStep([&] {
            if (target->Position() == Vec3(1, 0, 0)) DestroyNow(target);
        })
        .OnComplete([this] { ++calls; });
    Frames(3);
    EXPECT_EQ(calls, 0);

    LogCapture log;
    SceneObject* none = nullptr;
    const Tween made[] = {MoveTo(none, {}, 0.1f),     RotateTo(none, {}, 0.1f),
                          ScaleTo(none, 1, 0.1f),     MoveAnchoredAxisTo(none, Axis::X, 1, 0.1f),
                          PunchScale(none, {}, 0.1f), MoveAlong(none, {{}, {}}, 0.1f)};
    Frames(3);
    EXPECT_EQ(log.Count("Nothing to tween"), int(std::size(made)));
    EXPECT_EQ(Tween::RunningCount(), 0u);
}

TEST_F(TweenTest, ObjectsMove) {
    SceneObject* object = SceneObject::Make("object");
    struct Case {
        const char* shows;
        std::function<Tween()> make;
        std::function<Vec3()> read;
        Vec3 half, end;
    };
    const auto place = [&] { return object->Position(); };
    const auto turned = [&] { return object->Euler(); };
    const auto scaled = [&] { return object->LocalScale(); };
    for (const Case& c :
         {Case{"move",
               [&] {
                   return MoveTo(object, {2, 4, 6}, 1);
               },
               place,
               {1, 2, 3},
               {2, 4, 6}},
          Case{"one axis", [&] { return MoveLocalAxisTo(object, Axis::Z, 4, 1); }, place, {0, 0, 2}, {0, 0, 4}},
          Case{"turn the short way",
               [&] {
                   return RotateTo(object, {0, 0, 300}, 1);
               },
               turned,
               {0, 0, 330},
               {0, 0, 300}},
          Case{"turn to face",
               [&] { return TurnToFace(object, object->Position() + Vec3(5, 0, 0), 1); },
               turned,
               {0, 45, 0},
               {0, 90, 0}},
          Case{"turn as given",
               [&] {
                   return RotateTo(object, {0, 0, 300}, 1, Turn::Full);
               },
               turned,
               {0, 0, 150},
               {0, 0, 300}},
          Case{"full turns",
               [&] {
                   return RotateLocalTo(object, {0, 0, 540}, 1, Turn::Full);
               },
               turned,
               {0, 0, 270},
               {0, 0, 180}},
          Case{"scale", [&] { return ScaleTo(object, 3, 1); }, scaled, {2, 2, 2}, {3, 3, 3}},
          Case{"line through points",
               [&] {
                   return MoveAlong(object, {{1, 0, 0}, {1, 3, 0}}, 1, Curve::Linear);
               },
               place,
               {1, 1, 0},
               {1, 3, 0}},
          Case{"smooth line",
               [&] {
                   return MoveAlong(object, {{2, 0, 0}, {4, 0, 0}}, 1);
               },
               place,
               {2, 0, 0},
               {4, 0, 0}},
          Case{"bezier",
               [&] {
                   return MoveAlong(object, {{2, 0, 0}, {0, 2, 0}, {2, 2, 0}}, 1, Curve::Bezier);
               },
               place,
               {1, 1.5f, 0},
               {2, 0, 0}},
          Case{"punch comes back",
               [&] {
                   return PunchScale(object, {1, 1, 1}, 1, 1);
               },
               scaled,
               {2, 2, 2},
               {1, 1, 1}}}) {
        object->SetPosition({});
        object->SetEuler({});
        object->SetLocalScale(1);
        c.make().SetEase(Ease::Linear);
        Frames(2, 0.25f);
        EXPECT_LT(Distance(c.read(), c.half), 0.01f)
            << c.shows << " " << c.read().x << " " << c.read().y << " " << c.read().z;
        Frames(2, 0.25f);
        EXPECT_LT(Distance(c.read(), c.end), 0.001f) << c.shows;
    }
    object->SetPosition({1, 2, 3});
    ShakePosition(object, 1, {1, 1, 0});
    Frames(3);
    EXPECT_NE(object->Position(), Vec3(1, 2, 3));
    EXPECT_NEAR(object->Position().z, 3, 1e-5);
    Frames(8);
    EXPECT_EQ(object->Position(), Vec3(1, 2, 3));
}

}  // namespace
