#include "games/colourparking/flow/PopUIManger.h"

#include "framework/tools/CLog.h"
#include "games/colourparking/controls/ReportMediator.h"
#include "games/colourparking/controls/SkinControl.h"
#include "games/colourparking/controls/UIShowHelper.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/LevelDatamanager.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/street/GameManager.h"

namespace Proj_Pelk {

PopUIManger::PopUIManger() {
    queue.allClosed = [this] { OnAllClosed(); };
}

void PopUIManger::RegisterEvent(PopUIRegisterEvent event) {
    for (const PopUIRegisterEvent& each : registry)
        if (each.RegisterType == event.RegisterType && each.RegisterUIName == event.RegisterUIName) return;
    registry.push_back(std::move(event));
}

void PopUIManger::RegisterGameEvents() {
    RegisterEvent({PopUIRegisterType::OnLevelComplete, "NewCollectionUnlockUI", [](Args&) {
                       const LevelControl& levels = LevelControl::I();
                       return ConfigMgr::Instance().settingConfig.CollectionUnlocklevel < levels.GetlevelID() &&
                              levels.mlevelDatamanager->CurUnlockingCollectionId() != -1;
                   }});
    RegisterEvent(
        {PopUIRegisterType::OnLevelComplete, "NewSkinUI", [](Args&) { return SkinControl::I().CheckShowNewSkinUI(); }});
    RegisterEvent({PopUIRegisterType::OnLevelStart, "NewUnlockUI", [](Args& args) {
                       const UnlockNewType news = LevelControl::I().CheckNewUnlock();
                       if (news != UnlockNewType::None) args = {news};
                       return news != UnlockNewType::None;
                   }});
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
    if (moment != PopUIRegisterType::OnLevelComplete)
        ReportMediator::Instance().ReportGamePuase(LevelControl::I().GetlevelID());
    onQueueDone = std::move(done);
    return true;
}

/// The level goes on first: what is done next may pause it anew.
void PopUIManger::OnAllClosed() {
    const auto done = std::exchange(onQueueDone, nullptr);
    if (GameManager* level = GameManager::Instance()) level->ContinueGame(false);
    ReportMediator::Instance().ReportGameContinue(LevelControl::I().GetlevelID());
    if (done) done();
}

}  // namespace Proj_Pelk
