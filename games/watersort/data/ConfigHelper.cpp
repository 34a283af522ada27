#include "games/watersort/data/ConfigHelper.h"

#include "engine/base/FieldText.h"
#include "games/watersort/data/LangConfigHelper.h"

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
    const NewSkinConfig* const* row = Tables().SkinsOf(skinType).Find(skinId);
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
