#include "engine/base/Routine.h"

namespace {

struct RoutineTest : testing::Test {
    ~RoutineTest() override {
        scope.End();
        Clock::I().timeScale = 1;
        EXPECT_EQ(RoutineScheduler::WaitingCount(), 0u);
    }
    static void Frame(float seconds = 0.1f) {
        Clock::I().Advance(seconds);
        RoutineScheduler::StepFrame();
        RoutineScheduler::StepEndOfFrame();
    }
    std::string Told() { return std::exchange(told, {}); }

    /// Tells of its end, also when it is stopped.
    struct Guard {
        std::string& told;
        std::string word;
        ~Guard() { told += "~" + word + " "; }
    };
    Routine Steps(std::string word) {
        const Guard guard{told, word};
        for (int i = 0;; ++i) {
            told += word + std::to_string(i) + " ";
            co_await NextFrame();
        }
    }
    Routine After(double seconds, bool real) {
        co_await (real ? RealSeconds(seconds) : Seconds(seconds));
        told += real ? "real " : "scaled ";
    }
    Task<std::string> Inner(std::string word, bool fails) {
        const Guard guard{told, word};
        co_await NextFrame();
        if (fails) throw std::runtime_error("inner failed");
        co_return word + "!";
    }
    Routine Outer(bool fails) {
        const Guard guard{told, "outer"};
        try {
            told += co_await Inner("inner", fails) + " ";
        } catch (const std::exception& error) {
            told += std::string("caught ") + error.what() + " ";
        }
        co_await Inner("again", fails);
        told += "end ";
    }
    Routine UntilTrue(std::function<bool()> condition) {
        co_await Until(std::move(condition));
        told += "true ";
    }
    Routine Phases() {
        co_await EndOfFrame();
        told += "end1 ";
        co_await EndOfFrame();
        told += "end2 ";
        co_await NextFrame();
        told += "next ";
    }
    Routine Awaiting(Later<int> later, std::string word) {
        const int value = co_await later;
        told += word + std::to_string(value) + " ";
    }
    Routine Condition(bool& ready) {
        try {
            co_await Until([&ready] {
                if (ready) throw std::runtime_error("condition");
                return false;
            });
        } catch (const std::exception& error) {
            told += error.what();
        }
    }
    Routine StopsItself() {
        const Guard guard{told, "self"};
        co_await NextFrame();
        handle.Stop();
        told += "still runs ";
        co_await NextFrame();
        told += "never ";
    }

    Scope scope;
    RoutineHandle handle;
    std::string told;
};

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWait) {
    handle = scope.Start(Steps("a"));
    EXPECT_EQ(Told(), "a0 ");
    Frame();
    scope.Start(Steps("b"));
    Frame();
    EXPECT_EQ(Told(), "a1 b0 a2 b1 ");
    handle.Stop();
    handle.Stop();
    EXPECT_EQ(Told(), "~a ");
    EXPECT_FALSE(handle.Running());
    Frame();
    scope.End();
    EXPECT_EQ(Told(), "b2 ~b ");
}

TEST_F(RoutineTest, StoppingItselfEndsAtTheNextWait) {
    handle = scope.Start(StopsItself());
    Frame();
    Frame();
    EXPECT_EQ(Told(), "still runs ~self ");
}

TEST_F(RoutineTest, WaitsForTime) {
    scope.Start(After(0.25, false));
    scope.Start(After(0.25, true));
    Clock::I().timeScale = 0.5f;
    Frame(), Frame();
    EXPECT_EQ(Told(), "");
    Frame();
    EXPECT_EQ(Told(), "real ");
    Clock::I().timeScale = 0;
    Frame(5);
    EXPECT_EQ(Told(), "");
    Clock::I().timeScale = 1;
    Frame(), Frame();
    EXPECT_EQ(Told(), "scaled ");
}

TEST_F(RoutineTest, EndOfFrame) {
    scope.Start(Phases());
    Frame();
    EXPECT_EQ(Told(), "end1 ");
    Frame();
    EXPECT_EQ(Told(), "end2 ");
    Frame();
    EXPECT_EQ(Told(), "next ");
}

TEST_F(RoutineTest, AwaitsOthersAndTheirErrors) {
    scope.Start(Outer(false));
    Frame();
    EXPECT_EQ(Told(), "~inner inner! ");
    Frame();
    EXPECT_EQ(Told(), "~again end ~outer ");

    LogCapture log;
    scope.Start(Outer(true));
    Frame(), Frame();
    EXPECT_EQ(Told(), "~inner caught inner failed ~again ~outer ");
    EXPECT_TRUE(log.Has("routine: std.runtime_error: inner failed")) << "one that nobody catches is logged";

    scope.Start(Outer(false));
    scope.End();
    EXPECT_EQ(Told(), "~inner ~outer ") << "stopping ends what it awaits, too";
}

TEST_F(RoutineTest, AResultThatArrivesLater) {
    Later<int> later;
    scope.Start(Awaiting(later, "a"));
    scope.Start(Awaiting(later, "b"));
    handle = scope.Start(Awaiting(later, "stopped"));
    handle.Stop();
    later.Set(5);
    later.Set(6);
    EXPECT_EQ(Told(), "a5 b5 ");
    scope.Start(Awaiting(later, "c"));
    EXPECT_EQ(Told(), "c5 ") << "already there";
}

TEST_F(RoutineTest, AConditionMayEndItsOwnRoutine) {
    const std::string word(100, 'x');
    for (const bool answer : {false, true}) {
        scope.Start(UntilTrue([this, word, answer] {
            scope.End();
            told += word;  // what it holds must still be there
            return answer;
        }));
        Frame(), Frame();
        EXPECT_EQ(Told(), word);
    }
}

TEST_F(RoutineTest, AFailingConditionArrivesInTheRoutine) {
    bool ready = false;
    scope.Start(Condition(ready));
    Frame();
    ready = true;
    Frame();
    EXPECT_EQ(Told(), "condition");
}

}  // namespace
