#include "games/packing/flow/LevelControl.h"

#include "engine/input/PointerEvents.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/MaskRayUI.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/helpers/UIControl.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/level/ReportControl.h"

using namespace GameFramework;

// From one level to the next.
namespace Proj_Sarn {

void LevelControl::OnInit() {
    levelDataManager = DataManagerPool::GetModel<LevelDataManager>();
    resLoader = New<ResourcesLoadExtension::ResLoaderGroup>();
    gameTime = 0;
    const auto on = [this](const char* event, auto action) { MsgDispatcher::AddEventListener(event, {this, action}); };
    on(Msg::ScoreChange, [this] {
        if (GetPercentageScore() >= 1) LevelSuccess();
    });
    on(Msg::ShowLimitTime, [this](const Args& args) {
        if (!args[0].As<bool>()) StopClock();
    });
    on(GlobalEventType::GamePause, [this](const Args& args) { PauseLimitChallenge(args[0].As<bool>()); });
    on(GlobalEventType::ShowAdsVideo, [this] { PauseLimitChallenge(true); });  // no pause of the game is told then
    on(GlobalEventType::AdsPlayCallBack, [this] { PauseLimitChallenge(false); });
    SetLevel();
}

void LevelControl::OnDispose() {
    StopClock();
    DestroyNow(resLoader.Get());
    Drop();  // and with it what it listens to
}

void LevelControl::StartGame() {
    if (!moveControl) moveControl = MoveControl::Instance();
    InitGameFinished = true;
    if (int& won = GetLevelData().wonGold; won >= 0) {  // the app ended before the result
        Item::ItemManager::AddGoldCount(std::exchange(won, -1));
        SetNextLevel();
        SetLevel();
    }
    scope.Start(LoadLevel());
}

void LevelControl::StartNextLevel() {
    Pointers::SetOn(false);
    if (moveControl) moveControl->DisValidate();
    scope.Start(LoadLevel());
}

void LevelControl::ReStartLevel() {
    if (!isLoading) scope.Start(RestartRoutine());
}

Routine LevelControl::RestartRoutine() {
    RemoveTimeForLimitChallenge();
    SetDisableOperateUI(true);
    ShowInsert("重新开始");  // none during a challenge
    isItemGroupLimitChallenge = isGridEntityLimitChallenge = isReviving = false;
    co_await RealSeconds(0.5);
    SetDisableOperateUI(false);
    if (isLoading || isGameOver) co_return;
    if (moveControl) moveControl->DisValidate();
    co_await LoadLevel();
}

void LevelControl::SetDisableOperateUI(bool on) {
    operateDisabled = on;
    if (auto* mask = UI::MainMenu::MaskRayUI::Instance())
        on ? mask->Show() : mask->Hide();  // one that opens later asks
}

// --- won ---

void LevelControl::LevelSuccess() {
    if (isGameOver || isLoading || !moveControl || !moveControl->Validated()) return;
    if (!moveControl->isRewardGrid) {
        scope.Start(SuccessAni());
        return;
    }
    isGameOver = true;
    UIControl::Open("RewardCoinUI");
}

void LevelControl::SkipLevel() {
    if (!isGameOver) scope.Start(WinWhenItStands(true));
}

/// What is asked for may come while the level loads, or is about to begin anew.
Routine LevelControl::WinWhenItStands(bool isSkipped) {
    const auto stands = [this] { return !isLoading && !operateDisabled && moveControl && moveControl->Validated(); };
    if (!stands()) co_await Until(stands);
    if (levelToWin > 0) levelDataManager->GMSkipLevel(std::exchange(levelToWin, 0));
    LevelSuccess();
    isSkipLevel |= isSkipped;
}

Routine LevelControl::SuccessAni() {
    moveControl->RemoveListener();
    isGameOver = true;
    GetLevelData().wonGold = static_cast<int>(GetPercentageScore() * static_cast<float>(CurLevelGold));
    levelDataManager->OnSave();
    SetDisableOperateUI(true);
    RemoveTimeForLimitChallenge();
    isItemGroupLimitChallenge = isGridEntityLimitChallenge = isReviving = false;
    skipNextInsert = true;
    ScreenShake(ShakeType::Low, 0);
    MsgDispatcher::SendMessage(Msg::LevelWon);
    ReportControl::Instance().Report_game_complete();
    moveControl->SuccessSetGrid();

    co_await Seconds(0.38f);  // the last thing lands
    AudioHelp::PlayLastThingAudio();
    co_await Seconds(0.12f);
    moveControl->ChangeCameraField();
    CloseFurniture();

    co_await Seconds(1.5);
    for (auto& [item, skin] : GetLevelData().skins) skin.itemCount = std::max(skin.itemCount - 1, 0);
    AudioHelp::PlayTongguanAudio();
    CLog::LogByColor(1, 0, 0, 1, "打开结算界面", ProcessControl::chapingcelue);
    if (ProcessControl::chapingcelue == 1 || ProcessControl::chapingcelue == 2) ShowInsert("过关");
    UIControl::Open("SettleUI");
    SetDisableOperateUI(false);
}

void LevelControl::CloseFurniture() {
    constexpr int confetti = 1001;
    // The door is about to pass what is still locked.
    Tween::Call([this] { moveControl->ShowChains(false); }, 0.7f).Under(moveControl.Get());
    SceneObject* holder = SceneObjFinder::Instance() ? SceneObjFinder::Instance()->fridgeGo.Get() : nullptr;
    if (!holder) return;
    if (auto* cabinet = holder->GetBelow<CabinetAni>()) {
        cabinet->CloseMirror();
        EffectModule::I().Show(confetti, {0, 15, 23}, nullptr);
    } else {
        if (auto* fridge = holder->GetBelow<FridgeAni>()) fridge->CloseFridge();
        EffectModule::I().Show(confetti);
    }
}

// --- for testers ---

void LevelControl::GMSkipLevel(int level) {
    if (level > 1) WinForTesters(level - 1);
}

void LevelControl::GMNextLevel(int level) {
    if (!InitGameFinished)
        levelDataManager->GMSkipLevel(level);
    else if (!isGameOver)  // else it comes anyway
        WinForTesters(GetCurrentLevel());
}

/// The level after that one comes next, whatever is going on: a win that is shown already counts for it, and what still
/// loads is won as soon as it stands.
void LevelControl::WinForTesters(int level) {
    if (isGameOver && !isLoading) {
        const bool isCounted = GetLevelData().wonGold < 0;
        levelDataManager->GMSkipLevel(isCounted ? level + 1 : level);
        if (isCounted) SetLevel();
    } else if (std::exchange(levelToWin, level) == 0) {
        scope.Start(WinWhenItStands());
    }
}

}  // namespace Proj_Sarn
