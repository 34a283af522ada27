#pragma once
#include "shell/widgets/DynamicBaseItem.h"

/// Where one entry lies in the list's content.
struct DynamicCellRect {
    Rect rect;
    int Index = -1;
    bool Overlaps(const Rect& other) const { return rect.Overlaps(other); }
};
std::string ToText(const DynamicCellRect& cell);

/// One of the few objects that a list shows its entries with. A provider may make its own kind.
class DynamicRenderItem {
public:
    virtual ~DynamicRenderItem() = default;
    void SetBaseItem(UIComponment::DynamicBaseItem* item);
    UIComponment::DynamicBaseItem* baseItem() const { return item.Get(); }
    virtual void OnBaseItemChanged() {}
    virtual void Render();
    void OnHidden();

    Ref<IDynamicListProvider> dynamicListProvider;
    Ref<SceneObject> gameObject;
    std::optional<DynamicCellRect> cellRect;  // none while it shows no entry

private:
    Ref<UIComponment::DynamicBaseItem> item;
};
