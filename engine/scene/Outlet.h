#pragma once
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class OutletBase;

/// What has named places in a template: windows, list items. The pack tool asks it which names and kinds it wants.
class OutletOwner {
public:
    const std::vector<OutletBase*>& Outlets() const { return outlets; }
    /// Looks every outlet up below `root`; a missing one or one of another kind is logged. True if all are there.
    bool BindOutlets(SceneObject& root);

protected:
    ~OutletOwner() = default;

private:
    friend class OutletBase;
    std::vector<OutletBase*> outlets;
};

class OutletBase {
public:
    OutletBase(OutletOwner* owner, std::string_view name) : name(name) { owner->outlets.push_back(this); }
    OutletBase(const OutletBase&) = delete;
    virtual ~OutletBase() = default;
    const std::string& Name() const { return name; }
    virtual std::string Kind() const = 0;
    /// Takes what it wants from the object of its name; false when the object has no such component.
    virtual bool Take(SceneObject* object) = 0;

private:
    std::string name;
};

/// `Outlet<Button> btnExit{this, "btnExit"};` is the button of that name in the window's template.
/// T is a component, an interface of one, or SceneObject itself.
template <class T>
class Outlet final : public OutletBase {
public:
    using OutletBase::OutletBase;
    T* Get() const { return target.Get(); }
    T* operator->() const { return target.operator->(); }
    T& operator*() const { return *target; }
    explicit operator bool() const { return static_cast<bool>(target); }
    /// The scene object that carries it.
    SceneObject* Object() const { return object.Get(); }

    std::string Kind() const override { return ShortClassName<T>(); }
    bool Take(SceneObject* from) override {
        object = from;
        if constexpr (std::is_same_v<T, SceneObject>)
            target = from;
        else
            target = from ? from->template Get<T>() : nullptr;
        return static_cast<bool>(target);
    }

private:
    Ref<T> target;
    Ref<SceneObject> object;
};

}  // namespace engine
