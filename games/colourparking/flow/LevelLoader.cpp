#include "games/colourparking/flow/LevelLoader.h"

#include "engine/assets/Asset.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/flow/SceneSwitchUI.h"
#include "games/colourparking/street/BoardShow.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/GameSceneBuilder.h"

using namespace GameFramework;
using Proj_Pelk::UI::MainMenu::SceneSwitchUI;

namespace Proj_Pelk {

namespace {

/// That level, then those around it, the lower one first.
std::vector<int> NearestFirst(int level) {
    std::vector<int> levels = ConfigMgr::Instance().dicLevel.Keys();
    std::stable_sort(levels.begin(), levels.end(),
                     [level](int a, int b) { return std::abs(a - level) < std::abs(b - level); });
    if (levels.empty() || levels.front() != level) levels.insert(levels.begin(), level);
    return levels;
}

}  // namespace

LevelLoader::~LevelLoader() { DestroyNow(sceneBuilder); }

void LevelLoader::LoadLevel(int levelID, LoadLevelSetting setting, Done onLoadFinish, Done onCameraMoveComplete) {
    loading.Stop();
    levelLoading = true;
    loading = scope.Start(Load(levelID, setting, std::move(onLoadFinish), std::move(onCameraMoveComplete)));
}

std::string LevelLoader::FilePath(int levelID) {
    return Format("{0}/Config/LevelGenerateRule{1}Config.bytes",
                  LevelControl::I().levelType == 0 ? "LevelsAConfig" : "LevelsBConfig", levelID);
}

Later<LevelPlan> LevelLoader::Read(int levelID) const {
    const bool cells = LevelControl::I().levelType == 0;
    const std::string path = FilePath(levelID);
    Later<LevelPlan> plan;
    ResLoadHelper::LoadAsset(path, [plan, cells, levelID, path](Resources::ResourcesInfo* info) {
        const auto* file = info ? info->mainObject<TextAsset>() : nullptr;
        if (!file) CLog::Error("配置不存在" + path);
        const std::string_view text = file ? std::string_view(file->text) : std::string_view();
        plan.Set(cells ? LevelPlan::FromCells(levelID, text) : LevelPlan::FromFreeRows(levelID, text));
    });
    return plan;
}

Routine LevelLoader::Load(int levelID, LoadLevelSetting setting, Done onLoadFinish, Done onCameraMoveComplete) {
    GameManager* game = GameManager::Instance();
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    game->PauseGame();
    LevelPlan plan;
    for (const int each : NearestFirst(levelID)) {
        plan = co_await Read(each);
        GameFrameEntry::GetModule<Resources::ResourcesModule>()->UnloadUnusedBundle(FilePath(each));
        if (plan.problem.empty()) break;
        CLog::Error(Format("Level {0} can't be played: {1}", each, plan.problem));
    }
    game = GameManager::Instance();
    if (!plan.problem.empty() || !game) {
        UIModule::I().CloseForName("LoadingUI");
        MsgDispatcher::SendMessage(Msg::HideMaskView);
        levelLoading = false;
        co_return;
    }
    CLog::Log(
        Format("levelID:{0},loadLevelId: {1},currentID:{2}", plan.level, levelID, LevelControl::I().GetlevelID()));
    if (!sceneBuilder) sceneBuilder = New<GameSceneBuilder>(*game->roadMeshGenerate);
    const bool anew = !sceneBuilder->Stands(plan);
    if (anew) sceneBuilder->GiveUpBoard();
    Ref<SceneSwitchUI> cover = anew ? UIModule::I().GetUI<SceneSwitchUI>() : nullptr;
    if (cover) co_await cover->Await();  // before the first board it may still be loading, and comes dark
    if (cover && setting.TransitionsDark && cover->switchBg && cover->switchBg->color.a < 1)
        co_await cover->DoSceneDark();
    game->Dispose();
    co_await sceneBuilder->GenerateScene(std::move(plan));
    cover = anew ? UIModule::I().GetUI<SceneSwitchUI>() : nullptr;
    UIModule::I().CloseForName("LoadingUI");  // the first board: until here its picture covers what is built
    if (cover && setting.TransitionsLight) cover->DoSceneLight();
    game->OnLevelLoadFinish(sceneBuilder->Cars());
    if (anew) BoardShow::DropIn();
    levelLoading = false;
    if (onCameraMoveComplete) onCameraMoveComplete();
    if (onLoadFinish) onLoadFinish();
}

}  // namespace Proj_Pelk
