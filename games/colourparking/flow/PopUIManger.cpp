#include "games/colourparking/flow/PopUIManger.h"

#include "framework/tools/CLog.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

namespace Proj_Pelk {

PopUIManger::PopUIManger() {
    queue.allClosed = [this] { OnAllClosed(); };
}

void PopUIManger::RegisterEvent(PopUIRegisterEvent event) {
    for (const PopUIRegisterEvent& each : registry)
        if (each.RegisterType == event.RegisterType && each.RegisterUIName == event.RegisterUIName) return;
    registry.push_back(std::move(event));
}

bool PopUIManger::CheckEvent(PopUIRegisterType moment, std::function<void()> done) {
    queue.Clear();
    onQueueDone = nullptr;
    int place = 0;
    for (const PopUIRegisterEvent& each : registry) {
        Args args;
        if (each.RegisterType != moment || !each.NeedToPop(args)) continue;
        queue.Add(place++, [name = each.RegisterUIName, args] { return UIShowHelper::Show(name, args); });
    }
    if (!queue.ShowNext()) return false;
    CLog::LogByColor(1, 0, 0, 1, "CheckEvent:OnFullScreenUIOpen");
    if (GameManager* level = GameManager::Instance()) level->PauseGame();
    levelRuns = moment != PopUIRegisterType::OnLevelComplete;
    if (levelRuns) ReportMediator::Instance().ReportGamePuase(LevelControl::I().GetlevelID());
    onQueueDone = std::move(done);
    return true;
}

/// The level goes on first: what is done next may pause it anew.
void PopUIManger::OnAllClosed() {
    const auto done = std::exchange(onQueueDone, nullptr);
    if (GameManager* level = GameManager::Instance()) level->ContinueGame(false);
    if (levelRuns) ReportMediator::Instance().ReportGameContinue(LevelControl::I().GetlevelID());
    if (done) done();
}

}  // namespace Proj_Pelk
