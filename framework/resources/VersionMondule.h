#pragma once
#include "framework/core/GameFrameModule.h"
#include "framework/resources/BundleServices.h"

namespace GameFramework {

/// The first module of every game start: finds the game's bundle list and hands it to the resources module. Without a
/// list the game can't start: an error is logged, and the player is back in the menu that he came from.
class VersionMondule : public GameFrameModule {
public:
    int Priority() const override { return ModulePriority::VersionMondule; }
    void Init(const Args& args) override;
    void Shutdown() override;

    /// The folder of a game that is delivered as a pack and loaded with the package loader; else empty.
    const std::string& GoogleDeliveryRootPath() const { return rootPath; }

    /// Logs whether that folder has a bundle list that can be read. For looking into a phone.
    void TestLoadPersistentABFiles(const std::string& folder);

    std::shared_ptr<IBundleServices> BundleServices;
    /// Lists read since the app started, by game.
    static inline OrderedMap<std::string, std::shared_ptr<IBundleServices>> BundleServicesCache;

private:
    Routine StartUp();
    Routine ReadPackList(GPAssetPackType type);
    Routine ReadStreamingList();
    Routine TestList(std::string address);
    void Finish(std::string_view message);
    void Fail(const std::string& message);
    void FinishWith(std::shared_ptr<IBundleServices> services);

    std::string rootPath;
    bool starting = false;
};

}  // namespace GameFramework
