#pragma once
#include "framework/core/pools/PooledRows.h"
#include "framework/ui/UI.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle::UI::MainMenu {

/// An item of a list, which many windows borrow from the game's pool.
class PooledItem : public BaseItem {
public:
    virtual void Recycle() {
        if (gameObject) GameServices::I().normalPool.UnSpawn(gameObject.Get());
    }
};

/// The items of a list. They come out of the pool one after the other, and go back when the list closes.
template <class Item>
class PooledItems {
public:
    /// `show` gives each its data, once it stands below `parent`; `done` follows the last one.
    void Fill(const std::string& path, SceneObject* parent, int count, std::function<void(Item& item, int place)> show,
              std::function<void()> done = {}, int perFrame = 1) {
        const auto showRow = [this, parent = Ref(parent), show = std::move(show)](SceneObject* row, int place) {
            if (!parent) return GameServices::I().normalPool.UnSpawn(row);
            ExtesionMethod::NodeInitSetV(row, parent.Get());
            show(*items.emplace_back(BindItem<Item>(row)), place);
        };
        rows.Fill(GameServices::I().normalPool, path, count, showRow, std::move(done), perFrame);
    }
    void Recycle() {
        rows.Stop();
        for (const Ref<Item>& item : std::exchange(items, {}))
            if (item) item->Recycle();
    }

    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }
    size_t size() const { return items.size(); }
    Item* operator[](size_t place) const { return items[place].Get(); }

private:
    std::vector<Ref<Item>> items;
    GameFramework::ObjectPool::PooledRows rows;
};

}  // namespace DrombPuzzle::UI::MainMenu
