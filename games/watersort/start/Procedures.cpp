#include "games/watersort/start/Procedures.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/WheelEvDayRewardControl.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/start/GMWindow.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace DrombPuzzle::Procedure {

namespace {
/// No level can be reached or played without them.
constexpr const char* playItems[] = {"ui/MainMenu/items/homelevelItem", "ui/MainMenu/items/cupitem",
                                     "ui/MainMenu/items/wateritem"};
}  // namespace

// --- pre-loading ---

void ProcedurePreLoad::OnInit(ProcedureOwner* fsm) {
    ProcedureBase::OnInit(fsm);
    machine = fsm;
}

void ProcedurePreLoad::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    isPreloadOver = false;
    CLog::Log("预加载完成");
    WarmPool();
    preloadTimer.AddTimeCount(Bind<&ProcedurePreLoad::EnterStartGame>(this));
    NewSkinUIControl::I().bgSkinControl.SetCurBgSprite(Bind<&ProcedurePreLoad::EnterStartGame>(this));
}

void ProcedurePreLoad::OnLeave(ProcedureOwner* fsm, bool isShutdown) {
    preloadTimer.RemoveTimeCount();
    ProcedureBase::OnLeave(fsm, isShutdown);
}

void ProcedurePreLoad::WarmPool() {
    struct {
        bool used;
        const char* item;
    } const items[] = {
        {true, playItems[0]},
        {true, playItems[1]},
        {true, playItems[2]},
        {Switches().isOpenArchieve, "ui/mainmenu/items/TaskItem"},
        {Switches().isShowRank, "ui/MainMenu/items/RankItem"},
        {Switches().isOpenWorldTraActivity, "ui/MainMenu/items/DrombPuzzleItem"},
        {Switches().isOpenWorldTraActivity, "ui/MainMenu/items/DiamondSpSelectItem"},
    };
    for (const auto& [used, item] : items)
        if (used)
            Pool().Spawn(item, [](SceneObject* object) {
                if (object) Pool().UnSpawn(object);
            });
    // Later than its liquid, the glass would leave that hanging in the air.
    const BoardLook look = BoardLook::Now();
    for (const std::string& picture : {look.FramePath(), look.InsidePath()})
        GameServices::I().loadSpriteCtrl.SetSprite(picture, {this, [](Sprite*) {}});
}

void ProcedurePreLoad::EnterStartGame() {
    if (std::exchange(isPreloadOver, true)) return;
    preloadTimer.RemoveTimeCount();
    ChangeState<ProcedureStarGame>(machine.Get());
}

// --- the game ---

void ProcedureStarGame::EnterHome() {
    const ProcessControl& process = ProcessControl::I();
    CLog::Log("DebuggerSystem:StarGame!!!");
    GMWindow::AddCommand();
    if (process.evdayRewardModel() == EvdayRewardModel::EvDayWheelReward)
        WheelEvDayRewardControl::I().CheckOpenWheelEvDayRewardUI();
    else if (process.evdayRewardModel() == EvdayRewardModel::EvDayCardReward)
        EvDayRewardCtrl::I().CheckOpenEvDayRewardUI();
    RankControl::I().CheckOpenEvDayRankRefreshUI();
    if (process.IsHaveLoadingUI) return void(OpenWindow("LoadingUI"));  // and that the home screen

    if (PlayerProgress::I().IsFirstEnterGame() && ZephSDK::AppInfoManager::Instance().IsInstallVersion())
        PlayerProgress::I().SetIsFirstEnterGame(false);
    if (!Switches().isAddMusicCtrl)
        AudioManager::Instance().SetMusicGameVolume(VoiceType::Music, GlobalData::SoundGameVolume);
    HomeInUse::Open();
    scope.Start(LeaveWithoutHome());
}

/// Without a home screen (a damaged download) the player would be left behind the curtain for ever, without tubes
/// before an empty level.
Routine ProcedureStarGame::LeaveWithoutHome() {
    co_await Until([] { return !HomeInUse::Shown() || HomeInUse::Shown()->isInstance; });
    std::string missing = UIModule::I().UIList().Empty() ? "The home screen" : "";  // else the player may have gone on
    for (const char* item : playItems) {
        const Ref<SceneObject> object = co_await Pool().SpawnLater(item);
        if (object)
            Pool().UnSpawn(object.Get());
        else
            missing = item;
    }
    if (missing.empty()) co_return;
    CLog::Error(missing + " can't be opened: back to the game menu");
    GameFrameEntry::BackToGameGameMenu();
}

void ProcedureStarGame::ChangeToExit() { ChangeState<ProcedureExitGame>(machine.Get()); }

}  // namespace DrombPuzzle::Procedure
