#pragma once
#include "framework/core/GameFrameworkException.h"
#include "framework/core/machines/Variable.h"

namespace GameFramework::Fsm {

/// A state machine as its manager sees it. It and its states are freed at the end of the frame in which it ends, so a
/// state may end its own machine and go on.
class FsmBase : public Object {
public:
    const std::string& Name() const { return name; }
    /// The owner's class, and the name behind a dot if there is one.
    const std::string& FullName() const { return fullName; }
    virtual const std::type_info& OwnerType() const = 0;
    virtual int FsmStateCount() const = 0;
    virtual bool IsRunning() const = 0;
    bool IsDestroyed() const { return destroyed; }
    /// The class of the current state; empty when there is none.
    virtual std::string CurrentStateName() const = 0;
    /// Scaled seconds since it was entered.
    float CurrentStateTime() const { return stateTime; }

    virtual void UpdateFsm(float elapseSeconds, float realElapseSeconds) = 0;
    virtual void Shutdown() = 0;

protected:
    std::string name, fullName;
    float stateTime = 0;
    bool destroyed = false;
};

template <class T>
class IFsm;

/// fsm, sender, data of the event
template <class T>
using FsmEventHandler = Delegate<IFsm<T>*, const Value&, const Value&>;

/// One state of a machine that belongs to a T. Make it with `New<State>()` and hand it to `FsmManager::CreateFsm`.
template <class T>
class FsmState : public Object {
public:
    virtual void OnInit(IFsm<T>*) {}
    virtual void OnEnter(IFsm<T>*) {}
    virtual void OnUpdate(IFsm<T>*, float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
    virtual void OnLeave(IFsm<T>*, bool /*isShutdown*/) {}
    virtual void OnDestroy(IFsm<T>*) { events.Clear(); }

protected:
    void SubscribeEvent(int eventId, FsmEventHandler<T> handler) { events[eventId].Add(Checked(std::move(handler))); }
    void UnsubscribeEvent(int eventId, const FsmEventHandler<T>& handler) {
        if (auto* list = events.Find(eventId)) list->Remove(Checked(handler));
    }
    template <class TState>
    void ChangeState(IFsm<T>* fsm) {
        ChangeState(fsm, typeid(TState));
    }
    /// Leaves the current state and enters the other inside the call; also from a state to itself.
    void ChangeState(IFsm<T>* fsm, const std::type_info& stateType) {
        if (!fsm) throw GameFrameworkException("FSM is invalid.");
        fsm->ChangeState(stateType);
    }

private:
    friend class IFsm<T>;
    static FsmEventHandler<T> Checked(FsmEventHandler<T> handler) {
        if (!handler) throw GameFrameworkException("Event handler is invalid.");
        return handler;
    }
    OrderedMap<int, Event<IFsm<T>*, const Value&, const Value&>> events;
};

/// The state machine of one owner, with one instance of each state class and at most one current state.
template <class T>
class IFsm final : public FsmBase {
public:
    /// Takes the states over, also when it throws. Each state's `OnInit` runs here, in order.
    IFsm(std::string_view name, T* owner, const std::vector<FsmState<T>*>& given) : owner(owner) {
        this->name = name;
        fullName = NameOf(name);
        try {
            Take(given);
        } catch (...) {
            for (FsmState<T>* state : given) DestroyNow(state);
            throw;
        }
    }
    static std::string NameOf(std::string_view name) {
        return name.empty() ? ClassName<T>() : ClassName<T>() + "." + std::string(name);
    }

    T* Owner() const { return owner.Get(); }
    const std::type_info& OwnerType() const override { return typeid(T); }
    int FsmStateCount() const override { return static_cast<int>(states.size()); }
    bool IsRunning() const override { return current; }
    FsmState<T>* CurrentState() const { return current; }
    std::string CurrentStateName() const override { return current ? ClassNameOf(*current) : std::string(); }

    template <class TState>
    void Start() {
        Start(typeid(TState));
    }
    void Start(const std::type_info& stateType) {
        if (current) throw GameFrameworkException("FSM is running, can not start again.");
        Enter(Wanted(stateType, "start state"));
    }

    template <class TState>
    bool HasState() const {
        return HasState(typeid(TState));
    }
    bool HasState(const std::type_info& stateType) const { return GetState(stateType); }
    template <class TState>
    TState* GetState() const {
        return static_cast<TState*>(GetState(typeid(TState)));
    }
    /// Null when it has none of exactly this class.
    FsmState<T>* GetState(const std::type_info& stateType) const {
        for (FsmState<T>* state : states)
            if (typeid(*state) == stateType) return state;
        return nullptr;
    }

    /// Reaches the handlers of the current state only.
    void FireEvent(const Value& sender, int eventId, const Value& userData = {}) {
        if (!current) throw GameFrameworkException("Current state is invalid.");
        if (const auto* handlers = current->events.Find(eventId)) (*handlers)(this, sender, userData);
    }

    bool HasData(const std::string& name) const { return data.Has(Checked(name)); }
    /// Null when it isn't there; throws `std::bad_cast` when it is of another class.
    template <class TData = Variable<>>
    std::shared_ptr<TData> GetData(const std::string& name) const {
        const auto* found = data.Find(Checked(name));
        if (!found || !*found) return nullptr;
        if (auto typed = std::dynamic_pointer_cast<TData>(*found)) return typed;
        throw std::bad_cast();
    }
    void SetData(const std::string& name, std::shared_ptr<Variable<>> value) {
        data.Put(Checked(name), std::move(value));
    }
    bool RemoveData(const std::string& name) { return data.Remove(Checked(name)); }

    void UpdateFsm(float elapseSeconds, float realElapseSeconds) override {
        if (!current) return;
        stateTime += elapseSeconds;
        current->OnUpdate(this, elapseSeconds, realElapseSeconds);
    }

    void Shutdown() override {
        if (destroyed) return;
        destroyed = true;
        if (current) Guarded("state", [&] { current->OnLeave(this, true); });
        current = nullptr;
        stateTime = 0;
        for (FsmState<T>* state : std::exchange(states, {})) {
            Guarded("state", [&] { state->OnDestroy(this); });
            DestroyNow(state);
        }
        data.Clear();
    }

private:
    friend class FsmState<T>;

    void Take(const std::vector<FsmState<T>*>& given) {
        if (!owner) throw GameFrameworkException("FSM owner is invalid.");
        if (given.empty()) throw GameFrameworkException("FSM states is invalid.");
        for (FsmState<T>* state : given) {
            if (!state) throw GameFrameworkException("FSM states is invalid.");
            if (HasState(typeid(*state)))
                throw GameFrameworkException("FSM '" + fullName + "' state '" + ClassNameOf(*state) +
                                             "' is already exist.");
            states.push_back(state);
            state->OnInit(this);
        }
    }
    void ChangeState(const std::type_info& stateType) {
        if (!current) throw GameFrameworkException("Current state is invalid.");
        FsmState<T>* next = Wanted(stateType, "change state to");
        current->OnLeave(this, false);
        if (!destroyed) Enter(next);  // leaving may have ended the machine
    }
    void Enter(FsmState<T>* state) {
        stateTime = 0;
        current = state;
        state->OnEnter(this);
    }
    FsmState<T>* Wanted(const std::type_info& stateType, const char* action) const {
        if (FsmState<T>* state = GetState(stateType)) return state;
        throw GameFrameworkException("FSM '" + fullName + "' can not " + action + " '" + ClassNameOf(stateType) +
                                     "' which is not exist.");
    }
    static const std::string& Checked(const std::string& name) {
        if (name.empty()) throw GameFrameworkException("Data name is invalid.");
        return name;
    }

    Ref<T> owner;
    std::vector<FsmState<T>*> states;
    FsmState<T>* current = nullptr;
    OrderedMap<std::string, std::shared_ptr<Variable<>>> data;
};

}  // namespace GameFramework::Fsm
