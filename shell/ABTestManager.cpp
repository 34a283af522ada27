#include "shell/ABTestManager.h"

ABTestManager& ABTestManager::Instance() {
    static auto& manager = *new ABTestManager;
    return manager;
}

void ABTestManager::Init(const ABMappingData& data) {
    runTimeMapping.Clear();
    for (const MappingItemData& item : data.mappingItemDatas)
        if (!runTimeMapping.Add(item.from.channelID, item.to))
            throw std::runtime_error("ABMappingData has two targets for channel " + ToText(item.from.channelID));
}
