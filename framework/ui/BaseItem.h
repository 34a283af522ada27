#pragma once
#include "framework/ui/UIObject.h"

namespace GameFramework {

/// A list entry, a cell, a reward slot: a view that windows make as often as they need it.
///
///     NewItem<RankItem>(rankTemplate.Get(), content.Get())->SetData(row);   // on a copy of the template
///     BindItem<RankItem>(pooledObject)->SetData(row);                       // on an object that is there
///
/// An item owns its scene object and ends with it, or when another item of its class is bound to the object.
class BaseItem : public UIObject {
public:
    void Instantiate(const SceneObject* itemTemplate, SceneObject* parent);
    void Instantiate(const IUIoutlet& holder, SceneObject* parent) { Instantiate(holder.MsceneNode(), parent); }
    void InstantiateNoNewItem(SceneObject* object);

    /// Shows the item's current data.
    virtual void Refresh() {}
    /// Destroys the scene object and the item. Pictures loaded through the item stay held: `ReleaseDynamicResLoad`.
    void Dispose() override;
    /// Last part of the namespace and class: "MainMenu/RankItem".
    virtual std::string UIPath() const;
};

template <class T, class... A>
T* NewItem(const SceneObject* itemTemplate, SceneObject* parent, A&&... arguments) {
    T* item = New<T>(std::forward<A>(arguments)...);
    item->Instantiate(itemTemplate, parent);
    return item;
}

template <class T, class... A>
T* BindItem(SceneObject* object, A&&... arguments) {
    T* item = New<T>(std::forward<A>(arguments)...);
    item->InstantiateNoNewItem(object);
    return item;
}

/// `ItemOutlet<CoinItem> coins{this, "coins"};` is an item on the part of that name, bound with the window.
template <class T>
class ItemOutlet final : public OutletBase {
public:
    using OutletBase::OutletBase;
    T* Get() const { return item.Get(); }
    T* operator->() const { return item.operator->(); }
    explicit operator bool() const { return static_cast<bool>(item); }

    std::string Kind() const override { return ShortClassName<T>(); }
    bool Take(SceneObject* object) override {
        item = object ? BindItem<T>(object) : nullptr;
        return static_cast<bool>(item);
    }

private:
    Ref<T> item;
};

}  // namespace GameFramework
