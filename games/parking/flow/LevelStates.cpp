#include "games/parking/flow/LevelStates.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/LevelInitState.h"
#include "games/parking/flow/LevelResultStates.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/street/BoardOverlay.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

/// The city has no level to wait for.
class CityReadyState final : public CommonGameModule::LevelReadyState {
public:
    void OnEnter(Machine* entered) override {
        LevelReadyState::OnEnter(entered);
        GoTo(LevelState::InitState);
    }
};

}  // namespace

std::vector<CommonGameModule::LevelStateBase*> MakeLevelStates(Tavik_MineGameModel mode) {
    std::vector<CommonGameModule::LevelStateBase*> states{New<LevelInitState>(mode), New<LevelSuccessState>(mode),
                                                          New<LevelFailureState>(mode), New<LevelCompleteState>(mode)};
    if (mode == Tavik_MineGameModel::WeskelGameModel) states.push_back(New<CityReadyState>());
    return states;
}

void LevelCompleteState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    if (mode == Tavik_MineGameModel::LevelModel) LevelControl::I().NormalLevelComplete();
    MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {true});
    const auto done = stay.Guard([this] { OnPopUpsDone(); });
    // Leaving the city ends no level: what is due comes after the next one.
    const bool inCity = mode == Tavik_MineGameModel::WeskelGameModel;
    if (inCity || !PopUIManger::CheckEvent(PopUIRegisterType::OnLevelComplete, done)) OnPopUpsDone();
}

void LevelCompleteState::OnPopUpsDone() {
    switch (mode) {
        case Tavik_MineGameModel::LevelModel:
            GoTo(LevelState::ReadyState);
            LevelControl::I().StartLevel();
            break;
        case Tavik_MineGameModel::TravelModel:
            GoTo(LevelState::ReadyState);
            MsgDispatcher::SendMessage(Msg::UpdateTravelItemInfo);
            BoardOverlay::HideFollowers();
            // Hasty fingers may have closed the map while the level was loading.
            if (!UIModuleHelp::Get("CarTravelUI")) UIModuleHelp::Open("CarTravelUI");
            MsgDispatcher::SendMessage(Msg::ShowTravelUI);
            break;
        case Tavik_MineGameModel::WeskelGameModel:
            CLog::Log("GlobalChangeGame:WeskelGameModel enter tavik");
            MsgDispatcher::SendMessage(Msg::GlobalChangeGame, {GameNameEnum::tavik});
            break;
        case Tavik_MineGameModel::None:
        case Tavik_MineGameModel::RunningLevelModel: break;
        default: LevelControl::I().BackToNormalLevels();
    }
}

}  // namespace Proj_Tavik
