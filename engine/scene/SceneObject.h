#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ClassRegistry.h"
#include "engine/base/Object.h"
#include "engine/scene/Placement.h"

namespace engine {

class Component;
struct CanvasNode;
struct Scene;

/// A thing in a scene: a name, a place in the tree, a placement, and components that give it looks and behaviour.
///
/// `Destroy(object)` takes it out at the end of the frame; until then it is alive, still a child and found by name.
/// `DestroyNow(object)` does so inside the call. Its components and everything below it go with it.
class SceneObject final : public Object, public Placement {
public:
    /// At the top of the active scene where no parent is given.
    static SceneObject* Make(std::string_view name, SceneObject* parent = nullptr);
    /// In no scene and never active, so that no hooks run on it or below it: something to copy from. Whoever makes it
    /// destroys it.
    static SceneObject* MakeTemplate(std::string_view name);

    const std::string& Name() const { return name; }
    void SetName(std::string_view name) { this->name = name; }
    const std::string& Tag() const { return tag; }
    void SetTag(std::string_view tag) { this->tag = tag; }
    /// What cameras and rays choose by: 0 to 31.
    int Layer() const { return layer; }
    void SetLayer(int layer, bool withChildren = false);

    /// The object's own flag, and whether it and all above it are on.
    bool ActiveSelf() const { return activeSelf; }
    bool Active() const { return active; }
    void SetActive(bool on);

    // The tree. Order among siblings is data to the games: it changes at once.
    SceneObject* Parent() const { return static_cast<SceneObject*>(parent); }
    /// Null is the top of the scene. Becomes the last child.
    void SetParent(SceneObject* parent, Keep keep = Keep::World);
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject* Child(int place) const;  // null outside
    const std::vector<SceneObject*>& Children() const { return children; }
    int Place() const;  // among its siblings
    void SetPlace(int place);
    void SetFirst() { SetPlace(0); }
    void SetLast();
    SceneObject* Root();
    bool IsUnder(const SceneObject* other) const;  // itself included
    /// "Root/Window/Title", for logs.
    std::string Path() const;
    /// By path below this object: "A/B"; inactive ones, too.
    SceneObject* Find(std::string_view path) const;
    /// The first of that name at any depth, depth first.
    SceneObject* FindDeep(std::string_view name) const;
    /// Depth first, itself first. Return false to leave out what lies below.
    void Walk(const std::function<bool(SceneObject&)>& visit);

    // Components. T may be a class or an interface.
    template <class T>
    T* Add() {
        return static_cast<T*>(Attach(new T(), InfoOf<T>()));
    }
    Component* Add(const ClassInfo& info);
    template <class T>
    T* Get() const;
    template <class T>
    T* GetOrAdd() {
        if (T* found = Get<T>()) return found;
        return Add<T>();
    }
    template <class T>
    std::vector<T*> GetAll() const;
    /// Depth first, itself first.
    template <class T>
    T* GetBelow(bool withInactive = false) const;
    template <class T>
    std::vector<T*> GetAllBelow(bool withInactive = false) const;
    /// Itself first, then upward.
    template <class T>
    T* GetAbove(bool withInactive = false) const;
    const std::vector<Component*>& Components() const { return components; }

    /// A deep copy with the same names. Fields that refer into the copied tree refer into the copy. All of it stands
    /// before the first hook runs.
    SceneObject* Copy(SceneObject* parent = nullptr, Keep keep = Keep::Local) const;

    /// Kept by engine/canvas: what is seen of this object on a canvas.
    CanvasNode* canvasNode = nullptr;

private:
    friend class Component;
    friend class Placement;
    friend class Scenes;
    friend class SceneTree;
    struct Copies;
    explicit SceneObject(std::string_view name) : name(name) {}
    void Dismantle() override;
    Component* Attach(Component* component, const ClassInfo& info);
    /// Puts it behind its new siblings; the caller settles afterwards.
    void Hang(SceneObject* parent, Scene* scene, Keep keep = Keep::Local);
    /// Its siblings, itself included; null for a template.
    std::vector<SceneObject*>* Row() const;
    /// After its own flag, its parent or its scene has changed. All flags below are right before the first hook runs.
    void Settle();
    static void Settle(std::span<SceneObject* const> changed);
    void Flip(bool on, std::vector<Component*>& flipped);
    SceneObject* CopyTree(Copies& copies) const;
    template <class T>
    static const ClassInfo& InfoOf();

    std::string name, tag;
    int layer = 0;
    bool activeSelf = true, active = false;
    Scene* scene = nullptr;  // for those without a parent
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
};

}  // namespace engine

#include "engine/scene/SceneObject.inl"
