#include "games/watersort/speed/ThreeRatioUIControl.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle {

namespace {

constexpr int offeredRatio = 3;

void MakeFaster(int factor) {
    CupCtrl::Instance().usualFactor = factor;
    CupCtrl::Instance().ResetCupPushSpRatio();
}

}  // namespace

void ThreeRatioUIManager::OnSave() {
    if (Switches().isOpenThreeRatioCtrl) CountdownManager::OnSave();
}

void ThreeRatioUIControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<ThreeRatioUIManager>(registry, "DrombPuzzle");
}

void ThreeRatioUIControl::OnInit() {
    record.Find();
    time.onSecond = [this] { RefreshScreen(); };
    time.onEnd = [this] {
        StopThreeRatio();
        RefreshScreen();
    };
    if (PlayerProgress::I().IsUnlockThreeRatio()) record->isUnlock = true;
    CheckUnlockThreeRatioModel();
    if (HasOffer()) {
        time.Resume();  // it may have run on while the app was closed
        if (CurTimeCount() > 0) OpenThreeRatio(offeredRatio);
    }
    if (Switches().isOpenThreeRatioInSet) OpenThreeRatio(CurRatio());
}

bool ThreeRatioUIControl::HasOffer() { return Switches().isOpenThreeRatioCtrl && Switches().isOpenThreeRatioInMainFun; }
bool ThreeRatioUIControl::isUnlock() const { return Switches().isOpenThreeRatioCtrl && record->isUnlock; }
int ThreeRatioUIControl::timeCountStartT() const { return Settings().ThreeRatioTime; }

void ThreeRatioUIControl::CheckUnlockThreeRatioModel() {
    if (!HasOffer() || isUnlock()) return;
    record->isUnlock = Settings().ThreeRatioUnlockLevel < PlayerProgress::I().CurLevelIndex();
}

void ThreeRatioUIControl::OpenThreeRatio(int ratio) {
    if (!Switches().isOpenThreeRatioCtrl) return;
    isStart = true;
    MakeFaster(ratio);
    record->curRatio = ratio;
}

void ThreeRatioUIControl::StopThreeRatio() {
    if (!Switches().isOpenThreeRatioCtrl) return;
    isStart = false;
    MakeFaster(1);
    record->curRatio = 1;  // of the usual speed
}

void ThreeRatioUIControl::AddTimeCount(int seconds) {
    if (!HasOffer()) return;
    OpenThreeRatio(offeredRatio);
    time.Start(seconds);
    PlayerProgress::I().SaveSoon();  // a video has paid for it
    RefreshScreen();
}

void ThreeRatioUIControl::RefreshScreen() {
    if (LevelScreen* screen = LevelScreen::Shown(); screen && screen->isInstance)
        screen->RefreshThreeRatioTimeShow(true);
}

}  // namespace DrombPuzzle
