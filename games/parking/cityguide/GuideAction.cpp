#include "games/parking/cityguide/GuideAction.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/tools/InputManager.h"
#include "framework/ui/UIModule.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/cityguide/GuideUI.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/Reports.h"

using namespace GameFramework;

namespace Proj_Tavik {

void GuideAction::SetGuideState(EGuideState state) {
    if (data.state == EGuideState::Lock) data.state = state;
}

void GuideAction::Play() {
    if (data.state != EGuideState::Active || !TryShow()) return;
    data.state = EGuideState::Runing;
    ReportControl::ReportEvent("Day0_Guide_Progress_" + ToText(data.SID));
    if (data.OverType() == EGuideOver::ClickTarget && !data.row->arrowId.empty())
        data.overArgs1 = GuideSystem::I().GetArrowMono(data.row->arrowId.front())->Target()->Name();
    GuideSystem::I().SaveData();
}

void GuideAction::Suspend() {
    if (data.state != EGuideState::Runing) return;
    data.state = EGuideState::Active;
    LightTargets(false);
    StopListening();
}

void GuideAction::PointAgain(IArrowTargetMono& target) {
    const auto& targets = data.row->arrowId;
    if (data.state != EGuideState::Runing || std::find(targets.begin(), targets.end(), target.Id()) == targets.end())
        return;
    target.Active(true);
    GuideSystem::I().ShowDiglogGuide(data);
}

void GuideAction::SendOver(EGuideOver kind, const std::string& name) {
    if (data.state != EGuideState::Runing || data.OverType() == EGuideOver::GainMoney) return;
    const bool ofAnyStep = kind == EGuideOver::Event && name == "GuideNullFramAction";
    if (ofAnyStep || name == data.overArgs1) FinishGuide();
}

void GuideAction::FinishGuide() {
    if (data.state != EGuideState::Runing) return;
    GuideSystem& system = GuideSystem::I();
    CLog::Log(Format("完成指引[{0}]", data.SID));
    data.state = EGuideState::Over;
    system.SendGuideOver();
    LightTargets(false);
    if (system.CanCloseGuideUI(data)) UIModule::I().CloseForName("GuideUI");
    if (auto* screen = UIModule::I().GetUI<UI::MainMenu::GuideUI>()) screen->HideStep();
    StopListening();
    system.showWholeTxt = false;
    system.SaveData();
}

bool GuideAction::TryShow() {
    GuideSystem& system = GuideSystem::I();
    for (const int id : data.row->arrowId)
        if (!system.GetArrowMono(id)) return false;
    LightTargets(true);
    system.ShowDiglogGuide(data);
    system.showWholeTxt = false;
    InputManager::AddTouchBeginListener(Bind<&GuideAction::OnTouch>(this));
    listens = true;
    return true;
}

void GuideAction::LightTargets(bool on) const {
    for (const int id : data.row->arrowId)
        if (IArrowTargetMono* target = GuideSystem::I().GetArrowMono(id)) target->Active(on);
}

/// The first touch shows the whole text; where any touch will do, the next one ends the step.
void GuideAction::OnTouch(float, float) {
    GuideSystem& system = GuideSystem::I();
    if (data.OverType() == EGuideOver::ClickEveryWhere && system.showWholeTxt)
        return system.SendClickEveryWhereOver(data);
    system.showWholeTxt = true;
    MsgDispatcher::SendMessage(Msg::ShowWholeTxt);
}

void GuideAction::StopListening() {
    if (std::exchange(listens, false)) InputManager::RemoveTouchBeginListener(Bind<&GuideAction::OnTouch>(this));
}

}  // namespace Proj_Tavik
