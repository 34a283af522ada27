#pragma once
#include "debug/commands/IGMWindowItem.h"

namespace CommonGameModule::Debugger {

/// The commands of the debug console, for testers: buttons that get the typed text, and switches. They may be
/// registered before there is a window; a window makes items of those that wait, and derives from this class for the
/// operations.
class GMRegistry {
public:
    using ButtonAction = Delegate<std::string>;
    using SwitchAction = Delegate<bool>;

    struct GMRegistInfo {
        std::string name;
        std::vector<std::string> tags;
        ButtonAction btnCallback;
        bool defaulutIsOn = false;
        SwitchAction toggleCallback;
        Ref<IGMWindowItem> item;
    };

    /// A name can be taken once, by a command that waits or is shown.
    static void RegistGM(const std::string& name, ButtonAction action, std::vector<std::string> tags = {});
    static void RegistGM(const std::string& name, bool isOn, SwitchAction action, std::vector<std::string> tags = {});
    static void RegistGM(IGMWindowItem* item);

    static void UnregistGMByName(const std::string& name);
    template <class T>
    static void UnregistGMByCallback(const Delegate<T>& action) {
        if (!action) return;
        RemoveWaiting([&](const GMRegistInfo& info) { return Runs(info, action); });
        RemoveShown([&](const IGMWindowItem& item) { return item.EqualsCallback(action); });
    }
    template <class T>
    static void RenameGM(const std::string& name, const Delegate<T>& action) {
        if (!action) return;
        for (GMRegistInfo& info : waitRegistInfos) {
            if (!Runs(info, action)) continue;
            info.name = name;
            if (info.item) info.item->Name = name;
        }
        for (const auto& item : gmItems)
            if (item && item->EqualsCallback(action)) item->Name = name, item->IsDirty = true;
    }

    /// All commands go, and the console's own come back.
    static void ClearGM();
    static void ClearStaticMember();
    /// Leaving a game clears its commands.
    static void RegisterEvent();

    /// Runs a command as if it were tapped in its window: for scripts that play a game.
    static bool Run(const std::string& name, const std::string& text = {});

    static const std::vector<GMRegistInfo>& Waiting() { return waitRegistInfos; }
    /// Registers the console's own commands; called once after each clearing.
    static inline std::function<void()> registerBuiltIn;

protected:
    static void RegistBuildInGMOnce();

    static inline std::vector<Ref<IGMWindowItem>> gmItems;  // in the order of their making
    static inline std::vector<GMRegistInfo> waitRegistInfos;
    static inline bool isBuildInRegistered = false;

private:
    static bool AddRegistInfo(GMRegistInfo info);
    static bool Runs(const GMRegistInfo& info, const ButtonAction& action) {
        return info.btnCallback == action || (info.item && info.item->EqualsCallback(action));
    }
    static bool Runs(const GMRegistInfo& info, const SwitchAction& action) {
        return info.toggleCallback == action || (info.item && info.item->EqualsCallback(action));
    }
    static void RemoveWaiting(const std::function<bool(const GMRegistInfo&)>& matches);
    static void RemoveShown(const std::function<bool(const IGMWindowItem&)>& matches);
};

}  // namespace CommonGameModule::Debugger
