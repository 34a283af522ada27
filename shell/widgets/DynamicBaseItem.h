#pragma once
#include "framework/ui/UI.h"

class IDynamicListProvider;

/// Told when its entry leaves the view.
class IDynamicHidden {
public:
    virtual ~IDynamicHidden() = default;
    virtual void OnHidden() = 0;
};

namespace UIComponment {

/// An entry of a `DynamicList`. It is used for one row after the other, so `OnRenderer` sets everything that a row
/// shows.
class DynamicBaseItem : public BaseItem {
public:
    /// Once, before it has its object.
    virtual void OnCreate(IDynamicListProvider& provider) = 0;
    virtual void OnRenderer(int index) = 0;
    /// Lets the object go: it belongs to the pool.
    void Dispose() override;
};

}  // namespace UIComponment
