#include "games/watersort/data/ConfigHelper.h"

#include "engine/base/FieldText.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/NewSkinConst.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/screens/level/MainFunUICtrl.h"

namespace DrombPuzzle {

namespace {

ConfigMgr& Tables() { return ConfigMgr::Instance(); }

/// The first row that fits, or null.
template <class Row, class Fits>
const Row* First(const OrderedMap<int, Row>& table, Fits&& fits) {
    for (const auto& [id, row] : table)
        if (fits(row)) return &row;
    return nullptr;
}

/// Whether the player can get something of that type yet: of props only those that are unlocked.
bool IsOpen(int itemType) {
    const auto type = static_cast<ItemType>(itemType);
    if (type < ItemType::Revoca || type > ItemType::AddCup) return true;
    const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
    return prop && prop->IsUnlock();
}

Color ColourOf(int colourId, std::string WaterColorConfig::*column) {
    Color colour = Color::White();
    if (const WaterColorConfig* row = Tables().dicWaterColor.Find(colourId)) ReadField(row->*column, colour);
    return colour;
}

}  // namespace

const StickResConfig* ConfigHelper::GetStickResConfig(int id) {
    const StickResConfig* row = Tables().dicStickRes.Find(id);
    return row ? row : Tables().dicStickRes.Find(1);
}
const TaskTypeConfig* ConfigHelper::GetTaskTypeConfigByTaskID(int taskId) {
    return Tables().dicTaskType.Find(taskId / 1000);
}
int ConfigHelper::GetTaskTypeByRankIndex(int rankIndex) {
    constexpr int completedLevels = 101;
    const auto* row =
        First(Tables().dicTaskType, [&](const TaskTypeConfig& type) { return type.TaskRankIndex == rankIndex; });
    return row ? row->TaskTypeId : completedLevels;
}
const TaskConfig* ConfigHelper::GetTaskConfig(int taskType, int target) {
    return First(Tables().dicTask,
                 [&](const TaskConfig& task) { return task.TaskID / 1000 == taskType && task.TaskTarget == target; });
}
const PlayerTitleConfig* ConfigHelper::GetPlayerTitleConfig(int kind, int target) {
    return First(Tables().dicPlayerTitle, [&](const PlayerTitleConfig& title) {
        return title.titleID / 1000 == kind && title.titleTarget == target;
    });
}
const ItemConfig* ConfigHelper::GetItemConfigByItemType(int itemType) {
    return First(Tables().dicItem, [&](const ItemConfig& item) { return item.ItemType == itemType; });
}

const NewSkinConfig* ConfigHelper::GetNewSkinConfig(int skinId) { return Tables().dicNewSkin.Find(skinId); }
const NewSkinConfig* ConfigHelper::GetNewSkinConfig(int skinType, int skinId) {
    const auto skinsOf = [](int type) -> const ConfigMgr::Skins& {
        switch (type) {
            case NewSkinConst::cupSkin: return Tables().cupSkinConfig;
            case NewSkinConst::headSkin: return Tables().headSkinConfig;
            case NewSkinConst::headFramSkin: return Tables().headFrameSkinConfig;
            case NewSkinConst::comEffectSkin: return Tables().comEffectSkinConfig;
            default: return Tables().bgSkinConfig;
        }
    };
    const NewSkinConfig* const* row = skinsOf(skinType).Find(skinId);
    return row ? *row : nullptr;
}

const GuideConfig* ConfigHelper::GetGuideConfig(int startType, int step, int startParam, int targetParam) {
    constexpr int byTarget = 1;
    return First(Tables().dicGuide, [&](const GuideConfig& guide) {
        return guide.GuideStartType == startType && guide.GuideStep == step && guide.GuideStartParam >= startParam &&
               (startType != byTarget || guide.GuideTargetParam == targetParam);
    });
}

Color ConfigHelper::NameToColor(int colourId) { return ColourOf(colourId, &WaterColorConfig::colorName); }
Color ConfigHelper::NameToParColor(int colourId) { return ColourOf(colourId, &WaterColorConfig::bubbleParCol); }
Color ConfigHelper::NameToShinmingColor(int colourId) { return ColourOf(colourId, &WaterColorConfig::shimingParCol); }

int ConfigHelper::ColorToName(const Color& colour) {
    char digits[8];
    const auto byte = [](float channel) {
        return static_cast<unsigned>(std::clamp(std::lround(channel * 255), 0L, 255L));
    };
    std::snprintf(digits, sizeof digits, "%02X%02X%02X", byte(colour.r), byte(colour.g), byte(colour.b));
    const auto* row =
        First(Tables().dicWaterColor, [&](const WaterColorConfig& water) { return EndsWith(water.colorName, digits); });
    return row ? row->id : 0;
}

std::vector<RandomData> ConfigHelper::GetRandomRewardData(const std::vector<BaseConfig::ListArrayInt>& entries,
                                                          int count) {
    std::vector<RandomData> candidates, drawn;
    for (size_t i = 0; i < entries.size(); ++i) {
        const std::vector<int>& entry = entries[i].datas;
        if (entry.size() == 4 && IsOpen(entry[0])) candidates.emplace_back(static_cast<int>(i), entry[3]);
    }
    while (!candidates.empty() && static_cast<int>(drawn.size()) < count)
        drawn.push_back(*RandomHelper::GetRandomWeight(candidates));  // as likely as their weights say
    return drawn;
}

std::vector<std::vector<int>> ConfigHelper::InitRandomReward(int awardId, bool video, int count) {
    const NormalAwardConfig* award = Tables().dicNormalAward.Find(awardId);
    if (!award) return {};
    const auto& entries = video ? award->ADAwards : award->FreeAwards;
    std::vector<std::vector<int>> rewards;
    for (const RandomData& drawn : GetRandomRewardData(entries, count))
        rewards.push_back(entries[static_cast<size_t>(drawn.Value)].datas);
    constexpr int afterFree = 1, afterVideo = 2;
    if (!rewards.empty() && award->BestTime == (video ? afterVideo : afterFree))
        RandomHelper::Random(rewards) = award->BestAward;
    return rewards;
}
std::vector<std::vector<int>> ConfigHelper::InitRandomReward(const std::vector<int>& awardIds, bool video, int count) {
    if (awardIds.empty()) return {};
    return InitRandomReward(RandomHelper::Random(awardIds), video, count);
}

int ConfigHelper::GetRandomRankDownNum(int score) {
    std::vector<int> range;
    for (int key = 0; key <= Tables().GetCurRankSubCount(); ++key) {
        const RankSubConfig* band = Tables().GetCurRankSubConfig(key);
        if (!band) break;
        range = band->randValue;
        if (band->areaValue >= score) break;
    }
    return range.size() < 2 ? 0 : RandomHelper::Random(range[0], range[1]);
}

}  // namespace DrombPuzzle
