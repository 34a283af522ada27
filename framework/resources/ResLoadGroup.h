#pragma once
#include "framework/resources/ResLoader.h"

namespace GameFramework {

/// Several loads under one object: tells the completed part after each, and when all are there.
class ResLoadGroup : public Object {
public:
    explicit ResLoadGroup(Delegate<float> onProgress = {}) : onProgress(std::move(onProgress)) {}

    /// A path asked for before is ignored, in whatever letters.
    void AddResLoad(std::string_view path);
    bool HasLoad(std::string_view path) const;
    /// 1 for an empty group.
    float GetProgress() const;
    bool AllComplete() const { return completed == records.Count(); }
    /// At once where nothing is under way.
    Routine WaiteComplete();

    /// The loaded record; null, with an error line, while there is none.
    Resources::ResourcesInfo* GetResourcesInfo(std::string_view path) const;

    Delegate<float> onProgress;

private:
    void OnLoadComplete(const std::string& path, Resources::ResourcesInfo* info);

    /// By lower-case path; none while it loads.
    OrderedMap<std::string, std::optional<Ref<Resources::ResourcesInfo>>> records;
    size_t completed = 0;
};

}  // namespace GameFramework
