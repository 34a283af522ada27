#include "engine/assets/Assets.h"
#include "engine/input/PointerEvents.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/ExtesionMethod.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/GameHelp.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/helpers/UIControl.h"
#include "games/packing/level/ReportControl.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

// Loads what a level's row names, and lets the board be built of it.
namespace Proj_Sarn {

namespace {

constexpr const char* bowknot = "Prefabs/Bowknot.prefab";
// Where fridges and cabinets hang, by the thousand of their templates' numbers.
constexpr Vec3 fridgePosA{-6.01f, 10.65f, 22}, fridgePosB{-5.74f, 24.29f, 50.75f};

void Progress(float part) { MsgDispatcher::SendMessage(Msg::LoadingProgress, {part}); }

/// A template that entries of a layout ask for: the key under which it is kept, and its path. The number counts, not
/// how it is written: 3.0 is 3.
struct Wanted {
    std::string key, path;
};
std::optional<Wanted> WantedBy(const std::string& entry, size_t numbers, const char* kind, const char* folder,
                               const char* complaint) {
    const auto read = ExtesionMethod::Numbers(entry, numbers);
    if (!read) {
        CLog::Error(complaint, entry);
        return std::nullopt;
    }
    const std::string key = kind + ToText(read->front());
    return Wanted{key, folder + key + ".prefab"};
}

std::vector<Wanted> AllWanted(const FridgeConfig& level) {
    std::vector<Wanted> all;
    const auto add = [&](const std::vector<std::string>& entries, size_t numbers, const char* kind, const char* folder,
                         const char* complaint) {
        for (const std::string& entry : entries)
            if (auto wanted = WantedBy(entry, numbers, kind, folder, complaint)) all.push_back(std::move(*wanted));
    };
    add(level.Grids, 4, "GridEntity_", "Model/", "冰箱格子配置错误");
    add(level.Chain, 3, "Chain_", "Prefabs/", "铁链子配置错误");
    add(level.LimitChain, 3, "Chain_", "Prefabs/", "铁链子配置错误");
    add(level.ItemGroups, 3, "ItemGroup_", "Model/", "篮子配置错误");
    if (!level.LimitChallenges.empty()) all.push_back({"Bowknot.prefab", bowknot});
    return all;
}

}  // namespace

/// Whatever happens on the way: afterwards there is no load, and buttons work.
struct LevelControl::Loading {
    explicit Loading(LevelControl& levels) : levels(&levels) { levels.isLoading = true; }
    Loading(const Loading&) = delete;
    ~Loading() {
        if (levels) levels->isLoading = false;
        Pointers::SetOn(true);
    }
    Ref<LevelControl> levels;
};

Routine LevelControl::LoadLevel() {
    if (isLoading) co_return;
    {
        const Loading loading(*this);
        std::set<const FridgeConfig*> tried;
        while (curFridge && tried.insert(curFridge).second) {
            BeginLoad();
            co_await LoadBoard(*curFridge);
            CountThings();
            if (AllBlockCount > 0) break;
            CLog::Error("关卡没有可收纳的物品:", curFridge->id);
            moveControl->DisValidate();
            for (const auto& [id, other] : ConfigMgr::Instance().dicFridge)
                if (!tried.contains(&other) && ProcessControl::I().Has(other.InCabinet())) {
                    curFridge = &other;
                    break;
                }
        }
        if (AllBlockCount > 0) co_await UIControl::Open("MainUI")->Await();
    }
    Progress(1);
    MsgDispatcher::SendMessage(Msg::LoadingLevelOver);
    if (AllBlockCount > 0) co_return;
    ZephSDK::SDKToolManager::Instance().ShowToast("No levels / 没有关卡");
    GameFrameEntry::BackToGameGameMenu();
}

void LevelControl::BeginLoad() {
    static_cast<LevelCourse&>(*this) = {};
    CurLevelGold = curFridge->RewardGold;
    MsgDispatcher::SendMessage(Msg::SetLevelText);
    auto* scene = SceneObjFinder::Instance();
    if (scene) scene->ShowGridMask(false);
    Progress(0.1f);
    if (ProcessControl::I().ABProcess_IsAddHZP()) IsHzpLevel = curFridge->InCabinet();
    if (scene) scene->SetCamera(IsCabinet(), AdapterUtils::GetRevertScaleValue());
    moveControl->SetFieldOfView();
    ReportControl::Instance().Report_game_start();
}

Routine LevelControl::LoadBoard(const FridgeConfig& level) {
    const std::string fridge = "Prefabs/Fridge_" + level.Fridge + ".prefab",
                      boardPath = "Prefabs/board_" + level.BoardId + ".prefab";
    resLoader->Add(fridge);
    resLoader->Add(boardPath);
    co_await resLoader->SetUpWaitComplete();
    Progress(0.2f);
    const std::vector<Wanted> templates = AllWanted(level);
    for (const Wanted& each : templates) resLoader->Add(each.path);
    Progress(0.4f);
    co_await resLoader->SetUpWaitComplete();
    Progress(0.5f);
    co_await NextFrame();
    for (const auto& [key, path] : templates)
        if (Ref<SceneObject>& kept = dic_items[key]; !kept) kept = TemplateOf(path);
    Progress(0.7f);
    co_await NextFrame();
    BoardItem = level.Board.empty() ? nullptr : TemplateOf(boardPath);
    Progress(0.99f);
    SetSkinLoadData();
    co_await moveControl->Validate(&level, SpawnFridge(level, TemplateOf(fridge)), &dic_items);
}

SceneObject* LevelControl::TemplateOf(const std::string& path) {
    auto* info = resLoader->GetResourcesInfo(path);
    auto* loaded = info ? info->mainObject<Template>() : nullptr;
    if (!loaded) CLog::Error("模板不存在:", path);
    return loaded ? loaded->root : nullptr;
}

SceneObject* LevelControl::SpawnFridge(const FridgeConfig& level, SceneObject* itemTemplate) {
    // Without a body the drawers still hang in the air, and can be packed.
    SceneObject* fridge = itemTemplate ? PoolControl::I().Take(itemTemplate) : SceneObject::Make("Fridge");
    const int id = ParseInt(level.Fridge).value_or(0);
    if (id / 1000 == 1) fridge->SetLocalPosition(fridgePosA);
    if (id / 1000 == 2) fridge->SetLocalPosition(fridgePosB);
    return fridge;
}

void LevelControl::SetSkinLoadData() { moveControl->SetOnLoadSkin(GetLevelData().skins); }

/// What really lies on the belt: entries may have been left out.
void LevelControl::CountThings() {
    AllBlockCount = 0;
    for (const GroupIndex& slot : moveControl->groupSlots)
        if (slot.entity) AllBlockCount += static_cast<int>(slot.entity->All_itemEntities.size());
}

}  // namespace Proj_Sarn
