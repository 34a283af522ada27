#include "framework/patches/ContentUpdate.h"

#include "engine/device/Files.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/core/UpdateManager.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;
using GameFramework::WebRequest::WebRequestManager;

void ContentUpdate::Begin(std::function<void()> ready) {
    std::string server =
        ZephSDK::SDKToolManager::Instance().GetGameCDNDomainStatic_Override(ZephSDK::CdnType::New, true);
    if (!server.empty() && WebRequestManager::Instance().IsSilent(server)) server.clear();
    const bool hasPatch =
        Files::Exists(PatchDefine::Path_CoreMainfestFile()) || Files::Exists(PatchDefine::Path_CommonMainfestFile());
    if (server.empty() && !hasPatch) return ready();
    UpdateManager::Instance().scope.Start(Run(server, std::move(ready)));
}

Routine ContentUpdate::Run(std::string server, std::function<void()> ready) {
    constexpr TeamType team = TeamType::Team3;
    ContentUpdate update;
    if (!server.empty() &&
        !co_await update.Await(PatchManager::Make(team, PatchProcess::V2), &PatchManager::StartDownload))
        WebRequestManager::Instance().NoteSilence(server);
    // What is on the device counts, whatever the server says.
    if (update.result != 1)
        co_await update.Await(PatchManager::Make(team, PatchProcess::V1), &PatchManager::CoverPatch);
    update.bar.Close();
    ready();
}

Task<bool> ContentUpdate::Await(std::shared_ptr<PatchManager> manager, void (PatchManager::*begin)()) {
    result.reset();
    manager->CoverPatchOver.Add({this, [this](const CoverPatchOverEventArgs& args) { result = args.Code; }});
    const double start = Clock::I().unscaledTime;
    ((*manager).*begin)();
    co_await Until(
        [this, start] { return result || Clock::I().unscaledTime > std::max(start, bar.LastNews()) + LongestWait; });
    if (result) co_return true;
    CLog::Warning("PatchSystem: the server takes too long; the game begins with what it has");
    manager->Stop();
    co_return false;
}

}  // namespace CommonGameModule::Patch
