#include "games/parking/city/WeskelModeState.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelInitState.h"
#include "games/parking/flow/LevelResultStates.h"

using GameFramework::MsgDispatcher;

namespace Proj_Tavik {

namespace {

/// There is no level to wait for.
class CityReadyState final : public CommonGameModule::LevelReadyState {
public:
    void OnEnter(Machine* entered) override {
        LevelReadyState::OnEnter(entered);
        GoTo(LevelState::InitState);
    }
};

class CityInitState final : public LevelInitState {
    using LevelInitState::LevelInitState;
    void Begin() override {
        CLog::Log("WeskelGameModel Init");
        MsgDispatcher::SendMessage(Msg::GlobalChangeGame, {GameNameEnum::weskal});
        GoTo(LevelState::StartState);
    }
};

/// Leaving ends no level: what is due comes after the next one.
class CityCompleteState final : public CommonGameModule::LevelStateBase {
public:
    CityCompleteState() : LevelStateBase(LevelState::Complete) {}
    void OnEnter(Machine* entered) override {
        LevelStateBase::OnEnter(entered);
        MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {true});
        CLog::Log("GlobalChangeGame:WeskelGameModel enter tavik");
        MsgDispatcher::SendMessage(Msg::GlobalChangeGame, {GameNameEnum::tavik});
    }
};

}  // namespace

GameModeStateBase::LevelStates WeskelModeState::NewLevelStates() {
    return {New<CityReadyState>(), New<CityInitState>(*this), New<LevelSuccessState>(*this),
            New<LevelFailureState>(*this), New<CityCompleteState>()};
}

}  // namespace Proj_Tavik
