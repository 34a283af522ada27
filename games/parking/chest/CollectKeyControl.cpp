#include "games/parking/chest/CollectKeyControl.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/DataManagerPool.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"

using namespace GameFramework;
using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace Proj_Tavik {

namespace {
constexpr const char* keyAssetPath = "Common/Canvas_Key";
constexpr const char* keyNodeName = "Canvas_Key";
constexpr int KeyItem = 1004, KeyReport = 4;
constexpr int KeysForChest = 3, FirstChestLevel = 30;
constexpr int FreeBoxes = 9, VideoBoxes = 6;
constexpr float AboveRoof = 0.6f;

int Level() { return Levels().GetlevelID(); }

/// A kind of reward, its least and most amount, and its weight.
struct Drawn : RandomObject {
    explicit Drawn(const BaseConfig::ListArrayInt& row)
        : RandomObject(row.datas.size() > 3 ? row.datas[3] : 0), datas(&row.datas) {}
    const std::vector<int>* datas;
};

void Draw(const std::vector<BaseConfig::ListArrayInt>& rows, int count, CollectKeyControl::Amounts& into) {
    std::vector<Drawn> candidates;
    for (const BaseConfig::ListArrayInt& row : rows)
        if (row.datas.size() > 3) candidates.emplace_back(row);
    for (int i = 0; i < count && !candidates.empty(); ++i) {
        const std::vector<int>& row = *RandomHelper::GetRandomWeight(candidates, 1).front().datas;
        into[row[0]].push_back(RandomHelper::Random(row[1], row[2]));
    }
}
}  // namespace

void CollectKeyManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    if (!data.collectKey.empty() && data.collectKey.back() == 0) data.collectKey.pop_back();
}

void CollectKeyControl::OnInit() { collectKeyManager = DataManagerPool::GetModel<CollectKeyManager>(); }

CollectKeyData& CollectKeyControl::Record() const { return collectKeyManager ? collectKeyManager->data : noRecord; }

// --- the key on the board ---

std::vector<PopUIRegisterEvent> CollectKeyControl::PopUps() {
    return {
        {PopUIRegisterType::OnLevelSuccess, UIModuleHelp::MainMenu, "ChestUI", [] { return I().CheckPopChestUI(); }}};
}

void CollectKeyControl::OnRoadLevelStands() {
    if (isShowKey()) UIModuleHelp::Open("CollectKeyUI");
}

void CollectKeyControl::OnRoadLevelWon() {
    if (IsCollecting()) CollectKey();
}

bool CollectKeyControl::isShowKey() { return Record().isCollecting = Level() % 10 == 0; }

void CollectKeyControl::GreateKey() {
    const GameManager* game = GameManager::Instance();
    car = game ? game->GetRandomCar() : nullptr;
    if (!car || !IsCollecting() || SetIsFull()) return;
    keyAsked = car->Id();
    ResLoadHelper::LoadPrefab(keyAssetPath, scope.Guard([this, asked = keyAsked](Resources::ResourcesInfo* info) {
        const bool wanted = car && car->Id() == asked && keyAsked == asked;
        if (wanted && info) OnKeyLoaded(info->Instantiate());
    }));
}

void CollectKeyControl::OnKeyLoaded(SceneObject* loaded) {
    keyAsked = 0;
    if (!loaded) return;
    Destroy(Canvas_Key);
    Canvas_Key = loaded;
    loaded->SetName(keyNodeName);
    SetKeyPosition();
}

void CollectKeyControl::SetKeyPosition() {
    if (!Canvas_Key || !car) return;
    // Placed in the world, as the car's own scale is its footprint.
    Canvas_Key->SetParent(nullptr);
    Canvas_Key->SetPosition(car->Position() + Vec3(0, car->WorldScale().y + AboveRoof, 0));
    Canvas_Key->SetRotation(car->Rotation());  // askew, its picture would be stretched like the car
    Canvas_Key->SetLocalScale(1);
    Canvas_Key->SetParent(car.Get());
}

bool CollectKeyControl::isHasKey(const SceneObject& asked) const { return asked.Find(keyNodeName) != nullptr; }

void CollectKeyControl::DestroyKey() {
    keyAsked = 0;
    if (Levels().BackToHomeMenu || !Canvas_Key) return;
    DestroyNow(std::exchange(Canvas_Key, nullptr));
    CLog::Log("销毁钥匙:");
}

// --- the keys of the running set ---

void CollectKeyControl::LogKeys(const char* what) const {
    std::string line = what;
    for (int key : GetKeyList()) line += " " + ToText(key);
    CLog::Log(line);
}

void CollectKeyControl::LightingKey() {
    if (SetIsFull()) return;
    Record().collectKey.push_back(0);
    LogKeys("点亮钥匙：");
}

void CollectKeyControl::RemoveLightKey() {
    auto& keys = Record().collectKey;
    if (keys.empty() || keys.back() != 0) return;
    keys.pop_back();
    LogKeys("RemoveLightKey:");
}

bool CollectKeyControl::SetIsFull() const { return int(GetKeyList().size()) >= KeysForChest; }

void CollectKeyControl::CollectKey() {
    auto& keys = Record().collectKey;
    const int count = int(keys.size());
    if (count > 0 && keys.back() == 0) {  // else its car was taken away, or lost: nothing was found
        CLog::Log(Format("CollectKey:{0}", count - 1));
        keys.back() = 1;
        Statistics::AddEventCount(CommonGameModule::StatisticId::ItemsGained, KeyItem, 1);
        ReportMediator::ReportKeyItemGet(KeyReport, 1, count);
    }
    Save();
}

void CollectKeyControl::Save() {
    if (collectKeyManager) collectKeyManager->OnSave();
}

// --- the chest ---

bool CollectKeyControl::CheckPopChestUI() const {
    const ModeFacts& mode = Levels().Mode().facts;
    const int level = Level(), keys = int(GetKeyList().size());
    CLog::Log(Format("CheckPopChestUI：当前模式：{0}，关卡id：{1}钥匙收集数量：{2}", EnumName(mode.mode), level, keys));
    // The set is full in a level with a key; later only where the app was ended before the chest came,
    // or with more keys, where those of a video came after it.
    return mode.isOnRoad && keys >= KeysForChest && level >= FirstChestLevel;
}

int CollectKeyControl::GetCurLevelID() {
    int level = std::max(Level() / 10 * 10, FirstChestLevel);
    const int rows = int(Tables().dicBoxReward.Count()) * 10, beyond = level - FirstChestLevel;
    CLog::Log(Format("maxloopID：{0}, levelID:{1}", rows, level));
    if (beyond >= rows && rows > 0) level = (beyond - rows) % rows + FirstChestLevel;
    Record().curLevelID = level;
    CLog::Log(Format("宝箱加载的关卡id为： {0}", level));
    return level;
}

const BoxRewardConfig* CollectKeyControl::GetBoxRewardConfig(int level) const {
    const auto* row = Tables().dicBoxReward.Find(level);
    if (!row) Log::Error(Format("宝箱配置未找到！{0}", level));
    return row;
}

const RewardPoolConfig* CollectKeyControl::GetRewardPoolConfig(int rewardId) const {
    const auto* row = Tables().dicRewardPool.Find(rewardId);
    if (!row) Log::Error(Format("奖励池配置未找到！{0}", rewardId));
    return row;
}

const RewardPoolConfig* CollectKeyControl::GetCurRewardConfig(int level) const {
    const auto* box = GetBoxRewardConfig(level);
    return box ? GetRewardPoolConfig(box->rewardID) : nullptr;
}

void CollectKeyControl::RandomFreeReward() {
    InitData();
    ClearData();
    const RewardPoolConfig* pool = GetCurRewardConfig(GetCurLevelID());
    if (!pool) return;
    Draw(pool->FreeRewards, FreeBoxes, FreeRewardDic);
    Draw(pool->ADRewards, VideoBoxes, ADRewardDic);
    for (const BaseConfig::ListArrayInt& row : pool->BestReward)
        if (row.datas.size() > 1) bestRewardDic.Add(row.datas[0], row.datas[1]);
    bestTime = pool->BestTime;
}

const CollectKeyControl::Amounts* CollectKeyControl::GetFreeReward() const {
    if (FreeRewardDic.Empty()) return CLog::Log("FreeRewardDic为空！"), nullptr;
    return &FreeRewardDic;
}

const CollectKeyControl::Amounts* CollectKeyControl::GetADReward() const {
    if (ADRewardDic.Empty()) return CLog::Log("ADRewardDic为空！"), nullptr;
    return &ADRewardDic;
}

bool CollectKeyControl::isBestReward(int kind, int amount) const {
    const int* best = bestRewardDic.Find(kind);
    return best && *best == amount;
}

int CollectKeyControl::SetRewardType(int kind) const {
    if (kind == goldRewardID) {
        if (bestRewardDic.Count() < 2) return goldRewardID;
        kind = bestRewardDic.Nth(1).first;
    }
    return kind != goldRewardID && Skins().Has(kind) ? goldRewardID : kind;
}

void CollectKeyControl::InitData() {
    isGetBestReward = false;
    availableKey = int(GetKeyList().size());
    curOpenBoxTime = 0;
}

bool CollectKeyControl::UseKey() {
    auto& keys = Record().collectKey;
    if (keys.empty()) return false;
    keys.pop_back();
    availableKey = int(keys.size());
    ++curOpenBoxTime;
    return true;
}

void CollectKeyControl::AddKeys(int count) {
    auto& keys = Record().collectKey;
    keys.insert(keys.begin(), size_t(count), 1);  // the last one may still be on its car
    availableKey = int(GetKeyList().size());
    Statistics::AddEventCount(CommonGameModule::StatisticId::ItemsGained, KeyItem, count);
    Save();
}

void CollectKeyControl::ClearData() { FreeRewardDic.Clear(), ADRewardDic.Clear(), bestRewardDic.Clear(); }

}  // namespace Proj_Tavik
