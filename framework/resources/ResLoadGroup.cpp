#include "framework/resources/ResLoadGroup.h"

#include "framework/core/AssetSource.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

bool ResLoadGroup::HasLoad(std::string_view path) const { return records.Has(Lower(path)); }

void ResLoadGroup::AddResLoad(std::string_view path) {
    const std::string name = Lower(path);
    if (!records.Add(name, {})) return;
    AssetSource::I().Open(name, {this, [this, name](Resources::ResourcesInfo* info) { OnLoadComplete(name, info); }});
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
