/*
 * Finds the item's row once, when a factory is made; the checks of its kind then read that
 * pointer.
 */
#include "common/activities/ActivityItems.h"

#include "common/items/ItemConfigMgr.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule {

ActivityFactoryBase::ActivityFactoryBase(int itemId) : ItemConfig(ItemConfigMgr::Instance().dicGameItem.Find(itemId)) {
    if (!ItemConfig) CLog::Error("无法创建当前道具 id :" + ToText(itemId));
}

}  // namespace CommonGameModule
