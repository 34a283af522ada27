#pragma once
#include "framework/patches/PatchManager.h"
#include "framework/patches/UpdateBar.h"

namespace CommonGameModule::Patch {

/// Brings a game's content up to date before the game begins.
///
/// Without a server there is nothing to wait for, and one that is away, slow or wrong costs a few seconds: the game
/// then begins with the content that the device has, which may be an earlier patch.
class ContentUpdate : public Object {
public:
    /// Calls back once; inside the call where there is nothing to do.
    static void Begin(std::function<void()> ready);

    static constexpr float LongestWait = 5;  // real seconds without a word from the server

private:
    static Routine Run(std::string server, std::function<void()> ready);
    /// Until the manager has ended its work; false where nothing has happened for too long.
    Task<bool> Await(std::shared_ptr<PatchManager> manager, void (PatchManager::*begin)());

    std::optional<int> result;  // 1: a patch is in force
    UpdateBar bar;
};

}  // namespace CommonGameModule::Patch
