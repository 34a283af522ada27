#include "games/colourparking/street/GameSceneBuilder.h"

#include "engine/device/Device.h"
#include "framework/data/DataManagerPool.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/colourparking/data/SkinDataManager.h"
#include "games/colourparking/street/CarPortMono.h"
#include "games/colourparking/street/ConveyorBeltMono.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/RoadMeshGenerate.h"
#include "games/colourparking/street/UFOMono.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"

using namespace GameFramework;

namespace Proj_Pelk {

namespace {

const std::string Folder = "Prefabs/ScenePrefabs/";
const std::string Belt = Folder + "Scene/Conveyor";
const Vec3 beltPositions[] = {{0, 0, -31.67f}, {0, 0, -24.52f}};

std::string PathOf(const SceneModelConfig& model) {
    return Folder + (model.IsCar() ? "Cars/" : "CarPort/") + model.model_name;
}

/// A copy of the template, at the top of the scene; null where there is none.
Later<Ref<SceneObject>> Made(const std::string& path) {
    Later<Ref<SceneObject>> made;
    ResLoadHelper::LoadPrefabOri(
        path, [made](Resources::ResourcesInfo* info) { made.Set(info ? info->Instantiate() : nullptr); });
    return made;
}

}  // namespace

GameSceneBuilder::GameSceneBuilder(RoadMeshGenerate& road) : road(&road), pool(road.ScenePoolGo.Get()) {}

Routine GameSceneBuilder::GenerateScene(LevelPlan plan) {
    const bool anew = !Stands(plan);
    if (UFOMono* flying = UFOMono::Instance()) flying->Reset();
    if (anew) {
        pool.RecycleAll();
        road->Build();
        co_await LoadEnvironment();
        if (!ufo) ufo = co_await Made(Folder + "Scene/UFO");
        std::vector<std::string> templates;
        for (const auto& [id, model] : ConfigMgr::Instance().dicSceneModel)
            if (model.IsCar() || model.IsCarPort()) templates.push_back(PathOf(model));
        if (!plan.belts.empty()) templates.push_back(Belt);
        co_await pool.Prepare(std::move(templates));
    }
    builtCars.clear();
    plan.FillPlace();
    PlaceThings(plan);
    PlaceBelts(plan);
    CLog::Log("车辆总数量:" + ToText(builtCars.size()));
    SceneObject* vipMarker = environment ? environment->FindDeep("VipParking") : nullptr;
    if (!vipMarker) CLog::Error("vip停车位为空，检查场景皮肤!");
    ParkingControl::Instance()->InitParkings(vipMarker);
    WaitCarPensonGenerate::Instance()->GenerateWaitPerson(builtCars, plan.mixed);
    FitCamera();
    builtLevel = plan.level;
    builtInCells = plan.inCells;
}

// --- cars, ports, belts ---

void GameSceneBuilder::PlaceThings(const LevelPlan& plan) {
    size_t ports = 0;
    boardScale = plan.scale;
    for (size_t i = 0; i < plan.things.size(); ++i) {
        const LevelPlan::Thing& thing = plan.things[i];
        if (thing.model->IsCarPort()) {
            PlacePort(thing, "CarPort" + ToText(i),
                      ports < plan.ports.size() ? plan.ports[ports] : std::vector<LevelPlan::Car>(),
                      static_cast<int>(ports) + 1, plan.RollsOut());
            ++ports;
            continue;
        }
        PlayerControl* car = PlaceCar({thing.model, thing.colour}, "Car" + ToText(i), thing.id, thing.showColour);
        if (!car) continue;
        car->Owner()->SetPosition(thing.position);
        car->Owner()->SetEuler({0, thing.turn, 0});
        car->originPos = car->Owner()->LocalPosition();
    }
}

PlayerControl* GameSceneBuilder::PlaceCar(const LevelPlan::Car& car, const std::string& key, int number,
                                          bool showColour, ConveyorBeltMono* belt) {
    SceneObject* object = pool.Place(PathOf(*car.model), key, road->levelTransform.Get());
    auto* control = object ? object->Get<PlayerControl>() : nullptr;
    if (!control) return nullptr;
    control->boardScale = belt ? 1 : boardScale;
    control->OnCreate(*car.model, number, car.colour, showColour, belt);
    builtCars.push_back(control);
    return control;
}

/// Its cars stand before it already, out of sight.
void GameSceneBuilder::PlacePort(const LevelPlan::Thing& thing, const std::string& key,
                                 const std::vector<LevelPlan::Car>& cars, int ordinal, float rollsOut) {
    SceneObject* object = pool.Place(PathOf(*thing.model), key, road->levelTransform.Get());
    auto* port = object ? object->Get<CarPortMono>() : nullptr;
    if (!port) return;
    port->id = thing.id;
    object->SetLocalScale(boardScale);
    object->SetPosition(thing.position);
    object->SetEuler({0, thing.turn, 0});
    std::vector<PlayerControl*> held;
    for (size_t i = 0; i < cars.size(); ++i) {
        const int number = 1000 * ordinal + static_cast<int>(i);
        PlayerControl* car = PlaceCar(cars[i], "Car" + ToText(number), number);
        if (!car) continue;
        car->Owner()->SetPosition(thing.position + object->Forward() * (car->CarHalfLenth() * LevelPlan::WaitsAhead));
        car->Owner()->SetEuler({0, thing.turn, 0});
        car->Owner()->SetActive(false);
        held.push_back(car);
    }
    port->Init(held, rollsOut);
    port->CheckCarPortHasCar();
}

void GameSceneBuilder::PlaceBelts(const LevelPlan& plan) {
    for (size_t i = 0; i < plan.belts.size(); ++i) {
        SceneObject* object = pool.Place(Belt, "Conveyor" + ToText(i), road->levelTransform.Get());
        auto* belt = object ? object->Get<ConveyorBeltMono>() : nullptr;
        if (!belt) continue;
        object->SetPosition(beltPositions[i]);
        belt->Init();
        for (size_t k = 0; k < plan.belts[i].size(); ++k) {
            const int number = 10000 * (static_cast<int>(i) + 1) + static_cast<int>(k);
            PlayerControl* car = PlaceCar(plan.belts[i][k], "ConveyorBeltCar" + ToText(number), number, true, belt);
            if (!car) continue;
            car->Owner()->SetRotation({});
            belt->EnterConveyorWaitQueue(*car);
        }
    }
}

// --- scenery and camera ---

Routine GameSceneBuilder::LoadEnvironment() {
    const int used = DataManagerPool::GetModel<SkinDataManager>()->EnvSkinId();
    const ISkin* skin = ConfigMgr::Instance().dicSkinMall.Find(used);
    if (!skin) co_return CLog::Error("There is no scenery " + ToText(used));
    const std::string name = skin->skinResName;
    const auto* known = environments.Find(name);
    Ref<SceneObject> wanted = known ? *known : nullptr;
    if (!wanted) wanted = co_await Made(Folder + "Scene/" + name);
    if (!wanted) co_return;  // what stands, stays
    environments.Put(name, wanted);
    if (environment && environment != wanted) environment->SetActive(false);
    environment = wanted;
    environment->SetActive(true);
}

/// A screen taller than 9:16 shows a little more. The whole road is seen on any.
void GameSceneBuilder::FitCamera() const {
    constexpr float baseSize = 31, roadHalfWidth = 17.6f;
    constexpr float manualWidth = 1080, manualHeight = 1920;
    Camera* camera = GameManager::Instance()->mainCamera();
    const Vec2 screen = Device::ScreenSize();
    if (!camera || screen.x <= 0 || screen.y <= 0) return;
    const float height = screen.y / screen.x > manualHeight / manualWidth
                             ? std::nearbyint(manualWidth / screen.x * screen.y)
                             : manualHeight;
    float ratio = std::nearbyint(height / manualHeight * 100) / 100;
    if (ratio > 1) ratio -= 0.18f;
    camera->orthographicSize = std::max(ratio * baseSize, roadHalfWidth * screen.y / screen.x);
    CLog::Log("GetAdapt--------orthographicSize:" + ToText(camera->orthographicSize));
}

}  // namespace Proj_Pelk
