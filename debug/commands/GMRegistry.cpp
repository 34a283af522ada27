#include "debug/commands/GMRegistry.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"

using GameFramework::GlobalEventType;
using GameFramework::MsgDispatcher;

namespace CommonGameModule::Debugger {

namespace {

const MsgDispatcher::EventHandler readyExitGame([] { GMRegistry::ClearGM(); });

void DestroyItem(const Ref<IGMWindowItem>& item) {
    if (item) Destroy(item->gameObject());
}

}  // namespace

// --- adding ---

void GMRegistry::RegistGM(const std::string& name, ButtonAction action, std::vector<std::string> tags) {
    AddRegistInfo({name, std::move(tags), std::move(action), false, {}, {}});
}

void GMRegistry::RegistGM(const std::string& name, bool isOn, SwitchAction action, std::vector<std::string> tags) {
    AddRegistInfo({name, std::move(tags), {}, isOn, std::move(action), {}});
}

void GMRegistry::RegistGM(IGMWindowItem* item) {
    if (item)
        AddRegistInfo({item->Name, item->Tags, {}, false, {}, item});
    else
        AddRegistInfo({});
}

bool GMRegistry::AddRegistInfo(GMRegistInfo info) {
    if (info.name.empty() || (!info.btnCallback && !info.toggleCallback && !info.item)) {
        CLog::Log("注册GM参数异常");
        return false;
    }
    const auto taken = [&](const std::string& name) { return name == info.name; };
    if (std::any_of(gmItems.begin(), gmItems.end(), [&](const auto& item) { return item && taken(item->Name); }) ||
        std::any_of(waitRegistInfos.begin(), waitRegistInfos.end(),
                    [&](const auto& other) { return taken(other.name); })) {
        CLog::Log("重复注册GM", info.name);
        return false;
    }
    waitRegistInfos.push_back(std::move(info));
    return true;
}

void GMRegistry::RegistBuildInGMOnce() {
    if (!std::exchange(isBuildInRegistered, true) && registerBuiltIn) registerBuiltIn();
}

// --- removing ---

void GMRegistry::UnregistGMByName(const std::string& name) {
    RemoveWaiting([&](const GMRegistInfo& info) { return info.name == name; });
    RemoveShown([&](const IGMWindowItem& item) { return item.Name == name; });
}

void GMRegistry::RemoveWaiting(const std::function<bool(const GMRegistInfo&)>& matches) {
    std::erase_if(waitRegistInfos, [&](const GMRegistInfo& info) {
        if (!matches(info)) return false;
        DestroyItem(info.item);
        return true;
    });
}

void GMRegistry::RemoveShown(const std::function<bool(const IGMWindowItem&)>& matches) {
    std::erase_if(gmItems, [&](const Ref<IGMWindowItem>& item) {
        if (item && !matches(*item)) return false;
        DestroyItem(item);
        return true;
    });
}

void GMRegistry::ClearStaticMember() {
    for (const auto& item : gmItems) DestroyItem(item);
    gmItems.clear();
    waitRegistInfos.clear();
    isBuildInRegistered = false;
}

void GMRegistry::ClearGM() {
    ClearStaticMember();
    RegistBuildInGMOnce();
}

void GMRegistry::RegisterEvent() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::ReadyExitGame, readyExitGame);
    MsgDispatcher::AddEventListener(GlobalEventType::ReadyExitGame, readyExitGame);
}

bool GMRegistry::Run(const std::string& name, const std::string& text) {
    for (const GMRegistInfo& info : waitRegistInfos) {
        if (info.name != name || !info.btnCallback) continue;
        const ButtonAction action = info.btnCallback;  // it may change the list
        action(text);
        return true;
    }
    for (const auto& item : std::vector(gmItems))
        if (item && item->Name == name) return item->Run(text);
    return false;
}

}  // namespace CommonGameModule::Debugger
