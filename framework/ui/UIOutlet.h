#pragma once
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace GameFramework {

/// One named part of a template.
struct OutletInfo {
    std::string Name;
    std::string ComponentType;  // for people; nothing reads it
    Ref<SceneObject> Object;
};

/// A component that knows the named parts of its object.
class IUIoutlet {
public:
    virtual ~IUIoutlet() = default;
    virtual SceneObject* MsceneNode() const = 0;
    virtual std::vector<OutletInfo> OutletInfos() const = 0;
};

/// Marks the root of a window or an item. Its parts are the objects below it, by their names.
class UIOutlet : public Component, public IUIoutlet {
public:
    std::string customName;
    FIELDS(customName)

    SceneObject* MsceneNode() const override { return Owner(); }
    std::vector<OutletInfo> OutletInfos() const override;

    /// The part of that name. Parts of an item that lies inside (an object with an outlet component of its own) come
    /// last, so that a window and its items may use the same names.
    static SceneObject* Find(const SceneObject& root, std::string_view name);
};

}  // namespace GameFramework
