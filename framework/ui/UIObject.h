#pragma once
#include "engine/scene/Outlet.h"
#include "framework/ui/UIExtension.h"
#include "framework/ui/UIOutlet.h"

namespace GameFramework {

/// What windows and list items share: they are bound to one scene object and know its parts by name.
///
///     Outlet<Button> btnExit{this, "btnExit"};
///
/// A part that the template lacks is logged when the view is bound, and its outlet stays empty.
/// Views are made by `New` (mostly inside `Show`, `NewItem` and `BindItem`) and end with their scene object.
class UIObject : public Object, public OutletOwner {
public:
    Ref<SceneObject> gameObject;  // none before the binding and after `Dispose`
    bool isInstance = false;      // has been bound
    bool m_isDispose = false;
    int useSkinId = 0;

    /// Binds to the object, switches it on and runs the hooks. Once in a life.
    void initSceneObject(SceneObject* object);

    // --- hooks of the binding, in their order; one that throws is logged, and the others still run ---
    virtual void Normalize();  // scale 1
    virtual void InitializeComponent() {}
    virtual void Initialize() {}
    /// Hidden is scale 0: the object stays active, and its components go on.
    virtual void SetVisible(bool visible);
    virtual void InitializeSkin() {}
    virtual void Awake() {}

    virtual void VisibleBefore(bool /*visible*/) {}
    virtual void VisibleImp(bool visible);
    virtual void Dispose();
    bool IsVisible() const { return m_isVisible; }

    // --- parts by name, where an outlet member doesn't do ---

    /// Null, with an error line, for a name that the template lacks.
    SceneObject* Get(std::string_view name);
    template <class T>
    T* Get(std::string_view name) {
        SceneObject* found = Get(name);
        return found ? found->Get<T>() : nullptr;
    }
    /// By path below a parent, which is the view itself where none is given.
    template <class T>
    T* GetComponen(std::string_view path, const SceneObject* parent = nullptr) {
        SceneObject* found = ChildAt(path, parent, ShortClassName<T>());
        return found ? found->Get<T>() : nullptr;
    }
    /// All parts that an outlet or `Get` has found.
    void HideAllObject();
    void ShowObject(std::initializer_list<SceneObject*> objects);

    // --- pictures that this view loads with the package loader and lets go together ---
    void SetSprite(Image* image, const std::string& spriteName, const std::string& uiAtlas, bool nativeSize = false);
    void SetSprite(WorldSprite* picture, const std::string& spriteName, const std::string& uiAtlas);
    void SetSpriteBySingle(Image* image, const std::string& location, bool nativeSize = false);
    void SetTextures(RawImage* image, const std::string& location);
    /// Anything else that was loaded for a target; the one held for it before is let go.
    void SetCustomResLoadHandler(const Object* key, Release release);
    void ReleaseDynamicResLoad() { ReleaseAll(dynamicResHandles); }
    void ReleaseCustomResLoad() { ReleaseAll(customResHandles); }

protected:
    UIObject() = default;
    void OnDestroyed() override;

    // Wire the controls of the view; what is wired ends with it. A part that the template lacks is skipped.
    //     AddClick(btnExit, &SettingsUI::CloseSelf);
    //     AddClick(btnMonday, &SettingsUI::PickDay, 1);
    //     AddClick(btnSkip, [this] { ... });
    //     AddChange(sliderMusic, &SettingsUI::SetMusic);
    template <class Target, class F, class... Values>
    void AddClick(const Target& target, F action, Values... values) {
        UIExtension::AddClick(Pointer(target), {this, Action(std::move(action), std::move(values)...)});
    }
    template <class Target, class F, class... Values>
    void AddDown(const Target& target, F action, Values... values) {
        UIExtension::AddDown(ObjectOf(target), {this, Action(std::move(action), std::move(values)...)});
    }
    template <class Target, class F, class... Values>
    void AddUp(const Target& target, F action, Values... values) {
        UIExtension::AddUp(ObjectOf(target), {this, Action(std::move(action), std::move(values)...)});
    }
    template <class Control, class View, class... Given>
    void AddChange(const Control& control, void (View::*method)(Given...)) {
        AddChange(control, [view = static_cast<View*>(this), method](Given... given) {
            (view->*method)(std::forward<Given>(given)...);
        });
    }
    template <class Control, class F>
    void AddChange(const Control& control, F action) {
        UIExtension::AddChange(Pointer(control), {this, std::move(action)});
    }

private:
    template <class T>
    static T* Pointer(T* target) {
        return target;
    }
    template <class T>
    static T* Pointer(const Ref<T>& target) {
        return target.Get();
    }
    template <class T>
    static T* Pointer(const Outlet<T>& target) {
        return target.Get();
    }
    template <class Target>
    static SceneObject* ObjectOf(const Target& target) {
        auto* found = Pointer(target);
        if constexpr (std::is_convertible_v<decltype(found), SceneObject*>)
            return found;
        else
            return found ? found->Owner() : nullptr;
    }
    template <class F, class... Values>
    auto Action(F action, Values... values) {
        return [action = std::move(action), ... values = std::move(values)]() mutable { action(values...); };
    }
    template <class View, class... Taken, class... Values>
    auto Action(void (View::*method)(Taken...), Values... values) {
        return [view = static_cast<View*>(this), method, ... values = std::move(values)]() mutable {
            (view->*method)(values...);
        };
    }
    SceneObject* ChildAt(std::string_view path, const SceneObject* parent, const std::string& kind);

    using Held = OrderedMap<uint64_t, Release>;  // by the target's id
    static bool MayHold();
    static void Hold(Held& held, const Object* key, Release release);
    static void ReleaseAll(Held& held);

    OrderedMap<std::string, Ref<SceneObject>> objectList;
    Held dynamicResHandles, customResHandles;
    bool m_isVisible = true;
};

}  // namespace GameFramework
