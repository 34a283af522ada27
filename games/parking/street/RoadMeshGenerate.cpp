#include "games/parking/street/RoadMeshGenerate.h"

#include "engine/draw/Material.h"
#include "engine/paths/PathGraph.h"
#include "engine/scene/SceneObject.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/ProcessControl.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/street/GateControl.h"
#include "games/parking/street/SkinLoadHelper.h"
#include "games/parking/street/StreetGround.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {
constexpr float Ground = 0.2f;  // of the roads
}  // namespace

SceneObject* RoadMeshGenerate::GetExplodeEffObj() const {
    if (ExplodeEffObj && levelTransform) ExplodeEffObj->SetLocalPosition(levelTransform->LocalPosition());
    return ExplodeEffObj.Get();
}

void RoadMeshGenerate::Lay(int boardWidth, int boardHeight) {
    Owner()->SetPosition({0, Ground, 0});
    const int right = boardWidth + Road, far = boardHeight + Road;
    godpoints = {{{0, far}, {0, 0}, {right, 0}, {right, far}}};
    GenerateSceneRoads();
    BuildNavStrip();
    PlacePark();
    PlaceGate();
}

// --- roads ---

void RoadMeshGenerate::GenerateSceneRoads() {
    const auto& [p0, p1, p2, p3] = godpoints;
    const bool round = ProcessControl::I().RoundCorners();
    if (straightCorner) straightCorner->SetActive(!round);
    if (roundCorner) roundCorner->SetActive(round);
    const std::array<Ref<SceneObject>, 4> corners =
        round ? std::array{roadItem_1_round, roadItem_2_round, roadItem_3_round, roadItem_4_round}
              : std::array{roadItem_1, roadItem_2, roadItem_3, roadItem_4};
    const std::array<Corner, 4> places{{p1, p2, p3, {p0.x + Road, p0.y}}};
    for (size_t i = 0; i < 4; ++i)
        if (corners[i]) corners[i]->SetLocalPosition({float(places[i].x), 0.001f, float(places[i].y)});

    meshRenderers.clear();
    for (const auto& corner : corners) meshRenderers.push_back(corner ? corner->GetBelow<MeshRenderer>(true) : nullptr);
    struct Straight {
        const Ref<SceneObject>& piece;
        Corner at;
        float alongX, alongZ;
        Vec2 tiling;
    };
    const float left = float(p0.y - p1.y + 31), near = float(p2.x - p1.x - Road), side = float(p3.y - p2.y - Road),
                away = float(p3.x - p0.x - 2 * Road);
    CLog::LogByColor(0, 1, 0, 1, "GenerateSceneRoads", left, ScaleRate, 1, left / ScaleRate, p0.x, p0.y, p1.x, p1.y,
                     p2.x, p2.y, p3.x, p3.y);
    const Straight straights[] = {
        {roadItem_mid_0, {p1.x, p1.y + Road}, 1, left, {1, left / ScaleRate}},
        {roadItem_mid_1, {p1.x + Road, p1.y}, near, 1, {near / ScaleRate, 1}},
        {roadItem_mid_2, {p2.x, p2.y + Road}, 1, side, {1, side / ScaleRate}},
        {roadItem_mid_3, {p0.x + 2 * Road, p0.y}, std::max(away, 0.0001f), 1, {away / ScaleRate, 1}},
        {roadItem_mid_5, {p0.x + Road, p0.y + Road}, 1, 35, {1, 10 / ScaleRate + 25}},
    };
    for (const Straight& straight : straights) {
        meshRenderers.push_back(straight.piece ? straight.piece->GetBelow<MeshRenderer>(true) : nullptr);
        if (!straight.piece) continue;
        straight.piece->SetPosition({float(straight.at.x), Ground, float(straight.at.y)});
        straight.piece->SetLocalScale({straight.alongX, 1, straight.alongZ});
        if (meshRenderers.back()) meshRenderers.back()->window = {straight.tiling.x, straight.tiling.y, 0, 0};
    }
}

/// One unit wide, along the middle of the roads. The far road doesn't meet the left one: all cars go round by the
/// right.
void RoadMeshGenerate::BuildNavStrip() {
    const auto& [p0, p1, p2, p3] = godpoints;
    if (!strip) strip = New<Mesh>();
    strip->vertices.clear();
    strip->parts = {{}};
    const auto quad = [this](float x, float z) {
        const int n = int(strip->vertices.size());
        for (Vec3 corner : {Vec3(x, 0, z), Vec3(x, 0, z + 1), Vec3(x + 1, 0, z), Vec3(x + 1, 0, z + 1)})
            strip->vertices.push_back(corner);
        for (int corner : {0, 1, 2, 1, 3, 2}) strip->parts[0].push_back(n + corner);
    };
    for (int i = p1.y; i < p0.y + 30; ++i) quad(1, float(i) + 2.5f);
    for (int j = p1.x; j < p2.x; ++j) quad(float(j) + 1, 1.5f);
    for (int j = p2.y; j < p3.y; ++j) quad(float(p2.x) + 1, float(j) + 1.5f);
    for (int j = p0.x + 1; j < p3.x - Road; ++j) quad(float(j) + 4, float(p3.y) + 0.5f);
    strip->Changed();
}

void RoadMeshGenerate::RescanPathGraph() {
    if (AStar && strip) AStar->GetOrAdd<PathGraph>()->Scan(*strip, Owner()->ToWorld());
}

void RoadMeshGenerate::PlacePark() {
    if (!parkGo) return Log::Error("Park is null");
    parkGo->SetPosition({float(godpoints[0].x) + 3, 0, float(godpoints[0].y) + 36});
}

void RoadMeshGenerate::PlaceGate() {
    if (!zhamenGo) return Log::Error("zhamen is null");
    zhamenGo->SetPosition({0.5f, 0, float(godpoints[3].y) + 3.5f});
    if (auto* gate = zhamenGo->GetBelow<GateControl>(true)) gate->ResetState();
}

// --- looks ---

SceneObject* RoadMeshGenerate::Scenery(const std::string& name) const {
    const auto* known = sceneries.Find(name);
    return known ? known->Get() : nullptr;
}

Routine RoadMeshGenerate::LoadScenery() {
    const ISkin* skin = Tables().Skin(User().GetUseSkinIDWithSkinType(SkinTP::Env));
    if (!skin) co_return;
    const std::string name = skin->skin_attribute;
    const std::string path = "Prefabs/GamePrefabs/" + name;
    if (!Scenery(name)) {
        Later<bool> arrived;
        ResLoadHelper::LoadPrefabOri(path, scope.Guard([this, path, name, arrived](Resources::ResourcesInfo* info) {
            CLog::LogByColor(0, 1, 0, 1, path);
            if (SceneObject* made = info && !Scenery(name) ? info->Instantiate(false) : nullptr) {
                made->SetParent(Owner()->Root());  // the whole street hides while the player is in the city
                sceneries.Put(name, made);
            }
            CLog::LogByColor(0, 1, 0, 1, Format("info.mainObject:{0}", Scenery(name) ? name : std::string()));
            arrived.Set(true);
        }));
        co_await arrived;
    }
    if (SceneObject* wanted = Scenery(name); wanted && scenery != wanted) {
        if (scenery) scenery->SetActive(false);
        scenery = wanted;
    }
    if (auto* gate = zhamenGo ? zhamenGo->GetBelow<GateControl>(true) : nullptr)
        gate->OnChangeZhaMenSkin(skin->zhaMenMaterialID);
    if (scenery) PlaceScenery();
}

/// Its parts stand at the corners of the roads, so they fit every board.
void RoadMeshGenerate::PlaceScenery() {
    const auto& [p0, p1, p2, p3] = godpoints;
    const auto at = [](float x, float y, float z) { return Vec3(x, y, z); };
    const struct {
        const char* name;
        Vec3 position;
    } parts[] = {
        {"sceneFill1", at(3, -0.01f, 3)},
        {"scene_zhalan", at(float(p0.x) + 4.5f, 0, float(p0.y) + 3)},
        {"scene_building_03", at(float(p3.x) + 3, 0, float(p3.y) + 3)},
        {"scene_background_tile", at(float(p3.x + p1.x) / 2, -0.02f, float(p3.y + p1.y) / 2)},
        {"scene_left_buildings", at(0.5f, 0, float(p3.y) + 0.5f)},
        {"scene_building_01", at(float(p1.x) + 0.5f, 0, float(p1.y) + 0.5f)},
        {"scene_building_02", at(float(p2.x) + 3, 0, float(p2.y))},
        {"scene_building_04", at(float(p0.x) + 6, 0, float(p0.y) + 3)},
    };
    scenery->SetPosition({});
    for (const auto& part : parts)
        if (SceneObject* object = scenery->Find(part.name)) object->SetPosition(part.position);
    if (SceneObject* fill = scenery->Find("sceneFill1"))
        fill->SetLocalScale({float(p3.x - p1.x - 2 * Road), 1, float(p3.y - p1.y - Road)});
    if (auto* ground = scenery->Get<StreetGround>())
        ground->Lay(p3.x - p1.x - Road, p3.y - p1.y - Road, Ground, ProcessControl::I().RoundCorners());
    scenery->SetActive(true);
}

Routine RoadMeshGenerate::ApplyRoadSkin(const ISkin* skin) {
    static constexpr int textureNumbers[] = {3, 5, 4, 3, 1, 2, 1, 2, 1};  // by piece
    if (!skin) co_return;
    CLog::LogByColor(0, 1, 0, 1, Format("ChangeRoadSkin,roadId:{0}", skin->roadTextureID), skin->skin_id,
                     skin->roadMaterialID);
    // Else another scenery's would stay on them.
    for (const auto& renderer : meshRenderers)
        if (renderer) renderer->materials.clear(), renderer->texture = nullptr;
    if (!skin->roadMaterialID.empty()) {
        Later<Ref<Material>> loaded;
        ResLoadHelper::LoadMaterial(
            "Model/roadMaterial" + skin->roadMaterialID,
            [loaded](Resources::ResourcesInfo* info) { loaded.Set(info ? info->mainObject<Material>() : nullptr); });
        const Ref<Material> material = co_await loaded;
        if (!material) Log::Error("材质不存在,，材质id:" + skin->roadMaterialID);
        for (const auto& renderer : meshRenderers)
            if (renderer && material) renderer->materials = {material};
    }
    if (skin->roadTextureID.empty() || ParseInt(skin->roadTextureID) == -1) co_return;
    for (size_t i = 0; i < meshRenderers.size(); ++i) {
        Later<Ref<Texture>> loaded;
        SkinLoadHelper::I().LoadRoadTexture(textureNumbers[i], skin->roadTextureID,
                                            [loaded](Texture* texture) { loaded.Set(texture); });
        const Ref<Texture> texture = co_await loaded;
        if (meshRenderers[i] && texture) meshRenderers[i]->texture = texture;
    }
}

}  // namespace Proj_Tavik
