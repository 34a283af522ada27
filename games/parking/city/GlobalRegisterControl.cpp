#include "games/parking/city/GlobalRegisterControl.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/GodViewCamera.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr Vec2 StreetResolution{1080, 1920}, CityResolution{720, 1280};

void SetShown(const Ref<SceneObject>& object, bool on) {
    if (object) object->SetActive(on);
}

/// All of it: both lie around the middle of the world.
Ref<SceneObject> Street() {
    return GlobalRegisterControl::tavikCamera ? GlobalRegisterControl::tavikCamera->Root() : nullptr;
}

}  // namespace

void GlobalRegisterControl::Reset() {
    curGame = lastGame = GameNameEnum::tavik;
    changing = {};
}

void GlobalRegisterControl::TakeCity() {
    weskelCamera = Scenes::Find("SceneCamera");
    weskelLight = Scenes::Find("DirectionalLight_weskel");
    weskelUIScene = Scenes::Find("sence");
    if (!weskelCamera) return Log::Error("The city's scene is missing; there is no way there");
    BuildAreaControl::I().InitDecorateElement();
    DecorateControl::I().InitLastTime();
    for (const auto& part : {weskelCamera, weskelLight, weskelUIScene}) SetShown(part, false);
}

RoutineHandle GlobalRegisterControl::ChangeGame(GameNameEnum game) {
    if (Changing()) return changing;
    ReportMediator::BreakPauseState();
    ZephSDK::ReportManager::mode_Level = 0;
    lastGame = std::exchange(curGame, game);
    // It goes on whatever becomes of the screen that asked for it.
    changing = Levels().scope.Start(game == GameNameEnum::weskal ? SwitchToCity() : SwitchToParking());
    return changing;
}

// --- to the street ---

Routine GlobalRegisterControl::SwitchToParking() {
    co_await Until([] { return static_cast<bool>(tavikCamera); });
    GuideSystem::I().StopGuideSystem();
    SetReference(StreetResolution);
    for (const auto& part : {weskelUIScene, weskelCamera, weskelLight}) SetShown(part, false);
    SetShown(Street(), true);
    SetGameScreensVisible(true);
    UIModuleHelp::Open("SceneSwitchUI", {false});
    for (const char* resident : {"FlyGoldUI", "MaskViewUI", "MessageBoxUI"}) UIModuleHelp::Open(resident);
    if (BaseUI* overlay = UIModuleHelp::Open("GameShowSpriteUI", {false})) co_await overlay->Await();
    ResumeLevel();
    AdMediator::ShowBanner();
    SetShown(tavikCamera, true);
    SetShown(tavikLight, true);
    SwapDepths();
    ModelCameraHelper::Instance().Dispose();  // its models would stand in the street
    RaceControl::I().PlayMusic();
}

/// The level that was left, from its beginning: a challenge where the way to the city led out of one.
void GlobalRegisterControl::ResumeLevel() {
    LevelControl& levels = Levels();
    const GameManager* game = GameManager::Instance();
    const auto left = Split(UserDataPrefs::GetString("LeaveTavikState"), '|');
    const bool comesBack = game && game->Mode().facts.outlastsCity && left.size() == 2;
    auto mode = Tavik_MineGameModel::LevelModel;
    if (const auto challenge = comesBack ? ParseInt(left[0]) : std::nullopt) {
        levels.CurrentID = *challenge;
        mode = game->Mode().facts.mode;
    } else {
        CLog::Log("weskel enter tavik");
        levels.CurrentID = levels.GetlevelID();
    }
    UserDataPrefs::SetString("LeaveTavikState", "");
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {mode});
    levels.StartLevel();
}

// --- to the city ---

Routine GlobalRegisterControl::SwitchToCity() {
    constexpr double Patience = 5;
    const double begun = Clock::I().unscaledTime;
    co_await Until([begun] { return weskelCamera || Clock::I().unscaledTime - begun > Patience; });
    if (!weskelCamera) {  // nobody is left behind the clouds
        Log::Error("There is no city to go to");
        curGame = GameNameEnum::tavik;
        co_await SwitchToParking();
        co_return;
    }
    if (GameManager* game = GameManager::Instance()) game->Guide().StopGuide();
    SetReference(CityResolution);
    SetGameScreensVisible(false);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    UIModuleHelp::Open("MainUI", {}, "Proj_Tavik.UI.MainUI");
    for (const char* resident : {"FlyGoldUI", "MaskViewUI"}) UIModuleHelp::Open(resident);  // for what tasks pay
    for (const auto& part : {tavikCamera, tavikLight, Street()}) SetShown(part, false);
    for (const auto& part : {weskelUIScene, weskelCamera, weskelLight}) SetShown(part, true);
    GuideSystem::I().StartGuideSystem(BuildAreaControl::I().NextStep());
    if (auto* eye = weskelCamera->Get<GodViewCamera>()) eye->InitCamera();  // it asks whether he is being taught
    CLog::Log("tavik enter weskel");
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::WeskelGameModel});
    AdMediator::ShowBanner();
    MsgDispatcher::SendMessage(CityMsg::RefreshProgress);
    MsgDispatcher::SendMessage(CityMsg::RefreshBubble);
    SwapDepths();
    CitySound::Play(CitySound::CityMusic);
}

// --- both ---

void GlobalRegisterControl::SwapDepths() {
    auto* street = tavikCamera ? tavikCamera->Get<Camera>() : nullptr;
    auto* city = weskelCamera ? weskelCamera->Get<Camera>() : nullptr;
    if (street && city) std::swap(street->depth, city->depth);
}

void GlobalRegisterControl::SetReference(Vec2 resolution) {
    if (auto* canvas = UIModule::I().Canvas()) canvas->SetReference(resolution, canvas->match);
}

/// Results and losses wait, hidden, for the player to come back; all other screens go.
void GlobalRegisterControl::SetGameScreensVisible(bool show) {
    const std::string won = UIShowHelper::UI_NameStr(UI_Name::tavik_GameComplete_01UI),
                      more = UIShowHelper::UI_NameStr(UI_Name::tavik_GameComplete_02UI);
    const std::string lost = UIShowHelper::UI_NameStr(UI_Name::GameLevelFailUI);
    const std::string kept[] = {"ChangeGameUI", "ActivityUI", won, more, lost};
    for (const std::string& window : UIModule::I().UIList().Keys())
        if (std::find(std::begin(kept), std::end(kept), window) == std::end(kept)) UIModuleHelp::Close(window);
    BaseUI* results[] = {UIModuleHelp::Get(won), UIModuleHelp::Get(more), UIModuleHelp::Get(lost)};
    if (show && !(results[0] && results[1]) && !results[2]) {
        UIModuleHelp::Open("tavik_GamePlayNewUI");
        return;
    }
    for (BaseUI* window : results)
        if (window) window->SetVisible(show);
}

}  // namespace Proj_Tavik
