#include "framework/core/GameFrameEntry.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {
namespace {

std::string calls;

template <int Rank, char Name>
struct Module : GameFrameModule {
    int Priority() const override { return Rank; }
    void Init(const Args&) override { InitOver(); }
    void StartModule() override { calls += std::string("start") + Name + " "; }
    void UpdateModule(float, float) override {
        calls += std::string(1, Name) + " ";
        if (then) std::exchange(then, {})();
    }
    void Shutdown() override {
        calls += std::string("end") + Name + " ";
        m_Initialized = false;
        if (atEnd) atEnd();
        if (throws) throw std::runtime_error("no");
    }
    std::function<void()> then;
    bool throws = false;
    std::function<void()> atEnd;
};
using A = Module<130, 'A'>;
using B = Module<40, 'B'>;
using B2 = Module<40, 'b'>;
using C = Module<12, 'C'>;

class GameFrameEntryTest : public testing::Test {
protected:
    GameFrameEntryTest() { Reset(); }
    ~GameFrameEntryTest() override { Reset(); }
    static void Reset() {
        GameFrameEntry::ResetStatics();
        FreeDestroyedObjects();
        calls.clear();
    }
    static std::string Step() {
        GameFrameEntry::Update(1, 1);
        return std::exchange(calls, {});
    }
    template <class... T>
    static void Make() {
        (GameFrameEntry::Initialize(GameFrameEntry::GetModule<T>(), {}), ...);
    }
};

TEST_F(GameFrameEntryTest, ModulesAreKeptByPriority) {
    LogCapture log;
    EXPECT_EQ(GameFrameEntry::HaveModule<B>(), nullptr);
    Make<C, B, A, B2, B>();
    EXPECT_EQ(log.Count("创建模块==="), 4);
    EXPECT_EQ(Step(), "") << "not started yet";
    GameFrameEntry::Start();
    EXPECT_EQ(std::exchange(calls, {}), "startA startB startb startC ");
    EXPECT_EQ(Step(), "A B b C ");
    GameFrameEntry::ShutdownModule<B>();
    EXPECT_EQ(std::exchange(calls, {}) + Step(), "endB A b C ");
    EXPECT_EQ(GameFrameEntry::GetAllModule().size(), 3u);
}

TEST_F(GameFrameEntryTest, TheRegistryMayChangeWhileItIsStepped) {
    Make<A, C>();
    GameFrameEntry::Start();
    calls.clear();
    GameFrameEntry::GetModule<A>()->then = [] {
        GameFrameEntry::GetModule<B>();
        GameFrameEntry::ShutdownModule<A>();
        GameFrameEntry::ShutdownModule<C>();
    };
    EXPECT_EQ(Step(), "A endA endC B ") << "the new one is behind and comes in the same step, without start";
    EXPECT_EQ(Step(), "B ");
}

TEST_F(GameFrameEntryTest, ShutdownGoesUpwardAndPastThrowingModules) {
    LogCapture log;
    int disposed = 0;
    const Delegate<> dispose = [&] { ++disposed; };
    GameFrameEntry::disposableActions.Add(dispose);
    Make<A, C>();
    GameFrameEntry::GetModule<B>();
    GameFrameEntry::GetModule<C>()->throws = true;
    const Ref<A> a = GameFrameEntry::GetModule<A>();
    GameFrameEntry::Shutdown();
    EXPECT_EQ(calls, "endC endA ");
    EXPECT_TRUE(log.Has("模块没有初始化，不进行Shutdown操作"));
    EXPECT_TRUE(GameFrameEntry::GetAllModule().empty());
    EXPECT_FALSE(a);
    GameFrameEntry::Shutdown();
    EXPECT_EQ(disposed, 2) << "stays registered";
    GameFrameEntry::disposableActions.Remove(dispose);
}

TEST_F(GameFrameEntryTest, AModuleAskedForWhileOthersEndIsNotLeftToTheNextGame) {
    Make<A, C>();
    const Ref<C> c = GameFrameEntry::GetModule<C>();
    GameFrameEntry::GetModule<A>()->atEnd = [=] {
        EXPECT_EQ(GameFrameEntry::GetModule<C>(), c.Get()) << "ended, but not made anew";
        GameFrameEntry::GetModule<B>();
    };
    GameFrameEntry::Shutdown();
    EXPECT_TRUE(GameFrameEntry::GetAllModule().empty());
    EXPECT_EQ(calls, "endC endA ");
}

struct Lonely : ControlBase<Lonely> {};
struct Kept : ControlBase<Kept> {
    void OnDispose() override {}
};

TEST_F(GameFrameEntryTest, NothingOfAGameStaysForTheNext) {
    Make<A>();
    Kept::I();
    GameFrameEntry::GetModule<A>()->atEnd = [] { Lonely::I(); };
    GameFrameWorkMono::Init();
    GameFrameEntry::PauseGame(true, true);
    GameFrameEntry::Shutdown();
    EXPECT_EQ(Clock::I().timeScale, 1);
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
    EXPECT_EQ(Lonely::TryGet(), nullptr) << "it came back while the game ended";
    EXPECT_NE(Kept::TryGet(), nullptr) << "one that stays on purpose does";
    Lonely::I();
    GameFrameEntry::Shutdown();
    EXPECT_NE(Lonely::TryGet(), nullptr);
    Lonely::Drop(), Kept::Drop();
    Scenes::Clear();
}

struct Abstract : GameFrameModule {
    explicit Abstract(int) {}
    void Init(const Args&) override {}
    void Shutdown() override {}
};

}  // namespace
}  // namespace GameFramework

namespace {

struct Foreign : GameFramework::GameFrameModule {
    void Init(const Args&) override {}
    void Shutdown() override {}
};

}  // namespace

namespace GameFramework {
namespace {

TEST_F(GameFrameEntryTest, OnlyModulesOfTheFramework) {
    const auto message = [](auto call) {
        try {
            call();
        } catch (const std::runtime_error& error) {
            return std::string(error.what());
        }
        return std::string("nothing thrown");
    };
    EXPECT_EQ(message([] { GameFrameEntry::GetModule<Foreign>(); }),
              "You must get a Game Framework module, but '" + ClassName<Foreign>() + "' is not.");
    EXPECT_EQ(message([] { GameFrameEntry::GetModule<Abstract>(); }),
              "Can not create module '" + ClassName<Abstract>() + "'.");
    EXPECT_EQ(message([] { GameFrameEntry::GetModule("GameFramework.X"); }),
              "Can not find Game Framework module type 'GameFramework.X'.");
}

struct Second : ControlBase<Second> {
    void OnInit() override { calls += "init2 "; }
    void Updata(float, float) override { calls += "step2 "; }
    void OnDispose() override { calls += "dispose2 "; }
};
struct Control : ControlBase<Control> {
    void OnInit() override {
        calls += "init ";
        GameFrameEntry::GetModule<MineGameLogicModule>()->RegisterLogicCtr(Second::I());
    }
    void Updata(float, float) override { calls += "step "; }
    void OnDispose() override {
        calls += "dispose ";
        ControlBase::OnDispose();
    }
};

TEST_F(GameFrameEntryTest, ControllersLiveAsLongAsTheGame) {
    const AppHooks saved = appHooks;
    appHooks.startRecords = [](bool on) { calls += on ? "records " : "no records "; };
    appHooks.endRecords = [] { calls += "records end "; };
    LogCapture log;
    Make<MineGameLogicModule>();
    GameFrameEntry::Start();
    auto* logic = GameFrameEntry::GetModule<MineGameLogicModule>();
    logic->RegisterLogicCtr(Control::I());
    logic->RegisterLogicCtr(Control::I());
    EXPECT_EQ(log.Count("逻辑控制类[Control]已经被注册"), 1);
    logic->StartRecords(false, [&] { logic->InitCtrl(false); });
    EXPECT_TRUE(log.Has("框架急速模式启动"));
    logic->StartRecords(true, [&] { logic->InitCtrl(true); });
    EXPECT_EQ(std::exchange(calls, {}), "no records records init init2 ")
        << "registered meanwhile, initialised in the same pass";
    EXPECT_EQ(Step(), "step step2 ");
    GameFrameEntry::Shutdown();
    EXPECT_EQ(calls, "records end dispose dispose2 ");
    EXPECT_EQ(Control::TryGet(), nullptr);
    Second::Drop();
    appHooks = saved;
}

}  // namespace
}  // namespace GameFramework
