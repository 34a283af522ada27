#pragma once
#include "debug/commands/GMRegistry.h"
#include "engine/scene/Component.h"

namespace CommonGameModule::Debugger {

/// The root of the debug console; it stands from a game's first command to the game's end. Its windows aren't built
/// yet.
class DebuggerSystemUGUI : public Component {
public:
    /// Null where there is no console.
    static DebuggerSystemUGUI* I() { return instance.Get(); }
    /// Makes the console where there is none; only in test builds.
    static void Open();

    static void AddFunction(const std::string& name, GMRegistry::ButtonAction action,
                            std::vector<std::string> tags = {}) {
        GMRegistry::RegistGM(name, std::move(action), std::move(tags));
    }
    static void AddFunction(const std::string& name, bool isOn, GMRegistry::SwitchAction action,
                            std::vector<std::string> tags = {}) {
        GMRegistry::RegistGM(name, isOn, std::move(action), std::move(tags));
    }
    static void AddFunction(IGMWindowItem* item) { GMRegistry::RegistGM(item); }
    template <class Action>
    static void RenameFunction(const std::string& name, const Action& action) {
        GMRegistry::RenameGM(name, action);
    }
    static void RemoveFunctionByName(const std::string& name) { GMRegistry::UnregistGMByName(name); }
    template <class Action>
    static void RemoveFunctionByCallback(const Action& action) {
        GMRegistry::UnregistGMByCallback(action);
    }

    void OnCreated() override;

private:
    void OnExitGame();
    static inline Ref<DebuggerSystemUGUI> instance;
};

}  // namespace CommonGameModule::Debugger
