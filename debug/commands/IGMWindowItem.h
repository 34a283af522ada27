#pragma once
#include "engine/scene/SceneObject.h"

namespace CommonGameModule::Debugger {

/// A command as the console's window shows it.
class IGMWindowItem : public Object {
public:
    bool IsDirty = false;  // its label must be drawn again
    std::string Name;
    std::vector<std::string> Tags;

    virtual SceneObject* gameObject() const = 0;
    virtual void RefreshView() = 0;
    /// Whether it runs that action.
    virtual bool EqualsCallback(const Delegate<std::string>&) const { return false; }
    virtual bool EqualsCallback(const Delegate<bool>&) const { return false; }
    virtual void SetFontSize(int size) = 0;
    /// As if it were tapped with that text typed; false where it isn't that kind of command.
    virtual bool Run(const std::string& /*text*/) { return false; }
};

}  // namespace CommonGameModule::Debugger
