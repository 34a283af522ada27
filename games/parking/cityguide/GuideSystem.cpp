#include "games/parking/cityguide/GuideSystem.h"

#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/parking/cityguide/GuideAction.h"
#include "games/parking/cityguide/GuideUI.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/player/Reports.h"

using namespace GameFramework;
using Proj_Tavik::UI::MainMenu::GuideUI;

namespace Proj_Tavik {

void GuideSystem::OnInit() {
    guideManager = DataManagerPool::GetModel<GuideManager>();
    for (auto& [id, step] : guideManager->guideDatas)
        if (step.Kind() == EGuide::DiglogAndArrow) DestroyNow(std::exchange(guideActions[id], New<GuideAction>(step)));
    CLog::Log(Format("指引个数：{0}", guideActions.Count()));
}

void GuideSystem::OnDispose() {
    for (const auto& [id, action] : guideActions) DestroyNow(action);
    Drop();
}

int GuideSystem::guideContextInterval() const { return std::max(1, Setting().GuideContextInterval); }

// --- the road ---

void GuideSystem::StartGuideSystem(int next) {
    isStarted = true;
    LeadOn(next);
}

void GuideSystem::StopGuideSystem() {
    isStarted = false;
    for (const auto& [id, action] : guideActions) action->Suspend();
}

void GuideSystem::LeadOn(int next) {
    if (!isStarted) return;
    const EGuideState now = GetGuideState(next);
    if (now == EGuideState::Lock || now == EGuideState::Over) {
        for (const auto& [id, action] : guideActions) {
            if (id > CityStep::Buy) continue;  // what the table teaches beyond the city's first day goes its own way
            action->Suspend();
            action->data.state = next == 0 || id < next ? EGuideState::Over : EGuideState::Lock;
        }
        if (next == CityStep::Shop) SendStarEvnet(CityStep::Rewarded);  // those coins have landed long ago
    }
    SendGuideOver();
}

void GuideSystem::SendGuideOver() {
    for (const auto& [id, action] : guideActions) {
        const GuideData& step = action->data;
        if (step.state != EGuideState::Lock || step.OpenType() != EGuideOpen::GuideOver ||
            GetGuideState(step.row->openArgs1) != EGuideState::Over)
            continue;
        CLog::Log(Format("激活指引[{0}]", id));
        action->SetGuideState(EGuideState::Active);
    }
    RefreshGuides();
}

void GuideSystem::SendStarEvnet(const std::string& name) {
    for (const auto& [id, action] : guideActions) action->SendOver(EGuideOver::Event, name);
    for (const auto& [id, action] : guideActions)
        if (action->data.OpenType() == EGuideOpen::Event && action->data.row->openArgs2 == name)
            action->SetGuideState(EGuideState::Active);
    RefreshGuides();
}

void GuideSystem::RefreshGuides() {
    if (!isStarted) return;
    IsAllOver = CheckAllOver();
    if (IsAllOver) {
        UIModule::I().Close<GuideUI>();
        AdMediator::ShowBanner();
    }
    scope.Start(PlayAllGuides());
}

/// Whether no group that has begun waits for the player.
bool GuideSystem::CheckAllOver() const {
    for (const auto& [id, step] : guideManager->guideDatas) {
        if (guideManager->FirstOf(step).state == EGuideState::Lock) continue;
        if (step.OpenType() == EGuideOpen::ModuleOpen && step.state == EGuideState::Lock) return true;
        if (step.OpenType() == EGuideOpen::GuideOver && step.state != EGuideState::Over) return false;
    }
    return true;
}

Routine GuideSystem::PlayAllGuides() {
    co_await EndOfFrame();
    for (const int id : guideActions.Keys())
        if (const auto* action = guideActions.Find(id); action && *action) (*action)->Play();
}

EGuideState GuideSystem::GetGuideState(int id) const {
    if (id == 0) return EGuideState::Over;
    if (const auto* action = guideActions.Find(id)) return (*action)->data.state;
    Log::Error(Format("指引ID[{0}]错误，在指引集合中未找到对应ID", id));
    return EGuideState::Lock;
}

void GuideSystem::SendClickTarget(const SceneObject* pressed) {
    if (!pressed) return;
    const std::string name = pressed->Name();
    for (const auto& [id, action] : guideActions) action->SendOver(EGuideOver::ClickTarget, name);
}

void GuideSystem::SendClickEveryWhereOver(const GuideData& step) {
    if (auto* action = guideActions.Find(step.SID)) (*action)->FinishGuide();
}

// --- targets ---

IArrowTargetMono* GuideSystem::GetArrowMono(int id) const {
    IArrowTargetMono* const* target = arrowTargets.Find(id);
    return target ? *target : nullptr;
}

void GuideSystem::AddArrowMono(IArrowTargetMono& target) {
    if (target.Id() == -1) return;
    arrowTargets.Put(target.Id(), &target);
    // A shop that is filled anew replaces what a running step points at.
    for (const auto& [id, action] : guideActions) action->PointAgain(target);
    RefreshGuides();
}

void GuideSystem::RemoveArrowMono(const IArrowTargetMono& target) {
    if (GetArrowMono(target.Id()) == &target) arrowTargets.Remove(target.Id());
}

// --- the screen ---

void GuideSystem::ShowDiglogGuide(const GuideData& step) { scope.Start(OpenDialog(step.SID)); }

Routine GuideSystem::OpenDialog(int id) {
    co_await EndOfFrame();
    const GuideData& step = guideManager->guideDatas.At(id);
    if (!isStarted || step.state != EGuideState::Runing) co_return;  // it would take all taps, and nobody closed it
    CLog::Log(Format("打开对话框[{0}]", id));
    auto* screen = UIModule::I().Show<GuideUI>();
    co_await screen->Await();
    screen = UIModule::I().GetUI<GuideUI>();
    if (!screen || step.state != EGuideState::Runing) co_return;
    UIModule::I().CloseForName("TaskUI");  // opened before this took all taps, it would hide the place to tap
    const IArrowTargetMono* target = step.row->arrowId.empty() ? nullptr : GetArrowMono(step.row->arrowId.front());
    if (target) target->BringIntoSight();
    screen->Refresh(step, target);
}

}  // namespace Proj_Tavik
