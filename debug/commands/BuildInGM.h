#pragma once
#include "debug/commands/GMRegistry.h"

namespace CommonGameModule::Debugger::Tools {

/// A command of the console's own.
class IBuildInGM {
public:
    virtual ~IBuildInGM() = default;
    virtual void RegisterGM() = 0;
};

/// Takes the games' commands away.
class BuildInGM_RemoveNonBuiltInGM : public IBuildInGM {
public:
    void RegisterGM() override;
};

/// Switches the phone's test mode; begins as the phone has it.
class BuildInGM_SetAppDebugStatic : public IBuildInGM {
public:
    void RegisterGM() override;

private:
    static void OnSwitch(bool on);
};

/// Has nothing to offer yet.
class BuildInGM_UseLocalTime : public IBuildInGM {
public:
    void RegisterGM() override {}
};

struct BuildInGMIniter {
    static void RegisterGM();

private:
    static inline std::vector<std::unique_ptr<IBuildInGM>> commands;
};

}  // namespace CommonGameModule::Debugger::Tools
