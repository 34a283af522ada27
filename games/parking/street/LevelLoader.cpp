#include "games/parking/street/LevelLoader.h"

#include "engine/assets/Asset.h"
#include "engine/base/Json.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/ConfigRead.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GameSceneBuilder.h"
#include "games/parking/street/SceneCurtain.h"
#include "games/parking/street/StreetShow.h"

using namespace GameFramework;

namespace Proj_Tavik {

LevelLoader::~LevelLoader() { DestroyNow(sceneBuilder); }

// --- files ---

std::string LevelLoader::FilePath(int fileNumber) {
    return Format("LevelsAConfig/Config/LevelGenerateRule{0}Config.bytes", fileNumber);
}

LevelLoader::Rows LevelLoader::ReadRows(std::string_view text, const std::string& name) {
    const size_t begin = text.find('{');
    UnSerialization<LevelGenerateRuleConfig> table;
    std::string error = "it is empty";
    if (begin == std::string_view::npos || !FromJson(text.substr(begin), table, &error)) {
        Log::Error(Format("{0}: {1}", name, error));
        return {};
    }
    Rows rows;
    std::unordered_set<int> known;
    int cars = 0;
    for (LevelGenerateRuleConfig& row : table.Datas) {
        if (!known.insert(row.id).second) {
            Log::Error(Format("表[{0}]中有相同键({1})", "LevelGenerateRuleConfig", row.id));
            continue;
        }
        const SceneModelConfig* model = Tables().dicSceneModel.Find(row.model_id);
        if (!model) Log::Error(Format("{0}: row {1} names model {2}, which there isn't", name, row.id, row.model_id));
        cars += model && model->IsCar();
        rows.push_back(std::move(row));  // also an unknown one: places count
    }
    constexpr int mostCells = 60;
    const bool sized = !rows.empty() &&
                       std::clamp(rows[0].scene_excel_width, 1, mostCells) == rows[0].scene_excel_width &&
                       std::clamp(rows[0].scene_excel_height, 1, mostCells) == rows[0].scene_excel_height;
    if (cars > 0 && sized) return rows;
    Log::Error(Format("{0} can't be played: {1}", name,
                      sized ? "it has no cars" : "its first row gives no size of the board"));
    return {};
}

/// The wanted file first, then its neighbours, then what is near the player's own level.
Task<LevelLoader::Rows> LevelLoader::FindRows(int fileNumber) {
    const int own = PlayerRecords::GetlevelID();
    for (int number : {fileNumber, fileNumber - 1, fileNumber + 1, fileNumber - 2, fileNumber + 2, own, own - 1,
                       own + 1, own - 2, 1}) {
        if (number < 0) continue;
        const std::string path = FilePath(number);
        Later<Ref<TextAsset>> loaded;
        ResLoadHelper::LoadAsset(path, [loaded](Resources::ResourcesInfo* info) {
            loaded.Set(info ? info->mainObject<TextAsset>() : nullptr);
        });
        const Ref<TextAsset> file = co_await loaded;
        if (!file) Log::Error("配置不存在" + path);
        Rows rows = file ? ReadRows(file->text, path) : Rows();
        GameFrameEntry::GetModule<Resources::ResourcesModule>()->UnloadUnusedBundle(path);  // nobody else reads it
        if (rows.empty()) continue;
        if (number != fileNumber) Log::Error(Format("Level file {0} is played in place of {1}", number, fileNumber));
        co_return rows;
    }
    co_return Rows();
}

// --- the load ---

void LevelLoader::LoadLevel(int levelID, LoadLevelSetting setting, Done onLoadFinish) {
    running.Stop();
    running = scope.Start(Load(levelID, setting, std::move(onLoadFinish)));
}

Routine LevelLoader::Load(int levelID, LoadLevelSetting setting, Done onLoadFinish) {
    Ref<GameManager> game = GameManager::Instance();
    if (sceneBuilder) game->Dispose();
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    Rows rows = co_await FindRows(game->Mode().FileNumber(levelID));
    if (!game) co_return;
    if (rows.empty()) {
        Log::Error(Format("There is no level to play near {0}", levelID));
        MsgDispatcher::SendMessage(Msg::HideMaskView);
        if (onLoadFinish) onLoadFinish();
        co_return;
    }
    levelRows = std::move(rows);
    CLog::Log("LoadLevel3:False");  // these lines tell how far a load came that hangs
    CLog::Log(Format("levelID:{0}", levelID));

    const bool rebuild = !sceneBuilder || sceneBuilder->levelID() != levelRows[0].level_id;
    if (!sceneBuilder) sceneBuilder = New<GameSceneBuilder>(*game->roadMeshGenerate);
    sceneBuilder->InitGameSceneBuilder(Tables().dicLevelCamera.Find(levelID), levelRows);
    MsgDispatcher::SendMessage(Msg::OnLevelLoadFinish);
    if (rebuild && setting.TransitionsDark && SceneCurtain::open) {
        CLog::Log("LoadLevel6:DoSceneDark");
        co_await SceneCurtain::open->DoSceneDark();
    }
    CLog::Log(Format("LoadLevel4:False,levelID:{0}", levelID));
    co_await sceneBuilder->GenerateScene(rebuild);
    if (!game) co_return;
    CLog::Log("LoadLevel5:False");
    if (rebuild && setting.TransitionsLight) {
        if (SceneCurtain::open) SceneCurtain::open->DoSceneLight();
        MsgDispatcher::SendMessage(Msg::DoSceneLight);
    }
    if (const ISkin* scenery = Tables().Skin(User().GetUseSkinIDWithSkinType(SkinTP::Env)))
        MsgDispatcher::SendMessage(Msg::OnChangeEnvSkin, {scenery});
    game->OnLevelLoadFinish(sceneBuilder->Cars(), sceneBuilder->GetUpDownObstacles());
    StreetShow::DropIn();
    if (onLoadFinish) onLoadFinish();
}

}  // namespace Proj_Tavik
