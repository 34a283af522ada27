#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/level/LevelNumbers.h"
#include "games/drawline/play/cars/YellowCar.h"
#include "games/drawline/play/props/Markers.h"
#include "games/drawline/skin/SkinControl.h"

using namespace GameFramework;
using CommonGameModule::CommonMsgDispatcher;
using CommonGameModule::GameStatisticsExpansion;

namespace Proj_Quib::Level {

// --- life ---

void LevelControl::OnInit() {
    MsgDispatcher::AddEventListener(Msg::DrawLineEnd, Bind<&LevelControl::OnDrawLineEnd>(this));
    MsgDispatcher::AddEventListener(Msg::GameVictory, Bind<&LevelControl::CheckWin>(this));
    MsgDispatcher::AddEventListener(Msg::CarSkinChanged, Bind<&LevelControl::InitCar>(this));
    levelManager = DataManagerPool::GetModel<LevelManager>();
    LoadLooks();
}

void LevelControl::LoadLooks() {
    const auto keep = [this](Ref<Material>& into) {
        return Delegate<Resources::ResourcesInfo*>(
            this, [&into](Resources::ResourcesInfo* info) { into = info ? info->mainObject<Material>() : nullptr; });
    };
    ResLoadHelper::LoadAsset("Materials/Model/xian.mat", keep(XianMaterial));
    for (const auto& [id, row] : ConfigMgr::Instance().dicLevelSceneBg)
        ResLoadHelper::LoadAsset("Textures/" + row.sceneBlockMaterialTexture + ".png",
                                 {this, [this, name = row.sceneBlockMaterialTexture](Resources::ResourcesInfo* info) {
                                      if (auto* texture = info ? info->mainObject<Texture>() : nullptr)
                                          dicMapBlockMat_Tex.Add(name, texture);
                                  }});
    ResLoadHelper::LoadAsset("Materials/Model/block.mat", keep(blockMaterial));
}

void LevelControl::Updata(float elapseSeconds, float) {
    if (Restarting() && Clock::I().time >= comesAgainAt) Relax_ReStart();
    if (gameUI_btn_Skin_CanClick || (skinClickTimer += elapseSeconds) <= 3) return;
    skinClickTimer = 0;
    gameUI_btn_Skin_CanClick = true;
}

void LevelControl::OnDispose() {
    QuitAction();
    ListenToConditions(false);
    Drop();  // and with it what else it listens to
}

// --- scene ---

std::string LevelControl::SceneName() {
    if (!curlevelisSpecial) return "level" + ToText(CurSceneId());
    const int before = std::exchange(curSpecialLevelId, SpecialLevelOf(CurLevelId()));
    if (before != curSpecialLevelId) curSpecialLevelAlreadyShowTip = false;
    const SpecialLevelConfig* row = ConfigMgr::Instance().dicSpecialLevel.Find(curSpecialLevelId);
    const std::string scene = "Special" + ToText(curSpecialLevelId);
    if (!row || missingScenes.contains(scene)) {
        CLog::Warning(Format("不存在特殊关卡id:{0},已读取下一关配置", curSpecialLevelId));
        LeaveSpecialLevel();
        return SceneName();
    }
    ListenToConditions(false);
    specialConditions = row->Condition;
    specialConditionCounts = row->ConditionCount;
    ClearConditions();
    ListenToConditions(true);
    return scene;
}

void LevelControl::ListenToConditions(bool listen) {
    for (int id : specialConditions) {
        const auto check = Bind<&LevelControl::CheckSpecialLevel>(this);
        const std::string& key = GameStatisticsExpansion::MessageKey(id);
        CommonMsgDispatcher::RemoveEventListener(key, check);
        if (listen) CommonMsgDispatcher::AddEventListener(key, check);
    }
}

void LevelControl::ClearConditions() {
    for (int id : specialConditions) GameStatisticsExpansion::SetEventCount(id, 0);
}

void LevelControl::LoadLevel(Delegate<> done) {
    winRoutine.Stop();
    const bool special = curlevelisSpecial;
    const std::string scene = SceneName();
    if (special != curlevelisSpecial) done = {};
    restartCarBoom = false;                                  // else the new car would burst
    if (std::exchange(comingScene, scene) == scene) return;  // it is on its way, and as good as new
    if (const LevelSceneBgConfig* look = GetMapBgConfig())
        WithSky(look->sceneBgMaterial, {});  // there before the level
    ResLoadHelper::LoadScene(scene, {this, [this, load = ++loads, scene, done] { LevelLoaded(load, scene, done); }});
}

void LevelControl::LevelLoaded(int load, const std::string& scene, const Delegate<>& done) {
    if (load != loads) return;  // another one was asked for since
    comingScene.clear();
    if (Scenes::ActiveName() != scene) {
        // The old scene still stands. What is missing isn't asked for again: the first level takes its place.
        if (!missingScenes.insert(scene).second) return;
        CLog::Error("关卡场景不存在:", scene);
        sceneId = 0;
        return LoadLevel(done);
    }
    SceneObject* camera = Scenes::Find("Main Camera");
    if (curlevelisSpecial) {
        specialLevel = camera ? camera->Get<SpecialLevel>() : nullptr;
        guideLinePar = Scenes::Find("guideLinePar");
        if (curSpecialLevelAlreadyShowTip) ShowGuideLine(true);
    }
    InitCar();
    MsgDispatcher::SendMessage(Msg::AddcurCar);
    done();
    if (auto* view = camera ? camera->Get<Camera>() : nullptr) view->layers = ~(1 << 5);  // all but the windows' layer
}

void LevelControl::ShowGuideLine(bool show) {
    if (!guideLinePar) guideLinePar = Scenes::Find("guideLinePar");
    SceneObject* line = guideLinePar ? guideLinePar->Child(0) : nullptr;
    if (line) line->SetActive(show);
}

// --- cars ---

void LevelControl::InitCar() {
    ClearLevelCars();
    const ConfigMgr& config = ConfigMgr::Instance();
    const CarPlaces* places = Places();
    if (const SpecialLevelConfig* special = SpecialRow()) DovTool::LogDov(ToJson(*special));
    auto& skins = Skin::SkinControl::I();
    const int skin = skins.CurSkinId();
    skins.curSkinCar.Put(skin, {});
    const int load = ++carLoads;
    carsToCome = 0;
    if (!places) return CLog::Error("关卡没有小车配置:", Scenes::ActiveName());
    const CarSkinConfig *worn = config.dicCarSkin.Find(skin), *plain = config.dicCarSkin.Find(1001);
    if (!worn) worn = plain;
    if (!worn || !plain) return CLog::Error("小车皮肤不存在:", skin);

    const struct {
        const std::string &place, &scale, &skin;
        bool mustArrive, yellow;
    } cars[] = {
        {places->YellowCarPos, places->YellowCarScale, worn->YellowCarSkin, true, true},
        {places->BlueCarPos, places->BlueCarScale, worn->BlueCarSkin, true, false},
        {places->BlackCarPos, places->BlackCarScale, plain->BlackCarSkin, false, false},
        {places->BlackCarPos1, places->BlackCarScale1, plain->BlackCarSkin, false, false},
        {places->BlackCarPos2, places->BlackCarScale2, plain->BlackCarSkin, false, false},
    };
    ++carsToCome;  // this call itself: a template that is there already answers at once
    for (const auto& car : cars) {
        if (car.place == "none") continue;
        ++carsToCome;
        ResLoadHelper::LoadPrefabOri(
            car.skin, {this, [this, load, skin, place = car.place, scale = car.scale, must = car.mustArrive,
                              yellow = car.yellow](Resources::ResourcesInfo* info) {
                           if (load != carLoads) return;  // of a level that is gone
                           if (SceneObject* made = info ? info->Instantiate() : nullptr)
                               PlaceCar(made, skin, place, scale, must, yellow);
                           --carsToCome;
                       }});
    }
    --carsToCome;
}

void LevelControl::PlaceCar(SceneObject* made, int skin, const std::string& place, const std::string& scale,
                            bool mustArrive, bool yellow) {
    made->SetLocalPosition(DovTool::PraseStringToVector3(place));
    made->SetLocalScale(DovTool::PraseStringToVector3(scale));
    Skin::SkinControl::I().curSkinCar[skin].emplace_back(made);
    Car* car = made->Get<Car>();
    if (!car) return;
    CurLevelCar.emplace_back(car);
    if (mustArrive) WinCar.emplace_back(car);
    if (yellow && specialLevel) specialLevel->car = car;
}

void LevelControl::ClearLevelCars() {
    CurLevelCar.clear();
    WinCar.clear();
    if (auto* skins = Skin::SkinControl::TryGet()) skins->curSkinCar.Clear();
}

/// The line lies: off they go.
void LevelControl::OnDrawLineEnd() {
    IsWin = IsFail = false;  // the scene before this one may have gone on a little
    lineLies = true;
    const SpecialLevelConfig* special = SpecialRow();
    for (const Ref<Car>& car : std::vector(CurLevelCar)) {
        if (!car) continue;
        if (special && !special->CarNeedMove && dynamic_cast<YellowCar*>(car.Get())) continue;
        if (special && !special->NpcCarNeedMove && dynamic_cast<NpcCar*>(car.Get())) continue;
        car->PlayCar(true);
    }
}

}  // namespace Proj_Quib::Level
