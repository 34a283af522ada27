#include "games/parking/street/GameSceneBuilder.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/rules/LevelPlan.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/CarLook.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/Obstacle.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/RoadMeshGenerate.h"
#include "games/parking/street/UpDownObstacle.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

std::string TemplateOf(const SceneModelConfig& model) {
    const char* folder = model.IsCar() ? "Cars/" : model.Kind() == ModelKind::Person ? "NPC/" : "Obstacle/";
    return "Prefabs/ScenePrefabs/" + std::string(folder) + model.model_name;
}
std::string TemplateOf(const SceneModelRandomConfig& decoration) {
    return "Prefabs/ScenePrefabs/Obstacle/" + decoration.model_random_name;
}

constexpr const char* WalkStripe = "Prefabs/ScenePrefabs/NPC/WalkStripe";

}  // namespace

GameSceneBuilder::GameSceneBuilder(RoadMeshGenerate& road)
    : road(&road), things(New<CommonGameModule::ScenePool>(road.ScenePoolGo.Get())) {}
GameSceneBuilder::~GameSceneBuilder() { DestroyNow(things); }

void GameSceneBuilder::InitGameSceneBuilder(const LevelCameraConfig* newCamera, const Rows& newRows) {
    camera = newCamera, rows = &newRows;
    // Whoever gives up from here on leaves nothing that could be taken for a board.
    if (rows->front().level_id != builtLevel) builtLevel = 0;
}

Routine GameSceneBuilder::GenerateScene(bool reGenerateScene) {
    const bool anew = reGenerateScene || GameManager::Instance()->Mode().facts.playsItself;
    const int width = rows->front().scene_excel_width, height = rows->front().scene_excel_height;
    if (anew) things->RecycleAll();
    if (reGenerateScene) {
        road->Lay(width, height);
        co_await road->ApplyRoadSkin(Tables().Skin(User().GetUseSkinIDWithSkinType(SkinTP::Env)));
        co_await road->LoadScenery();
        co_await PrepareResources();
    }
    PlaceRows(anew);
    view.Show(camera, rows->front().level_id, width, height);
    if (reGenerateScene) road->RescanPathGraph();
    builtLevel = rows->front().level_id;
}

Routine GameSceneBuilder::PrepareResources() {
    CLog::LogByColor(0, 1, 0, 1, "PrepareResources");
    const int skin = User().GetUseSkinIDWithSkinType(SkinTP::Car);
    std::vector<std::string> paths;
    for (const LevelGenerateRuleConfig& row : *rows) {
        const SceneModelConfig* model = Tables().dicSceneModel.Find(row.model_id);
        if (!model) continue;
        paths.push_back(TemplateOf(*model));
        if (model->Kind() == ModelKind::Person) paths.push_back(WalkStripe);
        if (model->IsCar()) paths.push_back(CarLook::ModelPath(skin, model->car_size));
    }
    for (const auto& [id, row] : Tables().dicSceneModelRandom) paths.push_back(TemplateOf(row));
    co_await things->Prepare(std::move(paths));
}

SceneObject* GameSceneBuilder::Place(const SceneModelConfig& model, const std::string& key) {
    return things->Place(TemplateOf(model), key, road->levelTransform.Get());
}

// --- rows ---

void GameSceneBuilder::PlaceRows(bool anew) {
    cars.clear();
    if (anew) barriers.clear();
    road->levelTransform->SetPosition({3, 0.2f, float(rows->front().scene_excel_height) + 3});
    for (int i = 0; i < int(rows->size()); ++i) {
        const LevelGenerateRuleConfig& row = (*rows)[size_t(i)];
        const SceneModelConfig* model = Tables().dicSceneModel.Find(row.model_id);
        if (!model) continue;
        const Vec2 cell = LevelPlan::Cell(row);
        switch (model->Kind()) {
            case ModelKind::Car:
            case ModelKind::OtherCar: PlaceCar(row, *model, i); break;
            case ModelKind::Person: PlacePerson(row, i); break;
            case ModelKind::Obstacle: PlaceObstacle(*model, cell, Format("Obstacle{0}", i)); break;
            case ModelKind::WallAcross:
                for (int k = 0; k < row.wall_length; ++k)
                    PlaceObstacle(*model, cell + Vec2(float(k), 0), Format("Obstacle_Wall_H{0}_{1}", i, k));
                break;
            case ModelKind::WallDown:
                for (int k = 0; k < row.wall_length; ++k)
                    PlaceObstacle(*model, cell + Vec2(0, float(k)), Format("Obstacle_Wall_V{0}_{1}", i, k));
                break;
            case ModelKind::Barrier:
                if (anew) PlaceBarrier(row, *model, i);
                break;
        }
    }
}

void GameSceneBuilder::PlaceCar(const LevelGenerateRuleConfig& row, const SceneModelConfig& model, int index) {
    SceneObject* object = Place(model, Format("Car{0}", index));
    auto* car = object ? object->Get<PlayerControl>() : nullptr;
    if (!car) return;
    car->Horizontal = LevelPlan::Across(row);
    car->MoveReverse = row.inverse == 1;
    car->carId = index;
    car->OnCreate(model);
    const Vec3 size = object->LocalScale();
    object->SetLocalPosition(LevelPlan::CarMiddle(LevelPlan::Cell(row), car->Horizontal ? size.z : size.x,
                                                  car->Horizontal ? size.x : size.z));
    cars.push_back(car);
}

void GameSceneBuilder::PlacePerson(const LevelGenerateRuleConfig& row, int index) {
    const std::vector<Vec2> route = LevelPlan::Route(row.npc_pos_list);
    if (route.empty() || GameManager::Instance()->Mode().facts.playsItself) return;
    SceneObject* object = Place(Tables().dicSceneModel.At(row.model_id), Format("NPC{0}", index));
    if (!object) return;
    auto* person = object->GetOrAdd<NPCControl>();
    person->aims.clear();
    for (Vec2 cell : route) {
        const Vec3 point = road->levelTransform->ToWorld(LevelPlan::CellMiddle(cell));
        person->aims.push_back({point.x, point.z});
    }
    MarkWalk(route, index);
    person->StartUp();
    if (!User().userData.hasFirstNpcGuide) GameManager::npcControl = person;
}

/// Stripes show from the beginning where somebody will walk.
void GameSceneBuilder::MarkWalk(const std::vector<Vec2>& route, int index) {
    int stripes = 0;
    for (size_t i = 0; i + 1 < route.size(); ++i) {
        const Vec2 way = route[i + 1] - route[i];
        const int cells = int(std::round(way.Length()));
        for (int cell = 0; cell < cells + int(i + 2 == route.size()); ++cell) {
            SceneObject* stripe =
                things->Place(WalkStripe, Format("Walk{0}_{1}", index, stripes++), road->levelTransform.Get());
            if (!stripe) return;
            stripe->SetLocalPosition(LevelPlan::CellMiddle(route[i] + way * (float(cell) / float(std::max(cells, 1)))));
            stripe->SetLocalEuler({0, std::abs(way.x) > std::abs(way.y) ? 0.f : 90.f, 0});
        }
    }
}

void GameSceneBuilder::PlaceObstacle(const SceneModelConfig& model, Vec2 cell, const std::string& key) {
    SceneObject* object = Place(model, key);
    if (!object) return;
    object->SetLocalPosition(LevelPlan::CellMiddle(cell));
    object->GetOrAdd<Obstacle>()->Init();
    if (model.Kind() == ModelKind::Obstacle) Decorate(model, *object, key + "On");
}

/// One of the things that may stand there. On the same board it stays the same.
void GameSceneBuilder::Decorate(const SceneModelConfig& model, SceneObject& obstacle, const std::string& key) {
    SceneObject* stand = obstacle.Get<Obstacle>()->Model();
    std::vector<const SceneModelRandomConfig*> choice;
    for (const auto& [id, row] : Tables().dicSceneModelRandom)
        if (row.model_id == model.model_id) choice.push_back(&row);
    if (!choice.empty() && stand && !things->Placed(key))
        things->Place(TemplateOf(*RandomHelper::Random(choice)), key, stand);
}

void GameSceneBuilder::PlaceBarrier(const LevelGenerateRuleConfig& row, const SceneModelConfig& model, int index) {
    SceneObject* object = Place(model, Format("UpDownObs{0}", index));
    if (!object) return;
    object->SetLocalPosition(LevelPlan::CellMiddle(LevelPlan::Cell(row)));
    auto* barrier = object->GetOrAdd<UpDownObstacle>();
    barrier->Init();
    barriers.push_back(barrier);
}

void GameSceneBuilder::ChangeSceneSkin(const ISkin& skin) {
    dressing.Stop();
    dressing = scope.Start(Dress(&skin));
}

Routine GameSceneBuilder::Dress(const ISkin* skin) {
    co_await road->LoadScenery();
    co_await road->ApplyRoadSkin(skin);
    MsgDispatcher::SendMessage(Msg::EndChangeSkin);
}

}  // namespace Proj_Tavik
