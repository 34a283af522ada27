#include "framework/core/messages/MsgDispatcher.h"

using namespace GameFramework;

namespace {

struct Listener : Object {
    explicit Listener(std::string name, std::string& calls) : name(std::move(name)), calls(calls) {}
    void On(const Args& args) {
        calls += name;
        for (const Value& arg : args) calls += arg.Text();
        if (then) std::exchange(then, {})();
    }
    auto Handler() { return Bind<&Listener::On>(this); }
    std::string name;
    std::string& calls;
    std::function<void()> then;
};

class MsgDispatcherTest : public testing::Test {
protected:
    void TearDown() override { MsgDispatcher::ClearEvent(); }
    std::string Send(const Args& args = {}) {
        calls.clear();
        MsgDispatcher::SendMessage("event", args);
        return calls;
    }
    void Add(Listener& listener) { MsgDispatcher::AddEventListener("event", listener.Handler()); }
    void Remove(Listener& listener) { MsgDispatcher::RemoveEventListener("event", listener.Handler()); }

    std::string calls;
    Listener a{"a", calls}, b{"b", calls}, c{"c", calls};
};

}  // namespace

TEST_F(MsgDispatcherTest, ListenersRunInOrderAndLeaveOneByOne) {
    for (Listener* each : {&a, &b, &a}) Add(*each);
    EXPECT_EQ(Send({1}), "a1b1a1");
    Remove(a);
    EXPECT_EQ(Send(), "ab") << "the last occurrence goes first";
    Remove(a);
    Remove(a);
    Remove(b);
    EXPECT_FALSE(MsgDispatcher::HasEventListener("event"));
    EXPECT_EQ(Send(), "");
}

TEST_F(MsgDispatcherTest, ASendRunsTheListThatStoodWhenItBegan) {
    for (Listener* each : {&a, &b}) Add(*each);
    a.then = [&] { Remove(a), Remove(b), Add(c); };
    EXPECT_EQ(Send(), "ab") << "b was removed, but this send had begun";
    EXPECT_EQ(Send(), "c");
    c.then = [&] { MsgDispatcher::ClearEvent(), Add(a); };
    EXPECT_EQ(Send(), "c");
    EXPECT_EQ(Send(), "a") << "added after the clearing";
}

TEST_F(MsgDispatcherTest, AThrowingListenerEndsTheSendOnly) {
    for (Listener* each : {&a, &b}) Add(*each);
    a.then = [] { throw std::runtime_error("no"); };
    EXPECT_THROW(Send(), std::runtime_error);
    EXPECT_EQ(calls, "a");
    EXPECT_EQ(Send(), "ab");
}

TEST_F(MsgDispatcherTest, TheKeyComesLast) {
    Add(a);
    MsgDispatcher::SendMessageGetKey("event", {1, 2});
    EXPECT_EQ(calls, "a12event");
}

TEST_F(MsgDispatcherTest, ListenersOfDestroyedObjectsDontPileUp) {
    const auto held = std::make_shared<int>();
    Add(a);
    for (int window = 0; window < 1000; ++window) {
        auto* owner = New<Object>();
        MsgDispatcher::AddEventListener("event", {owner, [held] {}});
        DestroyNow(owner);
    }
    EXPECT_LT(held.use_count(), 20);
    EXPECT_EQ(Send(), "a");
    FreeDestroyedObjects();
}

TEST_F(MsgDispatcherTest, ListenersOfDestroyedObjectsAreSkipped) {
    auto* gone = New<Listener>("x", calls);
    Add(*gone), Add(a);
    DestroyNow(gone);
    EXPECT_EQ(Send(), "a");
    FreeDestroyedObjects();
}
