#pragma once
#include "framework/resources/ResLoadGroup.h"

namespace ResourcesLoadExtension {

/// The assets of a scene, loaded together: `Add` them, `co_await SetUpWaitComplete()`, then take the records by name.
class ResLoaderGroup : public GameFramework::ResLoadGroup {
public:
    void Add(std::string_view assetName) { AddResLoad(assetName); }
    Routine SetUpWaitComplete() { return WaiteComplete(); }
};

}  // namespace ResourcesLoadExtension
