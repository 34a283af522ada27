#include "framework/ui/BaseItem.h"

#include "framework/ui/UIUtils.h"

namespace GameFramework {

namespace {

/// On an item's object: ends the item with it.
class ItemLink : public Component {
public:
    /// Not in `OnDestroyed`, which an object doesn't get that lay on a hidden page all its life.
    ~ItemLink() override { Destroy(item); }
    Ref<BaseItem> item;
};

}  // namespace

void BaseItem::Instantiate(const SceneObject* itemTemplate, SceneObject* parent) {
    if (!itemTemplate) throw std::invalid_argument(ShortClassNameOf(*this) + ": no template to copy");
    InstantiateNoNewItem(itemTemplate->Copy(parent));
}

void BaseItem::InstantiateNoNewItem(SceneObject* object) {
    if (!object) throw std::invalid_argument(ShortClassNameOf(*this) + ": no object to bind to");
    // Pooled objects come back with another item of the class; the one before has nothing to show any more.
    ItemLink* link = nullptr;
    for (ItemLink* each : object->GetAll<ItemLink>())
        if (BaseItem* old = each->item.Get(); !old || typeid(*old) == typeid(*this)) link = each;
    if (!link) link = object->Add<ItemLink>();
    if (link->item != this) Destroy(link->item);
    link->item = this;
    initSceneObject(object);
}

void BaseItem::Dispose() {
    Destroy(gameObject);
    UIObject::Dispose();
    Destroy(this);
}

std::string BaseItem::UIPath() const { return UIUtils::PathOf(*this); }

}  // namespace GameFramework
