#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/ProcedureManager.h"

using namespace GameFramework;
using namespace GameFramework::Fsm;

namespace {

struct Machine : Object {
    std::string calls;
};

template <char Name>
struct State : FsmState<Machine> {
    void Note(IFsm<Machine>* fsm, std::string_view what) { fsm->Owner()->calls += Name + std::string(what) + " "; }
    void OnInit(IFsm<Machine>* fsm) override {
        Note(fsm, "init");
        this->SubscribeEvent(
            7, [this](IFsm<Machine>* fsm, const Value&, const Value& data) { Note(fsm, "event" + data.Text()); });
    }
    void OnEnter(IFsm<Machine>* fsm) override { Note(fsm, "enter"); }
    void OnUpdate(IFsm<Machine>* fsm, float, float) override {
        Note(fsm, "update");
        if (next) std::exchange(next, {})(fsm, *this);
    }
    void OnLeave(IFsm<Machine>* fsm, bool isShutdown) override {
        Note(fsm, isShutdown ? "end" : "leave");
        if (atLeave) std::exchange(atLeave, {})();
    }
    void OnDestroy(IFsm<Machine>* fsm) override { Note(fsm, "destroy"); }
    template <class To>
    void GoTo(IFsm<Machine>* fsm) {
        this->template ChangeState<To>(fsm);
    }
    std::function<void(IFsm<Machine>*, State&)> next;
    std::function<void()> atLeave;
};
using A = State<'A'>;
using B = State<'B'>;
using C = State<'C'>;

class FsmTest : public testing::Test {
protected:
    ~FsmTest() override {
        manager.Shutdown();
        FreeDestroyedObjects();
    }
    std::string Calls() { return std::exchange(machine.calls, {}); }
    std::string Thrown(const std::function<void()>& call) {
        try {
            call();
        } catch (const GameFrameworkException& error) {
            return error.what();
        }
        return "nothing thrown";
    }
    FsmManager manager;
    Machine machine;
};

}  // namespace

TEST_F(FsmTest, AStatesLife) {
    auto* fsm = manager.CreateFsm<Machine>(&machine, {New<A>(), New<B>()});
    EXPECT_EQ(Calls(), "Ainit Binit ");
    manager.UpdateModule(1, 1);
    EXPECT_EQ(Calls(), "") << "not started";
    fsm->Start<A>();
    manager.UpdateModule(0, 1);
    EXPECT_EQ(fsm->CurrentStateTime(), 0) << "state time is scaled";
    manager.UpdateModule(0.5f, 1);
    EXPECT_EQ(fsm->CurrentStateTime(), 0.5f);
    fsm->FireEvent({}, 7, "!");
    fsm->FireEvent({}, 8);
    EXPECT_EQ(Calls(), "Aenter Aupdate Aupdate Aevent! ");

    fsm->GetState<A>()->next = [](auto* fsm, A& state) { state.GoTo<A>(fsm); };
    manager.UpdateModule(1, 1);
    EXPECT_EQ(Calls(), "Aupdate Aleave Aenter ") << "a state may change to itself";
    EXPECT_EQ(fsm->CurrentStateTime(), 0);
    fsm->GetState<A>()->next = [](auto* fsm, A& state) { state.GoTo<B>(fsm); };
    manager.UpdateModule(1, 1);
    EXPECT_EQ(Calls(), "Aupdate Aleave Benter ");

    EXPECT_TRUE(manager.DestroyFsm(fsm));
    EXPECT_EQ(Calls(), "Bend Adestroy Bdestroy ");
    EXPECT_FALSE(manager.DestroyFsm<Machine>());
}

TEST_F(FsmTest, MachinesMayEndAndBeginWithinAStep) {
    manager.CreateFsm<Machine>("1", &machine, {New<A>()})->Start<A>();
    manager.CreateFsm<Machine>("2", &machine, {New<B>()})->Start<B>();
    Ref last = manager.CreateFsm<Machine>("3", &machine, {New<C>()});
    last->Start<C>();
    Calls();
    manager.GetFsm<Machine>("1")->GetState<A>()->next = [&](auto*, A&) {
        manager.DestroyFsm<Machine>("1");
        manager.DestroyFsm<Machine>("2");
        manager.CreateFsm<Machine>("1", &machine, {New<A>()})->Start<A>();
    };
    manager.UpdateModule(1, 1);
    EXPECT_EQ(Calls(), "Aupdate Aend Adestroy Bend Bdestroy Ainit Aenter Cupdate Aupdate ");
    EXPECT_EQ(manager.Count(), 2);
    EXPECT_TRUE(last);
}

TEST_F(FsmTest, AMachineEndedWhileItChangesEntersNoOtherState) {
    auto* fsm = manager.CreateFsm<Machine>(&machine, {New<A>(), New<B>()});
    fsm->Start<A>();
    Calls();
    fsm->GetState<A>()->atLeave = [&] { manager.DestroyFsm(fsm); };
    fsm->GetState<A>()->GoTo<B>(fsm);
    EXPECT_EQ(Calls(), "Aleave Aend Adestroy Bdestroy ");
    EXPECT_FALSE(fsm->IsRunning());
}

TEST_F(FsmTest, MisuseIsNamedAndChangesNothing) {
    auto* fsm = manager.CreateFsm<Machine>("x", &machine, {New<A>()});
    const std::string name = ClassName<Machine>();
    struct Case {
        std::string message;
        std::function<void()> misuse;
    };
    const auto check = [&](std::initializer_list<Case> cases) {
        for (const Case& each : cases) EXPECT_EQ(Thrown(each.misuse), each.message);
    };
    check({{"Already exist FSM '" + name + ".x'.", [&] { manager.CreateFsm<Machine>("x", &machine, {New<A>()}); }},
           {"FSM owner is invalid.", [&] { manager.CreateFsm<Machine>("y", nullptr, {New<A>()}); }},
           {"FSM states is invalid.", [&] { manager.CreateFsm<Machine>("y", &machine, {}); }},
           {"FSM '" + name + ".y' state '" + ClassNameOf(typeid(A)) + "' is already exist.",
            [&] {
                manager.CreateFsm<Machine>("y", &machine, {New<A>(), New<A>()});
            }},
           {"FSM '" + name + ".x' can not start state '" + ClassNameOf(typeid(B)) + "' which is not exist.",
            [&] { fsm->Start<B>(); }},
           {"Current state is invalid.", [&] { fsm->FireEvent({}, 1); }},
           {"Data name is invalid.", [&] { fsm->HasData(""); }},
           {"FSM is invalid.", [&] { manager.DestroyFsm<Machine>(static_cast<IFsm<Machine>*>(nullptr)); }}});
    EXPECT_EQ(manager.Count(), 1);
    EXPECT_FALSE(fsm->IsRunning());
    fsm->Start<A>();
    check({{"FSM is running, can not start again.", [&] { fsm->Start<A>(); }},
           {"FSM '" + name + ".x' can not change state to '" + ClassNameOf(typeid(B)) + "' which is not exist.",
            [&] { fsm->GetState<A>()->GoTo<B>(fsm); }}});
    EXPECT_EQ(fsm->CurrentStateName(), ClassNameOf(typeid(A)));
}

TEST_F(FsmTest, DataIsKeptByName) {
    auto* fsm = manager.CreateFsm<Machine>(&machine, {New<A>()});
    EXPECT_EQ(fsm->GetData("n"), nullptr);
    fsm->SetData("n", std::make_shared<Variable<int>>(5));
    EXPECT_EQ(fsm->GetData<Variable<int>>("n")->Value, 5);
    EXPECT_THROW(fsm->GetData<Variable<float>>("n"), std::bad_cast);
    EXPECT_TRUE(fsm->RemoveData("n"));
    EXPECT_FALSE(fsm->RemoveData("n"));
}

namespace {

struct Second : Procedure::ProcedureBase {};
struct First : Procedure::ProcedureBase {
    void OnUpdate(Procedure::ProcedureOwner* fsm, float, float) override { ChangeState<Second>(fsm); }
};

}  // namespace

TEST(Procedure, RunsThroughTheModuleOfStateMachines) {
    GameFrameEntry::ResetStatics();
    auto* procedures = GameFrameEntry::GetModule<Procedure::ProcedureManager>();
    GameFrameEntry::Initialize(procedures, {});
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<FsmManager>(), {});
    GameFrameEntry::Start();
    EXPECT_THROW(procedures->CurrentProcedure(), GameFrameworkException);
    procedures->Register({New<First>(), New<Second>()});
    EXPECT_EQ(procedures->CurrentProcedure(), nullptr);
    EXPECT_EQ(GameFrameEntry::GetModule<FsmManager>()->GetAllFsms()[0]->FullName(),
              "GameFramework.Procedure.IProcedureManager");

    LogCapture log;
    procedures->StartProcedure<First>();
    GameFrameEntry::Update(1, 1);
    EXPECT_TRUE(procedures->GetProcedure<Second>() &&
                procedures->CurrentProcedure() == procedures->GetProcedure<Second>());
    GameFrameEntry::Shutdown();
    std::vector<std::string> lines;
    for (const LogLine& line : log.Lines())
        if (line.text.find("procedure.") != std::string::npos) lines.push_back(line.text);
    const auto line = [](const char* what, const std::string& name) {
        return "<color=#4688BC>[Fsm:]" + std::string(what) + " '" + name + "' procedure.</color>";
    };
    EXPECT_EQ(lines, (std::vector{line("Enter", ClassName<First>()), line("Leave", ClassName<First>()),
                                  line("Enter", ClassName<Second>()), line("Leave", ClassName<Second>())}));
    FreeDestroyedObjects();
}
