#include "common/activities/ActivityBase.h"

#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/activities/ActivityItems.h"
#include "common/activities/ActivityStates.h"
#include "common/messages/ActivityMsg.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/ui/UIModule.h"

using namespace GameFramework;

namespace CommonGameModule {

// --- life ---

void ActivityBase::Init(int id) {
    activityId = id;
    data = ActivityControl::I().GetItemData(id);
    row = data ? data->Config() : nullptr;
    if (!row) return;
    if (std::exchange(isFirstInit, false)) {
        ActivityControl::I().ApplyPending(*this);
        OnFirstInit();
    }
    const bool runs = row->open == 1;
    if (!fsm) {
        auto* machines = GameFrameEntry::GetModule<Fsm::FsmManager>();
        machines->DestroyFsm<ActivityBase>(ToText(id));  // of a start that was broken off
        fsm = machines->CreateFsm<ActivityBase>(ToText(id), this,
                                                {New<ActivityCloseState>(), New<ActivityNoticeState>(),
                                                 New<ActivityLaunchState>(), New<ActivityOverState>()});
        switch (runs ? data->state : ActivityState::Close) {
            case ActivityState::Notice: fsm->Start<ActivityNoticeState>(); break;
            case ActivityState::Launch: fsm->Start<ActivityLaunchState>(); break;
            case ActivityState::Over: fsm->Start<ActivityOverState>(); break;
            default: fsm->Start<ActivityCloseState>(); break;
        }
    } else if (runs) {
        FireFsmEvent(ActivityStateBase::SyncStateEvent);
    }
    for (const auto& child : std::vector(childActivities))
        if (child) child->Init(child->activityId);
}

void ActivityBase::FireFsmEvent(int id) {
    if (fsm && fsm->IsRunning()) fsm->FireEvent(this, id);
}

void ActivityBase::DisposeActivity() {
    if (std::exchange(isDisposed, true)) return;  // a child of two fathers
    Fsm::EndMachine(fsm);
    for (const auto& child : std::exchange(childActivities, {}))
        if (child) child->DisposeActivity();
    Guarded("end of an activity", [&] { OnDispose(); });
    Destroy(this);
}

void ActivityBase::UpdateTree() {
    for (const auto& child : std::vector(childActivities))
        if (child) child->Update();
    Update();
}

void ActivityBase::AddChild(ActivityBase* child) {
    std::erase_if(childActivities, [&](const auto& other) { return !other || other->activityId == child->activityId; });
    childActivities.push_back(child);
}

ActivityBase* ActivityBase::Child(int id) const {
    for (const auto& child : childActivities)
        if (child && child->activityId == id) return child.Get();
    return nullptr;
}

std::shared_ptr<IFactory<ItemPtr>> ActivityBase::CreateItemFactory(int itemId) {
    return std::make_shared<ActivityFactoryBase>(itemId);
}

// --- entry buttons and texts ---

void ActivityBase::AddEntryBinding(Button* button, Text* text) {
    const auto add = [](auto& list, auto* part) {
        if (part && std::find(list.begin(), list.end(), Ref(part)) == list.end()) list.push_back(part);
    };
    add(bindButtons, button);
    add(bindTexts, text);
}

void ActivityBase::RefreshView() {
    if (!data) return;
    const bool isNotice = data->state == ActivityState::Notice;
    const bool isOpen = data->state == ActivityState::Launch || data->state == ActivityState::Over;
    for (const auto& button : bindButtons)
        if (button) button->Owner()->SetActive(isOpen || (isNotice && HasNotice()));
    BindClicks();
    if (isNotice || isOpen)
        for (const auto& text : bindTexts)
            if (text) text->Owner()->SetActive(isNotice);
    if (isNotice) {
        ShowCountdown();
        if (!data->noticePop) QueuePop(ActivityState::Notice);
    }
    if (isOpen && !data->launchPop) QueuePop(ActivityState::Launch);
}

void ActivityBase::BindClicks() {
    for (const auto& button : bindButtons) {
        if (!button) continue;
        button->ClearClicks();
        UIExtension::AddClick(button.Get(), Bind<&ActivityBase::OpenEntry>(this));
    }
}

void ActivityBase::ShowCountdown() {
    if (bindTexts.empty()) return;
    const std::string shown = NoticeText();
    for (const auto& text : bindTexts)
        if (text) text->SetText(shown);
}

/// Its times count down to the launch, as the notice's own have come already. Empty once there is nothing left to
/// count: then only the player's level is missing.
std::string ActivityBase::NoticeText() const {
    if (row->noticeDes.key.empty()) return {};
    const Conditions& launch = data->ConditionsFor(*row, ActivityState::Launch);
    const auto begins = std::find_if(launch.begin(), launch.end(),
                                     [](const Condition& condition) { return condition.key == StatisticId::Now; });
    const int64_t left =
        begins == launch.end() ? 0 : (begins->value - GameStatisticsExpansion::GameValue(StatisticId::Now)) / 1000;
    std::vector<std::string> arguments;
    for (size_t i = 0; i < std::min(row->noticeType.size(), row->noticeParams.size()); ++i) {
        const bool isTime = row->noticeType[i] == StatisticId::Now;
        if (isTime && left <= 0) return {};
        arguments.push_back(isTime ? TimeHelper::ToDDHHMMSS(int(std::min<int64_t>(left, INT32_MAX)))
                                   : row->noticeParams[i]);
    }
    LangModule& texts = LangModule::I();
    return texts.GetFormat(row->noticeDes.key, texts.LangType(), arguments);
}

// --- windows ---

namespace {

BaseUI* OpenWindow(const std::string& fullName, const Args& args = {}) {
    if (fullName.empty()) return nullptr;
    const size_t dot = fullName.rfind('.');
    const std::string space = dot == std::string::npos ? "" : fullName.substr(0, dot);
    return UIModule::I().Open(space, fullName.substr(dot + 1), args);
}

}  // namespace

void ActivityBase::OpenEntry() {
    if (data) OpenWindow(data->state == ActivityState::Notice ? noticeUIType : launchUIType);
}

BaseUI* ActivityBase::OpenNoticePop(const PopEvent& event) { return OpenWindow(event.uiType, event.args); }

void ActivityBase::QueuePop(ActivityState state) {
    const bool isNotice = state == ActivityState::Notice;
    ActivityControl::I().QueuePop(state, *this);
    isNotice ? OnWarmOnceEnter() : OnLaunchOnceEnter();
}

void ActivityBase::OnWarmOnceEnter() { CommonMsgDispatcher::SendMessage(ActivityMsg::NoticeDue, {activityId}); }
void ActivityBase::OnLaunchOnceEnter() { CommonMsgDispatcher::SendMessage(ActivityMsg::LaunchDue, {activityId}); }

}  // namespace CommonGameModule
