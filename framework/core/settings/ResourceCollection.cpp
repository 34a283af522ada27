#include "framework/core/settings/ResourceCollection.h"

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

std::optional<ResourceCollection> ResourceCollection::Load() {
    const auto* asset = BuiltIn::Load<TextAsset>("ResourceCollection");
    if (!asset) return std::nullopt;
    ResourceCollection collection;
    std::string error;
    if (FromJson(asset->text, collection, &error)) return collection;
    CLog::Warning("ResourceCollection: " + error);
    return std::nullopt;
}

void ResourceCollection::CheckDomainGroup() const {
    CLog::Log("检测域名是否合规");
    const std::string published = appHooks.gameNetGroup();
    const std::string expected = domainGroup == DomainGroup::None ? "O" : EnumName(domainGroup);
    if (published.empty() || published == expected) return;
    Log::Error(Format("域名不合法：资管桶选择的是[{0}]域名，实际发布任务为[{1}]", domainGroup, published));
    appHooks.showToast("错误!，域名隔离发生异常!!!");
}

}  // namespace GameFramework
