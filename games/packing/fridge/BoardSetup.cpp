#include "engine/input/Input.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/ExtesionMethod.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/helpers/UIControl.h"
#include "games/packing/level/LevelProgress.h"

// Builds the board of a level. Entries that aren't sound, and those whose templates are missing, are logged and left
// out.
namespace Proj_Sarn {

namespace {

ProcessControl& Switches() { return ProcessControl::I(); }

SceneObject* Find(const MoveControl::Templates& templates, const std::string& key) {
    const Ref<SceneObject>* found = templates.Find(key);
    return found ? found->Get() : nullptr;
}

/// Only the last challenge of a level counts.
std::vector<int> ChallengeOf(const FridgeConfig& level) {
    if (level.LimitChallenges.empty() || !Switches().ABProcess_IsAddLimitChallenge()) return {};
    return ExtesionMethod::WholeNumbers(level.LimitChallenges.back(), 4).value_or(std::vector<int>());
}

bool Marks(const std::vector<int>& challenge, int kind, int target) {
    return !challenge.empty() && challenge[0] == kind && challenge[1] == target;
}

void Hang(SceneObject* object, SceneObject* parent, Vec3 position, int place) {
    object->SetParent(parent, Keep::Local);
    object->SetLocalPosition(position);
    object->SetLocalScale(1);
    object->SetLocalEuler({});
    object->SetPlace(place);
}

}  // namespace

Routine MoveControl::Validate(const FridgeConfig* level, SceneObject* fridge, const Templates* templates) {
    if (validated) {
        CLog::Error("已经Validate");
        co_return;
    }
    Input::SetMultiTouch(false);
    inputListener.AddTouchBeginListener(Bind<&MoveControl::OnTouchBegin>(this));
    inputListener.AddTouchEndListener(Bind<&MoveControl::OnTouchEnd>(this));
    inputListener.AddTouchMoveListener(Bind<&MoveControl::OnTouchMove>(this));
    inputListener.AddClickListener(Bind<&MoveControl::OnClick>(this));
    if (main_camera && view > 0) main_camera->fieldOfView = view;
    PlaceBelt();

    validated = true;
    const int ofBoard = ++board;
    row = level;
    made = templates;
    CurFridgeObj = fridge;
    if (auto* scene = SceneObjFinder::Instance(); scene && fridge)
        fridge->SetParent(scene->fridgeGo.Get(), Keep::Local);
    // What a loading screen still covers would fall unseen.
    const bool covered = GameFramework::UIModule::I().GetUI("LoadingUI");
    if (auto* face = fridge && !covered ? fridge->GetBelow<FurnitureFace>() : nullptr) face->Arrive();

    for (const std::string& entry : level->Chain) CreateChain(entry);
    const std::vector<int> challenge = ChallengeOf(*level);
    for (size_t i = 0; i < level->Grids.size(); ++i) {
        CreateGrid(level->Grids[i], static_cast<int>(i), *templates, challenge);
        co_await NextFrame();
        if (ofBoard != board) co_return;
    }
    for (const std::string& entry : level->Board) CreateBoard(entry);
    for (size_t i = 0; i < level->ItemGroups.size(); ++i)
        CreateGroup(level->ItemGroups[i], static_cast<int>(i), *templates, challenge);
    skinsApplied = true;
    if (!challenge.empty()) CreateBowknot(level->LimitChallenges.back());
    PlaceBelt();
    SetItemsPos();
    DropGroupsIn(covered ? 0.4f : 0.08f);
    if (fridge && !fridge->Get<FridgeAni>() && !fridge->Get<CabinetAni>()) DoorIsOpen();  // there is nothing to tap
}

void MoveControl::PlaceBelt() {
    items->SetLocalPosition(BeltPlace());
    if (moveAreaBoxCollider) moveAreaBoxCollider->Owner()->SetLocalPosition(BeltPlace());
}

void MoveControl::CreateGrid(const std::string& entry, int index, const Templates& templates,
                             const std::vector<int>& challenge) {
    const auto numbers = ExtesionMethod::Numbers(entry, 4);
    if (!numbers) return CLog::Error("配置表长度不符,当前关卡为：" + ToText(Levels().GetCurrentLevel()), entry);
    const auto [type, x, y, chained] = std::array{(*numbers)[0], (*numbers)[1], (*numbers)[2], (*numbers)[3]};
    SceneObject* itemTemplate = Find(templates, "GridEntity_" + ToText(type));
    const FridgeGridConfig* size = ConfigMgr::Instance().dicFridgeGrid.Find(type);
    if (!itemTemplate || !size || size->GridSizeX < 1 || size->GridSizeY < 1 || size->GridSizeZ < 1)
        return CLog::Error("抽屉类型不存在:", entry);
    SceneObject* object = PoolControl::I().Take(itemTemplate);
    auto* drawer = object->Get<GridEntity>();
    if (!drawer) return CLog::Error("抽屉模板有误:", entry);
    // All drawers of a type share one pool for their floor.
    drawer->unitColliderPrefab = itemTemplate->Get<GridEntity>()->unitColliderPrefab;
    drawer->SetDrawerId(++createdDrawers);
    drawer->Init(size->GridSizeX, size->GridSizeY, size->GridSizeZ, x, y, chained != 0, !Marks(challenge, 0, index));
    drawer->SetCenter(size->CenterPos, size->CenterRot);
    Hang(object, CurFridgeObj.Get(), {x, y, 0}, createdDrawers);
    freeCells += drawer->TotalV();
}

void MoveControl::CreateBoard(const std::string& entry) {
    const auto numbers = ExtesionMethod::Numbers(entry, 5);
    SceneObject* itemTemplate = Levels().BoardItem.Get();
    if (!numbers || !itemTemplate) return;
    SceneObject* object = PoolControl::I().Take(itemTemplate);
    Hang(object, CurFridgeObj.Get(), {(*numbers)[0], (*numbers)[1], 0}, static_cast<int>(boardObjs.size()) + 1);
    object->SetLocalScale({(*numbers)[2], (*numbers)[3], (*numbers)[4]});
    boardObjs.emplace_back(object);
}

// --- groups ---

/// The model of a group's things: a skin that was bought for it, else its own.
std::string MoveControl::ModelPath(int groupId, int defaultItem) {
    int item = defaultItem;
    const auto wear = [&](const SkinData& skin) {
        if (skin.groupId != groupId || skin.itemCount <= 0) return;
        item = skin.itemId;
        focusGroupIndex = CreatedGroups();
    };
    if (!skinsApplied)
        for (const auto& [id, skin] : savedSkins) wear(skin);
    for (const SkinData& skin : skinSlots) wear(skin);
    const ShopItemConfig* shown = ConfigMgr::Instance().dicShopItem.Find(item);
    if (item != defaultItem && (!shown || !usedSkinItems.insert(item).second)) shown = nullptr;  // one group each
    if (!shown) shown = ConfigMgr::Instance().dicShopItem.Find(defaultItem);
    if (!shown) CLog::Error("商店物品不存在:", defaultItem);
    return shown ? shown->ResPath : "";
}

/// A level with more than its drawers hold could never be won.
bool MoveControl::HasRoomFor(Cell size, int count) {
    const int volume = size.x * size.y * size.z * count;
    bool fits = false;
    for (SceneObject* child : CurFridgeObj->Children())
        if (const auto* drawer = child->Get<GridEntity>())
            fits = fits ||
                   (size.x <= drawer->cells.SizeX && size.y <= drawer->cells.SizeY && size.z <= drawer->cells.SizeZ);
    if (!fits || volume > freeCells) return false;
    freeCells -= volume;
    return true;
}

void MoveControl::CreateGroup(const std::string& entry, int index, const Templates& templates,
                              const std::vector<int>& challenge) {
    const auto numbers = ExtesionMethod::WholeNumbers(entry, 3);
    if (!numbers) return CLog::Error("篮子配置错误", entry);
    const auto [groupId, defaultItem, count] = std::array{(*numbers)[0], (*numbers)[1], (*numbers)[2]};
    SceneObject* itemTemplate = Find(templates, "ItemGroup_" + ToText(groupId));
    const auto* whole = itemTemplate ? itemTemplate->Get<ItemGroupEntity>() : nullptr;
    if (!whole || count < 1 || count > 200) return CLog::Error("篮子不存在:", entry);
    const auto* thing = whole->BindItemEntityPrefab ? whole->BindItemEntityPrefab->Get<ItemEntity>() : nullptr;
    if (!thing || !HasRoomFor(thing->Size(), count)) return CLog::Error("抽屉放不下篮子:", entry);
    const std::string model = ModelPath(groupId, defaultItem);
    if (model.empty()) return;

    const bool cabinet = Switches().ABProcess_IsAddHZP() && Levels().IsHzpLevel;
    const auto& poses = Switches().ABProcess_IsNewEntityPos() ? (cabinet ? NewItemGroupInfosSoB : NewItemGroupInfosSo)
                                                              : (cabinet ? ItemGroupInfosSoB : ItemGroupInfosSo);
    ItemGroupInfo info = poses ? poses->PosesOf(groupId, count) : ItemGroupInfo();
    info.LocalPosArray.resize(static_cast<size_t>(count)), info.localRotArray.resize(static_cast<size_t>(count));

    SceneObject* object = PoolControl::I().Take(itemTemplate);
    auto* group = object->Get<ItemGroupEntity>();
    group->BindItemEntityPrefab = whole->BindItemEntityPrefab;  // one pool for all groups of a kind
    group->tilePrefab = whole->tilePrefab;
    const bool challenged = Marks(challenge, 1, index);
    const int slot = CreatedGroups();
    if (challenged) {
        challengeGroup = group;
        focusGroupIndex = slot;
    }
    Hang(object, items.Get(), {}, slot + 1);
    group->SetItem(model, count, info.LocalPosArray, info.localRotArray, ToText(groupId) + "_" + ToText(count),
                   !challenged);
    groupSlots.push_back({group, slot});
    if (auto* box = object->Get<BoxCollider>()) box->SetEnabled(true);
}

/// One after the other, in a row of notes that ends on the keynote.
void MoveControl::DropGroupsIn(float wait) {
    const int groups = CreatedGroups();
    for (const auto& [group, index] : groupSlots) {
        for (size_t i = 0; i < group->All_itemEntities.size(); ++i)
            group->All_itemEntities[i]->DropIn(wait + 0.02f * static_cast<float>(i));
        Tween::Call([left = groups - 1 - index, groups] { AudioHelp::PlayHopAudio(left, groups); },
                    wait + ItemEntity::fallSeconds)
            .Under(group.Get());
        if (group == challengeGroup && curBowknot) {
            curBowknot->SetLocalScale(0);
            ScaleTo(curBowknot.Get(), 1.f, 0.3f).SetEase(Ease::OutBack).SetDelay(wait + 0.3f);
        }
        wait += 0.09f;
    }
}

// --- locks ---

/// Where a phone offers no videos, nothing is locked: nothing could open it.
void MoveControl::CreateChain(const std::string& entry) {
    const auto numbers = ExtesionMethod::Numbers(entry, 3);
    SceneObject* itemTemplate = numbers && made ? Find(*made, "Chain_" + ToText((*numbers)[0])) : nullptr;
    if (!itemTemplate || !CurFridgeObj || !GameFramework::GlobalData::ActiveVideoBtn()) return;
    SceneObject* chain = itemTemplate->Copy(CurFridgeObj.Get());
    Hang(chain, CurFridgeObj.Get(), {(*numbers)[1], (*numbers)[2], 0}, 1);
    chain->SetActive(locksSeen);
    CurChainObj = chain;
    chainObjs.emplace_back(chain);
}

SceneObject* MoveControl::ChainAt(float x, float y) const {
    SceneObject* nearest = nullptr;
    float least = 0;
    for (const auto& chain : chainObjs) {
        if (!chain) continue;
        const float away = Distance(Vec2(chain->LocalPosition()), Vec2(x, y));
        if (nearest && away >= least) continue;
        nearest = chain.Get();
        least = away;
    }
    return nearest;
}

Routine MoveControl::UnlockWhenSeen(int level, int drawer) {
    const auto seen = [this] { return locksSeen && !Levels().DisableOperateUI(); };
    if (!seen()) co_await Until(seen);
    if (Levels().GetCurrentLevel() != level || !CurFridgeObj) co_return;
    for (auto* each : CurFridgeObj->GetAllBelow<GridEntity>())
        if (each->DrawerId == drawer) each->BreakChain();
}

void MoveControl::CreateBowknot(const std::string& entry) {
    const auto numbers = ExtesionMethod::WholeNumbers(entry, 4);
    if (!numbers) return;
    const bool onGroup = (*numbers)[0] == 1;
    LimitChallengeTime = (*numbers)[2], LimitChallengeCoin = (*numbers)[3];
    SceneObject* itemTemplate = made ? Find(*made, "Bowknot.prefab") : nullptr;
    if (!itemTemplate || (onGroup && !challengeGroup)) return;

    SceneObject* parent = onGroup ? items.Get() : CurFridgeObj.Get();
    Vec3 place;
    if (onGroup) {
        for (ItemGroupEntity* group : GroupsOnBelt()) {
            if (challengeGroup == group) break;
            place.x += static_cast<float>(group->SizeX) + ItemSpace;
        }
        place += Vec3(static_cast<float>(challengeGroup->SizeX / 2), BowknotHeight,
                      static_cast<float>(challengeGroup->SizeZ / 2));
    } else {
        const size_t target = static_cast<size_t>((*numbers)[1]);
        const auto drawer =
            row && target < row->Grids.size() ? ExtesionMethod::Numbers(row->Grids[target], 4) : std::nullopt;
        const FridgeGridConfig* size = drawer ? ConfigMgr::Instance().dicFridgeGrid.Find((*drawer)[0]) : nullptr;
        if (!size) return;
        place = {static_cast<float>(size->GridSizeX / 2) + (*drawer)[1],
                 static_cast<float>(size->GridSizeY / 2) + (*drawer)[2], 2};
    }
    SceneObject* bowknot = itemTemplate->Copy(parent);
    Hang(bowknot, parent, place, 1);
    bowknot->SetActive(true);
    if (auto* ribbon = bowknot->GetBelow<Bowkont>(true); ribbon && !onGroup) {
        bowknot->SetLocalEuler({-90, 0, 0});
        if (ribbon->bowkontObj) ribbon->bowkontObj->SetActive(false);
        if (ribbon->clockObj) {  // upright before the drawer, where it can be seen
            ribbon->clockObj->SetPosition(parent->ToWorld({place.x, place.y, -0.5f}));
            ribbon->clockObj->SetRotation({});
            ribbon->clockObj->SetLocalScale(1);
        }
    }
    curBowknot = bowknot;
    bowknotObjs.emplace_back(bowknot);
}

Bowkont* MoveControl::AnnounceChallenge() {
    UIControl::Open("TimeChallengeUI");
    auto* ribbon = curBowknot ? curBowknot->GetBelow<Bowkont>(true) : nullptr;
    if (ribbon && ribbon->clockObj) ribbon->clockObj->SetActive(false);
    return ribbon;
}

void MoveControl::SetSkinId(const SkinData& one, const SkinData& two, const SkinData& three) {
    skinSlots = {one, two, three};
}

}  // namespace Proj_Sarn
