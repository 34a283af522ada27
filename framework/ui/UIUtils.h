#pragma once
#include "framework/ui/UIObject.h"
#include "framework/ui/UITypes.h"

namespace GameFramework {

struct UIUtils {
    /// Last part of the namespace and class: "MainMenu/SettingsUI".
    static std::string PathOf(const UIObject& view);

    /// Plays a window animation on any object. Awaitable; goes on by itself where it isn't awaited.
    static Routine ObjectAnim(Ref<SceneObject> target, EUIAnim animation, float seconds);

    /// Gives each item its row and hides the items that are left over; `create` is called for each row without an item,
    /// and makes and keeps one.
    template <class Items, class U, class Bind, class Create>
    static void RefreshList(const Items& items, const std::vector<U>& data, Bind bind, Create create) {
        for (size_t i = 0; i < items.size(); ++i) {
            const bool shown = i < data.size();
            if constexpr (!std::is_null_pointer_v<Bind>)
                if (shown) bind(items[i], data[i]);
            if (items[i]->gameObject) items[i]->gameObject->SetActive(shown);
        }
        if constexpr (!std::is_null_pointer_v<Create>)
            for (size_t i = items.size(), count = data.size(); i < count; ++i) create(data[i]);
    }
};

}  // namespace GameFramework
