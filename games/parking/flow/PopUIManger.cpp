#include "games/parking/flow/PopUIManger.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/GameManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

void PopUIManger::RegisterEvent(PopUIRegisterEvent event) { registeredEvents.push_back(std::move(event)); }

void PopUIManger::Dispose() {
    registeredEvents.clear();
    lastLevel = 0;
    DestroyNow(std::exchange(dueQueue, nullptr));
    hold.reset();
}

bool PopUIManger::CheckEvent(PopUIRegisterType when, std::function<void()> done) {
    DestroyNow(dueQueue), hold.reset();
    dueQueue = New<PopupQueue>();
    // What a won level brings lies before the next one.
    const int level = Levels().GetlevelID() + (when == PopUIRegisterType::OnLevelSuccess ? 1 : 0);
    for (const PopUIRegisterEvent& event : registeredEvents) {
        const std::string &space = event.RegisterUINameSpace, &name = event.RegisterUIName;
        UIModuleHelp::Close(name);  // of a moment that is over
        if (event.RegisterType != when || (event.comesAlone && (lastLevel == level || !dueQueue->IsEmpty()))) continue;
        // A screen that there isn't is not asked: its answer would change dates and numbers for nothing.
        if (!UIModuleHelp::Exists(name, space) || !event.NeedToPop()) continue;
        dueQueue->Add(int(dueQueue->Count()), [space, name] { return UIModuleHelp::Open(name, {}, space); });
    }
    if (dueQueue->IsEmpty()) return false;
    lastLevel = level;

    hold.emplace();
    MsgDispatcher::SendMessage(Msg::OnFullScreenUIOpen);
    MsgDispatcher::SendMessage(Msg::HideTravelUI);
    CLog::LogByColor(1, 0, 0, 1, "CheckEvent:OnFullScreenUIOpen");
    if (when != PopUIRegisterType::OnLevelComplete) GameManager::StopTime();

    dueQueue->allClosed = [done = std::move(done)] { OnAllClosed(done); };
    if (!dueQueue->ShowNext()) dueQueue->allClosed();  // none could be opened: the level goes on
    return true;
}

bool PopUIManger::CameForThisLevel() { return lastLevel == Levels().GetlevelID(); }

void PopUIManger::OnAllClosed(const std::function<void()>& done) {
    if (done) done();
    hold.reset();
    MsgDispatcher::SendMessage(Msg::ShowTravelUI);
}

}  // namespace Proj_Tavik
