#include "shell/ABTestManager.h"

ABTestManager& ABTestManager::Instance() {
    static auto& manager = *new ABTestManager;
    return manager;
}

void ABTestManager::Init(const ABMappingData& data) {
    elementDic.Clear();
    runTimeMapping.Clear();
    for (const MappingItemData& item : data.mappingItemDatas) {
        if (!runTimeMapping.Add(item.from.channelID, item.to))
            throw std::runtime_error("ABMappingData has two targets for channel " + ToText(item.from.channelID));
        elementDic.Put(item.from.channelID, item.to);
    }
}

void ABTestManager::SetMappingData(AbElement from, AbElement to) { elementDic.Put(from.channelID, to); }
void ABTestManager::RemoveMappingData(AbElement from) { elementDic.Remove(from.channelID); }
bool ABTestManager::RemoveConnection(AbElement from) const { return elementDic.Has(from.channelID); }
