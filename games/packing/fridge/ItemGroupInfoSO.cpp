#include "games/packing/fridge/ItemGroupInfoSO.h"

#include "framework/tools/CLog.h"

namespace Proj_Sarn {

std::optional<ItemGroupInfo> ItemGroupInfoSO::Find(const std::string& key) const {
    const size_t place = static_cast<size_t>(std::find(keys.begin(), keys.end(), key) - keys.begin());
    if (place >= keys.size() || place >= values.size()) return std::nullopt;
    ItemGroupInfo poses;
    for (const std::string& pose : Split(values[place], ',')) {
        std::vector<float> numbers;
        for (const std::string& number : Split(pose, ' ', false)) numbers.push_back(static_cast<float>(ParseDouble(number).value_or(0)));
        numbers.resize(6);
        poses.LocalPosArray.emplace_back(numbers[0], numbers[1], numbers[2]);
        poses.localRotArray.emplace_back(numbers[3], numbers[4], numbers[5]);
    }
    return poses;
}

ItemGroupInfo ItemGroupInfoSO::PosesOf(int groupId, int count) const {
    const std::string group = ToText(groupId) + "_";
    const size_t wanted = static_cast<size_t>(std::max(count, 0));
    auto found = Find(group + ToText(count));
    if (!found || found->LocalPosArray.size() < wanted) {
        CLog::Error("没有配置物品的位置和旋转信息", group + ToText(count));
        for (int fewer = count - 1; !found && fewer > 0; --fewer) found = Find(group + ToText(fewer));
    }
    ItemGroupInfo poses = found.value_or(ItemGroupInfo());
    poses.LocalPosArray.resize(std::max(wanted, poses.LocalPosArray.size()));
    poses.localRotArray.resize(poses.LocalPosArray.size());
    return poses;
}

}  // namespace Proj_Sarn
