#include "games/colourparking/flow/PopUIManger.h"

#include "framework/tools/CLog.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

namespace Proj_Pelk {

void PopUIManger::RegisterEvent(PopUIRegisterEvent event) {
    for (const PopUIRegisterEvent& each : registry)
        if (each.RegisterType == event.RegisterType && each.RegisterUIName == event.RegisterUIName) return;
    registry.push_back(std::move(event));
}

bool PopUIManger::CheckEvent(PopUIRegisterType moment, std::function<void()> done) {
    queue.Clear(), hold.reset();  // of a moment that is over
    int place = 0;
    for (const PopUIRegisterEvent& each : registry) {
        Args args;
        if (each.RegisterType != moment || !each.NeedToPop(args)) continue;
        queue.Add(place++, [name = each.RegisterUIName, args] { return UIShowHelper::Show(name, args); });
    }
    if (!queue.ShowNext()) return false;
    hold.emplace();
    CLog::LogByColor(1, 0, 0, 1, "CheckEvent:OnFullScreenUIOpen");
    if (moment != PopUIRegisterType::OnLevelComplete)
        ReportMediator::Instance().ReportGamePuase(LevelControl::I().GetlevelID());
    queue.allClosed = [this, done = std::move(done)] {
        ReportMediator::Instance().ReportGameContinue(LevelControl::I().GetlevelID());
        done();
        hold.reset();
    };
    return true;
}

}  // namespace Proj_Pelk
