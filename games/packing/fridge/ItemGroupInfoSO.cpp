#include "games/packing/fridge/ItemGroupInfoSO.h"

#include "framework/data/ConfigRead.h"

namespace Proj_Sarn {

namespace {

struct Row : GameFramework::BaseConfig {
    std::string key, value;
    FIELDS(key, value)
};

ItemGroupInfo Read(const std::string& value) {
    ItemGroupInfo poses;
    for (const std::string& pose : Split(value, ',')) {
        std::vector<float> numbers;
        for (const std::string& number : Split(pose, ' ', false))
            numbers.push_back(static_cast<float>(ParseDouble(number).value_or(0)));
        numbers.resize(6);
        poses.LocalPosArray.emplace_back(numbers[0], numbers[1], numbers[2]);
        poses.localRotArray.emplace_back(numbers[3], numbers[4], numbers[5]);
    }
    return poses;
}

}  // namespace

ItemGroupInfo ItemGroupInfoSO::PosesOf(int groupId, int count) {
    if (poses.Empty())
        for (const Row& row : GameFramework::ConfigRead::ReadConfigList<Row>(table))
            poses.Add(row.key, Read(row.value));
    const std::string group = ToText(groupId) + "_";
    const size_t wanted = static_cast<size_t>(std::max(count, 0));
    const ItemGroupInfo* found = poses.Find(group + ToText(count));
    if (!found || found->LocalPosArray.size() < wanted) {
        CLog::Error("没有配置物品的位置和旋转信息", group + ToText(count));
        for (int fewer = count - 1; !found && fewer > 0; --fewer) found = poses.Find(group + ToText(fewer));
    }
    ItemGroupInfo stand = found ? *found : ItemGroupInfo();
    stand.LocalPosArray.resize(std::max(wanted, stand.LocalPosArray.size()));
    stand.localRotArray.resize(stand.LocalPosArray.size());
    return stand;
}

}  // namespace Proj_Sarn
