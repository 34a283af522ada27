#include "games/colourparking/flow/LevelControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/GameModeController.h"
#include "games/colourparking/flow/LevelLoader.h"
#include "games/colourparking/flow/PopUIManger.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace GameFramework;

namespace Proj_Pelk {

LevelControl::LevelControl() = default;
LevelControl::~LevelControl() = default;

void LevelControl::OnInit() {
    mlevelDatamanager = DataManagerPool::GetModel<LevelDatamanager>();
    userDataManager = DataManagerPool::GetModel<UserDataManager>();
    MsgDispatcher::AddEventListener(Msg::Selectlevel, Bind<&LevelControl::OnSelectLevel>(this));
    levelLoader = New<LevelLoader>();
    gameModeControl = New<GameModeController>();
    gameModeControl->Init();
    userDataManager->InitParkingList(GetlevelID());
}

void LevelControl::OnDispose() {
    MsgDispatcher::RemoveEventListener(Msg::Selectlevel, Bind<&LevelControl::OnSelectLevel>(this));
    if (gameModeControl) gameModeControl->Dispose();
    DestroyNow(gameModeControl);
    DestroyNow(levelLoader);
    PopUIManger::OnDispose();
    ControlBase::OnDispose();
}

// --- the road ---

Tavik_MineGameModel LevelControl::GetCurrentGameMode() const {
    return gameModeControl ? gameModeControl->GetCurrentMode() : Tavik_MineGameModel::None;
}
const LevelConfig* LevelControl::GetCurrentLevelConfig() const {
    return gameModeControl ? gameModeControl->GetCurrentLevelConfig() : nullptr;
}

void LevelControl::StartLevel() { MsgDispatcher::SendMessage(Msg::StartLevelInit); }

void LevelControl::ReplayLevel(bool) {
    MsgDispatcher::SendMessage(Msg::Replay);
    StartLevel();
}

void LevelControl::OnSelectLevel(const Args& args) {
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
    mlevelDatamanager->Jump(args[0].As<int>(1));
    CurrentID = GetlevelID();
    userDataManager->UpadateParkingState(CurrentID);
    StartLevel();
}

void LevelControl::NormalLevelComplete() {
    mlevelDatamanager->NextLevel();
    SaveUserData();
    CurrentID = GetlevelID();
    userDataManager->UpadateParkingState(CurrentID);
    MsgDispatcher::SendMessage(Msg::LevelPassed);
}

int LevelControl::PayWaitingCoins() {
    const int coins = UserDataPrefs::GetInt(WaitingCoins, 0);
    UserDataPrefs::SetInt(WaitingCoins, 0);
    ItemControl::I().AddItem(CommonGameModule::ItemConst::ItemId_Gold, coins);
    return coins;
}

/// When the app ends, windows close last: the street still stands then, but the level has no record any more.
void LevelControl::ReportCovered(bool covered) const {
    const GameManager* level = GameManager::Instance();
    if (!level || level->TotalCars() == 0 || !mlevelDatamanager) return;
    covered ? ReportMediator::Instance().ReportGamePuase(GetlevelID())
            : ReportMediator::Instance().ReportGameContinue(GetlevelID());
}

// --- news on the board ---

UnlockNewType LevelControl::CheckNewUnlock() {
    for (const UnlockNewType news : AllNews) {
        int& told = userDataManager->data.Told(news);
        const int comes = Setting().LevelOf(news);
        if (told != 0 || GetlevelID() < comes) continue;
        if (GetlevelID() == comes) return news;
        told = 1;  // the player has gone past it
        break;
    }
    return UnlockNewType::None;
}

namespace {
/// Where the way to it begins: at the news before it.
int WayFrom(UnlockNewType news, int first) {
    return news == UnlockNewType::UnlockCarport
               ? first
               : Setting().LevelOf(static_cast<UnlockNewType>(static_cast<int>(news) - 1));
}
}  // namespace

int LevelControl::GetCurPassLevelCount(UnlockNewType news) const {
    return news == UnlockNewType::None ? 0 : GetlevelID() - WayFrom(news, 0);
}

int LevelControl::GetTotalPassLevelCount(UnlockNewType news) const {
    return news == UnlockNewType::None ? 0 : Setting().LevelOf(news) - WayFrom(news, 1);
}

// --- screens and scene ---

void LevelControl::AwaitShowUI(UI_Name screen) {
    if (!UIShowHelper::GetUI(screen)) UIShowHelper::ShowUI(screen);
}

void LevelControl::PreloadGameScene(std::function<void()> done) { scope.Start(LoadGameScene(std::move(done))); }

Routine LevelControl::LoadGameScene(std::function<void()> done) {
    PreloadGameSceneFinished = false;
    ResLoadHelper::LoadScene("GameScene",
                             scope.Guard([this](Resources::ResourcesInfo*) { PreloadGameSceneFinished = true; }));
    co_await Until([this] { return PreloadGameSceneFinished; });
    if (done) done();
}

}  // namespace Proj_Pelk
