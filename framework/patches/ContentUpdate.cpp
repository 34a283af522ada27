#include "framework/patches/ContentUpdate.h"

#include "engine/device/Files.h"
#include "framework/core/GameFrameworkLoad.h"
#include "framework/core/UpdateManager.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;

void ContentUpdate::Begin(std::function<void()> ready) {
    const bool hasServer = !ZephSDK::SDKToolManager::Instance().GetGameCDNDomainStatic_Override(ZephSDK::CdnType::New, true).empty();
    const bool hasPatch = Files::Exists(PatchDefine::Path_CoreMainfestFile()) || Files::Exists(PatchDefine::Path_CommonMainfestFile());
    if (!hasServer && !hasPatch) return ready();
    UpdateManager::Instance().scope.Start(Run(hasServer, std::move(ready)));
}

Routine ContentUpdate::Run(bool hasServer, std::function<void()> ready) {
    constexpr TeamType team = TeamType::Team3;
    ContentUpdate update;
    if (hasServer) co_await update.Await(PatchManager::Make(team, PatchProcess::V2), &PatchManager::StartDownload);
    // What is on the device counts, whatever the server says.
    if (update.result != 1) co_await update.Await(PatchManager::Make(team, PatchProcess::V1), &PatchManager::CoverPatch);
    update.bar.Close();
    ready();
}

Routine ContentUpdate::Await(std::shared_ptr<PatchManager> manager, void (PatchManager::*begin)()) {
    result.reset();
    manager->CoverPatchOver.Add({this, [this](const CoverPatchOverEventArgs& args) { result = args.Code; }});
    const double start = Clock::I().unscaledTime;
    ((*manager).*begin)();
    co_await Until([this, start] { return result || Clock::I().unscaledTime > std::max(start, bar.LastNews()) + LongestWait; });
    if (result) co_return;
    CLog::Warning("PatchSystem: the server takes too long; the game begins with what it has");
    manager->Stop();
}

}  // namespace CommonGameModule::Patch
