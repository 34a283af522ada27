#include "engine/app/FrameLoop.h"
#include "engine/base/Random.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/ActivityManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/DebuggerManager.h"
#include "framework/tools/DebugReport.h"
#include "framework/tools/InputManager.h"
#include "framework/tools/RandomHelper.h"
#include "framework/tools/RemoteLogManager.h"
#include "framework/tools/StringTools.h"
#include "framework/tools/TimeScaleManager.h"
#include "framework/tools/Utils.h"

using namespace GameFramework;
using namespace GameFramework::Tools;

namespace {

TEST(StringTools, Patterns) {
    using Texts = StringTools::Texts;
    EXPECT_EQ(StringTools::GetFirstMatch("Dictionary<int,string>", "(?<=<)[^,]+(?=,)"), "int");
    EXPECT_EQ(StringTools::GetFirstMatch("abc", "x*"), std::nullopt) << "an empty match is none";
    EXPECT_EQ(StringTools::GetFirstMatch("", "x"), std::nullopt);
    EXPECT_EQ(StringTools::GetAllMatchs("水1杯22", "[0-9]+"), (Texts{"1", "22"}));
    EXPECT_EQ(StringTools::GetAllMatchs("abc", "[0-9]"), std::nullopt);
    EXPECT_EQ(StringTools::Split("a, b,,c", ", ?"), (Texts{"a", "b", "", "c"}));
    EXPECT_EQ(StringTools::SplitStr("a,,b", ','), (Texts{"a", "", "b"}));
    EXPECT_EQ(StringTools::SplitStr("", ','), std::nullopt);
    EXPECT_EQ(StringTools::Replace("a1b2", "[0-9]", "-"), "a-b-");
    EXPECT_EQ(StringTools::Replace("a1", "[0-9]", ""), std::nullopt);
    EXPECT_EQ(StringTools::RemoveReturn("a\r\nb\nc"), "abc");
    EXPECT_THROW(StringTools::GetFirstMatch("a", "("), std::invalid_argument);
}

TEST(StringTools, PathsNumbersVersions) {
    EXPECT_EQ(StringTools::GetExName("a/b.c.txt"), "txt");
    EXPECT_EQ(StringTools::GetExName("a.dir/name"), "dir/name");
    EXPECT_EQ(StringTools::GetExName("a/b."), std::nullopt);
    EXPECT_EQ(StringTools::RemoveExName("a/b.c.txt"), "a/b.c");
    EXPECT_EQ(StringTools::RemoveExName("name"), "name");
    for (const char* number : {"12", "-3", "4.", "4.25"}) EXPECT_TRUE(StringTools::IsNumber(number)) << number;
    for (const char* other : {"", "-", "+1", ".5", "1e3", "1.2.3", "12a"})
        EXPECT_FALSE(StringTools::IsNumber(other)) << other;
    struct Cut {
        int occurrence;
        const char* left;
    };
    for (const Cut& c : {Cut{0, "a"}, Cut{1, "a.b"}, Cut{5, "a.b"}, Cut{-1, "a.b.c"}})
        EXPECT_EQ(StringTools::SubstringIndexOf("a.b.c", '.', c.occurrence), c.left);
    EXPECT_EQ(StringTools::SubstringIndexOf("abc", '.', 0), "abc");
    struct Versions {
        const char *first, *second;
        bool higher;
    };
    for (const Versions& v :
         {Versions{"1.0", "", true}, Versions{"1.0.1", "1.0", true}, Versions{"1.0", "1.0.1", false},
          Versions{"1.2", "1.2.0", false}, Versions{"1.10", "1.9", true}})
        EXPECT_EQ(StringTools::isNeedUpdata(v.first, v.second), v.higher) << v.first << " " << v.second;
    EXPECT_THROW(StringTools::isNeedUpdata("1.x", "1.0"), std::invalid_argument);
    EXPECT_EQ(StringTools::Format("{0} of {1}, {0}", 1), "1 of {1}, 1");
    EXPECT_EQ(StringTools::Format("{1}", "a", "b"), "{1}") << "filled by count, not by the numbers that occur";
    EXPECT_EQ(StringTools::String2Unicodes("a水"), (std::vector{97, 0x6C34}));
}

struct Weighted : RandomObject {
    Weighted(int id, int weight) : RandomObject(weight), id(id) {}
    int id;
};

TEST(RandomHelper, Draws) {
    engine::Random::I().Seed(5);
    EXPECT_EQ(RandomHelper::Random(3, 3), 3);
    EXPECT_EQ(RandomHelper::Random(5, 4), 5);
    EXPECT_THROW(RandomHelper::Random(5, 3), std::invalid_argument);
    EXPECT_THROW(RandomHelper::Random(std::vector<int>()), std::invalid_argument);
    std::set<int> seen;
    for (int i = 0; i < 200; ++i) {
        seen.insert(RandomHelper::RandomRange({1, 3}));
        EXPECT_FALSE(RandomHelper::RandomPercent(0));
        EXPECT_TRUE(RandomHelper::RandomPercent(100));
    }
    EXPECT_EQ(seen, (std::set{1, 2, 3}));
    auto drawn = *RandomHelper::Randoms(3, 0, 3);
    std::sort(drawn.begin(), drawn.end());
    EXPECT_EQ(drawn, (std::vector{0, 1, 2}));
    LogCapture log;
    EXPECT_EQ(RandomHelper::Randoms(4, 0, 3), std::nullopt);
    EXPECT_TRUE(log.Has("随机次数[4]大于区间值[3]"));

    std::vector two = {1, 2}, many = {1, 2, 3, 4, 5, 6};
    RandomHelper::Shuffle(two);
    EXPECT_EQ(two, (std::vector{1, 2}));
    const auto taken = RandomHelper::RandomGetNum(std::as_const(many), 9);
    EXPECT_EQ(std::set(taken.begin(), taken.end()).size(), 6u);
    RandomHelper::Shuffle(many);
    EXPECT_EQ(std::set(many.begin(), many.end()).size(), 6u);
}

TEST(RandomHelper, Weights) {
    engine::Random::I().Seed(6);
    using List = std::vector<Weighted>;
    const List onlyThird = {{1, 0}, {2, 0}, {3, 5}}, none = {{1, 0}, {2, 0}}, huge = {{1, INT_MAX}, {2, INT_MAX}};
    int first = 0;
    for (int i = 0; i < 400; ++i) {
        EXPECT_EQ(RandomHelper::GetRandomWeight(onlyThird)->id, 3);
        EXPECT_EQ(RandomHelper::GetRandomWeight(none)->id, 1);
        first += RandomHelper::GetRandomWeight(huge)->id == 1;
    }
    EXPECT_NEAR(first, 200, 60);
    LogCapture log;
    EXPECT_EQ(RandomHelper::GetRandomWeight(List()), nullptr);
    EXPECT_TRUE(log.Has("权重随机集合不能为空"));

    int heavy = 0;
    for (int i = 0; i < 400; ++i) heavy += RandomHelper::GetRandomWeight(List{{1, 1}, {2, 90}, {3, 1}}, 1)[0].id == 2;
    EXPECT_GT(heavy, 250);
    EXPECT_EQ(RandomHelper::GetRandomWeight(onlyThird, 3)[0].id, 1) << "all of them, in their own order";
    EXPECT_TRUE(RandomHelper::GetRandomWeight(onlyThird, 4).empty());
    EXPECT_EQ(
        RandomHelper::GetRandomWeight(std::vector<std::pair<int, int>>{{1, 0}, {2, 1}}, &std::pair<int, int>::second)
            ->first,
        2);
}

struct InputTest : testing::Test {
    InputTest() {
        for (auto& [name, add] : std::vector<std::pair<std::string, void (*)(InputManager::OnTouchHandle)>>{
                 {"begin", InputManager::AddTouchBeginListener},
                 {"move", InputManager::AddTouchMoveListener},
                 {"hold", InputManager::AddTouchHoldListener},
                 {"end", InputManager::AddTouchEndListener},
                 {"click", InputManager::AddClickListener}})
            add([this, name](float x) { Note(name + ToText(x)); });
        InputManager::AddMulTouchMoveListener([this](int count) { Note("move of " + ToText(count)); });
        InputManager::AddMulTouchHoldListener([this](int count) { Note("hold of " + ToText(count)); });
        InputManager::AddMulTouchEndListener([this] { Note("over"); });
        InputManager::AddScaleListener([this](float scale) { Note("scale" + ToText(scale)); });
        InputManager::AddKeyDownListener([this](KeyEvent key) { Note("down" + ToText(key.key)); });
        InputManager::AddKeyUpListener([this](KeyEvent key) { Note("up" + ToText(key.key)); });
        InputManager::AddKeyHoldListener(
            [this](const std::vector<KeyEvent>& held) { Note("held" + ToText(held.size())); });
    }
    ~InputTest() override {
        InputManager::Shutdown();
        Scenes::Clear();
    }
    void Note(const std::string& event) { events += event + " "; }
    std::string Frame(const std::vector<Touch>& touches, float wheel = 0, const std::vector<KeyEvent>& keys = {}) {
        events.clear();
        InputManager::Instance().Step(touches, wheel, keys);
        return events;
    }
    static Touch At(float x, TouchPhase phase) { return {0, phase, {x, 0}, {}}; }
    std::string events;
};

TEST_F(InputTest, TouchesPinchesKeys) {
    using enum TouchPhase;
    EXPECT_EQ(Frame({At(10, Began)}), "begin10 ");
    EXPECT_EQ(Frame({At(20, Moved)}), "move20 ");
    EXPECT_EQ(Frame({At(59, Ended)}), "end59 click59 ");
    EXPECT_EQ(Frame({}), "over ");
    EXPECT_EQ(Frame({}), "");
    Frame({At(10, Began)});
    EXPECT_EQ(Frame({At(60, Ended)}), "end60 ") << "50 pixels are no click";
    Frame({At(10, Began)});
    EXPECT_EQ(Frame({{0, Ended, {70, 0}, {60, 0}}}), "move70 end70 ") << "a flick within one frame";

    EXPECT_EQ(Frame({At(0, Stationary), At(100, Began)}), "hold of 2 ");
    EXPECT_EQ(Frame({At(0, Stationary), At(200, Moved)}), "move of 2 scale2 ");
    EXPECT_EQ(Frame({At(10, Moved), At(210, Moved)}), "move of 2 ") << "the distance stays";
    EXPECT_EQ(Frame({At(10, Ended), At(210, Ended)}), "");
    EXPECT_EQ(Frame({}), "over ") << "also when both left in one frame";
    EXPECT_EQ(Frame({At(0, Moved), At(900, Moved)}), "move of 2 ") << "a new pinch doesn't go on from the old one";
    EXPECT_EQ(Frame({}, -0.5f), "over scale-0.5 ");

    const KeyEvent down{Key::Back, 0, true}, up{Key::Back, 0, false};
    EXPECT_EQ(Frame({}, 0, {down, down}), "downBack held1 held1 ");
    EXPECT_EQ(Frame({}, 0, {up}), "upBack ");
}

TEST(RemoteLog, WhatFailedGoesFirstAndTooManyFailuresEndIt) {
    Clock::I() = {};
    AppHooks hooks = std::exchange(appHooks, {});
    bool toldDomains = false;
    appHooks.logDomainConfig = [&] { toldDomains = true; };
    AppSetting::EPlatformType = EReleasePlatform::RPWebGL_DY;
    auto& remote = RemoteLogManager::Instance();
    remote.Activate();
    EXPECT_FALSE(remote.IsActive) << "there is no device id yet";
    appHooks.appFact = [](const std::string& fact) { return fact; };
    remote.Activate();
    EXPECT_TRUE(remote.IsActive && toldDomains);

    for (int i = 0; i < 60; ++i) remote.AddRecord("line");
    EXPECT_EQ(remote.Waiting().size(), 51u);
    remote.SendAgain("failed before");
    const auto send = [&](double at) {
        Clock::I().time = at;
        remote.SendStep();
        return ToText(remote.Ready().size()) + " " + ToText(remote.Waiting().size());
    };
    EXPECT_EQ(send(1), "0 51");
    EXPECT_EQ(send(1.5), "0 51") << "one message a second";
    EXPECT_EQ(send(2.1), "0 0");
    LogCapture log;
    remote.StopLater(5);
    send(6);
    EXPECT_TRUE(remote.IsActive);
    send(8);
    EXPECT_FALSE(remote.IsActive);
    EXPECT_TRUE(log.Has("停止远程日志模块"));
    EXPECT_EQ(send(10), "0 1") << "the warning stays here, too";
    DestroyNow(remote.Owner());
    appHooks = hooks;
    AppSetting::ResetStatics();
    Clock::I() = {};
}

TEST(Utils, Conversions) {
    EXPECT_EQ(Utils::Float(1.005), 1.0f);
    EXPECT_EQ(Utils::Float(0.125), 0.12f);
    EXPECT_EQ(Utils::Float("2.5"), 2.5f);
    EXPECT_EQ(Utils::Int(2.5), 2);
    EXPECT_EQ(Utils::Int(3.5f), 4);
    EXPECT_EQ(Utils::Int(nullptr), 0);
    EXPECT_EQ(Utils::Long("9007199254740993"), 9007199254740993);
    EXPECT_THROW(Utils::Int("2.5"), std::invalid_argument);
    EXPECT_THROW(Utils::Int(3e9), std::out_of_range);
    EXPECT_EQ(Utils::Uid("item_12_7"), "7");
    EXPECT_EQ(Utils::Uid("abc"), "abc");
    EXPECT_EQ(Utils::Uid("abc_"), "");
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(Utils::RandomId(1, 4, {1, 2}), 3);
        EXPECT_LT(Utils::Random(0, 2), 2);
    }
    std::set<int> ids;
    for (int i = 0; i < 200; ++i) ids.insert(Utils::RandomId(0, 6, {4, 4, 1, 9}));
    EXPECT_EQ(ids, (std::set{0, 2, 3, 5}));
    EXPECT_THROW(Utils::RandomId(1, 3, {2, 1}), std::out_of_range);
}

TEST(Utils, SceneObjects) {
    SceneObject* parent = SceneObject::Make("parent");
    parent->SetLayer(5);
    SceneObject* child = SceneObject::Make("child");
    child->SetLocalScale(3);
    Utils::SetParent(parent, child, false);
    EXPECT_EQ(child->LocalScale(), Vec3(3, 3, 3));
    Utils::SetParent(parent, child, true);
    EXPECT_EQ(child->LocalScale(), Vec3::One());
    EXPECT_EQ(child->Layer(), 5);
    SceneObject* other = Utils::NewSceneObject(parent, "other");
    EXPECT_EQ(Utils::Peer(child, "other"), other);
    EXPECT_EQ(Utils::Peer(parent, "other"), nullptr);
    child->SetActive(false);
    ExtensionMethods::SetVisible(child, false);
    EXPECT_TRUE(child->ActiveSelf());
    EXPECT_FALSE(ExtensionMethods::IsVisible(child));
    EngineExtension::SetLocalPositionZ(child, 4);
    EngineExtension::SetLocalPositionX(child, 2);
    EXPECT_EQ(child->LocalPosition(), Vec3(2, 0, 4));
    Utils::ClearChild(parent);
    FreeDestroyedObjects();
    EXPECT_EQ(parent->ChildCount(), 0);
    Scenes::Clear();
}

struct Window : Debugger::IDebuggerWindow {
    explicit Window(std::string& log) : log(log) {}
    void Initialize(const Args& data) override { log += "init" + data[0].Text() + " "; }
    void Shutdown() override { log += "shut "; }
    void OnEnter() override {}
    void OnLeave() override {}
    void OnUpdate(float, float) override { log += "step "; }
    void OnDraw() override {}
    std::string& log;
};

TEST(DebuggerManager, WindowsByPath) {
    std::string log;
    Debugger::DebuggerManager manager;
    const auto memory = std::make_shared<Window>(log);
    const auto add = [&](const char* path) { manager.RegisterDebuggerWindow(path, std::make_shared<Window>(log)); };
    manager.RegisterDebuggerWindow("Profiler/Memory/Summary", memory, {7});
    add("Console");
    add("Console/");
    EXPECT_EQ(manager.GetDebuggerWindow("Profiler/Memory/Summary"), memory.get());
    EXPECT_EQ(manager.DebuggerWindowRoot().GetDebuggerWindowNames(),
              (std::vector<std::string>{"Profiler", "Console", "Console/"}));
    EXPECT_THROW(add("Console/Log"), GameFrameworkException);
    EXPECT_THROW(add("Console"), GameFrameworkException);
    EXPECT_THROW(add(""), GameFrameworkException);
    EXPECT_EQ(manager.GetDebuggerWindow("No/Such"), nullptr);
    EXPECT_TRUE(manager.SelectDebuggerWindow("Profiler/Memory/Summary"));
    EXPECT_FALSE(manager.SelectDebuggerWindow("Nothing"));
    log.clear();
    manager.Update(0.1f, 0.1f);
    EXPECT_EQ(log, "");
    manager.ActiveWindow = true;
    manager.Update(0.1f, 0.1f);
    EXPECT_TRUE(manager.UnregisterDebuggerWindow("Profiler/Memory/Summary"));
    EXPECT_FALSE(manager.UnregisterDebuggerWindow("Profiler/Memory/Summary"));
    manager.Update(0.1f, 0.1f);
    manager.Shutdown();
    EXPECT_EQ(log, "step shut shut shut ");
}

struct TimeScaleTest : testing::Test {
    TimeScaleTest() : old(Clock::I()) {
        Clock::I() = Clock();
        manager.Start();
        manager.RegisterEvents();
    }
    ~TimeScaleTest() override {
        manager.UnregisterEvents();
        Clock::I() = old;
    }
    float After(float seconds) {
        for (int i = 0; i < static_cast<int>(std::lround(seconds * 10)); ++i) {
            Clock::I().Advance(0.1f);
            manager.Update();
        }
        return Clock::I().timeScale;
    }
    Clock old;
    TimeScaleModule::TimeScaleManager manager;
};

TEST_F(TimeScaleTest, RequestsStack) {
    TimeScaleModule::TimeScaleProperties half, slow;
    half.TimeScale = 0.5f;
    half.Duration = 2.05f;
    slow.TimeScale = 0.2f;
    slow.Duration = 1.05f;
    manager.SetTimeScale(half);
    manager.SetTimeScale(slow);
    EXPECT_EQ(After(0.1f), 0.2f);
    EXPECT_FLOAT_EQ(Clock::I().fixedStep, 0.004f);
    EXPECT_FLOAT_EQ(FrameLoop::mostCatchUp, 0.2f / 3) << "as many steps after a long frame as before";
    EXPECT_EQ(After(0.9f), 0.2f);
    EXPECT_EQ(After(0.1f), 0.5f) << "its own time stood still meanwhile";
    EXPECT_EQ(After(1.8f), 0.5f);
    EXPECT_EQ(After(0.3f), 1.f);

    manager.SetFreezeFrame(0.15f);
    EXPECT_EQ(After(0.1f), 0.f);
    EXPECT_FLOAT_EQ(Clock::I().fixedStep, 0.02f);
    EXPECT_EQ(After(0.1f), 1.f);

    manager.SetTimeScaleTo(0.3f);
    EXPECT_EQ(After(100), 0.3f);
    manager.ResetTimeScaleToNormalTime();
    EXPECT_EQ(Clock::I().timeScale, 1.f);
}

TEST_F(TimeScaleTest, PhysicsGoOnWhereAGameEndsInTheMidstOfAFreeze) {
    auto* last = New<TimeScaleModule::TimeScaleManager>();
    last->Start();
    last->SetTimeScale(0.5f);
    last->SetTimeScale(0);
    DestroyNow(last);
    EXPECT_FLOAT_EQ(Clock::I().fixedStep, 0.02f);
    EXPECT_FLOAT_EQ(FrameLoop::mostCatchUp, 1.f / 3);
}

TEST_F(TimeScaleTest, GlidesThereAndBack) {
    TimeScaleModule::TimeScaleProperties glide;
    glide.TimeScale = 0;
    glide.TimeScaleLerp = glide.TimeScaleLerpOnReset = true;
    glide.TimeScaleLerpMode = TimeScaleModule::MMTimeScaleLerpModes::Duration;
    glide.TimeScaleLerpDuration = 0.5f;
    glide.TimeScaleLerpDurationOnReset = 1;
    manager.SetTimeScale(glide);
    const float onTheWay = After(0.2f);
    EXPECT_GT(onTheWay, 0);
    EXPECT_LT(onTheWay, 1);
    EXPECT_EQ(After(0.5f), 0);
    const float back = After(0.6f);
    EXPECT_GT(back, 0);
    EXPECT_LT(back, 1);
    EXPECT_EQ(After(1), 1);

    manager.SetTimeScale(glide);
    After(1.4f);
    glide.TimeScale = 0.2f;
    glide.TimeScaleLerpDuration = 0.3f;
    glide.TimeScaleLerpOnReset = false;
    glide.Duration = 3;
    manager.SetTimeScale(glide);
    EXPECT_FLOAT_EQ(After(2), 0.2f) << "asked for on the way back, it lasts as long as any other";
    EXPECT_EQ(After(1.5f), 1);

    glide.TimeScale = 0;
    glide.TimeScaleLerpDuration = glide.TimeScaleLerpDurationOnReset = 0;  // no time to glide in
    glide.Infinite = true;
    manager.SetTimeScale(glide);
    EXPECT_EQ(After(0.1f), 0);
}

TEST(SmallRecords, KeepTheirValues) {
    DebugReport report;
    report.ProviderInfos = {{"ui/home", 1, "12.5", 2, 0, {{"uiatlas/home", 0, 5}}}};
    report.FrameCount = 99;
    const DebugReport read = DebugReport::Deserialize(DebugReport::Serialize(report));
    EXPECT_EQ(DebugReport::Serialize(read), DebugReport::Serialize(report));
    EXPECT_EQ(read.ProviderInfos.at(0).DependBundleInfos.at(0).Status, 5);
    EXPECT_THROW(DebugReport::Deserialize("{"), std::invalid_argument);

    LogCapture log;
    Activity::ActivityManager activities;
    activities.ChangeProgress(1, 2);
    EXPECT_EQ(log.Count("Activity:请先进入某个活动"), 1);
    const auto own = std::make_shared<Activity::Activity>();
    activities.EnterActivity(own);
    activities.ChangeProgress(3, 4);
    EXPECT_EQ(own->progress2, 4);
}

}  // namespace
