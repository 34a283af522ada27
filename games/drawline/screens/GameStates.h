#pragma once
#include "games/drawline/screens/GameStateControl.h"

namespace Proj_Quib::GameState {

using StateOwner = GameFramework::Fsm::IFsm<GameStateControl>;

class GameStateBase : public GameFramework::Fsm::FsmState<GameStateControl> {
public:
    void OnInit(StateOwner* fsm) override { machine = fsm; }
    void OnEnter(StateOwner* fsm) override;
    void OnLeave(StateOwner* fsm, bool isShutdown) override;

protected:
    Ref<StateOwner> machine;

private:
    void OnChangeGameState(const Args& args);
};

/// The start screen; its car runs into the first level.
class ReadyState : public GameStateBase {
public:
    void OnEnter(StateOwner* fsm) override;
};

/// A level is played; it stays current through restarts.
class StartState : public GameStateBase {
public:
    void OnEnter(StateOwner* fsm) override;
    void OnLeave(StateOwner* fsm, bool isShutdown) override;
};

class VictoryState : public GameStateBase {
public:
    void OnEnter(StateOwner* fsm) override;
    void OnLeave(StateOwner* fsm, bool isShutdown) override;

private:
    Routine ShowLater();
};

/// Offers to go on for a video, and counts down how long.
class FailState : public GameStateBase {
public:
    void OnEnter(StateOwner* fsm) override;
    void OnUpdate(StateOwner* fsm, float elapseSeconds, float realElapseSeconds) override;
    void OnLeave(StateOwner* fsm, bool isShutdown) override;

private:
    void OfferEnds();
    float reliveTime = -1;
};

}  // namespace Proj_Quib::GameState
