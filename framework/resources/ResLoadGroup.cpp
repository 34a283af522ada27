#include "framework/resources/ResLoadGroup.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

bool ResLoadGroup::HasLoad(std::string_view path) const { return records.Has(Lower(path)); }

void ResLoadGroup::AddResLoad(std::string_view path) {
    const std::string name = Lower(path);
    if (!records.Add(name, {})) return;
    if (AppSetting::UseNewRes) {
        // What a group loads stays open, as with bundles; the package loader has no records of it.
        const Delegate<> loaded(this, [this, name] { OnLoadComplete(name, nullptr); });
        return appHooks.loadPackaged(name, typeid(Asset), PackageAnswer::Later,
                                     [loaded](Object*, const std::function<void()>&) { loaded(); });
    }
    ResLoadHelper::LoadAsset(name,
                             Resources::LoadAssetCompleteHandler(
                                 this, [this, name](Resources::ResourcesInfo* info) { OnLoadComplete(name, info); }));
}

void ResLoadGroup::OnLoadComplete(const std::string& path, Resources::ResourcesInfo* info) {
    records[path] = info;
    ++completed;
    onProgress(GetProgress());
}

float ResLoadGroup::GetProgress() const {
    return records.Empty() ? 1.f : static_cast<float>(completed) / static_cast<float>(records.Count());
}

Routine ResLoadGroup::WaiteComplete() {
    while (!AllComplete()) co_await NextFrame();
}

Resources::ResourcesInfo* ResLoadGroup::GetResourcesInfo(std::string_view path) const {
    const auto* record = records.Find(Lower(path));
    if (record && *record) return (*record)->Get();
    CLog::Error("assetName not Exist:" + Lower(path));
    return nullptr;
}

}  // namespace GameFramework
